using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Battle.WaveDifficulty;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Gameplay.Battle;

/// <summary>
/// The battle of one run, without any view: waves and their order, the enemies on the road, damage to them and to the
/// base, win and loss. The run host ticks it once a frame. Its events come in the order the run flow relies on, and their
/// handlers may call back into it.
/// </summary>
public sealed partial class BattleController
{
    private readonly List<RoundDefinition> _rounds;
    private readonly BattleUnits _units;
    private readonly WaveScheduler _waveScheduler = new();
    private readonly EnemySpawner _spawner;
    private readonly EnemyMovementService _movement;
    private readonly TimeManager _timeManager;
    private readonly BattleDebugSettings? _debugSettings;
    private readonly IAudioService? _audioService;
    private readonly List<EnemyRuntime> _reachedBaseEnemies = [];

    private readonly float _prepareWaveDelay;
    private readonly float _finishedWaveDelay;
    private readonly float _prepareBossDelay;
    private readonly float _finishedBossDelay;
    private readonly float _prepareLoseDelay;
    private readonly float _pathLength;

    private int _currentRoundIndex;
    private int _currentWaveIndex;
    private float _stateTimer;
    private bool _hasPendingWin;
    private bool _isCompletingWave;

    /// <param name="enemyHpMultiplier">The run's lasting HP multiplier; 0 or less counts as 1.</param>
    public BattleController(
        IEnumerable<WaveRowConfigData?>? waveRows,
        IReadOnlyList<UnitTypeConfigData?>? unitTypes,
        LevelPathConfigData levelPathConfig,
        TimeManager timeManager,
        BattleDebugSettings? battleDebugSettings,
        IAudioService? audioService,
        float startingBaseHp,
        float prepareWaveDelay = 1f,
        float finishedWaveDelay = 1f,
        float prepareBossDelay = 1f,
        float finishedBossDelay = 1f,
        float prepareLoseDelay = 1f,
        float enemyHpMultiplier = DefaultEnemyHpMultiplier)
    {
        ArgumentNullException.ThrowIfNull(timeManager);
        StartingBaseHp = startingBaseHp;
        _prepareWaveDelay = prepareWaveDelay;
        _finishedWaveDelay = finishedWaveDelay;
        _prepareBossDelay = prepareBossDelay;
        _finishedBossDelay = finishedBossDelay;
        _prepareLoseDelay = prepareLoseDelay;
        _persistentHpMultiplier = enemyHpMultiplier > 0f ? enemyHpMultiplier : DefaultEnemyHpMultiplier;
        _timeManager = timeManager;
        _debugSettings = battleDebugSettings;
        _audioService = audioService;

        RunState = new RunState(startingBaseHp);
        _rounds = RoundDefinition.Build(waveRows);
        _units = new BattleUnits(unitTypes);
        _movement = new EnemyMovementService(levelPathConfig);
        _pathLength = levelPathConfig.path.Length - 1;
        _spawner = new EnemySpawner(_units, _movement, RunState, audioService, enemy => OnEnemySpawned?.Invoke(enemy));
        _waveScheduler.OnEnemySpawnRequested += HandleEnemySpawnRequested;

        _playerBaseDpsStrategy = new PlayerBaseDpsWaveAdaptiveDifficultyStrategy(_persistentHpMultiplier);
        _actualDpsGrowthStrategy = new ActualDpsGrowthWaveAdaptiveDifficultyStrategy(_persistentHpMultiplier);
        _activeStrategy = SelectStrategy();

        RunState.MaxWave = _rounds.Count > 0 ? _rounds[^1].Waves[^1].WaveId : 0;
        timeManager.ApplyPrepTimeScale();
        UpdateWavePointers();
    }

    /// <summary>Raised after every change of state, but not for the initial state.</summary>
    public event Action<BattleState>? OnBattleStateChanged;

    /// <summary>Raised for every spawned enemy, once it is in the list of the living.</summary>
    public event Action<EnemyRuntime>? OnEnemySpawned;

