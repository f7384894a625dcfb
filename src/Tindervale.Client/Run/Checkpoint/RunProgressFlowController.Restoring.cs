using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Run.Checkpoint;

// Restoring a run. The run is built between these steps; without a matching checkpoint it starts fresh.
public sealed partial class RunProgressFlowController
{
    /// <summary>Debug switch: the next run loads the checkpoint even where it normally would not.</summary>
    private bool _forceLoadRunProgressSaveOnce;

    /// <summary>Until the tutorial is complete, runs are never resumed.</summary>
    private bool IsTutorialComplete => _projectSaveState.TutorialStep >= GameplayTutorialStepType.MergeTier4;

    /// <summary>Forces the next run to load the checkpoint. Returns false if there is none.</summary>
    public bool TryRequestForceLoad()
    {
        _forceLoadRunProgressSaveOnce |= HasSave;
        return HasSave;
    }

    /// <summary>Goes to the level of the checkpoint, before the run is built.</summary>
    public void PrimeRunProgressLevelIndexForDirectGameplayStart()
    {
        // A dungeon names its level itself, and the player's own level has nothing to do with it.
        if (_dungeonRunSessionService.HasActiveLaunch || _dungeonRunSessionService.TryGetPendingLaunch(out _)) return;
        if (!_forceLoadRunProgressSaveOnce && (_battleDebugSettings is { IgnoreRunProgressSave: true } || !IsTutorialComplete)) return;
        if (!_runProgressSaveService.TryLoad(out var saveData) || !IsForPresentRun(saveData)) return;
        if (saveData.levelIndex < 0)
        {
            Log.Error(FormattableString.Invariant(
                $"GameplayLoopController cannot prime level from run progress save because levelIndex is invalid: {saveData.levelIndex}."));
            return;
        }

        _projectSaveState.RepeatedLevelTemplateIndex = saveData.repeatedLevelTemplateIndex;
        if (saveData.levelIndex == LevelIndex) return;
        Log.Info(FormattableString.Invariant(
            $"GameplayLoopController primed current level from run progress save. previousLevelIndex={LevelIndex}, saveLevelIndex={saveData.levelIndex}."));
        _runtimeController.Settings.currentLevelIndex = _projectSaveState.CurrentLevelIndex = saveData.levelIndex;
        _saveService.RequestForceSave();
    }

    /// <summary>Finds the checkpoint of the level that was built. One that no longer fits is dropped.</summary>
    public bool TryResolveRunProgressSave([NotNullWhen(true)] out RunProgressSaveData? saveData)
    {
        saveData = null;
        var isForced = _forceLoadRunProgressSaveOnce;
        _forceLoadRunProgressSaveOnce = false;
        if (!isForced)
        {
            if (!IsTutorialComplete)
            {
                if (!HasSave) return false;
                Log.Info("GameplayLoopController cleared run progress save because the base tutorial is incomplete.");
                ClearRunProgressSave();
                return false;
            }

            if (_battleDebugSettings is { IgnoreRunProgressSave: true }) return false;
        }

        if (!_runProgressSaveService.TryLoad(out var loaded) || !IsForPresentRun(loaded)) return false;
        if (loaded.levelIndex == LevelIndex && loaded.waveRowIndex >= 0)
        {
            // A remote document may replace the level's table, so the wave can only be checked against the level as built.
            if (RunProgressValidator.FindWaveFault(loaded, WaveTable) is { } fault) _runProgressSaveService.Refuse(fault);
            else saveData = loaded;
            return saveData is not null;
        }

        if (loaded.levelIndex < LevelIndex)
        {
            Log.Info(FormattableString.Invariant(
                $"GameplayLoopController skipped older run progress save. saveLevelIndex={loaded.levelIndex}, currentLevelIndex={LevelIndex}."));
        }
        else if (loaded.levelIndex > LevelIndex)
        {
            Log.Error(FormattableString.Invariant(
                $"GameplayLoopController skipped run progress save because level index does not match current level. saveLevelIndex={loaded.levelIndex}, currentLevelIndex={LevelIndex}."));
        }
        else
        {
            Log.Error(FormattableString.Invariant(
                $"GameplayLoopController skipped run progress save because waveRowIndex is invalid: {loaded.waveRowIndex}."));
        }

        ClearRunProgressSave();
        return false;
    }

