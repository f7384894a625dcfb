/*
 * Draws the part of the camp that depends on the next level: the chapter's picture, the
 * background, the level and wave texts and the level effects. The picture and the background are
 * looked up by chapter index in arrays that Build fills, and a bad index or an empty entry is
 * logged and answered with false instead of an exception. The current template and its root are
 * remembered, so that an unchanged chapter is not built again and rewards can fly out of the
 * picture.
 */
using System.Globalization;
using Tindervale.Client.UI.LevelEffects;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Camp;

// The level that comes next, and the place where it is played.
public sealed partial class MainMenuView
{
    private RectTransform _chapterPrefabParent = null!;

    /// <summary>The chapters' pictures, by chapter index.</summary>
    private Template<RectTransform>?[] _chapterPrefabs = [];

    private Image _backgroundImage = null!;
    private Sprite?[] _backgroundSprites = [];
    private LocalizedText _chapterText = null!;
    private LocalizedText _waveText = null!;
    private BanLevelEffectsUi _banLevelEffectsUi = null!;

    /// <summary>
    /// Set and cleared together with _currentChapter. TryGetRewardFlightSource hands it out as the
    /// place where rewards start.
    /// </summary>
    private RectTransform? _currentChapterRoot;
    private Template<RectTransform>? _currentChapter;

    public IReadOnlyList<LevelEffectPresentationData> LastLevelEffects { get; private set; } = [];

    /// <summary>Shows the chapter's picture unless it is shown already. Returns false if the chapter has none.</summary>
    public bool TryRenderChapterPrefab(int chapterIndex)
    {
        var chapter = HasArrayIndex(_chapterPrefabs, chapterIndex, nameof(_chapterPrefabs)) ? _chapterPrefabs[chapterIndex] : null;
        // The null check matters: before the first picture both values are null, and comparing
        // them alone would report a missing chapter as shown.
        if (chapter is not null && chapter == _currentChapter) return true;
        ClearChapterPrefabParent();
        if (chapter is null)
        {
            // HasArrayIndex has already logged an index out of range, so only an empty entry is
            // logged here. With 5 chapters, index 7 gives one message, not two.
            if (chapterIndex >= 0 && chapterIndex < _chapterPrefabs.Length)
                LogError(FormattableString.Invariant($"MainMenuView has empty chapter prefab at index {chapterIndex}."));
            return false;
        }

        _currentChapter = chapter;
        _currentChapterRoot = Templates.Create(chapter, _chapterPrefabParent);
        return true;
    }

    public bool TryRenderBackground(int chapterIndex)
    {
        // On failure the previous background stays, whereas a failed chapter picture leaves its
        // place empty.
        if (!HasArrayIndex(_backgroundSprites, chapterIndex, nameof(_backgroundSprites))) return false;
        if (_backgroundSprites[chapterIndex] is not { } sprite)
        {
            LogError(FormattableString.Invariant($"MainMenuView has empty background sprite at index {chapterIndex}."));
            return false;
        }

        _backgroundImage.Sprite = Screen.Backdrop = sprite;
        return true;
    }

    public void RenderTexts(int currentLevelNumber, int currentWave, int endWave)
    {
        _chapterText.SetParameterValue("0", currentLevelNumber.ToString(CultureInfo.InvariantCulture));
        // The refresh is put off to the next call, so the text is not updated with the new wave
        // beside the old end wave.
        _waveText.SetParameterValue("0", currentWave.ToString(CultureInfo.InvariantCulture), refresh: false);
        _waveText.SetParameterValue("1", endWave.ToString(CultureInfo.InvariantCulture));
    }

    public void RenderLevelEffects(IReadOnlyList<LevelEffectPresentationData> effects)
    {
        LastLevelEffects = effects;
        _banLevelEffectsUi.Render(effects);
    }

    private void ClearChapterPrefabParent()
    {
        Lifetime.DestroyChildren(_chapterPrefabParent);
        (_currentChapter, _currentChapterRoot) = (null, null);
    }

    private bool HasArrayIndex<T>(T[] array, int index, string fieldName)
    {
        if (index >= 0 && index < array.Length) return true;
        LogError(FormattableString.Invariant($"MainMenuView cannot use {fieldName} index {index}. Array length: {array.Length}."));
        return false;
    }
}
