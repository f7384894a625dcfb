using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

/// <summary>
/// A weapon's numbers in battle: once as its tier and upgrades give them, once with all that the board, perks, mastery and
/// talents add. Chances and percentages are fractions, times are seconds.
/// </summary>
public struct EffectiveWeaponStats
{
    public int damage;

    /// <summary>Seconds between attacks, before what changes from shot to shot.</summary>
    public float attackInterval;

    public float critChance;

    /// <summary>What a critical hit adds, as a fraction of the damage.</summary>
    public float critDamagePercent;

    public float bonusCritChancePerSlowCharge;

    /// <summary>The bonus for each blocked cell that the player has opened. Comes from perks only.</summary>
    public float bonusCritChancePerOpenedBlockedCell;

    public float poisonProcMultiplier;
    public float aoeRadius;
    public int aoeDamage;
    public int chainTargetCount;
    public int multiShotProjectileCount;
    public float projectileWaveLength;
    public float projectileWaveWidth;
    public int effectCharges;
    public int critBonusEffectCharges;
    public float bonusCritChanceAgainstEnemiesInOwnFieldEffectCells;
    public float supportEffectValue;
    public int unlockDiscountPerLumberjack;
    public int damagePerOpenedBlockedCell;
    public int maxBonusDamageFromOpenedBlockedCells;
    public int battlePhaseCoinReward;

    /// <summary>The bonus for each blocked cell that the player has opened. Comes from perks only.</summary>
    public float attackIntervalReductionPerOpenedBlockedCell;

    public float attackIntervalReductionPerElectrifiedCharge;
    public float minFinalAttackInterval;

    /// <summary>The weapon attacks sooner the more electrified charges lie on the enemies.</summary>
    public readonly bool HasElectrifiedNextAttackIntervalBonus => attackIntervalReductionPerElectrifiedCharge > 0f;

    public readonly float GetAttackInterval() => attackInterval;

    public readonly float GetAttackInterval(int totalElectrifiedCharges) =>
        totalElectrifiedCharges > 0 && HasElectrifiedNextAttackIntervalBonus
            ? MathF.Max(0f, attackInterval - attackIntervalReductionPerElectrifiedCharge * totalElectrifiedCharges)
            : attackInterval;
}

public static class WeaponBaseStatsFactory
{
    /// <summary>Copies the authored numbers as they stand; all 0 without any.</summary>
    public static EffectiveWeaponStats Create(WeaponStatsData? stats) => stats is null ? default : new EffectiveWeaponStats
    {
        damage = stats.damage,
        attackInterval = stats.attackInterval,
        critChance = stats.critChance,
        critDamagePercent = stats.critDamagePercent,
        bonusCritChancePerSlowCharge = stats.bonusCritChancePerSlowCharge,
        poisonProcMultiplier = stats.poisonProcMultiplier,
        aoeRadius = stats.aoeRadius,
        aoeDamage = stats.aoeDamage,
        chainTargetCount = stats.chainTargetCount,
        multiShotProjectileCount = stats.multiShotProjectileCount,
        projectileWaveLength = stats.projectileWaveLength,
        projectileWaveWidth = stats.projectileWaveWidth,
        effectCharges = stats.effectCharges,
        critBonusEffectCharges = stats.critBonusEffectCharges,
        bonusCritChanceAgainstEnemiesInOwnFieldEffectCells = stats.bonusCritChanceAgainstEnemiesInOwnFieldEffectCells,
        supportEffectValue = stats.supportEffectValue,
        unlockDiscountPerLumberjack = stats.unlockDiscountPerLumberjack,
        damagePerOpenedBlockedCell = stats.damagePerOpenedBlockedCell,
        maxBonusDamageFromOpenedBlockedCells = stats.maxBonusDamageFromOpenedBlockedCells,
        battlePhaseCoinReward = stats.battlePhaseCoinReward,
        attackIntervalReductionPerElectrifiedCharge = stats.attackIntervalReductionPerElectrifiedCharge,
        minFinalAttackInterval = stats.minFinalAttackInterval,
    };
}
