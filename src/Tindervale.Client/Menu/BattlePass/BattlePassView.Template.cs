/*
 * Lays out the battle pass window: ribbon and progress on top, three full-height track columns
 * behind a scrolling ladder of levels, and a foot with the back and claim buttons. Build creates
 * the view first and then fills its fields through out arguments while the children are made. The
 * columns and the ladder share the constants below, which keeps the level lines under the column
 * headers.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.BattlePass;

public sealed partial class BattlePassView
{
    public static readonly Template<BattlePassView> Template = new("BattlePassView", () => Build().Object);

    /// <summary>
    /// Shared with LeftOf so that other layouts in the assembly can line up with the columns.
    /// </summary>
    internal const float ColumnWidth = 412f;

    /// <summary>
    /// The ladder starts at ColumnTop + HeaderHeight, 560 + 262 = 822 from the top, right below the
    /// headers. A change to either constant moves both.
    /// </summary>
    private const float ColumnTop = 560f;
    private const float HeaderHeight = 262f;
    /// <summary>
    /// Serves as the height of the foot and as the ladder's bottom padding, so the last line can
    /// scroll clear of the buttons.
    /// </summary>
    private const float FootHeight = 250f;

    /// <summary>
    /// Depends on the numeric values of the enum: 0 gives 166, 1 gives 584 and 2 gives 1002, a step
    /// of 412 plus a gap of 6. Reordering the enum would move the columns.
    /// </summary>
    internal static float LeftOf(BattlePassTrack track) => 166f + (ColumnWidth + 6f) * (int)track;

    private static RectTransform Build()
    {
        // The view must exist before the children, because their out arguments write straight into
        // its fields.
        var window = Element("BattlePass").Fill().With(out BattlePassView view).With<BattlePassBinding>();
        return window.Holds(
            Element("Ribbon").At(Alignment.Top, 900f, 176f, 0f, -186f).On("ui/ribbon-gold").Holds(
                Text("Common/BATTLE_PASS", Letters.Title).Fill(new Padding(130f, 50f, 130f, 18f))),
            Progress(view).Along(Edge.Top, 150f, 386f, 56f),
            TrackColumn(BattlePassTrack.Free, out _, out _),
            TrackColumn(BattlePassTrack.Plus, out view._plusPurchaseButton, out view._plusHeaderToggle),
            TrackColumn(BattlePassTrack.Elite, out view._elitePurchaseButton, out view._eliteHeaderToggle),
            Element("Ladder").Fill(new Padding(0f, FootHeight, 0f, ColumnTop + HeaderHeight)).CatchesPointer().With<RectMask>().Holds(
                Element("Levels").Along(Edge.Top, 0f).As(out var levels))
                .With<ScrollView>(scroll => (scroll.Content, scroll.Vertical) = (levels, true))
                .With(out view._scroller),
            Element("Foot").Along(Edge.Bottom, FootHeight).On("ui/footer-plain").Holds(
                RoundButton("icons/arrow-left").At(Alignment.Left, 160f, 172f, 48f, -10f).With<BackKeyButton>().Gives(out view._backButton),
                ClaimButton("Common/CLAIM_ALL", "icons/gift").At(Alignment.Center, 820f, 170f, 0f, -10f).Gives(out view._claimAllButton)));
    }

    private static RectTransform Progress(BattlePassView view) =>
        Row(
            Icon("ui/pass-level-on", 150f).Holds(Text(size: Letters.Heading).Fill(24f).Gives(out view._progressLevelText)),
            Column(
                Text(size: Letters.Label).Tall(46f).Gives(out view._levelText),
                Bar("gold", out view._progressFill).Holds(Text(size: Letters.Label).Fill().Gives(out view._progressText))).Spaced(4f),
            RoundButton("icons/info", 130f).Gives(out view._infoButton));

    /// <summary>A track from its name down to the foot. Tracks that can be taken have a button for that, until they are.</summary>
    private static RectTransform TrackColumn(BattlePassTrack track, out UITextButtonView take, out ModeGameObjectToggle taken)
    {
        // The right margin is what remains of a width of 1440. For a left edge of 584 it is 1440 -
        // 584 - 412 = 444.
        var margin = new Padding(LeftOf(track), 0f, 1440f - LeftOf(track) - ColumnWidth, ColumnTop);
        var column = Element($"{track}Column").Fill(margin).On($"ui/pass-column-{track}").Holds(
            Element("Header").Along(Edge.Top, HeaderHeight, 0f, 16f).Holds(
                Row(Icon($"icons/pass-{track}", 92f), Text($"BattlePass/{track}", Letters.Heading)).Spaced(10f).Along(Edge.Top, 104f, 12f),
                Icon("icons/check").At(Alignment.Bottom, 110f, 110f, 0f, 22f).As(out var check).Off(),
                MainButton("Offers/TAKE").Along(Edge.Bottom, 124f, 14f, 14f).Gives(out take)))
        .Toggles(check, null).Gives(out taken);
        // Free has nothing to buy, so its button is hidden for good; the other two are shown or
        // hidden later by Render.
        take.Object.SetActive(track != BattlePassTrack.Free);
        // Mode true shows the check mark. Free starts with it, the others without.
        taken.SetActiveMode(track == BattlePassTrack.Free);
        return column;
    }
}
