/*
 * Holds one possible card and what taking it would lead to, before any card is chosen. Create
 * rejects what the run cannot take and works out the values before and after the pick. The caller
 * then sets the weights and the rarity's presentation, which Create leaves at their defaults. Once
 * a candidate has been drawn, CreateChoiceEntry turns it into the card that is stored and shown.
 */
namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>A card that could be offered: a perk at one rarity and, for a weapon's perk, the weapon.</summary>
internal sealed record PerkCandidate(
    PerkDefinitionData Definition, PerkRarity Rarity, float IncrementValue, string? PersistentKey, string? WeaponId, float CurrentValue,
    float ResultValueAfterPick, bool IsNewPerk, bool IsUpgrade)
{
    /// <summary>
    /// Belongs to the category, not to this perk: the draw reads it from the first candidate it
    /// meets of each category, so candidates of one category need the same value.
    /// </summary>
    public int CategoryWeight { get; init; }

    /// <summary>
    /// Read from the first candidate of each rarity within the drawn category.
    /// </summary>
    public int RarityWeight { get; init; }

    /// <summary>
    /// When null, the card shows the rarity's enum name and has no style id.
    /// </summary>
    public PerkRarityPresentationData? RarityPresentation { get; init; }

    /// <summary>Creates a candidate; null without a value at that rarity or a free slot, or for a capped perk.</summary>
    public static PerkCandidate? Create(
        PerkRunState perks, PerkDefinitionData definition, PerkRarity rarity, string? persistentKey, string? weaponId)
    {
        // The negated comparison also turns away NaN, which "increment <= 0" would let through.
        if (definition.increments?.GetIncrement(rarity) is not { } increment || !(increment > 0f)) return null;
        // One-shots are never owned, so they skip the key and slot checks and can be offered with
        // all slots full.
        if (definition.category == PerkCategory.UtilityOneShot)
            return new PerkCandidate(definition, rarity, increment, null, null, 0f, increment, IsNewPerk: false, IsUpgrade: false);
        if (string.IsNullOrWhiteSpace(persistentKey)) return null;
        var isOwned = perks.TryGetPersistentEntry(persistentKey, out var owned);
        // An owned perk needs no new slot: with 5 of 5 slots taken, an upgrade still passes and a
        // new perk does not.
        if (isOwned ? owned!.isCapped : perks.OwnedPersistentCount >= perks.PersistentEntryLimit) return null;
        var current = owned?.currentValue ?? 0f;
        // The preview stops at the cap: 0.2 now plus 0.15 with a cap of 0.3 gives 0.3, not 0.35.
        return new PerkCandidate(
            definition, rarity, increment, persistentKey, weaponId, current,
            MathF.Max(0f, MathF.Min(current + increment, definition.capValue)), IsNewPerk: !isOwned, IsUpgrade: isOwned);
    }

    /// <summary>
    /// Missing keys and weapon ids become empty strings. The increment is copied into the card, and
    /// that copy is what gets applied when the card is taken.
    /// </summary>
    public PerkChoiceEntryData CreateChoiceEntry(string entryId)
    {
        var presentation = Definition.presentation ?? new PerkPresentationData();
        var text = new PerkCardText(
            Definition.perkTypeId, Definition.perkKind, WeaponId, CurrentValue, IncrementValue, ResultValueAfterPick,
            Definition.capValue, Rarity.ToString());
        return new PerkChoiceEntryData
        {
            entryId = entryId,
            perkTypeId = Definition.perkTypeId,
            perkKind = Definition.perkKind,
            persistentKey = PersistentKey ?? "",
            category = Definition.category,
            rarityId = Rarity.ToString(),
            rarityLabel = RarityPresentation is null ? Rarity.ToString() : RarityPresentation.label,
            rarityStyleId = RarityPresentation?.styleId ?? "",
            incrementValue = IncrementValue,
            weaponId = WeaponId ?? "",
            title = string.IsNullOrWhiteSpace(presentation.titleKey)
                ? Definition.perkTypeId
                : text.Fill(presentation.titleKey, Definition.perkKind),
            description = string.IsNullOrWhiteSpace(presentation.descriptionKey)
                ? ""
                : text.Fill(presentation.descriptionKey, Definition.perkKind),
            iconId = Definition.perkKind,
            categoryLabel = string.IsNullOrWhiteSpace(presentation.categoryLabel)
                ? Definition.category.ToString()
                : presentation.categoryLabel,
            currentValue = CurrentValue,
            resultValueAfterPick = ResultValueAfterPick,
            capValue = Definition.capValue,
            isNewPerk = IsNewPerk,
            isUpgrade = IsUpgrade,
            targetLabel = WeaponId ?? "",
            badgeLabel = presentation.badgeLabel,
        };
    }
}
