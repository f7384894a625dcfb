using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Presentation.Backpack.Cells;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.Backpack.Preview;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

/// <summary>
/// The rules by which the player packs: what a press, a drag and a release mean, over the grid, the strip of offers and the
/// trash. One weapon at a time is in hand: one out of the grid, which the preview names by its instance id, or an offer.
/// </summary>
internal sealed partial class BackpackDragFlowController
{
    private const int NoOffer = -1;

    private readonly BackpackBlockedCellsPresenter _blockedCellsPresenter;
    private readonly BackpackPointerPreviewController _pointerPreviewController;
    private readonly BackpackPlacedItemsPresenter _placedItemsPresenter;
    private readonly BackpackDragItemPresenter _dragItemPresenter;
    private readonly WeaponVisualCatalog _weaponVisualCatalog;
    private readonly Camera _worldCamera;
    private readonly Camera? _uiCamera;
    private readonly IAudioService _audioService;
    private readonly HashSet<string> _activeMergeTargetInstanceIds = new(StringComparer.Ordinal);

    private BackpackPresentationSettings _presentationSettings;
    private ShopView? _shopView;
    private BackpackService? _backpackService;
    private ShopService? _shopService;
    private bool _interactionEnabled = true;

    /// <summary>Index of the dragged offer, or <see cref="NoOffer"/>.</summary>
    private int _selectedShopOfferIndex = NoOffer;

    /// <summary>Id of the dragged offer, to find it again if the strip changes during the drag.</summary>
    private string? _selectedShopOfferId;

    public BackpackDragFlowController(
        BackpackPresentationSettings presentationSettings, BackpackBlockedCellsPresenter blockedCellsPresenter,
        BackpackPointerPreviewController pointerPreviewController, BackpackPlacedItemsPresenter placedItemsPresenter,
        BackpackDragItemPresenter dragItemPresenter, WeaponVisualCatalog weaponVisualCatalog, Camera worldCamera, Camera? uiCamera,
        IAudioService audioService)
    {
        _presentationSettings = presentationSettings ?? throw new ArgumentNullException(nameof(presentationSettings));
        _blockedCellsPresenter = blockedCellsPresenter ?? throw new ArgumentNullException(nameof(blockedCellsPresenter));
        _pointerPreviewController = pointerPreviewController ?? throw new ArgumentNullException(nameof(pointerPreviewController));
        _placedItemsPresenter = placedItemsPresenter ?? throw new ArgumentNullException(nameof(placedItemsPresenter));
        _dragItemPresenter = dragItemPresenter ?? throw new ArgumentNullException(nameof(dragItemPresenter));
        _weaponVisualCatalog = weaponVisualCatalog.IsAlive() ? weaponVisualCatalog : throw new ArgumentNullException(nameof(weaponVisualCatalog));
        _worldCamera = worldCamera.IsAlive() ? worldCamera : throw new ArgumentNullException(nameof(worldCamera));
        _uiCamera = uiCamera;
        _audioService = audioService;
    }

    /// <summary>Raised when a weapon was placed, moved or removed, a cell was unlocked, or a run has begun.</summary>
    public event Action? OnBackpackStateChanged;

    /// <summary>Raised when a weapon was moved from the grid into the strip.</summary>
    public event Action? OnBackpackWeaponStoredToShop;

    /// <summary>Raised when an offer's ad was watched and its weapon lies in the strip as the player's own.</summary>
    public event Action? OnRewardedOfferStored;

    /// <summary>Raised when the drag of a placed weapon starts (true) or ends (false).</summary>
    public event Action<bool>? OnFieldFighterDragToDeckStateChanged;

    public BackpackDragCallbacks Callbacks { get; } = new();

    public BackpackService? CurrentBackpackService => _backpackService;

    /// <summary>An ad is shown for the offer in hand; until it is over, nothing else happens.</summary>
    public bool IsRewardedOfferPending { get; private set; }

    public bool IsFieldFighterDragToDeckActive { get; private set; }

    private BackpackGridView GridView => _pointerPreviewController.GridView;

    public void Configure(BackpackPresentationSettings presentationSettings, ShopView shopView)
    {
        _presentationSettings = presentationSettings ?? throw new ArgumentNullException(nameof(presentationSettings));
        _shopView = shopView.IsAlive() ? shopView : throw new ArgumentNullException(nameof(shopView));
    }

    /// <summary>Begins a run with its backpack and its shop.</summary>
    public void Initialize(BackpackService backpackService, ShopService? shopService)
    {
        RequireShopView();
        _blockedCellsPresenter.ClearImmediate();
        _backpackService = backpackService ?? throw new ArgumentNullException(nameof(backpackService));
        _shopService = shopService;
        IsRewardedOfferPending = false;
        GridView.Build(backpackService.GridSize);
        _dragItemPresenter.SetCellSize(GridView.CellSize);
        _pointerPreviewController.Initialize(backpackService);
        ClearSelection(shouldRefresh: true);
        OnBackpackStateChanged?.Invoke();
    }

    public void InitializeEmptyBackpack(GridSize gridSize, ShopService? shopService) =>
        Initialize(new BackpackService(gridSize), shopService);

