using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Run.Shop;

// Weapons that can be had for an ad.
public sealed partial class RunShopController
{
    private RewardedOffersOfWave _rewardedOffers = new(null, 0, 0);

    private bool AreRewardedOffersUnlocked => IsUnlockedFrom(OstrelKit.gameConfig.rv_pawn_unlock_level);

    /// <summary>What the player has used of this wave's shop, for the checkpoint.</summary>
    public ShopVisitSaveData CreateVisitSaveData() => new()
    {
        rerollCost = _getEconomyService()?.CurrentRerollCost ?? 0,
        hasUsedRewardedReroll = _rewardedOffers.HasUsedReroll,
        hasFreeOffers = _rewardedOffers.HasFreeOffers,
        hasOfferedBossPair = _rewardedOffers.HasOfferedBossPair,
        hasOfferedPartner = _rewardedOffers.HasOfferedPartner,
    };

    /// <summary>Restores what was used of this wave's shop. Call it after the shop was prepared for the restored wave.</summary>
    public void RestoreVisit(ShopVisitSaveData visit)
    {
        _getEconomyService()?.CurrentRerollCost = visit.rerollCost;
        _rewardedOffers.BeginRoll();
        _rewardedOffers.HasUsedReroll = visit.hasUsedRewardedReroll;
        _rewardedOffers.HasFreeOffers = visit.hasFreeOffers;
        _rewardedOffers.HasOfferedBossPair = visit.hasOfferedBossPair;
        _rewardedOffers.HasOfferedPartner = visit.hasOfferedPartner;
    }

    private static bool IsAdsTicketDialogEnabled() => OstrelKit.gameConfig.ads_ticket_dialog == 1;

    private bool IsUnlockedFrom(int levelNumber) => IsDungeonRun || levelNumber < 1 || GetCurrentLevelNumber() >= levelNumber;

    /// <summary>Resets the ad offers for a new wave, but not when the same wave is prepared again.</summary>
    private void BeginRewardedOffersOfWave()
    {
        var run = _getBattleController()?.RunState;
        if (!_rewardedOffers.IsFor(run)) _rewardedOffers = new RewardedOffersOfWave(run, run?.CurrentRound ?? 0, run?.CurrentWave ?? 0);
        _rewardedOffers.BeginRoll();
    }

    private void ShowBattleShopRewarded(string placement, Action<bool> onClosed)
    {
        if (IsAdsTicketDialogEnabled() && _showRewardedWithTicketDialog is { } showDialog) showDialog(placement, onClosed);
        else _rewardedAdsService.ShowRewarded(placement, onClosed);
    }

    private void ShowRewardedPawnAd(ShopOfferData? offer, Action<bool>? onClosed)
    {
        if (offer is not { isRewardedAdOffer: true, rewardedAdPlacement: { } placement } || !AreRewardedOffersUnlocked
            || !(IsAdsTicketDialogEnabled() || _rewardedAdsService.IsRewardedPlacementAvailable(placement)))
        {
            onClosed?.Invoke(false);
            return;
        }

        _analyticsService.TrackClick("Gameplay", "claim_shop_offer_rewarded");
        ShowBattleShopRewarded(placement, isRewarded => onClosed?.Invoke(isRewarded));
    }

    /// <summary>Reports ad offers to analytics, unless the player holds a ticket or the dialog reports them itself.</summary>
    private void TrackRewardedOffers(string placement, int count = 1)
    {
        if (IsAdsTicketDialogEnabled() || _rewardedAdsService.HasAdSkipTicket) return;
        for (var i = 0; i < count; i++) _analyticsService.TrackRewardedOffer(placement);
    }

    /// <summary>Picks a weapon that merges well with the player's, to offer for an ad before a boss.</summary>
    private BossPairRewardedOfferCandidate? PickBossPair(BackpackStateData? backpack)
    {
        if (_rewardedOffers.HasOfferedBossPair || !AreRewardedOffersUnlocked || _getBattleController()?.HasBossInUpcomingWave() != true
            || !_rewardedAdsService.IsRewardedPlacementAvailable(RewardedAdPlacements.RvBossPairUpgrade)) return null;
        var candidate = MergeHelpOffers.PickForBossWave(backpack);
        return candidate is { } found && !Contains(_currentUnavailableWeaponIds, found.WeaponId) ? found : null;
    }

    private void ApplyBossPair(BossPairRewardedOfferCandidate? bossPair)
    {
        const string Placement = RewardedAdPlacements.RvBossPairUpgrade;
        if (bossPair is not { } weapon || !ShopService!.TryApplyBossPairRewardedOffer(weapon.WeaponId, weapon.LowerTier, Placement)) return;
        _rewardedOffers.HasOfferedBossPair = true;
        TrackRewardedOffers(Placement);
    }

    /// <summary>Of the offers that an ad has made free, the player gets one; for each of the others he has to watch another.</summary>
    private void ConvertRemainingFreeOffers(ShopOfferData taken)
    {
        const string Placement = RewardedAdPlacements.RvRerollExtraOffer;
        if (taken is not { isStoredFromBackpack: false, isRewardedAdOffer: false, price: 0 } || !_rewardedOffers.HasFreeOffers
            || ShopService is null || !AreRewardedOffersUnlocked) return;
        _rewardedOffers.HasFreeOffers = false;
        var count = ShopService.ConvertPurchasableFreeOffersToRewarded(Placement);
        if (count == 0) return;
        Board.RefreshAll();
        TrackRewardedOffers(Placement, count);
    }

    /// <summary>Offers, once a wave, what the weapon that was just merged could merge with next.</summary>
    private void OfferPartnerOfLastMerged(int purchasedOfferIndex)
    {
        const string Placement = RewardedAdPlacements.RvLastMergedNoDuplicateOffer;
        if (_rewardedOffers.HasOfferedPartner || ShopService is null || !AreRewardedOffersUnlocked
            || !Board.TryGetLastShopPurchaseCommitResult(out var purchase) || !purchase.WasMerge
            || string.IsNullOrWhiteSpace(purchase.MergedInstanceId)
            || MergeHelpOffers.FindWithoutPartner(Board.CurrentBackpackService?.Placements, purchase.MergedInstanceId, ShopService.Offers)
                is not { } merged
            || !_rewardedAdsService.IsRewardedPlacementAvailable(Placement)) return;

        var index = purchasedOfferIndex;
        if (ShopService.TryGetOffer(index, out var next) && next.isRewardedAdOffer) index++;
        if (!ShopService.TryInsertSpecificRewardedOffer(index, merged.itemId, merged.tier, Placement)) return;
        _rewardedOffers.HasOfferedPartner = true;
        TrackRewardedOffers(Placement);
    }

    /// <summary>What the player has used, or been offered, for the wave that is prepared.</summary>
    private sealed class RewardedOffersOfWave(RunState? run, int round, int wave)
    {
        public bool HasUsedReroll { get; set; }

        public bool IsRerollAdPending { get; set; }

        public bool HasOfferedBossPair { get; set; }

        public bool HasOfferedPartner { get; set; }

        /// <summary>These offers can be exchanged for an ad.</summary>
        public bool IsRerollShown { get; set; }

        /// <summary>An ad has made these offers free, and none was taken yet.</summary>
        public bool HasFreeOffers { get; set; }

        public bool IsFor(RunState? other) =>
            run is not null && ReferenceEquals(run, other) && run.CurrentRound == round && run.CurrentWave == wave;

        public void BeginRoll() => IsRerollShown = HasFreeOffers = false;
    }
}
