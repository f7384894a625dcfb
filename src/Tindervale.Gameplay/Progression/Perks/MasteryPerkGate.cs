/*
 * Links mastery rows to weapon perks through text keys made of weapon id and perk kind.
 * CollectUnlockedMasteryPerkKeys turns a snapshot's rows into a set of keys by way of FindPerkKey;
 * IsLocked builds the key of a perk and weapon and looks for it in that set. Both sides use
 * BuildMasteryPerkKey, so the form of the key can change in one place.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Mastery;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>Two perks are held back until their weapon's mastery opens them.</summary>
internal static class MasteryPerkGate
{
    public const string GreenSnakeExtraProjectilePerkTypeId = "weapon_extra_projectile_greensnake";
    public const string BounceChancePresentationKey = "BounceChance";
    public const string DoubleShotPresentationKey = "DoubleShot";

    /// <summary>The perk that a mastery row opens; null for all other rows.</summary>
    public static string? FindPerkKey(in WeaponMasteryEffectRow row)
    {
        if (row.effectType != WeaponMasteryEffectType.PerkUnlock) return null;
        if (Ids.Same(row.weaponId, WeaponIds.Chemist) && Ids.Same(row.presentationKey, BounceChancePresentationKey))
            return BuildMasteryPerkKey(WeaponIds.Chemist, PerkCombatKinds.WeaponSpecificProjectileBounceChance);
        if (Ids.Same(row.weaponId, WeaponIds.GreenSnake) && Ids.Same(row.presentationKey, DoubleShotPresentationKey))
            return BuildMasteryPerkKey(WeaponIds.GreenSnake, PerkCombatKinds.WeaponSpecificExtraDelayedProjectileChance);
        // A further gated perk needs a case both here and in IsMasteryGatedPerk: only here, its
        // key is never asked for; only there, the perk stays locked for good.
        return null;
    }

    /// <summary>
    /// The level entries serve as the list of weapons, so rows of a weapon without a level would be
    /// missed; the snapshot builder records a level for each weapon it handles. A null snapshot
    /// gives an empty set, which leaves gated perks locked.
    /// </summary>
    public static HashSet<string> CollectUnlockedMasteryPerkKeys(WeaponMasterySnapshot? snapshot)
    {
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var weaponId in snapshot?.LevelsByWeaponId.Keys ?? [])
        {
            foreach (var row in snapshot!.GetUnlockedEffectsForWeapon(weaponId))
            {
                if (FindPerkKey(row) is { } key) keys.Add(key);
            }
        }

        return keys;
    }

    public static bool IsLocked(PerkDefinitionData perk, string weaponId, HashSet<string> unlockedMasteryPerkKeys) =>
        IsMasteryGatedPerk(perk, weaponId) && !unlockedMasteryPerkKeys.Contains(BuildMasteryPerkKey(weaponId, perk.perkKind));

    /// <summary>
    /// The bounce perk is gated for Chemist alone, so other weapons get it without mastery. The
    /// second perk is recognised by its type id, whatever the weapon.
    /// </summary>
    private static bool IsMasteryGatedPerk(PerkDefinitionData perk, string weaponId) =>
        perk.perkKind == PerkCombatKinds.WeaponSpecificProjectileBounceChance
            ? string.Equals(weaponId, WeaponIds.Chemist, StringComparison.OrdinalIgnoreCase)
            : perk.perkTypeId == GreenSnakeExtraProjectilePerkTypeId;

    private static string BuildMasteryPerkKey(string weaponId, string? perkKind) => weaponId.Trim() + ":" + perkKind;
}
