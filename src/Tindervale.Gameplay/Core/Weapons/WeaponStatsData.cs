using Newtonsoft.Json;

namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>What a weapon of one merge tier does in battle. Chances and percentages are fractions, times are seconds.</summary>
public sealed class WeaponStatsData
{
    public int damage;
    public float attackInterval;
    public float critChance;

    /// <summary>What a critical hit adds, as a fraction of the damage.</summary>
    public float critDamagePercent;

    public float bonusCritChancePerSlowCharge;
    public float poisonProcMultiplier;
    public float aoeRadius;
    public int aoeDamage;
    public int chainTargetCount;
    public int multiShotProjectileCount;
    public float projectileWaveLength;
    public float projectileWaveWidth;

    /// <summary>Status charges that a hit applies.</summary>
    public int effectCharges;

    /// <summary>Extra status charges that a critical hit applies.</summary>
    public int critBonusEffectCharges;

    public float bonusCritChanceAgainstEnemiesInOwnFieldEffectCells;

    /// <summary>Strength of the aura given to other weapons.</summary>
    public float supportEffectValue;

    /// <summary>What each copy of the weapon in the backpack takes off the price of a blocked cell.</summary>
    public int unlockDiscountPerLumberjack;

    public int damagePerOpenedBlockedCell;
    public int maxBonusDamageFromOpenedBlockedCells;

    /// <summary>Run currency that comes with each wave reward.</summary>
    public int battlePhaseCoinReward;

    public float attackIntervalReductionPerElectrifiedCharge;
    public float minFinalAttackInterval;

    /// <summary>The older name of <see cref="critBonusEffectCharges"/>, for data written under it.</summary>
    [JsonProperty("criticalEffectBonusCharges")]
    public int LegacyCriticalEffectBonusCharges
    {
        set => critBonusEffectCharges = value;
    }
}

/// <summary>The status effect that a hit leaves on an enemy.</summary>
public sealed class WeaponOnHitEffectData
{
    public WeaponAppliedEffectType effectType;
}

/// <summary>The area effect that a weapon lays on the road cells of its own coordinates.</summary>
public sealed class EnemyFieldEffectDefinitionData
{
    public EnemyFieldEffectType effectType;
    public EnemyFieldEffectShapeType shapeType;
    public WeaponOnHitEffectData onHitEffect = new();
}

/// <summary>The strength of a weapon's field effect at one merge tier.</summary>
public sealed class EnemyFieldEffectStatsData
{
    public int damage;
    public float attackInterval;
    public float critChance;
    public float critDamagePercent;
    public int effectCharges;
}

/// <summary>An effect that a weapon leaves somewhere on the road, such as a mine or a puddle.</summary>
public sealed class SpawnedWorldEffectDefinitionData
{
    public SpawnedWorldEffectType effectType;
    public WeaponOnHitEffectData onHitEffect = new();
}

/// <summary>The strength of a spawned world effect at one merge tier.</summary>
public sealed class SpawnedWorldEffectStatsData
{
    public int damage;
    public float attackInterval;
    public float critChance;
    public float critDamagePercent;
    public int effectCharges;
    public float radius;
    public float lifetime;
    public int maxActiveCount;

    /// <summary>Where the stretch of road begins on which the effect may lie, as a fraction of its length.</summary>
    public float minNormalizedPath;

    /// <summary>Where the stretch of road ends on which the effect may lie, as a fraction of its length.</summary>
    public float maxNormalizedPath = 1f;

    public float armDelay;
    public float detonationTriggerRadius;
    public float detonationDelay;
    public float explosionRadius;
}
