/*
 * Carries out the player's requests in the perk windows and keeps run state, combat stats, views
 * and saved progress in step. A pick and a claim of all cards take the same path: prepare the
 * effects, note the length of ResolutionHistory, resolve, then let FinishResolution handle all
 * that follows from the new records. Upgrades of owned perks reach UpgradeOwnedPerks at once in
 * prep, or through a queue that is emptied when the next prep phase begins. InitializeForRun has
 * to come first: before it, and after TearDown, there is no resolution service, and picks, claims
 * and upgrades are ignored.
 */
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Rewards;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run.Analytics;

namespace Tindervale.Client.Run.Perks;

/// <summary>Applies the player's decisions in the perk windows: picks, rerolls, claiming all cards and upgrades.</summary>
public sealed class RunPerkResolutionController
{
    private readonly GameplayRuntimeController _runtimeController;
    private readonly PerkDatabaseData _perkDatabase;
    private readonly GameplayLoopSettings _settings;
    private readonly RunAnalyticsLifecycleController _runAnalyticsLifecycleController;
    private readonly RunPerkPresentationController _presentationController;
    private readonly RunPerkApplyEffectsController _applyEffectsController;
    private readonly Func<RunEconomyService?> _getEconomyService;
    private readonly Func<RunRewardsController?> _getRunRewardsController;
    private readonly Func<RunHudController?> _getRunHudController;
    private readonly Action<RunState> _refreshGlobalPerkCombatStats;
    private readonly Action<RunState> _syncChoiceOverlay;
    private readonly Func<bool, bool, bool> _trySaveRunProgressCheckpoint;
    private readonly IQuestProgress _questController;

    /// <summary>The current run's resolution service; null between runs.</summary>
    private PerkChoiceResolutionService? _resolutionService;

