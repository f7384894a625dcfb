/*
 * Plays the banner that announces level and wave, as one sequence: wait, show, hold, then move,
 * shrink and fade together. SetLevel and SetWave only fill the texts; PlayIfNeeded or Play starts
 * the sequence, and HidePopup ends it by switching the object off. The running sequence is kept in
 * _sequence so that a restart or a disabled object can kill it.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.Hud;

/// <summary>Announces level and wave once in a scene, then flies to where the player can read them from now on.</summary>
public sealed class WaveInfoPopupView : SceneComponentBase
{
    /// <summary>
    /// Lower bound for the wait before the banner appears, however small _showDelaySeconds is.
    /// </summary>
    private const float ShortestShowDelay = 0.3f;

    /// <summary>The container that flies to the target and shrinks.</summary>
    internal RectTransform _movingContainer = null!;

    /// <summary>The banner, shown once the delay is over.</summary>
    internal RectTransform _container = null!;

    internal CanvasGroup _textCanvasGroup = null!;
    internal LocalizedText _levelText = null!;
    internal LocalizedText _waveText = null!;
    internal RectTransform _flightTarget = null!;

    private readonly float _showDelaySeconds = 0.5f;
    private readonly float _visibleDurationSeconds = 1.5f;
    private readonly float _flightDurationSeconds = 0.5f;
    private readonly Ease _moveEase = Ease.InCubic;
    private readonly Ease _scaleEase = Ease.InCubic;
    private readonly Ease _fadeEase = Ease.InQuad;

    private Sequence? _sequence;
    private bool _hasPlayed;

    /// <summary>The text that the level's number is put into.</summary>
    public LocalizationTerm LevelTerm { get; set; } = LocalizationKeys.Common.LEVEL_0;

    public void SetLevel(int levelNumber) => _levelText.SetText(LevelTerm, levelNumber);

    public void SetWave(int waveNumber, int maxWave) => _waveText.SetText(LocalizationKeys.Common.WAVE_0_1, waveNumber, maxWave);

    public void PlayIfNeeded()
    {
        // Only this method reads or sets the flag, so a direct call to Play neither counts as the
        // one showing nor is held back by it.
        if (_hasPlayed) return;
        _hasPlayed = true;
        Play();
    }

    public void Play()
    {
        // A sequence still running would go on changing scale and alpha, so it is killed before
        // both are reset.
        _sequence?.Kill();
        Object.SetActive(true);
        _movingContainer.LocalScale = Vector2.One;
        _textCanvasGroup.Alpha = 1f;
        _container.Object.SetActive(false);
        // With the values above the banner appears after 0.5 s, stays for 1.5 s and flies for 0.5
        // s, 2.5 s in all. The target's position is read here, so the flight does not follow a
        // target that moves later.
        _sequence = new Sequence()
            .Wait(MathF.Max(_showDelaySeconds, ShortestShowDelay))
            .Call(() => _container.Object.SetActive(true))
            .Wait(_visibleDurationSeconds)
            .Append(Tween.Move(_movingContainer, _flightTarget.Position, _flightDurationSeconds).Ease(_moveEase))
            .Join(Tween.Scale(_movingContainer, 0f, _flightDurationSeconds).Ease(_scaleEase))
            .Join(Tween.Alpha(_textCanvasGroup, 0f, _flightDurationSeconds).Ease(_fadeEase))
            .Unscaled().Link(this).OnComplete(HidePopup);
    }

    public void HidePopup()
    {
        // Cleared before the object is switched off, so that OnDisable does not kill a sequence
        // that is just completing.
        _sequence = null;
        Object.SetActive(false);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _container.Object.SetActive(false);
    }

    protected override void OnDisable() => _sequence?.Kill();
}
