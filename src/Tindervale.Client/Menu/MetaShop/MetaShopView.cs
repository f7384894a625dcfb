/*
 * Renders the shop's data onto shelves that the template has already built, and passes the presses
 * of cards, carousel and reroll button on as its own events. Render keeps the sections, then fills
 * the carousel, the fighters' shelf and each currency shelf; ItemsOf links a shelf to its items by
 * section id. The scroll methods share ScrollToAsync, which waits for the end of the frame, looks
 * up the target and brings it to the middle. During one tutorial step OnLateUpdate locks the
 * scrolling.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Menu.MetaShop;

/// <summary>The shop: offers on top, then one shelf below the other. It only shows the goods and raises events for presses.</summary>
public sealed partial class MetaShopView : BaseWindow
{
    public const string ShopTutorialId = "shop";

    private const string ShopSoftItemTutorialStepId = "soft_item_click";
    /// <summary>
    /// The template puts this id on a card and FindTutorialItem looks for it, so both must use this
    /// constant.
    /// </summary>
    private const string ShopTrainingTicketItemTutorialAnchorId = "shop_training_ticket_item";

    /// <summary>Stands for the cards of fighters where others name a currency.</summary>
    private const string WeaponCardId = "weapon_card";

    private Button settingsButton = null!;
    private ScrollView _scrollRect = null!;
    private MetaShopOfferCarouselView _offerCarousel = null!;
    private MetaShopWeaponSection _metaShopWeaponSection = null!;
    private RectTransform _firstPurchaseBonusSectionBanner = null!;

    /// <summary>The cards on each shelf. Those without an item are hidden.</summary>
    private readonly Dictionary<string, List<MetaShopProductView>> _productViewsBySection = new(StringComparer.Ordinal);
    /// <summary>
    /// Kept apart from the dictionary because these cards are filled from the weapon section of the
    /// data, not from Sections.
    /// </summary>
    private readonly List<MetaShopProductView> _weaponProductViews = [];

    /// <summary>
    /// Optional: without the service the scroll view is never held by the tutorial.
    /// </summary>
    [Inject(Optional = true)]
    private readonly IMenuTutorials? _metaTutorialService = null;

    /// <summary>
    /// Empty until the first Render, so a search before it finds no product.
    /// </summary>
    private IReadOnlyList<MetaShopSectionRenderData> _sections = [];

    public event Action? SettingsRequested;

    public event Action? GeneralPassPurchaseRequested;

    public event Action<string>? BattlePassOfferClicked;

    // Each is raised with the item's id.
    public event Action<string>? ItemFreeRequested;

    public event Action<string>? ItemAdsRewarded;

    public event Action<string>? ItemExchangeRequested;

    public event Action<string>? ItemFiatRequested;

    public event Action? WeaponTokenRerollRewarded;

    /// <param name="isPlacementAvailable">Whether there is an ad for a placement.</param>
    /// <param name="timeRemainingProvider">The time until the shop's next day.</param>
    public void Render(
        MetaShopScreenRenderData data, IRewardVisuals rewardVisuals, WeaponVisualCatalog weaponVisualCatalog,
        Func<string, bool> isPlacementAvailable, bool hasAdSkipTicket, string rerollPlacement, Func<TimeSpan> timeRemainingProvider)
    {
        // Must be set before the lines below, since the banner and ItemsOf read this field and not
        // the argument.
        _sections = data.Sections;
        _offerCarousel.Apply(data.OfferCarousel, data.GeneralPass, rewardVisuals);
        _metaShopWeaponSection.Apply(data.WeaponSection, weaponVisualCatalog, rerollPlacement, hasAdSkipTicket, timeRemainingProvider);
        // One item with an active bonus in any section is enough. The fighters' items are not part
        // of Sections and do not count.
        _firstPurchaseBonusSectionBanner.Object.SetActive(
            _sections.Any(static section => section.Items.Any(static item => item.IsFirstPurchaseBonusActive)));
        // Without a weapon section the empty list hides all the fighters' cards.
        ApplyProducts(_weaponProductViews, data.WeaponSection?.Items ?? []);
        foreach (var (sectionId, cards) in _productViewsBySection) ApplyProducts(cards, ItemsOf(sectionId));

        void ApplyProducts(List<MetaShopProductView> cards, IReadOnlyList<MetaShopItemPresentationData> items) =>
            MetaShopProductView.ApplyAll(cards, items, rewardVisuals, isPlacementAvailable, hasAdSkipTicket);
    }

    /// <summary>
    /// Starts the scroll without waiting and drops its result. The destroy token ends it together
    /// with the window.
    /// </summary>
    public void RequestScrollToCurrency(string currencyId) => ScrollToCurrencyAndConfirmVisibleAsync(currencyId, DestroyToken).Forget(this);

    /// <summary>Scrolls to the first product that gives the currency. Returns false if there is none.</summary>
    public Task<bool> ScrollToCurrencyAndConfirmVisibleAsync(string currencyId, CancellationToken cancellationToken) =>
        ScrollToAsync(() => FindProduct(currencyId), cancellationToken);

    /// <summary>Scrolls to the product that the shop's tutorial points at. Returns false if it is not shown.</summary>
    public Task<bool> ScrollToShopTutorialItemAndConfirmVisibleAsync(CancellationToken cancellationToken) =>
        ScrollToAsync(FindTutorialItem, cancellationToken);

    protected override void OnWake()
    {
        base.OnWake();
        settingsButton.Clicked += () => SettingsRequested?.Invoke();
        _offerCarousel.OfferClicked += HandleOfferClicked;
        _metaShopWeaponSection.RerollRewarded += () => WeaponTokenRerollRewarded?.Invoke();
        // The cards are made by the template and reused by each Render, so subscribing once here
        // is enough. A card added to a list after this point would not have its events passed on.
        foreach (var card in _productViewsBySection.Values.SelectMany(static cards => cards).Concat(_weaponProductViews))
        {
            // The lambda reads the event when the card raises it, so listeners that subscribe
            // after OnWake are heard as well.
            card.FreeRequested += id => ItemFreeRequested?.Invoke(id);
            card.AdsRewarded += id => ItemAdsRewarded?.Invoke(id);
            card.ExchangeRequested += id => ItemExchangeRequested?.Invoke(id);
            card.FiatRequested += id => ItemFiatRequested?.Invoke(id);
        }
    }

    protected override void OnLateUpdate()
    {
        // What the tutorial points at must not slip away.
        var isHeld = _metaTutorialService is { CurrentTutorialId: ShopTutorialId, CurrentStepId: ShopSoftItemTutorialStepId };
        // Scrolling should be on exactly when the view is not held, so differing values mean that
        // nothing has to change. Equal values mean a switch: held and still scrollable locks the
        // view, released and still locked frees it.
        if (_scrollRect.Vertical != isHeld) return;
        _scrollRect.StopMovement();
        _scrollRect.Vertical = !isHeld;
    }

    /// <summary>
    /// A section missing from the data gives an empty list, which hides the shelf's cards and lets
    /// a search pass over it.
    /// </summary>
    private IReadOnlyList<MetaShopItemPresentationData> ItemsOf(string sectionId) =>
        _sections.FirstOrDefault(section => section.SectionId == sectionId)?.Items ?? [];

    private RectTransform? FindProduct(string currencyId)
    {
        // There is no single card to aim at here, so the whole fighters' section is the target.
        if (currencyId == WeaponCardId) return (RectTransform)_metaShopWeaponSection.Transform;
        foreach (var (sectionId, cards) in _productViewsBySection)
        {
            var items = ItemsOf(sectionId);
            // Card i shows item i, so an index is useful only where both exist; items beyond the
            // last card have nothing to scroll to.
            for (var i = 0; i < Math.Min(cards.Count, items.Count); i++)
            {
                if (items[i].DisplayReward is { Kind: RewardKind.Currency } reward && reward.Id == currencyId)
                    return (RectTransform)cards[i].Transform;
            }
        }

        return null;
    }

    private RectTransform? FindTutorialItem()
    {
        var anchors = new List<TutorialAnchor>();
        // Anchors on hidden cards are found too. ScrollToAsync then refuses a target that is not
        // active and returns false.
        Object.FindAll(anchors, inactive: true);
        var anchor = anchors.Find(static anchor => anchor.AnchorId == ShopTrainingTicketItemTutorialAnchorId);
        return anchor?.Resolve(TutorialAnchorRolePoint.HolePoint);
    }

    private async Task<bool> ScrollToAsync(Func<RectTransform?> find, CancellationToken cancellationToken)
    {
        // What was rendered last must have found its place.
        await Frames.EndOfFrame(cancellationToken);
        // The window may have been destroyed during the wait, so that is checked before anything
        // is touched. The search runs only now, in order to see the latest render.
        if (!this.IsAlive() || find() is not { Object.ActiveInHierarchy: true } target) return false;
        var content = _scrollRect.Content!;
        var viewport = ((RectTransform)_scrollRect.Transform).Size.Y;
        // How far the content can move. At zero or less everything fits, so there is nothing to
        // scroll and nothing to divide by, and the result is still true.
        var spare = content.Size.Y - viewport;
        if (spare > 0f)
        {
            // The length of content that must lie above the viewport for the target's centre to be
            // in its middle. With content of 4000, a viewport of 1000 and a target 1200 below the
            // top, that is 1200 - 500 = 700.
            var above = content.Rect.MaxY - target.BoundsIn(content).Center.Y - 0.5f * viewport;
            _scrollRect.StopMovement();
            // Position 1 is the top and 0 the bottom, hence the subtraction: 700 of 3000 spare
            // gives about 0.77. Clamping keeps targets near either end from scrolling past it, so
            // one 300 below the top gives -200 and thus 1.
            _scrollRect.VerticalNormalizedPosition = 1f - Numbers.Clamp01(above / spare);
        }

        return true;
    }

    private void HandleOfferClicked(string offerId)
    {
        // The starter pack stands for the general pass and has an event without an id; the other
        // offers are passed on with theirs.
        if (offerId == MetaShopOfferCarouselView.StarterPackId) GeneralPassPurchaseRequested?.Invoke();
        else BattlePassOfferClicked?.Invoke(offerId);
    }
}
