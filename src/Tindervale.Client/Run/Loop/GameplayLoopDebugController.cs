/*
 * Runs developer commands against the run in play: shop offers, perk choices, currency,
 * checkpoints, cooldowns, restart and tutorial. The shop, economy, rewards and HUD controllers
 * come through delegates that are called anew by each command, so a command works on what exists
 * at that moment and has to cope with null. Both shop commands go through RegenerateShop, which
 * borrows the shop's weapon override and puts it back. The two summaries only build text, and the
 * perk search generates its choices in throwaway runs.
 */
using System.Text;
using Tindervale.Client.Run.Checkpoint;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Perks;
using Tindervale.Client.Run.Rewards;
using Tindervale.Client.Run.Shop;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Run.Loop;

/// <summary>What developers can do to the run that is played. What is not possible now is logged and changes nothing.</summary>
public sealed class GameplayLoopDebugController(
    GameplayRuntimeController runtimeController, IGameplayTutorial tutorialController, GameplayLoopSettings settings,
    BackpackServiceAccessor backpackServiceAccessor, PerkDatabaseData perkDatabase, ProjectSaveState projectSaveState,
    LevelRewardCheckpointProgressStorage levelRewardCheckpointStorage, TimeManager timeManager, SaveService saveService,
    RunProgressFlowController runProgressFlowController, RunPerkPresentationController perkPresentationController,
    Func<RunShopController?> getRunShopController, Func<RunEconomyService?> getEconomyService,
    Func<RunRewardsController?> getRunRewardsController, Func<RunHudController?> getRunHudController,
    Action<RunState?> syncPerkChoiceOverlay, Action initializeLoop, Action<int> restartAtLevelIndex)
{
    /// <summary>
    /// Log entries carry the loop controller's name rather than this class's, so that is the name
    /// to search for.
    /// </summary>
    private const string Name = nameof(GameplayLoopController);

    /// <summary>The base HP of the throwaway run in which perk choices are generated.</summary>
    private const float TestBaseHp = 100f;

    /// <summary>
    /// The empty callback leaves OverridePredefinedWeaponIds alone, so an override that is already
    /// set stays in force for these offers.
    /// </summary>
    public void DebugRegenerateShopWithRewardedPawn() => RegenerateShop("rewarded pawn", static _ => { });

    /// <summary>
    /// A null array becomes an empty one, so the override is set in either case. It lasts for this
    /// one preparation only, because RegenerateShop restores the former value.
    /// </summary>
    public void DebugRegenerateShopWithPredefinedWeapons(string[]? weaponIds) => RegenerateShop(
        "predefined weapons", shop => shop.OverridePredefinedWeaponIds = () => weaponIds ?? []);

    public string DebugBuildShopOffersSummary()
    {
        if (getRunShopController()?.ShopService is not { } shop) return "Shop Offers: unavailable";
        var text = new StringBuilder(FormattableString.Invariant($"Shop Offers: count={shop.Offers.Count}"));
        for (var i = 0; i < shop.Offers.Count; i++)
        {
            // Empty slots get no line but still count in the header, and the number is the slot
            // index. Three slots with the middle one empty give count=3 and the lines #0 and #2.
            if (shop.Offers[i] is not { } offer) continue;
            var basePrice = shop.GetWeaponPrice(offer.weaponId, offer.level);
            text.Append(FormattableString.Invariant($"\n#{i} weapon={OrUnknown(offer.weaponId)} tier={offer.level} price={offer.price}"));
            // The discount is how far the offer lies below the shop's own price for that weapon
            // and level, never negative: base 10 and price 7 give 3, base 10 and price 12 give 0.
            text.Append(FormattableString.Invariant($" base={basePrice} discount={Math.Max(0, basePrice - offer.price)}"));
            text.Append($" stored={Text(offer.isStoredFromBackpack)} rewarded={Text(offer.isRewardedAdOffer)}");
        }

        return text.ToString();
    }

    /// <summary>Looks for the first seed by which the present backpack would be offered a perk for a weapon.</summary>
    public string DebugBuildWeaponPerkCandidateSummary(string? weaponId, string? perkKind, int maxSeed)
    {
        if (string.IsNullOrWhiteSpace(weaponId) || string.IsNullOrWhiteSpace(perkKind))
            return "Perk Candidate Check: invalid weaponId or perkKind.";
        if (backpackServiceAccessor.Current is not { } backpack) return "Perk Candidate Check: backpack service unavailable.";
        // Zero or a negative limit still tries seed 1.
        maxSeed = Math.Max(1, maxSeed);
        var (generated, found, foundSeed) = (0, (PendingPerkChoiceData?)null, 0);
        // Seeds are tried in rising order and the loop ends at the first hit, so the seed reported
        // is the lowest that works.
        for (var seed = 1; seed <= maxSeed && found is null; seed++)
        {
            // Each seed gets its own generator, so its result does not depend on the seeds tried
            // before it. The backpack is the one fetched above, the same for the whole search.
            var generator = new PerkChoiceGenerationService(
                () => backpack, seed, () => runtimeController.WeaponRuntimeService?.WeaponMasteryRunContext, runtimeController.WeaponDatabase);
            // The choice is made for a new RunState, not the played one, so no pending choice is
            // left in the real run. Seeds that yield no choice are not counted as generated.
            if (!generator.TryCreatePendingChoice(new RunState(TestBaseHp), perkDatabase, out var choice)) continue;
            generated++;
            if (CardsOf(choice).Any(IsWanted)) (found, foundSeed) = (choice, seed);
        }

        var text = new StringBuilder($"Perk Candidate Check: weapon={weaponId}, perkKind={perkKind}, ");
        // The first number stops growing at the hit while the second stays the limit. A hit at
        // seed 4 of 100, with a choice from each seed so far, reads generatedChoices=4/100.
        text.Append(FormattableString.Invariant($"generatedChoices={generated}/{maxSeed}, found={Text(found is not null)}"));
        if (found is null) return text.ToString();
        text.Append(FormattableString.Invariant($", seed={foundSeed}\ncards:"));
        var number = 0;
        foreach (var card in CardsOf(found))
        {
            text.Append(FormattableString.Invariant($"\n#{++number}"));
            text.Append(card is null
                ? " empty"
                : $" weapon={OrUnknown(card.weaponId, "*")} perkKind={OrUnknown(card.perkKind)} title={OrUnknown(card.title)}");
        }

        return text.ToString();

        // Weapon ids match regardless of case, perk kinds only exactly. An empty card cannot
        // match, since weaponId was checked above not to be blank.
        bool IsWanted(PerkChoiceEntryData? card) =>
            string.Equals(card?.weaponId, weaponId, StringComparison.OrdinalIgnoreCase) && card?.perkKind == perkKind;
    }

    public void DebugResetRunCurrency()
    {
        // The balance is emptied by spending all of it: with 250 held, 250 is spent.
        if (getEconomyService() is { } economy) economy.TrySpend(economy.CurrentCurrency);
        else Log.Error($"{Name} cannot reset run currency because RunEconomyService is missing.");
        getRunHudController()?.Refresh();
    }

    public void DebugGrantRunCurrency(int amount)
    {
        if (getEconomyService() is { } economy) economy.GrantCurrency(amount);
        else Log.Error($"{Name} cannot grant run currency because RunEconomyService is missing.");
        getRunHudController()?.Refresh();
    }

    public void ShowDebugPerkChoice()
    {
        if (runtimeController.Controller is not { } battle)
        {
            Log.Error($"{Name} could not show debug perk choice because battle runtime is not initialized.");
            return;
        }

        // A choice may be shown only during Prep; in any other state the run is left as it is.
        if (battle.State != BattleState.Prep)
        {
            Log.Error($"{Name} refused to show debug perk choice because current state is not Prep.");
            return;
        }

        // A choice that is already pending is kept: its overlay is forced shut and the sync below
        // gets the same choice again. Only without one is a new choice requested.
        if (battle.RunState.Perks.HasPendingChoice) perkPresentationController.HideChoiceOverlay(force: true);
        else getRunRewardsController()?.TryCreatePendingPerkChoice(battle.RunState);
        // Runs for the old and the new choice alike. The check after it tells a choice that is
        // pending but not on screen from one that was never created.
        syncPerkChoiceOverlay(battle.RunState);
        if (battle.RunState.Perks.HasPendingChoice && !perkPresentationController.HasShownChoice)
            Log.Warning($"{Name} has a pending debug perk choice, but the perk choice screen could not be shown now.");
    }

    public void RefreshDebugBackpackState()
    {
        // The combat state is rebuilt before the two refreshes, so that board and HUD are drawn
        // from the new state.
        runtimeController.RebuildBackpackCombatState();
        runtimeController.BackpackShopDragController.RefreshAll();
        getRunHudController()?.Refresh();
    }

    public void ForceSaveRunProgressCheckpoint()
    {
        if (!runProgressFlowController.TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true))
            Log.Warning($"{Name} could not force-save run progress checkpoint.");
    }

    public void ForceLoadRunProgressCheckpoint()
    {
        // The load is only requested here; initializing the loop afterwards carries it out. If the
        // request is refused, the current loop goes on untouched.
        if (runProgressFlowController.TryRequestForceLoad()) initializeLoop();
        else Log.Warning($"{Name} could not force-load run progress because no save file exists.");
    }

    public void ClearRunProgressSave() => runProgressFlowController.ClearRunProgressSave();

    public void PrintRunProgressSave() => runProgressFlowController.PrintRunProgressSave();

    public string GetRunProgressSaveDebugLabel() => runProgressFlowController.GetSaveDebugLabel();

    public void ResetAllWeaponAbilityCooldowns()
    {
        if (runtimeController.ResetAllWeaponAbilityCooldowns()) getRunHudController()?.RefreshWeaponAbilityButtons();
        else Log.Error($"{Name} could not reset weapon ability cooldowns because combat runtime is unavailable.");
    }

    public void RestartAtFirstLevelAndClearSavedProgress()
    {
        // The stored level index and the reward checkpoints are reset before the restart, so that
        // the new loop cannot start from the old values.
        projectSaveState.CurrentLevelIndex = 0;
        levelRewardCheckpointStorage.Clear();
        timeManager.ResetGameSpeedToDefaultState();
        restartAtLevelIndex(0);
    }

    public void SkipTutorial()
    {
        tutorialController.DebugSkipTutorial();
        getRunHudController()?.Refresh();
        // Requested after the skip, so that the save includes it.
        saveService.RequestForceSave();
    }

    private static IEnumerable<PerkChoiceEntryData?> CardsOf(PendingPerkChoiceData choice) => [choice.card1, choice.card2, choice.card3];

    private static string OrUnknown(string? text, string unknown = "?") => string.IsNullOrWhiteSpace(text) ? unknown : text;

    private static string Text(bool value) => value ? "true" : "false";

    /// <summary>
    /// The first argument only words the log entry; the callback may adjust the shop just before
    /// the offers are made.
    /// </summary>
    private void RegenerateShop(string with, Action<RunShopController> prepare)
    {
        // New offers could take a fighter who is being dragged to the deck from the player, so the
        // command ends here without a log entry.
        if (runtimeController.BackpackShopDragController.IsFieldFighterDragToDeckActive) return;
        if (getRunShopController() is not { } shop)
        {
            Log.Error($"{Name} cannot regenerate shop with {with} because RunShopController is missing.");
            return;
        }

        // Must be read before the callback runs, or the temporary override would be taken for the
        // former one.
        var weapons = shop.OverridePredefinedWeaponIds;
        try
        {
            prepare(shop);
            shop.DebugPrepareShopWithRewardedPawn(settings.shopOfferCount);
        }
        finally
        {
            // Restored even if the preparation throws; the exception then goes on to the caller
            // and the HUD is not refreshed.
            shop.OverridePredefinedWeaponIds = weapons;
        }

        getRunHudController()?.Refresh();
    }
}
