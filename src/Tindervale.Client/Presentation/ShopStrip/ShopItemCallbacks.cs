namespace Tindervale.Client.Presentation.ShopStrip;

/// <summary>The callbacks of the cards in the strip. Their int arguments are card indices, except the click's tier.</summary>
/// <param name="OnBeginDrag">Called when a weapon is dragged off its card.</param>
/// <param name="OnBeginDragRejected">Called when the player tries to drag an offer he cannot afford.</param>
/// <param name="OnPointerClick">Called with the weapon id and tier when a card is tapped.</param>
/// <param name="OnRewardedPurchaseSucceeded">Called when the ad of a rewarded offer paid out.</param>
/// <param name="OnRewardedAdRequested">Shows the ad in place of the card's own button; calls back with the result.</param>
public sealed record ShopItemCallbacks(
    Action<int, ShopItemDragStartData>? OnBeginDrag = null, Action<int>? OnBeginDragRejected = null,
    Action<string, int>? OnPointerClick = null, Action<int>? OnRewardedPurchaseSucceeded = null,
    Action<int, Action<bool>?>? OnRewardedAdRequested = null);
