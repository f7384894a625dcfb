using Tindervale.Client.UI.LevelEffects;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Camp;

// Which level is shown, and where. Each place is a chapter.
public sealed partial class MainMenuPresenter
{
    private void RefreshChapterPresentation()
    {
        Window.RenderLevelEffects([]);
        var levels = Window.LevelDatabase;
        if (levels.LevelCount == 0) return;

        // While a reward of a past level waits, that level is shown as it was left.
        var shownIndex = ResolveDisplayedWaveRewardsLevelNumber() - 1;
        var template = ResolveShownTemplateIndex(shownIndex);
        if (!levels.TryGetLevelAtIndex(template, out var level))
        {
            Window.LogError(FormattableString.Invariant(
                $"MainMenuView could not resolve level for currentLevelIndex {template}. Level count: {levels.LevelCount}."));
            return;
        }

        if (string.IsNullOrWhiteSpace(level.themeId))
        {
            Window.LogError($"MainMenuView cannot resolve chapter because levelId '{level.levelId}' has empty themeId.");
            return;
        }

        var chapterIndex = ResolveChapterIndex(levels.Levels, level.themeId);
        if (!Window.TryRenderChapterPrefab(chapterIndex) || !Window.TryRenderBackground(chapterIndex)) return;
        var endWave = FindEndWave(level);
        Window.RenderTexts(shownIndex + 1, shownIndex < _projectSaveState.CurrentLevelIndex ? endWave : 1, endWave);
        if (_levelRewardsAndHpConfig.TryGetConfig(shownIndex + 1, out var results))
            Window.RenderLevelEffects(LevelEffectPresentationData.Of(results.levelEffects));
    }

    /// <summary>The index of the authored level used for the current level, or for a past one.</summary>
    private int ResolveShownTemplateIndex(int shownIndex)
    {
        var isPast = shownIndex < _projectSaveState.CurrentLevelIndex;
        var repeated = isPast && _projectSaveState.PreviousRepeatedLevelTemplateIndex != ProjectSaveState.NoLevel
            ? _projectSaveState.PreviousRepeatedLevelTemplateIndex
            : _projectSaveState.RepeatedLevelTemplateIndex;
        return RepeatedLevelSelectionResolver.ResolvePresentationTemplateLevelIndex(shownIndex, repeated, Window.LevelDatabase.LevelCount);
    }

    private static int FindEndWave(LevelConfigData level) =>
        level.data.Where(static row => row is not null).Select(static row => row.waveId).DefaultIfEmpty().Max();

    /// <summary>The theme's index in order of first appearance. A theme that returns keeps its index.</summary>
    private static int ResolveChapterIndex(IEnumerable<LevelConfigData?> levels, string themeId) => levels
        .Select(static level => level?.themeId)
        .Where(static theme => !string.IsNullOrWhiteSpace(theme))
        .Distinct()
        .TakeWhile(theme => theme != themeId)
        .Count();

    /// <summary>Beyond the last level old ones come again, each drawn once and kept.</summary>
    private void EnsureRepeatedLevelTemplateSelected(int levelCount)
    {
        var saved = _projectSaveState.RepeatedLevelTemplateIndex;
        if (!RepeatedLevelSelectionResolver.IsRepeatedLevel(_projectSaveState.CurrentLevelIndex)) return;
        if (!RepeatedLevelSelectionResolver.TryResolveTemplateLevelIndex(
            _projectSaveState.CurrentLevelIndex, saved, levelCount, EngineRandom.Range, out var template) || template == saved) return;
        _projectSaveState.RepeatedLevelTemplateIndex = template;
        _saveService.RequestForceSave();
    }
}
