/*
 * Gives developer tools their commands over the running battle: win or lose it, kill or weaken
 * enemies, finish or change waves, spawn enemies and switch levels. The commands work on the same
 * indexes, run state and scheduler as normal play, and wave and result commands go through the
 * shared methods that change state and raise the battle's events. The spawn commands meet in one
 * guarded method that needs a running custom wave. Level switching depends on callbacks that have
 * to be configured first. A text report shows which figures led to the wave's HP multiplier.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Battle;

// What the developer menu can do to a running battle. All of it ends in the ordinary states and events.
public sealed partial class BattleController
{
    private const string DebugMobUnitId = "mob_normal";
    private const string DebugBossUnitId = "boss_disabler";
    private const int DebugEnemyMaxHp = 1000000;

    private Func<int>? _getCurrentLevelIndex;
    private Func<int>? _getAvailableLevelCount;
    private Action<int>? _restartAtLevelIndex;

    /// <summary>Completes every wave that is left, then the run.</summary>
    public void DebugForceWin()
    {
        // Removes the enemies and a pending win first, so that the handlers called below meet a
        // battle that stands still.
        StopWave();
        foreach (var wave in _rounds.SelectMany(round => round.Waves))
        {
            // A wave already in the completed list is skipped, so its rewards are not announced
            // twice. A wave is reported before its round, the same order as in
            // CompleteCurrentWave.
            if (!RunState.CompletedWaves.Contains(wave.WaveId)) ReportWaveCompleted(wave);
            if (wave.IsBossWave && !RunState.CompletedRounds.Contains(wave.RoundId)) ReportRoundCompleted(wave);
        }

        // Points at the last wave before the win is raised. Without rounds both indexes become 0,
        // and CurrentWave is then null.
        _currentRoundIndex = Math.Max(0, _rounds.Count - 1);
        _currentWaveIndex = _rounds.Count > 0 ? _rounds[^1].Waves.Count - 1 : 0;
        UpdateWavePointers();
        WinRun();
    }

    public void DebugForceLose()
    {
        // Goes straight to Lose without the PrepareLose pause; the enemies that AdvanceTimedState
        // would clear after that pause are removed here.
        StopWave();
        ChangeState(BattleState.Lose);
        OnRunLost?.Invoke();
    }

    /// <summary>Kills every enemy, even while damage is switched off. Split children stay.</summary>
    public void DebugKillAllEnemies()
    {
        // Runs from the end, so that taking a killed enemy out of the list does not shift those
        // still to be visited.
        for (var i = RunState.AliveEnemies.Count - 1; i >= 0; i--)
        {
            // A handler of one death may have caused others.
            if (i >= RunState.AliveEnemies.Count || RunState.AliveEnemies[i] is not { IsAlive: true } enemy) continue;
            ApplyDamage(CreateRawRequest(enemy, enemy.CurrentHp) with { BypassIgnoreDamageDebugFlag = true }, out _);
        }
    }

    /// <summary>Leaves every enemy one HP.</summary>
    public void DebugOneHitAllEnemies()
    {
        foreach (var enemy in RunState.AliveEnemies)
        {
            // Writes the HP directly instead of going through ApplyDamage, so this counts as no
            // hit. Enemies at 1 HP stay as they are.
            if (enemy is { IsAlive: true, CurrentHp: > 1 }) enemy.SetDebugCurrentHp(1);
        }
    }

    /// <summary>
    /// Ends the wave even when some of its enemies have not spawned. It calls CompleteCurrentWave
    /// directly, so a wave finished by this call adds no sample to the DPS history, unlike one that
    /// ends through TryCompleteActiveWaveIfReady.
    /// </summary>
    public void DebugFinishWave()
    {
        if (State != BattleState.Battle) return;
        DebugKillAllEnemies();

        // A handler of the deaths may have finished the wave already; the next one must not be completed with it.
        if (State != BattleState.Battle) return;
        _waveScheduler.Stop();
        CompleteCurrentWave();
    }

    /// <summary>Moves forward or back by a number of waves, across rounds; only in the prep phase.</summary>
    public bool DebugChangeWave(int waveOffset)
    {
        if (waveOffset == 0 || State != BattleState.Prep) return false;
        // Lays the waves of all rounds in one row. With rounds of 3 and 2 waves, place 2 is the
        // last wave of the first round, and an offset of 1 leads to place 3, the first wave of the
        // second.
        var places = _rounds.SelectMany((round, i) => round.Waves.Select((_, wave) => (Round: i, Wave: wave))).ToList();
        // Added as long, so that a huge offset fails the range check instead of overflowing into a
        // valid place.
        var target = (long)places.IndexOf((_currentRoundIndex, _currentWaveIndex)) + waveOffset;
        if (target < 0 || target >= places.Count) return false;
        // Earlier waves become completed without events or rewards, and later ones leave the
        // completed lists.
        RestoreToWave(places[(int)target].Round, places[(int)target].Wave);
        return true;
    }

    public void DebugSpawnMob() => DebugSpawn(DebugMobUnitId, DebugEnemyMaxHp);

    public void DebugSpawnMob(int maxHp) => DebugSpawn(DebugMobUnitId, maxHp);

    public void DebugSpawnBoss() => DebugSpawn(DebugBossUnitId, DebugEnemyMaxHp);

    public void DebugSpawnBoss(string? unitId) => DebugSpawn(unitId, DebugEnemyMaxHp);

    /// <summary>Sets the base HP to a percentage of its start; 0 does not lose the run by itself.</summary>
    public bool DebugSetBaseHpPercent(float percent)
    {
        // Without a positive starting HP there is nothing to take a percentage of.
        if (StartingBaseHp <= 0f) return false;
        var before = RunState.BaseHp;
        // With a starting HP of 200, 25 percent gives 50, and 150 percent is cut to 100 and gives
        // 200.
        RunState.BaseHp = Math.Clamp(percent, 0f, 100f) * StartingBaseHp / 100f;
        if (!Numbers.Approximately(before, RunState.BaseHp)) OnBaseHpChanged?.Invoke(before, RunState.BaseHp);
        return true;
    }

    /// <summary>
    /// Passing null for one of the callbacks turns level switching off, because SwitchLevel needs
    /// all three.
    /// </summary>
    public void ConfigureLevelSwitching(
        Func<int>? getCurrentLevelIndex, Func<int>? getAvailableLevelCount, Action<int>? restartAtLevelIndex)
    {
        _getCurrentLevelIndex = getCurrentLevelIndex;
        _getAvailableLevelCount = getAvailableLevelCount;
        _restartAtLevelIndex = restartAtLevelIndex;
    }

    public void GoToNextLevel() => SwitchLevel(1);

    public void GoToPreviousLevel() => SwitchLevel(-1);

    /// <summary>How the current wave's HP came about, line by line.</summary>
    public string GetAdaptiveDifficultyWaveDebugLabel()
    {
        var selected = SelectStrategy();
        // Reading the label in the prep phase can therefore recalculate the wave, so that the
        // figures belong to the strategy now selected.
        if (State == BattleState.Prep && selected != _activeStrategy) ConfigureWaveDifficulty();
        var config = ResolveActualDpsGrowthConfig();
        var preview = _actualDpsGrowthPreview;
        var hpMultiplier = _activeStrategy.CurrentHpMultiplier;
        // The level and wave parts add up their excess over 1 instead of multiplying. With a total
        // of 1.80 and a level multiplier of 1.50, the wave's share is 1.80 - 1.50 + 1 = 1.30.
        var waveMultiplier = Show(hpMultiplier - _persistentHpMultiplier + 1f);
        // Smoothed rollback is tested first and wins if both flags are set.
        var source = preview.UsedSmoothedRollback ? "smoothed rollback"
            : preview.UsedPreviousHpMultiplier ? "previous" : "calculated";
        return string.Join('\n',
            $"Strategy: {selected.Type}",
            $"Wave DPS: {Show(CalculateCurrentWaveMetrics().PersistentTargetDps)}",
            $"Player DPS: {Show(PlayerBaseDps)}",
            $"Previous actual DPS: {Show(_lastWaveActualDps)}",
            $"Previous Player DPS: {(preview.HasPreviousPlayerDps ? Show(preview.PreviousPlayerDps) : "none")}",
            $"History: {_actualDpsGrowthStrategy.HistoryCount}/{config.HistoryWaveCount}",
            $"Delta DPS: {Show(preview.AverageDpsGrowth)}",
            $"Player DPS growth: {Show(preview.PlayerDpsGrowth)}",
            $"M: {Show(config.PlayerDpsGrowthThreshold)}",
            $"Rollback factor: {Show(config.RollbackSmoothingFactor)}",
            $"Wave candidate HP x{Show(preview.CandidateHpMultiplier)}",
            $"Wave previous HP x{(preview.HasPreviousHpMultiplier ? Show(preview.PreviousHpMultiplier) : "none")}",
            $"Level HP x{Show(_persistentHpMultiplier)}",
            $"Planned wave coefficient x{waveMultiplier}",
            $"Wave HP x{waveMultiplier}",
            $"Source: {source}",
            $"HP x{Show(hpMultiplier)}");

        // The invariant culture keeps the decimal point on every machine: 1.5 is shown as 1.50.
        static string Show(float value) => value.ToString("F2", CultureInfo.InvariantCulture);
    }

    private void DebugSpawn(string? unitId, int maxHp)
    {
        if (State != BattleState.Battle)
        {
            Log.Warning("BattleController debug spawn is available only during Battle state.");
            return;
        }

        // Passing this check also proves that the debug settings exist, on which the spawn
        // position below relies.
        if (!IsCustomWave)
        {
            Log.Warning("BattleController debug spawn requires Custom Wave Enabled.");
            return;
        }

        if (string.IsNullOrWhiteSpace(unitId))
            Log.Error("BattleController cannot debug-spawn enemy because unitId is empty.");
        else if (!_units.TryGet(unitId, out var unit))
            Log.Error($"BattleController cannot debug-spawn enemy because unitId '{unitId}' was not found.");
        else if (CurrentWave is not { } wave)
            Log.Error("BattleController cannot debug-spawn enemy because current wave is missing.");
        else _spawner.SpawnForDebug(unit, wave, maxHp, _debugSettings!.DebugSpawnPosition);
    }

    private void SwitchLevel(int offset)
    {
        if (_getCurrentLevelIndex is null || _getAvailableLevelCount is null || _restartAtLevelIndex is null)
        {
            Log.Error("BattleController level switching is not configured.");
            return;
        }

        // Index and count are asked for at each switch, so the step starts from the level being
        // played now.
        LevelIndexClampUtility.TryClamp(
            _getCurrentLevelIndex() + offset, _getAvailableLevelCount(), nameof(BattleController), out var levelIndex);
        _restartAtLevelIndex(levelIndex);
    }
}
