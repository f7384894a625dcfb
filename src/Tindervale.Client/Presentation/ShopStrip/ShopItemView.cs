using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Backpack.Fighters;
using Tindervale.Client.Presentation.Backpack.Mastery;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.ShopStrip;

/// <summary>A card in the strip: a weapon with its shape, its tier and its price. It is made anew whenever the offers change.</summary>
public sealed partial class ShopItemView : SceneComponentBase
{
    private const string RewardedPriceText = "RV";

    // A stored weapon hops when the battle would sell it.
    private const float BounceScale = 1.12f;
    private const float BounceSeconds = 0.16f;

    private const float ArrivalScale = 0.6f;
    private const float ArrivalSeconds = 0.22f;

    // A card gives way to the finger like a button.
    private const float PressedScale = 0.94f;
    private const float PressSeconds = 0.08f;

    public SceneObject root = null!;
    public RectTransform rectTransform = null!;

    /// <summary>Holds the weapon's picture, and is empty while the weapon is dragged.</summary>
    public RectTransform visualRoot = null!;

    public TextLabel priceText = null!;
    public TextLabel levelText = null!;
    public AdsButton adsButton = null!;
    public TextLabel? titleText;
    public SceneObject? priceRoot;
    public SceneObject? newMarker;
    public SceneObject? rewardedMarker;

    /// <summary>The card itself, whose rim tells how rare the weapon is.</summary>
    public Image? card;

    public Color affordablePriceColor = Color.White;
    public Color insufficientPriceColor = new(0.9f, 0.25f, 0.25f);

    private static readonly Color s_discountedPriceColor = new(0f, 1f, 0f);

    private SceneObject? _visualInstance;
    private ShopItemCallbacks _callbacks = new();
    private int _index;
    private int _weaponLevel;
    private bool _isVisualHidden;

    /// <summary>The weapon is the player's: he has taken it out of the backpack.</summary>
    public bool IsStoredItem { get; set; }

    public string OfferId { get; set; } = "";

    public string WeaponId { get; private set; } = "";

    public RectTransform RectTransform => rectTransform;

    /// <summary>The shape that the card shows, if it can.</summary>
    public ShapeLayoutData? CurrentShape { get; private set; }

    /// <summary>Puts a new card into its row and resets it. Call once, before <see cref="SetData"/>.</summary>
    /// <param name="parent">The row of cards.</param>
    /// <param name="scrollRect">What scrolls the row, if anything does.</param>
    public void Initialize(Transform parent, ScrollView? scrollRect)
    {
        Transform.SetParent(parent);
        Object.Name = nameof(ShopItemView);
        _scrollRect = scrollRect;
        _isVisualHidden = false;
        ResetGesture();
        CachePreviewCells();
        ClearPreview();
        ClearVisual();
    }

    /// <param name="alignToLeft">Counts the place from the row's left end instead of its middle.</param>
    /// <param name="size">The card's size.</param>
    /// <param name="anchoredPosition">The position of the card's left end, or of its middle.</param>
    public void SetLayout(Vector2 size, Vector2 anchoredPosition, bool alignToLeft)
    {
        var anchor = new Vector2(alignToLeft ? 0f : 0.5f, 0.5f);
        RectTransform.AnchorMin = RectTransform.AnchorMax = RectTransform.Pivot = anchor;
        RectTransform.ExtraSize = size;
        RectTransform.AnchoredPosition = anchoredPosition;
    }

    /// <param name="index">The card's place in the strip.</param>
    /// <param name="offer">What it offers.</param>
    /// <param name="canAfford">Whether the player has the price.</param>
    /// <param name="hasAdSkipTicket">Whether he can spend a ticket instead of watching an ad.</param>
    /// <param name="callbacks">Called for drags, taps and ads of this card.</param>
    public void SetData(int index, ShopOfferData offer, bool canAfford, bool hasAdSkipTicket, ShopItemCallbacks callbacks)
    {
        (_index, _callbacks) = (index, callbacks);
        (OfferId, WeaponId, _weaponLevel) = (offer.offerId, offer.weaponId, offer.level);
        IsStoredItem = offer.isStoredFromBackpack;
        ResetGesture();
        _canStartItemDrag = offer.isStoredFromBackpack || offer.isRewardedAdOffer || canAfford;
        root.SetActive(true);
        RestoreVisualAfterFailedDrag();
        ShowPrice(offer, canAfford);
        levelText.Text = GameLocalization.WithParameters(GameLocalization.GetText(LocalizationKeys.Common.LVL_0), offer.level);
        levelText.Color = ColorOf(offer.level);
        levelText.Object.SetActive(!offer.isRewardedAdOffer);
        newMarker!.SetActive(!offer.showedNewMarker);
        rewardedMarker?.SetActive(offer.isRewardedAdOffer);
        BindAdsButton(offer, hasAdSkipTicket);
    }

    public void SetAdSkipTicketAvailable(bool hasAdSkipTicket) => adsButton.SetTicketMode(hasAdSkipTicket);

