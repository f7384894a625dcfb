using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.Backpack.Mastery;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

/// <summary>The weapon that hangs on the pointer: a copy of the one that is dragged.</summary>
public sealed class BackpackDragItemPresenter
{
    private const float SmallestCellSize = 0.01f;

    // What is lifted comes nearer.
    private const float LiftedScale = 1.1f;
    private const float LiftSeconds = 0.16f;

    private readonly BackpackDragItemPresentationSettings _settings;
    private readonly GameplaySceneRootsSettings _roots;
    private readonly WeaponVisualLookup _visuals;

    private BackpackItemView? _dragView;
    private Vector3 _pointerToRootWorldOffset;
    private Func<string, int>? _getWeaponMetaLevel;

    public BackpackDragItemPresenter(
        BackpackDragItemPresentationSettings settings, GameplaySceneRootsSettings roots, GameplayVisualCatalogSettings visuals)
    {
        _settings = settings ?? throw new ArgumentNullException(nameof(settings));
        _roots = roots ?? throw new ArgumentNullException(nameof(roots));
        ArgumentNullException.ThrowIfNull(visuals);
        if (!roots.backpackDragItemRoot.IsAlive() || !visuals.weaponVisualCatalog.IsAlive())
            throw new InvalidOperationException("BackpackDragItemPresenter requires dragRoot and weaponVisualCatalog.");
        if (!(settings.cellSize > 0f) || settings.itemCellScale is not (> 0f and <= 1f))
            throw new InvalidOperationException("BackpackDragItemPresenter requires positive cellSize and itemCellScale in (0,1].");
        _visuals = new WeaponVisualLookup(visuals.weaponVisualCatalog);
    }

    public bool IsVisible => _dragView.IsAlive();

    public void SetCellSize(float value) => _settings.cellSize = MathF.Max(value, SmallestCellSize);

    /// <summary>Sets the function that returns a weapon's level in the player's collection.</summary>
    public void SetWeaponMetaLevelResolver(Func<string, int>? getWeaponMetaLevel) => _getWeaponMetaLevel = getWeaponMetaLevel;

    /// <summary>Shows a weapon in place of the one before.</summary>
    /// <param name="pointerToRootWorldOffset">
    /// Where the weapon's middle lies, seen from the pointer. Without it the drawing's own origin hangs on the pointer.
    /// </param>
    /// <param name="item">The weapon; nothing is shown if it is null or has no cells.</param>
    public void Show(BackpackItemData? item, Vector3? pointerToRootWorldOffset = null)
    {
        Hide();
        if (item is not { shape.HasCells: true } || !_visuals.TryGet(item.itemId, out var config)) return;
        var geometry = new WeaponShapeGeometry(item.shape.occupiedCells, _settings.cellSize);
        _pointerToRootWorldOffset = pointerToRootWorldOffset ?? -geometry.OriginPosition;
        _dragView = new SceneObject("DragItem").Add<BackpackItemView>();
        _dragView.Initialize(_roots.backpackDragItemRoot!);
        _dragView.Object.Name = "BackpackDragItem";
        _dragView.BindItemData(item.itemId, item.tier);
        _dragView.SetVisual(new BackpackItemLook
        {
            Config = config,
            Level = item.tier,
            CellPositions = geometry.CellPositions,
            CellSize = _settings.cellSize * _settings.itemCellScale,
            VisualPosition = geometry.OriginPosition,
            Alpha = 1f,
            SortingLayerName = _settings.sortingLayerName,
            SortingOrder = _settings.sortingOrder,
            AbilitySortingLayerName = _settings.sortingLayerName,
            AbilitySortingOrder = _settings.sortingOrder,
        });
        _dragView.LiftOffCloth();
        Tween.Value(1f, LiftedScale, LiftSeconds, _dragView.SetWeaponVisualScale).Ease(Ease.OutBack).Unscaled().Link(_dragView);
        _dragView.SetDamageFlagMasteryRedVisualState(
            WeaponMasteryLook.IsRedDamageFlag(item.itemId, _getWeaponMetaLevel?.Invoke(item.itemId) ?? 0));
    }

    public void SetWorldPosition(Vector3 worldPosition) => _dragView?.SetWorldPosition(worldPosition + _pointerToRootWorldOffset);

    /// <summary>Draws the weapon below the interface from now on, so that a window that opens meanwhile covers it.</summary>
    public void SendBehindWindows()
    {
        if (_dragView is not null) _dragView.Object.GetOrAdd<SortingGroup>().LayerName = SortingPlace.DragLayer;
    }

    /// <summary>Shows whether the weapon has a partner in the backpack.</summary>
    public void SetMergeHighlightState(bool isActive) => _dragView?.SetMergeHighlightState(isActive);

    public void Hide()
    {
        if (_dragView is null) return;
        Lifetime.Destroy(_dragView.Object);
        _dragView = null;
        _pointerToRootWorldOffset = Vector3.Zero;
    }
}
