/*
 * Stateless tests that tell mastery effect rows apart by weapon id, presentation key or effect id,
 * for rows whose effect type is shared. The small tests on one field are combined into narrower
 * ones, such as a weapon together with a status, and IsRow does the same for a weapon together
 * with an effect id. ResolveRequiredWeaponId is the exception: it returns an id instead of a yes
 * or no.
 */
using Tindervale.Gameplay.Core;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>Predicates that pick a rule's rows where the effect type alone is not enough.</summary>
public static class MasteryDerivedStatRules
{
    public static bool IsShamanRow(in WeaponMasteryEffectRow row) => Ids.Same(row.weaponId, WeaponIds.Shaman);

    public static bool IsChemistRow(in WeaponMasteryEffectRow row) => Ids.Same(row.weaponId, WeaponIds.Chemist);

    public static bool IsSpeedFlagRow(in WeaponMasteryEffectRow row) => Ids.Same(row.weaponId, WeaponIds.SpeedFlag);

    public static bool IsShotgunRow(in WeaponMasteryEffectRow row) => Ids.Same(row.weaponId, WeaponIds.Shotgun);

    public static bool IsMrBlizzardRow(in WeaponMasteryEffectRow row) => Ids.Same(row.weaponId, WeaponIds.MrBlizzard);

    /// <summary>
    /// Looks at the presentation key alone, so a stun row of any weapon passes.
    /// </summary>
    public static bool IsStunStatusRow(in WeaponMasteryEffectRow row) => Ids.Same(row.presentationKey, "Stun");

    /// <summary>Whether a presentation key names poison; a blank key does.</summary>
    public static bool IsPoisonPresentationKey(string? key) =>
        string.IsNullOrWhiteSpace(key) || Ids.Same(key, "Poison") || Ids.Same(key, "ExtraPoison");

    /// <summary>
    /// Unlike the poison test, this has no branch that accepts a blank key.
    /// </summary>
    public static bool IsCorrosionPresentationKey(string? key) => Ids.Same(key, "Corrosion") || Ids.Same(key, "ExtraCorrosion");

    public static bool IsElectrifiedPresentationKey(string? key) => Ids.Same(key, "Electrified") || Ids.Same(key, "ExtraElectrified");

    /// <summary>
    /// Since a blank key counts as poison, a Shaman row without a presentation key passes too.
    /// </summary>
    public static bool IsShamanPoisonStatusRow(in WeaponMasteryEffectRow row) =>
        IsShamanRow(row) && IsPoisonPresentationKey(row.presentationKey);

    public static bool IsChemistCorrosionStatusRow(in WeaponMasteryEffectRow row) =>
        IsChemistRow(row) && IsCorrosionPresentationKey(row.presentationKey);

    public static bool IsSpeedFlagElectrifiedStatusRow(in WeaponMasteryEffectRow row) =>
        IsSpeedFlagRow(row) && IsElectrifiedPresentationKey(row.presentationKey);

    /// <summary>
    /// The weapon compared is WeaponIds.Mine; the cashier appears only in the effect id.
    /// </summary>
    public static bool IsCashierWalletThresholdAdjacentCritChanceRow(in WeaponMasteryEffectRow row) =>
        IsRow(row, WeaponIds.Mine, WeaponMasteryEffectIds.CashierWalletThresholdAdjacentCritChance);

    public static bool IsLumberjackNoTreesProjectileCountRow(in WeaponMasteryEffectRow row) =>
        IsRow(row, WeaponIds.Lumberjack, WeaponMasteryEffectIds.LumberjackNoTreesProjectileCount);

    public static bool IsFirefighterVerticalWavePushbackRow(in WeaponMasteryEffectRow row) =>
        IsRow(row, WeaponIds.Firefighter, WeaponMasteryEffectIds.FirefighterVerticalWavePushback);

    /// <summary>
    /// Shares its weapon with the pushback and crit chance tests, so the effect id is what
    /// separates the three.
    /// </summary>
    public static bool IsFirefighterBaseHpThresholdAttackSpeedBonusRow(in WeaponMasteryEffectRow row) =>
        IsRow(row, WeaponIds.Firefighter, WeaponMasteryEffectIds.FirefighterBaseHpThresholdAttackSpeedBonus);

    public static bool IsFirefighterBaseHpThresholdCritChanceBonusRow(in WeaponMasteryEffectRow row) =>
        IsRow(row, WeaponIds.Firefighter, WeaponMasteryEffectIds.FirefighterBaseHpThresholdCritChanceBonus);

    /// <summary>The weapon that a counting row counts: the one it names, else its own. Null for neither.</summary>
    public static string? ResolveRequiredWeaponId(in WeaponMasteryEffectRow row) =>
        !string.IsNullOrWhiteSpace(row.requiredWeaponId) ? row.requiredWeaponId.Trim()
        : !string.IsNullOrWhiteSpace(row.weaponId) ? row.weaponId.Trim()
        : null;

    /// <summary>
    /// Both ids must match: the right effect id on another weapon's row is refused, and so is
    /// another effect of the same weapon.
    /// </summary>
    internal static bool IsRow(in WeaponMasteryEffectRow row, string weaponId, string effectId) =>
        Ids.Same(row.weaponId, weaponId) && Ids.Same(row.effectId, effectId);
}
