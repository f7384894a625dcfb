/*
 * Lays out one column of the long offer: pass icons and title, a masked list of reward rows, and
 * the buy button. Build also hands the view its offer and scroll settings, which the rest of the
 * class uses to report purchases and to roll the rewards.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.BattlePass;

public sealed partial class TrackView
{
    private const float Width = 392f;
    private const float HeaderHeight = 184f;
    private const float FootHeight = 172f;

    // A list of two rows already loops, so room for more would show their rewards twice.
    private const int RowsInSight = 2;

    private static readonly Color s_ink = Color.FromHex("#2A1A3A");

    /// <summary>
    /// The settings object is kept by reference, so columns given the same instance share later
    /// changes to it.
    /// </summary>
    public static RectTransform Build(BattlePassLongOfferTrack offer, TrackAutoScroll autoScroll)
    {
        var isBoth = offer == BattlePassLongOfferTrack.PlusAndElite;
        // The height comes to 184 + 2 * 150 + 172 = 656, which leaves the list exactly two rows.
        // The offer's enum name is part of the sprite path, so renaming a member needs a matching
        // sprite.
        var track = Element(offer.ToString()).Sized(Width, HeaderHeight + RowsInSight * RewardRowHeight + FootHeight).On($"ui/pass-column-{offer}")
            .With(out TrackView view, v => (v._offerTrack, v._autoScroll) = (offer, autoScroll));
        return track.Holds(
            Row(isBoth ? [Icon("icons/pass-Plus", 92f), Icon("icons/pass-Elite", 92f)] : [Icon($"icons/pass-{offer}", 92f)])
                .Spaced(0f).Along(Edge.Top, 96f, 8f),
            Text(isBoth ? "BattlePass/ALL_TRACKS" : $"BattlePass/{offer}", Letters.Counter).Along(Edge.Top, 64f, 114f, 12f),
            Element("Rewards").Fill(new Padding(10f, FootHeight, 10f, HeaderHeight)).CatchesPointer().With<RectMask>().Holds(
                Element("Rows").Along(Edge.Top, 0f).As(out var rows))
                .With<ScrollView>(scroll => (scroll.Content, scroll.Vertical) = (rows, true))
                .With(out view._rewardRows),
            Element("Hem").Along(Edge.Bottom, 7f, 0f, 3f).With<Image>(image => image.Color = s_ink),
            (isBoth ? MainButton("Offers/TAKE") : OtherButton("Offers/TAKE")).Along(Edge.Bottom, 136f, 14f, 12f).Gives(out view._buyButton));
    }
}
