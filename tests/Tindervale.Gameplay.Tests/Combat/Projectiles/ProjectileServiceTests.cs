/*
 * Checks the flight of single projectiles: movement, arrival, loss of the target, homing, the
 * order in which ends are reported, and the reuse of finished objects. Fire spawns a shot from the
 * zero point towards the one named target, and Tick advances the service with positions from a
 * dictionary that tests change to move or remove it. Each end is recorded with its reason. Tick
 * also flushes the scheduler the service was built with, so tests should advance time through it
 * and not through the service directly.
 */
using System.Numerics;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Projectiles;
using Xunit;

namespace Tindervale.Gameplay.Tests.Combat.Projectiles;

public sealed class ProjectileServiceTests
{
    private readonly CombatSubTickScheduler _scheduler = new();
    private readonly ProjectileService _service;
    private readonly List<string> _told = [];
    private readonly Dictionary<string, Vector3> _targets = new() { ["enemy"] = new Vector3(0f, 10f, 0f) };

    public ProjectileServiceTests()
    {
        _service = new ProjectileService(_scheduler);
        _service.OnProjectileFinished += projectile => _told.Add($"{projectile.RuntimeId} {projectile.FinishReason}");
    }

    /// <summary>
    /// The flight time is fixed at the start: 10 units at speed 10 take 1 second. After the target
    /// jumps away, the shot follows at its normal speed for 0.25 seconds, 2.5 units. When the
    /// second is over it is put on the target, however far that is, 0.25 seconds into the last
    /// frame.
    /// </summary>
    [Fact]
    public void A_straight_shot_arrives_when_its_time_is_over_wherever_the_target_is()
    {
        var projectile = Fire(speed: 10f);
        Tick(0.5f);
        Assert.Equal(new Vector3(0f, 5f, 0f), projectile.Position);
        _targets["enemy"] = new Vector3(40f, 5f, 0f);
        Tick(0.25f);
        Assert.Equal(new Vector3(2.5f, 5f, 0f), projectile.Position);
        Tick(0.5f);
        Assert.Equal((new Vector3(40f, 5f, 0f), 0.25f), (projectile.Position, projectile.FinishFrameOffsetSeconds));
        Assert.Equal(["projectile_1 Impact"], _told);
        Assert.Empty(_service.Projectiles);
    }

    [Theory]
    [InlineData(false, "TargetLost")]
    [InlineData(true, "Impact")]
    public void Without_its_target_a_shot_ends_or_flies_on(bool continues, string reason)
    {
        Fire(speed: 10f, continues: continues);
        Tick(0.5f);
        // Halfway through its flight the shot loses its target. The next tick goes past the full
        // second, so a shot that may continue has time to arrive.
        _targets.Clear();
        Tick(0.75f);
        Assert.Equal([$"projectile_1 {reason}"], _told);
    }

    /// <summary>
    /// Within one tick the ends come at 0.25 seconds (lifetime), 0.5 (a and b), about 0.91 (speed
    /// 11) and 1.0. The last shot needs 0.5 seconds too, but joins the frame only for its second
    /// half. At equal times weapon a is reported before b, although it was fired later.
    /// </summary>
    [Fact]
    public void Ends_are_reported_by_their_moment_inside_the_frame()
    {
        Fire(speed: 11f);
        Fire(speed: 20f, weapon: "b");
        Fire(speed: 20f, weapon: "a");
        Fire(speed: 1f, lifetime: 0.25f);
        Fire(speed: 20f, weapon: "c", initialDelta: 0.5f);
        Tick(1f);
        Assert.Equal(
            [
                "projectile_4 LifetimeExpired", "projectile_3 Impact", "projectile_2 Impact", "projectile_1 Impact",
                "projectile_5 Impact",
            ],
            _told);
    }

    [Fact]
    public void A_shot_flies_only_what_was_left_of_its_frame()
    {
        var projectile = Fire(speed: 10f, initialDelta: 0.25f);
        var resting = Fire(speed: 10f, initialDelta: 0f);
        // In their first tick the shots fly 0.25 and 0 seconds of the 0.5; from the second tick on
        // both use the whole frame.
        Tick(0.5f);
        Assert.Equal((2.5f, 0f), (projectile.Position.Y, resting.Position.Y));
        Tick(0.5f);
        Assert.Equal((7.5f, 5f), (projectile.Position.Y, resting.Position.Y));
    }