    /// <param name="trySaveRunProgressCheckpoint">
    /// Takes whether the first wave may be saved and whether the shop is saved as it stands.
    /// </param>
    public RunPerkResolutionController(
        GameplayRuntimeController runtimeController, PerkDatabaseData perkDatabase, GameplayLoopSettings settings,
        RunAnalyticsLifecycleController runAnalyticsLifecycleController,
        RunPerkPresentationController presentationController, RunPerkApplyEffectsController applyEffectsController,
        Func<RunEconomyService?> getEconomyService, Func<RunRewardsController?> getRunRewardsController,
        Func<RunHudController?> getRunHudController, Action<RunState> refreshGlobalPerkCombatStats, Action<RunState> syncChoiceOverlay,
        Func<bool, bool, bool> trySaveRunProgressCheckpoint, IQuestProgress questController)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(perkDatabase);
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(runAnalyticsLifecycleController);
        ArgumentNullException.ThrowIfNull(presentationController);
        ArgumentNullException.ThrowIfNull(applyEffectsController);
        ArgumentNullException.ThrowIfNull(getEconomyService);
        ArgumentNullException.ThrowIfNull(getRunRewardsController);
        ArgumentNullException.ThrowIfNull(getRunHudController);
        ArgumentNullException.ThrowIfNull(refreshGlobalPerkCombatStats);
        ArgumentNullException.ThrowIfNull(syncChoiceOverlay);
        ArgumentNullException.ThrowIfNull(trySaveRunProgressCheckpoint);
        ArgumentNullException.ThrowIfNull(questController);
        _runtimeController = runtimeController;
        _perkDatabase = perkDatabase;
        _settings = settings;
        _runAnalyticsLifecycleController = runAnalyticsLifecycleController;
        _presentationController = presentationController;
        _applyEffectsController = applyEffectsController;
        _getEconomyService = getEconomyService;
        _getRunRewardsController = getRunRewardsController;
        _getRunHudController = getRunHudController;
        _refreshGlobalPerkCombatStats = refreshGlobalPerkCombatStats;
        _syncChoiceOverlay = syncChoiceOverlay;
        _trySaveRunProgressCheckpoint = trySaveRunProgressCheckpoint;
        _questController = questController;
    }

    private BattleController? Battle => _runtimeController.Controller;

    private int CurrentLevelIndex => _runtimeController.CurrentLevelIndex;

    /// <summary>
    /// Creates a fresh service for each run. Backpack and economy are bound as delegates, so the
    /// service can look up the current ones when it needs them.
    /// </summary>
    public void InitializeForRun()
    {
        _resolutionService = new PerkChoiceResolutionService();
        _resolutionService.Bind(
            () => _runtimeController.BackpackShopDragController.CurrentBackpackService, _getEconomyService, _runtimeController.WeaponDatabase);
        // Lets the service pay coins through a flight from the card. It gets false when nothing
        // was paid that way.
        _resolutionService.SetGrantGoldRewardFlightStarter(_applyEffectsController.TryStartGrantGoldRewardFlight);
    }

    /// <summary>
    /// Reset drops promised raises and experience unpaid, so RaisePromisedFighters has to be called
    /// before this if open raises are to count.
    /// </summary>
    public void TearDown()
    {
        _resolutionService = null;
        _applyEffectsController.Reset();
    }

    /// <summary>
    /// Without a battle the comparison with null gives false.
    /// </summary>
    public bool HasFreePerkChoiceReroll() => Battle?.RunState.FreePerkChoiceRerollsRemaining > 0;

    public void HandleChoiceSelected(string? entryId)
    {
        if (Battle is not { RunState: var run } || _resolutionService is not { } resolution) return;
        // Removes a position left from before, since PrepareSingle overwrites it only when it
        // finds a new one.
        _applyEffectsController.ClearPendingGrantGoldFlightSource();
        var choice = run.Perks.PendingChoice;
        PerkChoiceEntryData? card = null;
        // An unknown id or a missing choice leaves the card null. The plan is then empty, and the
        // service still gets the request and decides on the result.
        choice?.TryGetEntry(entryId, out card);

        // Prepared first, while the card is still on screen and the weapons are unchanged.
        var plan = _applyEffectsController.PrepareSingle(entryId, card);
        // Marks where this resolution begins: with 4 records before, the new ones start at index
        // 4. Logging and the experience grant both read from there.
        var firstRecord = run.Perks.ResolutionHistory.Count;
        // Read before resolving, while the choice is still pending and can name its cards.
        var title = PerkResolutionDebugLogger.TryResolvePendingPerkChoiceTitle(choice, entryId);
        // Effects are registered only on success. An invalidated choice merely closes the window;
        // after any other failure it stays open for another try.
        if (resolution.TryResolveChoice(run, _perkDatabase, entryId, out var result))
            FinishResolution(run, 1, "Perk choice selected", firstRecord, title, xp => _applyEffectsController.RegisterAfterChoiceHidden(plan, xp));
        else if (result.status == PerkChoiceResolutionStatus.Invalidated) _presentationController.HideChoiceOverlay(force: false);

        // A position that no coin flight has used must not serve a later payment.
        _applyEffectsController.ClearPendingGrantGoldFlightSource();
    }

    /// <summary>Rerolls the pending choice. Unless the reroll is free, the window has already shown its ad.</summary>
    public void HandleChoiceRerolled()
    {
        if (Battle is not { RunState: var run }) return;
        // Read before the counter falls: with one free reroll left it is 0 afterwards, and the
        // branch below would take the reroll for one paid with an ad.
        var isFree = run.FreePerkChoiceRerollsRemaining > 0;
        if (isFree) run.FreePerkChoiceRerollsRemaining--;
        if (_getRunRewardsController()?.TryRerollPendingPerkChoice(run) != true) return;
        // Only a reroll by ad marks the run as assisted; a free one just saves the lowered counter
        // and the new cards.
        if (isFree) SaveCheckpointInPrep();
        else _runAnalyticsLifecycleController.MarkCurrentRunAssistUsed();
        // Forgets the shown id so that the sync below passes the new cards to the window, even if
        // the choice kept its id.
        _presentationController.ResetShownChoice();
        _syncChoiceOverlay(run);
    }

    public void HandleChoiceClaimAllRequested()
    {
        if (Battle is not { RunState: var run } || _resolutionService is not { } resolution) return;
        _applyEffectsController.ClearPendingGrantGoldFlightSource();
        if (run.Perks.PendingChoice is not { } choice) return;
        // The effects of all cards are prepared before it is known which of them will be applied;
        // the ids gathered below sort out the rest.
        var plan = _applyEffectsController.PrepareClaimAll(choice);
        var firstRecord = run.Perks.ResolutionHistory.Count;
        if (resolution.TryResolveAllChoices(run, _perkDatabase, out var appliedCount))
        {
            // Takes the ids only from records that this call added. If 10 records existed and one
            // of three new ones was not applied, two ids remain and only those two cards play
            // their effects.
            var appliedIds = run.Perks.ResolutionHistory.Skip(firstRecord)
                .Where(static record => record.status == PerkChoiceResolutionStatus.Applied).Select(static record => record.entryId).ToList();
            FinishResolution(
                run, appliedCount, "Perk choice claimed all", firstRecord, FormattableString.Invariant($"Applied count: {appliedCount}"),
                xp => _applyEffectsController.RegisterAfterClaimAllHidden(plan, appliedIds, xp));

            // Last, since it writes a checkpoint, which must hold what the cards have promised.
            _runAnalyticsLifecycleController.MarkCurrentRunAssistUsed();
        }
        else if (!run.Perks.HasPendingChoice) _presentationController.HideChoiceOverlay(force: false);

        // Runs after success and failure alike, so the coin position does not outlive this
        // request.
        _applyEffectsController.ClearPendingGrantGoldFlightSource();
    }

    public void HandleOwnedPerksClicked()
    {
        if (Battle is { } battle)
        {
            // The owned perks cannot be opened once the run is won, lost or about to be lost.
            _presentationController.TryShowOwnedPerks(
                battle.RunState, battle.State, CurrentLevelIndex,
                canShow: battle.State is not (BattleState.PrepareLose or BattleState.Lose or BattleState.Win));
        }
    }

    public void HandleOwnedPerksCloseRequested() => _presentationController.HideOwnedPerks();

    /// <summary>Applies an earned upgrade of the owned perks, or queues it for the next prep phase.</summary>
    public void HandleOwnedPerksUpgradeRequested()
    {
        if (Battle is not { } battle || _resolutionService is null) return;
        // The state is checked now and not taken from the time when the window was opened.
        if (battle.State == BattleState.Prep)
        {
            UpgradeOwnedPerks(battle, 1);
            SaveCheckpointInPrep();
            return;
        }

        // The battle goes on below the window, so the wave may have ended, or only begun, since the button was offered.
        battle.RunState.Perks.QueueOwnedPerksUpgradeBatch();
        // Rebuilds the open window from the run, which now holds the queued batch.
        RefreshOwnedPerks(battle);
    }

    /// <summary>Applies the upgrades queued during a wave. Called whenever a prep phase begins.</summary>
    public void ApplyPendingOwnedPerksUpgradeIfAny()
    {
        // Outside prep the queue is left alone, so an early call loses nothing.
        if (Battle is not { State: BattleState.Prep } battle || _resolutionService is null) return;
        // Takes all queued batches in one go; several upgrades earned during one wave are applied
        // together. No checkpoint is written here, unlike after a direct upgrade in prep.
        var batchCount = battle.RunState.Perks.ConsumePendingOwnedPerksUpgradeBatches();
        if (batchCount > 0) UpgradeOwnedPerks(battle, batchCount);
    }

    /// <summary>Saves a checkpoint in the prep phase, so that quitting loses nothing just earned.</summary>
    private void SaveCheckpointInPrep()
    {
        // Does nothing during a wave or between runs.
        if (_resolutionService is not null && Battle?.State == BattleState.Prep) _trySaveRunProgressCheckpoint(true, true);
    }

    /// <summary>
    /// Common end of a pick and a claim of all cards. The order matters: the effects are registered
    /// before the window is told to hide, so that they can wait for the end of that hiding, and the
    /// checkpoint comes last.
    /// </summary>
    private void FinishResolution(
        RunState run, int appliedCount, string logTitle, int firstRecord, string? logNote, Action<Action?> registerAfterHidden)
    {
        _questController.ReportProgress(QuestEventType.PerkSelected, appliedCount, "");
        PerkResolutionDebugLogger.LogResolutionRecords(logTitle, run.Perks, _perkDatabase, firstRecord, logNote);
        // Adds the experience to PromisedXp at once, though the callback pays it only after the
        // window has gone.
        var grantMasteryXp = _applyEffectsController.CreateMasteryPerkTakenXpGrant(run, run.Perks, firstRecord);
        RefreshPerkDerivedState(run);
        // Also enters the promised tiers, which therefore exist before the checkpoint below is
        // written.
        registerAfterHidden(grantMasteryXp);
        _presentationController.HideChoiceOverlay(force: false);
        _getRunHudController()?.Refresh();
        _presentationController.UpdateOwnedPerksHudSummary(run);
        // By now the perks are applied, the stats refreshed and the promises entered, so the saved
        // state includes all of them.
        SaveCheckpointInPrep();
    }

    private void RefreshPerkDerivedState(RunState run)
    {
        _refreshGlobalPerkCombatStats(run);
        _runtimeController.RefreshPerkDerivedCombatState();
    }

    /// <summary>
    /// Needs a resolution service; both callers check for it. It may be called with several
    /// batches, whose results are counted together.
    /// </summary>
    private void UpgradeOwnedPerks(BattleController battle, int batchCount)
    {
        var run = battle.RunState;
        var firstRecord = run.Perks.ResolutionHistory.Count;
        var appliedCount = 0;
        for (var i = 0; i < batchCount; i++)
        {
            // Each batch asks for the configured number of upgrades, so two batches with a setting
            // of 3 ask for six. The service reports how many were really applied, which may be
            // fewer.
            _resolutionService!.TryApplyOwnedRandomUpgradeBatch(run, _perkDatabase, _settings.ownedPerksRandomUpgradeCount, out var applied);
            appliedCount += applied;
        }

        // If no perk could be upgraded, the level is not marked as used and the combat stats stay
        // as they are.
        if (appliedCount > 0)
        {
            PerkResolutionDebugLogger.LogResolutionRecords("Owned perks upgraded", run.Perks, _perkDatabase, firstRecord);
            run.Perks.MarkOwnedPerksUpgradeUsedForLevel(CurrentLevelIndex);
            RefreshPerkDerivedState(run);
            _getRunHudController()?.Refresh();
        }
        else _presentationController.UpdateOwnedPerksHudSummary(run);

        // Redraws the window in both cases, but only if it is open.
        RefreshOwnedPerks(battle);
    }

    private void RefreshOwnedPerks(BattleController battle) =>
        _presentationController.RefreshOwnedPerks(battle.RunState, battle.State, CurrentLevelIndex);
}
