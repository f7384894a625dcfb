/*
 * Puts temporary coils onto the board for an engineer's cast, takes them off again, and sets how
 * many targets the engineer's coils strike. Each fill is recorded in _engineerTemporaryBoardFills
 * with its cast token and the runtime ids of its coils, so that clearing removes just those. A new
 * fill first clears the engineer's older ones. The target count does not use these records: it
 * finds the coils in the roster by weapon id and summoner.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Combat.Abilities;

// The engineer's coils: more of them, and each strikes more enemies.
public sealed partial class WeaponActiveAbilityEffectService
{
    /// <summary>
    /// The tier of each coil in a fill, whatever the engineer's own tier.
    /// </summary>
    private const int EngineerTemporaryGoldenCoilTier = 4;

    /// <summary>
    /// Holds only fills that added at least one coil.
    /// </summary>
    private readonly List<EngineerTemporaryBoardFillRuntime> _engineerTemporaryBoardFills = [];

    /// <summary>Mastery lets the engineer put coils onto all free cells for the ability's time.</summary>
    private bool ApplyEngineerTemporaryBoardFill(WeaponRuntime engineer, long castToken, WeaponRuntimeService? roster)
    {
        // These checks come before the clearing, so a cast that cannot fill leaves an earlier fill
        // standing.
        if (castToken < 1 || roster is null || !engineer.ActiveAbility.HasDuration
            || !TryGetUnlockedTemporaryBoardFillRow(engineer, roster, out var row)
            || _engineerTemporaryCoilCellsProvider?.Invoke(engineer) is not { Count: > 0 } cells) return false;
        var hasCleared = ClearEngineerTemporaryBoardFill(engineer, 0, roster);
        var fill = new EngineerTemporaryBoardFillRuntime(engineer.RuntimeId, castToken);

        // A copy: the provider reuses its list, and adding a coil may call it.
        foreach (var cell in new HashSet<GridCoord>(cells))
        {
            // A cell that the roster refuses is passed over, and the rest are still tried.
            if (roster.TryAddTemporaryBattlePlacement(CreateTemporaryCoilPlacement(row.targetWeaponId!, cell, engineer), out var coil))
                fill.RuntimeIds.Add(coil.RuntimeId);
        }

        // The result tells whether the board changed: without new coils it is true only if old
        // ones were removed.
        if (fill.RuntimeIds.Count == 0) return hasCleared;
        _engineerTemporaryBoardFills.Add(fill);
        return true;
    }

    /// <summary>
    /// The first unlocked fill effect that names a weapon wins. Rows with a blank target are
    /// skipped, which is why the caller may use targetWeaponId without a null check.
    /// </summary>
    private static bool TryGetUnlockedTemporaryBoardFillRow(
        WeaponRuntime engineer, WeaponRuntimeService roster, out WeaponMasteryEffectRow row)
    {
        row = default;
        if (roster.WeaponMasteryRunContext is not { } context) return false;
        foreach (var unlocked in context.Snapshot.GetUnlockedEffectsForWeapon(engineer.WeaponId))
        {
            if (unlocked.effectType != WeaponMasteryEffectType.TemporaryBoardFill || string.IsNullOrWhiteSpace(unlocked.targetWeaponId))
                continue;
            row = unlocked;
            return true;
        }

        return false;
    }

    /// <summary>
    /// The shape is a single cell at offset (0, 0), so the coil covers exactly its origin.
    /// </summary>
    private static BackpackPlacementData CreateTemporaryCoilPlacement(string weaponId, GridCoord cell, WeaponRuntime engineer) => new()
    {
        origin = cell,
        item = new BackpackItemData
        {
            itemId = weaponId,
            tier = EngineerTemporaryGoldenCoilTier,
            summonerRuntimeId = engineer.RuntimeId,
            shape = new ShapeLayoutData { occupiedCells = [new GridCoord(0, 0)] },
        },
    };

    /// <param name="castToken">0 stands for all casts.</param>
    private bool ClearEngineerTemporaryBoardFill(WeaponRuntime engineer, long castToken, WeaponRuntimeService? roster)
    {
        var runtimeIds = new List<string>();
        for (var i = _engineerTemporaryBoardFills.Count - 1; i >= 0; i--)
        {
            var fill = _engineerTemporaryBoardFills[i];
            // A token of 7 picks only the fill of cast 7; with 0 the first test is skipped and the
            // engineer's id alone decides.
            if ((castToken > 0 && fill.CastToken != castToken)
                || !string.Equals(fill.SourceRuntimeId, engineer.RuntimeId, StringComparison.Ordinal)) continue;
            runtimeIds.AddRange(fill.RuntimeIds);
            _engineerTemporaryBoardFills.RemoveAt(i);
        }

        // Without a roster the records are dropped all the same, and the comparison with null
        // yields false.
        return roster?.RemoveTemporaryBattleRuntimes(runtimeIds) > 0;
    }

    private static void SetEngineerCoilTargetCount(WeaponRuntime engineer, WeaponRuntimeService? roster, int targetCount)
    {
        // With a null roster the comparison is false at once, so the loop does not run.
        for (var i = 0; i < roster?.Runtimes.Count; i++)
        {
            if (IsEngineerOwnedElectricCoil(engineer, roster.Runtimes[i]))
                roster.Runtimes[i].TemporaryTargetCountOverride = targetCount;
        }
    }

    /// <summary>
    /// The summoner id keeps two engineers' coils apart. An engineer with a blank summoned weapon
    /// id owns none.
    /// </summary>
    private static bool IsEngineerOwnedElectricCoil(WeaponRuntime engineer, WeaponRuntime weapon) =>
        weapon.IsTemporaryBattleWeapon && !string.IsNullOrWhiteSpace(engineer.BattleSummonedWeaponId)
        && string.Equals(weapon.WeaponId, engineer.BattleSummonedWeaponId, StringComparison.Ordinal)
        && string.Equals(weapon.SummonerRuntimeId, engineer.RuntimeId, StringComparison.Ordinal);
}
