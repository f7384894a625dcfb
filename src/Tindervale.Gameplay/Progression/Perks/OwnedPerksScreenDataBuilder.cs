/*
 * Builds a picture of the owned perks for a window, ready to draw. Build sorts the run's
 * persistent entries, turns each into a card through BuildOwnedCard, and fills the remaining slots
 * with empty cards. The cards copy plain values, so they do not follow later changes and Build has
 * to be called again after one.
 */
namespace Tindervale.Gameplay.Progression.Perks;

public static class OwnedPerksScreenDataBuilder
{
    /// <param name="mayRequestUpgrade">Whether the battle's state allows an upgrade.</param>
    public static OwnedPerksScreenData Build(
        PerkRunState perkRunState, PerkDatabaseData perkDatabase, int upgradeCountPerPress, bool mayRequestUpgrade,
        int currentLevelIndex)
    {
        ArgumentNullException.ThrowIfNull(perkRunState);
        ArgumentNullException.ThrowIfNull(perkDatabase);
        // The key settles ties in acquisitionOrder, so the cards keep one order however the
        // entries are stored.
        OwnedPerkCardData[] owned =
        [
            .. perkRunState.PersistentEntries
                .OrderBy(entry => entry.acquisitionOrder).ThenBy(entry => entry.persistentKey, StringComparer.Ordinal)
                .Select(entry => BuildOwnedCard(entry, perkDatabase)),
        ];
        // False when no perk is owned, since Any finds nothing in an empty array.
        var hasUpgradeablePerks = owned.Any(card => !card.isCapped);
        // A batch that is still pending hides the button altogether; mayRequestUpgrade only
        // decides whether a visible button can be pressed.
        var showUpgradeButton = hasUpgradeablePerks && perkRunState.CanShowOwnedPerksUpgradeForLevel(currentLevelIndex)
            && perkRunState.PendingOwnedPerksUpgradeBatchCount == 0;
        // With a limit of 5 and 2 owned perks, 3 empty cards follow. With more perks than slots
        // the count stops at 0 and the owned cards all stay.
        return new OwnedPerksScreenData
        {
            occupiedCount = owned.Length,
            slotLimit = perkRunState.PersistentEntryLimit,
            hasUpgradeablePerks = hasUpgradeablePerks,
            upgradeCountPerPress = Math.Max(1, upgradeCountPerPress),
            showUpgradeButton = showUpgradeButton,
            isUpgradeButtonInteractable = showUpgradeButton && mayRequestUpgrade,
            cards =
            [
                .. owned,
                .. Enumerable.Range(0, Math.Max(0, perkRunState.PersistentEntryLimit - owned.Length))
                    .Select(_ => new OwnedPerkCardData { isEmptySlot = true }),
            ],
        };
    }

    private static OwnedPerkCardData BuildOwnedCard(PersistentPerkRuntimeEntry entry, PerkDatabaseData perkDatabase)
    {
        // Null when the table no longer has the type. The card then shows the type's id as title
        // and the category's enum name as label.
        var perk = perkDatabase.FindDefinition(entry.perkTypeId);
        return new OwnedPerkCardData
        {
            persistentKey = entry.persistentKey,
            perkTypeId = entry.perkTypeId,
            perkKind = perk?.perkKind ?? "",
            title = perk?.presentation is { } texts ? texts.titleKey : entry.perkTypeId,
            categoryLabel = perk?.presentation?.categoryLabel ?? entry.category.ToString(),
            badgeLabel = perk?.presentation?.badgeLabel ?? "",
            category = entry.category,
            weaponId = entry.weaponId,
            targetLabel = entry.weaponId,
            acquisitionOrder = entry.acquisitionOrder,
            currentValue = entry.currentValue,
            capValue = entry.capValue,
            selectionCount = Math.Max(0, entry.selectionCount),
            isCapped = entry.isCapped,
        };
    }
}
