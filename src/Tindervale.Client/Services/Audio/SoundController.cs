using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Audio;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>
/// All that is heard comes from here: effects, and one track of music. It is silent until <see cref="Init"/>, and while the
/// game is in the background.
/// </summary>
public sealed class SoundController(SoundsConfig? soundsConfig, ApplicationSettingsData applicationSettingsData)
    : IAudioService, IDisposable
{
    private AudioSourcePool? _audioSourcePool;
    private SfxPlayer? _sfxPlayer;
    private MusicPlayer? _musicPlayer;
    private SoundRuntimeHost? _runtimeHost;

    private bool _sfxEnabled = true;
    private bool _musicEnabled = true;

    public event Action<bool>? SfxEnabledChanged;
    public event Action<bool>? MusicEnabledChanged;

    public bool SfxEnabled
    {
        get => _sfxEnabled;
        set
        {
            if (_sfxEnabled == value) return;
            _sfxEnabled = value;
            applicationSettingsData.SfxEnabled = value;
            ApplyAudioState();
            SfxEnabledChanged?.Invoke(value);
        }
    }

    public bool MusicEnabled
    {
        get => _musicEnabled;
        set
        {
            if (_musicEnabled == value) return;
            _musicEnabled = value;
            applicationSettingsData.MusicEnabled = value;
            ApplyAudioState();
            MusicEnabledChanged?.Invoke(value);
        }
    }

    public bool IsApplicationPaused { get; private set; }

    public bool IsExternalMuted { get; private set; }

    public ESound CurrentMusic => _musicPlayer?.CurrentMusic ?? ESound.None;

    [MemberNotNullWhen(true, nameof(_audioSourcePool), nameof(_sfxPlayer), nameof(_musicPlayer), nameof(_runtimeHost))]
    private bool IsInitialized => _runtimeHost is not null;

    private bool CanPlaySfx => _sfxEnabled && !IsApplicationPaused && !IsExternalMuted;

    private bool CanPlayMusic => _musicEnabled && !IsApplicationPaused && !IsExternalMuted;

    public void Init()
    {
        if (IsInitialized) return;
        if (soundsConfig is null) throw new InvalidOperationException("SoundController requires SoundsConfig.");
        if (soundsConfig.BaseAudioSource is null) throw new InvalidOperationException("SoundsConfig.BaseAudioSource is not assigned.");

        var root = new SceneObject("AudioRuntime");
        Scenes.Boot.Add(root);
        _runtimeHost = root.Add<SoundRuntimeHost>();
        _audioSourcePool = new AudioSourcePool(soundsConfig, root.Transform);
        _sfxPlayer = new SfxPlayer(soundsConfig, _audioSourcePool, () => CanPlaySfx);
        _musicPlayer = new MusicPlayer(soundsConfig, root.Transform, () => CanPlayMusic);
        _runtimeHost.ApplicationPauseChanged += SetApplicationPaused;
        _runtimeHost.ApplicationFocusChanged += HandleFocusChanged;
        _runtimeHost.Updated += _audioSourcePool.ReleaseFinished;
        _runtimeHost.Updated += _musicPlayer.Update;

        _audioSourcePool.Prewarm();
        if (soundsConfig.enableDebugLogs)
        {
            foreach (var fault in soundsConfig.ValidateConfig()) Log.Warning(fault, this);
        }

        _sfxEnabled = applicationSettingsData.SfxEnabled;
        _musicEnabled = applicationSettingsData.MusicEnabled;
        ApplyAudioState();
    }

    public void Shutdown() => Dispose();

    public void Dispose()
    {
        if (!IsInitialized) return;
        _sfxPlayer.CancelPending();
        _audioSourcePool.StopAllSfx();
        _musicPlayer.StopImmediate();
        Lifetime.Destroy(_runtimeHost.Object);
        _audioSourcePool = null;
        _sfxPlayer = null;
        _musicPlayer = null;
        _runtimeHost = null;
    }

    public bool HasSfx(ESound sound, bool canUseVariant = true) =>
        soundsConfig?.GetSoundItem(sound, canUseVariant) is { HasClip: true };

    public void PlaySfx(ESound sound, SoundPlayOptions? options = null) => _sfxPlayer?.Play(sound, options);

    public void StopSfx(ESound sound) => _audioSourcePool?.StopSfx(sound);

    public void StopGroup(ESoundGroup soundGroup) => _audioSourcePool?.StopGroup(soundGroup);

    public void StopAllSfx() => _audioSourcePool?.StopAllSfx();

    public void PlayMusic(ESound music, bool restart, float fadeDuration) => _musicPlayer?.Play(music, restart, fadeDuration);

    public void StopMusic(float fadeDuration) => _musicPlayer?.Stop(fadeDuration);

    public void PauseMusic() => _musicPlayer?.Pause();

    public void ResumeMusic() => _musicPlayer?.Resume();

    public void StopMusicImmediate() => _musicPlayer?.StopImmediate();

    public void SetApplicationPaused(bool isPaused)
    {
        if (IsApplicationPaused == isPaused) return;
        IsApplicationPaused = isPaused;
        ApplyAudioState();
    }

    public void SetExternalMute(bool isMuted)
    {
        if (IsExternalMuted == isMuted) return;
        IsExternalMuted = isMuted;
        ApplyAudioState();
    }

    private void HandleFocusChanged(bool hasFocus) => SetApplicationPaused(!hasFocus);

    private void ApplyAudioState()
    {
        if (!IsInitialized) return;
        MasterOutput.Volume = 1f;
        soundsConfig!.ApplyMixerVolumes(CanPlaySfx, CanPlayMusic);
        MasterOutput.Paused = IsApplicationPaused;
        if (!CanPlaySfx)
        {
            _sfxPlayer.CancelPending();
            _audioSourcePool.StopAllSfx();
        }

        _musicPlayer.ApplyEnabledState();
    }
}
