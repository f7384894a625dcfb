/*
 * Resolves the campaign level for the player's index, from the remote list or the local database.
 * Both ways first turn that index into a template, a place in the list at hand, then take the
 * level there and resolve its field. The template step reads and writes the save state, so
 * resolving a level is not a mere lookup. The result carries the template index, while
 * settings.currentLevelIndex keeps the player's own.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Save.Player;
using LevelAttempt = Tindervale.Gameplay.Content.Configs.GameplayRemoteConfigResolveAttempt<Tindervale.Gameplay.Content.Configs.ResolvedLevelRuntimeConfig>;
using LevelResult = Tindervale.Gameplay.Content.Configs.GameplayRemoteConfigResolutionResult<Tindervale.Gameplay.Content.Configs.ResolvedLevelRuntimeConfig>;

namespace Tindervale.Gameplay.Content.Configs;

// The levels of the main campaign.
public sealed partial class GameplayRuntimeConfigLoader
{
    /// <summary>
    /// levelIndex counts the player's progress and may lie past the end of either list.
    /// </summary>
    private bool TryResolveRegularLevel(int levelIndex, [NotNullWhen(true)] out LevelResult? result) => _resolver.TryResolve(
        LevelRemoteConfigJsonProvider.TryGetJson,
        json => Parse<LevelRemoteConfigData>(json, LevelDatabaseUrlJsonParser.TryParseRemoteRoot, "levels"),
        document => ResolveRemoteLevel(document, levelIndex),
        () => ResolveLocalLevel(levelIndex),
        out result);

    private LevelAttempt ResolveRemoteLevel(LevelRemoteConfigData document, int levelIndex)
    {
        var label = FormattableString.Invariant($"remote levels configVersion={document.configVersion}, balanceId={document.balanceId}");
        // Runs once for each source that is tried. If the remote level fails further down, the
        // local attempt starts from the repeated template that this call stored.
        if (!TryResolveTemplateIndex(levelIndex, document.levels.Count, out var template))
            return LevelAttempt.CreateFailure(FormattableString.Invariant($"Invalid currentLevelIndex {levelIndex} for {label}."));

        var level = document.levels[template];
        // Only a warning, since the local levels can still step in; the same gap in a local level
        // is logged as an error.
        if (string.IsNullOrWhiteSpace(level.fieldLayoutId))
        {
            var reason = $"LevelId '{level.levelId}' has no fieldLayoutId for {label}.";
            Log.Warning($"GameplayRuntimeConfigLoader rejected {label} because {reason}");
            return LevelAttempt.CreateFailure(reason);
        }

        if (!TryResolveLayout(level, label, out var layout))
            return LevelAttempt.CreateFailure($"Could not resolve layout for levelId '{level.levelId}' from {label}.");
        // Logged only after the field is found, so the message means that this remote level is
        // really used.
        Log.Info(FormattableString.Invariant(
            $"GameplayRuntimeConfigLoader uses remote levels config. schemaVersion={document.schemaVersion}, configVersion={document.configVersion}, balanceId={document.balanceId}, levels={document.levels.Count}."));
        return Resolved(template, level, layout, document.levels.Count);
    }

    private LevelAttempt ResolveLocalLevel(int levelIndex)
    {
        var count = _levelDatabase.LevelCount;
        // Resolved against the local count, which may differ from that of the remote list.
        if (!TryResolveTemplateIndex(levelIndex, count, out var template))
            return LevelAttempt.CreateFailure(FormattableString.Invariant($"Invalid currentLevelIndex {levelIndex} for local level config."));

        // The template comes from the count, yet the database can still refuse it; that ends the
        // local attempt.
        if (!_levelDatabase.TryGetLevelAtIndex(template, out var level))
        {
            Log.Error(FormattableString.Invariant(
                $"GameplayRuntimeConfigLoader could not resolve level for currentLevelIndex {template}. Level count: {count}."));
            return LevelAttempt.CreateFailure(
                FormattableString.Invariant($"Could not resolve local level for currentLevelIndex {template}."));
        }

        if (string.IsNullOrWhiteSpace(level.fieldLayoutId))
        {
            Log.Error($"GameplayRuntimeConfigLoader resolved levelId '{level.levelId}' without fieldLayoutId.");
            return LevelAttempt.CreateFailure($"Local levelId '{level.levelId}' has no fieldLayoutId.");
        }

        // The layout lookup starts with the remote document here too, so a built-in level can get
        // a remote field.
        if (!TryResolveLayout(level, "local levels", out var layout))
            return LevelAttempt.CreateFailure($"Could not resolve local layout for levelId '{level.levelId}'.");
        Log.Info(FormattableString.Invariant($"GameplayRuntimeConfigLoader uses bundled level database. levels={count}."));
        return Resolved(template, level, layout, count);
    }

    /// <summary>
    /// The index is the template. A player at index 57 who repeats the level at place 12 gets 12
    /// here, and 57 stays in the settings.
    /// </summary>
    private static LevelAttempt Resolved(int index, LevelConfigData level, ResolvedLayoutRuntimeConfig layout, int count) =>
        LevelAttempt.CreateSuccess(
            new ResolvedLevelRuntimeConfig(index, level, layout),
            FormattableString.Invariant($"levelIndex={index}, levelId='{level.levelId}', levels={count}."));

    /// <summary>Past the last level the player repeats a drawn one, which is kept until it is won.</summary>
    private bool TryResolveTemplateIndex(int levelIndex, int availableLevelCount, out int template)
    {
        // The stored template goes in together with the random function, so that a level already
        // drawn can be used again instead of drawing on every load.
        if (!RepeatedLevelSelectionResolver.TryResolveTemplateLevelIndex(
            levelIndex, _projectSaveState.RepeatedLevelTemplateIndex, availableLevelCount, EngineRandom.Range, out template))
        {
            Log.Error(FormattableString.Invariant(
                $"GameplayRuntimeConfigLoader cannot resolve a repeated level template. logicalLevelIndex={levelIndex}, availableLevelCount={availableLevelCount}."));
            return false;
        }

        // A level that is not repeated clears the stored template, so an old draw does not carry
        // over. Repetition is judged by the index alone, not by the list's length. On failure the
        // stored value stays as it was.
        _projectSaveState.RepeatedLevelTemplateIndex =
            RepeatedLevelSelectionResolver.IsRepeatedLevel(levelIndex) ? template : ProjectSaveState.NoLevel;
        return true;
    }
}
