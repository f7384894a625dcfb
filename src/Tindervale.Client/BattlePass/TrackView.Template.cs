/*
 * Builds the column of one battle pass offer: icons, title, a scrolling list of rewards and a buy
 * button. The view comes out of the first statement, so the second can put the rows and the button
 * into its fields.
 */
using Tindervale.Client.Interface;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using static Tindervale.Client.Interface.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.BattlePass;

public sealed partial class TrackView
{
    private const float Width = 332f;
    /// <summary>
    /// Used here only for the padding around the rewards, as 150 + 16 = 166.
    /// </summary>
    private const float HeaderHeight = 150f;

    private static readonly Color s_ink = Color.FromHex("#2A1A3A");

    public static RectTransform Build(BattlePassLongOfferTrack offer)
    {
        // The offer of both tracks gets two icons, a title of its own and the main button. Its
        // column is the Elite drawing, which serves every offer but Plus.
        var isBoth = offer == BattlePassLongOfferTrack.PlusAndElite;
        var track = Element(offer.ToString()).Sized(Width, 820f).On($"ui/pass-column-{(offer == BattlePassLongOfferTrack.Plus ? "Plus" : "Elite")}")
            .With(out TrackView view, v => v._offerTrack = offer);
        return track.Holds(
            Row(isBoth ? [Icon("icons/pass-Plus", 92f), Icon("icons/pass-Elite", 92f)] : [Icon($"icons/pass-{offer}", 92f)])
                .Spaced(0f).Along(Edge.Top, 96f, 8f),
            Text(isBoth ? "BattlePass/ALL_TRACKS" : $"BattlePass/{offer}", Letters.Counter).Along(Edge.Top, 60f, 96f, 12f),
            Element("Rewards").Fill(new Padding(10f, 160f, 10f, HeaderHeight + 16f)).CatchesPointer().With<RectMask>().Holds(
                Element("Rows").Along(Edge.Top, 0f).As(out var rows))
                .With<ScrollView>(scroll => (scroll.Content, scroll.Vertical) = (rows, true))
                .With(out view._rewardRows),
            Element("Hem").Along(Edge.Bottom, 7f, 0f, 3f).With<Image>(image => image.Color = s_ink),
            (isBoth ? MainButton("Offers/TAKE") : OtherButton("Offers/TAKE")).Along(Edge.Bottom, 136f, 14f, 12f).Gives(out view._buyButton));
    }
}
