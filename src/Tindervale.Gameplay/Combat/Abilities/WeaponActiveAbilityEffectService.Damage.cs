/*
 * Three area abilities work out a base damage for the enemies they reach and hand each hit to
 * ApplyAbilityDamage. That method sends the hit to the battle controller, then reports the
 * resolved damage to the feedback and tooltip handlers. Each ability walks a copy of the alive
 * list taken from _enemyLists and gives it back after the loop, so the early exits stand before
 * the copy is made. Damage to bosses by the chemist is first scaled down, because the battle
 * scales it up again.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Hits;

namespace Tindervale.Gameplay.Combat.Abilities;

// Abilities that strike many enemies at once.
public sealed partial class WeaponActiveAbilityEffectService
{
    /// <summary>
    /// Tried from the lowest up, so the smallest damage that rounds to the wanted value wins.
    /// </summary>
    private static readonly int[] s_nearbyGuesses = [-2, -1, 0, 1, 2];

    /// <summary>Enemies in the weapon's field die, bosses there are hurt.</summary>
    private void ApplyShotgunTrapExecution(
        WeaponRuntime weapon, BattleController? battleController, EnemyFieldEffectService? enemyFieldEffectService)
    {
        if (battleController is null || enemyFieldEffectService is null
            || FindFieldEffect(weapon, enemyFieldEffectService) is not { } field) return;
        var flatDamage = weapon.ActiveAbility.FlatDamage;
        var enemies = _enemyLists.Copy(battleController.RunState.AliveEnemies);
        for (var i = enemies.Count - 1; i >= 0; i--)
        {
            var enemy = enemies[i];
            if (!EnemyQueryService.IsValidTarget(enemy) || !field.Covers(enemy)) continue;
            // Bosses take the flat damage as a normal hit, and the event is raised only if they
            // lost HP by it.
            if (enemy.IsBoss)
            {
                if (ApplyAbilityDamage(weapon, battleController, enemy, flatDamage, DamageTypes.AbilityExecute))
                    OnShotgunTrapBossDamaged?.Invoke(weapon, enemy);
                continue;
            }

            // Raised before the hit, so listeners run while the enemy still has its HP.
            OnEnemyInstantKilledByAbility?.Invoke(weapon, enemy);
            // The base damage is all HP the enemy has left. The flat damage goes along only in the
            // debug context and does not change the hit.
            ApplyAbilityDamage(
                weapon, battleController, enemy, enemy.CurrentHp, DamageTypes.AbilityExecute, isInstantKill: true,
                instantKillNormalDamage: flatDamage);
        }

        _enemyLists.Return(enemies);
    }

    /// <summary>Takes a share of everybody's current HP and leaves corrosion.</summary>
    private void ApplyChemistCorrosiveBurst(WeaponRuntime weapon, BattleController? battleController)
    {
        if (battleController is null) return;
        var ability = weapon.ActiveAbility;
        var enemies = _enemyLists.Copy(battleController.RunState.AliveEnemies);
        foreach (var enemy in enemies)
        {
            // The copy is not updated during the loop, so life is checked again at each turn.
            if (!enemy.IsAlive) continue;
            var damage = enemy.IsBoss
                ? ResolveChemistBossReductionDamage(enemy, ability.BossCurrentHpReductionPercent)
                : ResolveCurrentHpShare(enemy, ability.NormalCurrentHpReductionPercent);
            ApplyAbilityDamage(weapon, battleController, enemy, damage, DamageTypes.Ability, playsHpBarFeedback: true);
            // Corrosion does not depend on the hit: the charges are added even if the damage came
            // to 0.
            _enemyEffectResolver.AddCorrosionCharges(enemy, ability.EffectCharges, weapon.RuntimeId);
        }

        _enemyLists.Return(enemies);
    }

    private void ApplyMolotovGlobalBlast(WeaponRuntime weapon, BattleController? battleController)
    {
        // The base is the weapon's own world effect damage, not that of the ability: 30 with a
        // multiplier of 1.5 gives 45. Negative values count as 0, and a result of 0 ends the
        // ability before an enemy is touched.
        var damage = Numbers.RoundToInt(
            MathF.Max(0f, weapon.ActiveAbility.DamageMultiplier) * Math.Max(0, weapon.SpawnedWorldEffectStats.damage));
        if (battleController is null || damage < 1) return;
        var enemies = _enemyLists.Copy(battleController.RunState.AliveEnemies);
        for (var i = enemies.Count - 1; i >= 0; i--)
        {
            ApplyAbilityDamage(
                weapon, battleController, enemies[i], damage, DamageTypes.AbilityBlast, appliesElectrified: true,
                appliesDefense: true);
        }

        _enemyLists.Return(enemies);
    }

    /// <summary>
    /// The percent is a fraction: 0.25 of 10 HP is 2.5 and becomes 3. Rounding up lets even a tiny
    /// share cost 1 HP, and the clamp keeps it within the HP left.
    /// </summary>
    private static int ResolveCurrentHpShare(EnemyRuntime enemy, float percent) =>
        Math.Clamp(Numbers.CeilToInt(percent * enemy.CurrentHp), 0, enemy.CurrentHp);

    /// <summary>
    /// The battle raises damage to bosses by the run's perks. This looks for the damage that comes to the wanted share of HP
    /// once that is done.
    /// </summary>
    private int ResolveChemistBossReductionDamage(EnemyRuntime boss, float percent)
    {
        var wanted = ResolveCurrentHpShare(boss, percent);
        // A missing provider or a negative bonus leaves the factor at 1, and the wanted damage is
        // returned unchanged.
        var factor = 1f + MathF.Max(0f, _globalPerkCombatStatsProvider?.Invoke().bossDamagePercentBonus ?? 0f);
        if (wanted < 1 || factor <= 1f) return wanted;
        // Wanted 100 with a factor of 1.25 gives 80, which the battle raises back to 100. The
        // wanted value is at least 1 and at most the boss's HP here, so the clamp has a valid
        // range.
        var guess = Math.Clamp(Numbers.RoundToInt(wanted / factor), 1, boss.CurrentHp);
        foreach (var offset in s_nearbyGuesses)
        {
            var candidate = guess + offset;
            if (candidate >= 1 && candidate <= boss.CurrentHp && Numbers.RoundToInt(factor * candidate) == wanted) return candidate;
        }

        // Some values cannot be reached: with a factor of 3 no whole number comes to 5, so the
        // guess 2 stands and the boss takes 6.
        return guess;
    }

    /// <summary>Deals one ability hit. Returns true if the enemy lost HP.</summary>
    private bool ApplyAbilityDamage(
        WeaponRuntime weapon, BattleController battleController, EnemyRuntime enemy, int baseDamage, string damageType,
        bool appliesElectrified = false, bool appliesDefense = false, bool isInstantKill = false,
        int? instantKillNormalDamage = null, bool playsHpBarFeedback = false)
    {
        // Without damage or on a dead enemy nothing is sent, not even a tooltip.
        if (baseDamage < 1 || !enemy.IsAlive) return false;
        var isKilled = battleController.ApplyDamage(
            new DamageRequest(
                enemy, baseDamage, appliesElectrified, appliesDefense,
                DebugContext: DamageDebugContextFactory.FromWeapon(
                    weapon, damageType, isInstantKill: isInstantKill, instantKillNormalDamage: instantKillNormalDamage)),
            out var resolved);
        if (resolved.FinalDamage > 0)
        {
            // Only one of the two handlers hears of the hit. The plain one also steps in when HP
            // bar feedback is asked for but has no handler.
            if (playsHpBarFeedback && _hpBarDamageFeedbackHandler is not null)
                _hpBarDamageFeedbackHandler(enemy, resolved.FinalDamage, false, true);
            else _enemyDamagedHandler?.Invoke(enemy, resolved.FinalDamage, false);
        }

        // Sent for hits that resolved to 0 as well, unlike the feedback above.
        _damageTooltipHandler?.Invoke(new DamageTooltipRequest(
            enemy, enemy.RuntimeId, weapon.WeaponId, weapon.Tier, weapon.RuntimeId, damageType, resolved.FinalDamage,
            IsCritical: false, isKilled));
        return resolved.FinalDamage > 0;
    }
}
