using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Cells;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.Backpack.Preview;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Input;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

/// <summary>
/// The entry point for drag and drop. Builds the backpack's presenters once per scene and feeds them the pointer; each run binds
/// its backpack, shop and price callbacks.
/// </summary>
public sealed class BackpackShopDragController
{
    private readonly GameplayPresentationSettings _sharedPresentationSettings;
    private readonly DebugPointerInputBlocker _debugPointerInputBlocker;
    private readonly BackpackBlockedCellsPresenter _blockedCellsPresenter;
    private readonly BackpackPointerPreviewController _pointerPreviewController;
    private readonly BackpackDragItemPresenter _dragItemPresenter;
    private readonly BackpackDragFlowController _dragFlowController;

    private bool _wasInputBlockedLastFrame;

    public BackpackShopDragController(
        GameplayPresentationSettings presentationSettings, ShopView shopView, DebugPointerInputBlocker debugPointerInputBlocker,
        IAudioService audioService)
    {
        _sharedPresentationSettings = presentationSettings ?? throw new ArgumentNullException(nameof(presentationSettings));
        if (presentationSettings.backpack is not { } backpack)
            throw new InvalidOperationException("BackpackShopDragController requires backpack presentation settings.");
        _debugPointerInputBlocker = debugPointerInputBlocker ?? throw new ArgumentNullException(nameof(debugPointerInputBlocker));
        ArgumentNullException.ThrowIfNull(audioService);
        if (!IsComplete(presentationSettings))
        {
            throw new InvalidOperationException(
                "BackpackShopDragController requires backpack grid settings, blocked cell settings, presenters, trash drop zone, and world camera.");
        }

        var (cameras, roots, visuals) = (presentationSettings.cameras, presentationSettings.roots, presentationSettings.visuals);
        BackpackGridView = new BackpackGridView(backpack.grid, roots);
        _blockedCellsPresenter = new BackpackBlockedCellsPresenter(BackpackGridView, backpack.blockedCells, roots);
        _pointerPreviewController = new BackpackPointerPreviewController(BackpackGridView, backpack, cameras, roots, visuals);
        PlacedItemsPresenter = new BackpackPlacedItemsPresenter(BackpackGridView, backpack.placedItems, roots, visuals);
        _dragItemPresenter = new BackpackDragItemPresenter(backpack.dragItem, roots, visuals);
        _dragFlowController = new BackpackDragFlowController(
            backpack, _blockedCellsPresenter, _pointerPreviewController, PlacedItemsPresenter, _dragItemPresenter,
            visuals.weaponVisualCatalog!, cameras.worldCamera!, cameras.uiCamera, audioService);
        _dragFlowController.Configure(backpack, shopView);
    }

    /// <summary>Raised when a weapon was placed, moved or removed, a cell was unlocked, or a run has begun.</summary>
    public event Action? OnBackpackStateChanged
    {
        add => _dragFlowController.OnBackpackStateChanged += value;
        remove => _dragFlowController.OnBackpackStateChanged -= value;
    }

    public event Action? OnBackpackWeaponStoredToShop
    {
        add => _dragFlowController.OnBackpackWeaponStoredToShop += value;
        remove => _dragFlowController.OnBackpackWeaponStoredToShop -= value;
    }

    /// <summary>Raised when an offer's ad was watched and its weapon lies in the strip as the player's own.</summary>
    public event Action? OnRewardedOfferStored
    {
        add => _dragFlowController.OnRewardedOfferStored += value;
        remove => _dragFlowController.OnRewardedOfferStored -= value;
    }

    /// <summary>Raised when the drag of a placed weapon starts (true) or ends (false).</summary>
    public event Action<bool>? OnFieldFighterDragToDeckStateChanged
    {
        add => _dragFlowController.OnFieldFighterDragToDeckStateChanged += value;
        remove => _dragFlowController.OnFieldFighterDragToDeckStateChanged -= value;
    }

    /// <summary>Raised when the drag of a placed weapon or an offer starts (true) or ends (false).</summary>
    public event Action<bool>? OnPawnDragStateChanged
    {
        add => _pointerPreviewController.ActiveStateChanged += value;
        remove => _pointerPreviewController.ActiveStateChanged -= value;
    }

    public BackpackGridView BackpackGridView { get; }

    public Camera? WorldCamera => _sharedPresentationSettings.cameras.worldCamera;

    public BackpackPlacedItemsPresenter PlacedItemsPresenter { get; }

    /// <summary>The backpack of the run; null before the first one.</summary>
    public BackpackService? CurrentBackpackService => _dragFlowController.CurrentBackpackService;

    public bool HasBackpackService => CurrentBackpackService is not null;

    public bool IsFieldFighterDragToDeckActive => _dragFlowController.IsFieldFighterDragToDeckActive;

    public bool IsPawnDragActive => _pointerPreviewController.HasActivePreview;