    [Fact]
    public void A_homing_shot_turns_by_240_degrees_a_second()
    {
        var projectile = Fire(speed: 1f);
        projectile.IsSoftHomingEnabled = true;
        _targets["enemy"] = new Vector3(10f, 0f, 0f);
        // 240 degrees a second for 0.0625 seconds is 15 degrees, or π / 12, turned from straight
        // up towards the right.
        Tick(0.0625f);
        Assert.Equal(MathF.Sin(MathF.PI / 12f), projectile.Direction.X, 4);
        // A target exactly behind gives no side to turn to, and the direction must still come out
        // with length 1.
        _targets["enemy"] = projectile.Position - projectile.Direction * 5f;
        Tick(0.0625f);
        Assert.Equal(1f, projectile.Direction.Length(), 4);
        // Here the distance is zero. The shot has to arrive at once, although its planned flight
        // of 10 seconds has hardly begun.
        _targets["enemy"] = projectile.Position;
        Tick(0.0625f);
        Assert.Equal(["projectile_1 Impact"], _told);
    }

    [Fact]
    public void Clearing_ends_all_flights_the_latest_first()
    {
        Fire(speed: 1f);
        Fire(speed: 1f);
        _service.Clear();
        Assert.Equal(["projectile_2 Cleared", "projectile_1 Cleared"], _told);
        // Clearing does not start the numbering again, so an id is not used twice.
        Assert.Equal("projectile_3", Fire(speed: 1f).RuntimeId);
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(1000f)]
    public void A_shot_that_is_cleared_by_its_own_step_ends_once(float speed)
    {
        Fire(speed);
        // Clears the service from inside the movement step. At speed 1000 the shot would also
        // arrive in that same step, and only one of the two ends may count.
        _service.OnProjectileMoved += (_, _, _) => _service.Clear();
        Tick(0.5f);
        Tick(0.5f);
        Assert.Equal(["projectile_1 Cleared"], _told);
        // Finished projectiles are reused. One handed back twice would be given to both of these
        // shots.
        Assert.NotSame(Fire(speed), Fire(speed));
    }

    [Fact]
    public void Nothing_of_an_old_shot_is_left_in_a_new_one()
    {
        var old = _service.SpawnBossDisableWeaponProjectile("boss", "unit", "weapon", Vector3.One, Vector3.One * 9f, 3f, 4f, 5f, 6f);
        // Fills each writable property with a value that stands out, so a forgotten reset shows up
        // below. Newly added properties are covered without changing the test.
        foreach (var property in typeof(ProjectileRuntime).GetProperties().Where(property => property.CanWrite))
            property.SetValue(old, Unusual(property.PropertyType));
        old.AddContactHitEnemyRuntimeId("x");
        old.AddPerkBounceHitEnemyRuntimeId("x");
        _service.Clear();
        Tick(0.1f);
        var reused = Fire(speed: 10f);
        // Confirms that the object really was reused; without that, the comparison would prove
        // nothing.
        Assert.Same(old, reused);

        // Spawned with the same arguments as the reused shot, but by a service that has had no
        // other, so its values are the expected ones.
        var fresh = new ProjectileService(null).SpawnProjectile(
            "weapon", null, default, "enemy", null, ProjectileDamageSourceKind.Normal, 1, 1, false, false, false, false,
            new Vector3(0f, 10f, 0f), 10f, 9f, 99f);
        foreach (var property in typeof(ProjectileRuntime).GetProperties())
        {
            // The ids come from two separate counters and may differ. The name is part of each
            // pair so that a failure tells which property was left over.
            if (property.Name != nameof(ProjectileRuntime.RuntimeId))
                Assert.Equal((property.Name, property.GetValue(fresh)), (property.Name, property.GetValue(reused)));
        }

        Assert.False(reused.HasContactHitEnemyRuntimeId("x") || reused.HasPerkBounceHitEnemyRuntimeId("x"));

        // A property whose type has no branch here and cannot be converted from 7 makes the test
        // throw, and then needs a branch of its own.
        static object? Unusual(Type type) =>
            type == typeof(string) ? "old"
            : type == typeof(bool) ? true
            : type == typeof(Vector3) ? new Vector3(7f)
            : type.IsEnum ? Enum.ToObject(type, 1)
            : Convert.ChangeType(7, type);
    }

    /// <summary>
    /// An initial delta of -1 stands for a full first frame. The target's position is read at the
    /// moment of firing, so this throws once the targets have been cleared.
    /// </summary>
    private ProjectileRuntime Fire(
        float speed, bool continues = false, string weapon = "weapon", float lifetime = 9f, float initialDelta = -1f) =>
        _service.SpawnProjectile(
        weapon, null, default, "enemy", null, ProjectileDamageSourceKind.Normal, 1, 1, false, false, false, continues,
        _targets["enemy"], speed, lifetime, 99f, initialSimulationDeltaSeconds: initialDelta);

    private void Tick(float deltaTime)
    {
        // An id missing from the dictionary makes the lookup return false, which is how the tests
        // let a target vanish.
        _service.Tick(deltaTime, (string id, out Vector3 position) => _targets.TryGetValue(id, out position));
        _scheduler.Flush();
    }
}
