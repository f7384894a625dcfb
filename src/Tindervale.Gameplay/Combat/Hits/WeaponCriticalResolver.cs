/*
 * Works out the chance that a hit is critical, rolls it, and scales the damage of critical hits.
 * The roll overloads start from a weapon or from a bare base chance, and both end in the same sum
 * of slow, electrified and bound bonuses, clamped to 0..1. The two delegates are optional and
 * bound after construction; while unbound they add nothing. Damage scaling and the taking of
 * electrified charges are static steps apart from the roll, so the caller must carry the rolled
 * result to them.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>Whether a hit is critical, and what that makes of its damage.</summary>
public sealed class WeaponCriticalResolver
{
    /// <summary>
    /// Charges above this add no more crit chance: at 0.01 per charge, 40 slow charges give 0.25,
    /// the same as 25.
    /// </summary>
    private const int SlowCritBonusMaxCharges = 25;
    private const string Reason = "weapon_crit";

    private readonly CombatRandomService _randomService;

    private Func<EnemyRuntime?, float>? _additionalCritChanceResolver;
    private Func<int>? _openedBlockedCellCountProvider;

    public WeaponCriticalResolver(CombatRandomService randomService)
    {
        ArgumentNullException.ThrowIfNull(randomService);
        _randomService = randomService;
    }

    /// <summary>Takes the electrified charges of an enemy that was hit critically.</summary>
    public static void ConsumeElectrifiedChargesOnCriticalHit(EnemyRuntime? target, bool isCritical)
    {
        if (isCritical && target is { ElectrifiedCharges: > 0 }) target.SetElectrifiedCharges(0);
    }

    /// <param name="critDamagePercent">A fraction: 0.5 makes half as much again.</param>
    public static int ApplyCriticalDamage(int baseDamage, float critDamagePercent, bool isCritical)
    {
        // A negative percentage counts as 0, so a critical hit deals at least the base damage: 10
        // at 0.5 gives 15, and 10 at -0.5 stays 10.
        baseDamage = Math.Max(0, baseDamage);
        return isCritical && baseDamage > 0
            ? Math.Max(0, Numbers.RoundToInt((1f + MathF.Max(0f, critDamagePercent)) * baseDamage))
            : baseDamage;
    }

    /// <summary>Binds the extra crit chance that depends on where the enemy stands.</summary>
    public void BindAdditionalCritChanceResolver(Func<EnemyRuntime?, float>? resolver) => _additionalCritChanceResolver = resolver;

    public void BindOpenedBlockedCellCountProvider(Func<int>? provider) => _openedBlockedCellCountProvider = provider;

    public bool TryRollCriticalHit(WeaponRuntime? weapon, EnemyRuntime? target, out float finalCritChance)
    {
        finalCritChance = ResolveFinalCritChance(weapon, target);
        return _randomService.RollChance(finalCritChance, Reason, weapon?.RuntimeId);
    }

    public bool TryRollCriticalHit(float baseCritChance, EnemyRuntime? target, out float finalCritChance) =>
        TryRollCriticalHit(baseCritChance, null, target, out finalCritChance);

    public bool TryRollCriticalHit(float baseCritChance, string? sourceRuntimeId, EnemyRuntime? target, out float finalCritChance)
    {
        finalCritChance = ResolveFinalCritChance(baseCritChance, target);
        return _randomService.RollChance(finalCritChance, Reason, sourceRuntimeId);
    }

    public float ResolveFinalCritChance(WeaponRuntime? weapon, EnemyRuntime? target)
    {
        if (weapon is null) return ResolveFinalCritChance(0f, target);
        ref readonly var stats = ref weapon.EffectiveStats;
        // The cell provider is asked only when the weapon gains from cells. A critChance of 0.1
        // with 0.02 per cell and 5 opened cells passes on 0.2.
        var perCell = MathF.Max(0f, stats.bonusCritChancePerOpenedBlockedCell);
        var cells = perCell > 0f ? Math.Max(0, _openedBlockedCellCountProvider?.Invoke() ?? 0) : 0;
        return ResolveFinalCritChance(
            stats.critChance + perCell * cells, MathF.Max(0f, stats.bonusCritChancePerSlowCharge), target);
    }

    public float ResolveFinalCritChance(float baseCritChance, EnemyRuntime? target) =>
        ResolveFinalCritChance(baseCritChance, 0f, target);

    public float ResolveFinalCritChance(float baseCritChance, float bonusCritChancePerSlowCharge, EnemyRuntime? target)
    {
        // A null target counts as having no slow charges, so a chance can be resolved before any
        // enemy is known.
        var slowCharges = Math.Clamp(target?.SlowCharges ?? 0, 0, SlowCritBonusMaxCharges);
        // The sum is clamped only at the end: 0.1 base, 0.05 electrified and 25 charges at 0.01
        // give 0.4, while parts adding up to 1.3 give 1.
        return Numbers.Clamp01(
            MathF.Max(0f, baseCritChance) + MathF.Max(0f, target?.ElectrifiedCritChanceBonus ?? 0f)
            + bonusCritChancePerSlowCharge * slowCharges
            + MathF.Max(0f, _additionalCritChanceResolver?.Invoke(target) ?? 0f));
    }
}
