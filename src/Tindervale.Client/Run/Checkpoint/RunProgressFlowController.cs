/*
 * Gathers the state of a run (wave, board, shop, perks and rewards still owed) into one checkpoint
 * and hands it to the save service. A won wave merely sets a flag;
 * TrySavePendingRunProgressCheckpoint writes the checkpoint in the next prep phase.
 * CaptureCurrentPrepInitialShopOffers has to run before that, or the offers of an earlier phase
 * may be saved. During a wave no new checkpoint is built, and gains are patched into the existing
 * one by AddToCheckpoint. The run, its backpack and its shop are fetched through delegates at each
 * use, because they may be absent.
 */
using System.Globalization;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Run.Checkpoint;

/// <summary>
/// Writes the checkpoint of a run when a wave is over or something was earned, restores a run from it, and deletes it
/// when the run has ended.
/// </summary>
public sealed partial class RunProgressFlowController
{
    private readonly GameplayRuntimeController _runtimeController;
    private readonly GameplayLoopSettings _settings;
    private readonly BattleDebugSettings? _battleDebugSettings;
    private readonly ProjectSaveState _projectSaveState;
    private readonly SaveService _saveService;
    private readonly DateTimeService _dateTimeService;
    private readonly TimeManager _timeManager;
    private readonly DungeonRunSessionService _dungeonRunSessionService;
    /// <summary>
    /// These getters are called at the time of use and their results are not stored, so the
    /// controller can outlast a single run. Null means that there is no such object at the moment.
    /// </summary>
    private readonly Func<BackpackService?> _getBackpackService;
    private readonly Func<RunShopController?> _getRunShopController;
    private readonly Func<RunState?> _getRunState;
    private readonly Func<List<string>> _getRewardedAbilityCooldownOfferWeaponIds;
    private readonly Action<RunState> _syncPerkChoiceOverlay;
    private readonly Action _refreshHud;
    private readonly RunProgressSaveService _runProgressSaveService = new(new LocalJsonSaveStorage());

    /// <summary>
    /// Null until ConfigureScreenService is called. Saving and restoring work without it, but the
    /// leave prompt throws.
    /// </summary>
    private ScreenService? _screenService;
    /// <summary>
    /// Set by QueueSaveCheckpointOnNextPrep and consumed by TrySavePendingRunProgressCheckpoint. A
    /// new loop or a teardown drops it.
    /// </summary>
    private bool _shouldSaveRunProgressOnNextPrep;

    /// <summary>The offers with which the current prep phase began.</summary>
    private List<ShopOfferData>? _currentPrepInitialShopOffers;

    public RunProgressFlowController(
        GameplayRuntimeController runtimeController, GameplayLoopSettings settings, BattleDebugSettings? battleDebugSettings,
        ProjectSaveState projectSaveState, SaveService saveService, DateTimeService dateTimeService, TimeManager timeManager,
        DungeonRunSessionService dungeonRunSessionService, Func<BackpackService?> getBackpackService,
        Func<RunShopController?> getRunShopController, Func<RunState?> getRunState,
        Func<List<string>> getRewardedAbilityCooldownOfferWeaponIds, Action<RunState> syncPerkChoiceOverlay, Action refreshHud)
    {
        // The debug settings are the one argument that may be null, so they are not checked.
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(saveService);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(timeManager);
        ArgumentNullException.ThrowIfNull(dungeonRunSessionService);
        ArgumentNullException.ThrowIfNull(getBackpackService);
        ArgumentNullException.ThrowIfNull(getRunShopController);
        ArgumentNullException.ThrowIfNull(getRunState);
        ArgumentNullException.ThrowIfNull(getRewardedAbilityCooldownOfferWeaponIds);
        ArgumentNullException.ThrowIfNull(syncPerkChoiceOverlay);
        ArgumentNullException.ThrowIfNull(refreshHud);
        _runtimeController = runtimeController;
        _settings = settings;
        _battleDebugSettings = battleDebugSettings;
        _projectSaveState = projectSaveState;
        _saveService = saveService;
        _dateTimeService = dateTimeService;
        _timeManager = timeManager;
        _dungeonRunSessionService = dungeonRunSessionService;
        _getBackpackService = getBackpackService;
        _getRunShopController = getRunShopController;
        _getRunState = getRunState;
        _getRewardedAbilityCooldownOfferWeaponIds = getRewardedAbilityCooldownOfferWeaponIds;
        _syncPerkChoiceOverlay = syncPerkChoiceOverlay;
        _refreshHud = refreshHud;
    }

