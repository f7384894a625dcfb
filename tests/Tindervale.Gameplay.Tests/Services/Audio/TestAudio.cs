/*
 * Stands in for the audio service where a test cares which music was asked for. PlayMusic and
 * StopMusic write a line to Told and keep CurrentMusic up to date; the calls for effects, pausing
 * and muting do nothing.
 */
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Gameplay.Tests.Services.Audio;

/// <summary>Records the requested music.</summary>
public sealed class TestAudio : IAudioService
{
    /// <summary>
    /// The interface demands this event, but it is never raised, so the empty accessors drop the
    /// handlers.
    /// </summary>
    public event Action<bool>? SfxEnabledChanged { add { } remove { } }
    public event Action<bool>? MusicEnabledChanged;

    public List<string> Told { get; } = [];

    public bool SfxEnabled { get; set; } = true;

    /// <summary>
    /// Tells its listeners on each assignment, even of the same value. The initial true goes
    /// straight to the backing field and raises nothing.
    /// </summary>
    public bool MusicEnabled
    {
        get;
        set
        {
            field = value;
            MusicEnabledChanged?.Invoke(value);
        }
    } = true;

    public bool IsApplicationPaused => false;

    public bool IsExternalMuted => false;

    public ESound CurrentMusic { get; private set; }

    public void PlayMusic(ESound music, bool restart, float fadeDuration)
    {
        // With music off the request is still recorded, but CurrentMusic stays as it was.
        if (MusicEnabled) CurrentMusic = music;
        Told.Add($"{music}{(restart ? " again" : "")} {fadeDuration}");
    }

    public void StopMusic(float fadeDuration)
    {
        CurrentMusic = ESound.None;
        Told.Add($"stop {fadeDuration}");
    }

    public bool HasSfx(ESound sound, bool canUseVariant = true) => true;

    public void Init()
    {
    }

    public void Shutdown()
    {
    }

    public void PlaySfx(ESound sound, SoundPlayOptions? options = null)
    {
    }

    public void StopSfx(ESound sound)
    {
    }

    public void StopGroup(ESoundGroup soundGroup)
    {
    }

    public void StopAllSfx()
    {
    }

    public void PauseMusic()
    {
    }

    public void ResumeMusic()
    {
    }

    public void StopMusicImmediate()
    {
    }

    public void SetApplicationPaused(bool isPaused)
    {
    }

    public void SetExternalMute(bool isMuted)
    {
    }
}
