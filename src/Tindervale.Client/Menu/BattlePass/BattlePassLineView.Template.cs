/*
 * Builds one level's row of the battle pass: a reward cell per track, a fade over the tracks and
 * the strip with the level number. Column positions come from BattlePassView, so the cells share
 * its layout. The parts that depend on progress are stored in the view's fields, and Render
 * switches them on or off later.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.BattlePass;

public sealed partial class BattlePassLineView
{
    public static readonly Template<BattlePassLineView> Template = new("BattlePassLineView", () => Build().Object);

    private const float LineHeight = 272f;

    private static readonly Color s_way = Color.FromHex("#2A1A3A");
    /// <summary>
    /// The colour of the way with an alpha added, so the rewards of unreached levels stay visible
    /// beneath it.
    /// </summary>
    private static readonly Color s_fadeColor = Color.FromHex("#2A1A3A73");

    private static RectTransform Build()
    {
        var line = Element("Line").Along(Edge.Top, LineHeight).With(out BattlePassLineView view);
        view._rewardViews = new BattlePassWrapperView[TrackCount];
        // The index doubles as the track's enum value here and in Render, so the cells must stay
        // in enum order.
        for (var i = 0; i < TrackCount; i++)
        {
            var place = BattlePassView.LeftOf((BattlePassTrack)i);
            line.Holds(BattlePassWrapperView.Build(out view._rewardViews[i]).At(Alignment.Left, BattlePassView.ColumnWidth, LineHeight, place));
        }

        // The progress line comes in two halves of 136 each, half of the row's 272. The upper one
        // leads to the level's badge and the lower one away from it, so progress can end at the
        // badge.
        return line.Holds(
            Part("Fade", s_fadeColor).Fill(new Padding(BattlePassView.LeftOf(BattlePassTrack.Free) + 4f, 0f, 18f, 0f)).Gives(out view._fade),
            Element("Way").Along(Edge.Left, 130f, 16f).Holds(
                Part("Line", s_way).At(Alignment.Center, 44f, LineHeight),
                Part("Before", Palette.Warning).At(Alignment.Top, 24f, 0.5f * LineHeight).Gives(out view._greenLineBefore),
                Part("After", Palette.Warning).At(Alignment.Bottom, 24f, 0.5f * LineHeight).Gives(out view._greenLineAfter),
                Icon("ui/pass-level").At(Alignment.Center, 130f, 130f),
                Icon("ui/pass-level-on").At(Alignment.Center, 130f, 130f).Gives(out view._greenLevelContainer),
                Text(size: Letters.Counter).At(Alignment.Center, 100f, 70f).Gives(out view._levelText)));
    }

    /// <summary>
    /// A plain coloured rectangle that ignores the pointer, so the fade does not take clicks meant
    /// for the rewards under it.
    /// </summary>
    private static RectTransform Part(string name, Color color) =>
        Element(name).With<Image>(image => (image.Color, image.RaycastTarget) = (color, false));
}
