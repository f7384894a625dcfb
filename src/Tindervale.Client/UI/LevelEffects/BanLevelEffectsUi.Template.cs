/*
 * Builds the row of effect icons together with the two bubbles that explain them, and fills the
 * panel's fields and dictionaries on the way. Each known effect type gets one icon and one picture
 * per bubble, all keyed by type, so that the panel can later find them from a level's data.
 * Nothing is shown or bound to a level here; that is left to the panel's render methods.
 */
using System.Numerics;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Levels;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.LevelEffects;

public sealed partial class BanLevelEffectsUi
{
    private const float BubbleWidth = 900f;

    /// <summary>
    /// Sets both the order of the icons in the row and which effects can be shown. A type missing
    /// here gets no icon, and Render passes over it. Each type also needs a sprite named after its
    /// enum member, such as "icons/effect-BlockPoison".
    /// </summary>
    private static readonly LevelEffectType[] s_types =
        [LevelEffectType.BlockElectrified, LevelEffectType.BlockPoison, LevelEffectType.BlockSlow, LevelEffectType.BlockCorrosion];

    /// <summary>Builds the panel as a row of icons, for a screen to nest.</summary>
    /// <param name="iconSize">The width and height of each icon.</param>
    /// <param name="bubbleToTheLeft">Has the bubble beside the icons open towards the left, for icons at the right edge of a screen.</param>
    public static RectTransform Build(out BanLevelEffectsUi view, float iconSize = 88f, bool bubbleToTheLeft = false)
    {
        // A lambda cannot capture an out parameter, so the code below works with this local, which
        // is copied to view afterwards.
        var row = Row().Spaced(16f).With(out BanLevelEffectsUi panel);
        foreach (var type in s_types)
        {
            row.Holds(Icon($"icons/effect-{type}", iconSize).With(out Button button).With<BanLevelEffectItemUi>(item =>
            {
                item._button = button;
                item._previewEffectImage = item.Object.Get<Image>()!;
                item._previewEffectImage.RaycastTarget = true;
                panel._itemUisByType[type] = item;
            }).Gives(out SceneObject icon));
            icon.Name = type.ToString();
        }

        var side = bubbleToTheLeft ? -1f : 1f;
        // Half an icon plus a gap of 60, measured from the icon's centre. With the default size of
        // 88 this is 44 + 60 = 104, or -104 when the bubble opens to the left.
        panel._horizontalBubbleOffsetX = side * (0.5f * iconSize + 60f);
        view = panel;

        // Above the icons there is little room before the header begins.
        var above = Bubble(panel._bubblePreviewByType, out panel._descriptionText, 110f, Letters.Label).Padded(new Padding(40f, 32f))
            .Gives(out panel._bubbleButton).At(Alignment.Top, BubbleWidth, 0f, 0f, 76f)
            .Holds(Tail(Alignment.Bottom).As(out panel._arrowRectTransform));
        var beside = Bubble(panel._horizontalBubblePreviewByType, out panel._horizontalDescriptionText, 150f, Letters.Counter)
            .Padded(new Padding(52f, 40f)).Gives(out panel._horizontalBubbleButton).At(Alignment.Center, BubbleWidth, 0f)
            .Holds(Tail(bubbleToTheLeft ? Alignment.Right : Alignment.Left));

        // Bubbles grow out of what they point to.
        above.Pivot = new Vector2(0.5f, 0f);
        // The pivot lies on the edge that faces the icon. A bubble opening to the left has it at
        // its right edge, so scaling leaves that edge in place and the offset above positions that
        // edge.
        beside.Pivot = new Vector2(bubbleToTheLeft ? 1f : 0f, 0.5f);
        (panel._verticalBubbleContainer, panel._horizontalBubbleContainer) = (above.Object, beside.Object);
        return row.Holds(above, beside);
    }

    private static RectTransform Bubble(
        Dictionary<LevelEffectType, SceneObject> previews, out TextLabel description, float pictureSize, float letters)
    {
        // All pictures fill this one square and start switched off. The panel must therefore show
        // only one at a time, or they would cover each other.
        var pictures = Element("Pictures").Sized(pictureSize, pictureSize);
        foreach (var type in s_types)
        {
            pictures.Holds(Icon($"icons/effect-{type}").Fill().As(out var picture).Off());
            previews[type] = picture.Object;
        }

        return Row(pictures, PaperText(size: letters).Wrapped().FromLeft().Gives(out description))
            .On("ui/bubble").FitsHeight().Loose().With<Button>();
    }
}
