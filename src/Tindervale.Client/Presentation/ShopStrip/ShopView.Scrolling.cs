/*
 * Lays out the row of cards and moves it when it is wider than the strip.
 * RefreshCurrentItemLayouts sizes the row and calls ConfigureScroll, which turns the scroll view
 * on or off; the scrolls that follow a render read that flag, so the layout must come first.
 * Scroll places are distances from the row's left edge, and dividing one by ScrollableWidth gives
 * the normalized position. Animated moves go through ScrollToAsync, which ends the scroll before
 * it. A layout moves the row back, so a position that must survive one is captured before and
 * restored after.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle.Shop;

namespace Tindervale.Client.Presentation.ShopStrip;

// The row of cards: where each stands, and which part of the row is seen.
public sealed partial class ShopView
{
    /// <summary>The most cards that are laid out without scrolling.</summary>
    private const int MostItemsAtRest = 3;

    private const float StoredItemWarningScrollDuration = 0.5f;
    private const float RewardedOfferIntroScrollDuration = 0.45f;
    private const float PutBackScrollDuration = 0.3f;
    /// <summary>
    /// Ranges up to this count as not scrollable, which also keeps the divisions by the scrollable
    /// width away from zero.
    /// </summary>
    private const float SmallestScrollRange = 0.001f;

    private (float NormalizedPosition, Vector2 RowPosition)? _capturedScrollPosition;
    /// <summary>
    /// Outlives a render, so that drawing the same first offer again does not repeat the intro.
    /// Only the latest id is kept: after A, B, A the intro plays three times.
    /// </summary>
    private string? _lastRewardedOfferIntroScrollOfferId;

    /// <summary>How much of the row does not fit into the strip.</summary>
    private float ScrollableWidth => MathF.Max(itemsRoot.Size.X - Viewport.Size.X, 0f);

    public void CaptureScrollPosition()
    {
        // Without a living scroll view an earlier capture stays as it is.
        if (scrollRect.IsAlive()) _capturedScrollPosition = (scrollRect.HorizontalNormalizedPosition, itemsRoot.AnchoredPosition);
    }

    /// <summary>Brings the row back to where it stood, and sees to it that it stays there when the new cards are laid out.</summary>
    public async Task RestoreCapturedScrollPositionAsync()
    {
        if (_capturedScrollPosition is null || !scrollRect.IsAlive()) return;
        // Applied now, after the next update and at the end of the frame, because a layout in
        // between may move the row again. The capture is cleared last, since each of these calls
        // reads it.
        RestoreCapturedScrollPositionImmediate();
        await Frames.NextUpdate(DestroyToken);
        RestoreCapturedScrollPositionImmediate();
        await Frames.EndOfFrame(DestroyToken);
        RestoreCapturedScrollPositionImmediate();
        _capturedScrollPosition = null;
    }

    /// <summary>Applies the captured scroll position once and keeps the capture.</summary>
    public void RestoreCapturedScrollPositionImmediate()
    {
        if (_capturedScrollPosition is not { } captured || !scrollRect.IsAlive()) return;
        // The normalized position is set second, so that it has the last word where both move the
        // row.
        itemsRoot.AnchoredPosition = captured.RowPosition;
        scrollRect.HorizontalNormalizedPosition = captured.NormalizedPosition;
    }

    /// <summary>Reminds the player of the weapons that the battle would sell.</summary>
    public async Task PlayStoredItemsWarningAsync()
    {
        if (!HasStoredItems()) return;
        // The cards bounce only after the scroll, when they can be seen; if no scroll is needed,
        // they bounce at once.
        if (TryGetHorizontalNormalizedPositionForStoredRange(out var position))
            await ScrollToAsync(position, StoredItemWarningScrollDuration);
        foreach (var item in _items)
        {
            if (item.IsStoredItem) item.PlayStoredItemBounce();
        }
    }

    private void RefreshCurrentItemLayouts()
    {
        var (width, gap) = (itemSize.X, spacing.X);
        // There is one gap fewer than cards: three cards of 180 with gaps of 16 take 3 * 196 - 16
        // = 572. An empty row is 0 wide, not -16.
        var totalWidth = _items.Count == 0 ? 0f : _items.Count * (width + gap) - gap;
        itemsRoot.SetSize(Axis.Horizontal, totalWidth);
        itemsRoot.SetSize(Axis.Vertical, itemSize.Y);
        ConfigureScroll(totalWidth);

        var hasScrollView = scrollRect.IsAlive();
        // With a scroll view the cards start at the row's left edge. Without one they are placed
        // around its middle: three cards of 180 in 572 stand at -196, 0 and 196.
        var start = hasScrollView || _items.Count == 0 ? 0f : (width - totalWidth) * 0.5f;
        for (var i = 0; i < _items.Count; i++)
            _items[i].SetLayout(itemSize, new Vector2(start + i * (width + gap), 0f), alignToLeft: hasScrollView);
    }

    private void ConfigureScroll(float totalWidth)
    {
        if (!scrollRect.IsAlive()) return;
        // The number of cards decides, not their width, so four cards switch scrolling on even
        // where they would fit.
        var isScrolling = _items.Count > MostItemsAtRest;
        if (scrollRect.HorizontalScrollbar is { } scrollbar)
        {
            // The bar is hidden through its alpha while its object stays active, and it takes no
            // input in either state.
            scrollbar.Object.SetActive(true);
            var look = scrollbar.Object.GetOrAdd<CanvasGroup>();
            look.Alpha = isScrolling ? 1f : 0f;
            look.Interactable = look.BlocksRaycasts = false;
        }

        scrollRect.Enabled = scrollRect.Horizontal = isScrolling;
        scrollRect.Vertical = false;
        // Anchored and pivoted at the left, so that X = 0 puts the row's left edge on that of the
        // viewport.
        itemsRoot.AnchorMin = itemsRoot.AnchorMax = itemsRoot.Pivot = new Vector2(0f, 0.5f);
        // A resting row is centred: 572 in a viewport of 800 starts at 114. One that is too wide
        // starts at 0, as does a scrolling row at each layout.
        var left = isScrolling ? 0f : MathF.Max((Viewport.Size.X - totalWidth) * 0.5f, 0f);
        itemsRoot.AnchoredPosition = itemsRoot.AnchoredPosition with { X = left };
    }

    /// <summary>Scrolls from the row's end to a rewarded offer in first place, once per offer.</summary>
    private void PlayRewardedOfferIntroScrollIfNeeded(IReadOnlyList<ShopOfferData?>? offers)
    {
        if (!scrollRect.IsAlive() || offers is not { Count: > 0 } || offers[0] is not { isRewardedAdOffer: true } first
            || first.offerId == _lastRewardedOfferIntroScrollOfferId) return;
        // Noted before the scroll starts, so the offer counts as introduced even if the row turns
        // out not to scroll.
        _lastRewardedOfferIntroScrollOfferId = first.offerId;
        PlayIntroScrollAsync().Forget(this);
    }

    /// <summary>Scrolls the row no further than it takes to see the whole card.</summary>
    private void ScrollIntoView(ShopItemView item)
    {
        // Also leaves when there is no scroll view; past this line the scrollable width can be
        // divided by.
        if (scrollRect is not { Enabled: true } || ScrollableWidth is not (> SmallestScrollRange and var scrollable)) return;
        var current = scrollable * scrollRect.HorizontalNormalizedPosition;
        var place = FindPlaceFor(item, current, Viewport.Size.X);
        if (!Numbers.Approximately(place, current)) ScrollToAsync(place / scrollable, PutBackScrollDuration).Forget(this);
    }

    private async Task PlayIntroScrollAsync()
    {
        // The row may be laid out anew during the wait, so whether it scrolls is checked only
        // afterwards.
        await Frames.EndOfFrame(DestroyToken);
        if (scrollRect is not { Enabled: true }) return;
        // A scroll still running, such as one to a card put back, would overwrite the jump to the
        // row's end.
        Tween.KillAll(scrollRect);
        scrollRect.HorizontalNormalizedPosition = 1f;
        await ScrollToAsync(0f, RewardedOfferIntroScrollDuration);
    }

    private async Task ScrollToAsync(float normalizedPosition, float seconds)
    {
        // Each scroll has the scroll view as its target, so this leaves no older one to compete
        // with the new. Callers must have checked that the scroll view exists.
        Tween.KillAll(scrollRect!);
        var scroll = Tween
            .Value(scrollRect!.HorizontalNormalizedPosition, normalizedPosition, seconds, value => scrollRect.HorizontalNormalizedPosition = value)
            .Ease(Ease.OutCubic).Target(scrollRect).Link(Object);
        // Ends as soon as the tween is inactive or no longer playing, not only when it arrives, so
        // a stopped scroll does not hold up its caller.
        await Frames.Until(() => !scroll.IsActive || !scroll.IsPlaying, DestroyToken);
    }

    /// <summary>Where the row must stand for the stored weapons to be seen; false if they are, or if nothing scrolls.</summary>
    private bool TryGetHorizontalNormalizedPositionForStoredRange(out float target)
    {
        target = 0f;
        if (!scrollRect.IsAlive() || ScrollableWidth is not (> SmallestScrollRange and var scrollable)) return false;
        // With no stored card these infinities remain and pass the test for being in view, so the
        // result is false.
        var (min, max) = (float.PositiveInfinity, float.NegativeInfinity);
        foreach (var item in _items)
        {
            if (!item.IsStoredItem) continue;
            min = MathF.Min(min, LeftOf(item));
            max = MathF.Max(max, LeftOf(item) + item.RectTransform.Size.X);
        }

        var areaWidth = Viewport.Size.X;
        var current = scrollable * scrollRect.HorizontalNormalizedPosition;
        if (min >= current && max <= current + areaWidth) return false;
        // Stored cards that fit together are centred: from 784 to 1160 in a viewport of 600 gives
        // 672. With 560 to scroll that is 1.2, clamped to 1, the row's end.
        var wanted = max - min <= areaWidth ? (min + max - areaWidth) * 0.5f : FindPlaceForNearestStoredItem(current, areaWidth);
        target = Numbers.Clamp01(wanted / scrollable);
        return true;
    }

    /// <summary>Moves the row no further than the nearest of the stored weapons needs.</summary>
    private float FindPlaceForNearestStoredItem(float current, float areaWidth)
    {
        var (place, least) = (current, float.PositiveInfinity);
        foreach (var item in _items)
        {
            if (!item.IsStoredItem) continue;
            var (left, right) = (LeftOf(item), LeftOf(item) + item.RectTransform.Size.X);
            // The gap between card and visible part, 0 if they touch or overlap. Seen from 200 to
            // 800, a card ending at 180 is 20 away and one starting at 980 is 180 away.
            var distance = MathF.Max(MathF.Max(current - right, left - current - areaWidth), 0f);
            // On a tie the earlier card wins.
            if (distance >= least) continue;
            least = distance;
            place = FindPlaceFor(item, current, areaWidth);
        }

        return place;
    }

    private static float FindPlaceFor(ShopItemView item, float current, float areaWidth)
    {
        var left = LeftOf(item);
        // Seen from 100 to 700, a card at 0 moves the row to 0, one ending at 768 moves it to 168,
        // and one from 196 to 376 leaves it at 100.
        return left < current ? left : MathF.Max(current, left + item.RectTransform.Size.X - areaWidth);
    }

    private static float LeftOf(ShopItemView item) => item.RectTransform.AnchoredPosition.X;
}
