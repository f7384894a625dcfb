using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

/// <summary>The callbacks through which the run allows, prices and observes drags. Each may be null.</summary>
internal sealed class BackpackDragCallbacks
{
    public Func<ShopOfferData, bool>? CanStartPurchase { get; set; }

    /// <summary>Called when a paid or rewarded offer was placed in the backpack, with its former index in the strip.</summary>
    public Action<int, ShopOfferData>? PurchaseCommitted { get; set; }

    public Action<ShopOfferData>? PurchaseRejected { get; set; }

    public Func<int>? GetCurrentCurrency { get; set; }

    /// <summary>Shows an offer's rewarded ad and calls back exactly once with whether the reward was earned.</summary>
    public Action<ShopOfferData, Action<bool>>? ShowRewardedOffer { get; set; }

    /// <summary>Whether the ad buttons on the cards also go through <see cref="ShowRewardedOffer"/>.</summary>
    public Func<bool>? ShouldRouteRewardedShopButtonOffer { get; set; }

    public Func<int, bool>? TrySpendCurrency { get; set; }

    public Func<BackpackItemData, int>? GetSellPrice { get; set; }

    public Action<SellEventData>? SellCommitted { get; set; }

    /// <summary>The level of a weapon in the player's collection.</summary>
    public Func<string, int>? GetWeaponMetaLevel { get; set; }

    public Func<int>? GetCurrentLevel { get; set; }

    public Func<int, int>? ResolveMaxAllowedRarity { get; set; }

    /// <summary>Opens the info popup for a weapon id and tier.</summary>
    public Action<string, int>? ShowWeaponInfo { get; set; }

    /// <summary>The player has tried to merge two weapons of the highest tier.</summary>
    public Action? MaxMergeBlocked { get; set; }

    public Action? SellHintRequested { get; set; }

    public int CurrentCurrency => GetCurrentCurrency?.Invoke() ?? 0;

    public int SellPriceOf(BackpackItemData item) => GetSellPrice?.Invoke(item) ?? 0;
}
