/*
 * Drives a simulated finger over the shop strip and checks which gesture it becomes: a scroll, a
 * tap, or taking the weapon from its card. A weapon is taken by pulling it far and steeply enough,
 * or by resting on its card; once scrolling has begun, neither works. The tests press, move and
 * step frames through the stage's host, then read the strip's scroll position, the controller's
 * drag flag and the requests and refusals the stage records. Frames pass where the test steps
 * them, so the counts of steps are part of what is checked.
 */
using System.Numerics;
using Tindervale.Client.Tests.Presentation.Backpack;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Client.Tests.Presentation.Backpack.PackingStage;

namespace Tindervale.Client.Tests.Presentation.ShopStrip;

/// <summary>A finger on a card of a strip that scrolls.</summary>
public sealed class ShopItemGestureTests : IDisposable
{
    /// <summary>
    /// Five offers are more than the strip can show at once, so it scrolls. Tests address cards by
    /// their index here: 1 is the Iceman, 4 the Sniper, whose price of 60 is too high.
    /// </summary>
    private readonly PackingStage _stage =
        new PackingStage(Offer("TheBoy", 10), Offer("Iceman", 15), Offer("GreenSnake", 15), Offer("Marine", 14), Offer("Sniper", 60)).Begin();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(-16f, 12f, true, false)]
    [InlineData(-16f, 14f, false, false)]
    [InlineData(80f, 100f, false, true)]
    [InlineData(84f, 100f, false, false)]
    [InlineData(0f, 99f, false, false)]
    public void Its_way_tells_scrolling_from_taking(float x, float y, bool isScrolled, bool isTaken)
    {
        // What counts is the slant. 16 aside with 12 up scrolls, with 14 up it does nothing yet;
        // 100 up takes the weapon with 80 aside but not with 84, and 99 straight up is too short.
        var start = _stage.CardAt(1);
        _stage.Host.Press(start);
        _stage.Host.MoveTo(start + new Vector2(x, y));

        Assert.Equal((isScrolled, isTaken), (_stage.Strip.itemsRoot!.AnchoredPosition.X < 0f, _stage.Controller.IsPawnDragActive));

        // Its weapon back in place, the strip scrolls as before, and the tap that follows is handled.
        _stage.Host.Release();
        Assert.True(_stage.Strip.scrollRect!.Enabled);
        _stage.Host.Step(60);
        // Emptied so that the list holds the request of the following tap and nothing from the
        // gesture before.
        _stage.Asked.Clear();
        _stage.Tap(_stage.CardAt(1));
        Assert.Equal(["Iceman 1"], _stage.Asked);
    }

    [Fact]
    public void Once_it_scrolls_it_takes_nothing_any_more()
    {
        var start = _stage.CardAt(1);
        _stage.Host.Press(start);
        _stage.Host.MoveTo(start - new Vector2(40f, 0f));
        // Far enough up to take a weapon, and the 30 frames that follow are longer than a resting
        // finger needs. The scroll that began 40 to the left rules out both.
        _stage.Host.MoveTo(start + new Vector2(-40f, 300f));
        _stage.Host.Step(30);
        _stage.Host.Release();
        Assert.False(_stage.Controller.IsPawnDragActive);
        Assert.Empty(_stage.Asked);
    }

    [Theory]
    [InlineData(20f, true)]
    [InlineData(25f, false)]
    public void Resting_on_the_card_takes_the_weapon(float strayed, bool isTaken)
    {
        var start = _stage.CardAt(0);
        _stage.Host.Press(start);
        _stage.Host.MoveTo(start + new Vector2(0f, strayed));
        // The rest must last more than 15 frames and at most 19. Straying by 20 is tolerated, by
        // 25 it is not.
        _stage.Host.Step(15);
        Assert.False(_stage.Controller.IsPawnDragActive);
        _stage.Host.Step(4);
        Assert.Equal(isTaken, _stage.Controller.IsPawnDragActive);

        // A finger that comes back still counts.
        _stage.Host.MoveTo(start);
        // One frame is enough here, because the time spent astray has counted towards the rest.
        _stage.Host.Step();
        Assert.True(_stage.Controller.IsPawnDragActive);

        // Let go where it was taken, the weapon is back, and nobody has asked about it.
        _stage.Host.Release();
        Assert.Equal((false, 0, 5), (_stage.Controller.IsPawnDragActive, _stage.Asked.Count, _stage.Shop.Offers.Count));
    }

    [Fact]
    public void What_is_too_dear_is_refused_once_for_each_try()
    {
        // The dear card is the last one, so the strip must be at its end before the card can be
        // touched.
        _stage.Strip.scrollRect!.HorizontalNormalizedPosition = 1f;
        _stage.Hold(_stage.CardAt(4), _stage.Cell(3, 2));
        _stage.Host.Step(30);
        _stage.Host.Release();
        Assert.Single(_stage.Rejected);
    }

    /// <summary>The picture of the shape has empty cells too, some far from the weapon's own.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(12)]
    [InlineData(15)]
    public void Wherever_a_card_is_taken_the_pointer_stays_on_the_weapon(int pictureCell)
    {
        // The picture has four cells a side, so 0, 3, 12 and 15 are its corners.
        for (var card = 0; card < 3; card++)
        {
            var place = _stage.PlaceOf((RectTransform)_stage.Strip.TryGetItemView(card)!.previewCellsRoot.ChildAt(pictureCell));
            _stage.Hold(place, _stage.Cell(3, 2));
            Assert.InRange(Vector2.Distance(_stage.Cell(3, 2), _stage.PlaceInHand()), 0f, 2f);
            // Carried back before letting go, so that the weapon is not dropped on the backpack
            // and the next card finds the strip unchanged.
            _stage.Host.MoveTo(place);
            _stage.Host.Release();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_failed_drop_leaves_a_strip_alone_whose_card_is_in_full_view(bool isForAd)
    {
        _stage.Shop.Offers[3].isRewardedAdOffer = isForAd;
        // The flag was set on the data directly, so the cards have to be drawn again to know of
        // it.
        _stage.Controller.RefreshAll();
        var scroll = _stage.Strip.scrollRect!;
        scroll.HorizontalNormalizedPosition = 0.9f;
        _stage.Host.Step();
        _stage.Host.Drag(_stage.CardAt(3), _stage.Cell(3, 8), 0.3);
        _stage.Host.Step(40);
        Assert.Equal(0.9f, scroll.HorizontalNormalizedPosition, 0.001f);

        // Of this one the left half is hidden, and comes into sight.
        _stage.Host.Drag(_stage.PlaceOf(_stage.Strip.TryGetItemView(1)!.previewCellsRoot), _stage.Cell(3, 8), 0.3);
        _stage.Host.Step(40);
        // Moved back from 0.9, but not as far as the start: just enough for the card.
        Assert.InRange(scroll.HorizontalNormalizedPosition, 0.01f, 0.89f);
    }

    [Fact]
    public void A_weapon_taken_by_its_shape_hangs_on_that_cell()
    {
        // The upper of the iceman's two cells.
        var cells = _stage.Strip.TryGetItemView(1)!.previewCellsRoot;
        // Cells are numbered in rows of four, upwards, so 9 lies right above 5, the weapon's
        // origin. Dropping 9 on (3, 2) must put the origin at (3, 1).
        _stage.Host.Press(_stage.PlaceOf((RectTransform)cells.ChildAt(9)));
        // Long enough to take the weapon by resting, so the grip stays on the cell that was
        // pressed.
        _stage.Host.Step(20);
        _stage.Host.MoveTo(_stage.Cell(3, 2));
        _stage.Host.Release();
        Assert.Equal(new(3, 1), Assert.Single(_stage.Backpack.Placements).origin);
    }
}
