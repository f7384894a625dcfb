using Tindervale.Gameplay.AutoGrind;
using Tindervale.Gameplay.Rewards;

namespace Tindervale.Client.AutoGrind;

/// <summary>The mine as its window shows it at one moment.</summary>
/// <param name="mine">What the rules say.</param>
/// <param name="isAdAvailable">Whether an ad, or a ticket in its place, can be had now.</param>
/// <param name="hasAdSkipTicket">Whether it would be a ticket.</param>
public sealed class AutoGrindPopupViewData(AutoGrindSnapshot mine, bool isAdAvailable, bool hasAdSkipTicket)
{
    public IReadOnlyList<Reward> Rewards => mine.Rewards;

    public IReadOnlyList<Reward> FullRewards => mine.FullRewards;

    public IReadOnlyList<Reward> InstantRewards => mine.InstantRewards;

    public bool HasRewards { get; } = mine.Rewards.Any(reward => reward.Amount > 0);

    public bool IsFull => HasRewards && mine.MillisecondsUntilFull < 1;

    /// <summary>For openings that do not ask for a tab.</summary>
    public bool DefaultToMiningTab => IsFull || (AdsClaimsRemaining == 0 && EnergyClaimsRemaining == 0);

    public bool HasInstantAction => CanTapEnergyButton || CanClaimForAds;

    public bool CanClaimAccumulated => mine.CanClaimAccumulated;

    public bool CanClaimForAds => mine.CanClaimForAds && isAdAvailable;

    /// <summary>Also while energy is short: then the button leads to more of it.</summary>
    public bool CanTapEnergyButton => EnergyClaimsRemaining > 0;

    public bool HasEnoughEnergy => mine.HasEnoughEnergy;

    public bool HasAdSkipTicket => hasAdSkipTicket;

    public TimeSpan TimeUntilFull => TimeSpan.FromMilliseconds(mine.MillisecondsUntilFull);

    public TimeSpan TimeUntilNextRewardUpdate => TimeSpan.FromMilliseconds(mine.MillisecondsUntilNextRewardUpdate);

    public int SoftMiningPerHour => mine.SoftMiningPerHour;

    public int AdsClaimsRemaining => Math.Max(0, mine.AdsClaimLimit - mine.AdsClaimsUsed);

    public int AdsClaimLimit => mine.AdsClaimLimit;

    public int EnergyClaimsRemaining => Math.Max(0, mine.EnergyClaimLimit - mine.EnergyClaimsUsed);

    public int EnergyClaimLimit => mine.EnergyClaimLimit;

    public int EnergyCost => mine.EnergyCost;
}
