/*
 * Raises perks the player already owns, without cards or a pending choice. Each pass of
 * TryApplyOwnedRandomUpgradeBatch lists the entries that can still rise, picks one, rolls a rarity
 * for it, and applies that rarity's increment. It uses the same ApplyPersistentIncrement as the
 * cards, so caps and counts follow one rule, and each raise leaves its own record.
 */
using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Progression.Perks;

// The upgrade of owned perks that an ad gives.
public sealed partial class PerkChoiceResolutionService
{
    /// <summary>
    /// The only rarities this upgrade can roll; one that is missing here would never come up.
    /// </summary>
    private static readonly PerkRarity[] s_rarities = [PerkRarity.Common, PerkRarity.Rare, PerkRarity.Epic];

    /// <summary>Raises owned perks at random, up to that many times; the same one may come up again.</summary>
    public bool TryApplyOwnedRandomUpgradeBatch(
        RunState runState, PerkDatabaseData perkDatabase, int upgradeCount, out int appliedCount)
    {
        ArgumentNullException.ThrowIfNull(runState);
        ArgumentNullException.ThrowIfNull(perkDatabase);
        appliedCount = 0;
        for (var pass = 0; pass < upgradeCount; pass++)
        {
            // Listed anew in each pass, because the pass before may have capped a perk. With 3
            // upgrades and one perk a single step below its cap, the first pass caps it, the
            // second finds nothing, and appliedCount ends at 1.
            var eligible = BuildEligibleOwnedUpgradeEntries(runState.Perks, perkDatabase);
            if (eligible.Count == 0) break;
            // Entries are drawn evenly; weights matter only for the rarity.
            var (entry, perk) = eligible[_random.Next(eligible.Count)];
            // A failed roll still uses up its pass, so fewer upgrades than asked for can be
            // applied.
            if (!_random.TryPick(GetOwnedUpgradeRarities(perkDatabase, perk), out var rarity)) continue;
            // The rolled rarity has an increment above 0, since GetOwnedUpgradeRarities filters
            // out the rest; this also means that perk.increments is not null here.
            var increment = perk.increments.GetIncrement(rarity);
            var outcome = ApplyPersistentIncrement(entry, perk, increment);
            // There is no card behind this raise, so choiceId and entryId are left unset.
            runState.Perks.AddResolutionRecord(new PerkChoiceResolutionRecordData
            {
                perkTypeId = entry.perkTypeId,
                persistentKey = entry.persistentKey,
                weaponId = entry.weaponId,
                category = entry.category,
                rarityId = rarity.ToString(),
                incrementValue = increment,
                previousValue = outcome.PreviousValue,
                newValue = outcome.NewValue,
                capValue = outcome.CapValue,
                becameCapped = outcome.BecameCapped,
                resolutionKind = PerkChoiceResolutionKind.PersistentUpgrade,
                status = PerkChoiceResolutionStatus.Applied,
                reason = "Owned perks random upgrade batch.",
            });
            appliedCount++;
        }

        // False also when upgradeCount is 0 or less, as the loop then does not run.
        return appliedCount > 0;
    }

    /// <summary>The rarities that would raise the perk, with their weights.</summary>
    private static List<(PerkRarity Rarity, int Weight)> GetOwnedUpgradeRarities(PerkDatabaseData perkDatabase, PerkDefinitionData perk) =>
    [
        .. s_rarities.Select(rarity => (rarity, perkDatabase.GetRarityWeights(perk.category)?.GetWeight(rarity) ?? 0))
            .Where(option => option.Item2 > 0 && perk.increments?.GetIncrement(option.rarity) > 0f),
    ];

    /// <summary>
    /// Leaves out capped perks, perks whose definition is gone, unavailable or not persistent, and
    /// weapon perks whose weapon is not on the board. It also asks for a usable rarity, so that a
    /// pass is not spent on a perk that cannot rise.
    /// </summary>
    private List<(PersistentPerkRuntimeEntry Entry, PerkDefinitionData Perk)> BuildEligibleOwnedUpgradeEntries(
        PerkRunState perks, PerkDatabaseData perkDatabase)
    {
        var weaponIds = PerkBoard.ResolveAvailableWeaponIds(_backpackServiceProvider?.Invoke());
        var eligible = new List<(PersistentPerkRuntimeEntry, PerkDefinitionData)>();
        foreach (var entry in perks.PersistentEntries)
        {
            if (!entry.isCapped && perkDatabase.FindDefinition(entry.perkTypeId) is { IsAvailable: true, IsPersistent: true } perk
                && (!entry.IsWeaponPerk || weaponIds.Contains(entry.weaponId, StringComparer.OrdinalIgnoreCase))
                && GetOwnedUpgradeRarities(perkDatabase, perk).Count > 0) eligible.Add((entry, perk));
        }

        return eligible;
    }
}
