/*
 * Builds the widgets of one talent cell and fills the two sprite tables that Bind reads. It also
 * places four points without size, among which GetAnchorPoint chooses the spot for the popup's
 * tail. TalentLineView calls Build directly, twice for each row.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Talents;

public sealed partial class TalentCellView
{
    private const string IconPrefix = "icons/talent-";

    /// <summary>The button and its name below.</summary>
    internal static RectTransform Build(out TalentCellView view)
    {
        var cell = Element("Talent").With(out view).Holds(
            Element("Glow").At(Alignment.Top, 380f, 380f, 0f, 76f).On("ui/glow").Colored(Palette.Gold).Gives(out view._glow),
            Card("ui/talent-Locked", out var face).At(Alignment.Top, 220f, 228f).Gives(out view._button),
            Element("Plate").At(Alignment.Bottom, 400f, 68f, 0f, 8f).On("ui/pill").Holds(
                Text(size: Letters.Label).Fill(new Padding(28f, 6f, 28f, 6f)).Gives(out view._nameText)),
            Element("Sparks").At(Alignment.Top, 0f, 0f, 0f, -110f).Holds(Sparks().Gives(out view._openVfx)),
            Point("Right", 118f, -110f, out view._rightPoint),
            Point("Left", -118f, -110f, out view._leftPoint),

            // Talents of the upper half have the popup below them, those of the lower half above.
            Point("Up", 0f, -300f, out view._upPoint),
            Point("Down", 0f, 8f, out view._downPoint));
        face.Gives(out view._backImage).Holds(
            Icon(null).At(Alignment.Center, 124f, 124f, 0f, 8f).Gives(out view._talentPreview),
            Icon("icons/check").At(Alignment.LowerRight, 84f, 84f, 10f, -6f).Gives(out view._checkBox),
            Marker().Gives(out view._greenMarker));
        // The state's name is part of the sprite's path: Claimed is looked up as
        // ui/talent-Claimed. Renaming a state therefore needs a renamed sprite.
        foreach (var state in Enum.GetValues<TalentCellViewState>()) view._backSpritesByState[state] = SpriteStore.Find($"ui/talent-{state}");
        foreach (var file in Resources.List("art/icons", "talent-*.svg"))
        {
            // The file name without its prefix is the id, so talent-abc.svg is stored under abc.
            // Bind looks it up by the node's talentId, and case matters.
            var id = Path.GetFileNameWithoutExtension(file)["talent-".Length..];
            view._mainIconsById[id] = SpriteStore.Find(IconPrefix + id);
        }

        return cell;
    }

    /// <summary>
    /// Offsets count from the middle of the cell's top edge, and negative y leads down. So Up, at
    /// -300, lies near the foot of the cell, and Down, at 8, just above its top.
    /// </summary>
    private static RectTransform Point(string name, float x, float y, out RectTransform point) =>
        Element(name + "Point").At(Alignment.Top, 0f, 0f, x, y).As(out point);
}
