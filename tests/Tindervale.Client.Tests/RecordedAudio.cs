/*
 * Answers the game's audio calls in tests. PlaySfx hands the sound to the callback given at
 * construction and drops the options, while the calls for music, stopping, pausing and muting do
 * nothing.
 */
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Tests;

/// <summary>Records the requested sounds.</summary>
public sealed class RecordedAudio(Action<ESound> play) : IAudioService
{
    public event Action<bool>? SfxEnabledChanged;
    public event Action<bool>? MusicEnabledChanged;

    public bool SfxEnabled
    {
        get;
        set => SfxEnabledChanged?.Invoke(field = value);
    } = true;

    public bool MusicEnabled
    {
        get;
        set => MusicEnabledChanged?.Invoke(field = value);
    } = true;

    /// <summary>
    /// Stays false whatever SetApplicationPaused is told, and IsExternalMuted likewise ignores
    /// SetExternalMute.
    /// </summary>
    public bool IsApplicationPaused => false;

    public bool IsExternalMuted => false;

    public ESound CurrentMusic => ESound.None;

    public void PlaySfx(ESound sound, SoundPlayOptions? options = null) => play(sound);

    /// <summary>
    /// True for whatever is asked, so that code which checks first still goes on to PlaySfx and its
    /// sound is recorded.
    /// </summary>
    public bool HasSfx(ESound sound, bool canUseVariant = true) => true;

    public void Init()
    {
    }

    public void Shutdown()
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

    public void PlayMusic(ESound music, bool restart, float fadeDuration)
    {
    }

    public void StopMusic(float fadeDuration)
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
