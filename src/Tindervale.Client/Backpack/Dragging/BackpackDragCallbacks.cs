using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.BattleShop;

namespace Tindervale.Client.Backpack.Dragging;

/// <summary>What the run has to say about drags, and what it wants to hear of them. Each may be missing.</summary>
internal sealed class BackpackDragCallbacks
{
    public Func<ShopOfferData, bool>? CanStartPurchase { get; set; }

    /// <summary>An offer for sale, or for an ad, is in the backpack now. With its former place in the strip.</summary>
    public Action<int, ShopOfferData>? PurchaseCommitted { get; set; }

    public Action<ShopOfferData>? PurchaseRejected { get; set; }

    public Func<int>? GetCurrentCurrency { get; set; }

    /// <summary>Shows the ad of an offer and tells, once, whether it was watched.</summary>
    public Action<ShopOfferData, Action<bool>>? ShowRewardedOffer { get; set; }

    /// <summary>Whether the offers' own buttons show their ads this way too.</summary>
    public Func<bool>? ShouldRouteRewardedShopButtonOffer { get; set; }

    public Func<int, bool>? TrySpendCurrency { get; set; }

    public Func<BackpackItemData, int>? GetSellPrice { get; set; }

    public Action<SellEventData>? SellCommitted { get; set; }

    /// <summary>The level of a weapon in the player's collection.</summary>
    public Func<string, int>? GetWeaponMetaLevel { get; set; }

    public Func<int>? GetCurrentLevel { get; set; }

    public Func<int, int>? ResolveMaxAllowedRarity { get; set; }

    /// <summary>The player wants to know more of a weapon of that tier.</summary>
    public Action<string, int>? ShowWeaponInfo { get; set; }

    /// <summary>The player has tried to merge two weapons of the highest tier.</summary>
    public Action? MaxMergeBlocked { get; set; }

    public Action? SellHintRequested { get; set; }

    public int CurrentCurrency => GetCurrentCurrency?.Invoke() ?? 0;

    public int SellPriceOf(BackpackItemData item) => GetSellPrice?.Invoke(item) ?? 0;
}
