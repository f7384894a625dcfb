/*
 * Holds the services and save data that all the meta commands share, and the commands for
 * currencies, battle pass, timed grants and the current level. Currency changes go through Grant
 * and TrySpend, which hand the reward service a single reward marked as coming from debugging; the
 * weapon commands use the same two methods. Level changes meet in SetCurrentLevel, which keeps the
 * level index and the template of a repeated level in step and then requests a save. Dumps and
 * labels only read the state, with the longer texts built by MetaStateDump.
 */
using Tindervale.Client.Tutorials.Menu;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Debugging.Commands;

/// <summary>
/// What developers can do to the player's state outside of runs. Almost all of it goes through the game's own services, so
/// open windows follow as after any other change.
/// </summary>
public sealed partial class MetaDebugCommands
{
    private readonly PlayerMetaSaveData _save;
    private readonly ProjectSaveState _projectSaveState;
    private readonly CollectionsDomainService _collectionsDomainService;
    private readonly RewardService _rewardService;
    private readonly DailyQuestProgressService _dailyQuestProgressService;
    /// <summary>
    /// May be null, and is handed on as it is when spent energy is registered.
    /// </summary>
    private readonly DailyQuestDatabaseSO? _dailyQuestDatabase;
    private readonly ActivityWorkflowStateService _activityWorkflowStateService;
    private readonly WeaponCardProgressionService _weaponCardProgressionService;
    /// <summary>
    /// May be null; FindConfigIdUsage then says so instead of searching.
    /// </summary>
    private readonly RewardCatalogRegistrySO? _rewardCatalogRegistry;
    private readonly SaveService _saveService;
    private readonly TimedCurrencyGrantService _timedCurrencyGrantService;
    /// <summary>
    /// May be null. Every weapon id then fails ValidateWeaponId, and the weapon list contains only
    /// what the save holds.
    /// </summary>
    private readonly WeaponDatabaseSO? _weaponDatabase;
    private readonly TalentPurchaseService _talentPurchaseService;
    private readonly MetaTutorialService _metaTutorialService;
    private readonly TutorialAnchorRegistry _tutorialAnchorRegistry;
    private readonly LevelDatabaseSO _levelDatabase;
    private readonly BattlePassService _battlePassService;
    private readonly QuestController _questController;

    public MetaDebugCommands(
        PlayerMetaSaveData save, ProjectSaveState projectSaveState, CollectionsDomainService collectionsDomainService,
        RewardService rewardService, DailyQuestProgressService dailyQuestProgressService, DailyQuestDatabaseSO? dailyQuestDatabase,
        ActivityWorkflowStateService activityWorkflowStateService, WeaponCardProgressionService weaponCardProgressionService,
        RewardCatalogRegistrySO? rewardCatalogRegistry, SaveService saveService, TimedCurrencyGrantService timedCurrencyGrantService,
        WeaponDatabaseSO? weaponDatabase, TalentPurchaseService talentPurchaseService, MetaTutorialService metaTutorialService,
        TutorialAnchorRegistry tutorialAnchorRegistry, LevelDatabaseSO levelDatabase, BattlePassService battlePassService,
        QuestController questController)
    {
        // The daily quest database, the reward catalog registry and the weapon database are left
        // out of these checks because they are allowed to be null.
        ArgumentNullException.ThrowIfNull(save);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(collectionsDomainService);
        ArgumentNullException.ThrowIfNull(rewardService);
        ArgumentNullException.ThrowIfNull(dailyQuestProgressService);
        ArgumentNullException.ThrowIfNull(activityWorkflowStateService);
        ArgumentNullException.ThrowIfNull(weaponCardProgressionService);
        ArgumentNullException.ThrowIfNull(saveService);
        ArgumentNullException.ThrowIfNull(timedCurrencyGrantService);
        ArgumentNullException.ThrowIfNull(talentPurchaseService);
        ArgumentNullException.ThrowIfNull(metaTutorialService);
        ArgumentNullException.ThrowIfNull(tutorialAnchorRegistry);
        ArgumentNullException.ThrowIfNull(levelDatabase);
        ArgumentNullException.ThrowIfNull(battlePassService);
        ArgumentNullException.ThrowIfNull(questController);
        _save = save;
        _projectSaveState = projectSaveState;
        _collectionsDomainService = collectionsDomainService;
        _rewardService = rewardService;
        _dailyQuestProgressService = dailyQuestProgressService;
        _dailyQuestDatabase = dailyQuestDatabase;
        _activityWorkflowStateService = activityWorkflowStateService;
        _weaponCardProgressionService = weaponCardProgressionService;
        _rewardCatalogRegistry = rewardCatalogRegistry;
        _saveService = saveService;
        _timedCurrencyGrantService = timedCurrencyGrantService;
        _weaponDatabase = weaponDatabase;
        _talentPurchaseService = talentPurchaseService;
        _metaTutorialService = metaTutorialService;
        _tutorialAnchorRegistry = tutorialAnchorRegistry;
        _levelDatabase = levelDatabase;
        _battlePassService = battlePassService;
        _questController = questController;
    }