    public bool IsRewardedOfferPending => _dragFlowController.IsRewardedOfferPending;

    /// <summary>Merge experience that waits for the end of a celebration.</summary>
    public int DeferredMergeXp => _pointerPreviewController.DeferredMergeXp;

    /// <summary>Id of the weapon that was sold last.</summary>
    public string? LastRemovedWeaponId => _dragFlowController.LastRemovedWeaponId;

    public int LastSellPrice => _dragFlowController.LastSellPrice;

    private BackpackDragCallbacks Callbacks => _dragFlowController.Callbacks;

    public void Initialize(BackpackService backpackService, ShopService? shopService) =>
        _dragFlowController.Initialize(backpackService, shopService);

    public void InitializeEmptyBackpack(GridSize gridSize, ShopService? shopService) =>
        _dragFlowController.InitializeEmptyBackpack(gridSize, shopService);

    public void SetPurchaseCallbacks(
        Func<ShopOfferData, bool>? canStartPurchase, Action<int, ShopOfferData>? onPurchaseCommitted,
        Action<ShopOfferData>? onPurchaseRejected, Func<int>? getCurrentCurrency)
    {
        Callbacks.CanStartPurchase = canStartPurchase;
        Callbacks.PurchaseCommitted = onPurchaseCommitted;
        Callbacks.PurchaseRejected = onPurchaseRejected;
        Callbacks.GetCurrentCurrency = getCurrentCurrency;
    }

    public void SetRewardedOfferCallbacks(
        Action<ShopOfferData, Action<bool>>? showRewardedOffer, Func<bool>? shouldRouteRewardedShopButtonOffer)
    {
        Callbacks.ShowRewardedOffer = showRewardedOffer;
        Callbacks.ShouldRouteRewardedShopButtonOffer = shouldRouteRewardedShopButtonOffer;
    }

    public void SetWeaponInfoCallback(Action<string, int>? onShowWeaponInfo) => Callbacks.ShowWeaponInfo = onShowWeaponInfo;

    public void SetWeaponMetaLevelResolver(Func<string, int>? getWeaponMetaLevel)
    {
        Callbacks.GetWeaponMetaLevel = getWeaponMetaLevel;
        _dragItemPresenter.SetWeaponMetaLevelResolver(getWeaponMetaLevel);
        _pointerPreviewController.SetWeaponMetaLevelResolver(getWeaponMetaLevel);
    }

    public void SetMaxMergeFlowCoordinator(IMaxMergePresentation? maxMergeFlowCoordinator) =>
        _dragFlowController.MaxMergePresentation = maxMergeFlowCoordinator;

    public void SetMaxMergeBlockedCallback(Action? onMaxMergeBlocked) => Callbacks.MaxMergeBlocked = onMaxMergeBlocked;

    public void SetSellHintRequestedCallback(Action? onSellHintRequested) => Callbacks.SellHintRequested = onSellHintRequested;

    public void SetTrashCallbacks(Func<BackpackItemData, int>? getSellPrice, Action<SellEventData>? onSellCommitted)
    {
        Callbacks.GetSellPrice = getSellPrice;
        Callbacks.SellCommitted = onSellCommitted;
    }

    public void SetShopGenerationContext(Func<int> getCurrentLevel, Func<int, int> resolveMaxAllowedRarity)
    {
        Callbacks.GetCurrentLevel = getCurrentLevel ?? throw new ArgumentNullException(nameof(getCurrentLevel));
        Callbacks.ResolveMaxAllowedRarity = resolveMaxAllowedRarity ?? throw new ArgumentNullException(nameof(resolveMaxAllowedRarity));
    }

    public void SetBlockedCellCallbacks(Func<int, bool>? trySpendCurrency) => Callbacks.TrySpendCurrency = trySpendCurrency;

    /// <summary>Binds the callbacks that fly merge experience to the HUD and grant it.</summary>
    public void BindXpRuntime(
        Func<RunState?>? getRunState, BattleDebugSettings? battleDebugSettings, GameplayRuntimeSettings? runtimeSettings,
        Func<string, Vector3?>? getMergeXpSourceWorldPoint, Func<Vector3?>? getXpTargetWorldPoint,
        Action<RunState>? handleXpProjectileArrived, Func<RewardFlightBatchRequest, bool>? startXpRewardFlight,
        Action<RunState, int>? handleXpRewardFlightStarted) =>
        _pointerPreviewController.BindXpRuntime(
            getRunState, battleDebugSettings, runtimeSettings, getMergeXpSourceWorldPoint, getXpTargetWorldPoint,
            handleXpProjectileArrived, startXpRewardFlight, handleXpRewardFlightStarted);

    /// <summary>Enables or disables dragging. While disabled, a tap still opens a weapon's info.</summary>
    public void SetInteractionEnabled(bool isEnabled) => _dragFlowController.SetInteractionEnabled(isEnabled);

    public void ClearSelection(bool shouldRefresh) => _dragFlowController.ClearSelection(shouldRefresh);

