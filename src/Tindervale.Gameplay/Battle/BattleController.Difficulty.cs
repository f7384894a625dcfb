/*
 * Sets each wave's HP multiplier from the player's strength and measures how much damage per
 * second the player really deals. Entering the prep phase resets both strategies, gathers wave
 * metrics, player DPS, level and config into a context, and configures the selected strategy,
 * which then scales the HP of every scheduled spawn. When a wave ends in the normal way, its
 * damage and duration become a DPS sample for later waves. Snapshot and restore methods let a
 * caller carry that history over to another controller.
 */
using Tindervale.Gameplay.Battle.WaveDifficulty;

namespace Tindervale.Gameplay.Battle;

// Fits each wave's enemy HP to the player, and measures what the player does to it.
public sealed partial class BattleController
{
    private const float DefaultEnemyHpMultiplier = 1f;
    private const int MaximumRewardedPawnActionsPerWave = 1;

    /// <summary>
    /// Greater than 0 at all times, since the constructor replaces other values with the default of
    /// 1.
    /// </summary>
    private readonly float _persistentHpMultiplier;
    private readonly PlayerBaseDpsWaveAdaptiveDifficultyStrategy _playerBaseDpsStrategy;
    private readonly ActualDpsGrowthWaveAdaptiveDifficultyStrategy _actualDpsGrowthStrategy;

    /// <summary>
    /// Replaced in ResetWaveDifficulty, so a changed setting does not reach the spawns of a wave
    /// until the next reset.
    /// </summary>
    private IWaveAdaptiveDifficultyStrategy _activeStrategy;
    private ActualDpsGrowthAdaptiveDifficultyPreview _actualDpsGrowthPreview;
    private Func<float>? _getPlayerBaseDps;
    private Func<int>? _getDisplayLevelNumber;
    private int _pendingRewardedPawnActions;
    private float _lastWaveActualDps;
    private float _activeWaveElapsedSeconds;
    private long _activeWaveAppliedDamage;

    public bool HasAdaptiveDifficultyPreviousHpMultiplierSnapshot => _actualDpsGrowthStrategy.HasPreviousHpMultiplier;

    public bool HasAdaptiveDifficultyPreviousPlayerDpsSnapshot => _actualDpsGrowthStrategy.HasPreviousPlayerDps;

    /// <summary>
    /// A missing provider or a negative value counts as 0 DPS.
    /// </summary>
    private float PlayerBaseDps => MathF.Max(0f, _getPlayerBaseDps?.Invoke() ?? 0f);

    public void BindAdaptiveDifficultyPlayerDpsProvider(Func<float>? getPlayerBaseDps) => _getPlayerBaseDps = getPlayerBaseDps;

    public void BindAdaptiveDifficultyDisplayLevelProvider(Func<int>? getDisplayLevelNumber) =>
        _getDisplayLevelNumber = getDisplayLevelNumber;

    /// <summary>Recalculates the current wave's difficulty. The first wave depends on this call, made once the run is built.</summary>
    public void RefreshAdaptiveDifficultyWaveDebugSnapshot() => ConfigureWaveDifficulty();

    /// <summary>The player got a weapon for an ad. At most one counts for a wave.</summary>
    public void RegisterRewardedPawnPurchaseForAdaptiveDifficulty()
    {
        _pendingRewardedPawnActions = Math.Min(MaximumRewardedPawnActionsPerWave, _pendingRewardedPawnActions + 1);
        // In the prep phase the recalculation uses the purchase at once; at any other time it
        // waits for the next prep phase.
        if (State == BattleState.Prep) ConfigureWaveDifficulty();
    }

    public List<float> CreateAdaptiveDifficultyActualDpsHistorySnapshot() => _actualDpsGrowthStrategy.CreateHistorySnapshot();

    public float CreateAdaptiveDifficultyPreviousHpMultiplierSnapshot() => _actualDpsGrowthStrategy.PreviousHpMultiplier;

    public float CreateAdaptiveDifficultyPreviousPlayerDpsSnapshot() => _actualDpsGrowthStrategy.PreviousPlayerDps;

    public void RestoreAdaptiveDifficultyActualDpsHistory(IReadOnlyList<float>? history)
    {
        _actualDpsGrowthStrategy.RestoreHistory(history);
        // The newest sample is the last in the list. It is kept apart for the debug label, and an
        // empty or null history gives 0.
        _lastWaveActualDps = history is { Count: > 0 } ? MathF.Max(0f, history[^1]) : 0f;
    }

