/*
 * Builds the window's object tree: a scrolling column with a header and a card grid for each of
 * the two groups, and a row of filter buttons. The helpers return their elements and pass the
 * components out, and Build stores those in the view's private fields. Filters fills the panel's
 * parallel arrays, whose order decides which damage type a button stands for.
 */
using System.Numerics;
using Tindervale.Client.Tutorials.Menu;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Weapons;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Collection;

public sealed partial class CollectionView
{
    /// <summary>
    /// Static fields are initialized from top to bottom, so s_filters is still null at this point.
    /// Build reads it and therefore has to stay inside the lambda.
    /// </summary>
    public static readonly Template<CollectionView> Template = new("CollectionView", () => Build().Object);

    private const float FilterHeight = 206f;

    /// <summary>
    /// CollectionFilterPanel gives button i the filter value i + 1, and the view compares that with
    /// the numeric damage type. The types here must therefore have the values 1 to 4 in this order:
    /// Frost, at index 2, is selected by 3.
    /// </summary>
    private static readonly WeaponDamageType[] s_filters =
        [WeaponDamageType.Physical, WeaponDamageType.Electric, WeaponDamageType.Frost, WeaponDamageType.Poison];

    private static RectTransform Build()
    {
        var section = Section("Collection", out CollectionView view, out var contents).With<CollectionPresenterBinding>()
            .With<MetaTutorialCollectionAnchorBinder>();
        // The column is built before the scroll view is configured, which is what makes content
        // available to it.
        contents.Holds(
            Element("Cards").Fill(new Padding(0f, 0f, 0f, FilterHeight)).With<RectMask>().With<Image>(image => image.Color = Color.Clear).Holds(
                Column(
                    Divider(isFound: true).Gives(out view._foundDivider),
                    Cards().Gives(out view._foundParent),
                    Divider(isFound: false).Gives(out view._notFoundDivider),
                    Cards().Gives(out view._notFoundParent)).Spaced(36f).Padded(new Padding(0f, 80f, 0f, 20f)).Along(Edge.Top, 0f).FitsHeight()
                    .With(out view._forceRebuildView).As(out var content))
                .With(out view._scrollRect, scroll => (scroll.Content, scroll.Vertical) = (content, true)),
            Hem(FilterHeight),
            Filters(out view._filterPanel).Along(Edge.Top, 155f, -16f));
        return section;
    }

    private static RectTransform Filters(out CollectionFilterPanel panel)
    {
        // One index links a button, its face and its type, so both arrays are as long as
        // s_filters.
        var buttons = new Button[s_filters.Length];
        var faces = new Image[s_filters.Length];
        var row = Row(Filter("WithoutFilter", "icons/perks", out var all, out var allFace)).Spaced(28f);
        for (var i = 0; i < s_filters.Length; i++)
            row.Holds(Filter($"{s_filters[i]}Filter", $"icons/type-{s_filters[i]}", out buttons[i], out faces[i]));
        return row.With(out panel, filters =>
        {
            (filters._withoutFilterButton, filters._withoutBackgrounds) = (all, allFace);
            (filters._buttonsFilter, filters._buttonBackgrounds) = (buttons, faces);
            filters._backgroundsButton = new Dictionary<bool, Sprite?>
            {
                [true] = SpriteStore.Find("ui/slot-gold"),
                [false] = SpriteStore.Find("ui/slot"),
            };
        });
    }

    /// <summary>
    /// The name of the enum member becomes part of the icon path, as in "icons/type-Frost", so a
    /// renamed or added type needs an icon to match.
    /// </summary>
    private static RectTransform Filter(string name, string icon, out Button button, out Image face)
    {
        var filter = SlotButton("ui/slot", icon).Gives(out button).Gives(out face);
        filter.Name = name;
        return filter;
    }

    private static RectTransform Divider(bool isFound) =>
        Row(Seam(), Text(size: Letters.Heading).Gives(out TextLabel text), Seam()).Padded(new Padding(54f, 0f)).Tall(90f)
            .With<CollectionDivider>(divider => (divider._text, divider._isFound) = (text, isFound));

    /// <summary>
    /// The grid's cells take their size from the card's own constants, so the two stay in step.
    /// </summary>
    private static RectTransform Cards() => Element("Cards").With<CardGrid>(grid =>
        grid.cardSize = new Vector2(WeaponCardView.Width, WeaponCardView.Height));
}