    /// <summary>Restores HP, coins, experience and perks. Call it after the wallet was filled for a new run.</summary>
    public void RestoreRunState(RunState runState, RunProgressSaveData saveData)
    {
        ArgumentNullException.ThrowIfNull(runState);
        ArgumentNullException.ThrowIfNull(saveData);
        runState.BaseHp = float.IsFinite(saveData.baseHp) ? MathF.Max(1f, saveData.baseHp) : 1f;
        runState.RunCurrency = Math.Max(0, saveData.runCurrency);
        runState.AssistUsed = saveData.assistUsed;
        runState.ReviveOffered = runState.ReviveUsed = saveData.reviveUsed;
        runState.FreePerkChoiceRerollsRemaining = Math.Max(0, runState.FreePerkChoiceRerollsRemaining - Math.Max(0, saveData.usedFreePerkChoiceRerolls));
        _timeManager.RestoreUsedGameSpeedX2(saveData.gameSpeedX2Used);
        runState.currentXp = Math.Max(0, saveData.currentXp);
        runState.xpLevel = Math.Max(0, saveData.xpLevel);
        runState.currentRequiredXp = saveData.currentRequiredXp < 1 ? RunState.ResolveRequiredXp(runState.xpLevel) : saveData.currentRequiredXp;
        runState.Perks.RestoreFromSaveData(saveData.perkState);
        if (!_runtimeController.Settings.IsXpFeatureEnabledForLevel(LevelIndex)) runState.Perks.ClearPendingChoice();
    }

    /// <summary>Restores the saved offers in place of those rolled when the prep phase began.</summary>
    public void RestoreShopState(RunProgressSaveData saveData)
    {
        ArgumentNullException.ThrowIfNull(saveData);
        var place = FormattableString.Invariant($"levelIndex={saveData.levelIndex}, waveRowIndex={saveData.waveRowIndex}");
        var board = _runtimeController.BackpackShopDragController;
        var wantedCount = saveData.savedShopOfferCount < 1 ? FullOfferCount : saveData.savedShopOfferCount;
        var isSoldOut = saveData is { hasShopVisit: true, savedShopOfferCount: 0, shopOffers.Count: 0 };
        var isRestorable = isSoldOut || (saveData.hasShopState && RunProgressSaveData.CountValidOffers(saveData.shopOffers) >= wantedCount);
        if (isRestorable)
        {
            board.ClearSelection(shouldRefresh: true);
            _getRunShopController()?.ShopService?.RestoreOffersSnapshot(saveData.shopOffers.FindAll(static offer => !string.IsNullOrWhiteSpace(offer?.weaponId)));
            if (saveData is { hasShopVisit: true, shopVisit: { } visit }) _getRunShopController()?.RestoreVisit(visit);
        }
        else if (!saveData.isBetweenWaves)
        {
            Log.Warning(
                "GameplayLoopController skipped run progress shop restore because saved shop state is empty or invalid. "
                + $"Keeping freshly generated prep shop. {place}.");
        }

        CaptureCurrentPrepInitialShopOffers();
        board.RefreshAll();
        _refreshHud();
        if (_getRunState() is { } run) _syncPerkChoiceOverlay(run);
        if (isRestorable || saveData.isBetweenWaves) Log.Info($"GameplayLoopController restored run progress save. {place}.");
    }

    /// <summary>Whether the checkpoint belongs to the dungeon being played, or to the main game outside a dungeon.</summary>
    private bool IsForPresentRun(RunProgressSaveData saveData) => string.Equals(
        string.IsNullOrWhiteSpace(saveData.levelSourceId) ? RunProgressSaveData.MainLevelSourceId : saveData.levelSourceId, LevelSourceId,
        StringComparison.OrdinalIgnoreCase);
}
