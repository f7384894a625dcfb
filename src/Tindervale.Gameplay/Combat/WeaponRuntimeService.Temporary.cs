using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

// Weapons that are on the board for one wave only.
public sealed partial class WeaponRuntimeService
{
    private readonly List<BackpackPlacementData> _temporaryBattlePlacements = [];
    private readonly List<WeaponRuntime> _unlockingRuntimes = [];

    public IReadOnlyList<BackpackPlacementData> TemporaryBattlePlacements => _temporaryBattlePlacements;

    public bool HasLockedTemporaryBattleWeapons
    {
        get
        {
            foreach (var runtime in _runtimes)
            {
                if (runtime is { IsTemporaryBattleWeapon: true, IsTemporaryBattleAttackLocked: true }) return true;
            }

            return false;
        }
    }

    /// <summary>The weapon appears at once, under an id of its own, but waits with its attacks until all are unlocked.</summary>
    public bool TryAddTemporaryBattlePlacement(
        BackpackPlacementData? placement, [NotNullWhen(true)] out WeaponRuntime? runtime)
    {
        runtime = null;
        if (placement is null) return false;
        var clone = CloneAsTemporary(placement, _temporaryBattlePlacements.Count);
        runtime = AddRuntime(clone, _runtimes.Count, isTemporary: true);
        if (runtime is null) return false;
        _temporaryBattlePlacements.Add(clone);
        runtime.IsTemporaryBattleAttackLocked = true;
        _runtimes.Sort(s_byRuntimeId);
        RefreshDerivedCombatState();
        InitializeWeaponCooldown(runtime);
        return true;
    }

    /// <summary>Replaces the temporary placements. Their runtimes follow with the next rebuild.</summary>
    public void SetTemporaryBattlePlacements(IReadOnlyList<BackpackPlacementData?>? placements)
    {
        _temporaryBattlePlacements.Clear();
        for (var i = 0; i < placements?.Count; i++)
        {
            if (placements[i] is { } placement) _temporaryBattlePlacements.Add(CloneAsTemporary(placement, i));
        }
    }

    /// <summary>Removes temporary weapons and returns how many. Backpack weapons are never removed.</summary>
    public int RemoveTemporaryBattleRuntimes(IReadOnlyCollection<string>? runtimeIds)
    {
        if (runtimeIds is not { Count: > 0 }) return 0;
        var ids = new HashSet<string>(runtimeIds, StringComparer.Ordinal);
        _temporaryBattlePlacements.RemoveAll(placement => ids.Contains(placement.item.instanceId));
        foreach (var runtime in _runtimes)
        {
            if (IsLeaving(runtime)) _runtimeById.Remove(runtime.RuntimeId);
        }

        var count = _runtimes.RemoveAll(IsLeaving);
        if (count > 0) RefreshDerivedCombatState();
        return count;

        bool IsLeaving(WeaponRuntime runtime) => runtime.IsTemporaryBattleWeapon && ids.Contains(runtime.RuntimeId);
    }

    /// <summary>Lets the summoned weapons that were waiting attack. Returns true if there were any.</summary>
    public bool UnlockTemporaryBattleWeaponAttacks()
    {
        _unlockingRuntimes.Clear();
        foreach (var runtime in _runtimes)
        {
            if (runtime is not { IsTemporaryBattleWeapon: true, IsTemporaryBattleAttackLocked: true }) continue;
            runtime.IsTemporaryBattleAttackLocked = false;
            _unlockingRuntimes.Add(runtime);
        }

        if (_unlockingRuntimes.Count == 0) return false;

        // Auras reach them only now, and their first wait already depends on these.
        RefreshDerivedCombatState();
        foreach (var runtime in _unlockingRuntimes)
        {
            InitializeWeaponCooldown(runtime);
            JoinSummonerOverdrive(runtime);
        }

        return true;
    }

    /// <summary>Clears the temporary placements. Their runtimes stay until the next rebuild.</summary>
    public void ClearTemporaryBattlePlacements() => _temporaryBattlePlacements.Clear();

    /// <summary>An overdrive also holds for coils that came with it, or after it had begun.</summary>
    private void JoinSummonerOverdrive(WeaponRuntime runtime)
    {
        if (TryGetRuntime(runtime.SummonerRuntimeId, out var summoner)
            && summoner.ActiveAbility is { Kind: WeaponActiveAbilityKind.EngineerCoilOverdrive, State.IsActive: true, TargetCount: > 1 }
            && string.Equals(runtime.WeaponId, summoner.BattleSummonedWeaponId, StringComparison.Ordinal))
            runtime.TemporaryTargetCountOverride = summoner.ActiveAbility.TargetCount;
    }

    private static BackpackPlacementData CloneAsTemporary(BackpackPlacementData placement, int index)
    {
        var clone = placement.Clone();
        var itemId = string.IsNullOrEmpty(clone.item.itemId) ? "TemporaryWeapon" : clone.item.itemId;
        clone.item.instanceId = string.Create(
            CultureInfo.InvariantCulture, $"TemporaryBattle_{itemId}_{clone.origin.x}_{clone.origin.y}_{index}");
        return clone;
    }
}
