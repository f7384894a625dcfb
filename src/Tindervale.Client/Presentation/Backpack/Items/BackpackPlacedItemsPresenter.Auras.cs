/*
 * Marks the cells around weapons that strengthen their neighbours, in two steps.
 * SetAuraBuffVisuals works out which cells to mark, stores prefab, world position and occupancy
 * for each, and raises a dirty flag. The presenter's public Render sees the flag and calls
 * RebuildAuraBuffVisuals, which replaces the scene objects. Positions and occupancy are fixed in
 * the first step, so after a weapon moves that step must run again before the marks follow.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Mastery;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Items;

// Marks on the cells that a helper strengthens.
public sealed partial class BackpackPlacedItemsPresenter
{
    private readonly List<SceneObject> _auraBuffCellVisuals = [];
    private readonly List<AuraBuffCellVisualData> _auraBuffCellVisualData = [];
    private readonly NeighbourCells _neighbours = new();

    private bool _isAuraBuffVisualDirty = true;

    /// <summary>Finds the cells around all helpers. The next <see cref="Render"/> marks them.</summary>
    public void SetAuraBuffVisuals(IReadOnlyList<WeaponRuntime>? runtimes)
    {
        // A null list skips the loop, so the next Render just removes the old marks.
        _auraBuffCellVisualData.Clear();
        _isAuraBuffVisualDirty = true;
        for (var i = 0; i < runtimes?.Count; i++)
        {
            if (IsAuraSource(runtimes[i]) && _visuals.TryGet(runtimes[i].WeaponId, out var config) && config.BuffCellPrefab is { } prefab)
                CollectBuffCells(runtimes[i].Placement!, prefab, runtimes);
        }
    }

    /// <summary>
    /// Either rule is enough: a placed weapon with the cashier bonus active counts even when
    /// HasUseForNeighbours says no. SetAuraBuffVisuals reads Placement without a null check after
    /// this test, so a new rule must accept placed weapons only.
    /// </summary>
    private static bool IsAuraSource(WeaponRuntime runtime) =>
        (BackpackAuraResolver.IsAuraSource(runtime) && WeaponMasteryLook.HasUseForNeighbours(runtime.WeaponId, runtime.MetaLevel))
        || (runtime.MasteryBonuses.cashierWalletThresholdAdjacentCritChanceActive && BackpackAuraResolver.IsPlaced(runtime));

    /// <summary>Collects the marks around one helper. A cell between two helpers gets a mark from each.</summary>
    private void CollectBuffCells(BackpackPlacementData source, Template prefab, IReadOnlyList<WeaponRuntime> runtimes)
    {
        foreach (var cell in _neighbours.Find(source.item.shape.occupiedCells, source.origin, GridView.GridSize))
            _auraBuffCellVisualData.Add(new AuraBuffCellVisualData(prefab, GridView.GetCellWorldPosition(cell), IsOccupied(cell, runtimes)));
    }

    /// <summary>
    /// Shape cells are relative to the placement's origin and are shifted before comparing: origin
    /// (2, 1) with own cell (1, 0) covers (3, 1).
    /// </summary>
    private static bool IsOccupied(GridCoord cell, IReadOnlyList<WeaponRuntime> runtimes)
    {
        for (var i = 0; i < runtimes.Count; i++)
        {
            if (runtimes[i].Placement is not { item.shape.occupiedCells: { } cells } placement) continue;
            foreach (var own in cells)
            {
                if (placement.origin + own == cell) return true;
            }
        }

        return false;
    }

    private void RebuildAuraBuffVisuals()
    {
        _isAuraBuffVisualDirty = false;
        DestroyAuraBuffVisuals();
        // Without a living highlights root the marks hang under the items root, which the
        // constructor requires.
        var parent = _roots.backpackPreviewHighlightsRoot.IsAlive() ? _roots.backpackPreviewHighlightsRoot : _roots.backpackPlacedItemsRoot;
        foreach (var (prefab, position, isOccupied) in _auraBuffCellVisualData)
        {
            var mark = Templates.Create(prefab, position, null, parent);
            mark.Get<AuraMarkView>()?.SetOccupied(isOccupied);
            _auraBuffCellVisuals.Add(mark);
        }
    }

    private void DestroyAuraBuffVisuals()
    {
        foreach (var mark in _auraBuffCellVisuals) Lifetime.Destroy(mark);
        _auraBuffCellVisuals.Clear();
    }

    private readonly record struct AuraBuffCellVisualData(Template Prefab, Vector3 WorldPosition, bool IsOccupied);
}