    /// <summary>Returns the rewards still on their way. A checkpoint counts them as received, or quitting would lose them.</summary>
    public Func<OwedRunRewards> GetOwed { get; init; } = static () => default;

    public bool HasSave => _runProgressSaveService.HasSave;

    /// <summary>
    /// Null as long as no level config is loaded; single rows may be null as well.
    /// </summary>
    private IReadOnlyList<WaveRowConfigData?>? WaveTable => _runtimeController.CurrentLevelConfig?.data;

    private int LevelIndex => _runtimeController.Settings.currentLevelIndex;

    /// <summary>The least number of offers with which the strip counts as filled.</summary>
    private int FullOfferCount => Math.Max(1, _settings.shopOfferCount);

    /// <summary>
    /// Written into each new checkpoint and compared by IsForPresentRun when one is loaded, so a
    /// changed value makes existing checkpoints foreign to the run. A launch that is still pending
    /// does not count here; without an active launch that has an id, it is the main game.
    /// </summary>
    private string LevelSourceId =>
        _dungeonRunSessionService.TryGetActiveLaunch(out var launch) && !string.IsNullOrWhiteSpace(launch.ActivityId)
            ? launch.ActivityId
            : RunProgressSaveData.MainLevelSourceId;

    public void ConfigureScreenService(ScreenService screenService)
    {
        ArgumentNullException.ThrowIfNull(screenService);
        _screenService = screenService;
    }

    /// <summary>
    /// A checkpoint queued by the previous loop must not be written with the state of the new one.
    /// </summary>
    public void ResetForNewLoop() => _shouldSaveRunProgressOnNextPrep = false;

    /// <summary>
    /// Forgets the offers and the queued checkpoint and closes an open leave prompt. The checkpoint
    /// already written stays, so the run can still be resumed.
    /// </summary>
    public void TearDown()
    {
        _currentPrepInitialShopOffers = null;
        _shouldSaveRunProgressOnNextPrep = false;
        CloseLeavePrompt();
    }

    /// <summary>
    /// Call it when the strip has been rolled or restored, before the player buys anything. Without
    /// a shop the snapshot becomes null, and a later save takes the current offers.
    /// </summary>
    public void CaptureCurrentPrepInitialShopOffers() =>
        _currentPrepInitialShopOffers = _getRunShopController()?.ShopService?.CreateOffersSnapshot();

    /// <summary>Queues a checkpoint after a won wave, written as soon as the next shop is rolled.</summary>
    public void QueueSaveCheckpointOnNextPrep()
    {
        _shouldSaveRunProgressOnNextPrep = true;

        // The wave's kills are in the player's save. They would be lost if only a checkpoint knew that the wave is won.
        _saveService.RequestForceSave();
    }

    /// <summary>
    /// Does nothing unless a won wave has queued a checkpoint, so it may be called in any prep
    /// phase.
    /// </summary>
    public void TrySavePendingRunProgressCheckpoint()
    {
        if (!_shouldSaveRunProgressOnNextPrep) return;
        // Cleared before the attempt: a checkpoint that fails or is skipped is not tried again
        // until another wave is won.
        _shouldSaveRunProgressOnNextPrep = false;
        // Saves the offers from the start of the phase, so purchases made since then do not thin
        // out the saved strip.
        TrySaveRunProgressCheckpoint(allowFirstWave: false, useCurrentShopState: false);
    }

