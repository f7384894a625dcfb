/*
 * Works out what the Firefighter's vertical wave does to enemies through mastery: it pushes them
 * back and corrodes them. Both entry points first ask IsWaveOfFirefighter and then look for a
 * matching unlocked row. The pushback is carried out here through the battle controller, whereas
 * the corrosion is only returned as a number that the caller has to apply.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

// The Firefighter's wave.
public static partial class WeaponMasteryTrapHandler
{
    /// <summary>
    /// The row's radius serves as the distance of the push, not as an area. The result is false
    /// when the battle controller does not move the enemy, even if the row is unlocked.
    /// </summary>
    public static bool TryApplyVerticalWavePushback(
        WeaponRuntime? sourceWeapon, EnemyRuntime? enemy, BattleController? battleController, WeaponMasteryRunContext? context) =>
        IsWaveOfFirefighter(sourceWeapon) && enemy is { IsAlive: true } && battleController is not null && context is not null
        && context.Snapshot.TryFindUnlockedEffect(
            sourceWeapon!.WeaponId, WeaponMasteryEffectType.VerticalWavePushback,
            static row => row.radius > 0f && MasteryDerivedStatRules.IsFirefighterVerticalWavePushbackRow(row), out var row)
        && battleController.TryMoveEnemyBackwardOnPath(enemy, row.radius);

    /// <summary>Corrosion charges that the wave adds to each enemy it touches.</summary>
    public static int ResolveFirefighterWaveCorrosionCharges(
        WeaponRuntime? sourceWeapon, WeaponMasteryRunContext? context, WeaponRuntimeService? roster)
    {
        if (!IsWaveOfFirefighter(sourceWeapon) || context is null || roster is null) return 0;
        var helpers = 0;
        for (var i = 0; i < roster.Runtimes.Count; i++)
        {
            var weaponId = roster.Runtimes[i].WeaponId;
            // Each weapon counts, not each kind. Two Chemists and one Mutant make three helpers,
            // and a row with a chargeAmount of 2 then gives 6 charges.
            if (Ids.Same(weaponId, WeaponIds.Chemist) || Ids.Same(weaponId, WeaponIds.Mutant)) helpers++;
        }

        return helpers > 0 && context.Snapshot.TryFindUnlockedEffect(
            sourceWeapon!.WeaponId, WeaponMasteryEffectType.FirefighterWaveCorrosionPerChemistOrMutant,
            static row => row.chargeAmount > 0 && Ids.Same(row.effectId, WeaponMasteryEffectIds.FirefighterWaveCorrosionPerChemistOrMutant),
            out var row)
            ? row.chargeAmount * helpers
            : 0;
    }

    /// <summary>
    /// The pattern is checked as well as the id, so a Firefighter that attacks in another pattern
    /// gets neither effect.
    /// </summary>
    private static bool IsWaveOfFirefighter(WeaponRuntime? weapon) =>
        weapon is { AttackPatternType: WeaponAttackPatternType.VerticalWave } && Ids.Same(weapon.WeaponId, WeaponIds.Firefighter);
}
