/*
 * Lets developers inspect and push along quests, menu tutorials and talents, and look up where a
 * config id is used. Quest commands find their quest by its position in the active list, then
 * report events or claim through the quest controller, so progress takes the same path as a
 * reported game event. Tutorials are run by the tutorial service, though skipping one writes its
 * completed steps directly to the project save. Talent commands need the talent table, which is
 * read from resources on first use and then shared. The commands that change tutorial progress or
 * talents request a forced save themselves.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Client.Debugging.Commands;

// Quests, menu tutorials, talents, and where an id is used.
public sealed partial class MetaDebugCommands
{
    // Cached, because the menu reads the talents every frame.
    private TalentDatabaseData? _talents;

    public int GetActiveQuestCount(QuestProgramType program) => _questController.GetActiveQuests(program).Count;

    /// <summary>
    /// Builds a heading, a line about the program and one line for each active quest. The beginner
    /// program is described by days; any other value is described by the daily cycle held in the
    /// save.
    /// </summary>
    public string GetQuestStateDump(QuestProgramType program)
    {
        var quests = _questController.GetActiveQuests(program);
        var text = new StringBuilder($"{program} quests: {quests.Count} | points: {_questController.GetActivityPoints(program)}\n")
            .Append(program == QuestProgramType.Beginner
                ? $"Player day: {_questController.PlayerDay} | unlocked day: {_questController.UnlockedBeginnerDay}"
                : $"Cycle: {_save.Quests.DailyCycleKey} | rotation: {_save.Quests.DailyRotationIndex}");
        foreach (var quest in quests)
        {
            // A claimed quest is named as such before the controller is asked whether it can be
            // claimed. InProgress is whatever remains, so a quest with no progress at all gets it
            // too.
            var state = _questController.IsQuestClaimed(program, quest.Id) ? "Claimed"
                : _questController.CanClaimQuest(program, quest.Id) ? "Claimable" : "InProgress";
            text.Append('\n').Append(Describe(program, quest)).Append(' ').Append(state);
            if (!string.IsNullOrWhiteSpace(quest.FilterId)) text.Append($" [{quest.FilterId}]");
        }

        return text.ToString();
    }

    /// <summary>
    /// An index outside the list gives the same text as an empty list.
    /// </summary>
    public string GetSelectedQuestLabel(QuestProgramType program, int index) =>
        TryGetActiveQuest(program, index, out var quest) ? Describe(program, quest) : "No active quests";

    /// <summary>
    /// The index is a position in the current active list, not a quest id, so it may point to
    /// another quest once the list changes. With three quests, -1 and 3 both give null and false.
    /// </summary>
    public bool TryGetActiveQuest(QuestProgramType program, int index, [NotNullWhen(true)] out QuestConfigData? quest)
    {
        var quests = _questController.GetActiveQuests(program);
        quest = index >= 0 && index < quests.Count ? quests[index] : null;
        return quest is not null;
    }

    /// <summary>Reports the quest's event, which advances every open quest that listens for it.</summary>
    public void AddSelectedQuestProgress(QuestProgramType program, int index, int amount)
    {
        // An amount of zero or less is dropped without a message; nothing is ever taken away from
        // a quest here.
        if (amount > 0 && TryGetActiveQuest(program, index, out var quest))
            _questController.ReportProgress(quest.EventType, amount, quest.FilterId);
    }

    public void CompleteSelectedQuest(QuestProgramType program, int index)
    {
        if (TryGetActiveQuest(program, index, out var quest)) Complete(quest);
    }

    public void ClaimSelectedQuest(QuestProgramType program, int index)
    {
        if (TryGetActiveQuest(program, index, out var quest)) _questController.ClaimQuest(program, quest.Id);
    }

    public void CompleteAllActiveQuests(QuestProgramType program)
    {
        // The list is copied first, because reporting progress may change the controller's active
        // quests while the loop is still running over them.
        foreach (var quest in _questController.GetActiveQuests(program).ToList()) Complete(quest);
    }

    public void ClaimAllCompletedQuests(QuestProgramType program) => _questController.ClaimAllCompleted(program);

    /// <summary>
    /// Reports an event without choosing a quest. Unlike AddSelectedQuestProgress it raises an
    /// amount below 1 to 1 instead of ignoring it, and it turns a null filter into an empty one.
    /// </summary>
    public void SimulateQuestEvent(QuestEventType eventType, int amount, string? filterId, bool useMaximum)
    {
        if (useMaximum) _questController.ReportMaxProgress(eventType, Math.Max(1, amount), filterId ?? "");
        else _questController.ReportProgress(eventType, Math.Max(1, amount), filterId ?? "");
    }

    public void ResetDailyQuests()
    {
        // The present rotation index is passed back in, so the reset itself does not advance the
        // rotation. This must come before the query below, whose result is not needed.
        _save.Quests.ResetDaily("", _save.Quests.DailyRotationIndex, []);

        // With the cycle key cleared, this query makes a new selection.
        _questController.GetActiveQuests(QuestProgramType.Daily);
    }

    public string GetMetaTutorialStateLabel() => _metaTutorialService.IsActive
        ? $"Active: {_metaTutorialService.CurrentTutorialId} / {_metaTutorialService.CurrentStepId}"
        : "Active: none";

    /// <summary>
    /// The pattern covers a null list as well as an empty one. Null entries add nothing to the
    /// text, and a tutorial without a step list counts as having 0 steps.
    /// </summary>
    public string GetMetaTutorialDefinitionsLabel() => _metaTutorialService.Definitions is { Count: > 0 } definitions
        ? "Definitions:" + string.Concat(definitions.Select(static tutorial =>
            tutorial is null ? "" : $"\n{tutorial.TutorialId} steps={tutorial.Steps?.Count ?? 0}"))
        : "Definitions: none";

    public string GetMetaTutorialAnchorDump() => _tutorialAnchorRegistry.GetRegisteredAnchorIds() is { Count: > 0 } ids
        ? "Anchors:\n" + string.Join('\n', ids)
        : "Anchors: none";

    public void StartMetaTutorial(string? tutorialId) => _metaTutorialService.StartTutorialDebug(tutorialId);

    public void JumpMetaTutorialStep(string? tutorialId, string? stepId) => _metaTutorialService.JumpToStepDebug(tutorialId, stepId);

    public void RestartActiveMetaTutorial() => _metaTutorialService.RestartActiveTutorial();

    public void StopMetaTutorial() => _metaTutorialService.StopActiveTutorial();

    /// <param name="tutorialId">Blank for the running tutorial.</param>
    public void SkipMetaTutorial(string? tutorialId)
    {
        var id = DebugText.Or(tutorialId, _metaTutorialService.CurrentTutorialId).Trim();
        // An empty id skips the search, so a null definition stands for both an empty and an
        // unknown id. Ids must match exactly, including case.
        var definition = id.Length == 0 ? null : _metaTutorialService.Definitions.FirstOrDefault(tutorial => tutorial?.TutorialId == id);
        if (definition is null)
        {
            Log.Warning("MetaDebugCommands could not skip meta tutorial because tutorialId is empty or unknown.");
            return;
        }

        // The steps are marked one by one in the save, without playing them. Steps with no id are
        // passed over, as there is nothing to record them under.
        foreach (var step in definition.Steps ?? [])
        {
            if (!string.IsNullOrWhiteSpace(step?.StepId)) _projectSaveState.SetMetaTutorialStepCompleted(id, step.StepId, true);
        }

        // Stops the tutorial service only if it is running the tutorial just skipped; another
        // running tutorial goes on. By now the steps are already marked complete.
        if (_metaTutorialService.IsActive && _metaTutorialService.CurrentTutorialId == id) _metaTutorialService.StopActiveTutorial();
        _saveService.RequestForceSave();
        Log.Info($"Meta tutorial skipped. tutorialId={id}.");
    }

    public void ClearMetaTutorialProgress()
    {
        // Stopped first, so that no tutorial is still running when its saved progress is cleared.
        _metaTutorialService.StopActiveTutorial();
        _projectSaveState.ClearMetaTutorialProgress();
        _saveService.RequestForceSave();
        Log.Info("Meta tutorial progress save cleared.");
    }

    public void DebugPurchaseNextTalent(string trackId) => DebugPurchaseNextTalents(trackId, 1);

    public void DebugPurchaseNextPrimaryTalentFree() => DebugPurchaseNextTalent(TalentTrackIds.Primary);

    public void DebugPurchaseNextSecondaryTalentFree() => DebugPurchaseNextTalent(TalentTrackIds.Secondary);

    /// <summary>Buys the next nodes of a track, free and before their level.</summary>
    public void DebugPurchaseNextTalents(string trackId, int count)
    {
        // Without a table nothing is bought or saved; the loader has already logged why.
        if (!TryLoadTalentDatabase(out var table)) return;
        // A negative count becomes 0. The log line then shows the requested and the purchased
        // number side by side, so a track that ran out can be noticed.
        var requested = Math.Max(0, count);
        var purchased = _talentPurchaseService.DebugPurchaseNextMany(table, trackId, requested);
        LogAndSave($"debug-purchased talents. trackId={trackId}, requested={requested}, purchased={purchased}.");
    }

    public void ClearTalents()
    {
        _talentPurchaseService.Clear();
        LogAndSave("cleared purchased talents.");
    }

    public void ClearPurchasedTalentSaves() => ClearTalents();

    /// <summary>
    /// If the table cannot be loaded the dump is still made, with null in its place.
    /// </summary>
    public string GetTalentsDump() => MetaStateDump.DescribeTalents(TryLoadTalentDatabase(out var table) ? table : null, _save.Talents);

    public string FindConfigIdUsage(string? id)
    {
        if (string.IsNullOrWhiteSpace(id)) return "Find config id usage: id is empty.";
        var caption = $"Config id usage for '{id}':\n";
        // A missing registry ends the search here, before the currency ids are checked, so even a
        // known currency gets this answer.
        if (_rewardCatalogRegistry is not { } registry) return caption + "  RewardCatalogRegistry is not assigned.";
        var lines = new List<string>();
        if (GameConstants.CurrencyIds.Contains(id)) lines.Add("  GameConstants.CurrencyIds");
        if (registry.WeaponCatalog?.ContainsId(id) == true) lines.Add("  WeaponCatalog");
        if (registry.PremiumCatalog?.ContainsId(id) == true) lines.Add("  PremiumCatalog");
        if (registry.ActivityCatalog?.ContainsId(id) == true) lines.Add("  ActivityCatalog");
        // An entry matches by its own id or by its context id, and one that matches by both is
        // still listed once. A missing catalog counts as empty.
        lines.AddRange((registry.RewardVisualCatalog?.Entries ?? [])
            .Where(entry => entry is not null && (entry.Id == id || entry.ContextId == id))
            .Select(static entry => $"  RewardVisualCatalog kind={entry.kind} id={entry.Id} contextId={entry.ContextId}"));
        return caption + (lines.Count > 0 ? string.Join('\n', lines).TrimEnd() : "  no usages found in registered reward catalogs");
    }

    private string Describe(QuestProgramType program, QuestConfigData quest) =>
        $"#{quest.Id} {quest.EventType} {_questController.GetProgress(program, quest.Id)}/{quest.TargetValue}";

    /// <summary>
    /// Reports the quest's own target as the maximum: a target of 20 is reported as 20, whatever
    /// the progress so far. The call names an event and a filter but no quest, so other quests
    /// listening for the same event may move too.
    /// </summary>
    private void Complete(QuestConfigData quest) => _questController.ReportMaxProgress(quest.EventType, quest.TargetValue, quest.FilterId);

    /// <summary>
    /// Only a table that was read successfully is kept. After a failure the field stays null, so
    /// the next call tries again and logs its warning again.
    /// </summary>
    private bool TryLoadTalentDatabase([NotNullWhen(true)] out TalentDatabaseData? table)
    {
        const string path = TalentDatabaseData.DefaultResourcePath;
        if (_talents is null)
        {
            if (Resources.Text(path) is { } asset)
            {
                _talents = ReadTalents(asset.Text);
                if (_talents is null) Log.Warning($"MetaDebugCommands could not parse talent config at Resources/{path}.");
            }
            else Log.Warning($"MetaDebugCommands could not load talent config at Resources/{path}.");
        }

        table = _talents;
        return table is not null;
    }

    private static TalentDatabaseData? ReadTalents(string text)
    {
        try
        {
            // A table without nodes is treated like text that could not be parsed, so code that
            // receives a table can count on its node list being there.
            return RecordJson.Read<TalentDatabaseData>(text) is { nodes: not null } table ? table : null;
        }
        catch (ArgumentException)
        {
            // Only an ArgumentException is turned into null, which the caller logs as a parse
            // failure. Other exceptions pass through.
            return null;
        }
    }
}
