using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Run.Shop;

// Other offers in place of those that the strip shows, for coins or for an ad.
public sealed partial class RunShopController
{
    /// <summary>With fewer coins left after a reroll, the player could buy none of the new offers.</summary>
    private const int MinimumCurrencyAfterPaidReroll = 10;

    /// <summary>True while the ticket dialog or the ad of a reroll is open.</summary>
    public bool IsRewardedRerollPending => _rewardedOffers.IsRerollAdPending;

    private bool IsRewardedRerollUnlocked => IsUnlockedFrom(OstrelKit.gameConfig.rv_reroll_unlock_level);

    public bool TryPayAndReroll(int count)
    {
        if (!IsPlayerPacking || _getEconomyService() is not { } economy) return false;
        if (!IsFreeItemsDebugEnabled() && !economy.TryPayReroll())
        {
            _showInsufficientCurrencyHint();
            return false;
        }

        RerollOffers(count);
        return true;
    }

    /// <summary>Rerolls for an ad; the new offers are free. Returns whether the ad was requested; the callback gets its result.</summary>
    public bool TryShowRewardedReroll(int count, Action<bool>? onClosed)
    {
        if (!IsPlayerPacking || !ShouldShowRewardedRerollButton(isFreeRerollCost: false))
        {
            onClosed?.Invoke(false);
            return false;
        }

        var wave = _rewardedOffers;
        wave.IsRerollAdPending = true;
        ShowBattleShopRewarded(RewardedAdPlacements.RvReroll, isRewarded =>
        {
            wave.IsRerollAdPending = false;
            if (isRewarded)
            {
                wave.HasUsedReroll = true;
                RerollOffers(count);
                if (ShopService?.ConvertAllPurchasableOffersToFree() > 0)
                {
                    wave.HasFreeOffers = true;
                    Board.RefreshAll();
                }
            }

            onClosed?.Invoke(isRewarded);
        });
        return true;
    }

    /// <summary>Whether the ad reroll replaces the paid one, as it does when coins run low. Call it on every refresh.</summary>
    /// <param name="isFreeRerollCost">The tutorial makes the reroll free.</param>
    public bool ShouldShowRewardedRerollButton(bool isFreeRerollCost)
    {
        if (isFreeRerollCost || IsRewardedRerollPending || IsFreeItemsDebugEnabled()
            || !IsRewardedRerollUnlocked || _getEconomyService() is not { CurrentRerollCost: > 0 } economy) return false;
        if (_rewardedOffers.HasUsedReroll && !IsStranded(economy)) return false;

        // Once shown it stays for these offers, even if a sale brings the coins.
        _rewardedOffers.IsRerollShown |= !LeavesEnoughCoins(economy);
        return _rewardedOffers.IsRerollShown && _rewardedAdsService.IsRewardedPlacementAvailable(RewardedAdPlacements.RvReroll);
    }

    /// <summary>Whether the button for a reroll that costs coins can be pressed.</summary>
    /// <inheritdoc cref="ShouldShowRewardedRerollButton"/>
    public bool CanUseSoftReroll(bool isFreeRerollCost)
    {
        if (isFreeRerollCost || IsFreeItemsDebugEnabled()) return true;
        if (_getEconomyService() is not { } economy) return false;
        return economy.CurrentRerollCost <= 0
            || (economy.CanAfford(economy.CurrentRerollCost) && (IsRewardedRerollUnlocked || LeavesEnoughCoins(economy)));
    }

    private static bool LeavesEnoughCoins(RunEconomyService economy) =>
        economy.CurrentCurrency - economy.CurrentRerollCost >= MinimumCurrencyAfterPaidReroll;

    /// <summary>Whether the player has no fighter and cannot get one, so that only another ad reroll can save the run.</summary>
    private bool IsStranded(RunEconomyService economy) =>
        Board.CurrentBackpackService is { Placements.Count: 0 }
        && ShopService?.Offers.Any(offer => offer.isStoredFromBackpack || offer.isRewardedAdOffer || offer.price <= economy.CurrentCurrency) == false;

    private void RerollOffers(int count)
    {
        if (ShopService is null) return;
        ShopService.ClearRewardedAdOffers();
        _rewardedOffers.BeginRoll();
        var backpack = CreateBackpackSnapshot();
        var bossPair = PickBossPair(backpack);
        Board.RerollShopOffers(count, bossPair?.WeaponId);
        ApplyBossPair(bossPair);
        ApplyMasteryDiscounts(backpack);
        Board.RefreshAll();
        OnRerollCommitted?.Invoke();
    }
}