    public void AddSoftCurrency(int amount) => Grant(RewardKind.Currency, GameConstants.CurrencyIds.Soft, amount);

    /// <summary>
    /// Whether the spending succeeded is not looked at, so a refused amount leaves no message from
    /// this command.
    /// </summary>
    public void SpendSoftCurrency(int amount) => TrySpend(RewardKind.Currency, GameConstants.CurrencyIds.Soft, amount);

    public void AddCurrency(string? currencyId, int amount)
    {
        // A blank id is logged by the validation and goes no further. The amount is passed on
        // unchecked.
        if (ValidateCurrencyId(currencyId) is { } id) Grant(RewardKind.Currency, id, amount);
    }

    public void SpendCurrency(string? currencyId, int amount)
    {
        if (ValidateCurrencyId(currencyId) is { } id) TrySpend(RewardKind.Currency, id, amount);
    }

    /// <summary>
    /// Empties one currency by spending exactly its balance, so the reduction passes through the
    /// reward service like any other expense.
    /// </summary>
    public void SpendCurrencyToZero(string? currencyId)
    {
        if (ValidateCurrencyId(currencyId) is not { } id) return;
        var balance = _save.Wallet.GetCurrency(id);
        // An empty balance stops before the spending is tried. If the spending fails, the method
        // ends before any energy is registered.
        if (balance < 1 || !TrySpend(RewardKind.Currency, id, balance)) return;
        // Spent energy counts towards daily quests, so the amount just spent is registered:
        // emptying a balance of 30 registers 30. The balance was read before the spending, as
        // afterwards it would no longer show that amount.
        if (id == GameConstants.CurrencyIds.Energy) _dailyQuestProgressService.RegisterSpentEnergy(_dailyQuestDatabase, balance);
    }

    /// <summary>The game's currencies, then whatever else the wallet holds.</summary>
    public IReadOnlyList<string> GetCurrencyIds() =>
        DistinctIds(GameConstants.CurrencyIds.AllIds.Concat(_save.Wallet.Entries.Select(static entry => entry.Id)));

    /// <summary>
    /// A blank id is returned as it came, followed by the word invalid. Other ids are trimmed both
    /// for display and for the lookup, and the number is written the same way in every system
    /// language.
    /// </summary>
    public string? GetCurrencyDebugLabel(string? currencyId) => string.IsNullOrWhiteSpace(currencyId)
        ? currencyId + " = invalid"
        : FormattableString.Invariant($"{currencyId.Trim()} = {_save.Wallet.GetCurrency(currencyId.Trim())}");

    public string GetBattlePassXpLabel() => $"Battle Pass XP: {_battlePassService.TotalXp}";

    public void AddBattlePassXp(int amount) => _battlePassService.AddXp(amount);

    /// <summary>
    /// Reaches zero by adding the negative of the total: with 120 points it adds -120.
    /// ClearBattlePassState calls the service's own reset of progress instead.
    /// </summary>
    public void ResetBattlePassXp() => _battlePassService.AddXp(-_battlePassService.TotalXp);

    public void ClearBattlePassState() => _battlePassService.ResetProgress();

    public void IncrementFreeClaimCounter(string? contextId, string? counterId, int amount)
    {
        // The ids and the amount are passed on unchecked, and the log line repeats the request,
        // not the resulting counter. No save is requested by this method.
        _activityWorkflowStateService.IncrementFreeClaimCounter(contextId, counterId, amount);
        Log.Info($"MetaDebugCommands incremented free claim counter. contextId={contextId}, counterId={counterId}, amount={amount}.");
    }

    public void DebugSetNextTimedCurrencyGrantIn3Seconds()
    {
        _timedCurrencyGrantService.DebugSetNextGrantIn3Seconds();
        Log.Info("MetaDebugCommands set next timed currency grant to 3 seconds from now.");
    }

