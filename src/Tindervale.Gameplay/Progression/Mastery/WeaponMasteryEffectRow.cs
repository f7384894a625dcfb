using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// One authored mastery effect of one weapon. Which parameters count depends on <see cref="effectType"/>; percentages and
/// chances are fractions.
/// </summary>
public struct WeaponMasteryEffectRow
{
    /// <summary>The weapon whose level unlocks the row.</summary>
    [Names(ContentId.Weapon)] public string? weaponId;

    /// <summary>Unique within the weapon, such as "marine-05". The row's counter has the same id.</summary>
    public string? effectId;

    /// <summary>The weapon level that unlocks the row: 5, 10, 15 or 20.</summary>
    public int unlockLevel;

    public WeaponMasteryEffectType effectType;

    /// <summary>Rows that are switched off never unlock.</summary>
    public bool enabled;

    /// <summary>The weapon that the row acts on.</summary>
    [Names(ContentId.Weapon)] public string? targetWeaponId;

    /// <summary>The weapon that is counted; blank for the row's own.</summary>
    [Names(ContentId.Weapon)] public string? requiredWeaponId;

    public int requiredCount;
    public WeaponMasteryFactionTag requiredFaction;
    public float damagePercent;
    public float attackSpeedPercent;
    public float critChancePercent;
    public float critDamagePercent;
    public float radius;
    public float durationSeconds;
    public float chancePercent;
    public int chargeAmount;
    public int chargeCap;
    public int threshold;
    public float cooldownDeltaSeconds;
    public int coinAmount;
    public int xpAmount;

    /// <summary>Which of several effects of the type is meant, such as "Stun" or "Poison".</summary>
    public string? presentationKey;

    /// <summary>A note for authors; no rule reads it.</summary>
    public string? sourceNote;

    /// <summary>Whether the row says more than whose it is and what type.</summary>
    public readonly bool HasFilledOptionalParameters =>
        !string.IsNullOrWhiteSpace(targetWeaponId) || !string.IsNullOrWhiteSpace(requiredWeaponId)
        || !string.IsNullOrWhiteSpace(presentationKey) || !string.IsNullOrWhiteSpace(sourceNote)
        || requiredCount != 0 || requiredFaction != WeaponMasteryFactionTag.None
        || damagePercent != 0f || attackSpeedPercent != 0f || critChancePercent != 0f || critDamagePercent != 0f
        || radius != 0f || durationSeconds != 0f || chancePercent != 0f || cooldownDeltaSeconds != 0f
        || chargeAmount != 0 || chargeCap != 0 || threshold != 0 || coinAmount != 0 || xpAmount != 0;
}

/// <summary>Groups of weapons that mastery counts; a weapon can be in several.</summary>
public enum WeaponMasteryFactionTag
{
    None = 0,
    Poison = 1,
    Frost = 2,
    Strike = 3,
    Electricity = 4,
}
