/*
 * Holds the board's state together with an index from cell to placement, which makes the lookup
 * under a dragged shape direct. Placing, moving and merging first ask BuildDragPreview, then
 * change the state and the index together, and raise their event last, so handlers see the
 * finished board. The index is computed from a placement's current origin and shape, so a weapon
 * must be vacated before either changes and occupied again afterwards. Callers try TryMerge before
 * TryPlace or TryMove, as those two refuse a drop that would merge.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Battle.Backpack;

/// <summary>
/// The grid that holds the weapons of a run, and the rules for placing, moving, merging and removing them. An operation
/// that fails says why and changes nothing; the events are raised after a change.
/// </summary>
public sealed partial class BackpackService
{
    private readonly BackpackStateData _state;
    /// <summary>
    /// Maps each covered cell to its placement. It is not saved, but rebuilt from the placements by
    /// the constructor.
    /// </summary>
    private readonly Dictionary<GridCoord, BackpackPlacementData> _placementsByCell = [];

    private Func<GlobalPerkCombatStats>? _getPerkStats;

    public BackpackService(GridSize gridSize)
        : this(new BackpackStateData { gridSize = gridSize })
    {
    }

    /// <summary>Adopts an existing board, such as that of a checkpoint.</summary>
    public BackpackService(BackpackStateData? state)
    {
        // The given state is used itself, not copied, so later operations write into the caller's
        // object.
        _state = state ?? new BackpackStateData();
        _state.placements ??= [];
        _state.blockedCells ??= [];
        _state.unavailableCells ??= [];
        // Null entries must go before the loop below, because CountCells accepts a missing item
        // but not a missing placement.
        _state.placements.RemoveAll(placement => placement is null);
        RebuildCellSets();
        foreach (var placement in _state.placements) Occupy(placement);
    }

    public event Action<BackpackPlacementValidationResult>? OnPlacement;
    public event Action<BackpackPlacementValidationResult>? OnMerge;
    public event Action<BackpackPlacementValidationResult>? OnMove;

    /// <summary>Raised with the instance id of a removed weapon.</summary>
    public event Action<string>? OnRemove;

    public GridSize GridSize => _state.gridSize;

    public IReadOnlyList<BackpackPlacementData> Placements => _state.placements;

    /// <summary>
    /// Evaluated anew on each enumeration and yields the placed items themselves. Placing or
    /// removing a weapon inside such a loop makes the enumeration throw.
    /// </summary>
    public IEnumerable<BackpackItemData> ItemsData =>
        _state.placements.Where(placement => placement.item is not null).Select(placement => placement.item);

    /// <summary>
    /// A negative setting counts as 0. That acts like 1, since a weapon only becomes a partner once
    /// a cell of it is covered.
    /// </summary>
    public float MergeMinOverlapCells => MathF.Max(0f, _state.mergeMinOverlapCells);

    public BackpackStateData CreateSnapshot() => _state.Clone();

    /// <summary>
    /// The function is kept and asked at merge time, so it can give the stats of that moment. Null
    /// turns the extra tier off.
    /// </summary>
    public void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider) => _getPerkStats = provider;

    /// <summary>
    /// A drop that would merge also comes back as valid here, although TryPlace and TryMove refuse
    /// it.
    /// </summary>
    public BackpackPlacementValidationResult ValidatePlacement(
        BackpackItemData? item, GridCoord origin, string? ignoredInstanceId) =>
        ToValidation(BuildDragPreview(item, origin, ignoredInstanceId));

    /// <summary>Places a copy of the item. A drop that would merge is refused: try <see cref="TryMerge"/> first.</summary>
    public bool TryPlace(BackpackItemData? item, GridCoord origin, out BackpackPlacementValidationResult validationResult)
    {
        if (!IsPlainPlacement(item, origin, null, out validationResult)) return false;
        var placed = item!.Clone();
        // Move, merge and remove find a weapon by its id, so one that arrives without an id gets a
        // new one.
        if (string.IsNullOrEmpty(placed.instanceId)) placed.instanceId = Numbers.NewId();
        var placement = new BackpackPlacementData { item = placed, origin = origin };
        _state.placements.Add(placement);
        Occupy(placement);
        OnPlacement?.Invoke(validationResult);
        return true;
    }

    /// <summary>Moves a placed weapon. A drop that would merge is refused: try <see cref="TryMerge"/> first.</summary>
    public bool TryMove(string? instanceId, GridCoord newOrigin, out BackpackPlacementValidationResult validationResult)
    {
        if (!TryGetPlacement(instanceId, out var placement))
        {
            validationResult = new BackpackPlacementValidationResult { failureReason = BackpackPlacementFailureReason.MissingItem };
            return false;
        }

        // Passing its own id lets a weapon overlap its old place: one covering (0, 0) and (1, 0)
        // can move right by one cell although (1, 0) is its own.
        if (!IsPlainPlacement(placement.item, newOrigin, instanceId, out validationResult)) return false;
        // Must come before the new origin is set, or the old cells would stay taken in the index.
        Vacate(placement);
        placement.origin = newOrigin;
        Occupy(placement);
        OnMove?.Invoke(validationResult);
        return true;
    }

    /// <summary>The weapon below rises a tier and keeps its id and place; the dragged one is gone.</summary>
    /// <param name="ignoredInstanceId">The dragged weapon, if it comes from the grid.</param>
    public bool TryMerge(
        BackpackItemData? item, GridCoord origin, string? ignoredInstanceId,
        out BackpackPlacementValidationResult validationResult)
    {
        var preview = BuildDragPreview(item, origin, ignoredInstanceId);
        validationResult = ToValidation(preview);
        if (preview.mergeCandidate is not { } candidate)
        {
            // The drop would be a plain placement, which is no merge, so the result must not read
            // as valid.
            if (validationResult.IsValid) validationResult.failureReason = BackpackPlacementFailureReason.Overlap;
            return false;
        }

        BackpackPlacementData? source = null;
        // A given id must belong to a placed weapon; without one, the item comes from outside the
        // grid and there is no source to remove.
        if (!TryGetPlacement(candidate.instanceId, out var target)
            || (!string.IsNullOrEmpty(ignoredInstanceId) && !TryGetPlacement(ignoredInstanceId, out source)))
        {
            validationResult.failureReason = BackpackPlacementFailureReason.MissingItem;
            return false;
        }

        var merged = source?.item ?? item!;
        // Checked again because the weapon found by id, and not the item passed in, is what gets
        // merged.
        if (!merged.CanMergeWith(target.item))
        {
            validationResult.failureReason = BackpackPlacementFailureReason.Overlap;
            return false;
        }

        // Takes the source off the board without raising OnRemove; OnMerge alone reports it.
        if (source is not null)
        {
            Vacate(source);
            _state.placements.Remove(source);
        }

        target.item.tier = ResolveMergedLevel(target.item.tier);
        // From here the result describes the target: its cells replace those under the dragged
        // shape, and its id no longer counts as blocking.
        validationResult.occupiedCells = candidate.occupiedCells;
        validationResult.blockingItemInstanceIds.Clear();
        validationResult.mergeSourceInstanceId = source?.item.instanceId;
        validationResult.mergeSourceWeaponId = merged.itemId;
        validationResult.mergeTargetInstanceId = target.item.instanceId;
        validationResult.mergeTargetWeaponId = target.item.itemId;
        OnMerge?.Invoke(validationResult);
        return true;
    }

    public bool TryRemove(string? instanceId)
    {
        if (!TryGetPlacement(instanceId, out var placement)) return false;
        Vacate(placement);
        _state.placements.Remove(placement);
        OnRemove?.Invoke(placement.item.instanceId);
        return true;
    }

    public bool TryGetPlacement(string? instanceId, [NotNullWhen(true)] out BackpackPlacementData? placement)
    {
        placement = null;
        // Without this, a null id would equal the missing id of a placement that has no item.
        if (instanceId is null) return false;
        foreach (var candidate in _state.placements)
        {
            if (!string.Equals(candidate.item?.instanceId, instanceId, StringComparison.Ordinal)) continue;
            placement = candidate;
            return true;
        }

        return false;
    }

    public bool TryGetPlacementAt(GridCoord cell, [NotNullWhen(true)] out BackpackPlacementData? placement) =>
        _placementsByCell.TryGetValue(cell, out placement);

    /// <summary>
    /// A null item has no shape, so the search finds nothing and returns false.
    /// </summary>
    public bool TryFindFreeOriginForItem(BackpackItemData? item, out GridCoord origin, string? ignoredInstanceId = null) =>
        TryFindFreeOriginForShape(item?.shape, out origin, ignoredInstanceId);

    /// <summary>The first place where the shape fits, row by row.</summary>
    public bool TryFindFreeOriginForShape(ShapeLayoutData? shape, out GridCoord origin, string? ignoredInstanceId = null)
    {
        for (var y = 0; y < GridSize.height; y++)
        {
            for (var x = 0; x < GridSize.width; x++)
            {
                origin = new GridCoord(x, y);
                // Cells of a possible merge partner count as taken here, so the place found suits
                // TryPlace.
                if (CanPlaceShapeWithoutOverlap(shape, origin, ignoredInstanceId)) return true;
            }
        }

        origin = default;
        return false;
    }

    /// <summary>For the developer menu: upgrades a random weapon below the highest tier, without raising an event.</summary>
    public bool TryIncreaseRandomWeaponMergeLevel([NotNullWhen(true)] out BackpackPlacementData? upgradedPlacement)
    {
        // Weapons without an item id are left out too. The result is null when nothing can rise.
        var candidates = _state.placements.FindAll(placement =>
            !string.IsNullOrWhiteSpace(placement.item?.itemId) && placement.item.tier < BackpackItemData.HighestTier);
        upgradedPlacement = candidates.Count > 0 ? candidates[EngineRandom.Range(0, candidates.Count)] : null;
        if (upgradedPlacement is null) return false;
        upgradedPlacement.item.tier++;
        return true;
    }

    private static BackpackPlacementValidationResult ToValidation(BackpackDragPreviewResult preview) => new()
    {
        failureReason = preview.failureReason,
        occupiedCells = preview.occupiedCells,
        blockingItemInstanceIds = preview.blockingItemInstanceIds,
    };

    /// <summary>
    /// An empty id ignores nothing; otherwise it would match placed weapons that have no id.
    /// </summary>
    private static bool IsIgnored(BackpackPlacementData placement, string? ignoredInstanceId) =>
        !string.IsNullOrEmpty(ignoredInstanceId)
        && string.Equals(placement.item?.instanceId, ignoredInstanceId, StringComparison.Ordinal);

    private bool IsPlainPlacement(
        BackpackItemData? item, GridCoord origin, string? ignoredInstanceId,
        out BackpackPlacementValidationResult validationResult)
    {
        var preview = BuildDragPreview(item, origin, ignoredInstanceId);
        // The preview reports a merge as success, so it is turned into a failure here for callers
        // that only place or move.
        if (preview.CanMerge) preview.failureReason = BackpackPlacementFailureReason.Overlap;
        validationResult = ToValidation(preview);
        return validationResult.IsValid;
    }

    /// <summary>
    /// Applies the cell rules of the preview without merging, and stops at the first cell that does
    /// not fit.
    /// </summary>
    private bool CanPlaceShapeWithoutOverlap(ShapeLayoutData? shape, GridCoord origin, string? ignoredInstanceId)
    {
        if (shape is not { HasCells: true }) return false;
        foreach (var offset in shape.occupiedCells)
        {
            var cell = origin + offset;
            if (!GridSize.Contains(cell) || IsClosed(cell)) return false;
            if (TryGetPlacementAt(cell, out var placement) && !IsIgnored(placement, ignoredInstanceId)) return false;
        }

        return true;
    }

    /// <summary>One tier up, and with the run's perks sometimes two.</summary>
    private int ResolveMergedLevel(int currentLevel)
    {
        var merged = Math.Min(BackpackItemData.HighestTier, currentLevel + 1);
        // At the highest tier the perks are not asked. Below it there is room for one more, so
        // merged + 1 stays within the limit: tier 1 becomes 2, or 3 if the draw succeeds and 2 is
        // not yet the highest.
        if (merged >= BackpackItemData.HighestTier || _getPerkStats is null) return merged;
        var chance = Numbers.Clamp01(_getPerkStats().extraMergeLevelUpChance);
        return chance > 0f && EngineRandom.Value < chance ? merged + 1 : merged;
    }

    private void Occupy(BackpackPlacementData placement)
    {
        // Does not check for other weapons: if two placements of a loaded board share a cell, the
        // later one owns it in the index.
        for (var i = 0; i < CountCells(placement); i++) _placementsByCell[placement.GetAbsoluteCell(i)] = placement;
    }

    private void Vacate(BackpackPlacementData placement)
    {
        for (var i = 0; i < CountCells(placement); i++) _placementsByCell.Remove(placement.GetAbsoluteCell(i));
    }

    /// <summary>
    /// A placement without item or shape counts as zero cells, so it stays in the list but takes no
    /// room.
    /// </summary>
    private static int CountCells(BackpackPlacementData placement) => placement.item?.shape?.occupiedCells?.Count ?? 0;
}