    /// <summary>Raised when the wave's last scheduled enemy has spawned.</summary>
    public event Action? OnAllScheduledEnemiesSpawned;

    /// <summary>
    /// Raised with round, wave, currency reward and experience reward, while the completed wave is still the current one.
    /// </summary>
    public event Action<int, int, int, int>? OnWaveCompleted;

    public event Action<int>? OnRoundCompleted;
    public event Action? OnRunWon;
    public event Action? OnRunLost;

    public BattleState State { get; private set; } = BattleState.Prep;

    /// <summary>The player has asked for the wave, whose opening sequence still plays. Cleared by every change of state.</summary>
    public bool IsStartRequested { get; set; }

    /// <summary>The player may buy, sell, reroll and move weapons.</summary>
    public bool IsPlayerPacking => State == BattleState.Prep && !IsStartRequested;

    /// <summary>A wave is won and paid, and the prep phase of the next one has not begun yet.</summary>
    public bool IsBetweenWaves => State is BattleState.FinishedWave or BattleState.FinishedBoss && !_hasPendingWin;

    /// <summary>The last wave is won or the base has fallen, even if the result is not shown yet.</summary>
    public bool IsDecided => _hasPendingWin || State is BattleState.PrepareLose or BattleState.Lose or BattleState.Win;

    public RunState RunState { get; }

    /// <summary>Base HP at the start and after a revive, and the most that healing gives.</summary>
    public float StartingBaseHp { get; }

    public EnemyQueryService EnemyQueryService { get; } = new(0);

    private WaveDefinition? CurrentWave =>
        _currentRoundIndex < _rounds.Count && _currentWaveIndex < _rounds[_currentRoundIndex].Waves.Count
            ? _rounds[_currentRoundIndex].Waves[_currentWaveIndex]
            : null;

    private bool IsCustomWave => _debugSettings is { CustomWaveEnabled: true };

    /// <summary>Leaves the prep phase. Without a wave left the run is won instead.</summary>
    public bool StartBattle()
    {
        if (State != BattleState.Prep) return false;
        if (CurrentWave is not { } wave)
        {
            WinRun();
            return false;
        }

        if (IsCustomWave) StartCurrentWave();
        else if (wave.IsBossWave) ChangeState(BattleState.PrepareBoss, _prepareBossDelay);
        else ChangeState(BattleState.PrepareWave, _prepareWaveDelay);
        return true;
    }

    /// <summary>One frame, in seconds at game speed.</summary>
    public void Tick(float deltaTime)
    {
        deltaTime = MathF.Max(0f, deltaTime);
        if (State == BattleState.Battle) TickBattle(deltaTime);

        // A state entered just now counts down in the same frame.
        if (State is not (BattleState.PrepareWave or BattleState.FinishedWave or BattleState.PrepareBoss
            or BattleState.FinishedBoss or BattleState.PrepareLose)) return;
        _stateTimer -= deltaTime;
        if (_stateTimer <= 0f) AdvanceTimedState();
    }

    /// <summary>
    /// Ends the wave once every enemy was released and none is left. Combat calls this too, so that the wave ends in the very
    /// step in which its last enemy falls.
    /// </summary>
    public bool TryCompleteActiveWaveIfReady()
    {
        if (State != BattleState.Battle || _isCompletingWave || !_waveScheduler.AllRowsFinishedSpawning
            || RunState.AliveEnemies.Count > 0) return false;
        RecordWaveActualDps();
        CompleteCurrentWave();
        return true;
    }

    /// <summary>Skips the pause before the victory or the loss of a decided run. Does nothing at any other time.</summary>
    public void CompletePendingResult()
    {
        if (IsDecided) AdvanceTimedState();
    }

    /// <summary>Back to the prep phase of the same wave, with a whole base.</summary>
    public bool RestartCurrentWaveFromRevive()
    {
        if (CurrentWave is null)
        {
            Log.Error("BattleController cannot restart current wave for revive because no current wave is available.");
            return false;
        }

        StopWave();
        var before = RunState.BaseHp;
        RunState.BaseHp = StartingBaseHp;
        if (before != StartingBaseHp) OnBaseHpChanged?.Invoke(before, StartingBaseHp);
        UpdateWavePointers();
        ChangeState(BattleState.Prep);
        return true;
    }

