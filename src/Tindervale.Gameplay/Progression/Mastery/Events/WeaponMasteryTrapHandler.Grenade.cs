/*
 * Charges the Molotov's grenade counter from expired mines and throws the grenade when the counter
 * is full. TryApplyMineExpireChargeGrenade adds the charge and passes the change to
 * TryApplyMolotovChargeGrenadeAtThreshold, which can also be called by itself to retry a full
 * counter. From there ApplyMolotovChargeGrenadeDamage picks the target and launches a projectile,
 * or falls back to ApplyGrenadeBlast. A launched grenade does no damage here: whoever handles its
 * landing has to apply the blast. The counter is emptied only when the throw reports success.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>Launches a grenade that deals its damage on landing. Returns false if it cannot be launched.</summary>
public delegate bool MineExpireGrenadeProjectileSpawner(
    WeaponRuntime sourceWeapon, Vector3 startPosition, string targetEnemyRuntimeId, Vector3 targetPosition, int damage, float radius);

// The Molotov's grenade: mines that expire without exploding charge it.
public static partial class WeaponMasteryTrapHandler
{
    public static bool TryApplyMineExpireChargeGrenade(
        SpawnedWorldEffectRuntime? effect, BattleController? battleController, EnemyWorldPositionResolver? positionResolver,
        WeaponMasteryRunContext? context, WeaponRuntimeService? roster, MineExpireGrenadeProjectileSpawner? grenadeSpawner)
    {
        if (context is null || !TryGetMolotovOfMine(effect, roster, out var weapon)) return false;
        var isApplied = false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            // The cap equals the threshold, so surplus charges are not saved for a second grenade.
            // The roster cannot be null here, because TryGetMolotovOfMine succeeds only with one.
            if (!IsGrenadeRow(row) || row.chargeAmount < 1 || !roster!.TryAddMasteryCounterCharge(
                weapon.RuntimeId, row.effectId, row.chargeAmount, row.threshold, row.threshold,
                MasteryCounterPersistence.ResetBetweenWaves, out var change)) continue;
            isApplied = true;
            // The result is ignored on purpose of the return value's meaning: true says that the
            // mine's charge was counted, whether or not a grenade flew. The mine's position is
            // where the grenade starts.
            TryApplyMolotovChargeGrenadeAtThreshold(
                weapon, change, battleController, positionResolver, context, roster, grenadeSpawner, effect!.WorldPosition);
        }

        return isApplied;
    }

    /// <summary>
    /// Throws the grenade of a full counter. Without anybody to throw at the counter stays full, into the next wave if need
    /// be, and the run host retries every frame.
    /// </summary>
    public static bool TryApplyMolotovChargeGrenadeAtThreshold(
        WeaponRuntime? sourceWeapon, MasteryCounterChange change, BattleController? battleController,
        EnemyWorldPositionResolver? positionResolver, WeaponMasteryRunContext? context, WeaponRuntimeService? roster,
        MineExpireGrenadeProjectileSpawner? grenadeSpawner, Vector3 fallbackStartPosition)
    {
        if (battleController is null || positionResolver is null || context is null || roster is null
            || !WeaponMasteryCounterEventRules.IsMolotovWeaponId(sourceWeapon?.WeaponId)) return false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(sourceWeapon!.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            // The change only describes the counter at the time of the add, so the live counter is
            // checked too; a counter emptied in between must not throw again.
            if (!IsGrenadeRow(row) || !Ids.Same(row.effectId, change.EffectId) || change.CurrentValue < row.threshold
                || !sourceWeapon.MasteryCounters.TryGetCounter(row.effectId, out var counter) || counter.Value < row.threshold) continue;
            if (ApplyMolotovChargeGrenadeDamage(
                battleController, positionResolver, fallbackStartPosition, sourceWeapon, row, grenadeSpawner))
            {
                // Emptying also sets the counter back to ending with the wave, after a failed
                // throw may have made it persistent.
                roster.EmptyCounter(sourceWeapon, row, MasteryCounterPersistence.ResetBetweenWaves);
                return true;
            }

            // The value stays the same and only the persistence changes, which carries the full
            // counter over the end of the wave.
            roster.TrySetMasteryCounterValue(
                sourceWeapon.RuntimeId, row.effectId, counter.Value, counter.Cap, counter.Threshold,
                MasteryCounterPersistence.PersistBetweenWaves, out _);
            return false;
        }

        return false;
    }

    /// <summary>Throws at the enemy nearest the base, or strikes at once if the launch fails. False without an enemy.</summary>
    public static bool ApplyMolotovChargeGrenadeDamage(
        BattleController battleController, EnemyWorldPositionResolver positionResolver, Vector3 fallbackStartPosition,
        WeaponRuntime sourceWeapon, in WeaponMasteryEffectRow row, MineExpireGrenadeProjectileSpawner? grenadeSpawner)
    {
        // Returning false before any damage is worked out tells the caller to keep the charges.
        if (ResolveFirstAliveEnemyOnPath(battleController.RunState.AliveEnemies) is not { } target
            || !positionResolver(target, out var targetPosition)) return false;
        // The row's damagePercent is a factor on the mine damage: 1.5 with a damage of 40 gives
        // 60. Each factor is held at 0 or above first, so two negative numbers cannot make a
        // positive damage.
        var damage = Numbers.RoundToInt(MathF.Max(0f, row.damagePercent) * Math.Max(0, sourceWeapon.SpawnedWorldEffectStats.damage));
        // A missing spawner gives null, which is not true, so it counts as a failed launch and the
        // blast strikes at the target's position. With a damage of 0 there is neither launch nor
        // blast, yet the method returns true and the charges are spent.
        if (damage > 0 && grenadeSpawner?.Invoke(
            sourceWeapon, fallbackStartPosition, target.RuntimeId, targetPosition, damage, row.radius) != true)
            ApplyGrenadeBlast(battleController, positionResolver, sourceWeapon, targetPosition, damage, row.radius);
        return true;
    }

    /// <summary>Damages the enemies around the point where a grenade lands.</summary>
    /// <param name="reportHit">Called for each enemy that took damage: how much, and whether it died of it.</param>
    public static void ApplyGrenadeBlast(
        BattleController battleController, EnemyWorldPositionResolver positionResolver, WeaponRuntime? sourceWeapon, Vector3 position,
        int damage, float radius, Action<EnemyRuntime, int, bool>? reportHit = null)
    {
        // A kill can set off other explosions that change the list.
        EnemyRuntime[] enemies = [.. battleController.RunState.AliveEnemies];
        foreach (var enemy in enemies)
        {
            // Life is checked again for each enemy, because an earlier hit in this loop may have
            // killed one that was alive when the list was copied. An enemy exactly at the radius
            // is hit; one without a position is skipped.
            if (!enemy.IsAlive || !positionResolver(enemy, out var enemyPosition) || Vector3.Distance(enemyPosition, position) > radius)
                continue;
            var didKill = battleController.ApplyDamage(
                new DamageRequest(
                    enemy, damage, ApplyElectrified: true, ApplyDefense: true,
                    DebugContext: DamageDebugContextFactory.FromWeapon(sourceWeapon, DamageTypes.MasteryMineExpireGrenade, false, damage)),
                out var resolved);
            // The reported number is the damage after the battle controller has resolved it, not
            // the damage asked for, and hits that came to nothing are not reported.
            if (resolved.FinalDamage > 0) reportHit?.Invoke(enemy, resolved.FinalDamage, didKill);
        }
    }

    /// <summary>Returns the enemy farthest along the road; on a tie, the earlier one in the list.</summary>
    public static EnemyRuntime? ResolveFirstAliveEnemyOnPath(IReadOnlyList<EnemyRuntime> aliveEnemies)
    {
        EnemyRuntime? first = null;
        for (var i = 0; i < aliveEnemies.Count; i++)
        {
            // The strict comparison keeps the earlier enemy on a tie: distances of 12, 30 and 30
            // give the second one. Dead enemies still in the list are passed over.
            if (aliveEnemies[i].IsAlive && (first is null || aliveEnemies[i].PathDistance > first.PathDistance)) first = aliveEnemies[i];
        }

        return first;
    }

    /// <summary>
    /// The threshold must be above 0, since an empty counter would otherwise count as full and
    /// throw at every call.
    /// </summary>
    private static bool IsGrenadeRow(in WeaponMasteryEffectRow row) => row is
    {
        effectType: WeaponMasteryEffectType.MineExpireChargeGrenade, damagePercent: > 0f, radius: > 0f, threshold: > 0,
    };

    /// <summary>
    /// Finds the weapon that laid the mine by its runtime id, so a mine whose weapon has left the
    /// roster gives false. The out value may be another kind of weapon when the result is false;
    /// use it only after true.
    /// </summary>
    private static bool TryGetMolotovOfMine(
        SpawnedWorldEffectRuntime? effect, WeaponRuntimeService? roster, [NotNullWhen(true)] out WeaponRuntime? weapon)
    {
        weapon = null;
        return effect is { EffectType: SpawnedWorldEffectType.Mine }
            && roster?.TryGetRuntime(effect.SourceWeaponRuntimeId, out weapon) == true
            && WeaponMasteryCounterEventRules.IsMolotovWeaponId(weapon.WeaponId);
    }
}
