/*
 * Holds a read-only picture of the idle rewards, filled once from the constructor arguments and
 * not updated afterwards. Null lists become empty and negative numbers are raised to a floor, so
 * readers need no such checks. The lists are kept by reference, so a caller that later alters a
 * list it passed in alters the snapshot too.
 */
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.AutoGrind;

/// <summary>The idle rewards as screens show them at one moment.</summary>
public sealed class AutoGrindSnapshot(
    IReadOnlyList<Reward>? rewards,
    IReadOnlyList<Reward>? fullRewards,
    IReadOnlyList<Reward>? instantRewards,
    int elapsedMinutes,
    int accumulationMinutes,
    long millisecondsUntilFull,
    long millisecondsUntilNextRewardUpdate,
    int softMiningPerHour,
    int adsClaimsUsed,
    int adsClaimLimit,
    int energyClaimsUsed,
    int energyClaimLimit,
    int energyCost,
    bool canClaimAccumulated,
    bool canClaimForAds,
    bool canClaimForEnergy,
    bool hasEnoughEnergy)
{
    /// <summary>What a claim would grant now.</summary>
    public IReadOnlyList<Reward> Rewards { get; } = rewards ?? [];

    /// <summary>What the full window grants, bonus token included.</summary>
    public IReadOnlyList<Reward> FullRewards { get; } = fullRewards ?? [];

    /// <summary>What a claim for an ad or for energy grants.</summary>
    public IReadOnlyList<Reward> InstantRewards { get; } = instantRewards ?? [];

    /// <summary>
    /// Not capped by the window: 700 minutes of a 600 minute window stay 700.
    /// </summary>
    public int ElapsedMinutes { get; } = Math.Max(0, elapsedMinutes);
    /// <summary>
    /// The floor is 1, not 0, so dividing by the window length cannot divide by zero.
    /// </summary>
    public int AccumulationMinutes { get; } = Math.Max(1, accumulationMinutes);
    public long MillisecondsUntilFull { get; } = Math.Max(0, millisecondsUntilFull);
    public long MillisecondsUntilNextRewardUpdate { get; } = Math.Max(0, millisecondsUntilNextRewardUpdate);
    public int SoftMiningPerHour { get; } = Math.Max(0, softMiningPerHour);
    public int AdsClaimsUsed { get; } = Math.Max(0, adsClaimsUsed);
    public int AdsClaimLimit { get; } = Math.Max(0, adsClaimLimit);
    public int EnergyClaimsUsed { get; } = Math.Max(0, energyClaimsUsed);
    public int EnergyClaimLimit { get; } = Math.Max(0, energyClaimLimit);
    public int EnergyCost { get; } = Math.Max(0, energyCost);
    /// <summary>
    /// The flags are stored as given; nothing here compares them with the counts, limits or cost
    /// above.
    /// </summary>
    public bool CanClaimAccumulated { get; } = canClaimAccumulated;
    public bool CanClaimForAds { get; } = canClaimForAds;
    public bool CanClaimForEnergy { get; } = canClaimForEnergy;
    public bool HasEnoughEnergy { get; } = hasEnoughEnergy;
}
