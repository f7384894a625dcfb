/*
 * Shows one shop item on a reusable card and turns presses into events that carry the item's id.
 * ApplyAll deals items out to a row of cards, and Apply refreshes one card: reward, ad button,
 * price, then the parts that depend on the claim mode. OnWake must run before an item is applied,
 * since it records the default look and fills the glow sprites that ShowMode looks up. Clicks on
 * the card and on its buttons end in the same handlers, which raise nothing while the card has no
 * item.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Client.Menu.MetaShop;

/// <summary>
/// The card of one product: what it gives, and the one way in which it can be had now. A click anywhere on the card is as
/// good as one on its button.
/// </summary>
public sealed partial class MetaShopProductView : SceneComponentBase, IPointerClick
{
    private RewardSlot _rewardSlot = null!;
    private Image _backImage = null!;
    private Image _glowImage = null!;
    private SceneObject _greenMarker = null!;
    private SceneObject _firstPurchaseBonusBadge = null!;
    private SceneObject _firstPurchaseBonusSaleBadge = null!;
    private TextLabel _firstPurchaseBonusBaseAmountText = null!;
    private SceneObject _freeButtonContainer = null!;
    private Button _freeButton = null!;
    private SceneObject _adsButtonContainer = null!;
    private AdsButton _adsButton = null!;
    private TextLabel _adsRemainCountText = null!;
    private SceneObject _exchangeButtonContainer = null!;
    private RewardSlot _rewardSlotExchangeButton = null!;
    private SceneObject _fiatButtonContainer = null!;
    private Button _fiatButton = null!;
    private SceneObject _usedUpContainer = null!;

    /// <summary>Gives the whole card its sound and motion; what a click does is decided here.</summary>
    private Button _cardButton = null!;

    /// <summary>
    /// Filled by the template for each claim mode; OnWake adds the current back sprite for a mode
    /// that has no entry.
    /// </summary>
    private Dictionary<MetaShopClaimMode, Sprite?> _backsByMode = [];
    /// <summary>
    /// Filled only in OnWake, where each mode gets the sprite that the glow image has at that
    /// moment.
    /// </summary>
    private readonly Dictionary<MetaShopClaimMode, Sprite?> _glowsByMode = [];
    private Vector2 _firstPurchaseBonusCurrentAmountPosition;
    private float _firstPurchaseBonusCurrentAmountFontSize = 130f;
    private ModeGameObjectToggle _sellingModeGameObjectToggle = null!;
    private readonly Color _boughtTextColor = Color.FromHex("#DAD2DA");
    private readonly Color _enoughColor = Color.White;
    /// <summary>
    /// White, like the colour for an affordable price, until the template sets another one.
    /// </summary>
    private Color _notEnoughColor = Color.White;

    /// <summary>
    /// The amount's look before any item changed it, read in OnWake. ShowReward and Apply return to
    /// it when a card goes from a bonus or sold item to a plain one.
    /// </summary>
    private Vector2 _defaultRewardAmountPosition;
    private float _defaultRewardAmountFontSize;
    private Color _availableTextColor;

    public event Action<string>? FreeRequested;

    /// <summary>Raised with the item's id after its ad was watched or paid for with a ticket.</summary>
    public event Action<string>? AdsRewarded;

    public event Action<string>? ExchangeRequested;

    public event Action<string>? FiatRequested;

    public string CurrentItemId { get; private set; } = "";

    public MetaShopClaimMode CurrentClaimMode { get; private set; }

    /// <summary>
    /// Also true for a shown item that needs no ad when it comes through ApplyAll, so it says
    /// something about ads only together with CurrentClaimMode.
    /// </summary>
    public bool IsAdsAvailable { get; private set; }

    private TextLabel AmountText => _rewardSlot.CountText;

    /// <summary>Shows the items in their order; cards beyond the last item are hidden.</summary>
    public static void ApplyAll(
        IReadOnlyList<MetaShopProductView> cards, IReadOnlyList<MetaShopItemPresentationData> items, IRewardVisuals rewardVisuals,
        Func<string, bool> isPlacementAvailable, bool hasAdSkipTicket)
    {
        // The loop runs over the cards, not the items: with 3 cards and 2 items the third card
        // gets null and hides, and with 5 items the last two are not shown.
        for (var i = 0; i < cards.Count; i++)
        {
            var item = i < items.Count ? items[i] : null;
            // The availability check is called only for items claimed by ad; an empty place or
            // another mode counts as available without asking.
            var isAdAvailable = item is not { ClaimMode: MetaShopClaimMode.Ads } || isPlacementAvailable(item.RewardedAdPlacementId);
            cards[i].Apply(item, rewardVisuals, isAdAvailable, hasAdSkipTicket);
        }
    }

    /// <summary>Shows the item, or hides the card if it is null.</summary>
    public void Apply(MetaShopItemPresentationData? item, IRewardVisuals? rewardVisuals, bool isAdsAvailable, bool hasAdSkipTicket)
    {
        // Without an item the id becomes empty and the mode None, so neither a click nor a late ad
        // result can raise an event for the item shown before.
        Object.SetActive(item is not null);
        CurrentItemId = item?.ItemId ?? "";
        CurrentClaimMode = item?.ClaimMode ?? MetaShopClaimMode.None;
        IsAdsAvailable = item is not null && isAdsAvailable;
        if (item is not null)
        {
            ShowReward(item, rewardVisuals);
            _adsButton.SetPlacement(MetaShopRewardedAdPlacementResolver.ResolveRewardedPlacement(item.RewardedAdPlacementId));
            _adsButton.SetTicketMode(hasAdSkipTicket);
            // With 2 claims left of 5 this reads "2/5". A negative limit is shown as 0.
            _adsRemainCountText.Text = FormattableString.Invariant($"{item.AdsRemainingClaims}/{Math.Max(0, item.AdClaimLimit)}");
            // Has to run before ShowMode. SetReward makes the price button interactable only if
            // the exchange is available, and ShowMode then sets it by the wider rule of
            // IsExchangePossible.
            ShowExchangeCost(item, rewardVisuals);
            ShowMode(item);
        }

        // Runs for an empty card too, which counts as not sold, so the sold mark and text colour
        // do not linger until the next item.
        var isSold = item is { IsSold: true };
        _sellingModeGameObjectToggle.SetActiveMode(isSold);
        AmountText.Color = isSold ? _boughtTextColor : _availableTextColor;
    }

    /// <summary>
    /// Sends a click on the card to the handler of the current mode. Free, Exchange and Fiat first
    /// check their button's Interactable flag; if it is off, no case matches and nothing happens.
    /// Ads goes through the ad button's own Click, since the event must wait for the reward. None
    /// has no case.
    /// </summary>
    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        switch (CurrentClaimMode)
        {
            case MetaShopClaimMode.Free when _freeButton.Interactable:
                HandleFreeClicked();
                break;
            case MetaShopClaimMode.Ads:
                _adsButton.Click();
                break;
            case MetaShopClaimMode.Exchange when _rewardSlotExchangeButton.Button.Interactable:
                HandleExchangeClicked();
                break;
            case MetaShopClaimMode.Fiat when _fiatButton.Interactable:
                HandleFiatClicked();
                break;
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        // TryAdd keeps the entries the template made and fills only the gaps. Afterwards both
        // dictionaries have a key for each mode, which the plain indexers in ShowMode depend on.
        foreach (var mode in Enum.GetValues<MetaShopClaimMode>())
        {
            _backsByMode.TryAdd(mode, _backImage.Sprite);
            _glowsByMode.TryAdd(mode, _glowImage.Sprite);
        }

        // Must be read before the first ShowReward, or the enlarged bonus look could be taken for
        // the default.
        _defaultRewardAmountPosition = AmountText.Area.AnchoredPosition;
        _defaultRewardAmountFontSize = AmountText.FontSize;
        _availableTextColor = AmountText.Color;
        _freeButton.Clicked += HandleFreeClicked;
        // Listens for the reward, not the click, so AdsRewarded comes only after success, while
        // the other three events are raised on the press itself.
        _adsButton.RewardedSuccess += HandleAdsRewarded;
        _rewardSlotExchangeButton.Button.Clicked += HandleExchangeClicked;
        _fiatButton.Clicked += HandleFiatClicked;
    }

    private void ShowReward(MetaShopItemPresentationData item, IRewardVisuals? rewardVisuals)
    {
        _rewardSlot.SetReward(item.DisplayReward, rewardVisuals, isInteractable: false);
        // Null both without an active bonus and with a bonus that has no base reward. In the
        // second case the badges still show, but the amount keeps its default look and no
        // struck-out amount appears.
        var baseReward = item.IsFirstPurchaseBonusActive ? item.BaseDisplayReward : null;
        // Position and size are set on both branches because the same card shows different items
        // over time.
        AmountText.Area.AnchoredPosition = baseReward is null ? _defaultRewardAmountPosition : _firstPurchaseBonusCurrentAmountPosition;
        AmountText.FontSize = baseReward is null ? _defaultRewardAmountFontSize : _firstPurchaseBonusCurrentAmountFontSize;
        _firstPurchaseBonusBaseAmountText.Object.SetActive(baseReward is not null);
        _firstPurchaseBonusBaseAmountText.Text = baseReward is null ? "" : Amounts.Plain(baseReward.Amount);
    }

    private void ShowExchangeCost(MetaShopItemPresentationData item, IRewardVisuals? rewardVisuals)
    {
        var cost = item.ExchangeCost;
        _rewardSlotExchangeButton.SetReward(cost, rewardVisuals, item.IsExchangeAvailable);
        // A price of zero with a real id is still a price. Visibility, the text "0" and the sprite
        // are set by hand after SetReward, so the display does not depend on how SetReward treats
        // a zero amount.
        if (cost is { Amount: 0 } && !string.IsNullOrWhiteSpace(cost.Id))
        {
            _rewardSlotExchangeButton.SetVisible(true);
            _rewardSlotExchangeButton.CountText.Text = "0";
            _rewardSlotExchangeButton.RewardPreview.SetSprite(rewardVisuals?.GetSpriteOrNull(cost));
        }

        _rewardSlotExchangeButton.CountText.Color = item.IsExchangeAvailable ? _enoughColor : _notEnoughColor;
    }

    private void ShowMode(MetaShopItemPresentationData item)
    {
        // Throws if the mode has no entry, which is why OnWake has to cover the whole enum.
        _backImage.Sprite = _backsByMode[item.ClaimMode];
        _glowImage.Sprite = _glowsByMode[item.ClaimMode];
        var isFree = item.ClaimMode == MetaShopClaimMode.Free;
        _greenMarker.SetActive(isFree && item.IsInteractable);
        _firstPurchaseBonusBadge.SetActive(item.IsFirstPurchaseBonusActive);
        _firstPurchaseBonusSaleBadge.SetActive(item.IsFirstPurchaseBonusActive);

        _freeButtonContainer.SetActive(isFree);
        _adsButtonContainer.SetActive(item.ClaimMode == MetaShopClaimMode.Ads);
        _adsRemainCountText.Object.SetActive(item.ClaimMode == MetaShopClaimMode.Ads);
        _exchangeButtonContainer.SetActive(item.ClaimMode == MetaShopClaimMode.Exchange);
        _fiatButtonContainer.SetActive(item.ClaimMode == MetaShopClaimMode.Fiat);
        // Mode None has two looks: a sold item gets the sold mark through the toggle in Apply, and
        // an unsold one gets this note instead.
        _usedUpContainer.SetActive(item is { ClaimMode: MetaShopClaimMode.None, IsSold: false });

        // Concerns only the card's sound and motion. A free item that is not interactable still
        // leaves this on, and OnPointerClick stops the claim by checking the inner button.
        _cardButton.Interactable = item.ClaimMode != MetaShopClaimMode.None;
        _freeButton.Interactable = isFree && item.IsInteractable;
        _fiatButton.Interactable = item is { ClaimMode: MetaShopClaimMode.Fiat, IsInteractable: true };

        // Also when the player cannot pay: the shop then shows where to get what he lacks.
        _rewardSlotExchangeButton.SetInteractable(IsExchangePossible(item));
    }

    /// <summary>
    /// Asks whether there is a price at all, not whether the player can pay it. A cost of 0 with an
    /// id passes; a missing cost, a negative amount or a blank id does not.
    /// </summary>
    private static bool IsExchangePossible(MetaShopItemPresentationData item) =>
        item is { ClaimMode: MetaShopClaimMode.Exchange, ExchangeCost: { Amount: >= 0 } cost } && !string.IsNullOrWhiteSpace(cost.Id);

    private void HandleFreeClicked() => Raise(FreeRequested);

    private void HandleAdsRewarded() => Raise(AdsRewarded);

    private void HandleExchangeClicked() => Raise(ExchangeRequested);

    private void HandleFiatClicked() => Raise(FiatRequested);

    private void Raise(Action<string>? request)
    {
        // The id is empty while the card shows no item, so the request is dropped then.
        if (!string.IsNullOrWhiteSpace(CurrentItemId)) request?.Invoke(CurrentItemId);
    }
}
