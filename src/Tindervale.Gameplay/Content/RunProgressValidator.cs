/*
 * Decides whether a stored run can be resumed with the present content, and has the save service
 * set it aside if not. RefuseIfDamaged loads the checkpoint and passes it to FindFault, which runs
 * the checks for level, numbers, backpack, shop and perks in that order and stops at the first
 * text returned; null means no fault. Weapon and item checks are shared by backpack and shop, and
 * perk lookups by owned perks and offered cards. FindWaveFault stands apart from this chain,
 * because its caller has to supply the wave table.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Content;

/// <summary>
/// Checks a checkpoint against itself and the content. What older versions of the file lack passes, and so do numbers that
/// restoring a run clamps anyway.
/// </summary>
public sealed class RunProgressValidator(GameContent content)
{
    // Far above anything that a run reaches, and low enough to be worked off without a noticeable wait.
    private const int MostPendingPerkUpgrades = 100;
    /// <summary>
    /// Bounds the length of the list before the offers are walked through one by one.
    /// </summary>
    private const int MostOffers = 500;
    /// <summary>
    /// Limits the experience and the experience level alike, and through ResolveRequiredXp also the
    /// experience needed for the next level.
    /// </summary>
    private const int MostXp = 10_000;

    /// <summary>
    /// Looked up once, at construction. It stays null if the database yields no data, and then
    /// every weapon counts as unknown.
    /// </summary>
    private readonly WeaponDatabaseData? _weapons = content.WeaponDatabase.TryGetDatabase(out var weapons, out _) ? weapons : null;

    /// <summary>Returns why the checkpoint's wave is not one of this table, or null if it is.</summary>
    public static string? FindWaveFault(RunProgressSaveData run, IReadOnlyList<WaveRowConfigData?>? rows) =>
        run.currentWave < 1 || WaveRows.IndexOf(rows, run.currentRound, run.currentWave) == run.waveRowIndex
            ? null
            : "its wave is not at its row of the level";

    /// <summary>Sets the stored checkpoint aside unless it can be played. To be called before anything else reads it.</summary>
    public void RefuseIfDamaged(RunProgressSaveService saveService)
    {
        // Having no checkpoint is no fault, so nothing is refused.
        if (!saveService.HasSave) return;
        // A failed load is itself a fault. If FindFault returns null the pattern does not match
        // and the save stays as it is.
        if ((saveService.TryLoad(out var run) ? FindFault(run) : "it cannot be read") is { } fault) saveService.Refuse(fault);
    }

    /// <summary>Returns the first reason against the checkpoint, or null if it can be played.</summary>
    public string? FindFault(RunProgressSaveData run) =>
        FindLevelFault(run) ?? FindNumberFault(run) ?? FindBoardFault(run.backpackState) ?? FindShopFault(run) ?? FindPerkFault(run.perkState);

    private static string? FindNumberFault(RunProgressSaveData run)
    {
        // Only upper limits are checked here; negative values pass this step.
        if (run.currentXp > MostXp || run.xpLevel > MostXp || run.currentRequiredXp > RunState.ResolveRequiredXp(MostXp))
            return "its experience is out of range";
        // A missing history adds nothing to the list, so a checkpoint without one passes.
        float[] difficulty =
            [run.adaptiveDifficultyPreviousHpMultiplier, run.adaptiveDifficultyPreviousPlayerDps, .. run.adaptiveDifficultyActualDpsHistory ?? []];
        // Refuses NaN and both infinities, which would spread through any calculation that uses
        // them.
        return difficulty.All(float.IsFinite) ? null : "its difficulty is not a number";
    }

    private string? FindLevelFault(RunProgressSaveData run)
    {
        // int.MaxValue is excluded because levelIndex + 1, computed further down, would overflow.
        if (run.levelIndex is < 0 or int.MaxValue || run.waveRowIndex < 0) return "its level or wave is out of range";

        // Stages past a dungeon's last level all play that level, so their number may be higher.
        if (run.displayLevelNumber > 0 && run.displayLevelNumber <= run.levelIndex) return "its level index contradicts its level";
        // A dungeon run needs only a known activity and returns here. The checks below consult the
        // main level database, which does not hold dungeon levels.
        if (run.IsDungeonRun)
            return content.ActivitiesConfig.Activities.Any(activity => Ids.Same(activity.ActivityId, run.levelSourceId)) ? null : "its dungeon is unknown";

        var levels = content.LevelDatabase;
        // Finds the level of the database that stands behind the index, as an index may lie past
        // the authored levels and replay one of them.
        var template = RepeatedLevelSelectionResolver.ResolvePresentationTemplateLevelIndex(
            run.levelIndex, run.repeatedLevelTemplateIndex, levels.LevelCount);
        if (!levels.TryGetLevelAtIndex(template, out var level)) return "its level is unknown";

        // The main save takes over the level that is replayed, too.
        var isTemplateConfirmed = RepeatedLevelSelectionResolver.IsRepeatedLevel(run.levelIndex)
            ? !levels.TryGetLevel(run.levelId, out var named) || named == level
            : run.repeatedLevelTemplateIndex == ProjectSaveState.NoLevel;
        // On a replayed level, an id unknown to the database passes, but one that names a
        // different level does not. On any other level the template index has to be NoLevel.
        if (!isTemplateConfirmed) return "its replayed level contradicts its level";

        // The main save follows the checkpoint to its level, so another member has to confirm the index.
        var isConfirmed = run.displayLevelNumber > 0
            ? run.displayLevelNumber == run.levelIndex + 1
            : string.IsNullOrEmpty(run.levelId) || level.levelId == run.levelId;
        // Index 4 is confirmed by display number 5, while 6 is refused although the looser check
        // above lets it pass. Without a display number the level id has to match, and if that is
        // empty too, the index is accepted.
        return isConfirmed ? null : "its level index contradicts its level";
    }

    private string? FindBoardFault(BackpackStateData? board)
    {
        if (board is null) return null;
        var size = board.gridSize;
        // The size must equal the configured one exactly, so the cell checks below can use it as
        // the bounds of the real board.
        if (size != content.RuntimeSettings.backpackSize) return $"its backpack has the size {size}";
        // On a board of 6 by 5, either count may be 30 at most.
        if (board.openedBlockedCellCount > size.width * size.height || !(board.mergeMinOverlapCells <= size.width * size.height))
            return "its backpack counts more cells than it has";

        // Starts with the cells no weapon may cover and then grows with each weapon placed, so a
        // single set reveals both blocked cells and overlaps.
        HashSet<GridCoord> taken = [.. board.blockedCells ?? [], .. board.unavailableCells ?? []];
        HashSet<string> ids = [];
        foreach (var placement in board.placements ?? [])
        {
            // Has to come first: it reports a missing placement, item or shape, and the lines
            // below rely on all three being there.
            if (FindItemFault(placement?.item) is { } fault) return fault;
            var item = placement!.item;
            if (string.IsNullOrWhiteSpace(item.instanceId) || !ids.Add(item.instanceId)) return $"weapon '{item.itemId}' has no id of its own";
            // Add returns false for a cell that is already taken, so this test also claims the
            // cells for the placements that follow.
            if (!item.shape.occupiedCells.Select(offset => placement.origin + offset).All(cell => size.Contains(cell) && taken.Add(cell)))
                return $"weapon '{item.itemId}' does not lie on free cells";
        }

        return null;
    }

    private string? FindItemFault(BackpackItemData? item)
    {
        if (item is null) return "a weapon is missing";
        // No fault here means that the weapon table and the definition exist, which the next line
        // takes for granted.
        if (FindWeaponFault(item.itemId, item.tier) is { } fault) return fault;
        // Builds a throwaway item of the same tier just to learn the shape that the content gives
        // it.
        var shape = _weapons!.FindWeaponDefinition(item.itemId)!.CreateBackpackItem(item.tier, "").shape.occupiedCells;
        // The order of cells does not matter. With content cells A and B, a saved B, A passes,
        // while A, A has the right count but lacks B.
        return item.shape?.occupiedCells is { } cells && cells.Count == shape.Count && shape.TrueForAll(cells.Contains)
            ? null
            : $"weapon '{item.itemId}' does not have its shape";
    }

    private string? FindWeaponFault(string? weaponId, int tier)
    {
        if (_weapons?.FindWeaponDefinition(weaponId) is not { } weapon) return $"weapon '{weaponId}' is unknown";

        // Merges go up to the highest tier, also for a weapon whose table ends before it.
        return tier is >= 1 and <= BackpackItemData.HighestTier ? null : FormattableString.Invariant($"weapon '{weapon.weaponId}' has tier {tier}");
    }

    private string? FindShopFault(RunProgressSaveData run)
    {
        // Checked even without a stored shop state. A missing visit passes, since comparing null
        // yields false.
        if (run.shopVisit?.rerollCost < 0) return "its reroll has a negative price";
        if (!run.hasShopState) return null;
        if (run.shopOffers?.Count > MostOffers) return "its shop has too many offers";
        HashSet<string> ids = [];
        foreach (var offer in run.shopOffers ?? [])
        {
            // Blank offers are never restored.
            if (string.IsNullOrWhiteSpace(offer?.weaponId)) continue;
            if (FindOfferFault(offer) is { } fault) return fault;
            // Blank offers were skipped above, so they neither need an id nor use one up.
            if (string.IsNullOrWhiteSpace(offer.offerId) || !ids.Add(offer.offerId)) return $"the offer of '{offer.weaponId}' has no id of its own";
        }

        return null;
    }

    private string? FindOfferFault(ShopOfferData offer)
    {
        if (offer.price < 0) return $"the offer of '{offer.weaponId}' has a negative price";
        if (offer.isRewardedAdOffer && string.IsNullOrWhiteSpace(offer.rewardedAdPlacement)) return $"the offer of '{offer.weaponId}' names no ad";
        // The level of an offer is checked as a weapon tier. A stored item matters only if the
        // offer is marked as coming from the backpack, and then it must not be missing.
        return FindWeaponFault(offer.weaponId, offer.level) ?? (offer.isStoredFromBackpack ? FindItemFault(offer.storedBackpackItem) : null);
    }

    private string? FindPerkFault(PerkRunStateSaveData? perks)
    {
        if (perks is null) return null;
        if (perks.pendingOwnedPerksUpgradeBatchCount > MostPendingPerkUpgrades) return "too many perk upgrades are pending";
        if (perks.persistentEntries?.Count > PerkRunState.PersistentSlotLimit) return "it owns more perks than there are slots";
        foreach (var owned in perks.persistentEntries ?? [])
        {
            if (owned is null || FindPerk(owned.perkTypeId, owned.category, owned.weaponId) is not { } perk)
                return $"perk '{owned?.perkTypeId}' is unknown";
            // The saved value counts only up to its own saved cap. With a content limit of 50, a
            // value of 80 passes under a saved cap of 40 and fails under one of 60.
            if (Math.Min(owned.currentValue, owned.capValue) > perk.capValue) return $"perk '{owned.perkTypeId}' is above its limit";
        }

        // Without the flag, whatever is left in pendingChoice is ignored.
        if (!perks.hasPendingChoice) return null;
        return perks.pendingChoice is { } choice && !string.IsNullOrWhiteSpace(choice.choiceId)
            && IsCard(choice.card1) && IsCard(choice.card2) && IsCard(choice.card3)
            ? null
            : "its perk choice does not have three cards";
    }

    /// <summary>
    /// The increment must be above zero and at most the largest that the perk has for any rarity:
    /// with increments of 2, 4 and 7, a 7 passes and an 8 does not. Only persistent perks need a
    /// persistentKey.
    /// </summary>
    private bool IsCard(PerkChoiceEntryData? card) =>
        !string.IsNullOrWhiteSpace(card?.entryId) && FindPerk(card.perkTypeId, card.category, card.weaponId) is { } perk
        && card.incrementValue > 0f && card.incrementValue <= Enum.GetValues<PerkRarity>().Max(perk.increments.GetIncrement)
        && !(perk.IsPersistent && string.IsNullOrWhiteSpace(card.persistentKey));

    /// <summary>
    /// A perk is found only under its own category. The weapon id matters just for weapon perks,
    /// which also need a known weapon.
    /// </summary>
    private PerkDefinitionData? FindPerk(string? perkTypeId, PerkCategory category, string? weaponId) =>
        content.PerkDatabase.Database.FindDefinition(perkTypeId) is { } perk && perk.category == category
        && (category != PerkCategory.Weapon || _weapons?.FindWeaponDefinition(weaponId) is not null)
            ? perk
            : null;
}
