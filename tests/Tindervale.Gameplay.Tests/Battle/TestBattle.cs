/*
 * Runs a whole battle without a game around it, for tests that compare its events as a list of
 * texts. The constructor builds the controller from the given wave rows and short fixed delays,
 * then hooks its events up to Told in the order they are raised. A test usually calls StartBattle
 * to get past the preparation, advances with RunUntil, and reads Told or Run. Row, Unit and
 * CreateRoad supply the configuration.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Gameplay.Tests.Battle;

/// <summary>A battle on a straight road of 10 cells, with a record of the events it raised.</summary>
public sealed class TestBattle
{
    /// <summary>
    /// A power of two is exact in binary, so adding up frames brings no rounding error into the
    /// times.
    /// </summary>
    public const float Frame = 1f / 64f;

    public TestBattle(
        IEnumerable<WaveRowConfigData?> rows, float baseHp = 100f, float enemyHpMultiplier = 1f,
        BattleDebugSettings? debugSettings = null, IAudioService? audio = null, params UnitTypeConfigData[] units)
    {
        var state = new ProjectSaveState();
        TimeManager = new TimeManager(state, new DateTimeService(state, () => { }));
        TimeManager.SetSelectedBattleTimeScale(2f);
        // The units "mob" and "boss" are present in every battle; those a test passes are added
        // behind them.
        Controller = new BattleController(
            rows, [Unit("mob"), Unit("boss", isBoss: true), .. units], CreateRoad(), TimeManager, debugSettings, audio, baseHp,
            prepareWaveDelay: 1f, finishedWaveDelay: 1f, prepareBossDelay: 2f, finishedBossDelay: 1f, prepareLoseDelay: 1f,
            enemyHpMultiplier);
        Controller.OnBattleStateChanged += state => Told.Add($"state {state}");
        Controller.OnEnemySpawned += enemy => Told.Add($"spawned {enemy.UnitId} {enemy.MaxHp}");
        Controller.OnAllScheduledEnemiesSpawned += () => Told.Add("all out");
        Controller.OnEnemyDied += enemy => Told.Add($"died {enemy.UnitId}");
        Controller.OnEnemyReachedBase += (enemy, before, after) => Told.Add($"reached {before}>{after}");
        Controller.OnBaseHpChanged += (before, after) => Told.Add($"base {before}>{after}");
        Controller.OnWaveCompleted += (round, wave, reward, xp) => Told.Add($"wave {round}.{wave} +{reward} +{xp}xp");
        Controller.OnRoundCompleted += round => Told.Add($"round {round}");
        Controller.OnRunWon += () => Told.Add("won");
        Controller.OnRunLost += () => Told.Add("lost");
    }

    public BattleController Controller { get; }

    public TimeManager TimeManager { get; }

    public List<string> Told { get; } = [];

    public RunState Run => Controller.RunState;

    /// <summary>
    /// The first living enemy; reading it fails when none is alive, so spawn one first.
    /// </summary>
    public EnemyRuntime Enemy => Run.AliveEnemies[0];

    /// <summary>A wave of one row and one slot.</summary>
    public static WaveRowConfigData Row(
        int round, int wave, string unitId = "mob", int count = 1, int hp = 100, float delay = 0f, float periodicity = 1f,
        int reward = 5, int xp = 0) => new()
    {
        roundId = round,
        waveId = wave,
        CycleCount = 1,
        UnitID_01 = unitId,
        Count_01 = count,
        HP_01 = hp,
        firstExitDelay = delay,
        periodicity = periodicity,
        waveReward = reward,
        waveXpReward = xp,
    };

    public static UnitTypeConfigData Unit(string unitId, float speed = 1f, bool isBoss = false) =>
        new() { unitId = unitId, speed = speed, isBoss = isBoss };

    /// <summary>
    /// The path runs from x = -1 to x = 9 while the grid covers 0 to 8, so it starts and ends one
    /// cell outside. Its 11 points make 10 steps.
    /// </summary>
    public static LevelPathConfigData CreateRoad() => new()
    {
        size = new GridSize(9, 1),
        path = [.. Enumerable.Range(-1, 11).Select(x => new GridCoord(x, 0))],
    };

    /// <summary>Ticks frame by frame until the state comes, for a minute at most.</summary>
    public void RunUntil(BattleState state)
    {
        // The state is checked before ticking, so nothing happens if it is already reached. The
        // limit turns a state that does not come into a failed test instead of an endless loop.
        for (var seconds = 0f; Controller.State != state; seconds += Frame)
        {
            if (seconds > 60f) throw new TimeoutException($"{state} never came; the battle is in {Controller.State}.");
            Controller.Tick(Frame);
        }
    }

    public void StartBattle()
    {
        Controller.StartBattle();
        RunUntil(BattleState.Battle);
        // Events of the preparation, and of the very frame that entered the battle, are dropped
        // here.
        Told.Clear();
    }

    /// <summary>
    /// The loop ends because a killed enemy leaves AliveEnemies, which makes the next one Enemy.
    /// </summary>
    public void KillAll()
    {
        while (Run.AliveEnemies.Count > 0) Controller.ApplyRawDamage(Enemy, int.MaxValue);
    }
}
