/*
 * Runs the offer carousel: Apply rebuilds the cards when the data differs, OnUpdate moves on when
 * the wait is over, and the drag handlers let the player push. Both kinds of movement go through
 * AnimateToPage, which keeps one tween at a time and starts the wait again on arrival. Positions
 * are the scroll view's normalised values from 0 to 1, measured from the laid-out cards by
 * GetPagePosition. _page is the card that is shown or headed for, as an index into _cards.
 */
using System.Numerics;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.MetaShop;

namespace Tindervale.Client.Menu.MetaShop;

/// <summary>
/// Wide cards side by side. They pass by themselves, to the last one and back; the player can also push them on, one at a
/// time. All of it in real time.
/// </summary>
public sealed partial class MetaShopOfferCarouselView : Component, IBeginDrag, IDrag, IEndDrag, IWheel
{
    public const string StarterPackId = "starter_pack";
    public const string MutantId = "mutant";
    public const string FirefighterId = "firefighter";

    private const float AutoAdvanceDelay = 4f;
    private const float AutoAdvanceDuration = 0.55f;
    private const float SnapDuration = 0.4f;

    /// <summary>The share of the way to the next card that counts as a push.</summary>
    private const float SwipeThresholdInPages = 0.12f;

    /// <summary>On the carousel's own object, so that both receive the drag events.</summary>
    private ScrollView _scrollRect = null!;
    private RectTransform _content = null!;
    private Template<MetaShopOfferCardView> _starterPackCard = null!;
    private Template<MetaShopOfferCardView> _mutantCard = null!;
    private Template<MetaShopOfferCardView> _firefighterCard = null!;

    private readonly List<MetaShopOfferCardView> _cards = [];
    private MetaShopOfferCarouselData? _shown;
    private int _page;
    private int _dragStartPage;
    private int _autoDirection = 1;
    private bool _isDragging;
    private double _nextAutoAdvance;
    private Tween? _transition;

    /// <summary>Takes over a drag that goes up or down.</summary>
    private ScrollView? _pageScroll;
    private bool _isPageDragged;

    public event Action<string>? OfferClicked;

    /// <summary>Shows the cards, or hides the carousel if there are none. An unchanged set keeps its position.</summary>
    public void Apply(MetaShopOfferCarouselData? data, MetaShopGeneralPassPresentationData? generalPass, IRewardVisuals rewardVisuals)
    {
        Object.SetActive(data is { IsEmpty: false });
        if (data != _shown) Rebuild(data);
        // The pass can change while the set of cards stays the same, so its card is refreshed on
        // every call. Cards without a pass view are skipped.
        foreach (var card in _cards) card.Object.Get<GeneralPassView>()?.Apply(generalPass, rewardVisuals);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        // The direction is settled once, at the start: 30 across and 80 up goes to the page's
        // list, while a tie stays with the carousel.
        _isPageDragged = MathF.Abs(e.Position.Y - e.PressPosition.Y) > MathF.Abs(e.Position.X - e.PressPosition.X) && _pageScroll.IsAlive();
        _scrollRect.Enabled = !_isPageDragged;
        if (_isPageDragged) _pageScroll!.OnBeginDrag(e);
        _isDragging = true;
        StopMovement();
        _page = _dragStartPage = ResolveNearestPage();
    }

