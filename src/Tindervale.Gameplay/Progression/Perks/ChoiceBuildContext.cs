/*
 * Lists the perk cards that may be added to a choice. GetValidCandidates pairs categories and
 * rarities of positive weight, GetBucket filters the perk table for each pair, and two helpers
 * build the candidates, one for weapon perks and one for the rest. PerkSelection carries what is
 * already picked; With gives the next selection, with which the caller can ask again. Candidates
 * are produced lazily, while the number of free slots is fixed when the context is created.
 */
using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>What a choice is made from, as it stands when it is asked for.</summary>
internal sealed class ChoiceBuildContext(RunState runState, PerkDatabaseData database)
{
    private static readonly PerkCategory[] s_categories =
        [PerkCategory.Global, PerkCategory.Weapon, PerkCategory.UtilityPersistent, PerkCategory.UtilityOneShot];

    private static readonly PerkRarity[] s_rarities = [PerkRarity.Common, PerkRarity.Rare, PerkRarity.Epic];

    public RunState RunState { get; } = runState;

    public required string[] AvailableWeaponIds { get; init; }

    /// <summary>
    /// Keys must have the form that MasteryPerkGate builds, weapon id, colon, perk kind; under any
    /// other form a gated perk stays locked.
    /// </summary>
    public required HashSet<string> UnlockedMasteryPerkKeys { get; init; }

    public required bool HasUpgradableFighter { get; init; }

    /// <summary>New perks that the run can still take.</summary>
    private int AvailablePersistentSlots { get; } = Math.Max(0, runState.Perks.PersistentEntryLimit - runState.Perks.OwnedPersistentCount);

    /// <summary>All cards that can follow those selected: by category, then rarity, then the order of the table.</summary>
    public IEnumerable<PerkCandidate> GetValidCandidates(PerkSelection selection) =>
        from category in s_categories
        where database.GetCategoryWeight(category) > 0
        from rarity in s_rarities
        where database.GetRarityWeights(category)?.GetWeight(rarity) > 0
        from candidate in GetBucket(category, rarity, selection)
        select candidate;

    /// <summary>Different perks among the valid cards; counts to <paramref name="limit"/> at most.</summary>
    public int CountPerks(PerkSelection selection, int limit = int.MaxValue) =>
        GetValidCandidates(selection).DistinctBy(candidate => candidate.Definition.perkTypeId).Take(limit).Count();

    /// <summary>
    /// One perk can come back for several rarities and, if it is a weapon perk, for several
    /// weapons: three rarities and two weapons give up to six cards. CountPerks counts those as
    /// one.
    /// </summary>
    private IEnumerable<PerkCandidate> GetBucket(PerkCategory category, PerkRarity rarity, PerkSelection selection)
    {
        foreach (var perk in database.perks ?? [])
        {
            // The selection is checked by perk type id, so picking a card also removes the same
            // perk in its other rarities and for other weapons.
            if (perk is not { IsAvailable: true } || perk.category != category || string.IsNullOrWhiteSpace(perk.perkTypeId)
                || selection.Contains(perk.perkTypeId)) continue;
            foreach (var candidate in category == PerkCategory.Weapon ? GetWeaponCandidates(perk, rarity) : GetCandidate(perk, rarity))
            {
                // New perks already picked use up free slots: with one slot and one new perk
                // selected, 1 >= 1 drops further new ones, while cards that are not new still
                // pass.
                if (candidate is null || (candidate.IsNewPerk && selection.NewPerkCount >= AvailablePersistentSlots)) continue;
                // The rarity weights are taken as present because GetValidCandidates lets through
                // only pairs whose weight is above 0; a call without that check could fail here on
                // null.
                yield return candidate with
                {
                    CategoryWeight = database.GetCategoryWeight(category),
                    RarityWeight = database.GetRarityWeights(category)!.GetWeight(rarity),
                    RarityPresentation = database.GetRarityPresentation(rarity),
                };
            }
        }
    }

    /// <summary>
    /// The perk kind is half of the candidate's key, so a weapon perk without one yields no cards.
    /// </summary>
    private IEnumerable<PerkCandidate?> GetWeaponCandidates(PerkDefinitionData perk, PerkRarity rarity) =>
        string.IsNullOrWhiteSpace(perk.perkKind)
            ? []
            : from weaponId in AvailableWeaponIds
              where perk.Allows(weaponId) && !MasteryPerkGate.IsLocked(perk, weaponId, UnlockedMasteryPerkKeys)
              select PerkCandidate.Create(RunState.Perks, perk, rarity, weaponId + ":" + perk.perkKind, weaponId);

    /// <summary>
    /// The perk that raises fighters' merge levels is left out while no fighter can be upgraded.
    /// The key is the perk type id alone, as no weapon is involved.
    /// </summary>
    private IEnumerable<PerkCandidate?> GetCandidate(PerkDefinitionData perk, PerkRarity rarity) =>
        perk.perkKind == PerkCombatKinds.RandomFighterItemsGainOneMergeLevel && !HasUpgradableFighter
            ? []
            : [PerkCandidate.Create(RunState.Perks, perk, rarity, perk.perkTypeId, weaponId: null)];
}

/// <summary>The cards that a choice has so far.</summary>
internal sealed record PerkSelection(string[] PerkTypeIds, int NewPerkCount)
{
    public static PerkSelection Empty { get; } = new([], 0);

    public bool Contains(string perkTypeId) => PerkTypeIds.Contains(perkTypeId, StringComparer.Ordinal);

    /// <summary>
    /// Leaves this selection as it is and returns a longer one. The id is added in either case, but
    /// the count grows only for a new perk: one new and one owned perk give two ids and a count of
    /// 1.
    /// </summary>
    public PerkSelection With(PerkCandidate candidate) =>
        new([.. PerkTypeIds, candidate.Definition.perkTypeId], NewPerkCount + (candidate.IsNewPerk ? 1 : 0));
}