    /// <param name="useCurrentShopState">False saves the offers with which the prep phase began.</param>
    public bool TrySaveRunProgressCheckpoint(bool allowFirstWave, bool useCurrentShopState)
    {
        // A missing run, backpack or shop is a mistake of the caller and throws. Conditions that
        // can occur in normal play are logged and reported through the return value.
        var run = _getRunState() ?? throw new InvalidOperationException("Run progress checkpoint requires active RunState.");
        var backpack = _getBackpackService() ?? throw new InvalidOperationException("Run progress checkpoint requires active BackpackService.");
        var shop = _getRunShopController()?.ShopService
            ?? throw new InvalidOperationException("Run progress checkpoint requires active RunShopController and ShopService.");

        // A restored run plays its wave again, so what the wave has cost must not be in there. An ad may even end after the run
        // has: a checkpoint would bring the run back, or pay its last wave twice.
        if (_runtimeController.Controller is { State: not BattleState.Prep, IsBetweenWaves: false })
        {
            Log.Info("GameplayLoopController skipped run progress checkpoint during a wave.");
            // True means that nothing went wrong, not that something was written. The checkpoint
            // from before the wave, if there is one, stays as it was.
            return true;
        }

        // The row is found by the ids of round and wave. The index is what a restore checks
        // against the table, so without a row there is nothing to come back to.
        var waveRowIndex = WaveRows.IndexOf(WaveTable, run.CurrentRound, run.CurrentWave);
        if (waveRowIndex < 0)
        {
            Log.Error(FormattableString.Invariant(
                $"GameplayLoopController could not save run progress because current wave row was not found. roundId={run.CurrentRound}, waveId={run.CurrentWave}."));
            return false;
        }

        // Row 0 is the start of the run, which is worth a checkpoint only if the caller asks for
        // it, as the leave prompt does.
        if (waveRowIndex == 0 && !allowFirstWave)
        {
            Log.Info($"GameplayLoopController skipped run progress checkpoint before first restorable wave. waveRowIndex={waveRowIndex}.");
            return false;
        }

        // The captured offers are used only if enough of them are valid. With a full count of 3, a
        // capture with 2 valid offers is passed over for the current strip. As the full count is
        // at least 1, a null capture has to count as 0 valid offers for the assertion below to
        // hold.
        var offers = useCurrentShopState || RunProgressSaveData.CountValidOffers(_currentPrepInitialShopOffers) < FullOfferCount
            ? shop.CreateOffersSnapshot()
            : _currentPrepInitialShopOffers!;
        return _runProgressSaveService.TrySave(CreateSaveData(run, backpack, offers, waveRowIndex));
    }

    /// <summary>Adds the perk upgrades that were queued during a wave to its checkpoint.</summary>
    public void SavePendingOwnedPerksUpgrades()
    {
        // Without a run the count is null and the pattern fails, just as it does for 0. The stored
        // count is replaced and not added to, so repeated calls do no harm. A checkpoint without
        // perk state is written back without the count.
        if (_getRunState()?.Perks.PendingOwnedPerksUpgradeBatchCount is > 0 and var count)
            AddToCheckpoint(saveData => saveData.perkState?.pendingOwnedPerksUpgradeBatchCount = count);
    }

    /// <summary>Puts the base that was mended during a wave into its checkpoint.</summary>
    public bool SaveMendedBase() => _getRunState() is { BaseHp: var baseHp } && AddToCheckpoint(saveData => saveData.baseHp = baseHp);

    /// <summary>The run has begun and has its first checkpoint, so its price is no longer refunded.</summary>
    public void SettleEntryPrice()
    {
        // Null means that no price is pending, which also spares a forced save on repeated calls.
        if (_projectSaveState.PendingEntryPrice is null) return;
        _projectSaveState.PendingEntryPrice = null;
        _saveService.RequestForceSave();
    }

    public void ClearRunProgressSave() => _runProgressSaveService.Clear();

    /// <summary>Deletes the checkpoint as unusable, but keeps a copy.</summary>
    public void RefuseRunProgressSave(string fault) => _runProgressSaveService.Refuse(fault);

    public void PrintRunProgressSave() => _runProgressSaveService.Print();

    public string GetSaveDebugLabel() => $"Run Save: {(HasSave ? "exists" : "none")} at {_runProgressSaveService.SavePath}";

    /// <summary>
    /// Adds what an ad has given during a wave, and nothing else of it: a run that is restored plays that wave again.
    /// </summary>
    private bool AddToCheckpoint(Action<RunProgressSaveData> add)
    {
        // Without a readable checkpoint the gain is not stored and the caller gets false; none is
        // created here, since the state during a wave must not be saved.
        if (!_runProgressSaveService.TryLoad(out var saveData)) return false;
        add(saveData);
        // The whole document is written back, with everything except the added value as it was
        // loaded.
        return _runProgressSaveService.TrySave(saveData);
    }

