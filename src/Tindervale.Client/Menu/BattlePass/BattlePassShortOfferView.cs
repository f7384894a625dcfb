/*
 * Builds and runs the popup for the second extra track: a poster and ribbon for the offered track,
 * a strip of its rewards, and buttons to take or refuse it. Render stores the merged rewards and
 * reloads the strip, which then calls back through IListSource for the count, the width and the
 * cells. Presses leave as events for the presenter, and a refusal also closes the window here.
 * OnWake has to run before Render, since it connects the list and measures a cell.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Rewards;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.BattlePass;

/// <param name="track">The track that the player still lacks.</param>
public sealed class BattlePassShortOfferWindowArgs(BattlePassTrack track) : IWindowArgs
{
    public BattlePassTrack Track { get; } = track;
}

/// <summary>Offers the second extra track to players who have the other one.</summary>
public sealed class BattlePassShortOfferView : BaseWindow, IListSource
{
    public static readonly Template<BattlePassShortOfferView> Template = new("BattlePassShortOfferView", () => Build().Object);

    /// <summary>
    /// Also the most that the list may grow to. If a cell measures 246, four rewards take 984 and
    /// stand centred, while five would need 1230 and are held at 1028, so they scroll.
    /// </summary>
    private const float StripWidth = 1028f;

    private readonly Template<BattlePassShortOfferRewardCellView> _rewardCellViewPrefab = BattlePassShortOfferRewardCellView.Template;

    private ModeGameObjectToggle _plusEliteToggle = null!;
    private UITextButtonView _buyButton = null!;
    private Button _noThanksButton = null!;
    private RecyclingList _itemScroller = null!;

    private readonly List<Reward> _rewards = [];
    private IRewardVisuals? _rewardVisualService;
    private float _rewardCellWidth;

    public event Action? BuyRequested;

    public event Action? NoThanksRequested;

    int IListSource.Count => _rewards.Count;

    /// <summary>Shows the track's rewards, merging equal ones and skipping those without a template.</summary>
    public void Render(bool isElite, IEnumerable<Reward> rewards, IRewardVisuals rewardVisualService)
    {
        // True shows the Elite poster and ribbon and hides those of Plus; false does the reverse.
        _plusEliteToggle.SetActiveMode(isElite);
        _rewardVisualService = rewardVisualService;
        _rewards.Clear();
        // Filtering here keeps Count in step with what can be drawn, so the strip has no gaps for
        // rewards without a template.
        _rewards.AddRange(RewardListUtility.Collapse(rewards).Where(reward => rewardVisualService.TryGetPrefab(reward, out _)));

        // A few rewards stand in the middle.
        ((RectTransform)_itemScroller.Transform).SetSize(Axis.Horizontal, MathF.Min(StripWidth, _rewardCellWidth * _rewards.Count));
        // Comes last because the reload reads the rewards and the visual service through the
        // IListSource members.
        _itemScroller.Reload();
    }

    float IListSource.SizeOf(int index) => _rewardCellWidth;

    Component IListSource.ViewFor(RecyclingList list, int index)
    {
        // The list may hand back a cell that showed another reward, so name and content are both
        // set anew.
        var cell = list.Take(_rewardCellViewPrefab);
        cell.Name = $"BattlePassShortOfferReward_{index}";
        cell.Render(_rewards[index], _rewardVisualService);
        return cell;
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Measured on the prototype, so a change to the cell template's width carries over to the
        // strip without a second constant.
        _rewardCellWidth = ((RectTransform)_rewardCellViewPrefab.Prototype.Transform).Size.X;
        _itemScroller.Source = this;
        _buyButton.Button.Clicked += HandleBuyClicked;
        _noThanksButton.Clicked += HandleNoThanksClicked;
    }

    /// <summary>
    /// Both variants are built and the toggle picks between them. Anything added for one track has
    /// to join the matching array at the end, or it will show for both.
    /// </summary>
    private static RectTransform Build() =>
        Popup("BattlePassShortOffer", out BattlePassShortOfferView view).With<BattlePassShortOfferPresenterBinding>().Holds(
            Offer(
                Element("Posters").Sized(1180f, 500f).Holds(
                    Poster("icons/pass-Elite", Palette.Pink, "fighters/Firefighter-4").Fill().As(out var elite),
                    Poster("icons/pass-Plus", Palette.Sky, "fighters/Mutant-2").Fill().As(out var plus)),
                OfferPanel(null, null,
                    PaperText("BattlePass/SHORT_OFFER_TEXT", Letters.Counter).Wrapped(),
                    Element("Rewards").Tall(270f).Holds(
                        Element("Strip").At(Alignment.Center, StripWidth, 270f).CatchesPointer().With<RectMask>().Holds(
                            Element("Items").Along(Edge.Left, 0f).As(out var items))
                            .With<ScrollView>(scroll => (scroll.Content, scroll.Horizontal) = (items, true))
                            .With(out view._itemScroller)),
                    MainButton("Offers/TAKE").Gives(out view._buyButton)).Holds(
                        Ribbon("BattlePass/Elite", "violet").As(out var eliteTitle),
                        Ribbon("BattlePass/Plus", "blue").As(out var plusTitle)),
                NoThanks(isAwaited: true).Gives(out view._noThanksButton)))
        .With(out view._plusEliteToggle, toggle => (toggle._enables, toggle._disables) = ([elite.Object, eliteTitle.Object], [plus.Object, plusTitle.Object]));

    private void HandleBuyClicked() => BuyRequested?.Invoke();

    private void HandleNoThanksClicked()
    {
        // Raised before closing, so the presenter records the refusal while the window is still
        // up. Closing because the offer is over does not pass through here and records none.
        NoThanksRequested?.Invoke();
        Close(WindowCloseReason.User);
    }
}