    public void ForceSave() => _saveService.RequestForceSave();

    /// <summary>
    /// Shows the level and the template whose config it is played with. Indexes start at 0 and are
    /// shown from 1, so index 4 of 40 reads 5 / 40. The index may lie past the last configured
    /// level, in which case 44 reads 45 / 40.
    /// </summary>
    public string GetCurrentLevelLabel()
    {
        var (level, count) = (_projectSaveState.CurrentLevelIndex, _levelDatabase.LevelCount);
        // The saved template index is passed in, so that the label can name the template already
        // chosen for a repeated level.
        var template = RepeatedLevelSelectionResolver.ResolvePresentationTemplateLevelIndex(
            level, _projectSaveState.RepeatedLevelTemplateIndex, count);
        return $"Current level: {level + 1} / {count} \u2014 " + (_levelDatabase.TryGetLevelAtIndex(template, out var config)
            ? $"template {template + 1} \u2014 {config.themeId}"
            : "config unavailable");
    }

    /// <summary>
    /// The sum is kept from wrapping round at the integer limits and then raised to at least 0.
    /// Going back from level 0 therefore asks for 0 again, and SetCurrentLevel does nothing. There
    /// is no upper limit, as levels past the configured ones repeat earlier templates.
    /// </summary>
    public void ChangeCurrentLevel(int levelOffset) =>
        SetCurrentLevel(Math.Max(0, Numbers.AddSaturated(_projectSaveState.CurrentLevelIndex, levelOffset)));

    public void ResetCurrentLevel() => SetCurrentLevel(0);

    public string GetWalletDump() => MetaStateDump.DescribeWallet(_save.Wallet);

    public string GetCollectionsDump() => MetaStateDump.DescribeCollections(_save);

    public string GetAccountStateDump() => MetaStateDump.DescribeAccount(_save.AccountState);

    public string GetActivityProgressDump() => MetaStateDump.DescribeActivityProgress(_save.ActivityProgress);

    /// <summary>
    /// Ids are trimmed before duplicates are removed, so the same id with a stray space appears
    /// once. Upper and lower case are kept apart. The callers put the game's own ids first, and
    /// extra ones from the save follow.
    /// </summary>
    private static List<string> DistinctIds(IEnumerable<string?> ids) =>
        [.. ids.Where(static id => !string.IsNullOrWhiteSpace(id)).Select(static id => id!.Trim()).Distinct(StringComparer.Ordinal)];

    /// <summary>
    /// Rejects only blank ids. Unlike ValidateWeaponId it does not ask whether the id is known, so
    /// a currency found only in the wallet can be changed too.
    /// </summary>
    private static string? ValidateCurrencyId(string? currencyId)
    {
        if (!string.IsNullOrWhiteSpace(currencyId)) return currencyId.Trim();
        Log.Warning("MetaDebugCommands received empty currencyId.");
        return null;
    }

    private void Grant(RewardKind kind, string id, int amount) => _rewardService.Apply([new Reward(kind, id, amount)], RewardSource.Debug);

    /// <summary>
    /// The result tells callers whether the spending went through; those that log or register
    /// something afterwards must check it first.
    /// </summary>
    private bool TrySpend(RewardKind kind, string id, int amount) =>
        _rewardService.Spend([new Reward(kind, id, amount)], RewardSource.Debug).Succeeded;

    private void SetCurrentLevel(int levelIndex)
    {
        // Without this check, asking for the current level again could draw a new template for a
        // repeated level and request a needless save.
        if (levelIndex == _projectSaveState.CurrentLevelIndex) return;
        _projectSaveState.CurrentLevelIndex = levelIndex;
        // The old template belonged to the level just left, so it is cleared before a new one is
        // sought. It stays cleared for a level that is not repeated, or if no template can be
        // found.
        _projectSaveState.RepeatedLevelTemplateIndex = ProjectSaveState.NoLevel;
        // NoLevel is passed as the present template so that the resolver has no earlier choice to
        // go by, and the engine's random range is supplied for the new one.
        if (RepeatedLevelSelectionResolver.IsRepeatedLevel(levelIndex) && RepeatedLevelSelectionResolver.TryResolveTemplateLevelIndex(
            levelIndex, ProjectSaveState.NoLevel, _levelDatabase.LevelCount, EngineRandom.Range, out var template))
            _projectSaveState.RepeatedLevelTemplateIndex = template;
        _saveService.RequestForceSave();
    }
}
