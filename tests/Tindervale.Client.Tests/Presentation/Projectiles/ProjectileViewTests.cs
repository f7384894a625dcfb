/*
 * Checks how a projectile's picture is posed apart from the position its runtime reports: raised
 * on an arc, swung aside, or turned straight ahead. Create spawns a shot through the service,
 * takes a view from the stage's pool and initializes it. The tests then set time, position or
 * direction on the shot by hand, call UpdateFromRuntime and read the pose back. A pose therefore
 * depends on the values fed in and on the updates before it.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Projectiles;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Projectiles;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Projectiles;

public sealed class ProjectileViewTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly ProjectileService _service = new(null);

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(0f, 0f, 0f, 1f)]
    [InlineData(0.5f, 0f, 0.8f, 1.15f)]
    [InlineData(1f, 0f, 0f, 1f)]
    [InlineData(1f, 2f, 2f, 1f)]
    public void A_throw_rises_and_glides_to_its_target(float time, float targetHeight, float height, float scale)
    {
        var (view, shot) = Create(ProjectileVisualTrajectoryMode.Arc, new Vector3(10f, 0f, 0f));
        shot.TargetPosition = new Vector3(10f, targetHeight, 0f);
        // At time 1 the view is shown halfway first, so the end is checked after a mid-flight
        // pose. Fly keeps the shot itself at height 0, so the 0.8 at half time, and the 2 at the
        // end for a raised target, come from the view.
        if (time > 0.5f) Fly(0.5f);
        Fly(time);
        Assert.Equal(new Vector3(time * 10f, height, 0f), Round(view.visualRoot!.Position));
        Assert.Equal(scale, view.visualRoot.LocalScale.X, 4);
        Assert.Equal(-90f, view.Transform.Rotation, 3);

        void Fly(float at)
        {
            shot.ElapsedTime = at;
            shot.Position = new Vector3(at * 10f, 0f, 0f);
            view.UpdateFromRuntime(shot);
        }
    }

    [Fact]
    public void A_swing_leaves_the_straight_way_and_comes_back()
    {
        // Set before the view is created and initialized, so that whatever it draws is the same in
        // each run.
        EngineRandom.Replace(() => 0.6);
        var (view, shot) = Create(ProjectileVisualTrajectoryMode.SineLateralArc, new Vector3(0f, 10f, 0f));
        view.Initialize(shot);
        Assert.Equal(0f, view.Transform.Rotation);
        // The offsets follow -0.3 · sin(π · time): at 0.25 that is -0.3 · 0.707 = -0.212, and at 1
        // it is back to 0.
        foreach (var (time, aside) in (ReadOnlySpan<(float, float)>)[(0.25f, -0.212f), (0.5f, -0.3f), (1f, 0f)])
        {
            shot.ElapsedTime = time;
            shot.Position = new Vector3(0f, time * 10f, 0f);
            view.UpdateFromRuntime(shot);

            // Turned along the way that is seen, it still stands where it should.
            Assert.NotEqual(0f, view.Transform.Rotation);
            Assert.Equal(new Vector3(aside, time * 10f, 0f), Round(view.visualRoot!.Position));
        }
    }

    [Theory]
    [InlineData(1f, 0f, -90f)]
    [InlineData(0f, -1f, -180f)]
    [InlineData(0f, 0f, 0f)]
    public void Straight_shots_point_ahead(float x, float y, float rotation)
    {
        var (view, shot) = Create(ProjectileVisualTrajectoryMode.Straight, new Vector3(0f, 1f, 0f));
        shot.Direction = new Vector3(x, y, 0f);
        view.UpdateFromRuntime(shot);
        Assert.Equal(rotation, view.Transform.Rotation, 3);
    }

    /// <summary>
    /// Three decimals let -0.2121 match -0.212. Z is set to 0, so depth is not compared.
    /// </summary>
    private static Vector3 Round(Vector3 v) => new(MathF.Round(v.X, 3), MathF.Round(v.Y, 3), 0f);

    private (ProjectileView View, ProjectileRuntime Shot) Create(ProjectileVisualTrajectoryMode mode, Vector3 target)
    {
        var template = new Template<ProjectileView>("shot", () =>
        {
            var root = new SceneObject();
            root.Add<ProjectileView>(v => (v._trajectoryMode, v.visualRoot) = (mode, new SceneObject("Visual", root.Transform).Transform));
            return root;
        });
        var shot = _service.SpawnProjectile(
            "w", "Boy", Vector3.Zero, null, null, default, 1, 1, false, false, false, true, target, 10f, 8f, 100f);
        var view = _stage.Pool.Get<ProjectileView>(template, _stage.Roots.projectilesRoot);
        view.Initialize(shot);
        // The number counts the shots of one service. xUnit builds the class anew for each case,
        // so it is 1 as long as a test calls Create once.
        Assert.Equal("projectile_1", view.RuntimeId);
        return (view, shot);
    }
}
