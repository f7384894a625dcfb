/*
 * Checks the arrows that run along the road before a level: when they start, where they are and
 * when they are gone. Initialize sets the road, Play starts a run and returns its length in
 * seconds, and Tick moves it on.
 */
using System.Numerics;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Field;
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Field;

public sealed class LevelStartPathPreviewPresenterTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly LevelStartPathPreviewPresentationSettings _settings = new() { arrowPrefab = FieldStage.Of<PathPreviewArrowView>("Arrow") };
    private readonly LevelStartPathPreviewPresenter _preview;

    public LevelStartPathPreviewPresenterTests()
    {
        // With the field at the origin and cells of size 1, world positions are grid positions
        // plus 0.5.
        _stage.Roots.enemyFieldRoot!.Position = Vector3.Zero;
        _preview = new LevelStartPathPreviewPresenter(_settings, _stage.Roots, 1f);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Arrows_follow_one_another_along_the_road()
    {
        // Six units, a repeated point among them.
        _preview.Initialize(FieldStage.Layout(new GridSize(4, 4), new(0, 0), new(3, 0), new(3, 0), new(3, 3)));
        // The last of three arrows starts after 2 × 0.5 s and needs 6 / 2 = 3 s for the road,
        // which makes 4 s.
        Assert.Equal(4f, _preview.Play(3, 0.5f, 2f));
        Assert.Equal("0.5,0.5", Places());

        // The second one was due 0.2 s ago.
        _preview.Tick(0.7f);
        // At 0.7 s the first arrow has gone 1.4 units; the second, due at 0.5 s, has gone 0.4 and
        // not started from zero.
        Assert.Equal("1.9,0.5 0.9,0.5", Places());
        _preview.Tick(1.3f);
        Assert.Equal("3.5,1.5 3.5,0.5 2.5,0.5", Places());
        Assert.Equal(0f, Arrows()[0].Transform.Rotation, 3);
        _preview.Tick(2f);
        Assert.Equal("", Places());

        _preview.Play(1, 0.5f, 2f);
        // One arrow was asked for, yet the three from the first run are still there: they are kept
        // for reuse until Clear.
        Assert.Equal(3, _stage.Roots.enemyRoadRoot!.ChildAt(0).ChildCount);
        _preview.Clear();
        Assert.Equal(0, _stage.Roots.enemyRoadRoot!.ChildCount);
    }

    [Fact]
    public void Nothing_plays_without_arrows_or_road()
    {
        _preview.Initialize(FieldStage.Layout(new GridSize(4, 4), new GridCoord(0, 0)));
        Assert.Equal(0f, _preview.Play(3, 0.5f, 2f));
        // The road is still invalid here, but the missing prefab must be reported too.
        _settings.arrowPrefab = null;
        Assert.Equal(0f, _preview.Play(3, 0.5f, 2f));
        _stage.Host.Expect("the current level path is invalid");
        _stage.Host.Expect("arrowPrefab is not assigned");
    }

    private string Places() => string.Join(' ', Arrows().Select(a => FormattableString.Invariant($"{a.Transform.Position.X:0.0},{a.Transform.Position.Y:0.0}")));

    private List<PathPreviewArrowView> Arrows()
    {
        var arrows = new List<PathPreviewArrowView>();
        _stage.Roots.enemyRoadRoot!.Object.FindAll(arrows);
        return arrows;
    }
}
