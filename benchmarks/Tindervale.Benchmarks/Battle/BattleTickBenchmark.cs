/*
 * Times one frame of a battle, first with walking alone and then with slow and poison on top.
 * StartWave builds a BattleController on a straight road and ticks it in whole seconds until all
 * enemies are alive. Both benchmarks then go on ticking that same battle, so its state carries
 * over from call to call. The resolver and WalkWithStatuses share one scheduler, which is flushed
 * at the end of the frame.
 */
using BenchmarkDotNet.Attributes;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Benchmarks.Battle;

/// <summary>One frame of a battle with 60 enemies on the road. It must not allocate.</summary>
[MemoryDiagnoser]
public class BattleTickBenchmark
{
    private const int EnemyCount = 60;
    private const float Frame = 1f / 60f;

    private readonly CombatSubTickScheduler _scheduler = new();
    private EnemyEffectResolver _effects = null!;
    private BattleController _battle = null!;
    private int _frame;

    [GlobalSetup]
    public void StartWave()
    {
        var state = new ProjectSaveState();

        // So slow and so tough that the enemies outlive any number of frames.
        _battle = new BattleController(
            [new WaveRowConfigData { CycleCount = 1, UnitID_01 = "mob", Count_01 = EnemyCount, HP_01 = 1_000_000_000, waveReward = 1 }],
            [new UnitTypeConfigData { unitId = "mob", speed = 0.000001f }],
            new LevelPathConfigData
            {
                size = new GridSize(9, 1),
                path = [.. Enumerable.Range(-1, 11).Select(x => new GridCoord(x, 0))],
            },
            new TimeManager(state, new DateTimeService(state, () => { })), null, null, startingBaseHp: 100f);
        _battle.StartBattle();
        while (_battle.RunState.AliveEnemies.Count < EnemyCount) _battle.Tick(1f);

        _effects = new EnemyEffectResolver(_scheduler);
        // Has to come after the spawning loop, since only enemies already in the list get their
        // poison.
        foreach (var enemy in _battle.RunState.AliveEnemies) _effects.AddPoisonCharges(enemy, 1, "weapon");
    }

    [Benchmark(Baseline = true)]
    public void Walk() => _battle.Tick(Frame);

    /// <summary>With poison on everybody, and one hit a frame that slows.</summary>
    [Benchmark]
    public void WalkWithStatuses()
    {
        // The remainder goes round the enemies in turn: frame 59 hits the last, frame 60 the first
        // again. This relies on all 60 staying alive, because the index does not look at the
        // length of the list.
        _effects.AddSlowCharges(_battle.RunState.AliveEnemies[_frame++ % EnemyCount], 1, "weapon");
        _battle.Tick(Frame);
        _effects.TickTemporaryStates(_battle, Frame);
        _effects.TickPoison(_battle, Frame);
        _scheduler.Flush();
    }
}
