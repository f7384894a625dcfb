/*
 * Estimates the damage per second of one weapon at one tier, as damage times shots times the
 * average critical factor, divided by the cycle time and multiplied by the enemies hit. Field
 * effects and mines are added afterwards, so neither the critical factor nor the enemy count
 * scales them.
 */
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Tests.Content;

/// <summary>A rough measure of what a weapon is worth on a full road.</summary>
internal static class WeaponStrength
{
    /// <summary>Damage that a shot's jumps deal beside the first hit.</summary>
    private static readonly float[] s_jumps = [0.7f, 0.5f];

    public static float DamagePerSecond(WeaponDefinitionData weapon, WeaponTierData tier)
    {
        var stats = tier.stats;
        // An average over many shots: a chance of 0.2 and a bonus of 0.5 give 1.1.
        var crit = 1f + stats.critChance * stats.critDamagePercent;
        var isBurst = weapon.attackPatternType == WeaponAttackPatternType.Burst;
        var shots = isBurst ? tier.shotsPerBurst : Math.Max(1, stats.multiShotProjectileCount);
        // Three burst shots at 0.2 seconds with a cooldown of 1 make a cycle of 1.6 seconds.
        var cycle = isBurst ? tier.shotsPerBurst * stats.attackInterval + tier.burstCooldownDuration : stats.attackInterval;
        var dealt = stats.damage * shots * crit / cycle * EnemiesHit(weapon, stats);

        var field = tier.fieldEffectStats;
        // A tier without a field interval is skipped, which also avoids dividing by zero.
        if (field.attackInterval > 0f) dealt += field.damage / field.attackInterval;
        var world = tier.spawnedWorldEffectStats;
        if (weapon.spawnedWorldEffect.effectType == SpawnedWorldEffectType.Mine) dealt += world.damage / stats.attackInterval;
        return dealt;
    }

    /// <summary>
    /// A chain of one target counts 1, of two 1.7, and of three or more 2.2, because Take stops at
    /// the end of the jump table.
    /// </summary>
    private static float EnemiesHit(WeaponDefinitionData weapon, WeaponStatsData stats) => weapon.attackPatternType switch
    {
        WeaponAttackPatternType.Chain => 1f + s_jumps.Take(stats.chainTargetCount - 1).Sum(),
        WeaponAttackPatternType.VerticalWave => 3f,
        _ => weapon.impactShapeType == WeaponImpactShapeType.Aoe ? 1.7f : 1f,
    };
}
