namespace Tindervale.Client.Shop;

/// <summary>Who hears of the cards in the strip. Numbers are places in it.</summary>
/// <param name="OnBeginDrag">A weapon leaves its card.</param>
/// <param name="OnBeginDragRejected">The player wants a weapon that he cannot pay.</param>
/// <param name="OnPointerClick">He asks about a weapon of a tier.</param>
/// <param name="OnRewardedPurchaseSucceeded">He has watched the ad of an offer.</param>
/// <param name="OnRewardedAdRequested">Shows the ad in place of the card's own button, and tells whether it was watched.</param>
public sealed record ShopItemCallbacks(
    Action<int, ShopItemDragStartData>? OnBeginDrag = null, Action<int>? OnBeginDragRejected = null,
    Action<string, int>? OnPointerClick = null, Action<int>? OnRewardedPurchaseSucceeded = null,
    Action<int, Action<bool>?>? OnRewardedAdRequested = null);
