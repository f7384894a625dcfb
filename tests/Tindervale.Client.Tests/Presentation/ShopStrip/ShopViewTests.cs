/*
 * Checks what the shop strip and its parts show: the layout and scrolling of the cards, stored
 * weapons, offers paid with an ad, shapes, tier pictures and the trash. Most tests fill a
 * PackingStage with offers, begin it, change the shop's data or the strip's state, and read the
 * views back. Changed data reaches the cards through the controller's RefreshAll, which also puts
 * the scroll position back to the start. Animations run on the stage's host, so tests step frames
 * or await a task through it.
 */
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.Tests.Presentation.Backpack;
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;
using Xunit;
using static Tindervale.Client.Tests.Presentation.Backpack.PackingStage;

namespace Tindervale.Client.Tests.Presentation.ShopStrip;

public sealed class ShopViewTests
{
    [Fact]
    public void Three_cards_stand_in_the_middle_and_four_scroll()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10), Offer("Iceman", 15)).Begin();
        var strip = stage.Strip;
        var (width, gap) = (strip.itemSize.X, strip.spacing.X);
        // Two cards and the gap between them leave space over, and half of it goes to the left.
        // Nothing is hidden, so scrolling is off.
        Assert.Equal((strip.scrollRect!.Viewport!.Size.X - 2f * width - gap) * 0.5f, strip.itemsRoot!.AnchoredPosition.X);
        Assert.False(strip.scrollRect.Enabled);

        stage.Shop.RestoreOffersSnapshot([Offer("TheBoy", 1), Offer("TheBoy", 1), Offer("TheBoy", 1), Offer("TheBoy", 1)]);
        stage.Controller.RefreshAll();
        // Four cards with three gaps are wider than the viewport. The row then starts at the left
        // edge, and scrolling is on.
        Assert.Equal((0f, 4f * width + 3f * gap), (strip.itemsRoot.AnchoredPosition.X, strip.itemsRoot.Size.X));
        Assert.True(strip.scrollRect.Enabled);

        strip.scrollRect.HorizontalNormalizedPosition = 0.6f;
        // The position must be captured before the refresh, which sets it to 0, and is restored by
        // a separate call afterwards.
        strip.CaptureScrollPosition();
        stage.Controller.RefreshAll();
        Assert.Equal(0f, strip.scrollRect.HorizontalNormalizedPosition);
        stage.Host.Await(strip.RestoreCapturedScrollPositionAsync());
        Assert.Equal(0.6f, strip.scrollRect.HorizontalNormalizedPosition, 0.001f);
    }

    [Fact]
    public void Stored_weapons_come_into_sight_and_hop_before_they_are_sold()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10), Offer("Iceman", 15), Offer("Marine", 14), Offer("GreenSnake", 15));
        stage.Place("TheBoy", 2, 0, 0);
        stage.Begin();
        // With nothing stored there is nothing to warn of, and the task is complete without a
        // frame having passed.
        Assert.True(stage.Strip.PlayStoredItemsWarningAsync().IsCompleted);
        var offerId = stage.Shop.TryStoreBackpackItem(stage.Backpack.Placements[0].item);
        stage.Controller.RefreshAll();

        stage.Host.Await(stage.Strip.PlayStoredItemsWarningAsync());
        Assert.Equal(1f, stage.Strip.scrollRect!.HorizontalNormalizedPosition, 0.001f);
        // The stored weapon is added behind the four offers, so its index is 4, and the warning
        // has to scroll to the very end to show it.
        var stored = stage.Strip.TryGetItemView(4)!;
        // The hop goes on after the awaited task has ended; eight frames later the card is visibly
        // enlarged.
        stage.Host.Step(8);
        Assert.True(stored.visualRoot!.LocalScale.X > 1.08f);
        Assert.False(stored.priceRoot!.ActiveSelf);

        // The first offer was not stored from the backpack, so there is no picture to consume.
        Assert.False(stage.Strip.TryConsumeStoredOfferVisual(stage.Shop.Offers[0].offerId, out _));
        // Consuming gives out the card's centre in the world and hides the card, so whatever flies
        // off can start where it stood.
        Assert.True(stage.Strip.TryConsumeStoredOfferVisual(offerId, out var place));
        Assert.Equal((stored.RectTransform.ToWorld(stored.RectTransform.Rect.Center).X, false), (place.X, stored.root!.ActiveSelf));
    }

    [Fact]
    public void An_offer_for_an_ad_is_presented_once()
    {
        var rewarded = Offer("Marine", 0);
        rewarded.isRewardedAdOffer = true;
        using var stage = new PackingStage(rewarded, Offer("TheBoy", 10), Offer("Iceman", 15), Offer("GreenSnake", 15));
        stage.Controller.Initialize(stage.Backpack, stage.Shop);
        // Three frames in, the strip has already left its start to present the offer. After 40
        // more it is back at 0, and a later refresh does not set it off again.
        stage.Host.Step(3);
        Assert.True(stage.Strip.scrollRect!.HorizontalNormalizedPosition > 0.1f);
        stage.Host.Step(40);
        Assert.Equal(0f, stage.Strip.scrollRect.HorizontalNormalizedPosition);
        stage.Controller.RefreshAll();
        stage.Host.Step(3);
        Assert.Equal(0f, stage.Strip.scrollRect.HorizontalNormalizedPosition);
    }

    [Fact]
    public void Whoever_waits_for_the_strip_hears_when_its_cards_are_out_or_stay_in()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10)).Begin();
        Assert.True(stage.Strip.WaitUntilShownAsync().IsCompleted);

        stage.StripAnimator.SetBool("Show", false);
        stage.Host.Step(30);
        // Marked before anyone waits. Without the mark the strip counts as shown and the wait
        // would be over at once, as in the first assertion.
        stage.Strip.MarkShowAnimationPending();
        var shown = stage.Strip.WaitUntilShownAsync();
        stage.StripAnimator.SetBool("Show", true);
        stage.Host.Step(10);
        // Starting the animation is not enough: ten frames in, the cards are still on their way.
        Assert.False(shown.IsCompleted);
        stage.Host.Await(shown, 1);

        stage.Strip.MarkShowAnimationPending();
        var hidden = stage.Strip.WaitUntilShownAsync();
        // Hiding the strip ends the wait normally, so that nobody waits for cards that will not
        // come.
        stage.Strip.MarkHidden();
        stage.Host.Await(hidden, 1);
        using var gone = new CancellationTokenSource();
        // A wait begun on a hidden strip stays open, and here it is the token that ends it, by an
        // exception.
        var cancelled = stage.Strip.WaitUntilShownAsync(gone.Token);
        gone.Cancel();
        Assert.ThrowsAny<OperationCanceledException>(() => stage.Host.Await(cancelled, 1));
    }

    [Theory]
    [InlineData("0 0", "5")]
    [InlineData("0 0, 1 0, 0 1, 1 1", "5 6 9 10")]
    [InlineData("2 7, 3 7, 4 7", "4 5 6")]
    [InlineData("0 0, 1 0, 2 0, 3 0, 4 0", "", "into 4x4 preview. Bounding box size is 5x1.")]
    public void A_card_shows_the_shape_in_its_middle(string shape, string lit, string? fault = null)
    {
        using var stage = new PackingStage(Offer("TheBoy", 10)).Begin();
        // Announced before the shape is rendered, since that call logs it. A shape five cells wide
        // does not fit, and no cell is lit.
        if (fault is not null) stage.Host.Expect(fault);
        var card = stage.Strip.TryGetItemView(0)!;
        // Both coordinates are single digits with a space between, so they stand at 0 and 2.
        var cells = shape.Split(", ").Select(cell => new GridCoord(cell[0] - '0', cell[2] - '0'));
        card.RenderShape(new ShapeLayoutData { occupiedCells = [.. cells] }, 3, "TheBoy");

        var shown = Enumerable.Range(0, 16).Where(i => card.previewCellsRoot.ChildAt(i).Object.ActiveSelf).ToList();
        Assert.Equal(lit, string.Join(' ', shown));
        Assert.All(shown, i => Assert.Equal(card.level3Color, card.previewCellsRoot.ChildAt(i).Object.Get<Image>()!.Color));
    }

    [Fact]
    public void The_button_of_an_offer_shows_its_ad_and_keeps_the_weapon_in_the_strip()
    {
        var rewarded = Offer("Marine", 0);
        (rewarded.isRewardedAdOffer, rewarded.rewardedAdPlacement) = (true, "shop");
        using var stage = new PackingStage(rewarded);
        var asked = new List<ShopOfferData>();
        // Set before the stage begins. The callback reports the ad as watched at once, so the
        // click below runs through to the reward without a frame.
        stage.Controller.SetRewardedOfferCallbacks(
            (offer, closed) =>
            {
                asked.Add(offer);
                closed(true);
            }, static () => true);
        stage.Begin();
        var card = stage.Strip.TryGetItemView(0)!;
        Assert.Equal(("RV", false, false), (card.priceText!.Text, card.priceRoot!.ActiveSelf, card.levelText!.Object.ActiveSelf));

        // The button has to be told that an ad is available before it is clicked.
        card.adsButton!.SetAvailabilityState(true);
        stage.Host.Find<AdsButton>()!.Click();

        Assert.Single(asked);
        // The reward turns the offer into a stored weapon. It stays the one offer of the shop and
        // does not go to the backpack.
        Assert.True(Assert.Single(stage.Shop.Offers).isStoredFromBackpack);
        Assert.True(stage.Strip.TryGetItemView(0)!.IsStoredItem);
    }

    [Fact]
    public void A_weapon_without_looks_leaves_its_card_empty_and_the_others_alone()
    {
        using var stage = new PackingStage(Offer("Nobody", 10), Offer("TheBoy", 10));
        // The missing looks are logged while the cards are built, so the message is expected
        // before Begin.
        stage.Host.Expect("Nobody");
        stage.Begin();
        Assert.Equal(0, stage.Strip.TryGetItemView(0)!.visualRoot!.ChildCount);
        Assert.Equal(1, stage.Strip.TryGetItemView(1)!.visualRoot!.ChildCount);
    }

    [Theory]
    [InlineData(false, false, "fighters/TheBoy-1", 1f)]
    [InlineData(true, false, "fighters/TheBoy-4", 1f)]
    [InlineData(true, true, "icons/star", 0.5f)]
    public void A_single_picture_tells_the_highest_tier_and_mastery(bool isMaxTier, bool isMastered, string picture, float scale)
    {
        using var stage = new PackingStage();
        var template = new Template<ShopItemVisualTierView>("tier", static () =>
            Elements.Element("Tier").With<Image>(out var image).With<ShopItemVisualTierView>(v => v.tierIconImage = image).Object);
        // The mastery picture wins over that of the highest tier, and brings its own scale from
        // the config; the tier pictures are shown at 1.
        var view = Templates.Create(template, stage.Strip.Transform);
        view.SetTierIcon(
            new WeaponVisualConfig
            {
                gameplayCommonIconSprite = SpriteStore.Find("fighters/TheBoy-1"), gameplayLegendaryIconSprite = SpriteStore.Find("fighters/TheBoy-4"),
                masteryShopIconSprite = SpriteStore.Find("icons/star"), masteryShopIconScale = 0.5f,
            }, isMaxTier, isMastered);
        Assert.Equal((picture, scale), (view.tierIconImage!.Sprite!.Path, view.tierIconImage.Transform.LocalScale.X));
    }

    /// <summary>
    /// Being the last weapon or being blocked beats the drag: the trash is inactive even while
    /// something is held over the strip.
    /// </summary>
    [Theory]
    [InlineData(false, false, false, "idle")]
    [InlineData(true, false, false, "selling")]
    [InlineData(true, true, false, "inactive")]
    [InlineData(false, false, true, "inactive")]
    public void The_trash_has_one_look_at_a_time(bool isDragged, bool isLastWeapon, bool isBlocked, string look)
    {
        using var stage = new PackingStage().Begin();
        var trash = stage.Strip.TrashDropZone;
        trash.SetInteractionBlocked(isBlocked);
        trash.SetInteractive(!isLastWeapon);
        // A negative price is shown as 0. The price appears with the drag alone, whichever look
        // the trash has.
        stage.Strip.SetBackpackItemDragState(isDragged, -5);
        Assert.Equal(
            (look == "inactive", look == "idle", look == "selling"),
            (trash.inactiveContainer!.ActiveSelf, trash.idleContainer!.ActiveSelf, trash.hoveredContainer!.ActiveSelf));
        Assert.Equal((isDragged, "0"), (trash.priceRoot!.ActiveSelf, trash.priceText!.Text));
        trash.SetInteractionBlocked(false);
        // Blocking and interactivity are kept apart: lifting the block brings back what
        // SetInteractive had set.
        Assert.Equal(!isLastWeapon, trash.Interactable);
    }
}
