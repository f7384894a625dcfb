/*
 * Checks what pressing, dragging and letting go do to backpack, shop and coins. Each test sets up
 * a PackingStage, plays a gesture and compares placements, offers, coins and the count of reported
 * changes. A press that stays near its start asks about a weapon; a longer way lifts it, and the
 * release then places, merges, stores, sells or returns it. Several tests change something in the
 * middle of a drag, an ad or a celebration, since offer, price and cell must still be right when
 * it ends.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Cells;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Services.Audio;
using Xunit;
using static Tindervale.Client.Tests.Presentation.Backpack.PackingStage;

namespace Tindervale.Client.Tests.Presentation.Backpack;

/// <summary>What the player's finger does to backpack and shop.</summary>
public sealed class PackingTests
{
    [Fact]
    public void An_offer_falls_where_its_cells_light_up_and_is_paid()
    {
        using var stage = new PackingStage(Offer("Iceman", 15), Offer("TheBoy", 10)).Begin();

        // Iceman covers two cells, and the pointer lies between rows 1 and 2, so it falls with its
        // origin on (2, 1).
        stage.Hold(stage.CardAt(0), stage.Cell(2, 1.5f));
        Assert.True(stage.Controller.TryGetCurrentPreview(out var preview, out _, out var origin));
        Assert.Equal((new GridCoord(2, 1), true), (origin, preview.IsPlacementValid));

        // Two cells high, it hangs by its middle on the pointer.
        Assert.Equal(stage.Cell(2, 1.5f), stage.PlaceInHand(), new NearBy());
        stage.Host.Release();

        // Asks for the upper cell, which shows that both cells are taken and not only the origin.
        Assert.True(stage.Backpack.TryGetPlacementAt(new GridCoord(2, 2), out var placed));
        // 48 coins less the price of 15 leave 33, and the whole purchase is reported as a single
        // change.
        Assert.Equal(("Iceman", 33, 1), (placed.item.itemId, stage.Coins, stage.Changes));
        Assert.Equal("TheBoy", Assert.Single(stage.Shop.Offers).weaponId);
        Assert.Equal(ESound.UX_SummonBtn, stage.Sounds[^1]);
        Assert.False(stage.Controller.IsPawnDragActive);
        Assert.True(stage.Controller.TryGetLastShopPurchaseCommitResult(out var result));
        Assert.Equal((false, placed.item.instanceId), (result.WasMerge, result.PlacedInstanceId));
    }

    [Fact]
    public void An_offer_that_finds_no_room_is_back_on_its_card_and_hears_the_next_tap()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10));
        stage.Place("Iceman", 1, 3, 1);
        stage.Begin();

        // Iceman on that cell is another weapon, so there is neither room nor a merge.
        stage.Host.Drag(stage.CardAt(0), stage.Cell(3, 1), 0.2);

        Assert.Equal((48, 0, 1), (stage.Coins, stage.Changes, stage.Shop.Offers.Count));
        Assert.True(stage.Strip.TryGetItemView(0)!.visualRoot!.Object.ActiveSelf);
        Assert.NotEmpty(stage.Host.Vibrator.Played);
        // A drag not properly ended would swallow this tap, and no question would be noted.
        stage.Tap(stage.CardAt(0));
        Assert.Equal(["TheBoy 1"], stage.Asked);
    }

    [Fact]
    public void What_the_player_cannot_pay_or_may_not_take_stays_on_its_card()
    {
        using var stage = new PackingStage(Offer("Sniper", 60), Offer("TheBoy", 10)).Begin();
        // A price of 60 is more than the 48 coins, so the drag ends in a refusal and not in a
        // purchase.
        stage.Host.Drag(stage.CardAt(0), stage.Cell(3, 1), 0.2);
        Assert.Equal("Sniper", Assert.Single(stage.Rejected).weaponId);

        // The coins went after the cards were made.
        stage.Coins = 5;
        stage.Host.Drag(stage.CardAt(1), stage.Cell(3, 1), 0.2);
        Assert.Equal(2, stage.Rejected.Count);

        // With the coins back and the cards refreshed, the price is no obstacle any more, so only
        // the lock on interaction can keep the offer on its card.
        stage.Controller.SetInteractionEnabled(false);
        stage.Coins = 48;
        stage.Controller.RefreshAll();
        stage.Host.Drag(stage.CardAt(1), stage.Cell(3, 1), 0.2);

        Assert.Empty(stage.Backpack.Placements);
        Assert.True(stage.Strip.TryGetItemView(1)!.visualRoot!.Object.ActiveSelf);
    }

    /// <summary>
    /// The border lies at 12 units: 11 still count as a tap, 12 as a drag. Without the right to
    /// edit, a tap still asks, but the longer way neither lifts the weapon nor falls back to a
    /// question.
    /// </summary>
    [Theory]
    [InlineData(11f, true, "TheBoy 2")]
    [InlineData(12f, true, "")]
    [InlineData(11f, false, "TheBoy 2")]
    [InlineData(12f, false, "")]
    public void A_short_way_asks_about_a_weapon_and_a_longer_one_lifts_it(float way, bool canEdit, string asked)
    {
        using var stage = new PackingStage();
        stage.Place("TheBoy", 2, 3, 1);
        stage.Begin();
        stage.Controller.SetInteractionEnabled(canEdit);
        var lifted = new List<bool>();
        stage.Controller.OnFieldFighterDragToDeckStateChanged += lifted.Add;

        var start = stage.Cell(3, 1);
        stage.Host.Press(start);
        stage.Host.MoveTo(start + new Vector2(way, 0f));
        stage.Host.Release();

        Assert.Equal(asked, string.Join(' ', stage.Asked));
        // A lift is reported with true and its end with false, and neither may appear when nothing
        // was lifted.
        Assert.Equal(way >= 12f && canEdit ? [true, false] : [], lifted);
    }

    [Fact]
    public void A_flick_within_one_frame_is_no_question()
    {
        using var stage = new PackingStage();
        stage.Place("TheBoy", 2, 3, 1);
        stage.Begin();

        stage.Host.Press(stage.Cell(3, 1));
        // Both events are posted before the next step, so press and release are two cells apart
        // with no frame in between. The distance has to be judged at the release too, or this
        // would pass for a tap.
        Engine.Platform.InputFeed.Post(new(Engine.Platform.InputKind.PointerMove, stage.Cell(5, 1)));
        Engine.Platform.InputFeed.Post(new(Engine.Platform.InputKind.PointerUp, stage.Cell(5, 1)));
        stage.Host.Step();

        Assert.Empty(stage.Asked);
    }

    [Fact]
    public void A_weapon_is_held_where_it_was_pressed_and_may_move_onto_its_own_cells()
    {
        using var stage = new PackingStage();
        var snake = stage.Place("GreenSnake", 1, 1, 0);
        stage.Begin();

        // By its last cell, one cell to the right.
        stage.Host.Drag(stage.Cell(3.2f, 0), stage.Cell(4.2f, 0), 0.2);

        Assert.True(stage.Backpack.TryGetPlacement(snake, out var placement));
        Assert.Equal((new GridCoord(2, 0), 1), (placement.origin, stage.Changes));
    }

    [Fact]
    public void Equal_weapons_merge_and_unequal_ones_do_not()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10));
        var below = stage.Place("TheBoy", 1, 3, 1);
        stage.Place("TheBoy", 2, 5, 1);
        stage.Begin();

        stage.Host.Drag(stage.CardAt(0), stage.Cell(3, 1), 0.2);
        Assert.True(stage.Backpack.TryGetPlacement(below, out var merged));
        // The offer of tier 1 on a weapon of tier 1 gives tier 2 for 10 coins. The lower weapon
        // keeps its id, so it is still found by it.
        Assert.Equal((2, 38, ESound.UX_UpgradeBtn), (merged.item.tier, stage.Coins, stage.Sounds[^1]));

        stage.Host.Drag(stage.Cell(5, 1), stage.Cell(3, 1), 0.2);
        // The placement fetched above is read again: the merge raises the item that stays, here to
        // tier 3, and removes the dragged one.
        Assert.Equal((3, 1), (merged.item.tier, stage.Backpack.Placements.Count));
    }

    [Fact]
    public void A_stored_weapon_is_the_players_until_he_sells_it_but_never_his_last()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10));
        stage.Place("TheBoy", 2, 3, 1);
        stage.Place("Iceman", 1, 1, 1);
        stage.Begin();
        var told = new List<string>();
        stage.Controller.OnBackpackWeaponStoredToShop += () => told.Add("stored");
        stage.Controller.OnBackpackStateChanged += () => told.Add("changed");

        stage.Host.Drag(stage.Cell(3, 1), stage.CardAt(0), 0.2);
        // Listeners depend on this order: the storing is told before the change of the backpack.
        Assert.Equal(["stored", "changed"], told);
        // The stored weapon goes to the end of the offers, keeps its tier and costs nothing to
        // take back.
        Assert.True(stage.Shop.Offers[^1] is { isStoredFromBackpack: true, level: 2, price: 0 });

        // In hand it shows its price.
        var trash = stage.Strip.TrashDropZone;
        stage.Hold(stage.CardAt(1), stage.PlaceOf((RectTransform)trash.Transform));
        Assert.True(trash.hoveredContainer!.ActiveSelf);
        Assert.Equal(stage.Shop.GetSellPrice(stage.Shop.Offers[^1].storedBackpackItem).ToString(), trash.priceText!.Text);
        stage.Host.Release();
        Assert.Equal(SellSourceType.StoredShopManual, Assert.Single(stage.Sales).SourceType);
        Assert.Equal("TheBoy", stage.Controller.LastRemovedWeaponId);

        // With the other weapon stored, this is the only one left in the backpack, so the trash
        // refuses it and both counts stay as they were.
        stage.Hold(stage.Cell(1, 1), stage.PlaceOf((RectTransform)trash.Transform));
        Assert.False(trash.Interactable);
        stage.Host.Release();
        Assert.Single(stage.Sales);
        Assert.Single(stage.Backpack.Placements);

        // What is not bought yet cannot be sold either.
        stage.Place("TheBoy", 1, 5, 1);
        stage.Host.Drag(stage.CardAt(0), stage.PlaceOf((RectTransform)trash.Transform), 0.2);
        Assert.Equal((1, 1), (stage.Sales.Count, stage.Shop.Offers.Count));
    }

    [Fact]
    public void A_press_on_the_trash_asks_how_to_sell()
    {
        using var stage = new PackingStage().Begin();
        var hints = 0;
        stage.Controller.SetSellHintRequestedCallback(() => hints++);
        stage.Tap(stage.PlaceOf((RectTransform)stage.Strip.TrashDropZone.Transform));
        Assert.Equal(1, hints);
    }

    [Fact]
    public void The_star_of_the_perks_opens_no_blocked_cell()
    {
        using var stage = new PackingStage();
        stage.Place("TheBoy", 1, 3, 3);
        stage.Backpack.SetBlockedCells([new(0, 0)], 5);
        stage.Begin();
        var star = (RectTransform)stage.Hud.OwnedPerksButton.Transform;
        // Taps up the middle of the star in steps of a ninth of its height. One tap falling
        // through to the cell behind would cost 5 coins and leave 43. The weapon placed above is
        // needed for that, as without one no cell can be opened.
        for (var y = 0f; y <= 0.99f; y += 0.11f)
        {
            var place = stage.Camera.ToScreen(star.ToWorld(new Vector3(star.Rect.Min + new Vector2(0.5f, y) * star.Rect.Size, 0f)));
            stage.Tap(new Vector2(place.X, place.Y));
        }

        Assert.Equal(48, stage.Coins);
    }

    /// <summary>
    /// Both conditions are needed, and the price is met at exactly 5 coins. With 4 coins, or with
    /// 48 but no weapon, the cell stays shut and nothing is paid.
    /// </summary>
    [Theory]
    [InlineData(true, 5, true)]
    [InlineData(true, 4, false)]
    [InlineData(false, 48, false)]
    public void A_tap_opens_a_blocked_cell_for_whoever_has_a_weapon_and_the_price(bool hasWeapon, int coins, bool isOpened)
    {
        using var stage = new PackingStage();
        if (hasWeapon) stage.Place("TheBoy", 1, 0, 0);
        stage.Backpack.SetBlockedCells([new(3, 3)], 5);
        // Set before Begin, so that the price is coloured for these coins from the start.
        stage.Coins = coins;
        stage.Begin();
        var price = stage.Host.Find<BackpackBlockedCellView>()!;
        // Without a weapon the price is not even shown, whereas too few coins only change its
        // colour.
        Assert.Equal(hasWeapon, price.priceRoot!.ActiveSelf);
        var look = stage.Settings.backpack.blockedCells;
        Assert.Equal(coins < 5 ? look.insufficientColor : look.affordableColor, price.priceText!.Color);

        stage.Tap(stage.Cell(3, 3));

        Assert.Equal(isOpened, !stage.Backpack.IsCellBlocked(new GridCoord(3, 3)));
        Assert.Equal((isOpened ? coins - 5 : coins, isOpened ? 1 : 0), (stage.Coins, stage.Changes));

        // The crate still flies apart, in real time.
        stage.Host.Step(60);
        Assert.NotNull(stage.Host.Find<BackpackBlockedCellView>());
        // After 60 frames the view is still there although the cell is open in the service; after
        // 125 it is gone. A cell that was not opened keeps its view.
        stage.Host.Step(65);
        Assert.Equal(isOpened, stage.Host.Find<BackpackBlockedCellView>() is null);
    }

    [Fact]
    public void A_developers_panel_takes_the_weapon_out_of_the_hand()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10)).Begin();
        var hand = new List<bool>();
        stage.Controller.OnPawnDragStateChanged += hand.Add;
        stage.Hold(stage.CardAt(0), stage.Cell(3, 1));

        // The controller notices the panel in its next tick and ends the drag. Closing the panel
        // must not take it up again, so the later release finds an empty hand and changes nothing.
        stage.Blocker.IsBlocked = true;
        stage.Host.Step(3);
        stage.Blocker.IsBlocked = false;
        stage.Host.Step();
        stage.Host.Release();

        Assert.Equal([true, false], hand);
        Assert.Equal(0, stage.Changes);
        Assert.True(stage.Strip.TryGetItemView(0)!.visualRoot!.Object.ActiveSelf);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_offer_for_an_ad_falls_when_the_ad_was_watched(bool isWatched)
    {
        var offer = Offer("TheBoy", 0);
        (offer.isRewardedAdOffer, offer.rewardedAdPlacement) = (true, "shop");
        using var stage = new PackingStage(offer).Begin();
        Action<bool>? close = null;
        // Keeps the callback instead of calling it, so the test decides when the ad ends and what
        // it brought.
        stage.Controller.SetRewardedOfferCallbacks((_, closed) => close = closed, static () => false);

        stage.Host.Drag(stage.CardAt(0), stage.Cell(3, 1), 0.2);
        // Letting go over the cell starts the ad; the weapon is not placed before its result is
        // in.
        Assert.True(stage.Controller.IsRewardedOfferPending);

        // Neither a press nor the end of editing disturbs it.
        stage.Tap(stage.Cell(5, 3));
        stage.Controller.SetInteractionEnabled(false);
        close!(isWatched);

        Assert.False(stage.Controller.IsRewardedOfferPending);
        Assert.Equal(isWatched, stage.Backpack.TryGetPlacementAt(new GridCoord(3, 1), out _));
        // Watched, the offer is used up and one change reported; broken off, the offer stays and
        // nothing is reported.
        Assert.Equal(isWatched ? (0, 1) : (1, 0), (stage.Shop.Offers.Count, stage.Changes));
    }

    [Fact]
    public void A_weapon_earned_by_an_ad_fights_even_if_its_offer_has_gone()
    {
        var offer = Offer("TheBoy", 0);
        (offer.isRewardedAdOffer, offer.rewardedAdPlacement) = (true, "shop");
        using var stage = new PackingStage(offer).Begin();
        Action<bool>? close = null;
        stage.Controller.SetRewardedOfferCallbacks((_, closed) => close = closed, static () => false);
        stage.Host.Drag(stage.CardAt(0), stage.Cell(3, 1), 0.2);

        // The shop is emptied while the ad runs. The reward has been earned by then, so weapon and
        // cell must be remembered apart from the offer.
        stage.Shop.RestoreOffersSnapshot([]);
        close!(true);

        Assert.Single(stage.Backpack.Placements);
        Assert.Equal(1, stage.Changes);
    }

    /// <summary>
    /// Offers are kept in a list that closes up when one is taken out. Without "its offer", Sniper
    /// slides to index 1, and going by the index would sell the wrong weapon. Without "the offer
    /// before it", TheBoy slides to index 0 and must still be found and paid, 48 - 10 = 38.
    /// </summary>
    [Theory]
    [InlineData("its offer", 0, 48)]
    [InlineData("the offer before it", 1, 38)]
    [InlineData("the money", 0, 0)]
    public void A_weapon_is_placed_only_against_its_own_offer_and_price(string goneDuringDrag, int placed, int coins)
    {
        using var stage = new PackingStage(Offer("Iceman", 15), Offer("TheBoy", 10), Offer("Sniper", 20)).Begin();
        stage.Hold(stage.CardAt(1), stage.Cell(3, 1));

        // The coins go after the weapon was lifted, so the price has to be checked again at the
        // release.
        if (goneDuringDrag == "the money") stage.Coins = 0;
        else stage.Shop.ConsumeOffer(goneDuringDrag == "its offer" ? 1 : 0);
        stage.Host.Release();

        Assert.Equal((placed, coins, false), (stage.Backpack.Placements.Count, stage.Coins, stage.Controller.IsPawnDragActive));
        // Sniper is last in all three cases and must never be consumed in place of the weapon in
        // hand.
        Assert.Equal("Sniper", stage.Shop.Offers[^1].weaponId);
    }

    [Fact]
    public void A_new_run_does_not_wait_for_the_ad_of_the_old_one()
    {
        var offer = Offer("TheBoy", 0);
        (offer.isRewardedAdOffer, offer.rewardedAdPlacement) = (true, "shop");
        using var stage = new PackingStage(offer, Offer("Iceman", 15)).Begin();
        Action<bool>? close = null;
        stage.Controller.SetRewardedOfferCallbacks((_, closed) => close = closed, static () => false);
        stage.Host.Drag(stage.CardAt(0), stage.Cell(3, 1), 0.2);

        var backpack = new BackpackService(new GridSize(7, 5));
        // Starts over with another backpack while the ad still runs, which must also end the
        // waiting for it, or the drag below could not begin.
        stage.Controller.Initialize(backpack, stage.Shop);
        stage.Host.Step(2);
        stage.Hold(stage.CardAt(1), stage.Cell(2, 1.5f));
        // The late result of the old ad must neither put its weapon into the new backpack nor take
        // Iceman out of the hand; the release below still places and charges for him.
        close!(true);
        Assert.Empty(backpack.Placements);
        stage.Host.Release();

        Assert.Equal(("Iceman", 33), (Assert.Single(backpack.Placements).item.itemId, stage.Coins));
    }

    [Fact]
    public void After_a_fast_first_move_the_weapon_hangs_over_the_cells_that_light_up()
    {
        using var stage = new PackingStage();
        stage.Place("TheBoy", 1, 1, 1);
        stage.Begin();

        // A single move both lifts the weapon and brings it to its goal, so it must follow the
        // pointer in that same move and not stay behind where it was lifted.
        stage.Hold(stage.Cell(1, 1), stage.Cell(4, 2), frames: 1);

        Assert.Equal(stage.Cell(4, 2), stage.PlaceInHand(), new NearBy());
    }

    [Fact]
    public void A_merge_to_the_highest_tier_is_celebrated_first()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10, 3));
        var boy = stage.Place("TheBoy", 3, 3, 1);
        stage.Begin();
        var celebration = new Celebration();
        stage.Controller.SetMaxMergeFlowCoordinator(celebration);

        stage.Host.Drag(stage.CardAt(0), stage.Cell(3, 1), 0.2);
        // Payment comes at once, but the change is reported and tier 4 shown only when the
        // celebration reaches its impact.
        Assert.Equal((boy, 38, 0), (celebration.MergedInstanceId, stage.Coins, stage.Changes));
        Assert.Equal(3, stage.TierShown(boy));

        // Its screen ends all editing and begins it again. Meanwhile the player may take up something else.
        stage.Controller.SetInteractionEnabled(false);
        stage.Controller.SetInteractionEnabled(true);
        stage.Host.Step();
        // Takes up the merged weapon itself, so the impact reaches a weapon that is being dragged
        // and must not end the drag.
        stage.Hold(stage.Cell(3, 1), stage.Cell(5, 1));
        celebration.Impact!();
        Assert.Equal((4, 1, true), (stage.TierShown(boy), stage.Changes, stage.Controller.IsPawnDragActive));

        // The end of the celebration must not report the merge a second time after its impact did.
        celebration.End.SetResult(true);
        stage.Host.Step();
        Assert.Equal(1, stage.Changes);
    }

    [Fact]
    public void Without_its_celebration_the_merge_ends_at_once()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10, 3));
        var boy = stage.Place("TheBoy", 3, 3, 1);
        stage.Begin();
        // No coordinator was set, which is logged, and the merge then finishes without waiting for
        // an impact.
        stage.Host.Expect("MaxMergeFlowCoordinator is not assigned");
        stage.Host.Drag(stage.CardAt(0), stage.Cell(3, 1), 0.2);
        Assert.Equal((4, 1), (stage.TierShown(boy), stage.Changes));

        // Two of the highest tier stay two.
        stage.Place("TheBoy", 4, 5, 1);
        // The weapon was placed past the controller, so the views are refreshed before it is
        // dragged onto.
        stage.Controller.RefreshAll();
        var blocked = 0;
        stage.Controller.SetMaxMergeBlockedCallback(() => blocked++);
        stage.Host.Drag(stage.Cell(3, 1), stage.Cell(5, 1), 0.2);
        // The refused merge calls back once, and both weapons stay in the backpack.
        Assert.Equal((1, 2), (blocked, stage.Backpack.Placements.Count));
    }

    [Fact]
    public void New_offers_come_with_a_sound()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10)).Begin();
        stage.Controller.SetShopGenerationContext(static () => 5, static _ => 2);
        stage.Controller.RerollShopOffers(3, "TheBoy");
        Assert.Equal((3, ESound.Battle_SuccessReroll), (stage.Shop.Offers.Count, stage.Sounds[^1]));
        // The third card has index 2, so its view shows that the strip was rebuilt together with
        // the offers.
        Assert.NotNull(stage.Strip.TryGetItemView(2));
        Assert.DoesNotContain(stage.Shop.Offers, offer => offer.weaponId == "TheBoy");
    }

    /// <summary>
    /// A celebration run by hand: it keeps the id and the impact callback for the test to use, and
    /// its task stays open until the test sets End. Pictures, texts and the callback for the closed
    /// screen are ignored.
    /// </summary>
    private sealed class Celebration : IMaxMergePresentation
    {
        public TaskCompletionSource<bool> End { get; } = new();

        public string? MergedInstanceId { get; private set; }

        public Action? Impact { get; private set; }

        public Task<bool> PlayPresentationAsync(
            Sprite oldWeaponSprite, Sprite upgradedWeaponSprite, Sprite? abilityIconSprite, string abilityDescription,
            string? mergedInstanceId, Action onImpactReached, Action onScreenClosed, CancellationToken cancellationToken = default)
        {
            (MergedInstanceId, Impact) = (mergedInstanceId, onImpactReached);
            return End.Task;
        }
    }

    /// <summary>
    /// Takes two places as equal when less than one unit apart, which leaves room for rounding in
    /// the camera's conversions. Places equal in this sense can have different coordinates, so a
    /// constant is the hash that agrees with Equals.
    /// </summary>
    private sealed class NearBy : IEqualityComparer<Vector2>
    {
        public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 1f;

        public int GetHashCode(Vector2 place) => 0;
    }
}