    /// <summary>Shows weapons merged to the highest tier and raises the board's change now, without waiting for their stars.</summary>
    public void FinishPendingMaxMerges() => _dragFlowController.FinishPendingMaxMerges();

    public void RefreshAll() => _dragFlowController.RefreshAll();

    public void RefreshBlockedCells() => _dragFlowController.RefreshBlockedCells();

    /// <summary>Shows or hides what blocked cells cost.</summary>
    public void SetBlockedCellLabelsVisible(bool isVisible) => _dragFlowController.SetBlockedCellLabelsVisible(isVisible);

    public void RerollShopOffers(int count, string? excludedRandomWeaponId) =>
        _dragFlowController.RerollShopOffers(count, excludedRandomWeaponId);

    /// <summary>Gets what the last purchase did to the backpack. Meant for the purchase-committed callback.</summary>
    public bool TryGetLastShopPurchaseCommitResult(out BackpackCommitResult commitResult) =>
        _dragFlowController.TryGetLastShopPurchaseCommitResult(out commitResult);

    /// <summary>The weapon in hand, and where it would lie.</summary>
    public bool TryGetCurrentPreview(
        [NotNullWhen(true)] out BackpackDragPreviewResult? preview, [NotNullWhen(true)] out BackpackItemData? previewItem,
        out GridCoord origin) => _dragFlowController.TryGetCurrentPreview(out preview, out previewItem, out origin);

    public void ShowTutorialHighlights(IReadOnlyList<GridCoord>? cells) => _pointerPreviewController.ShowTutorialHighlights(cells);

    public void ClearTutorialHighlights() => _pointerPreviewController.ClearTutorialHighlights();

    /// <summary>Fells what stands on a cell that has just been opened.</summary>
    public void PlayLumberBlockedCellUnlock(GridCoord coord) => _blockedCellsPresenter.PlayLumberUnlockAndRemove(coord);

    public Vector3 GetBlockedCellWorldPosition(GridCoord coord) => _blockedCellsPresenter.GetCellWorldPosition(coord);

    public void SetActiveTheme(VisualThemeConfig? activeTheme)
    {
        BackpackGridView.SetActiveTheme(activeTheme);
        _blockedCellsPresenter.SetActiveTheme(activeTheme);
        if (HasBackpackService) RefreshAll();
    }

    /// <summary>Reads the pointer. Call once a frame before the battle's tick, so that a drop counts in the same frame.</summary>
    public void Tick()
    {
        if (!WorldCamera.IsAlive()) return;
        if (_debugPointerInputBlocker.IsBlocked)
        {
            if (_wasInputBlockedLastFrame || IsRewardedOfferPending) return;
            ClearSelection(shouldRefresh: false);
            _wasInputBlockedLastFrame = true;
            return;
        }

        // The drag was cancelled without a refresh, so its weapon still looks lifted.
        if (_wasInputBlockedLastFrame && HasBackpackService) RefreshAll();
        _wasInputBlockedLastFrame = false;
        var position = Pointer.Position;
        _dragFlowController.Tick(new BackpackDragInputState(
            position, _dragFlowController.GetPointerWorldPosition(position), Pointer.Down && !IsCovered(position), Pointer.Up, Pointer.Held));
    }

    /// <summary>
    /// Whether a button lies there, or something over the whole scene, like an ad. Windows of the run block the backpack themselves.
    /// </summary>
    private bool IsCovered(Vector2 position) =>
        Hits.At(position, out _)?.Object is { } topmost && (topmost.Scene != WorldCamera!.Object.Scene || topmost.FindUp<Button>() is not null);

    private static bool IsComplete(GameplayPresentationSettings settings) =>
        settings is { cameras: not null, roots: { } roots, visuals: not null, backpack: { } backpack }
        && backpack is { grid: { } grid, blockedCells: { } blockedCells, preview: { } preview, placedItems: not null, dragItem: not null }
        && grid.cellPrefab.IsAlive() && blockedCells.labelPrefab.IsAlive() && blockedCells.unavailableLabelPrefab.IsAlive()
        && preview.highlightPrefab.IsAlive() && settings.cameras.worldCamera.IsAlive() && settings.visuals.weaponVisualCatalog.IsAlive()
        && roots.backpackThemeGridCellsRoot.IsAlive() && roots.backpackThemeWallRoot.IsAlive() && roots.backpackGridRoot.IsAlive()
        && roots.backpackGridCellsRoot.IsAlive() && roots.backpackBlockedLabelsRoot.IsAlive()
        && roots.backpackPreviewHighlightsRoot.IsAlive() && roots.backpackPlacedItemsRoot.IsAlive()
        && roots.backpackDragItemRoot.IsAlive() && roots.enemyFieldEffectsRoot.IsAlive() && roots.enemyFieldEffectPreviewRoot.IsAlive()
        && roots.locationVisualRoot.IsAlive();
}
