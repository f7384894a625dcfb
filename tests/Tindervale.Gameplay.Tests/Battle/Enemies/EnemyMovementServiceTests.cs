/*
 * Checks how EnemyMovementService validates a road and moves enemies along it, with slow, stun,
 * pushing back and summoning. Road builds the path, and the service refuses a bad one in its
 * constructor. An enemy has to be placed by one of the Initialize methods before Walk moves it,
 * and the road used here has six cells, so it is 5 long. Static rules for the decay of slow are
 * reset around each test.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.Enemies;

public sealed class EnemyMovementServiceTests : IDisposable
{
    // Down the second column, a turn to the right, and out below: 6 cells.
    private readonly EnemyMovementService _movement = new(Road(3, 3, (1, -1), (1, 0), (1, 1), (2, 1), (2, 2), (2, 3)));
    /// <summary>
    /// Handed to the service by Walk and not cleared between calls, so an enemy reported twice
    /// would be in it twice.
    /// </summary>
    private readonly List<EnemyRuntime> _reached = [];

    public EnemyMovementServiceTests() => EnemyEffectChargeRules.ResetStaticState();

    public void Dispose() => EnemyEffectChargeRules.ResetStaticState();

    [Theory]
    [InlineData(0, 3, "0,-1 0,0 0,1", "Level path config has invalid grid size.")]
    [InlineData(3, 3, "0,-1 0,0", "Level path config must contain at least 3 points: outside entry, field path, outside exit.")]
    [InlineData(3, 3, "0,0 0,1 0,2 0,3", "Level path must start and end outside grid bounds. Invalid point: (0,0)")]
    [InlineData(3, 3, "0,-1 0,0 -1,0 -2,0", "Level path middle points must stay inside grid bounds. Invalid point: (-1,0)")]
    [InlineData(3, 3, "0,-1 0,0 1,1 3,1",
        "Level path contains non-orthogonal or non-adjacent step between (0,0) and (1,1)")]
    [InlineData(3, 3, "0,-1 0,0 0,0 -1,0",
        "Level path contains non-orthogonal or non-adjacent step between (0,0) and (0,0)")]
    public void A_road_that_cannot_be_walked_is_refused(int width, int height, string path, string expected)
    {
        // Turns text such as 0,-1 0,0 into pairs of x and y, because attributes cannot hold
        // tuples.
        var cells = path.Split(' ').Select(cell => cell.Split(',')).Select(xy => (int.Parse(xy[0]), int.Parse(xy[1])));
        Assert.Equal(
            expected,
            Assert.Throws<InvalidOperationException>(() => new EnemyMovementService(Road(width, height, [.. cells]))).Message);
    }

    [Fact]
    public void An_enemy_walks_turns_and_comes_to_the_base_once()
    {
        var enemy = TestEnemies.Create(speed: 0.5f);
        _movement.InitializeEnemy(enemy);
        // Positions are the middles of cells, so the entry cell (1,-1) gives (1.5, -0.5).
        Assert.Equal((new Vector2(1.5f, -0.5f), 1), (enemy.PathPosition, enemy.FacingXSign));

        // Exactly to the next point: it stands at the start of the next segment.
        Walk(enemy, 2f);
        Assert.Equal((1, 0f, 1f), (enemy.CurrentPathIndex, enemy.SegmentProgress, enemy.PathDistance));
        Walk(enemy, 3f);
        // Five seconds at speed 0.5 make a distance of 2.5, halfway between the middles of (1,1)
        // and (2,1). That is also half of the road.
        Assert.Equal(new Vector2(2f, 1.5f), enemy.PathPosition);
        Assert.Equal(0.5f, _movement.GetNormalizedPathProgress(enemy));
        Assert.Equal(2.5f, _movement.GetRemainingPathDistance(enemy));

        Walk(enemy, 5f);
        Walk(enemy, 5f);
        Assert.True(enemy.HasReachedBase);
        Assert.Same(enemy, Assert.Single(_reached));
    }

    [Fact]
    public void A_late_enemy_walks_only_its_part_of_the_frame()
    {
        var enemy = TestEnemies.Create();
        _movement.InitializeEnemy(enemy);
        // Limits just the next walk: the frame of 1 second moves the enemy by 0.25, and the
        // following one counts in full again.
        enemy.SetPendingInitialMovementDelta(0.25f);
        Walk(enemy, 1f);
        Assert.Equal(0.25f, enemy.PathDistance);
        Walk(enemy, 0.5f);
        Assert.Equal(0.75f, enemy.PathDistance);
    }

    [Fact]
    public void Slow_wears_off_at_its_moments_inside_the_frame()
    {
        EnemyEffectChargeRules.ConfigureSlowDecay(1f, 25);
        var enemy = TestEnemies.Create();
        _movement.InitializeEnemy(enemy);
        enemy.SetSlowCharges(50);

        Walk(enemy, 2.5f);

        // Each charge slows by one percent, and 25 go after each second: one second at half speed,
        // one at 0.75, and the last half second at full speed.
        Assert.Equal(0.5f + 0.75f + 0.5f, enemy.PathDistance, 5);
        Assert.Equal(0, enemy.SlowCharges);
    }

    [Theory]
    [InlineData(3f, 5)]
    [InlineData(0.015625f, 960)]
    public void Slow_decays_in_frames_that_end_at_its_very_moments(float frame, int frames)
    {
        EnemyEffectChargeRules.ConfigureSlowDecay(3f, 2);
        var enemy = TestEnemies.Create(speed: 0.1f);
        _movement.InitializeEnemy(enemy);
        enemy.SetSlowCharges(9);
        // Both cases last 15 seconds, which is five decays: 9, 7, 5, 3, 1, then 0, not below. A
        // frame of 1/64 second adds up without rounding error, so the last decay falls exactly on
        // the last frame. The low speed keeps the enemy on the road meanwhile.
        for (var i = 0; i < frames - 1; i++) Walk(enemy, frame);
        Assert.Equal(1, enemy.SlowCharges);
        Walk(enemy, frame);
        Assert.Equal(0, enemy.SlowCharges);
    }

    [Fact]
    public void A_stunned_enemy_stands_and_loses_slow_once_a_frame_at_most()
    {
        EnemyEffectChargeRules.ConfigureSlowDecay(1f, 10);
        var enemy = TestEnemies.Create();
        _movement.InitializeEnemy(enemy);
        enemy.SetSlowCharges(50);
        enemy.ApplyStun(100f);
        Walk(enemy, 3.5f);
        // A walking enemy would have lost slow three times in 3.5 seconds. Here it drops once,
        // from 50 to 40, and the timer starts again at the full second.
        Assert.Equal((40, 1f, 0f), (enemy.SlowCharges, enemy.SlowTickTimer, enemy.PathDistance));
    }

    [Fact]
    public void An_enemy_can_be_pushed_back_to_the_entry()
    {
        var enemy = TestEnemies.Create();
        _movement.InitializeEnemyAtNormalizedPath(enemy, 0.1f);
        Assert.Equal(0.5f, enemy.PathDistance);
        // Asks for more than the 0.5 there is, so the enemy stops at the entry. That still counts
        // as a move; the second push finds nowhere to go and returns false.
        Assert.True(_movement.TryMoveEnemyBackward(enemy, 2f));
        Assert.Equal((0f, new Vector2(1.5f, -0.5f)), (enemy.PathDistance, enemy.PathPosition));
        Assert.False(_movement.TryMoveEnemyBackward(enemy, 2f));
    }

    [Fact]
    public void A_summoned_enemy_stands_where_its_summoner_does()
    {
        var source = TestEnemies.Create();
        _movement.InitializeEnemy(source);
        Walk(source, 2.5f);
        // Turned against the direction of the road, so the summoned enemy can only have this sign
        // by taking it from its source.
        source.FacingXSign = -1;
        var summoned = TestEnemies.Create("enemy_2");
        _movement.InitializeEnemyFromSource(summoned, source);
        Assert.Equal(
            (source.CurrentPathIndex, source.SegmentProgress, source.PathDistance, source.PathPosition, -1),
            (summoned.CurrentPathIndex, summoned.SegmentProgress, summoned.PathDistance, summoned.PathPosition,
                summoned.FacingXSign));
    }

    private static LevelPathConfigData Road(int width, int height, params (int X, int Y)[] cells) => new()
    {
        size = new GridSize(width, height),
        path = [.. cells.Select(cell => new GridCoord(cell.X, cell.Y))],
    };

    /// <summary>
    /// One call is one frame, however long, which matters where a test counts what happens within a
    /// frame.
    /// </summary>
    private void Walk(EnemyRuntime enemy, float seconds) => _movement.Tick(seconds, [enemy], _reached);
}
