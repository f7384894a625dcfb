using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Rewards;
using RemoteDays = Tindervale.Gameplay.Meta.MetaShop.MetaShopFirstPurchaseBonusRemoteConfigProvider;

namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>
/// Doubles packs of hard currency: every pack before the first is bought and again when the cycle since the last one is
/// over, in between only the largest, and none while the largest has just been bought.
/// </summary>
internal sealed class FirstPurchaseBonus(MetaShopConfigSO config, MetaShopProgressStateData progress, DateTimeService dateTimeService)
{
    private const string HardCurrencySectionId = "hard";

    public static IReadOnlyList<Reward> Double(IReadOnlyList<Reward> rewards) => [.. rewards.Select(Double)];

    public bool IsActiveFor(MetaShopItemConfigData item) =>
        IsPack(item)
        && !IsWithin(progress.FirstPurchaseBonusMaxPackLockStartedUtcTicks, RemoteDays.GetMaxPackDiscountLockDays())
        && (item == FindLargestPack()
            || !IsWithin(progress.FirstPurchaseBonusLastPaidPurchaseUtcTicks, RemoteDays.GetFullDiscountCycleDays()));

    /// <summary>Records a pack's purchase. Call it after the grant, so that the pack that begins a cycle still gets the bonus.</summary>
    public void RecordPurchase(MetaShopItemConfigData item)
    {
        if (!IsPack(item)) return;
        var now = dateTimeService.UtcNow.Ticks;
        progress.FirstPurchaseBonusLastPaidPurchaseItemId = item.Id;
        progress.FirstPurchaseBonusLastPaidPurchaseUtcTicks = now;
        if (item == FindLargestPack()) progress.FirstPurchaseBonusMaxPackLockStartedUtcTicks = now;
    }

    private static Reward Double(Reward reward)
    {
        var doubled = reward.Clone();
        doubled.ChangeAmount(Numbers.MultiplySaturated(reward.Amount, 2));
        return doubled;
    }

    /// <summary>Whether less than the given number of days has passed. False if the time or the day count is 0.</summary>
    private bool IsWithin(long sinceUtcTicks, int days) =>
        sinceUtcTicks > 0 && days > 0 && (dateTimeService.UtcNow.Ticks - sinceUtcTicks) / TimeSpan.TicksPerDay < days;

    private bool IsPack(MetaShopItemConfigData item) => PacksInOrder().Contains(item);

    private MetaShopItemConfigData? FindLargestPack() => PacksInOrder().MaxBy(item => item.Rewards[0].Amount);

    private IEnumerable<MetaShopItemConfigData> PacksInOrder() => config.Sections
        .Where(section => section?.Id == HardCurrencySectionId)
        .SelectMany(section => section.Items)
        .Where(item => item is { fiatClaimEnabled: true } && !string.IsNullOrWhiteSpace(item.FiatProductId)
            && item.Rewards is [{ Kind: RewardKind.Currency, Id: GameConstants.CurrencyIds.Hard, Amount: > 0 }, ..]);
}