    /// <summary>Replaces the weapon's picture. Without a template the card shows only the title.</summary>
    public void SetWeaponVisual(Template? template, WeaponVisualConfig? visualConfig, string? title, int level, int metaLevel)
    {
        ClearVisual();
        if (titleText is not null) titleText.Text = title;
        if (card is not null && visualConfig is not null) card.Sprite = SpriteStore.Find($"ui/shop-card-{visualConfig.PopupRarity}");
        if (!template.IsAlive()) return;
        _visualInstance = Templates.Create(template, visualRoot);
        _visualInstance.Transform.LocalPosition = Vector3.Zero;
        _visualInstance.Find<ShopItemVisualTierView>(inactive: true)?.SetTierIcon(
            visualConfig, level >= BackpackItemData.HighestTier, WeaponMasteryLook.IsRedDamageFlag(visualConfig?.weaponId, metaLevel));
        level = Math.Clamp(level, 1, BackpackItemData.HighestTier);
        _visualInstance.Find<WeaponLevelVisualSet>()?.ShowLevel(level);
        _visualInstance.Find<WeaponLevelImageSet>()?.ShowLevel(level);
    }

    /// <summary>Plays the pop-in of a newly dealt card after the delay.</summary>
    public void PlayArrival(float delay)
    {
        var face = root.Transform;
        face.LocalScale = new Vector2(ArrivalScale);
        new Sequence().Wait(delay).Append(Tween.Scale(face, 1f, ArrivalSeconds).Ease(Ease.OutBack)).Unscaled().Target(face).Link(Object);
    }

    public void HideVisualForDrag() => SetVisualHidden(true);

    public void RestoreVisualAfterFailedDrag() => SetVisualHidden(false);

    public void PlayStoredItemBounce()
    {
        Tween.KillAll(visualRoot);
        visualRoot.LocalScale = Vector2.One;
        Tween.Scale(visualRoot, BounceScale, BounceSeconds).Loops(2, backAndForth: true).Link(Object);
    }

    /// <summary>Hides the card of a sold weapon, so that coins can fly from its place.</summary>
    public void HideForSoldFlight()
    {
        Tween.KillAll(visualRoot);
        root.SetActive(false);
    }

    public bool TryGetWorldCenter(out Vector3 worldPoint)
    {
        worldPoint = RectTransform.WorldCenter;
        return true;
    }

    /// <summary>Where a hint may show the player to take hold of the weapon.</summary>
    public bool TryGetDragStartWorldPoint(out Vector3 worldPoint)
    {
        var area = previewCellsRoot.Rect;
        worldPoint = previewCellsRoot.ToWorld(new Vector3(area.Min + MiddleOfShape / PreviewGridSize * area.Size, 0f));
        return true;
    }

    protected override void OnWake()
    {
        base.OnWake();
        ValidatePreviewCellCount();
    }

    protected override void OnDisable()
    {
        if (adsButton.IsAlive()) adsButton.RewardedSuccess -= HandleRewardedPurchaseSucceeded;
        AbandonGesture();
    }

    private void ShowPrice(ShopOfferData offer, bool canAfford)
    {
        priceText.Text = offer.isRewardedAdOffer ? RewardedPriceText : Amounts.Plain(Math.Max(0, offer.price));
        priceText.Color = !canAfford ? insufficientPriceColor : offer.isMasteryDiscounted ? s_discountedPriceColor : affordablePriceColor;
        if (priceRoot is null) priceText.Object.SetActive(!offer.isStoredFromBackpack);
        else priceRoot.SetActive(!offer.isStoredFromBackpack && (!offer.isRewardedAdOffer || rewardedMarker is null));
    }

    private void BindAdsButton(ShopOfferData offer, bool hasAdSkipTicket)
    {
        adsButton.RewardedSuccess -= HandleRewardedPurchaseSucceeded;
        adsButton.SetRewardedRequestHandler(null);
        if (offer.isRewardedAdOffer)
        {
            adsButton.Initialize(offer.rewardedAdPlacement);
            adsButton.SetTicketMode(hasAdSkipTicket);
            if (_callbacks.OnRewardedAdRequested is null) adsButton.RewardedSuccess += HandleRewardedPurchaseSucceeded;
            else adsButton.SetRewardedRequestHandler(HandleRewardedAdRequested);
        }

        adsButton.Object.SetActive(offer.isRewardedAdOffer);
    }

    private void HandleRewardedPurchaseSucceeded() => _callbacks.OnRewardedPurchaseSucceeded?.Invoke(_index);

    private void HandleRewardedAdRequested(Action<bool>? onClosed)
    {
        if (_callbacks.OnRewardedAdRequested is { } request) request(_index, onClosed);
        else onClosed?.Invoke(false);
    }

    private void ShowPressed(bool isPressed)
    {
        var face = root.Transform;
        Tween.KillAll(face);
        Tween.Scale(face, isPressed ? PressedScale : 1f, PressSeconds).Unscaled().Link(Object);
    }

    private void SetVisualHidden(bool isHidden)
    {
        if (_isVisualHidden == isHidden) return;
        _isVisualHidden = isHidden;
        visualRoot.Object.SetActive(!isHidden);
    }

    private void ClearVisual()
    {
        Lifetime.Destroy(_visualInstance);
        _visualInstance = null;
    }
}
