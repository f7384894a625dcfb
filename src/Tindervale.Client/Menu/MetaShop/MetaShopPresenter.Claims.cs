/*
 * Answers the shop's buttons. Each handler records the click and then asks a service, which
 * decides whether the wish is granted; free, ad and exchange claims end in HandleClaimResult,
 * which saves and shows the rewards. Packs go to the purchase controller, and the pass and the
 * battle passes only open further windows. The shop is redrawn through the change events that the
 * presenter listens to, not by a direct call from here.
 */
using Tindervale.Client.Menu.BattlePass;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.MetaShop;

// What the player takes, and what he gets for it.
public sealed partial class MetaShopPresenter
{
    private void HandleItemFreeRequested(string itemId)
    {
        TrackClick("claim_free");
        HandleClaimResult(_metaShopService.TryClaimFree(itemId));
    }

    private void HandleItemAdsRewarded(string itemId)
    {
        TrackClick("claim_rewarded");

        // If the shop's day turned over while the ad ran, the item is free again. Nobody watches ads for nothing.
        var isFree = _metaShopService.BuildItemPresentation(itemId).ClaimMode == MetaShopClaimMode.Free;
        HandleClaimResult(isFree ? _metaShopService.TryClaimFree(itemId) : _metaShopService.TryClaimAfterAds(itemId));
    }

    private void HandleItemExchangeRequested(string itemId)
    {
        var item = _metaShopService.BuildItemPresentation(itemId);
        // True only for an item that costs ads while no ad can be shown for it; the service is
        // told so when the exchange is tried.
        var isWithoutAd = item.ClaimMode == MetaShopClaimMode.Ads && !IsRewardedPlacementAvailable(item.RewardedAdPlacementId);
        TrackClick("exchange");
        // When the exchange is not available and its cost is a currency, the shop scrolls to that
        // currency instead of trying. With any other kind of cost the service is still asked and
        // may refuse.
        if (item is { IsExchangeAvailable: false, ExchangeCost: { Kind: RewardKind.Currency } cost }) Window.RequestScrollToCurrency(cost.Id);
        else HandleClaimResult(_metaShopService.TryClaimByExchange(itemId, isWithoutAd));
    }

    /// <summary>Takes a pack. Its reward summary is queued by the shop's service.</summary>
    private void HandleItemFiatRequested(string itemId)
    {
        TrackClick("purchase");
        _purchaseController.BuyFiatItem(itemId);
    }

    private void HandleWeaponTokenRerollRewarded()
    {
        TrackClick("reroll_weapon_tokens_rewarded");
        if (_metaShopService.TryRerollWeaponTokenOffers()) _saveService.RequestForceSave();
    }

    private void HandleClaimResult(MetaShopClaimResult result)
    {
        if (!result.Succeeded)
        {
            if (!string.IsNullOrWhiteSpace(result.FailureReason)) Log.Warning(result.FailureReason, Window);
            return;
        }

        // Asked for before the summary opens, so the save does not wait for the player to close
        // that window.
        _saveService.RequestForceSave();
        if (result.Rewards.Count > 0)
        {
            _menuShell.OpenAsync<RewardSummaryView>(new RewardSummaryWindowArgs(result.Rewards), openSource: WindowOpenSource.UserAction)
                .Forget(Window);
        }
    }

    private void HandleGeneralPassPurchaseRequested()
    {
        TrackClick("open_general_pass_offer");
        if (_offerController.EnsureOffer(FiatOfferIds.GENERAL_PASS, new EmptyOfferContext(), out var offer))
            _offerController.ShowOfferAsync(offer.InstanceId, _menuShell).Forget(Window);
    }

    private void HandleBattlePassOfferClicked(string cardId)
    {
        TrackClick("open_battle_pass_" + cardId);
        if (cardId == MetaShopOfferCarouselView.MutantId) OpenBattlePassAsync(BattlePassTrack.Plus).Forget(Window);
        else if (cardId == MetaShopOfferCarouselView.FirefighterId) OpenBattlePassAsync(BattlePassTrack.Elite).Forget(Window);
    }

    private async Task OpenBattlePassAsync(BattlePassTrack track)
    {
        await _menuShell.OpenAsync<BattlePassView>(EmptyWindowArgs.Instance, openSource: WindowOpenSource.UserAction);
        // The battle pass opens first and the offer follows it. With neither track bought the long
        // offer appears whichever card was pressed; with Plus bought, the firefighter card leads
        // to the short offer for Elite.
        if (_battlePassService is { IsPlusPurchased: false, IsElitePurchased: false }) await _menuShell.OpenAsync<BattlePassLongOfferView>();
        else await _menuShell.OpenAsync<BattlePassShortOfferView>(new BattlePassShortOfferWindowArgs(track));
    }

    private void TrackClick(string element) => _analyticsService.TrackClick(Window.Id, element);
}
