using Tindervale.Engine.Core;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// What mastery gives one weapon at the moment. Percentages and chances are fractions. "Add" sums up, "Max" keeps the
/// larger, and no operation takes anything away. Some totals have parts, which only show how much one rule gave.
/// </summary>
public struct MasteryBonuses
{
    public float damagePercent;

    /// <summary>Part of <see cref="damagePercent"/>.</summary>
    public float weaponCountDamageBonusPercent;

    /// <summary>Part of <see cref="damagePercent"/>.</summary>
    public float uniqueWeaponDamagePercent;

    public float attackSpeedPercent;

    /// <summary>Part of <see cref="attackSpeedPercent"/>.</summary>
    public float adjacentFactionAttackSpeedPercent;

    /// <summary>Part of <see cref="attackSpeedPercent"/>.</summary>
    public float marineAdjacentWhileFiringAttackSpeedPercent;

    public float critChancePercent;

    /// <summary>Part of <see cref="critChancePercent"/>.</summary>
    public float cashierWalletThresholdAdjacentCritChancePercent;

    public float critDamagePercent;

    /// <summary>Part of <see cref="critDamagePercent"/>.</summary>
    public float damageFlagAuraCritDamagePercent;

    /// <summary>More shots in a burst.</summary>
    public int reloadAmmoBonus;

    public int poisonChargesOnHit;

    /// <summary>Poison charges that a hit adds to an enemy without poison.</summary>
    public int cleanTargetPoisonChargesOnHit;

    public int fieldDamagePoisonChargesOnHit;
    public float adjacentPoisonChanceOnHit;
    public int adjacentPoisonChargesOnHit;
    public float adjacentCorrosionChanceOnHit;
    public int adjacentCorrosionChargesOnHit;
    public float adjacentElectrifiedChanceOnHit;
    public int adjacentElectrifiedChargesOnHit;

    /// <summary>This weapon gives its neighbours the electrified chance.</summary>
    public bool adjacentElectrifiedOnHitActive;

    public float stunOnHitChance;
    public float stunOnHitDurationSeconds;
    public float chainContinuationChance;

    /// <summary>How far around its target a critical hit strikes once more.</summary>
    public float criticalAreaDamageAndStatusRadius;

    /// <summary>Crit chance against enemies in the weapon's own field cells.</summary>
    public float criticalAreaCritChancePercent;

    /// <summary>Damage for each whole cell between weapon and target.</summary>
    public float distanceDamagePercentPerPathDistance;

    public float fieldDamagePercent;

    /// <summary>Part of <see cref="fieldDamagePercent"/>.</summary>
    public float fieldGeometryDamagePercent;

    /// <summary>Part of <see cref="fieldDamagePercent"/>.</summary>
    public float adjacentFactionFieldDamagePercent;

    /// <summary>The fewest projectiles of a multi-shot; 0 leaves them alone.</summary>
    public int multiShotProjectileCountOverride;

    /// <summary>Hits gain the share of speed that slow takes from their target.</summary>
    public bool targetSlowDamageBonusEnabled;

    /// <summary>This weapon gives its neighbours crit chance, the run's money being short.</summary>
    public bool cashierWalletThresholdAdjacentCritChanceActive;

    /// <summary>This weapon gives its only neighbour its aura twice.</summary>
    public bool singleTargetBannerMultiplierActive;

    public readonly bool HasAnyBonus =>
        damagePercent > 0f || attackSpeedPercent > 0f || critChancePercent > 0f || critDamagePercent > 0f
        || reloadAmmoBonus > 0 || poisonChargesOnHit > 0 || cleanTargetPoisonChargesOnHit > 0
        || fieldDamagePoisonChargesOnHit > 0 || HasAdjacentPoisonOnHit || HasAdjacentCorrosionOnHit
        || HasAdjacentElectrifiedOnHit || adjacentElectrifiedOnHitActive
        || (stunOnHitChance > 0f && stunOnHitDurationSeconds > 0f) || chainContinuationChance > 0f
        || criticalAreaDamageAndStatusRadius > 0f || criticalAreaCritChancePercent > 0f
        || distanceDamagePercentPerPathDistance > 0f || fieldDamagePercent > 0f || multiShotProjectileCountOverride > 0
        || targetSlowDamageBonusEnabled || cashierWalletThresholdAdjacentCritChanceActive
        || singleTargetBannerMultiplierActive;

    public readonly bool HasAdjacentPoisonOnHit => adjacentPoisonChanceOnHit > 0f && adjacentPoisonChargesOnHit > 0;

    public readonly bool HasAdjacentCorrosionOnHit => adjacentCorrosionChanceOnHit > 0f && adjacentCorrosionChargesOnHit > 0;

    public readonly bool HasAdjacentElectrifiedOnHit =>
        adjacentElectrifiedChanceOnHit > 0f && adjacentElectrifiedChargesOnHit > 0;

    public void AddDamagePercent(float value) => Add(ref damagePercent, value);

    public void AddAttackSpeedPercent(float value) => Add(ref attackSpeedPercent, value);

    public void AddCritChancePercent(float value) => Add(ref critChancePercent, value);

