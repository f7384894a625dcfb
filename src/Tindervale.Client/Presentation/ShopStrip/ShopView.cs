using System.Numerics;
using Autofac;
using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Backpack.Fighters;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Presentation.ShopStrip;

/// <summary>
/// The strip of offers between the waves. It holds no shop rules: it renders cards, reports their gestures through callbacks, and
/// is a drop target for weapons from the backpack.
/// </summary>
public sealed partial class ShopView : SceneComponentBase
{
    /// <summary>The id of the animation event raised when the strip is fully shown.</summary>
    private const int ShopShownAnimationCallbackId = 1;

    private const float SecondsBetweenArrivals = 0.06f;

    /// <summary>The row; it becomes as wide as its cards.</summary>
    public RectTransform itemsRoot = null!;

    public Template itemPrefab = null!;
    public BackpackTrashDropZone trashDropZone = null!;
    public AnimationEventRelay shopAnimationEventRelay = null!;

    /// <summary>Shown while a weapon is in hand that can be stored here.</summary>
    public SceneObject? storeDragHint;

    /// <summary>Scrolls the row; if null, the row is centred and never moves.</summary>
    public ScrollView? scrollRect;

    public Vector2 itemSize = new(180f, 120f);
    public Vector2 spacing = new(16f, 0f);

    [Inject] private readonly ILifetimeScope _objectResolver = null!;
    [Inject] private readonly WeaponVisualCatalog _weaponVisualCatalog = null!;

    private readonly List<ShopItemView> _items = [];

    /// <summary>The offers of the previous render, whose cards do not pop in again.</summary>
    private readonly HashSet<string> _knownOfferIds = new(StringComparer.Ordinal);

    private WeaponViewFactory _weaponViewFactory = null!;
    private WeaponVisualLookup _weaponVisuals = null!;
    private bool _hasAdSkipTicket;
    private bool _isShown = true;
    private TaskCompletionSource<bool>? _shownCompletionSource;

    public BackpackTrashDropZone TrashDropZone => trashDropZone;

    /// <summary>The part of the strip that is seen, where weapons can be dropped.</summary>
    private RectTransform Viewport => scrollRect?.Viewport ?? itemsRoot;

    /// <summary>Makes a card for each offer.</summary>
    /// <param name="selectedIndex">The offer whose weapon is in hand; -1 for none.</param>
    /// <param name="getWeaponMetaLevel">The level of a weapon in the player's collection.</param>
    /// <param name="currentCurrency">What the player can pay.</param>
    public void Render(
        IReadOnlyList<ShopOfferData?>? offers, int selectedIndex, ShopItemCallbacks callbacks,
        Func<string, WeaponDefinitionData?>? getWeaponDefinition, Func<string, int>? getWeaponMetaLevel, int currentCurrency)
    {
        Clear();
        var newcomers = 0;
        ShopItemView? putBack = null;
        for (var i = 0; i < offers?.Count; i++)
        {
            if (offers[i] is not { } offer) continue;
            var item = Templates.Create(itemPrefab, itemsRoot, _objectResolver).Get<ShopItemView>()!;
            _items.Add(item);
            item.Initialize(itemsRoot, scrollRect);
            item.SetData(i, offer, currentCurrency >= offer.price, _hasAdSkipTicket, callbacks);
            item.RenderShape(getWeaponDefinition?.Invoke(offer.weaponId)?.shape, offer.level, offer.weaponId);
            if (_weaponVisuals.TryGet(offer.weaponId, out _))
                _weaponViewFactory.ApplyShopVisual(item, offer.weaponId, offer.level, getWeaponMetaLevel?.Invoke(offer.weaponId) ?? 0);
            if (i == selectedIndex) item.HideVisualForDrag();
            if (_knownOfferIds.Contains(offer.offerId)) continue;
            item.PlayArrival(newcomers++ * SecondsBetweenArrivals);
            if (item.IsStoredItem) putBack = item;
        }

        _knownOfferIds.Clear();
        foreach (var item in _items) _knownOfferIds.Add(item.OfferId);

        RefreshCurrentItemLayouts();
        if (scrollRect is { Enabled: false }) Tween.KillAll(scrollRect);
        else if (putBack is not null) ScrollIntoView(putBack);
        PlayRewardedOfferIntroScrollIfNeeded(offers);
    }

    public void Clear()
    {
        for (var i = _items.Count - 1; i >= 0; i--)
        {
            if (_items[i].IsAlive()) Lifetime.Destroy(_items[i].Object);
        }

        _items.Clear();
        RefreshCurrentItemLayouts();
    }