    /// <summary>
    /// Goes to the wave that holds a row, counted over the whole level in the order of battle; all before it is completed.
    /// </summary>
    public bool TryRestoreToWaveRowIndex(int waveRowIndex)
    {
        if (waveRowIndex < 0)
        {
            Log.Error($"BattleController cannot restore run progress because waveRowIndex is negative: {waveRowIndex}.");
            return false;
        }

        var rowCount = 0;
        for (var round = 0; round < _rounds.Count; round++)
        {
            for (var wave = 0; wave < _rounds[round].Waves.Count; wave++)
            {
                rowCount += _rounds[round].Waves[wave].Rows.Count;
                if (waveRowIndex >= rowCount) continue;
                RestoreToWave(round, wave);
                return true;
            }
        }

        Log.Error(
            $"BattleController cannot restore run progress because waveRowIndex {waveRowIndex} is outside available wave "
            + $"rows. RowCount={rowCount}.");
        return false;
    }

    public bool HasBossInUpcomingWave() => _units.HasBoss(CurrentWave);

    /// <summary>Brings an enemy to where its summoner stands.</summary>
    /// <param name="maxHp">Final HP; the wave's difficulty does not touch it.</param>
    public bool TrySpawnSummonedEnemy(
        EnemyRuntime? sourceEnemy, string? summonUnitId, int maxHp, [NotNullWhen(true)] out EnemyRuntime? summonedEnemy,
        float movementOvershootSeconds = 0f) =>
        _spawner.TrySpawnSummoned(sourceEnemy, summonUnitId, maxHp, out summonedEnemy, movementOvershootSeconds);

    /// <summary>The point of the road at a fraction of its length, in field cells.</summary>
    public bool TryGetPathPositionAtNormalizedPath(float normalizedPath, out Vector2 position) =>
        _movement.TryGetPathPositionAtNormalizedPath(normalizedPath, out position);

    public bool TryGetPathPositionAtDistance(float pathDistance, out Vector2 position) =>
        _movement.TryGetPathPositionAtDistance(pathDistance, out position);

    public float GetEnemyNormalizedPathProgress(EnemyRuntime? enemy) => _movement.GetNormalizedPathProgress(enemy);

    public float GetEnemyRemainingPathDistance(EnemyRuntime? enemy) => _movement.GetRemainingPathDistance(enemy);

    public bool TryMoveEnemyBackwardOnPath(EnemyRuntime? enemy, float pathDistance) =>
        _movement.TryMoveEnemyBackward(enemy, pathDistance);

    private void TickBattle(float deltaTime)
    {
        _activeWaveElapsedSeconds += deltaTime;
        var hadFinishedSpawning = _waveScheduler.AllRowsFinishedSpawning;
        _waveScheduler.Tick(deltaTime);
        if (!hadFinishedSpawning && _waveScheduler.AllRowsFinishedSpawning) OnAllScheduledEnemiesSpawned?.Invoke();

        var enemies = RunState.AliveEnemies;
        for (var i = 0; i < enemies.Count; i++)
        {
            if (enemies[i].IsAlive) enemies[i].TickStun(deltaTime);
        }

        _reachedBaseEnemies.Clear();
        _movement.Tick(deltaTime, enemies, _reachedBaseEnemies);
        for (var i = 0; i < _reachedBaseEnemies.Count; i++) SendEnemyToBase(_reachedBaseEnemies[i]);
        TickDebugBaseAttacks(deltaTime);
        TryCompleteActiveWaveIfReady();
    }

    private void AdvanceTimedState()
    {
        switch (State)
        {
            case BattleState.PrepareWave or BattleState.PrepareBoss:
                StartCurrentWave();
                break;
            case BattleState.FinishedBoss when _hasPendingWin:
                WinRun();
                break;
            case BattleState.FinishedWave or BattleState.FinishedBoss:
                ChangeState(BattleState.Prep);
                break;
            case BattleState.PrepareLose:
                RunState.AliveEnemies.Clear();
                ChangeState(BattleState.Lose);
                OnRunLost?.Invoke();
                break;
        }
    }

