using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

/// <summary>What a weapon's own field cells do to the enemies in them.</summary>
public struct EnemyFieldEffectStats
{
    public int damage;
    public float attackInterval;
    public float critChance;
    public float critDamagePercent;
    public int effectCharges;
}

/// <summary>What a mine or puddle does. Radii are world units, path ends are fractions of the road.</summary>
public struct SpawnedWorldEffectStats
{
    public int damage;
    public float attackInterval;
    public float critChance;
    public float critDamagePercent;
    public int effectCharges;
    public float radius;
    public float lifetime;

    /// <summary>The most effects that one weapon may have at a time; 0 for no limit.</summary>
    public int maxActiveCount;

    public float minNormalizedPath;
    public float maxNormalizedPath;
    public float armDelay;
    public float detonationTriggerRadius;
    public float detonationDelay;
    public float explosionRadius;
}

/// <summary>Copies of authored numbers that battle can rely on: nothing negative, path ends in order.</summary>
public static class AreaEffectStatsFactory
{
    public static EnemyFieldEffectStats CreateEnemyFieldEffectStats(EnemyFieldEffectStatsData? stats) =>
        stats is null ? default : new EnemyFieldEffectStats
        {
            damage = Math.Max(0, stats.damage),
            attackInterval = MathF.Max(0f, stats.attackInterval),
            critChance = MathF.Max(0f, stats.critChance),
            critDamagePercent = MathF.Max(0f, stats.critDamagePercent),
            effectCharges = Math.Max(0, stats.effectCharges),
        };

    public static SpawnedWorldEffectStats CreateSpawnedWorldEffectStats(SpawnedWorldEffectStatsData? stats)
    {
        if (stats is null) return default;
        var from = Numbers.Clamp01(stats.minNormalizedPath);
        var to = Numbers.Clamp01(stats.maxNormalizedPath);
        return new SpawnedWorldEffectStats
        {
            damage = Math.Max(0, stats.damage),
            attackInterval = MathF.Max(0f, stats.attackInterval),
            critChance = MathF.Max(0f, stats.critChance),
            critDamagePercent = MathF.Max(0f, stats.critDamagePercent),
            effectCharges = Math.Max(0, stats.effectCharges),
            radius = MathF.Max(0f, stats.radius),
            lifetime = MathF.Max(0f, stats.lifetime),
            maxActiveCount = Math.Max(0, stats.maxActiveCount),
            minNormalizedPath = MathF.Min(from, to),
            maxNormalizedPath = MathF.Max(from, to),
            armDelay = MathF.Max(0f, stats.armDelay),
            detonationTriggerRadius = MathF.Max(0f, stats.detonationTriggerRadius),
            detonationDelay = MathF.Max(0f, stats.detonationDelay),
            explosionRadius = MathF.Max(0f, stats.explosionRadius),
        };
    }
}
