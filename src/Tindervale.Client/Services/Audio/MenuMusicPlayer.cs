using Tindervale.Client.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>Plays a track while its scene is there. Music that was off when the scene began stays away.</summary>
public sealed class MenuMusicPlayer : SceneComponentBase
{
    private const float FadeDuration = 0.5f;

    [Inject]
    private readonly IAudioService _audioService = null!;

    public ESound PlayingSound { get; set; } = ESound.Menu_Music;

    protected override void OnStart() => _audioService.PlayMusic(PlayingSound, restart: true, FadeDuration);

    protected override void OnDestroy()
    {
        // The next scene may have begun its own music already.
        if (_audioService.CurrentMusic == PlayingSound) _audioService.StopMusic(FadeDuration);
    }
}
