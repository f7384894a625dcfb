using Tindervale.Client.Core;
using Tindervale.Engine.Audio;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>Lets a developer audition an effect: as the game plays it, or as a bare clip on this object's audio source.</summary>
public sealed class TestGameSound : SceneComponentBase
{
    [Inject(Optional = true)]
    private readonly IAudioService? _audioService = null;

    private AudioSource _audioSource = null!;

    public ESound Sound { get; set; }

    public AudioClip? PreviewClip { get; set; }

    /// <summary>Bypasses the audio service, so the player's switches, the voice limits and the mixer do not apply.</summary>
    public void PlayPreviewClip()
    {
        if (PreviewClip is null) return;
        _audioSource.Clip = PreviewClip;
        _audioSource.Loop = false;
        _audioSource.Play();
    }

    public void StopPreviewClip()
    {
        _audioSource.Stop();
        _audioSource.Clip = null;
    }

    public void PlayConfiguredSound() => _audioService?.PlaySfx(Sound);

    public void StopConfiguredSound() => _audioService?.StopSfx(Sound);

    protected override void OnWake()
    {
        _audioSource = Object.Get<AudioSource>()!;
        base.OnWake();
    }
}
