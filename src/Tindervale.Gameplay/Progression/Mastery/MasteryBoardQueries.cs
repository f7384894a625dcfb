/*
 * Answers counting, faction and neighbour questions about a list of weapons for the mastery rules.
 * The constructor indexes definitions by weapon id for the faction tests; Rebuild then takes the
 * weapon list and maps each cell of a placed weapon to that weapon. Counts walk the list, so they
 * include weapons that are not placed, while neighbour queries look up the cells beside the source
 * in the map. Call Rebuild again after weapons are added, moved or removed, because the list is
 * held by reference and the map only changes there.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// What mastery asks about the weapons on the board as of the last <see cref="Rebuild"/>. Neighbours share an edge, and each
/// counts once. The queries reuse their lists, so none may be called from within another.
/// </summary>
public sealed class MasteryBoardQueries
{
    private readonly Dictionary<GridCoord, WeaponRuntime> _runtimeByCell = [];
    private readonly Dictionary<string, WeaponDefinitionData> _definitionByWeaponId = new(StringComparer.Ordinal);
    /// <summary>
    /// Scratch set of both unique counts, so each clears it before use.
    /// </summary>
    private readonly HashSet<string> _uniqueIds = new(StringComparer.Ordinal);
    /// <summary>
    /// Runtime ids already taken by the current CollectAdjacent pass.
    /// </summary>
    private readonly HashSet<string> _dedupeRuntimeIds = new(StringComparer.Ordinal);
    /// <summary>
    /// Result of the last CollectAdjacent call, overwritten by the next one. Callers read it at
    /// once and never hand it out.
    /// </summary>
    private readonly List<WeaponRuntime> _adjacentRuntimes = [];

    /// <summary>
    /// Empty until the first Rebuild, so earlier queries count 0 and find nothing.
    /// </summary>
    private IReadOnlyList<WeaponRuntime> _runtimes = [];

    public MasteryBoardQueries(IReadOnlyList<WeaponDefinitionData?>? weaponDefinitions)
    {
        foreach (var definition in weaponDefinitions ?? [])
        {
            // Null definitions and blank ids are skipped. If two definitions share an id after
            // trimming, the later one wins.
            if (!string.IsNullOrWhiteSpace(definition?.weaponId)) _definitionByWeaponId[definition.weaponId.Trim()] = definition;
        }
    }

    /// <summary>A support weapon that helps its neighbours right now.</summary>
    public static bool IsValidAuraSource([NotNullWhen(true)] WeaponRuntime? runtime) =>
        runtime is not null && BackpackAuraResolver.IsAuraSource(runtime);

    public void Rebuild(IReadOnlyList<WeaponRuntime>? runtimes)
    {
        _runtimes = runtimes ?? [];
        _runtimeByCell.Clear();
        for (var i = 0; i < _runtimes.Count; i++)
        {
            var runtime = _runtimes[i];
            // A weapon without a place has no cells to map, but it stays in the list and still
            // counts there.
            if (!BackpackAuraResolver.IsPlaced(runtime)) continue;
            var cells = runtime.Placement!.item.shape.occupiedCells;
            // Shape cells are offsets from the origin: offset (1,0) at origin (2,1) maps cell
            // (3,1). Should two weapons claim a cell, the later one in the list holds it.
            for (var cell = 0; cell < cells.Count; cell++) _runtimeByCell[runtime.Placement.origin + cells[cell]] = runtime;
        }
    }

    public int CountWeaponId(string? weaponId)
    {
        var count = 0;
        for (var i = 0; i < _runtimes.Count; i++)
        {
            if (IsWeapon(_runtimes[i], weaponId)) count++;
        }

        return count;
    }

    /// <summary>
    /// Copies of a weapon count once: ids A, A and B give 2. Blank ids are left out.
    /// </summary>
    public int CountUniqueWeaponIds()
    {
        _uniqueIds.Clear();
        for (var i = 0; i < _runtimes.Count; i++)
        {
            if (!string.IsNullOrWhiteSpace(_runtimes[i].WeaponId)) _uniqueIds.Add(_runtimes[i].WeaponId);
        }

        return _uniqueIds.Count;
    }

    /// <summary>Whether the weapon is the first of its kind on the board, for rules that apply once for each kind.</summary>
    public bool IsFirstRuntimeForWeaponId(WeaponRuntime? runtime)
    {
        if (runtime is null) return false;
        for (var i = 0; i < _runtimes.Count; i++)
        {
            // The first match in list order decides, so a later copy gets false without looking
            // further. A weapon with a blank id matches nothing, not even itself, and ends at
            // false.
            if (IsWeapon(_runtimes[i], runtime.WeaponId)) return ReferenceEquals(_runtimes[i], runtime);
        }

        return false;
    }

    public int CountUniqueFactionWeaponIds(WeaponMasteryFactionTag faction)
    {
        _uniqueIds.Clear();
        for (var i = 0; i < _runtimes.Count; i++)
        {
            if (IsWeaponInFaction(_runtimes[i].WeaponId, faction)) _uniqueIds.Add(_runtimes[i].WeaponId);
        }

        return _uniqueIds.Count;
    }

    /// <summary>
    /// False for a blank id and for an id without a definition; otherwise the resolver decides from
    /// the definition.
    /// </summary>
    public bool IsWeaponInFaction(string? weaponId, WeaponMasteryFactionTag faction) =>
        !string.IsNullOrWhiteSpace(weaponId) && _definitionByWeaponId.TryGetValue(weaponId, out var definition)
        && WeaponMasteryFactionResolver.IsInFaction(definition, faction);

    /// <summary>
    /// Sums tiers rather than weapons: tiers 2 and 3 give 5. A null exclusion leaves nothing out,
    /// and a negative tier counts as 0 so that it cannot lower the sum.
    /// </summary>
    public int CountFactionWeaponTiers(WeaponMasteryFactionTag faction, WeaponRuntime? excludedRuntime)
    {
        var tiers = 0;
        for (var i = 0; i < _runtimes.Count; i++)
        {
            if (!ReferenceEquals(_runtimes[i], excludedRuntime) && IsWeaponInFaction(_runtimes[i].WeaponId, faction))
                tiers += Math.Max(0, _runtimes[i].Tier);
        }

        return tiers;
    }

    public int CountAdjacentFaction(WeaponRuntime? source, WeaponMasteryFactionTag faction)
    {
        var count = 0;
        CollectAdjacent(source);
        foreach (var runtime in _adjacentRuntimes)
        {
            if (IsWeaponInFaction(runtime.WeaponId, faction)) count++;
        }

        return count;
    }

    public bool HasOtherFactionRuntime(WeaponRuntime? source, WeaponMasteryFactionTag faction)
    {
        // None is refused up front, so the resolver is never asked about it here.
        if (source is null || faction == WeaponMasteryFactionTag.None) return false;
        for (var i = 0; i < _runtimes.Count; i++)
        {
            if (!ReferenceEquals(_runtimes[i], source) && IsWeaponInFaction(_runtimes[i].WeaponId, faction)) return true;
        }

        return false;
    }

    public void CollectWeaponRuntimes(string? weaponId, List<WeaponRuntime> results)
    {
        results.Clear();
        for (var i = 0; i < _runtimes.Count; i++)
        {
            if (IsWeapon(_runtimes[i], weaponId)) results.Add(_runtimes[i]);
        }
    }

    /// <summary>The neighbours that can attack: only they gain from auras.</summary>
    public void CollectAdjacentAuraTargets(WeaponRuntime? source, List<WeaponRuntime> results)
    {
        results.Clear();
        CollectAdjacent(source);
        foreach (var runtime in _adjacentRuntimes)
        {
            // Neighbours without a runtime id are dropped here, although CollectAdjacent may list
            // one.
            if (runtime.CanReceiveAuras && !string.IsNullOrEmpty(runtime.RuntimeId)) results.Add(runtime);
        }
    }

    public void CollectAdjacentWeaponRuntimes(WeaponRuntime? source, string? weaponId, List<WeaponRuntime> results)
    {
        results.Clear();
        CollectAdjacent(source);
        foreach (var runtime in _adjacentRuntimes)
        {
            if (IsWeapon(runtime, weaponId) && !string.IsNullOrEmpty(runtime.RuntimeId)) results.Add(runtime);
        }
    }

    /// <summary>
    /// Walks the cells itself and stops at the first touch, so it leaves the shared neighbour list
    /// alone. A weapon is not adjacent to itself.
    /// </summary>
    public bool IsAuraSourceAdjacentToTarget(WeaponRuntime? source, WeaponRuntime? target)
    {
        if (!IsValidAuraSource(source) || target is null || ReferenceEquals(source, target) || !target.CanReceiveAuras
            || !BackpackAuraResolver.IsPlaced(target)) return false;
        var cells = source.Placement!.item.shape.occupiedCells;
        for (var i = 0; i < cells.Count; i++)
        {
            foreach (var side in BackpackAuraResolver.Sides)
            {
                if (IsTargetAtCell(target, source.Placement.origin + cells[i] + side)) return true;
            }
        }

        return false;
    }

    public bool IsTargetAtCell(WeaponRuntime? target, GridCoord cell) =>
        target is not null && _runtimeByCell.TryGetValue(cell, out var runtime) && ReferenceEquals(runtime, target);

    /// <summary>
    /// Ignores case, and trims only the id that is asked for: " abc " matches "ABC". A blank id
    /// matches nothing, so a count for it is 0.
    /// </summary>
    private static bool IsWeapon(WeaponRuntime runtime, string? weaponId) =>
        !string.IsNullOrWhiteSpace(weaponId)
        && weaponId.AsSpan().Trim().Equals(runtime.WeaponId, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Fills the shared list with the weapons beside the source, ordered by source cell and then by
    /// side. It ends up empty for a null or unplaced source.
    /// </summary>
    private void CollectAdjacent(WeaponRuntime? source)
    {
        _adjacentRuntimes.Clear();
        _dedupeRuntimeIds.Clear();
        if (source is null || !BackpackAuraResolver.IsPlaced(source)) return;
        var cells = source.Placement!.item.shape.occupiedCells;
        for (var i = 0; i < cells.Count; i++)
        {
            foreach (var side in BackpackAuraResolver.Sides)
            {
                // A side may lead back into the source's own shape, hence the reference test. A
                // neighbour touching two source cells is found twice, but its runtime id enters
                // the set only once.
                if (_runtimeByCell.TryGetValue(source.Placement.origin + cells[i] + side, out var runtime)
                    && !ReferenceEquals(runtime, source) && _dedupeRuntimeIds.Add(runtime.RuntimeId)) _adjacentRuntimes.Add(runtime);
            }
        }
    }
}
