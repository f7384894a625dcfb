/*
 * Derives a wave's HP multiplier from a history of damage dealt per second. RecordWaveActualDps or
 * RestoreHistory fills the history; ConfigureWave then takes the result of CalculatePreview,
 * publishes its figures and stores the values that the next wave is compared with. ApplyEnemyHp
 * scales each enemy with the multiplier that results. The previous multiplier and the previous
 * weapon damage outlive ResetWave, so restoring a run takes the three Restore methods as well as
 * the history's snapshot.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Battle.WaveDifficulty;

/// <summary>The outcome of one growth calculation.</summary>
/// <param name="CandidateHpMultiplier">What the damage history alone asks for.</param>
/// <param name="SelectedHpMultiplier">What the wave gets.</param>
public readonly record struct ActualDpsGrowthAdaptiveDifficultyPreview(
    bool IsActive,
    float AverageDpsGrowth,
    float TargetWaveHp,
    float PlayerDpsGrowth,
    float PreviousPlayerDps,
    float CandidateHpMultiplier,
    float PreviousHpMultiplier,
    float SelectedHpMultiplier,
    bool HasPreviousHpMultiplier,
    bool HasPreviousPlayerDps,
    bool UsedPreviousHpMultiplier,
    bool UsedSmoothedRollback);

/// <summary>
/// Sizes a wave's HP to the damage a second that the player really dealt in the last waves and to its growth. While the
/// weapons themselves have hardly grown, the multiplier does not rise and falls only part of the way.
/// </summary>
public sealed class ActualDpsGrowthWaveAdaptiveDifficultyStrategy(float persistentHpMultiplier = 1f)
    : IWaveAdaptiveDifficultyStrategy
{
    private readonly List<float> _actualDpsHistory = [];
    private readonly float _persistentHpMultiplier =
        ActualDpsGrowthAdaptiveDifficultyConfig.ResolvePositiveFinite(persistentHpMultiplier, 1f);
    private float _waveHpMultiplier = 1f;

    public WaveAdaptiveDifficultyStrategyType Type => WaveAdaptiveDifficultyStrategyType.ActualDpsGrowth;

    /// <summary>
    /// The two multipliers add up as offsets from 1 and are not multiplied: 1.2 and 1.5 give 1.7.
    /// </summary>
    public float CurrentHpMultiplier => _persistentHpMultiplier + _waveHpMultiplier - 1f;

    public int HistoryCount => _actualDpsHistory.Count;

    /// <summary>The multiplier of the last wave that was adjusted.</summary>
    public float PreviousHpMultiplier { get; private set; } = 1f;

    public bool HasPreviousHpMultiplier { get; private set; }

    /// <summary>The weapons' damage a second before the last wave.</summary>
    public float PreviousPlayerDps { get; private set; }

    public bool HasPreviousPlayerDps { get; private set; }

    public float AverageDpsGrowth { get; private set; }

    public float TargetWaveHp { get; private set; }

    public float PlayerDpsGrowth { get; private set; }

    public float CandidateHpMultiplier { get; private set; } = 1f;

    public bool UsedPreviousHpMultiplier { get; private set; }

    public bool UsedSmoothedRollback { get; private set; }

    public bool IsActive { get; private set; }

    /// <summary>What <see cref="ConfigureWave"/> would calculate; changes nothing.</summary>
    public ActualDpsGrowthAdaptiveDifficultyPreview CalculatePreview(WaveAdaptiveDifficultyContext context)
    {
        var config = context.ActualDpsGrowthConfig ?? ActualDpsGrowthAdaptiveDifficultyConfig.Default;
        // This is the neutral answer for a wave that is not adjusted. The previous multiplier is
        // limited again because the config can differ from the one it was chosen under.
        var preview = new ActualDpsGrowthAdaptiveDifficultyPreview
        {
            PreviousPlayerDps = PreviousPlayerDps,
            CandidateHpMultiplier = 1f,
            PreviousHpMultiplier = HasPreviousHpMultiplier ? Limit(PreviousHpMultiplier, config) : 1f,
            SelectedHpMultiplier = 1f,
            HasPreviousHpMultiplier = HasPreviousHpMultiplier,
            HasPreviousPlayerDps = HasPreviousPlayerDps,
        };
        var waves = config.HistoryWaveCount;
        // With the default activation level of 4, level 5 is the first that can be adjusted, and
        // only once five waves are on record.
        if (context.DisplayLevelNumber <= config.ActivationDisplayLevel || context.AuthoredWaveHp < 1 || HistoryCount < waves)
            return preview;

        var lastDps = _actualDpsHistory[^1];
        // The window spans waves - 1 steps, and the config keeps waves at 2 or more, so the
        // divisor is at least 1. A history of 100, 110, 120, 130, 140 gives (140 - 100) / 4 = 10.
        var growth = (lastDps - _actualDpsHistory[^waves]) / (waves - 1);
        // Aims at the damage expected next, one growth step past the last wave: 20 seconds * 0.7 *
        // (140 + 10) = 2100 HP.
        var targetHp = context.WaveDurationSeconds * config.Coefficient * (lastDps + growth);
        // A target of 2100 for a wave of 1400 HP gives 1.5. Wave HP below 1 is not divided by; the
        // 1 used instead still passes through the limits.
        var candidate = Limit(
            context.PersistentAdjustedWaveHp >= 1 ? targetHp / context.PersistentAdjustedWaveHp : 1f, config);
        preview = preview with
        {
            IsActive = true,
            AverageDpsGrowth = growth,
            TargetWaveHp = targetHp,
            PlayerDpsGrowth = context.PlayerBaseDps - PreviousPlayerDps,
            CandidateHpMultiplier = candidate,
            SelectedHpMultiplier = candidate,
        };
        // Without both previous values there is nothing to hold on to, so the candidate stands. It
        // also stands, up or down, once the weapons have grown by more than the threshold; growth
        // equal to it is not enough.
        if (!HasPreviousHpMultiplier || !HasPreviousPlayerDps || preview.PlayerDpsGrowth > config.PlayerDpsGrowthThreshold)
            return preview;

        var previous = preview.PreviousHpMultiplier;
        // From 3 towards a candidate of 2, a factor of 0.5 selects 2.5. A candidate at or above
        // the previous multiplier leaves that one in force.
        return previous > candidate
            ? preview with
            {
                SelectedHpMultiplier = Numbers.Lerp(previous, candidate, config.RollbackSmoothingFactor),
                UsedSmoothedRollback = true,
            }
            : preview with { SelectedHpMultiplier = previous, UsedPreviousHpMultiplier = true };
    }

    public void ConfigureWave(WaveAdaptiveDifficultyContext context)
    {
        ResetWave();
        // Must come before PreviousPlayerDps is overwritten below, since growth is measured
        // against it. A second call for the same wave would therefore see a growth of 0; use
        // CalculatePreview to look ahead.
        var preview = CalculatePreview(context);
        AverageDpsGrowth = preview.AverageDpsGrowth;
        TargetWaveHp = preview.TargetWaveHp;
        PlayerDpsGrowth = preview.PlayerDpsGrowth;
        CandidateHpMultiplier = preview.CandidateHpMultiplier;
        UsedPreviousHpMultiplier = preview.UsedPreviousHpMultiplier;
        UsedSmoothedRollback = preview.UsedSmoothedRollback;
        PreviousPlayerDps = context.PlayerBaseDps;
        HasPreviousPlayerDps = true;
        // A wave that is not adjusted still updates the weapon damage above, but keeps the
        // multiplier of the last adjusted wave.
        if (!preview.IsActive) return;
        _waveHpMultiplier = PreviousHpMultiplier = preview.SelectedHpMultiplier;
        HasPreviousHpMultiplier = true;
        IsActive = true;
    }

    /// <summary>Forgets the wave's outcome; history and previous values stay.</summary>
    public void ResetWave()
    {
        _waveHpMultiplier = CandidateHpMultiplier = 1f;
        AverageDpsGrowth = TargetWaveHp = PlayerDpsGrowth = 0f;
        UsedPreviousHpMultiplier = UsedSmoothedRollback = IsActive = false;
    }

    public int ApplyEnemyHp(int authoredHp) => EnemyHpScaling.Apply(authoredHp, CurrentHpMultiplier);

    public void RecordWaveActualDps(float actualDps)
    {
        // A wave with 0 damage counts; a negative, NaN or infinite value is dropped and takes no
        // place in the history.
        if (IsUsable(actualDps)) _actualDpsHistory.Add(actualDps);
    }

    public List<float> CreateHistorySnapshot() => [.. _actualDpsHistory];

    public void RestoreHistory(IReadOnlyList<float>? history)
    {
        _actualDpsHistory.Clear();
        foreach (var actualDps in history ?? []) RecordWaveActualDps(actualDps);
    }

    public void RestorePreviousHpMultiplier(bool hasPreviousHpMultiplier, float previousHpMultiplier)
    {
        // Zero is refused here, though it is valid as damage in RestorePreviousPlayerDps. After a
        // refusal the next adjusted wave takes its candidate directly.
        HasPreviousHpMultiplier = hasPreviousHpMultiplier && IsUsable(previousHpMultiplier) && previousHpMultiplier > 0f;
        PreviousHpMultiplier = HasPreviousHpMultiplier ? previousHpMultiplier : 1f;
    }

    public void RestorePreviousPlayerDps(bool hasPreviousPlayerDps, float previousPlayerDps)
    {
        HasPreviousPlayerDps = hasPreviousPlayerDps && IsUsable(previousPlayerDps);
        PreviousPlayerDps = HasPreviousPlayerDps ? previousPlayerDps : 0f;
    }

    private static bool IsUsable(float value) => float.IsFinite(value) && value >= 0f;

    /// <summary>
    /// Math.Clamp throws if the minimum exceeds the maximum; the config's constructor raises the
    /// maximum to prevent that.
    /// </summary>
    private static float Limit(float multiplier, ActualDpsGrowthAdaptiveDifficultyConfig config) =>
        Math.Clamp(multiplier, config.MinMultiplier, config.MaxMultiplier);
}
