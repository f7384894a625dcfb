namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>Sums of the run's owned perks that raise one weapon's numbers; 0 where no perk gives a value.</summary>
public struct WeaponPerkCombatStats
{
    public float damagePercentBonus;
    public float attackIntervalReductionPercent;
    public float critChanceBonus;
    public float critDamageBonus;
    public int mineLifetimeBonus;
    public float spawnedWorldEffectLifetimeBonus;

    /// <summary>The longest lifetime, in seconds, that the world effect lifetime bonus may lead to.</summary>
    public float spawnedWorldEffectMaxLifetime;

    public int damagePerOpenedBlockedCellBonus;
    public float attackIntervalReductionPerOpenedBlockedCellBonus;
    public float critChancePerOpenedBlockedCellBonus;
    public int burstShotsBonus;
    public int additionalChainLightningTargets;
    public int additionalSlowChargesOnHit;
    public int additionalPoisonChargesOnCrit;
    public int additionalCorrosionChargesOnCrit;
    public int additionalEnemyFieldEffectCorrosionCharges;
}

/// <summary>Sums of the run's owned perks that make something happen when one weapon shoots, hits or kills.</summary>
public struct WeaponPerkProcStats
{
    public float extraDelayedProjectileChance;
    public float projectileBounceChance;
    public float projectileContinuationChance;
    public float chainLightningOnHitChance;
    public int explosionOnKillDamage;
    public float instantKillOnCritChance;
    public float stunOnProjectileHitChance;
    public int projectileImpactAoeDamage;
}
