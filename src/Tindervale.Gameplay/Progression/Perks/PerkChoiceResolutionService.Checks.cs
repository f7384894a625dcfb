/*
 * Decides whether a card from a pending choice can still be applied, by comparing it with the
 * current perk table, owned perks and board. FindFault runs from general checks to those for
 * persistent perks and leaves the weapon's part to FindWeaponFault. Both change nothing and return
 * a text for the log, or null for a card that fits. ResolveCard calls FindFault right before it
 * applies a card and throws the choice away on any text.
 */
using System.Globalization;

namespace Tindervale.Gameplay.Progression.Perks;

// Whether a card still fits the run.
public sealed partial class PerkChoiceResolutionService
{
    /// <summary>The first reason against the card; null when it can be taken.</summary>
    private string? FindFault(
        PerkRunState perks, PerkDatabaseData perkDatabase, PendingPerkChoiceData choice, PerkChoiceEntryData card,
        out PerkDefinitionData? perk)
    {
        var type = $"perkTypeId={card.perkTypeId}";
        var typeAndKey = $"{type}, persistentKey={card.persistentKey}";
        // Set before the first return. Whenever the result is null, perk is not null, and the
        // caller relies on that.
        perk = perkDatabase.FindDefinition(card.perkTypeId);
        if (perk is not { IsAvailable: true }) return $"Chosen perk definition is missing or disabled. {type}.";
        // The category decides how the card is applied, so a card made under another category
        // would be handled by the wrong rules.
        if (perk.category != card.category)
        {
            return "Chosen perk category no longer matches definition data. "
                + $"{type}, pendingCategory={card.category}, definitionCategory={perk.category}.";
        }

        // Written as a negation so that NaN fails too.
        if (!(card.incrementValue > 0f)) return "Chosen perk entry increment is invalid.";
        // One-shots take no slot and have no key, so none of the checks below concern them.
        if (card.category == PerkCategory.UtilityOneShot) return null;
        if (string.IsNullOrWhiteSpace(card.persistentKey)) return $"Persistent perk choice requires a non-empty persistentKey. {type}.";
        if (card.category == PerkCategory.Weapon && FindWeaponFault(choice, card, perk, type, typeAndKey) is { } weaponFault)
            return weaponFault;
        // An owned perk keeps its slot, so only its cap can stand in the way; the slot limit is
        // not asked.
        if (perks.TryGetPersistentEntry(card.persistentKey, out var entry))
        {
            return entry.isCapped
                ? $"Persistent perk choice became stale because the owned entry is already capped. {typeAndKey}."
                : null;
        }

        // Reached only by perks not yet owned. When all cards are claimed, an earlier one can take
        // the last slot: with 4 of 5 in use, the first new perk fits and a second does not.
        return perks.OwnedPersistentCount < perks.PersistentEntryLimit
            ? null
            : string.Create(
                CultureInfo.InvariantCulture,
                $"Persistent perk choice became stale because persistent slot limit is already reached. {typeAndKey}, "
                + $"ownedPersistentEntryCount={perks.OwnedPersistentCount}, "
                + $"generationPersistentEntryCount={choice.persistentEntryCountAtGeneration}.");
    }

    /// <summary>
    /// Goes by the weapons placed now, not by those counted when the choice was made; that older
    /// count only goes into the message.
    /// </summary>
    private string? FindWeaponFault(
        PendingPerkChoiceData choice, PerkChoiceEntryData card, PerkDefinitionData perk, string type, string typeAndKey)
    {
        if (string.IsNullOrWhiteSpace(card.weaponId)) return $"Weapon perk choice requires weaponId. {type}.";
        var weaponIds = PerkBoard.ResolveAvailableWeaponIds(_backpackServiceProvider?.Invoke());
        if (weaponIds.Length == 0)
            return $"Weapon perk choice became stale because no matching weapon is currently placed on the field. {typeAndKey}.";
        // Letter case is ignored here, as it is when owned weapon perks are matched to a weapon.
        if (!weaponIds.Contains(card.weaponId, StringComparer.OrdinalIgnoreCase))
        {
            return string.Create(
                CultureInfo.InvariantCulture,
                $"Weapon perk choice became stale because its weaponId is no longer present on the field. {typeAndKey}, "
                + $"weaponId={card.weaponId}, weaponPoolSource={PerkBoard.WeaponPoolSource}, "
                + $"generatedWeaponPoolCount={choice.weaponPoolCountAtGeneration}.");
        }

        // Being on the board is not enough: the definition must still accept the weapon.
        return perk.Allows(card.weaponId)
            ? null
            : $"Weapon perk choice became stale because definition no longer allows its weaponId. {typeAndKey}, weaponId={card.weaponId}.";
    }
}
