/*
 * Works out which level the menu shows and where it stands in its chapter, then hands chapter,
 * background, texts and effects to the window. RefreshChapterPresentation first makes sure that a
 * repeated level has a template, then resolves the shown index to a level of the database, and
 * TryResolveChapterProgress derives the chapter from the themes up to that level. The level's
 * number and its effects follow the player's own index, while chapter and waves come from the
 * template.
 */
using Tindervale.Client.Levels;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Levels;

namespace Tindervale.Client.MainMenu;

// Which level is shown, and the chapter it belongs to: levels in the same place, one after the other.
public sealed partial class MainMenuPresenter
{
    /// <param name="ChapterIndex">The place's number in the order in which the player comes to them.</param>
    /// <param name="LevelNumberInChapter">From 1.</param>
    internal readonly record struct ChapterProgress(int ChapterIndex, int LevelNumberInChapter, int TotalLevelsInChapter)
    {
        public int ChapterNumber => ChapterIndex + 1;
    }

    /// <summary>
    /// Walks from the first level to this one, collecting themes in order of appearance and noting
    /// where the current run of equal themes began. With themes A, A, B, B, B and index 3, the run
    /// starts at 2 and the result is chapter index 1, level 2 of 3. A theme that comes back later
    /// keeps its first chapter index but starts a new run. The index must lie within the database's
    /// list.
    /// </summary>
    internal static bool TryResolveChapterProgress(MainMenuView window, int levelIndex, LevelConfigData level, out ChapterProgress progress)
    {
        progress = default;
        if (string.IsNullOrWhiteSpace(level.themeId))
        {
            window.LogError($"MainMenuView cannot resolve chapter because levelId '{level.levelId}' has empty themeId.");
            return false;
        }

        var levels = window.LevelDatabase.Levels;
        var themes = new List<string>();
        var start = 0;
        var last = "";
        for (var i = 0; i <= levelIndex; i++)
        {
            if (levels[i] is not { } passed || string.IsNullOrWhiteSpace(passed.themeId)) continue;
            if (!themes.Contains(passed.themeId)) themes.Add(passed.themeId);
            if (passed.themeId != last) start = i;
            last = passed.themeId;
        }

        var count = levels.Skip(start).Where(static next => next is not null).TakeWhile(next => next.themeId == level.themeId).Count();
        progress = new ChapterProgress(themes.IndexOf(level.themeId), levelIndex - start + 1, count);
        return true;
    }

    private void RefreshChapterPresentation()
    {
        // Emptied first, so that an early return below leaves no effects of an earlier level on
        // screen.
        _window.RenderLevelEffects([]);
        var levels = _window.LevelDatabase;
        if (levels.LevelCount == 0) return;
        // Must come before the template is resolved, which reads the index that this call may
        // store.
        EnsureRepeatedLevelTemplateSelected(levels.LevelCount);

        // While a reward of the last level waits, that level is shown as it was left.
        var isBlocked = HasBlockingPreviousLevelReward();
        // With index 7 and a reward waiting, index 6 is shown, as level 7 with its wave counter at
        // the end.
        var shownIndex = _projectSaveState.CurrentLevelIndex - (isBlocked ? 1 : 0);
        var template = RepeatedLevelSelectionResolver.ResolvePresentationTemplateLevelIndex(
            shownIndex, _projectSaveState.RepeatedLevelTemplateIndex, levels.LevelCount);
        if (!levels.TryGetLevelAtIndex(template, out var level))
        {
            _window.LogError(FormattableString.Invariant(
                $"MainMenuView could not resolve level for currentLevelIndex {template}. Level count: {levels.LevelCount}."));
            return;
        }

        if (!TryResolveChapterProgress(_window, template, level, out var chapter)) return;
        if (!_window.TryRenderChapterPrefab(chapter.ChapterIndex) || !_window.TryRenderBackground(chapter.ChapterIndex)) return;
        // The highest wave id, not the row count, since rows may share a wave; without rows,
        // DefaultIfEmpty supplies the default value instead of letting Max throw.
        var endWave = level.data.Where(static row => row is not null).Select(static row => row.waveId).DefaultIfEmpty().Max();
        _window.RenderTexts(shownIndex + 1, isBlocked ? endWave : 1, endWave);
        if (_levelRewardsAndHpConfig.TryGetConfig(shownIndex + 1, out var results))
            _window.RenderLevelEffects(LevelEffectPresentationData.Of(results.levelEffects));
    }

    /// <summary>Beyond the last level old ones come again, each drawn once and kept.</summary>
    private void EnsureRepeatedLevelTemplateSelected(int levelCount)
    {
        var saved = _projectSaveState.RepeatedLevelTemplateIndex;
        if (!RepeatedLevelSelectionResolver.IsRepeatedLevel(_projectSaveState.CurrentLevelIndex)) return;
        // Nothing is written if no template was found or the saved one still holds, so refreshing
        // the menu again does not force a save each time.
        if (!RepeatedLevelSelectionResolver.TryResolveTemplateLevelIndex(
            _projectSaveState.CurrentLevelIndex, saved, levelCount, EngineRandom.Range, out var template) || template == saved) return;
        _projectSaveState.RepeatedLevelTemplateIndex = template;
        _saveService.RequestForceSave();
    }
}
