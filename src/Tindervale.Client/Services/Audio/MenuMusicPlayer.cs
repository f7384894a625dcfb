using Tindervale.Client.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>Plays a track while its scene is there.</summary>
public sealed class MenuMusicPlayer : SceneComponentBase
{
    private const float FadeDuration = 0.5f;

    [Inject]
    private readonly IAudioService _audioService = null!;

    public ESound PlayingSound { get; set; } = ESound.Menu_Music;

    protected override void OnStart()
    {
        _audioService.MusicEnabledChanged += HandleMusicEnabledChanged;
        _audioService.PlayMusic(PlayingSound, restart: true, FadeDuration);
    }

    protected override void OnDestroy()
    {
        _audioService.MusicEnabledChanged -= HandleMusicEnabledChanged;

        // The next scene may have begun its own music already.
        if (_audioService.CurrentMusic == PlayingSound) _audioService.StopMusic(FadeDuration);
    }

    /// <summary>A track that was asked for while music was off has not begun; one that was paused goes on by itself.</summary>
    private void HandleMusicEnabledChanged(bool isEnabled)
    {
        if (isEnabled && _audioService.CurrentMusic != PlayingSound) _audioService.PlayMusic(PlayingSound, restart: true, FadeDuration);
    }
}
