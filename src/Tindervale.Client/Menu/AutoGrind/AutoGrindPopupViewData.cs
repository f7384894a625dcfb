using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.AutoGrind;

/// <summary>The mine as its window shows it at one moment.</summary>
/// <param name="mine">The auto-grind service's snapshot.</param>
/// <param name="isAdAvailable">Whether an ad, or a ticket in its place, can be had now.</param>
/// <param name="hasAdSkipTicket">Whether the player holds an ad-skip ticket.</param>
public sealed class AutoGrindPopupViewData(AutoGrindSnapshot mine, bool isAdAvailable, bool hasAdSkipTicket)
{
    public IReadOnlyList<Reward> Rewards => mine.Rewards;

    public IReadOnlyList<Reward> FullRewards => mine.FullRewards;

    public IReadOnlyList<Reward> InstantRewards => mine.InstantRewards;

    public bool HasRewards { get; } = mine.Rewards.Any(reward => reward.Amount > 0);

    public bool IsFull => HasRewards && mine.MillisecondsUntilFull < 1;

    /// <summary>Whether the mining tab is the more useful one: the mine is full, or no instant claim is left.</summary>
    public bool DefaultToMiningTab => IsFull || (AdsClaimsRemaining == 0 && EnergyClaimsRemaining == 0);

    public bool HasInstantAction => CanTapEnergyButton || CanClaimForAds;

    public bool CanClaimAccumulated => mine.CanClaimAccumulated;

    public bool CanClaimForAds => mine.CanClaimForAds && isAdAvailable;

    /// <summary>True while energy claims remain. If energy is short, the button opens the refill window.</summary>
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
