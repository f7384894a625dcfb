/*
 * Works out how an item can be claimed now, and carries out free, ad and exchange claims as well
 * as reloads of sequential offers. The public entry points first run EnsureCurrentCycle, because
 * the mode depends on progress that a new shop day clears. A claim then resolves its mode and
 * rewards, and FindFault must pass before anything is paid or recorded, since neither is undone
 * here. Complete ends a success by refreshing the presentation. Real-money purchases go through
 * the same helpers.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.MetaShop;

// How items are claimed, and what they give.
public sealed partial class MetaShopService
{
    // The steps of a sequential soft-shop offer.
    private const int SequentialSoftShopFreePhase = 0;
    private const int SequentialSoftShopAdsPhase = 1;
    /// <summary>
    /// Must equal LastSequentialPhase in MetaShopItemProgressData, whose setter clamps the saved
    /// phase to 0 to 2. A higher value here would be stored as 2, and the reload check would never
    /// pass.
    /// </summary>
    private const int SequentialSoftShopHardPhase = 2;

    public MetaShopClaimResult TryClaimFree(string? itemId) => ClaimWithoutPrice(itemId, MetaShopClaimMode.Free, nameof(TryClaimFree));

    /// <summary>Claims an item's ad reward. Call it once the ad has paid out.</summary>
    public MetaShopClaimResult TryClaimAfterAds(string? itemId) => ClaimWithoutPrice(itemId, MetaShopClaimMode.Ads, nameof(TryClaimAfterAds));

    /// <param name="allowDuringAdsMode">Lets the player pay for what an ad would bring, for times when there is none.</param>
    public MetaShopClaimResult TryClaimByExchange(string? itemId, bool allowDuringAdsMode)
    {
        EnsureCurrentCycle();
        if (!TryGetItemConfig(itemId, out var item))
            return MetaShopClaimResult.Fail("MetaShopService.TryClaimByExchange failed because item config was not found.");
        var mode = ResolveClaimMode(item);
        // With exchange enabled, an item in ad mode can be paid for instead. The mode stays Ads,
        // so the rewards below are those the ad would have brought.
        var isInPlaceOfAd = mode == MetaShopClaimMode.Ads && allowDuringAdsMode && item.exchangeClaimEnabled;
        if (mode != MetaShopClaimMode.Exchange && !isInPlaceOfAd)
            return MetaShopClaimResult.Fail("MetaShopService.TryClaimByExchange failed because current mode does not allow exchange.");
        var rewards = ResolveClaimRewards(item, mode);
        // Checked before the payment, so that the player is not charged for rewards that cannot be
        // granted.
        if (FindFault(rewards) is { } fault) return MetaShopClaimResult.Fail(fault);
        if (item.ExchangeCost is not { } cost)
            return MetaShopClaimResult.Fail("MetaShopService.TryClaimByExchange failed because exchange cost is invalid.");
        var payment = _rewardService.SpendNonBattleCosts([cost], RewardSource.Shop);
        if (!payment.Succeeded) return MetaShopClaimResult.Fail(payment.FailureReason);
        // Paying in place of an ad uses up that ad claim, or moves a sequential offer to its hard
        // phase. It is recorded only once the payment has succeeded. An ordinary exchange leaves
        // the item's progress as it is.
        if (isInPlaceOfAd) RecordClaim(item, mode);
        _weaponTokenOffers.MarkSold(item.Id);
        return Complete(Grant(rewards));
    }

    /// <summary>Begins a sequential soft-shop offer anew, after an ad which the caller has shown.</summary>
    public MetaShopClaimResult TryReloadSequentialSoftShopAfterAds(string? itemId)
    {
        EnsureCurrentCycle();
        if (!TryGetItemConfig(itemId, out var item) || !item.sequentialSoftShopOffer)
            return MetaShopClaimResult.Fail("MetaShopService could not reload a non-sequential soft-shop item.");
        // An item without a progress entry fails this pattern too, so the free and ad steps must
        // have been taken before a reload.
        if (FindProgress(item) is not { SequentialSoftShopPhase: >= SequentialSoftShopHardPhase } progress)
            return MetaShopClaimResult.Fail("MetaShopService could not reload soft shop because the item is not in the hard phase.");
        // AdClaimLimit caps the reloads of a sequential offer. With a limit of 2, reloads pass at
        // 0 and 1 used and fail at 2, so the free and ad steps can be taken three times in a shop
        // day.
        if (progress.SequentialSoftShopReloadsUsed >= item.AdClaimLimit)
            return MetaShopClaimResult.Fail("MetaShopService could not reload soft shop because the daily limit was reached.");
        progress.SequentialSoftShopReloadsUsed++;
        progress.SequentialSoftShopPhase = SequentialSoftShopFreePhase;
        return Complete([]);
    }

    /// <summary>
    /// The requested mode must be the one that applies now, so repeating a claim fails once its
    /// free or ad step is used up. The operation name serves only the failure text.
    /// </summary>
    private MetaShopClaimResult ClaimWithoutPrice(string? itemId, MetaShopClaimMode mode, string operation)
    {
        EnsureCurrentCycle();
        if (!TryGetItemConfig(itemId, out var item))
            return MetaShopClaimResult.Fail($"MetaShopService.{operation} failed because item config was not found.");
        if (ResolveClaimMode(item) != mode) return MetaShopClaimResult.Fail(DescribeWrongMode(item, mode, operation));
        var rewards = ResolveClaimRewards(item, mode);
        if (FindFault(rewards) is { } fault) return MetaShopClaimResult.Fail(fault);

        // Recorded first, so that listeners to the grant already see the item as claimed.
        RecordClaim(item, mode);
        return Complete(Grant(rewards));
    }

    private static string DescribeWrongMode(MetaShopItemConfigData item, MetaShopClaimMode mode, string operation)
    {
        if (!item.sequentialSoftShopOffer) return $"MetaShopService.{operation} failed because current mode is not {mode}.";
        return mode == MetaShopClaimMode.Free
            ? "MetaShopService could not claim sequential soft-shop free reward outside the free phase."
            : "MetaShopService could not claim sequential soft-shop rewarded reward outside the ads phase.";
    }

    /// <summary>
    /// Takes only Free or Ads. A sequential offer goes from phase 0 to 1 after the free claim and
    /// to 2 after the ad; the exchange is not recorded, so the offer stays at 2 until a reload or a
    /// new day. The null-forgiving operator relies on configured ids not being blank, the one case
    /// in which GetOrCreateItemProgress returns null.
    /// </summary>
    private void RecordClaim(MetaShopItemConfigData item, MetaShopClaimMode mode)
    {
        var progress = _progress.GetOrCreateItemProgress(item.Id)!;
        if (item.sequentialSoftShopOffer)
            progress.SequentialSoftShopPhase = mode == MetaShopClaimMode.Free ? SequentialSoftShopAdsPhase : SequentialSoftShopHardPhase;
        else if (mode == MetaShopClaimMode.Free) progress.FreeClaimed = true;
        else progress.AdsClaimsUsed++;
    }

    /// <summary>
    /// The order of the checks is the order in which the player meets the modes. An item with a
    /// free claim, an ad limit of 3 and exchange gives Free once, Ads three times, then Exchange.
    /// </summary>
    private MetaShopClaimMode ResolveClaimMode(MetaShopItemConfigData item)
    {
        var progress = FindProgress(item);
        if (item.sequentialSoftShopOffer)
        {
            return progress?.SequentialSoftShopPhase switch
            {
                null or SequentialSoftShopFreePhase => MetaShopClaimMode.Free,
                SequentialSoftShopAdsPhase => MetaShopClaimMode.Ads,
                _ => MetaShopClaimMode.Exchange,
            };
        }

        if (_weaponTokenOffers.IsSold(item.Id)) return MetaShopClaimMode.None;
        if (item.freeClaimEnabled && progress is not { FreeClaimed: true }) return MetaShopClaimMode.Free;
        if (item.adsClaimEnabled && (progress?.AdsClaimsUsed ?? 0) < item.AdClaimLimit) return MetaShopClaimMode.Ads;
        // The final mode matters only if both fiat and exchange are enabled. With just one of them
        // enabled, that one is used whatever finalClaimMode says.
        var isFiatFirst = item.finalClaimMode == MetaShopFinalClaimMode.Fiat;
        if (item.fiatClaimEnabled && (isFiatFirst || !item.exchangeClaimEnabled)) return MetaShopClaimMode.Fiat;
        return item.exchangeClaimEnabled ? MetaShopClaimMode.Exchange : MetaShopClaimMode.None;
    }

    /// <summary>
    /// A positive multiplier replaces the configured soft amount rather than scaling it: a level
    /// reward of 50 and a multiplier of 3 give 150, whatever the item says. Without a multiplier or
    /// a level reward the configured amounts stand.
    /// </summary>
    private IReadOnlyList<Reward> ResolveClaimRewards(MetaShopItemConfigData item, MetaShopClaimMode mode)
    {
        var rewards = item.GetRewards(mode);
        var multiplier = item.GetSoftRewardMultiplier(mode);
        if (multiplier > 0 && FindCurrentLevelSoftReward() is { } levelSoft)
            rewards = [.. rewards.Select(reward => IsSoft(reward) ? WithAmount(reward, Numbers.MultiplySaturated(levelSoft, multiplier)) : reward)];
        return _weaponTokenOffers.ToCards(item.Id, rewards);
    }

    /// <summary>What a win on the player's level pays in soft currency.</summary>
    private int? FindCurrentLevelSoftReward()
    {
        var levelIndex = _projectSaveState.CurrentLevelIndex;
        // The level's own id takes precedence over its position if it is a positive number. Index
        // 4 looks up level 5, but an id of "12" makes it 12.
        var levelNumber = levelIndex + 1;
        if (_levelDatabase?.TryGetLevelAtIndex(levelIndex, out var level) == true
            && int.TryParse(level.levelId, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) && id > 0) levelNumber = id;
        if (_levelRewardsAndHpConfig is null || !_levelRewardsAndHpConfig.TryGetConfig(levelNumber, out var results)) return null;
        (string? Id, int Amount)[] slots =
        [
            (results.resultRewardId1, results.resultRewardAmount1), (results.resultRewardId2, results.resultRewardAmount2),
            (results.resultRewardId3, results.resultRewardAmount3), (results.resultRewardId4, results.resultRewardAmount4),
        ];
        // The first slot with a positive amount of soft currency decides; later ones are not added
        // to it.
        foreach (var (text, amount) in slots)
        {
            if (amount > 0 && RewardNamespaceIdParser.TryParse(text, amount, out var reward, out _) && IsSoft(reward)) return amount;
        }

        return null;
    }

    /// <summary>Returns why the rewards cannot be granted, or null if the grant will succeed.</summary>
    private string? FindFault(IReadOnlyList<Reward> rewards)
    {
        if (rewards.Count == 0) return "MetaShopService.ApplyRewards failed because reward list is empty.";
        var grouped = _rewardService.Group(rewards);
        if (grouped.Count == 0) return "MetaShopService.ApplyRewards failed because grouped reward list is empty.";
        return _rewardService.CanApply(grouped) ? null : "MetaShopService.ApplyRewards failed because one or more rewards are invalid.";
    }

    /// <summary>
    /// Returns what the reward service reports as applied, not what was asked for, with equal
    /// rewards added up.
    /// </summary>
    private IReadOnlyList<Reward> Grant(IReadOnlyList<Reward> rewards) =>
        _rewardService.Group(_rewardService.Apply(rewards, RewardSource.Shop).AppliedRewards);

    /// <summary>
    /// Call it last: the refresh has to come after the progress, sold marks and grants have
    /// changed.
    /// </summary>
    private MetaShopClaimResult Complete(IReadOnlyList<Reward> granted)
    {
        RefreshPresentation();
        return MetaShopClaimResult.Success(granted, stateChanged: true);
    }

    private static bool IsSoft(Reward? reward) => reward is { Kind: RewardKind.Currency, Id: GameConstants.CurrencyIds.Soft };

    /// <summary>
    /// The amount is changed on a clone, so the reward passed in keeps its own.
    /// </summary>
    private static Reward WithAmount(Reward reward, int amount)
    {
        var changed = reward.Clone();
        changed.ChangeAmount(amount);
        return changed;
    }
}