    /// <summary>
    /// Takes the run as it stands, plus what is still owed. Values are bounded on the way in: base
    /// HP of 0 is saved as 1, and negative coins or experience as 0.
    /// </summary>
    private RunProgressSaveData CreateSaveData(RunState run, BackpackService backpack, List<ShopOfferData> offers, int waveRowIndex)
    {
        var battle = _runtimeController.Controller;
        var totalWaves = WaveRows.CountWaves(WaveTable);
        // Asked once, so that coins, experience and raised weapons in the checkpoint belong to the
        // same moment.
        var owed = GetOwed();

        // Between two waves the strip holds the leftovers of the last shop.
        var isBetweenWaves = battle is { IsBetweenWaves: true };
        // With no offers, hasShopState is false and the count is 0. hasShopVisit is false as well,
        // which tells this case from a sold-out shop: RestoreShopState then keeps the newly rolled
        // strip, whereas a sold-out visit is restored as empty.
        if (isBetweenWaves) offers = [];
        var offerCount = RunProgressSaveData.CountValidOffers(offers);
        // Owed rewards are added here: 40 coins with 25 owed are saved as 65. Owed experience
        // raises currentXp alone, while the level and its requirement are saved unchanged. Rerolls
        // are stored as used, not as left: 3 per run with 1 remaining gives 2, which
        // RestoreRunState subtracts from the new run's allowance. Without a battle, the difficulty
        // values fall back to an empty history, a multiplier of 1 and a DPS of 0.
        return new RunProgressSaveData
        {
            savedAtUtc = _dateTimeService.UtcNow.ToString("O", CultureInfo.InvariantCulture),
            levelSourceId = LevelSourceId,
            displayLevelNumber = _dungeonRunSessionService.TryGetActiveLaunch(out var launch)
                ? DungeonActivityConfig.GetDisplayLevelNumber(launch.LevelIndex)
                : LevelIndex + 1,
            levelIndex = LevelIndex,
            repeatedLevelTemplateIndex = _projectSaveState.RepeatedLevelTemplateIndex,
            levelId = _runtimeController.CurrentLevelConfig?.levelId ?? "",
            waveRowIndex = waveRowIndex,
            completedWaves = Math.Min(totalWaves, WaveRows.CountWaves(WaveTable, waveRowIndex)),
            totalWaves = totalWaves,
            currentRound = run.CurrentRound,
            currentWave = run.CurrentWave,
            baseHp = MathF.Max(1f, run.BaseHp),
            runCurrency = Numbers.AddSaturated(Math.Max(0, run.RunCurrency), owed.Coins),
            assistUsed = run.AssistUsed,
            gameSpeedX2Used = _timeManager.HasUsedGameSpeedX2,
            currentXp = Numbers.AddSaturated(Math.Max(0, run.currentXp), owed.Xp),
            currentRequiredXp = Math.Max(1, run.currentRequiredXp),
            xpLevel = Math.Max(0, run.xpLevel),
            adaptiveDifficultyActualDpsHistory = battle?.CreateAdaptiveDifficultyActualDpsHistorySnapshot() ?? [],
            hasAdaptiveDifficultyPreviousHpMultiplier = battle?.HasAdaptiveDifficultyPreviousHpMultiplierSnapshot ?? false,
            adaptiveDifficultyPreviousHpMultiplier = battle?.CreateAdaptiveDifficultyPreviousHpMultiplierSnapshot() ?? 1f,
            hasAdaptiveDifficultyPreviousPlayerDps = battle?.HasAdaptiveDifficultyPreviousPlayerDpsSnapshot ?? false,
            adaptiveDifficultyPreviousPlayerDps = battle?.CreateAdaptiveDifficultyPreviousPlayerDpsSnapshot() ?? 0f,
            backpackState = CreateBoard(backpack, owed.RaisedInstanceIds ?? []),
            weaponAbilityCooldowns = _runtimeController.WeaponRuntimeService?.CreateAbilityCooldownSaveData() ?? [],
            rewardedAbilityCooldownOfferWeaponIds = _getRewardedAbilityCooldownOfferWeaponIds(),
            hasShopState = offerCount > 0,
            savedShopOfferCount = offerCount,
            shopOffers = offers,
            perkState = run.Perks.CreateSaveData(),
            reviveUsed = run.ReviveUsed,
            usedFreePerkChoiceRerolls = Math.Max(0, _runtimeController.CurrentTalentStats.freePerkRerollsPerRun - run.FreePerkChoiceRerollsRemaining),
            isBetweenWaves = isBetweenWaves,
            hasShopVisit = !isBetweenWaves,
            shopVisit = _getRunShopController()?.CreateVisitSaveData(),
        };
    }

    /// <summary>
    /// Raises the owed weapons in the snapshot that is about to be saved, so that a restored board
    /// already has their new tiers.
    /// </summary>
    private BackpackStateData CreateBoard(BackpackService backpack, IReadOnlyList<string> raisedInstanceIds)
    {
        var board = backpack.CreateSnapshot();
        foreach (var id in raisedInstanceIds)
        {
            // An id listed twice raises its weapon twice, from tier 1 to 3, and each step is
            // tested with the tier reached so far. An id that is no longer on the board, or a
            // weapon that cannot be upgraded, is passed over without an error.
            if (board.placements.Find(placement => placement.item.instanceId == id) is { } raised
                && PerkBoard.IsValidUpgradableFighter(raised, _runtimeController.WeaponDatabase)) raised.item.tier++;
        }

        return board;
    }
}