    private void ChangeState(BattleState state, float delay = 0f)
    {
        State = state;
        IsStartRequested = false;
        _stateTimer = MathF.Max(0f, delay);
        if (state == BattleState.Battle) _timeManager.ApplyBattleTimeScale();
        if (state == BattleState.Prep)
        {
            _timeManager.ApplyPrepTimeScale();
            ConfigureWaveDifficulty();
        }

        OnBattleStateChanged?.Invoke(state);
    }

    private void StartCurrentWave()
    {
        if (CurrentWave is not { } wave)
        {
            WinRun();
            return;
        }

        UpdateWavePointers();
        if (IsCustomWave)
        {
            _waveScheduler.Stop();
            ResetWaveDifficulty();
        }
        else _waveScheduler.StartWave(wave.Rows);

        ChangeState(BattleState.Battle);
    }

    private void CompleteCurrentWave()
    {
        if (_isCompletingWave || CurrentWave is not { } wave) return;
        _isCompletingWave = true;
        try
        {
            ReportWaveCompleted(wave);
            if (!wave.IsBossWave)
            {
                _currentWaveIndex++;
                UpdateWavePointers();
                ChangeState(BattleState.FinishedWave, _finishedWaveDelay);
                return;
            }

            ReportRoundCompleted(wave);
            if (_currentRoundIndex == _rounds.Count - 1) _hasPendingWin = true;
            else
            {
                _currentRoundIndex++;
                _currentWaveIndex = 0;
                UpdateWavePointers();
            }

            ChangeState(BattleState.FinishedBoss, _finishedBossDelay);
        }
        finally
        {
            _isCompletingWave = false;
        }
    }

    private void ReportWaveCompleted(WaveDefinition wave)
    {
        AddOnce(RunState.CompletedWaves, wave.WaveId);
        OnWaveCompleted?.Invoke(wave.RoundId, wave.WaveId, wave.WaveReward, wave.WaveXpReward);
    }

    private void ReportRoundCompleted(WaveDefinition wave)
    {
        AddOnce(RunState.CompletedRounds, wave.RoundId);
        OnRoundCompleted?.Invoke(wave.RoundId);
    }

    private void WinRun()
    {
        ChangeState(BattleState.Win);
        OnRunWon?.Invoke();
    }

    /// <summary>Stops the wave and removes its enemies without raising any event.</summary>
    private void StopWave()
    {
        _waveScheduler.Stop();
        _hasPendingWin = false;
        _isCompletingWave = false;
        _stateTimer = 0f;
        RunState.AliveEnemies.Clear();
    }

    private void RestoreToWave(int roundIndex, int waveIndex)
    {
        StopWave();
        RunState.CompletedRounds.Clear();
        RunState.CompletedWaves.Clear();
        _currentRoundIndex = roundIndex;
        _currentWaveIndex = waveIndex;
        for (var round = 0; round <= roundIndex; round++)
        {
            foreach (var wave in _rounds[round].Waves.Take(round < roundIndex ? int.MaxValue : waveIndex))
            {
                AddOnce(RunState.CompletedWaves, wave.WaveId);
                if (wave.IsBossWave) AddOnce(RunState.CompletedRounds, wave.RoundId);
            }
        }

        UpdateWavePointers();
        ChangeState(BattleState.Prep);
    }

    private void UpdateWavePointers()
    {
        RunState.CurrentRound = CurrentWave?.RoundId ?? 0;
        RunState.CurrentWave = CurrentWave?.WaveId ?? 0;
    }

    private void HandleEnemySpawnRequested(WaveSpawnRequestData request) =>
        _spawner.SpawnFromWave(request, _activeStrategy.ApplyEnemyHp(request.MaxHp));

    private static void AddOnce(List<int> ids, int id)
    {
        if (!ids.Contains(id)) ids.Add(id);
    }
}