    public void AddCritDamagePercent(float value) => Add(ref critDamagePercent, value);

    public void AddFieldDamagePercent(float value) => Add(ref fieldDamagePercent, value);

    public void AddWeaponCountDamageBonusPercent(float value)
    {
        AddDamagePercent(value);
        Add(ref weaponCountDamageBonusPercent, value);
    }

    public void AddUniqueWeaponDamagePercent(float value)
    {
        AddDamagePercent(value);
        Add(ref uniqueWeaponDamagePercent, value);
    }

    public void AddAdjacentFactionAttackSpeedPercent(float value)
    {
        AddAttackSpeedPercent(value);
        Add(ref adjacentFactionAttackSpeedPercent, value);
    }

    public void AddMarineAdjacentWhileFiringAttackSpeedPercent(float value)
    {
        AddAttackSpeedPercent(value);
        Add(ref marineAdjacentWhileFiringAttackSpeedPercent, value);
    }

    public void AddCashierWalletThresholdAdjacentCritChancePercent(float value)
    {
        AddCritChancePercent(value);
        Add(ref cashierWalletThresholdAdjacentCritChancePercent, value);
    }

    public void AddDamageFlagAuraCritDamagePercent(float value)
    {
        AddCritDamagePercent(value);
        Add(ref damageFlagAuraCritDamagePercent, value);
    }

    public void AddFieldGeometryDamagePercent(float value)
    {
        AddFieldDamagePercent(value);
        Add(ref fieldGeometryDamagePercent, value);
    }

    public void AddAdjacentFactionFieldDamagePercent(float value)
    {
        AddFieldDamagePercent(value);
        Add(ref adjacentFactionFieldDamagePercent, value);
    }

    public void AddReloadAmmoBonus(int value) => Add(ref reloadAmmoBonus, value);

    public void AddPoisonChargesOnHit(int value) => Add(ref poisonChargesOnHit, value);

    public void AddCleanTargetPoisonChargesOnHit(int value) => Add(ref cleanTargetPoisonChargesOnHit, value);

    public void AddFieldDamagePoisonChargesOnHit(int value) => Add(ref fieldDamagePoisonChargesOnHit, value);

    public void MaxAttackSpeedPercent(float value) => Max(ref attackSpeedPercent, value);

    public void MaxChainContinuationChance(float value) => Max(ref chainContinuationChance, value);

    public void MaxCriticalAreaDamageAndStatusRadius(float value) => Max(ref criticalAreaDamageAndStatusRadius, value);

    public void MaxCriticalAreaCritChancePercent(float value) => Max(ref criticalAreaCritChancePercent, value);

    public void MaxDistanceDamagePercentPerPathDistance(float value) => Max(ref distanceDamagePercentPerPathDistance, value);

    public void MaxMultiShotProjectileCountOverride(int value) => Max(ref multiShotProjectileCountOverride, value);

    public void MaxAdjacentPoisonOnHit(float chance, int charges)
    {
        Max(ref adjacentPoisonChanceOnHit, chance);
        Max(ref adjacentPoisonChargesOnHit, charges);
    }

    public void MaxAdjacentCorrosionOnHit(float chance, int charges)
    {
        Max(ref adjacentCorrosionChanceOnHit, chance);
        Max(ref adjacentCorrosionChargesOnHit, charges);
    }

    public void MaxAdjacentElectrifiedOnHit(float chance, int charges)
    {
        Max(ref adjacentElectrifiedChanceOnHit, chance);
        Max(ref adjacentElectrifiedChargesOnHit, charges);
    }

    public void MaxStunOnHit(float chance, float durationSeconds)
    {
        Max(ref stunOnHitChance, chance);
        Max(ref stunOnHitDurationSeconds, durationSeconds);
    }

    public void EnableTargetSlowDamageBonus() => targetSlowDamageBonusEnabled = true;

    public void Clear() => this = default;

    /// <summary>The stats with damage, speed, crits and projectile count of these bonuses in them.</summary>
    public readonly EffectiveWeaponStats ApplyTo(EffectiveWeaponStats stats)
    {
        if (damagePercent > 0f && stats.damage > 0)
            stats.damage = Math.Max(0, Numbers.RoundToInt((1f + damagePercent) * stats.damage));
        if (attackSpeedPercent > 0f && stats.attackInterval > 0f) stats.attackInterval /= 1f + attackSpeedPercent;
        if (critChancePercent > 0f) stats.critChance = Numbers.Clamp01(stats.critChance + critChancePercent);
        if (critDamagePercent > 0f) stats.critDamagePercent = MathF.Max(0f, stats.critDamagePercent + critDamagePercent);
        if (multiShotProjectileCountOverride > 0)
            stats.multiShotProjectileCount = Math.Max(stats.multiShotProjectileCount, multiShotProjectileCountOverride);
        return stats;
    }

    private static void Add(ref float total, float value) => total += MathF.Max(0f, value);

    private static void Add(ref int total, int value) => total = Numbers.AddSaturated(total, Math.Max(0, value));

    private static void Max(ref float highest, float value) => highest = MathF.Max(highest, value);

    private static void Max(ref int highest, int value) => highest = Math.Max(highest, value);
}
