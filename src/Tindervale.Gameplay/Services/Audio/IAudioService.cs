namespace Tindervale.Gameplay.Services.Audio;

public enum ESoundGroup
{
    None = 0,
    Music = 1,
    MusicMenu = 2,
    MusicGame = 3,
    Ui = 4,
    BattleZombies = 5,
    BattlePlayer = 6,
    BattleHit = 7,
    MusicBoss = 8,
}

/// <summary>Plays sounds and music by id and holds the player's two switches.</summary>
public interface IAudioService
{
    event Action<bool>? SfxEnabledChanged;
    event Action<bool>? MusicEnabledChanged;

    bool SfxEnabled { get; set; }

    bool MusicEnabled { get; set; }

    bool IsApplicationPaused { get; }

    bool IsExternalMuted { get; }

    /// <summary>The track that plays or fades in, also while it is paused.</summary>
    ESound CurrentMusic { get; }

    void Init();

    void Shutdown();

    /// <summary>Whether the sound can be heard; asking with variants moves their rotation on.</summary>
    bool HasSfx(ESound sound, bool canUseVariant = true);

    void PlaySfx(ESound sound, SoundPlayOptions? options = null);

    void StopSfx(ESound sound);

    void StopGroup(ESoundGroup soundGroup);

    void StopAllSfx();

    void PlayMusic(ESound music, bool restart, float fadeDuration);

    void StopMusic(float fadeDuration);

    void PauseMusic();

    void ResumeMusic();

    void StopMusicImmediate();

    void SetApplicationPaused(bool isPaused);

    void SetExternalMute(bool isMuted);
}

/// <summary>Overrides of the sound catalogue's settings for one call.</summary>
public sealed class SoundPlayOptions
{
    public float? Volume { get; set; }

    /// <summary>Seconds before the sound starts, in place of the catalogue's delay.</summary>
    public float? Delay { get; set; }

    public bool CanUseVariant { get; set; } = true;

    /// <summary>Called when the sound ends by itself.</summary>
    public Action? OnComplete { get; set; }
}
