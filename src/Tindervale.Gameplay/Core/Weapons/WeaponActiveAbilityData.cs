/*
 * Holds what is authored about one weapon's ability, with accessors that bring the numbers into
 * range each time they are read. WeaponDefinitionData.GetResolvedActiveAbilityData hands the
 * record out only for the weapon's highest tier and only while IsDefined is true.
 * WeaponUpgradeModifierApplier then copies it and lets modifiers write the raw public fields by
 * name, so field names are part of the data format. As clamping happens on reading, it also covers
 * what modifiers have written.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>
/// The ability that a weapon has at its highest tier. Percentages are fractions, times are seconds. Readers use the
/// resolved values, which clamp what was authored.
/// </summary>
public sealed class WeaponActiveAbilityData
{
    /// <summary>
    /// Decides whether there is an ability at all: with None, the record counts as undefined even
    /// when its other fields are filled.
    /// </summary>
    public WeaponActiveAbilityKind kind;
    public float cooldown;
    public float duration;
    public float damageMultiplier = 1f;
    public float attackSpeedMultiplier = 1f;
    public float normalCurrentHpReductionPercent;
    public float bossCurrentHpReductionPercent;
    public float baseMaxHpHealPercent;
    public float attackIntervalOverride;
    public float instantKillChance;
    public int flatDamage;
    public int bonusShots;
    public int effectCharges;
    public int projectileCount;
    public int targetCount;
    public float shotDelay;
    /// <summary>
    /// Separate from the tier's record of the same name; modifiers reach it through
    /// "activeAbility.spawnedWorldEffectStats.".
    /// </summary>
    public SpawnedWorldEffectStatsData spawnedWorldEffectStats = new();
    /// <summary>
    /// The applier's copy of an ability shares this object and the visuals with the authored
    /// record, so treat both as read-only in battle.
    /// </summary>
    public WeaponActiveAbilityAnimationHooksData animation = new();
    public WeaponActiveAbilityVisualHooksData visuals = new();

    /// <summary>Passed unchanged to the running ability.</summary>
    public string? parametersPayloadPath;

    public bool IsDefined => kind != WeaponActiveAbilityKind.None;

    public bool IsDisabled => kind == WeaponActiveAbilityKind.None;

    public float GetResolvedCooldown() => Math.Max(0f, cooldown);

    public float GetResolvedDuration() => Math.Max(0f, duration);

    public float GetResolvedAttackIntervalOverride() => Math.Max(0f, attackIntervalOverride);

    public float GetResolvedShotDelay() => Math.Max(0f, shotDelay);

    /// <summary>
    /// The floor is 1, not 0: an authored 0.8 or 0 reads as 1, so the ability can speed attacks up
    /// but not slow them down.
    /// </summary>
    public float GetResolvedAttackSpeedMultiplier() => Math.Max(1f, attackSpeedMultiplier);

    /// <summary>
    /// Same floor as the attack speed: 0.5 reads as 1 and 2.5 stays 2.5.
    /// </summary>
    public float GetResolvedDamageMultiplier() => Math.Max(1f, damageMultiplier);

    /// <summary>
    /// A fraction, so 0.25 is a quarter, and an authored 25 reads as 1, which is all of it.
    /// </summary>
    public float GetResolvedNormalCurrentHpReductionPercent() => Numbers.Clamp01(normalCurrentHpReductionPercent);

    public float GetResolvedBossCurrentHpReductionPercent() => Numbers.Clamp01(bossCurrentHpReductionPercent);

    public float GetResolvedBaseMaxHpHealPercent() => Numbers.Clamp01(baseMaxHpHealPercent);

    public float GetResolvedInstantKillChance() => Numbers.Clamp01(instantKillChance);

    public int GetResolvedEffectCharges() => Math.Max(0, effectCharges);

    public int GetResolvedBonusShots() => Math.Max(0, bonusShots);

    public int GetResolvedFlatDamage() => Math.Max(0, flatDamage);

    public int GetResolvedProjectileCount() => Math.Max(0, projectileCount);

    public int GetResolvedTargetCount() => Math.Max(0, targetCount);
}

/// <summary>The animator's trigger, events and flag that the ability's view drives.</summary>
public sealed class WeaponActiveAbilityAnimationHooksData
{
    public string startTrigger = "Skill";
    public string? releaseEventKey;
    public string? finishEventKey;
    public string? durationBoolName;
    public bool usesReleaseEvent;
    public bool usesFinishEvent;
    public bool holdDurationBoolWhileActive;
    public bool holdSkillCastFinishedPlayerFieldVfxWhileActive;
}

/// <summary>Looks that the ability uses in place of the weapon's own.</summary>
public sealed class WeaponActiveAbilityVisualHooksData
{
    public bool useSkillVisualLayer;
    public string? skillProjectileVisualId;
    public string? skillImpactVisualId;
}
