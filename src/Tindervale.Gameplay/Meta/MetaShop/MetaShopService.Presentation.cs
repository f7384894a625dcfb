/*
 * Builds the data that screens show for item cards, the weapon token section and the general pass.
 * Cards use the same ResolveClaimMode and ResolveClaimRewards as the claims, so they show what a
 * claim would give now. Building a card is not a pure read: it first runs EnsureCurrentCycle,
 * which can begin a new shop day.
 */
namespace Tindervale.Gameplay.Meta.MetaShop;

// What screens show of the shop. Prices in real money come from the given function, by product id.
public sealed partial class MetaShopService
{
    public MetaShopItemPresentationData BuildItemPresentation(string? itemId, Func<string, string?>? getLocalizedPrice = null)
    {
        EnsureCurrentCycle();
        // An unknown item still gets a card, with its id and nothing to press.
        if (!TryGetItemConfig(itemId, out var item)) return new MetaShopItemPresentationData { ItemId = itemId ?? "" };
        var mode = ResolveClaimMode(item);
        var rewards = ResolveClaimRewards(item, mode);
        var isFiat = mode == MetaShopClaimMode.Fiat;
        // The bonus applies only in fiat mode, matching ResolveFiatRewards, so the card shows the
        // doubled reward that the purchase grants.
        var hasBonus = isFiat && _firstPurchaseBonus.IsActiveFor(item);
        // Resolved whenever exchange is enabled, not only in exchange mode, because
        // TryClaimByExchange can also take payment in place of an ad.
        var cost = item.exchangeClaimEnabled ? _rewardService.ResolveNonBattleCost(item.ExchangeCost) : null;
        var canPay = cost is not null && _rewardService.CanSpendNonBattleCosts([cost]).CanSpend;
        return new MetaShopItemPresentationData
        {
            ItemId = item.Id,
            BaseDisplayReward = rewards.FirstOrDefault(),
            DisplayReward = (hasBonus ? FirstPurchaseBonus.Double(rewards) : rewards).FirstOrDefault(),
            ClaimMode = mode,
            IsInteractable = mode switch
            {
                MetaShopClaimMode.Free => true,
                MetaShopClaimMode.Ads => !string.IsNullOrWhiteSpace(item.RewardedAdPlacementId),
                MetaShopClaimMode.Exchange => canPay,
                MetaShopClaimMode.Fiat => !string.IsNullOrWhiteSpace(item.FiatProductId),
                _ => false,
            },
            RewardedAdPlacementId = item.RewardedAdPlacementId,
            AdClaimLimit = item.AdClaimLimit,
            AdsRemainingClaims = Math.Max(0, item.AdClaimLimit - (FindProgress(item)?.AdsClaimsUsed ?? 0)),
            ExchangeCost = cost,
            IsExchangeAvailable = canPay,
            FiatProductId = isFiat ? item.FiatProductId : "",
            PriceText = isFiat ? GetPriceText(item.FiatProductId, getLocalizedPrice) : "",
            IsSold = _weaponTokenOffers.IsSold(item.Id),
            IsFirstPurchaseBonusActive = hasBonus,
        };
    }

    public MetaShopWeaponSectionPresentationData BuildWeaponTokenSectionPresentation(Func<string, string?>? getLocalizedPrice = null)
    {
        // Has to run before the cards are built, as they read the day's offers. Ids without a
        // config are left out below, and a reroll count of RerollsNotSet (-1) shows as 0.
        EnsureWeaponTokenDailyState();
        return new MetaShopWeaponSectionPresentationData
        {
            Items = [.. WeaponTokenItemIds.Where(_itemsById.ContainsKey).Select(id => BuildItemPresentation(id, getLocalizedPrice))],
            RerollsRemaining = Math.Max(0, _progress.WeaponTokenRerollsRemaining),
            RerollLimit = WeaponTokenDailyRerollLimit,
        };
    }

    public MetaShopGeneralPassPresentationData BuildGeneralPassPresentation(Func<string, string?>? getLocalizedPrice = null) => new()
    {
        IsOwned = IsGeneralPassOwned,
        IsInteractable = !IsGeneralPassOwned && HasGeneralPass,
        ProductId = GeneralPassProductId,
        PriceText = GetPriceText(GeneralPassProductId, getLocalizedPrice),
        DailyAdSkipTicketAmount = _config.GeneralPass.DailyAdSkipTicketAmount,
        InitialRewards = _config.GeneralPass.InitialRewards,
    };

    /// <summary>
    /// Gives "-" for a blank product id, a missing price function, or a null or blank price.
    /// </summary>
    private static string GetPriceText(string productId, Func<string, string?>? getLocalizedPrice) =>
        !string.IsNullOrWhiteSpace(productId) && getLocalizedPrice?.Invoke(productId) is { } price && !string.IsNullOrWhiteSpace(price) ? price : "-";
}
