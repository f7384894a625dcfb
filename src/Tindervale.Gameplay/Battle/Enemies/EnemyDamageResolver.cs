/*
 * Computes a hit in two stages: ResolveBaseDamage adds the boss bonus from the bound perk
 * provider, then Resolve multiplies by the electrified and defense factors and rounds. The charge
 * and defense formulas come from EnemyEffectChargeRules. The only state is the provider, and
 * without one there is no boss bonus.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>Turns a <see cref="DamageRequest"/> into the damage it does. Changes nothing itself.</summary>
public sealed class EnemyDamageResolver
{
    private Func<GlobalPerkCombatStats>? _getPerkStats;

    public void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider) => _getPerkStats = provider;

    /// <summary>The requested damage with the perks' bonus against bosses.</summary>
    public int ResolveBaseDamage(in DamageRequest request)
    {
        var damage = Math.Max(0, request.BaseDamage);
        if (damage == 0 || request.Target is not { IsBoss: true } || _getPerkStats is null) return damage;
        var bonus = _getPerkStats().bossDamagePercentBonus;
        // A bonus of 0.25 turns 40 into 50; a negative bonus is ignored and does not weaken the
        // hit.
        return bonus > 0f ? Numbers.RoundToInt((1f + bonus) * damage) : damage;
    }

    public ResolvedDamage Resolve(in DamageRequest request)
    {
        // For a missing or dead target even the multipliers are 0, unlike the 1 of a harmless hit
        // below.
        if (request.Target is not { IsAlive: true } target) return default;
        var baseDamage = ResolveBaseDamage(request);
        if (baseDamage <= 0) return new ResolvedDamage(0, 0, 1f, 1f, target.CurrentDefensePercent);

        var defense = request.ApplyDefense ? target.CurrentDefensePercent : 0f;
        var electrifiedMultiplier = request.ApplyElectrified
            ? EnemyEffectChargeRules.GetElectrifiedDamageMultiplier(target.ElectrifiedCharges)
            : 1f;
        var defenseMultiplier = request.ApplyDefense ? EnemyEffectChargeRules.GetDefenseMultiplier(defense) : 1f;
        // A hit with any base damage does at least 1: base 3 against 0.9 defense gives 0.3, which
        // rounds to 0 and is raised to 1.
        var finalDamage = Math.Max(1, Numbers.RoundToInt(electrifiedMultiplier * baseDamage * defenseMultiplier));
        return new ResolvedDamage(baseDamage, finalDamage, electrifiedMultiplier, defenseMultiplier, defense);
    }
}
