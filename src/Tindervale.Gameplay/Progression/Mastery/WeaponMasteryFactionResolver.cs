/*
 * Decides from a weapon's definition whether mastery counts it in a faction. The resolved damage
 * type, the category and the applied effects are tested in turn, and one match is enough. The
 * factions are tested independently, so a weapon with Physical damage in the Slow category is in
 * both Strike and Frost.
 */
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery;

public static class WeaponMasteryFactionResolver
{
    public static bool IsInFaction(WeaponDefinitionData? definition, WeaponMasteryFactionTag faction)
    {
        // A missing definition belongs to no faction.
        if (definition is null) return false;
        // Strike goes by damage type alone, and Electricity looks at the applied effect but not at
        // the field's. None and values without an arm fall through to false.
        return faction switch
        {
            WeaponMasteryFactionTag.Poison =>
                definition.GetResolvedDamageType() == WeaponDamageType.Poison
                || definition.category == WeaponCategory.Poison
                || Applies(definition, WeaponAppliedEffectType.Poison),
            WeaponMasteryFactionTag.Frost =>
                definition.GetResolvedDamageType() == WeaponDamageType.Frost
                || definition.category == WeaponCategory.Slow
                || Applies(definition, WeaponAppliedEffectType.Slow),
            WeaponMasteryFactionTag.Strike => definition.GetResolvedDamageType() == WeaponDamageType.Physical,
            WeaponMasteryFactionTag.Electricity =>
                definition.GetResolvedDamageType() == WeaponDamageType.Electric
                || definition.category == WeaponCategory.Lightning
                || definition.GetResolvedAppliedEffectType() == WeaponAppliedEffectType.Electrified,
            _ => false,
        };
    }

    /// <summary>Whether the weapon applies the status, with its shots or with its field.</summary>
    private static bool Applies(WeaponDefinitionData definition, WeaponAppliedEffectType effect) =>
        definition.GetResolvedAppliedEffectType() == effect || definition.GetResolvedEnemyFieldOnHitEffectType() == effect;
}
