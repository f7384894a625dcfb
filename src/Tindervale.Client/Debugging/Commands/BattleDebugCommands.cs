/*
 * Drives the run in progress from a developer menu: levels, waves, base health, enemies, saved
 * checkpoints, damage traces and adaptive difficulty. The battle, the loop and its runtime
 * controller are read through accessors on each call. Most commands pass the part they need to
 * Require, which logs an error when it is null, and the null-conditional call after it then does
 * nothing. Level changes and checkpoint loads also ask IsRefusedInDungeon first. Changing the
 * level or the difficulty ends by asking the save service for a forced save, after the new values
 * are in place.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Debugging.Commands;

/// <summary>
/// The developer's remote control for the run in progress. Each command looks the run up when it is called; what cannot be
/// done now is logged and changes nothing.
/// </summary>
public sealed partial class BattleDebugCommands
{
    /// <summary>
    /// Added to the multiplier, not multiplied into it: two steps up from 1.00 give 1.10.
    /// </summary>
    private const float AdaptiveDifficultyDebugStep = 0.05f;
    /// <summary>
    /// Health points, not a percentage. Healing passes it on as it is, while DamageBase10 has to
    /// convert its result to a percentage.
    /// </summary>
    private const int BaseHpDebugStep = 10;
    private const int GrantedCoins = 5;

    private readonly BattleControllerAccessor _battleControllerAccessor;
    private readonly BackpackServiceAccessor _backpackServiceAccessor;
    private readonly GameplayLoopControllerAccessor _gameplayLoopControllerAccessor;
    private readonly BattleDebugSettings _battleDebugSettings;
    private readonly WeaponDatabaseSO _weaponDatabase;
    private readonly WeaponMasteryDatabaseSO _weaponMasteryDatabase;
    /// <summary>
    /// May be null. The level count is then taken as 0, and ResolveLevelIndex keeps only the lower
    /// limit.
    /// </summary>
    private readonly LevelDatabaseSO? _levelDatabase;
    private readonly ProjectSaveState _projectSaveState;
    private readonly PlayerMetaSaveData _playerMetaSaveData;
    private readonly MetaGameActivityManager _activityManager;
    private readonly DungeonRunSessionService _dungeonRunSessionService;
    private readonly CollectionsDomainService _collectionsDomainService;
    private readonly SaveService _saveService;
    private readonly BattleDamageTraceRecorder _damageTraceRecorder;

    public BattleDebugCommands(
        BattleControllerAccessor battleControllerAccessor, BackpackServiceAccessor backpackServiceAccessor,
        GameplayLoopControllerAccessor gameplayLoopControllerAccessor, BattleDebugSettings battleDebugSettings,
        WeaponDatabaseSO weaponDatabase, WeaponMasteryDatabaseSO weaponMasteryDatabase, LevelDatabaseSO? levelDatabase,
        ProjectSaveState projectSaveState, PlayerMetaSaveData playerMetaSaveData, MetaGameActivityManager activityManager,
        DungeonRunSessionService dungeonRunSessionService, CollectionsDomainService collectionsDomainService, SaveService saveService,
        BattleDamageTraceRecorder damageTraceRecorder)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(playerMetaSaveData);
        ArgumentNullException.ThrowIfNull(activityManager);
        ArgumentNullException.ThrowIfNull(dungeonRunSessionService);
        ArgumentNullException.ThrowIfNull(collectionsDomainService);
        ArgumentNullException.ThrowIfNull(saveService);
        ArgumentNullException.ThrowIfNull(damageTraceRecorder);
        _battleControllerAccessor = battleControllerAccessor;
        _backpackServiceAccessor = backpackServiceAccessor;
        _gameplayLoopControllerAccessor = gameplayLoopControllerAccessor;
        _battleDebugSettings = battleDebugSettings;
        _weaponDatabase = weaponDatabase;
        _weaponMasteryDatabase = weaponMasteryDatabase;
        _levelDatabase = levelDatabase;
        _projectSaveState = projectSaveState;
        _playerMetaSaveData = playerMetaSaveData;
        _activityManager = activityManager;
        _dungeonRunSessionService = dungeonRunSessionService;
        _collectionsDomainService = collectionsDomainService;
        _saveService = saveService;
        _damageTraceRecorder = damageTraceRecorder;
    }

    /// <summary>
    /// Read again on each use and not stored, so a command acts on the battle that is current at
    /// that moment, or sees null when there is none.
    /// </summary>
    private BattleController? Battle => _battleControllerAccessor.Current;

    private BackpackService? Backpack => _backpackServiceAccessor.Current;

    private GameplayLoopController? Loop => _gameplayLoopControllerAccessor.Current;

    /// <summary>
    /// Null both when there is no loop and when the loop has no runtime controller. Require reports
    /// the two cases with the same message.
    /// </summary>
    private GameplayRuntimeController? Runtime => Loop?.RuntimeController;

    /// <summary>
    /// The compiler passes this method's name on as actionName, so the log says NextLevel and not
    /// ChangeLevel.
    /// </summary>
    public void NextLevel() => ChangeLevel(1);

    public void PreviousLevel() => ChangeLevel(-1);

    public void ForceWin() => Require(Battle)?.DebugForceWin();

    public void ForceLose() => Require(Battle)?.DebugForceLose();

    public void ClearLevelProgress()
    {
        // The dungeon is checked before the loop is looked up, so a refused command logs only the
        // dungeon warning.
        if (!IsRefusedInDungeon()) Require(Loop)?.DebugController.RestartAtFirstLevelAndClearSavedProgress();
    }

    public void ShowPerks() => Require(Loop)?.DebugController.ShowDebugPerkChoice();

    public void RegenerateShopWithRewardedPawn() => Require(Loop)?.DebugController.DebugRegenerateShopWithRewardedPawn();

    public void ResetGameplayCoins() => Require(Loop)?.DebugController.DebugResetRunCurrency();

    public void AddGameplayCoins() => Require(Loop)?.DebugController.DebugGrantRunCurrency(GrantedCoins);

    public void SkipTutorial() => Require(Loop)?.DebugController.SkipTutorial();

    public void KillAllEnemies() => Require(Battle)?.DebugKillAllEnemies();

    public void OneHitAllEnemies() => Require(Battle)?.DebugOneHitAllEnemies();

    public void HealBase10() => Require(Battle)?.HealBase(BaseHpDebugStep);

    public void DamageBase10()
    {
        // The pattern rules out a missing battle and a starting health of zero, by which the next
        // line divides. The battle takes a percentage of the starting health, so the new value is
        // converted: with 35 of 50 left, (35 - 10) / 50 * 100 gives 50. With 5 left the
        // subtraction gives -5, which is raised to 0.
        if (Battle is { StartingBaseHp: > 0f } battle)
            battle.DebugSetBaseHpPercent(MathF.Max(0f, battle.RunState.BaseHp - BaseHpDebugStep) / battle.StartingBaseHp * 100f);
        else Log.Error("BattleDebugCommands could not resolve valid BattleController for DamageBase10.");
    }

    public void FinishWave() => Require(Battle)?.DebugFinishWave();

    public void PreviousWave() => ChangeWave(-1);

    public void NextWave() => ChangeWave(1);

    /// <summary>
    /// Asks for earlier records to be cleared, so a new manual trace does not mix with the one
    /// before it.
    /// </summary>
    public void StartDamageTrace() => _damageTraceRecorder.Start(BattleDamageTraceRecorder.ManualLabel, clearExisting: true);

    public void StopDamageTrace() => _damageTraceRecorder.Stop();

    public void DumpDamageTrace() => _damageTraceRecorder.Dump();

    public void ClearDamageTrace()
    {
        _damageTraceRecorder.Clear();
        Log.Info("BattleDamageTraceRecorder cleared.");
    }

    public void SaveDamageTraceToFile() => _damageTraceRecorder.SaveToFile();

    public void CopyDamageTraceToClipboard() => _damageTraceRecorder.CopyToClipboard();

    public void ResetAllWeaponAbilityCooldowns() => Require(Loop)?.DebugController.ResetAllWeaponAbilityCooldowns();

    public void PauseEditorAfterNextWeaponFired() => Require(Runtime)?.DebugPauseEditorAfterNextWeaponFired();

    public void PrintRunProgressSave() => Require(Loop)?.DebugController.PrintRunProgressSave();

    public void ForceSaveRunProgressCheckpoint() => Require(Loop)?.DebugController.ForceSaveRunProgressCheckpoint();

    public void ForceLoadRunProgressCheckpoint()
    {
        // Loading a checkpoint is refused in a dungeon just as restarting at the first level is;
        // saving or clearing one is not checked.
        if (!IsRefusedInDungeon()) Require(Loop)?.DebugController.ForceLoadRunProgressCheckpoint();
    }

    public void ClearRunProgressSave() => Require(Loop)?.DebugController.ClearRunProgressSave();

    public void SpawnDebugMob() => Require(Battle)?.DebugSpawnMob();

    public void SpawnDebugBoss() => Require(Battle)?.DebugSpawnBoss();

    public void SpawnDebugBoss(string? bossUnitId) => Require(Battle)?.DebugSpawnBoss(bossUnitId);

    public void IncreaseAdaptiveDifficulty() => AdjustAdaptiveDifficulty(AdaptiveDifficultyDebugStep);

    public void DecreaseAdaptiveDifficulty() => AdjustAdaptiveDifficulty(-AdaptiveDifficultyDebugStep);

    /// <summary>Returns a part of the run, logging an error if it is null.</summary>
    private static T? Require<T>(T? part, [CallerMemberName] string command = "") where T : class
    {
        // The command name is filled in by the compiler from the calling member, so ForceWin
        // without a battle logs that BattleController could not be resolved for ForceWin. A helper
        // that stands between a command and this method must pass the name on, as ChangeWave does.
        if (part is null) Log.Error($"BattleDebugCommands could not resolve current {typeof(T).Name} for {command}.");
        return part;
    }

    /// <summary>Logs why a command was refused and returns false.</summary>
    private static bool Refuse(string reason)
    {
        Log.Error("BattleDebugCommands " + reason);
        return false;
    }

    /// <summary>
    /// Whether the command would begin another run while a dungeon is played. It would be one of the main game, and yet be won
    /// or lost as the dungeon's stage.
    /// </summary>
    private bool IsRefusedInDungeon([CallerMemberName] string command = "")
    {
        // The warning is the only side effect; the answer is simply whether a dungeon launch is
        // active. ChangeLevel passes its own actionName, as otherwise the warning would name
        // ChangeLevel instead of the command that was called.
        if (_dungeonRunSessionService.HasActiveLaunch) Log.Warning($"BattleDebugCommands {command} is not available in a dungeon run.");
        return _dungeonRunSessionService.HasActiveLaunch;
    }

    /// <summary>
    /// Takes one of two routes. With a battle, the battle itself moves to the neighbouring level,
    /// unless a dungeon is being played. Without one, only the saved level index is edited; no run
    /// is begun there, so the dungeon check is not made.
    /// </summary>
    private void ChangeLevel(int levelOffset, [CallerMemberName] string actionName = "")
    {
        if (Battle is not { } battle)
        {
            ApplySavedLevelOffset(levelOffset, actionName);
            return;
        }

        if (IsRefusedInDungeon(actionName)) return;
        // Only the sign of the offset counts here: the battle moves by one level however large it
        // is, and zero would go back. The commands above pass 1 or -1.
        if (levelOffset > 0) battle.GoToNextLevel();
        else battle.GoToPreviousLevel();
        _saveService.RequestForceSave();
    }

    /// <summary>
    /// Moves the saved index when there is no battle to do it. At index 0, PreviousLevel asks for
    /// -1, and without a level database this resolves to 0 again, so the method logs that the index
    /// was kept and requests no save.
    /// </summary>
    private void ApplySavedLevelOffset(int levelOffset, string actionName)
    {
        var saved = _projectSaveState.CurrentLevelIndex;
        // A missing database counts as zero levels, which ResolveLevelIndex takes to mean that no
        // upper limit is known.
        var target = ResolveLevelIndex(saved + levelOffset, _levelDatabase?.LevelCount ?? 0);
        if (target == saved)
        {
            Log.Info($"BattleDebugCommands {actionName} kept completed level index at {saved}.");
            return;
        }

        _projectSaveState.CurrentLevelIndex = target;
        _saveService.RequestForceSave();
        Log.Info($"BattleDebugCommands {actionName} changed completed level index from {saved} to {target}.");
    }

    /// <summary>
    /// Turns a requested index into one that may be saved. With no known levels only negative
    /// values are corrected, so 8 stays 8 and -1 becomes 0. Otherwise the utility fits the index to
    /// the level count; its return value is not needed, because the index it hands out is used
    /// either way.
    /// </summary>
    private static int ResolveLevelIndex(int requested, int levelCount)
    {
        if (levelCount < 1) return Math.Max(0, requested);
        LevelIndexClampUtility.TryClamp(requested, levelCount, nameof(BattleDebugCommands), out var levelIndex);
        return levelIndex;
    }

    private void ChangeWave(int waveOffset, [CallerMemberName] string commandName = "")
    {
        // The comparison with false matters: without a battle the result is null, and Require has
        // already logged that. Only a battle that turned the change down leads to this warning.
        if (Require(Battle, commandName)?.DebugChangeWave(waveOffset) == false)
            Log.Warning($"BattleDebugCommands {commandName} is available only in Prep and cannot move beyond the configured waves.");
    }

    /// <summary>
    /// Succeeds only when a dungeon launch is active, its activity has a controller, and that
    /// controller is one of the two kinds AdjustAdaptiveDifficulty can tell apart. A controller of
    /// another kind may still be left in the out parameter, so use it only after a true result.
    /// </summary>
    private bool TryGetActiveDungeon([NotNullWhen(true)] out BaseActivityController? dungeon)
    {
        dungeon = null;
        return _dungeonRunSessionService.TryGetActiveLaunch(out var launch)
            && _activityManager.TryGetController(launch.ActivityId, out dungeon)
            && dungeon is HellActivityController or SewageActivityController;
    }

    /// <summary>
    /// Changes the multiplier of whatever is being played: the dungeon's own when one is active,
    /// otherwise the main game's. This method sets no limits on the sum.
    /// </summary>
    private void AdjustAdaptiveDifficulty(float delta)
    {
        if (TryGetActiveDungeon(out var dungeon))
        {
            // Anything that is not the hell dungeon is the sewage one here, as TryGetActiveDungeon
            // lets no third kind through. It decides whether the red or the green multiplier
            // moves.
            var isRed = dungeon is HellActivityController;
            var state = _playerMetaSaveData.DungeonProgress;
            // The state is set as a whole, so the passed levels, the win and loss counts and the
            // other dungeon's multiplier are handed back unchanged. An increase in the hell
            // dungeon adds 0.05 to red and 0 to green.
            state.SetState(
                state.RedMaxPassedLevelIndex, state.GreenMaxPassedLevelIndex,
                state.RedAdaptiveDifficultyHpMultiplier + (isRed ? delta : 0f),
                state.RedAdaptiveDifficultyConsecutiveWins, state.RedAdaptiveDifficultyConsecutiveLosses,
                state.GreenAdaptiveDifficultyHpMultiplier + (isRed ? 0f : delta),
                state.GreenAdaptiveDifficultyConsecutiveWins, state.GreenAdaptiveDifficultyConsecutiveLosses);
        }
        else
        {
            // The counts of consecutive wins and losses are kept, but the separate win streak is
            // set to 0 by each adjustment.
            _projectSaveState.SetAdaptiveDifficultyState(
                _projectSaveState.AdaptiveDifficultyHpMultiplier + delta, _projectSaveState.AdaptiveDifficultyConsecutiveWins,
                _projectSaveState.AdaptiveDifficultyConsecutiveLosses, winStreak: 0);
        }

        _saveService.RequestForceSave();
    }
}
