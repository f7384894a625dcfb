/*
 * Builds one row of the talent tree, with a left and a right track, a cell on each and the level's
 * plate between them. The picture of the roots has a template of its own, without cells. Build
 * hands the changing pieces to the view's fields through out parameters.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Talents;

public sealed partial class TalentLineView
{
    public static readonly Template<TalentLineView> Template = new("TalentLineView", () => Build().Object);

    /// <summary>The roots, out of which both tracks grow.</summary>
    public static readonly Template<BaseTalentLineView> FooterTemplate = new("TalentFooterLine", () =>
        Element("Roots").Along(Edge.Top, 360f).With<BaseTalentLineView>().Holds(
            Element("Picture").At(Alignment.Center, 1440f, 360f).On("menu/talent-roots")).Object);

    /// <summary>
    /// The pieces of track have this height too, so rows set edge to edge form unbroken lines.
    /// </summary>
    private const float RowHeight = 340f;

    /// <summary>The distance of each track from the middle, matching the drawing of the roots.</summary>
    private const float TrackDistance = 380f;

    private static readonly Color s_night = Color.FromHex("#1A102666");

    /// <summary>
    /// Cells and tracks share the same x, -380 and 380. Cells 430 wide leave 760 - 430 = 330
    /// between them, enough for the plate of 290. The night fills the row but is no raycast target,
    /// so it catches no clicks.
    /// </summary>
    private static RectTransform Build() =>
        Element("TalentLine").Along(Edge.Top, RowHeight).With(out TalentLineView view).Holds(
            Track(-TrackDistance, out view._leftGreenLine),
            Track(TrackDistance, out view._rightGreenLine),
            Element("Night").Fill().With<Image>(image => (image.Color, image.RaycastTarget) = (s_night, false)).Gives(out view._nonReachLevelImage),
            Element("Level").At(Alignment.Center, 290f, 104f, 0f, 24f).On("ui/level-plate").As(out view._levelLabelContainer).Holds(
                Text(size: Letters.Counter).Fill(new Padding(34f, 12f, 34f, 4f)).Gives(out view._levelLabelText)),
            TalentCellView.Build(out view._leftCellView).At(Alignment.Center, 430f, 310f, -TrackDistance),
            TalentCellView.Build(out view._rightCellView).At(Alignment.Center, 430f, 310f, TrackDistance));

    /// <summary>
    /// Gives out only the lit line that covers the track. Hiding it leaves the plain track in
    /// sight.
    /// </summary>
    private static RectTransform Track(float x, out SceneObject progress) =>
        Element("Track").At(Alignment.Center, 40f, RowHeight, x).On("ui/talent-line").Holds(
            Element("Progress").Fill().On("ui/talent-line-on").Gives(out progress));
}
