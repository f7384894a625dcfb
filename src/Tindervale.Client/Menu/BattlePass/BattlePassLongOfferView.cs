/*
 * Shows three offers side by side: Elite alone, both tracks, and Plus alone. The track views are
 * found on waking, and from then on Render gives each the reward list that matches its offer.
 * Scrolling is started and stopped from outside through PlayAutoScroll and StopAutoScroll.
 * Purchases and the refusal are raised as events, and only the refusal closes the window from
 * here.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>
/// What a buy button stands for. Unlike BattlePassTrack it has a value for both tracks together, so
/// the two enums are not interchangeable.
/// </summary>
public enum BattlePassLongOfferTrack
{
    Elite = 0,
    PlusAndElite = 1,
    Plus = 2,
}

/// <summary>Offers both extra tracks, together or one alone.</summary>
public sealed class BattlePassLongOfferView : BaseWindow
{
    public static readonly Template<BattlePassLongOfferView> Template = new("BattlePassLongOfferView", () => Build().Object);

    // Wider than others: nine rewards stand side by side.
    private const float PanelWidth = 1356f;

    /// <summary>
    /// Filled in OnWake. Before that it is empty, and Render and the scroll methods would do
    /// nothing.
    /// </summary>
    private readonly List<TrackView> _trackViews = [];
    private Button _noThanksButton = null!;

    public event Action<BattlePassLongOfferTrack>? TrackPurchaseRequested;

    public event Action? NoThanksRequested;

    public void Render(
        IReadOnlyList<Reward> plusRewards, IReadOnlyList<Reward> eliteRewards, IReadOnlyList<Reward> plusEliteRewards, IRewardVisuals rewardVisualService)
    {
        foreach (var track in _trackViews)
        {
            // Matches by the offer each view carries, not by its position, so the columns can be
            // reordered in Build. An offer added to the enum without a case here throws.
            var rewards = track.OfferTrack switch
            {
                BattlePassLongOfferTrack.Elite => eliteRewards,
                BattlePassLongOfferTrack.PlusAndElite => plusEliteRewards,
                BattlePassLongOfferTrack.Plus => plusRewards,
                var unknown => throw new ArgumentOutOfRangeException(nameof(track), unknown, null),
            };
            track.Render(rewards, rewardVisualService);
        }
    }

    public void PlayAutoScroll()
    {
        foreach (var track in _trackViews) track.PlayAutoScroll();
    }

    public void StopAutoScroll()
    {
        foreach (var track in _trackViews) track.StopAutoScroll();
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Inactive views are included, so a column that is switched off still gets its rewards and
        // its handler. The search must come before the loop that subscribes.
        Object.FindAll(_trackViews, inactive: true);
        foreach (var track in _trackViews) track.BuyRequested += HandleBuyRequested;
        _noThanksButton.Clicked += HandleNoThanksClicked;
    }

    private static RectTransform Build()
    {
        // Read once per build and shared by the three columns, so they scroll with the same
        // settings.
        var autoScroll = ContentJson.Read<TrackAutoScroll>("data/battle-pass-offer-scroll.json");
        return Popup("BattlePassLongOffer", out BattlePassLongOfferView view).With<BattlePassLongOfferPresenterBinding>().Holds(
            Offer(
                Poster("icons/pass", Palette.Gold, "fighters/Mutant-2", "fighters/Firefighter-4"),
                OfferPanel("BattlePass/LONG_OFFER_TITLE", "gold",
                    PaperText("BattlePass/LONG_OFFER_TEXT", Letters.Counter).Wrapped(),
                    Row(
                        TrackView.Build(BattlePassLongOfferTrack.Elite, autoScroll),
                        TrackView.Build(BattlePassLongOfferTrack.PlusAndElite, autoScroll),
                        TrackView.Build(BattlePassLongOfferTrack.Plus, autoScroll)).Spaced(14f)),
                NoThanks(isAwaited: true).Gives(out view._noThanksButton)).Wide(PanelWidth));
    }

    private void HandleBuyRequested(BattlePassLongOfferTrack track) => TrackPurchaseRequested?.Invoke(track);

    /// <summary>
    /// The event goes out before the window closes, so its subscriber runs while the window is
    /// still open.
    /// </summary>
    private void HandleNoThanksClicked()
    {
        NoThanksRequested?.Invoke();
        Close(WindowCloseReason.User);
    }
}
