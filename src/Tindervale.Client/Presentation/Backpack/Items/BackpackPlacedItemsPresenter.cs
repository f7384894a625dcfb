/*
 * Creates, updates and removes the scene views of weapons in the backpack grid and passes their
 * animation events on under the instance id. Render is the centre: it compares the given
 * placements, plus those stored by SetAdditionalPlacements, with the dictionary of views, creates
 * what is new, updates what is known and removes what was not drawn. Additional placements and
 * level overrides are merely stored when set and need a Render to show, while
 * SetWeaponVisualScale, ClearAdditionalPlacements and Clear act on existing views at once.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Backpack.Items;

/// <summary>
/// Keeps a view for each weapon on the board, whether it was bought or is only here for a battle. Whoever wants something
/// of a weapon's view asks here, by the weapon's instance id.
/// </summary>
public sealed partial class BackpackPlacedItemsPresenter
{
    /// <summary>
    /// IsTemporary goes by this prefix alone, so the id of a bought weapon must not start with it,
    /// or ClearAdditionalPlacements would remove its view.
    /// </summary>
    public const string TemporaryBattleInstanceIdPrefix = "TemporaryBattle_";

    private const string UnnamedTemporaryWeapon = "TemporaryWeapon";
    private const int SortingOrderStepPerRow = 10;
    private const float SmallestScale = 0.01f;

    private readonly BackpackPlacedItemsPresentationSettings _settings;
    private readonly GameplaySceneRootsSettings _roots;
    private readonly WeaponVisualLookup _visuals;
    private readonly Dictionary<string, BackpackItemView> _itemViewByInstanceId = new(StringComparer.Ordinal);
    /// <summary>
    /// An entry may be set before the weapon has a view. It goes when that view is removed, so an
    /// override does not outlast a weapon that leaves the board.
    /// </summary>
    private readonly Dictionary<string, int> _visualLevelOverrideByInstanceId = new(StringComparer.Ordinal);
    private readonly HashSet<string> _missingInstanceIds = new(StringComparer.Ordinal);
    private readonly List<BackpackPlacementData> _additionalPlacements = [];

    private float _weaponVisualScale = 1f;

    public BackpackPlacedItemsPresenter(
        BackpackGridView gridView, BackpackPlacedItemsPresentationSettings settings,
        GameplaySceneRootsSettings roots, GameplayVisualCatalogSettings visuals)
    {
        GridView = gridView ?? throw new ArgumentNullException(nameof(gridView));
        _settings = settings ?? throw new ArgumentNullException(nameof(settings));
        _roots = roots ?? throw new ArgumentNullException(nameof(roots));
        ArgumentNullException.ThrowIfNull(visuals);
        if (!roots.backpackPlacedItemsRoot.IsAlive() || !visuals.weaponVisualCatalog.IsAlive())
            throw new InvalidOperationException("BackpackPlacedItemsPresenter requires itemsRoot and weaponVisualCatalog.");
        // The negated pattern also rejects NaN, for which both comparisons are false.
        if (settings.itemCellScale is not (> 0f and <= 1f))
            throw new InvalidOperationException("BackpackPlacedItemsPresenter requires itemCellScale in (0,1].");
        _visuals = new WeaponVisualLookup(visuals.weaponVisualCatalog);
    }

    /// <summary>Raised with a weapon's instance id when its shot animation releases the projectile.</summary>
    public event Action<string>? OnShootAnimationEvent;

    /// <summary>Raised when an ability animation reaches its release frame, with instance id and cast token.</summary>
    public event Action<string, long>? OnAbilityReleaseAnimationEvent;

    public event Action<string, long>? OnAbilityFinishAnimationEvent;

    /// <summary>
    /// Raised when an ability's animation has timed out or is missing. A cast that still waits for its release or finish event must
    /// go on without it.
    /// </summary>
    public event Action<string, long>? OnAbilityAnimationEnded;

    public BackpackGridView GridView { get; }

    /// <summary>
    /// Brings the views in line with the board and the weapons that are here for the battle. Not meant for every frame: the
    /// weapons forget where they aimed.
    /// </summary>
    public void Render(
        IReadOnlyList<BackpackPlacementData?>? placements, string? activeDraggedInstanceId = null,
        IReadOnlySet<string>? mergeTargetInstanceIds = null)
    {
        // Starts with the ids of all stored views; drawing a placement strikes its id off, and
        // what is left is removed. With views A and B and a placement for B alone, A goes. A
        // placement that cannot be drawn is not struck off, so its older view goes too.
        _missingInstanceIds.Clear();
        _missingInstanceIds.UnionWith(_itemViewByInstanceId.Keys);
        foreach (var placement in placements ?? []) Render(placement, activeDraggedInstanceId, mergeTargetInstanceIds);
        // Comes second, so an id found in both lists ends up with the look and place given here.
        foreach (var placement in _additionalPlacements) Render(placement, null, null);
        foreach (var instanceId in _missingInstanceIds) RemoveItemView(instanceId);
        if (_isAuraBuffVisualDirty) RebuildAuraBuffVisuals();
    }

    /// <summary>Replaces the weapons that are only here for the battle. The next <see cref="Render"/> shows them.</summary>
    public void SetAdditionalPlacements(IReadOnlyList<BackpackPlacementData?>? placements)
    {
        _additionalPlacements.Clear();
        for (var i = 0; i < placements?.Count; i++)
        {
            if (placements[i]?.Clone() is not { } placement) continue;
            if (string.IsNullOrWhiteSpace(placement.item.instanceId))
            {
                var weapon = string.IsNullOrEmpty(placement.item.itemId) ? UnnamedTemporaryWeapon : placement.item.itemId;
                // The index keeps generated ids apart within one list: item bow at origin (2, 1)
                // and index 0 becomes TemporaryBattle_bow_2_1_0. The same input gives the same id
                // next time, so the weapon keeps its view and does not play its arrival again.
                placement.item.instanceId = FormattableString.Invariant(
                    $"{TemporaryBattleInstanceIdPrefix}{weapon}_{placement.origin.x}_{placement.origin.y}_{i}");
            }

            _additionalPlacements.Add(placement);
        }
    }

    /// <summary>Forgets the temporary battle weapons and removes their views at once.</summary>
    public void ClearAdditionalPlacements()
    {
        _additionalPlacements.Clear();
        // ToList takes a snapshot, because RemoveItemView takes entries out of the dictionary
        // being read.
        foreach (var instanceId in _itemViewByInstanceId.Keys.Where(IsTemporary).ToList()) RemoveItemView(instanceId);
    }

    public void SetWeaponVisualScale(float scale)
    {
        // Zero and negative scales become 0.01. The value is stored as well, since Render applies
        // it to each view it draws, new ones included.
        _weaponVisualScale = MathF.Max(scale, SmallestScale);
        foreach (var view in _itemViewByInstanceId.Values)
        {
            if (view.IsAlive()) view.SetWeaponVisualScale(_weaponVisualScale);
        }
    }

    /// <summary>Shows a weapon with the art of another tier, from the next <see cref="Render"/> on.</summary>
    public void SetVisualLevelOverride(string? instanceId, int level)
    {
        if (!string.IsNullOrEmpty(instanceId)) _visualLevelOverrideByInstanceId[instanceId] = Math.Max(1, level);
    }

    public void ClearVisualLevelOverride(string? instanceId)
    {
        if (!string.IsNullOrEmpty(instanceId)) _visualLevelOverrideByInstanceId.Remove(instanceId);
    }

    /// <summary>
    /// Removes the views without the departure animation and delay that RemoveItemView allows.
    /// Additional placements are kept, so the next Render gives them new views.
    /// </summary>
    public void Clear()
    {
        DestroyAuraBuffVisuals();
        foreach (var view in _itemViewByInstanceId.Values)
        {
            if (!view.IsAlive()) continue;
            Unsubscribe(view);
            Lifetime.Destroy(view.Object);
        }

        _itemViewByInstanceId.Clear();
        _visualLevelOverrideByInstanceId.Clear();
    }

    /// <summary>The middle of the rectangle around a placement's cells; false if it has none.</summary>
    public bool TryGetPlacementWorldCenter(BackpackPlacementData? placement, out Vector3 worldCenter)
    {
        worldCenter = Vector3.Zero;
        if (placement?.item?.shape is not { HasCells: true }) return false;
        worldCenter = WorldCenterOf(GeometryOf(placement));
        return true;
    }

    private static bool IsTemporary(string instanceId) =>
        instanceId.StartsWith(TemporaryBattleInstanceIdPrefix, StringComparison.Ordinal);

    /// <summary>
    /// WeaponShapeGeometry reads the first cell straight away, so callers check HasCells before
    /// coming here.
    /// </summary>
    private WeaponShapeGeometry GeometryOf(BackpackPlacementData placement) =>
        new(placement.item.shape.occupiedCells, GridView.CellSize, placement.origin);

    /// <summary>
    /// Half a cell is added to get from a cell's corner to its middle. Cells (0, 0) and (1, 0) at
    /// origin (2, 1) have CenterInCells (2.5, 1); with a cell size of 2 that gives (3, 1.5) * 2 =
    /// (6, 3) from the grid's origin.
    /// </summary>
    private Vector3 WorldCenterOf(WeaponShapeGeometry geometry) =>
        GridView.OriginWorldPosition + new Vector3((geometry.CenterInCells + new Vector2(0.5f)) * GridView.CellSize, 0f);

    private void Render(BackpackPlacementData? placement, string? draggedInstanceId, IReadOnlySet<string>? mergeTargetInstanceIds)
    {
        if (placement?.item is not { shape.HasCells: true } item || !_visuals.TryGet(item.itemId, out var config)) return;
        var instanceId = item.instanceId ?? "";
        _missingInstanceIds.Remove(instanceId);
        var known = FindItemView(instanceId);
        var view = known ?? CreateItemView(instanceId);

        var geometry = GeometryOf(placement);
        var level = _visualLevelOverrideByInstanceId.GetValueOrDefault(instanceId, item.tier);
        view.BindItemData(item.itemId, level);
        view.SetWeaponVisualScale(_weaponVisualScale);
        view.SetWorldPosition(WorldCenterOf(geometry));
        view.SetVisual(LookOf(config, level, geometry, isDragged: instanceId.Length > 0 && instanceId == draggedInstanceId));
        view.SetMergeHighlightState(mergeTargetInstanceIds?.Contains(instanceId) ?? false);
        // A view found by its id has already arrived, so later Renders do not repeat the
        // animation.
        if (known is null && IsTemporary(instanceId)) view.PlayPlacementSpawnAnimation(isMergeSpawn: false);
    }

    /// <summary>
    /// Positions are relative to the middle of the shape, where the view stands. itemCellScale
    /// shrinks the cell size but not the spacing of CellPositions. For the sorting order, a shape
    /// whose lowest row is 1 in a grid 5 high gets 5 - 1 - 1 = 3 steps, so 30 on top of the
    /// setting; Max stops a shape above the grid from falling below the setting.
    /// </summary>
    private BackpackItemLook LookOf(WeaponVisualConfig config, int level, WeaponShapeGeometry geometry, bool isDragged) => new()
    {
        Config = config,
        Level = level,
        CellPositions = geometry.CellPositions,
        CellSize = GridView.CellSize * _settings.itemCellScale,
        VisualPosition = geometry.OriginPosition,
        Alpha = isDragged ? _settings.activeDraggedAlpha : 1f,
        SortingLayerName = _settings.sortingLayerName,

        // Lower rows are nearer to the eye and cover those above.
        SortingOrder = _settings.sortingOrder + Math.Max(0, GridView.GridSize.height - 1 - geometry.MinCellY) * SortingOrderStepPerRow,
        AbilitySortingLayerName = _settings.abilitySkillSortingLayerName,
        AbilitySortingOrder = _settings.abilitySkillSortingOrder,
    };

    /// <summary>
    /// A destroyed view counts as missing, so Render builds a new one, and CreateItemView
    /// overwrites the old entry by indexer where Add would throw.
    /// </summary>
    private BackpackItemView? FindItemView(string instanceId) =>
        _itemViewByInstanceId.TryGetValue(instanceId, out var view) && view.IsAlive() ? view : null;

    private BackpackItemView CreateItemView(string instanceId)
    {
        var view = new SceneObject("PlacedItem").Add<BackpackItemView>();
        view.Initialize(_roots.backpackPlacedItemsRoot!);
        view.BindRuntimeId(instanceId);
        view.OnShootAnimationEvent += HandleShootAnimationEvent;
        view.OnAbilityReleaseAnimationEvent += HandleAbilityReleaseAnimationEvent;
        view.OnAbilityFinishAnimationEvent += HandleAbilityFinishAnimationEvent;
        view.OnAbilityAnimationEnded += HandleAbilityAnimationEnded;
        return _itemViewByInstanceId[instanceId] = view;
    }

    /// <summary>
    /// The entry goes at once while the object may live on for removalDelay, so requests no longer
    /// reach a leaving view and the same id can get a new one meanwhile. Unsubscribing first keeps
    /// its last animation from raising events.
    /// </summary>
    private void RemoveItemView(string instanceId)
    {
        _visualLevelOverrideByInstanceId.Remove(instanceId);
        if (!_itemViewByInstanceId.Remove(instanceId, out var view) || !view.IsAlive()) return;
        Unsubscribe(view);
        view.TryPlaySpawnOffVisual(out var removalDelay);
        Lifetime.Destroy(view.Object, removalDelay);
    }

    /// <summary>
    /// Must mirror the subscriptions in CreateItemView. The handlers are named methods, so -= finds
    /// what += added.
    /// </summary>
    private void Unsubscribe(BackpackItemView view)
    {
        view.OnShootAnimationEvent -= HandleShootAnimationEvent;
        view.OnAbilityReleaseAnimationEvent -= HandleAbilityReleaseAnimationEvent;
        view.OnAbilityFinishAnimationEvent -= HandleAbilityFinishAnimationEvent;
        view.OnAbilityAnimationEnded -= HandleAbilityAnimationEnded;
    }

    /// <summary>
    /// This handler and those below swap the view for its instance id, so listeners need not know
    /// the view; the cast token passes through unchanged.
    /// </summary>
    private void HandleShootAnimationEvent(BackpackItemView view) => OnShootAnimationEvent?.Invoke(view.RuntimeId);

    private void HandleAbilityReleaseAnimationEvent(BackpackItemView view, long castToken) =>
        OnAbilityReleaseAnimationEvent?.Invoke(view.RuntimeId, castToken);

    private void HandleAbilityFinishAnimationEvent(BackpackItemView view, long castToken) =>
        OnAbilityFinishAnimationEvent?.Invoke(view.RuntimeId, castToken);

    private void HandleAbilityAnimationEnded(BackpackItemView view, long castToken) =>
        OnAbilityAnimationEnded?.Invoke(view.RuntimeId, castToken);
}