    public void RestoreAdaptiveDifficultyPreviousHpMultiplier(bool hasPreviousHpMultiplier, float previousHpMultiplier) =>
        _actualDpsGrowthStrategy.RestorePreviousHpMultiplier(hasPreviousHpMultiplier, previousHpMultiplier);

    public void RestoreAdaptiveDifficultyPreviousPlayerDps(bool hasPreviousPlayerDps, float previousPlayerDps) =>
        _actualDpsGrowthStrategy.RestorePreviousPlayerDps(hasPreviousPlayerDps, previousPlayerDps);

    /// <summary>
    /// The choice in the debug settings holds even when their override of the values is off.
    /// Without settings the growth strategy is used.
    /// </summary>
    private IWaveAdaptiveDifficultyStrategy SelectStrategy() =>
        _debugSettings is { WaveAdaptiveDifficultyStrategy: WaveAdaptiveDifficultyStrategyType.PlayerBaseDps }
            ? _playerBaseDpsStrategy
            : _actualDpsGrowthStrategy;

    private void ResetWaveDifficulty()
    {
        // Both strategies are reset, not just the active one, because the selection on the next
        // lines may change.
        _playerBaseDpsStrategy.ResetWave();
        _actualDpsGrowthStrategy.ResetWave();
        _activeStrategy = SelectStrategy();
        _activeWaveElapsedSeconds = 0f;
        _activeWaveAppliedDamage = 0;
    }

    private void ConfigureWaveDifficulty()
    {
        // This also zeroes the time and damage counters, so RecordWaveActualDps has to run before
        // the next prep phase begins.
        ResetWaveDifficulty();
        var metrics = CalculateCurrentWaveMetrics();
        // The display level is at least 1, even without a provider. Both configs are read anew
        // here, so a changed value counts from the next calculation.
        var context = new WaveAdaptiveDifficultyContext(
            PlayerBaseDps, metrics.AuthoredTotalHp, metrics.PersistentAdjustedTotalHp, metrics.DurationSeconds,
            _pendingRewardedPawnActions, Math.Max(1, _getDisplayLevelNumber?.Invoke() ?? 1),
            _debugSettings is { UseWaveAdaptiveDifficultyOverride: true }
                ? _debugSettings.CreateWaveAdaptiveDifficultyConfig()
                : WaveAdaptiveDifficultyRemoteConfigProvider.GetConfig(),
            ResolveActualDpsGrowthConfig());
        // Cleared only after the context has taken the count, so one purchase is not used for two
        // calculations.
        _pendingRewardedPawnActions = 0;
        // Calculated even while the other strategy is active, because the debug label shows these
        // figures in either case.
        _actualDpsGrowthPreview = _actualDpsGrowthStrategy.CalculatePreview(context);
        _activeStrategy.ConfigureWave(context);
    }

    private ActualDpsGrowthAdaptiveDifficultyConfig ResolveActualDpsGrowthConfig() =>
        _debugSettings is { UseWaveAdaptiveDifficultyOverride: true }
            ? _debugSettings.CreateActualDpsGrowthConfig()
            : WaveAdaptiveDifficultyRemoteConfigProvider.GetActualDpsGrowthConfig();

    /// <summary>
    /// The callback applies the run's lasting multiplier, so the metrics hold the HP both as
    /// authored and as raised by it. Without a current wave the rows are null.
    /// </summary>
    private WaveDpsMetrics CalculateCurrentWaveMetrics() => _units.CalculateWaveDpsMetrics(
        CurrentWave?.Rows, _pathLength, hp => EnemyHpScaling.Apply(hp, _persistentHpMultiplier));

    private void RecordWaveActualDps()
    {
        // Damage of 12000 in 30 seconds gives 400 DPS. A wave that took no time gives 0 instead of
        // a division by zero.
        _lastWaveActualDps = _activeWaveElapsedSeconds > 0f ? _activeWaveAppliedDamage / _activeWaveElapsedSeconds : 0f;
        // A custom wave's figure stays visible in the label but must not steer the difficulty of
        // ordinary waves.
        if (IsCustomWave) return;
        _playerBaseDpsStrategy.RecordWaveActualDps(_lastWaveActualDps);
        _actualDpsGrowthStrategy.RecordWaveActualDps(_lastWaveActualDps);
    }
}