    /// <summary>Lets the offers for an ad ask for a ticket instead.</summary>
    public void SetAdSkipTicketAvailable(bool hasAdSkipTicket)
    {
        _hasAdSkipTicket = hasAdSkipTicket;
        foreach (var item in _items) item.SetAdSkipTicketAvailable(hasAdSkipTicket);
    }

    /// <summary>Shows or hides the store hint and the trash's selling look with its price.</summary>
    public void SetBackpackItemDragState(bool isActive, int sellPrice)
    {
        trashDropZone.SetDragState(isActive);
        trashDropZone.SetPrice(sellPrice);
        trashDropZone.SetPriceVisible(isActive);
        storeDragHint?.SetActive(isActive);
    }

    public bool IsScreenPositionOver(Vector2 screenPosition, Camera? uiCamera) =>
        IsActiveAndEnabled && Viewport.Contains(screenPosition, uiCamera);

    public void HideItemVisualForDrag(int itemIndex) => TryGetItemView(itemIndex)?.HideVisualForDrag();

    public void RestoreItemVisualAfterFailedDrag(int itemIndex)
    {
        if (TryGetItemView(itemIndex) is not { } item) return;
        item.RestoreVisualAfterFailedDrag();
        ScrollIntoView(item);
    }

    public bool TryGetTrashDropZoneWorldPoint(out Vector3 worldPoint)
    {
        worldPoint = trashDropZone.IsAlive() ? trashDropZone.Transform.Position : Vector3.Zero;
        return trashDropZone.IsAlive();
    }

    public bool TryGetStoreDropAreaWorldPoint(out Vector3 worldPoint)
    {
        var area = Viewport;
        worldPoint = area.IsAlive() ? area.ToWorld(new Vector3(area.Rect.Center, 0f)) : Vector3.Zero;
        return area.IsAlive();
    }

    public bool HasStoredItems() => _items.Exists(static item => item.IsStoredItem);

    /// <summary>Hides a stored offer's card and gets its position, so that coins can fly from there.</summary>
    public bool TryConsumeStoredOfferVisual(string? offerId, out Vector3 worldPoint)
    {
        worldPoint = Vector3.Zero;
        if (string.IsNullOrWhiteSpace(offerId) || _items.Find(item => item.IsStoredItem && item.OfferId == offerId) is not { } sold) return false;
        sold.TryGetWorldCenter(out worldPoint);
        sold.HideForSoldFlight();
        return true;
    }

    public ShopItemView? TryGetItemView(string? weaponId) => _items.Find(item => item.WeaponId == weaponId);

    public ShopItemView? TryGetItemView(int index) => index >= 0 && index < _items.Count ? _items[index] : null;

    /// <summary>Makes <see cref="WaitUntilShownAsync"/> wait until the strip's show animation ends.</summary>
    public void MarkShowAnimationPending()
    {
        _isShown = false;
        _shownCompletionSource ??= new TaskCompletionSource<bool>();
    }

    public void MarkHidden() => EndShowAnimation(isShown: false);

    /// <summary>Waits until the strip has appeared, or has been hidden instead.</summary>
    public Task WaitUntilShownAsync(CancellationToken cancellationToken = default)
    {
        if (_isShown || !shopAnimationEventRelay.IsAlive()) return Task.CompletedTask;
        _shownCompletionSource ??= new TaskCompletionSource<bool>();
        return _shownCompletionSource.Task.UntilCancelled(cancellationToken);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _weaponViewFactory = new WeaponViewFactory(_weaponVisualCatalog);
        _weaponVisuals = new WeaponVisualLookup(_weaponVisualCatalog);
        SetBackpackItemDragState(false, 0);
    }

    protected override void OnEnable() => shopAnimationEventRelay.OnCallbackInvoked += HandleShopAnimationCallback;

    protected override void OnDisable()
    {
        if (shopAnimationEventRelay.IsAlive()) shopAnimationEventRelay.OnCallbackInvoked -= HandleShopAnimationCallback;
    }

    private void HandleShopAnimationCallback(int callbackId)
    {
        if (callbackId == ShopShownAnimationCallbackId) EndShowAnimation(isShown: true);
    }

    private void EndShowAnimation(bool isShown)
    {
        _isShown = isShown;
        var waiting = _shownCompletionSource;
        _shownCompletionSource = null;
        waiting?.TrySetResult(isShown);
    }
}