    /// <summary>Enables or disables dragging. While disabled, a tap still opens a weapon's info.</summary>
    public void SetInteractionEnabled(bool isEnabled)
    {
        _interactionEnabled = isEnabled;
        if (!isEnabled && !IsRewardedOfferPending) ClearSelection(shouldRefresh: true);
    }

    /// <summary>Cancels the drag, if any; the weapon stays where it came from.</summary>
    public void ClearSelection(bool shouldRefresh)
    {
        ForgetSellPrices();
        ForgetLastPurchase();
        _pendingPlacementSpawnInstanceId = null;
        EndDrag();
        if (shouldRefresh) RefreshAll();
    }

    public void RefreshAll()
    {
        RefreshShop();
        RefreshPlacedWeapons();
        RefreshBlockedCells();
    }

    /// <summary>Fills the strip with new offers.</summary>
    public void RerollShopOffers(int count, string? excludedRandomWeaponId)
    {
        if (_shopService is null) return;
        ClearSelection(shouldRefresh: true);
        _audioService.PlaySfx(ESound.Battle_SuccessReroll);
        _shopService.Reroll(
            count, _backpackService?.CreateSnapshot(), null, Callbacks.GetCurrentLevel?.Invoke() ?? 1, Callbacks.ResolveMaxAllowedRarity,
            excludedRandomWeaponId);
        RefreshAll();
    }

    public bool TryGetCurrentPreview(
        [NotNullWhen(true)] out BackpackDragPreviewResult? preview, [NotNullWhen(true)] out BackpackItemData? previewItem,
        out GridCoord origin)
    {
        previewItem = null;
        origin = default;
        return _pointerPreviewController.TryGetCurrentPreview(out preview) && _pointerPreviewController.TryGetPreviewItem(out previewItem)
            && _pointerPreviewController.TryGetCurrentPreviewOrigin(out origin);
    }

    public void Tick(in BackpackDragInputState inputState)
    {
        if (_backpackService is null) return;
        if (!_interactionEnabled)
        {
            TickWeaponInfoOnly(inputState);
            return;
        }

        if (IsRewardedOfferPending) return;

        // The preview also follows the pointer in the frame of the release, since that decides the drop.
        _pointerPreviewController.Tick(inputState.screenPosition, inputState.pointerHeld || inputState.pointerUpThisFrame);
        if (_pointerPreviewController.HasActivePreview) _dragItemPresenter.SetWorldPosition(inputState.pointerWorldPosition);
        UpdateDragSurface();
        if (inputState.pointerDownThisFrame && !TryPress(inputState.screenPosition)) return;
        if (inputState.pointerHeld) TryStartBackpackDrag(inputState);
        if (inputState.pointerUpThisFrame) Release(inputState.screenPosition);
    }

    private void RequireShopView()
    {
        if (!_shopView.IsAlive()) throw new InvalidOperationException("BackpackDragFlowController requires ShopView to be assigned before use.");
        if (_presentationSettings is not { grid: not null, preview: not null, placedItems: not null, dragItem: not null }
            || !_presentationSettings.preview.highlightPrefab.IsAlive())
            throw new InvalidOperationException("BackpackDragFlowController requires backpack presentation settings before use.");
    }

    private void RefreshShop()
    {
        if (_shopService is null) return;
        RequireShopView();
        _shopView!.Render(
            _shopService.Offers, _selectedShopOfferIndex,
            new ShopItemCallbacks(
                SelectShopOffer, HandleShopOfferDragRejected, ShowWeaponInfo, HandleRewardedOfferPurchasedInShop,
                Callbacks.ShouldRouteRewardedShopButtonOffer?.Invoke() == true ? ShowRewardedOfferFromShopButton : null),
            _shopService.GetWeaponDefinition, Callbacks.GetWeaponMetaLevel, Callbacks.CurrentCurrency);
    }

    private void RefreshPlacedWeapons()
    {
        if (_backpackService is null) return;
        RebuildMergeTargets(_backpackService);
        _placedItemsPresenter.Render(
            _backpackService.Placements, _pointerPreviewController.ActivePlacedInstanceId, _activeMergeTargetInstanceIds);
        _dragItemPresenter.SetMergeHighlightState(_activeMergeTargetInstanceIds.Count > 0);
    }

    private void RebuildMergeTargets(BackpackService backpack)
    {
        _activeMergeTargetInstanceIds.Clear();
        if (!_pointerPreviewController.TryGetPreviewItem(out var dragged)) return;
        foreach (var placement in backpack.Placements)
        {
            if (placement.item is { instanceId: { Length: > 0 } id } item && id != _pointerPreviewController.ActivePlacedInstanceId
                && dragged.CanMergeWith(item)) _activeMergeTargetInstanceIds.Add(id);
        }
    }

    /// <summary>Clears the drag state and its visuals without changing the backpack or the shop.</summary>
    private void EndDrag()
    {
        _dragItemPresenter.Hide();
        _pointerPreviewController.StopPreview();
        _backpackPressPlacement = null;
        _selectedShopOfferIndex = NoOffer;
        ResetDragSurface();
    }
}
