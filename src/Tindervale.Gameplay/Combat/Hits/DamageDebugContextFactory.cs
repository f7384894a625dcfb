/*
 * Builds a DamageDebugContext from a weapon, a field effect or a world effect, so that hits from
 * all three are described in one form. The source may be null: its own values then become null,
 * while the damage type and hit details are kept.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Effects;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>Says for logs and traces where a hit comes from.</summary>
public static class DamageDebugContextFactory
{
    /// <summary>
    /// Arguments go by position. The two nullable damage numbers share a type, so swapping them
    /// would compile and mislabel the log.
    /// </summary>
    public static DamageDebugContext FromWeapon(
        WeaponRuntime? weapon, string damageType, bool? isCritical = null, int? nonCriticalBaseDamage = null,
        bool isInstantKill = false, int? instantKillNormalDamage = null) => new(
        weapon?.WeaponId, weapon?.Tier, weapon?.RuntimeId, damageType, isCritical, weapon?.AttackIntervalDebugInfo,
        nonCriticalBaseDamage, isInstantKill, instantKillNormalDamage, weapon?.TalentDamageDebugInfo);

    /// <summary>
    /// The runtime id is that of the weapon behind the effect, and null fills the place of the
    /// attack interval details.
    /// </summary>
    public static DamageDebugContext FromFieldEffect(
        EnemyFieldEffectRuntime? effect, string damageType, bool? isCritical = null, int? nonCriticalBaseDamage = null,
        bool isInstantKill = false, int? instantKillNormalDamage = null) => new(
        effect?.WeaponId, effect?.Tier, effect?.SourceWeaponRuntimeId, damageType, isCritical, null,
        nonCriticalBaseDamage, isInstantKill, instantKillNormalDamage, effect?.TalentDamageDebugInfo);

    public static DamageDebugContext FromWorldEffect(
        SpawnedWorldEffectRuntime? effect, string damageType, bool? isCritical = null, int? nonCriticalBaseDamage = null,
        bool isInstantKill = false, int? instantKillNormalDamage = null) => new(
        effect?.WeaponId, effect?.Tier, effect?.SourceWeaponRuntimeId, damageType, isCritical, null,
        nonCriticalBaseDamage, isInstantKill, instantKillNormalDamage, effect?.TalentDamageDebugInfo);
}