    public void OnDrag(PointerEvent e)
    {
        if (_isPageDragged) _pageScroll!.OnDrag(e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (_isPageDragged) _pageScroll!.OnEndDrag(e);
        _scrollRect.Enabled = true;
        _isDragging = _isPageDragged = false;
        RestartWait();
        if (_cards.Count < 2) return;
        var way = _scrollRect.HorizontalNormalizedPosition - GetPagePosition(_dragStartPage);
        // The cards' positions span 0 to 1, so one step is about 1 / (count - 1). With three cards
        // the threshold is 0.12 / 2 = 0.06: a way of 0.07 moves one card on, 0.05 goes back.
        var isPush = MathF.Abs(way) >= SwipeThresholdInPages / (_cards.Count - 1);
        AnimateToPage(_dragStartPage + (isPush ? Math.Sign(way) : 0), SnapDuration);
    }

    /// <summary>Passes the mouse wheel on to the shop's vertical list.</summary>
    public void OnWheel(PointerEvent e, Vector2 steps) => _pageScroll?.OnWheel(e, steps);

    /// <summary>
    /// The search starts at the parent because this object has a scroll view of its own, which is
    /// not the one wanted.
    /// </summary>
    protected override void OnStart() => _pageScroll = Transform.Parent?.Object.FindUp<ScrollView>(inactive: true);

    protected override void OnEnable() => RestartWait();

    protected override void OnDisable()
    {
        // A drag may be cut off when the carousel is hidden. A flag left set would stop the
        // automatic advance, and the scroll view could stay disabled.
        _isDragging = _isPageDragged = false;
        _scrollRect.Enabled = true;
        StopMovement();
    }

    protected override void OnUpdate()
    {
        if (_cards.Count < 2 || _isDragging || _transition is { IsActive: true } || Time.Real < _nextAutoAdvance) return;
        // At either end the direction turns: from page 2 of three cards, 2 + 1 is out of range, so
        // the next page is 1.
        if (_page + _autoDirection < 0 || _page + _autoDirection >= _cards.Count) _autoDirection = -_autoDirection;
        AnimateToPage(_page + _autoDirection, AutoAdvanceDuration);
    }

    private void Rebuild(MetaShopOfferCarouselData? data)
    {
        _shown = data;
        StopMovement();
        _cards.Clear();
        Lifetime.DestroyChildren(_content);
        if (data is null) return;
        if (data.ShowStarterPack) Add(_starterPackCard, StarterPackId, LocalizationKeys.Common.OFFER_GENERAL_PASS);
        if (data.ShowMutant) Add(_mutantCard, MutantId, LocalizationKeys.Common.BATTLE_PASS);
        if (data.ShowFirefighter) Add(_firefighterCard, FirefighterId, LocalizationKeys.Common.BATTLE_PASS);
        (_page, _autoDirection) = (0, 1);
        _scrollRect.HorizontalNormalizedPosition = GetPagePosition(_page);
        RestartWait();
    }

    private void Add(Template<MetaShopOfferCardView> template, string id, LocalizationTerm title)
    {
        var card = Templates.Create(template, _content);
        card.Configure(id, title);
        card.Clicked += HandleCardClicked;
        _cards.Add(card);
    }

    /// <summary>The position at which the card stands in the middle.</summary>
    private float GetPagePosition(int page)
    {
        // Cards created in this frame cannot be measured until the layout has run.
        Layout.RebuildNow(_content);
        var viewport = ((RectTransform)Transform).Size.X;
        var spare = _content.Size.X - viewport;
        if (_cards.Count < 2 || spare <= 0f) return 0f;
        var card = ((RectTransform)_cards[page].Transform).BoundsIn(_content);
        // Centres the card: with content 4040 wide, a viewport of 2040 and a card centre 2020 from
        // the left edge, (2020 - 1020) / 2000 = 0.5. The clamp keeps the outer cards within the
        // strip's ends.
        return Numbers.Clamp01((card.Center.X - _content.Rect.X - 0.5f * viewport) / spare);
    }

    private int ResolveNearestPage()
    {
        var nearest = 0;
        for (var i = 1; i < _cards.Count; i++)
        {
            if (DistanceTo(i) < DistanceTo(nearest)) nearest = i;
        }

        return nearest;

        float DistanceTo(int page) => MathF.Abs(GetPagePosition(page) - _scrollRect.HorizontalNormalizedPosition);
    }

    private void AnimateToPage(int page, float seconds)
    {
        StopMovement();
        // Needs at least one card, as the upper bound would otherwise be -1 and Clamp would throw;
        // both callers leave first when there are fewer than two.
        _page = Math.Clamp(page, 0, _cards.Count - 1);
        _transition = Tween.Value(_scrollRect.HorizontalNormalizedPosition, GetPagePosition(_page), seconds, MoveTo)
            .Ease(Ease.SmoothStep).Unscaled().Link(this).OnComplete(RestartWait);
    }

    private void MoveTo(float position) => _scrollRect.HorizontalNormalizedPosition = position;

    private void StopMovement()
    {
        _transition?.Kill();
        _scrollRect.StopMovement();
    }

    private void RestartWait() => _nextAutoAdvance = Time.Real + AutoAdvanceDelay;

    private void HandleCardClicked(string offerId) => OfferClicked?.Invoke(offerId);
}
