/*
 * Builds the shop strip and its cards in code and wires the parts into the fields of ShopView,
 * ShopItemView and BackpackTrashDropZone. Strip lays out the cards' scroll area, the trash bin and
 * the pocket's flap and straps, then gives the animator clips that slide them between open and
 * closed. Card wraps BuildCard as the template that the view uses for its items. Positions and
 * clip distances come from the same constants, so changing a height moves both the resting place
 * and the slide.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Presentation.ShopStrip;

/// <summary>The front pocket of the backpack: cards stick in it, and beside them stands the bin for what is to be sold.</summary>
public static class ShopTemplates
{
    /// <summary>
    /// Card tops reach CardBottom + CardHeight = 540, which leaves 36 units of the pocket above
    /// them.
    /// </summary>
    private const float PocketHeight = 576f;

    /// <summary>
    /// Must stay above 540, the top of the cards, for the closed flap to cover them.
    /// </summary>
    private const float FlapHeight = 560f;

    /// <summary>What is seen of the flap while the pocket is open.</summary>
    private const float OpenFlapHeight = 270f;

    /// <summary>The cards stick in the pocket with their lower rims.</summary>
    private const float CardBottom = 224f;

    private const float CardWidth = 352f;
    private const float CardHeight = 316f;
    private const float CardGap = 12f;
    private const float TrashWidth = 176f;
    private const float Margin = 40f;

    /// <summary>The width of the visible row, chosen so that a cut-off card shows that the row goes on.</summary>
    private const float RowWidth = Screen.Width - 2f * Margin - TrashWidth - CardGap;

    private const float ShapeCellSize = 26f;
    /// <summary>
    /// Two units more than the cell size, which is the gap between neighbouring cells.
    /// </summary>
    private const float ShapeCellPitch = 28f;

    private const float ShowSeconds = 0.35f;
    private const float HideSeconds = 0.25f;

    private static readonly Color s_track = Color.FromHex("#7A3A2E");
    private static readonly Color s_thread = Color.FromHex("#F7C48E");

    public static Template<ShopItemView> Card { get; } = new("shop/card", static () => BuildCard().Object);

    /// <summary>
    /// The strip along the lower edge of the screen. Its animator lets the cards come out of the pocket while "Show" is set;
    /// below them the pocket has room for buttons.
    /// </summary>
    public static RectTransform Strip(out ShopView view, out Animator animator)
    {
        // Later children lie over earlier ones, so the flap covers the goods and the straps cover
        // the flap. Offsets describe the open pocket: the flap is lowered by 560 - 270 = 290, so
        // its top at 270 hides the lowest 46 units of the cards, and the straps are lowered by
        // their whole height, out of sight.
        var strip = Element("Shop").Along(Edge.Bottom, PocketHeight).On("ui/pocket").Holds(
            Element("Goods").Fill().As(out var goods).Holds(
                Element("Cards").At(Alignment.LowerLeft, RowWidth, CardHeight, Margin, CardBottom).As(out var area)
                    .With<Image>(i => i.Color = Color.Clear).With<RectMask>().With(out ScrollView scroll)
                    .Holds(Element("Row").As(out var row)),
                Element("StoreHint").At(Alignment.LowerLeft, RowWidth, CardHeight, Margin, CardBottom).As(out var hint).On("ui/highlight").Off(),
                Trash(out var trash).At(Alignment.LowerRight, TrashWidth, CardHeight, -Margin, CardBottom)),
            Element("Flap").Along(Edge.Bottom, FlapHeight, OpenFlapHeight - FlapHeight).On("ui/pocket-flap").As(out var flap).Holds(
                Element("Scrollbar").At(Alignment.UpperLeft, RowWidth - 40f, 18f, Margin + 20f, -52f).On("ui/scrollbar-flat").Colored(s_track)
                    .PassesClicks().With(out Scrollbar scrollbar).Holds(
                        Element("Handle").Fill().On("ui/scrollbar-flat").Colored(s_thread).PassesClicks().As(out var handle))),
            Element("Straps").Along(Edge.Bottom, FlapHeight, -FlapHeight).On("ui/pocket-straps").As(out var straps))
        .With(out view).With(out AnimationEventRelay relay).With(out animator);
        // The hint lies over the whole card area, so it must let presses through to the cards
        // beneath.
        hint.Object.Get<Image>()!.RaycastTarget = false;
        scrollbar.Handle = handle;
        (scroll.Content, scroll.Viewport, scroll.HorizontalScrollbar) = (row, area, scrollbar);
        (view.itemsRoot, view.scrollRect, view.itemPrefab, view.trashDropZone) = (row, scroll, Card, trash);
        (view.shopAnimationEventRelay, view.storeDragHint) = (relay, hint.Object);
        (view.itemSize, view.spacing) = (new Vector2(CardWidth, CardHeight), new Vector2(CardGap, 0f));

        // Shifts are added to the open layout. A depth of -540 takes the card tops from 540 down
        // to the strip's lower edge; closed is 290, which cancels the flap's lowering and brings
        // its top back to 560.
        float depth = -CardBottom - CardHeight, closed = FlapHeight - OpenFlapHeight;
        // Callback1 fires on entering Shown and at the end of Up, so its listener hears when the
        // cards are in place; Down fires nothing. No transition leads back to Shown, so after the
        // first hiding the strip alternates between Down and Up. Curve keys are fractions of the
        // clip: in Up the flap has opened after 0.6 of 0.35 s = 0.21 s, while the goods overshoot
        // a little and settle. In Down it waits 0.3 of 0.25 s = 0.075 s, so the cards start
        // sinking before it closes over them.
        animator.Controller = new AnimatorController().Bool("Show", true).Layer("Base", l => l
            .State("GUIBattleStore_Shown", new Clip(0f).Event(0f, relay.Callback1))
            .State("GUIBattleStore_Up", new Clip(ShowSeconds)
                .Shift(goods, 0f, new Curve(Ease.OutBack, (0f, depth), (1f, 0f)))
                .Shift(flap, 0f, new Curve((0f, closed), (0.6f, 0f)))
                .Shift(straps, 0f, new Curve((0f, FlapHeight), (0.6f, 0f))).Event(ShowSeconds, relay.Callback1))
            .State("GUIBattleStore_Down", new Clip(HideSeconds).Shift(goods, 0f, new Curve(Ease.InQuad, (0f, 0f), (1f, depth)))
                .Shift(flap, 0f, new Curve((0f, 0f), (0.3f, 0f), (1f, closed)))
                .Shift(straps, 0f, new Curve((0f, 0f), (0.3f, 0f), (1f, FlapHeight))))
            .Go("GUIBattleStore_Shown", "GUIBattleStore_Down", static p => !p.Bool("Show"))
            .Go("GUIBattleStore_Up", "GUIBattleStore_Down", static p => !p.Bool("Show"))
            .Go("GUIBattleStore_Down", "GUIBattleStore_Up", static p => p.Bool("Show")));
        return strip;
    }

    /// <summary>
    /// Stacks three looks of the bin in one place, with only Idle switched on at first. The zone
    /// receives all three containers and the price row, which also starts hidden.
    /// </summary>
    private static RectTransform Trash(out BackpackTrashDropZone zone)
    {
        var trash = Element("Trash").With(out zone).Holds(
            Element("Inactive").Fill().As(out var inactive).On("ui/panel-dark").Holds(
                Icon("icons/trash").At(Alignment.Center, 130f, 130f).Colored(Color.FromHex("#8A7F9C"))).Off(),
            Element("Idle").Fill().As(out var idle).On("ui/panel-dark").Holds(Icon("icons/trash").At(Alignment.Center, 140f, 140f)),
            Element("Selling").Fill().As(out var selling).On("ui/slot-gold").Holds(
                Icon("icons/trash-open").At(Alignment.Center, 156f, 156f, 0f, 34f).As(out var bin)).Off(),
            Row(Icon("icons/currency-soft", 64f), Text(size: Letters.Counter).Gives(out TextLabel price)).Spaced(6f)
                .Along(Edge.Bottom, 72f, 46f, 16f).As(out var priceRoot).Off());
        // For t from 0 to 1 the sine makes one full turn, so the open bin swings between 0.95 and
        // 1.05 of its size and ends where it began, which keeps the loop free of jumps.
        bin.With<Animator>(a => a.Controller = new AnimatorController().Layer("Base", l => l
            .State("Wait", new Clip(0.7f, loop: true).Scale(bin, static t => 1f + 0.05f * MathF.Sin(t * MathF.Tau)))));
        (zone.inactiveContainer, zone.idleContainer, zone.hoveredContainer) = (inactive.Object, idle.Object, selling.Object);
        (zone.priceRoot, zone.priceText) = (priceRoot.Object, price);
        return trash;
    }

    /// <summary>
    /// The outer element carries the view and is what SetLayout places. The inner Face becomes the
    /// view's root, so press and arrival tweens scale it, and a sold card hides it, without
    /// touching the card's place in the row.
    /// </summary>
    private static RectTransform BuildCard()
    {
        // The square is four pitches wide, 4 * 28 = 112, so a quarter of it equals one pitch.
        // ShopItemView relies on that when it divides the area by its grid size to find the
        // pressed cell.
        var cells = Element("Shape").At(Alignment.UpperRight, 4f * ShapeCellPitch, 4f * ShapeCellPitch, -26f, -30f);
        var pockets = Element("Pockets").At(Alignment.UpperRight, 4f * ShapeCellPitch, 4f * ShapeCellPitch, -26f, -30f);
        // Must make as many cells as the view's PreviewCellCount, in index order, because the view
        // finds each graphic by its child position. Only the white cells are handed to the view as
        // previewCellsRoot; the pockets behind them stay visible and show the empty grid.
        for (var i = 0; i < 16; i++)
        {
            pockets.Holds(Cell("ui/shape-cell", i));
            cells.Holds(Cell("ui/shape-cell-white", i));
        }

        var item = Element("Card").With(out ShopItemView view).Holds(
            Element("Face").Fill().As(out var face).On("ui/shop-card-Common").Gives(out Image card).Holds(
                pockets, cells,
                Element("Fighter").At(Alignment.Center, 182f, 196f, -61f, 44f).As(out var visual),
                Element("Level").At(Alignment.LowerRight, 4f * ShapeCellPitch, 52f, -26f, 112f)
                    .With(out TextLabel level, t => (t.FontSize, t.Alignment) = (Letters.Label, Alignment.Center)),
                Row(Icon("icons/currency-soft", 62f), Text(size: Letters.Counter).Gives(out TextLabel price)).Spaced(8f)
                    .Along(Edge.Bottom, 66f, 32f, 40f).As(out var priceRoot),
                AdButton().At(Alignment.Bottom, 430f, 130f, 0f, 26f).As(out var adButton).Gives(out AdsButton ads).Off(),
                Icon("icons/gift", 84f).At(Alignment.UpperLeft, 84f, 84f, -6f, -4f).As(out var rewarded).Off(),
                Icon("icons/marker-new", 84f).At(Alignment.UpperLeft, 84f, 84f, -6f, -4f).As(out var isNew).Off()));
        // Scaled down, the 430 x 130 button takes 301 x 91 and fits the card's width of 352.
        adButton.LocalScale = new Vector2(0.7f);
        (view.root, view.rectTransform, view.card, view.previewCellsRoot, view.visualRoot) = (face.Object, item, card, cells, visual);
        (view.levelText, view.priceText, view.priceRoot, view.adsButton) = (level, price, priceRoot.Object, ads);
        (view.rewardedMarker, view.newMarker) = (rewarded.Object, isNew.Object);
        (view.level1Color, view.level2Color, view.level3Color, view.level4Color) =
            (Color.FromHex("#5AA83C"), Color.FromHex("#3B8FD8"), Color.FromHex("#9460D8"), Color.FromHex("#EE9A2C"));
        view.insufficientPriceColor = Palette.TooDear;
        return item;
    }

    /// <summary>
    /// Index runs left to right, then upwards: 6 is column 2, row 1, at (56, 28). This must match
    /// the index that RenderShape computes. The images take no raycasts, so a press on a cell lands
    /// on the card behind it.
    /// </summary>
    private static RectTransform Cell(string look, int index) =>
        Element("Cell").At(Alignment.LowerLeft, ShapeCellSize, ShapeCellSize, index % 4 * ShapeCellPitch, index / 4 * ShapeCellPitch)
            .With<Image>(i => (i.Sprite, i.RaycastTarget) = (SpriteStore.Find(look), false));
}
