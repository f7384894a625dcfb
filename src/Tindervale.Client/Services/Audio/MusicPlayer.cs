using Tindervale.Engine.Audio;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>
/// Plays one track at a time and leads from one to the next. Fades run in real time, whatever the game's speed. A track that
/// is requested again while it fades out fades back in from where it is.
/// </summary>
internal sealed class MusicPlayer
{
    private readonly SoundsConfig _soundsConfig;
    private readonly Func<bool> _isMusicEnabled;

    private Track _current;
    private Track _previous;

    private double _fadeStartedAt;
    private float _fadeDuration;
    private bool _isFading;
    private bool _isPaused;

    public MusicPlayer(SoundsConfig soundsConfig, Transform parent, Func<bool> isMusicEnabled)
    {
        _soundsConfig = soundsConfig;
        _isMusicEnabled = isMusicEnabled;
        _current = Create("Music_Current");
        _previous = Create("Music_Next");

        Track Create(string name)
        {
            var source = Templates.Create(soundsConfig.BaseAudioSource!, parent);
            source.Object.Name = name;
            source.Loop = true;
            return new Track(source);
        }
    }

    /// <summary>The track that plays or fades in; none once a stop was requested.</summary>
    public ESound CurrentMusic { get; private set; }

    /// <summary>Fades a track in. A request made while music may not play is dropped, and must be made again.</summary>
    public void Play(ESound music, bool restart, float fadeDuration)
    {
        if (!_isMusicEnabled() || _soundsConfig.GetSoundItem(music, canUseVariant: false) is not { HasClip: true } item) return;
        if (CurrentMusic == music && !restart && _current.Source.IsPlaying) return;
        CurrentMusic = music;
        if (restart || !TryCallBack(music)) Begin(item);
        _current.FadeTo(Numbers.Clamp01(_soundsConfig.GetMusicVolume(item)));
        _previous.FadeTo(0f);
        StartFade(fadeDuration);
    }

    public void Stop(float fadeDuration)
    {
        CurrentMusic = ESound.None;
        _current.FadeTo(0f);
        _previous.FadeTo(0f);
        StartFade(fadeDuration);
    }

    public void StopImmediate() => Stop(0f);

    public void Pause()
    {
        _isPaused = true;
        _current.Source.Pause();
        _previous.Source.Pause();
    }

    public void Resume()
    {
        if (!_isMusicEnabled()) return;
        _isPaused = false;
        _current.Source.Unpause();
        _previous.Source.Unpause();
    }

    public void ApplyEnabledState()
    {
        if (!_isMusicEnabled()) Pause();
        else if (_isPaused) Resume();
    }

    public void Update()
    {
        if (!_isFading) return;
        var share = _fadeDuration > 0f ? Numbers.Clamp01((float)((Time.Real - _fadeStartedAt) / _fadeDuration)) : 1f;
        _isFading = share < 1f;
        _current.Apply(share);
        _previous.Apply(share);
    }

    /// <summary>Takes up a track that is still heard, as when the last boss falls right after it came.</summary>
    private bool TryCallBack(ESound music)
    {
        if (_previous.Music == music && _previous.Source.IsPlaying) (_current, _previous) = (_previous, _current);
        return _current.Music == music && _current.Source.IsPlaying;
    }

    private void Begin(SoundItemConfig item)
    {
        // In the middle of a fade the quieter of the two tracks makes room.
        if (_current.Source.Volume >= _previous.Source.Volume) (_current, _previous) = (_previous, _current);
        _current.Begin(item.soundId, item.audioClip, _soundsConfig.GetAudioMixerGroup(item));
    }

    private void StartFade(float fadeDuration)
    {
        _fadeStartedAt = Time.Real;
        _fadeDuration = fadeDuration;
        _isFading = true;
        Update();
    }

    private sealed class Track(AudioSource source)
    {
        private float _fromVolume;
        private float _toVolume;

        public AudioSource Source { get; } = source;

        public ESound Music { get; private set; }

        public void Begin(ESound music, AudioClip? clip, AudioBus? bus)
        {
            Music = music;
            Source.Clip = clip;
            Source.Bus = bus;
            Source.Volume = 0f;
            Source.Play();
        }

        public void FadeTo(float volume) => (_fromVolume, _toVolume) = (Source.Volume, volume);

        public void Apply(float share)
        {
            Source.Volume = Numbers.Lerp(_fromVolume, _toVolume, share);
            if (share < 1f || _toVolume > 0f) return;
            Source.Stop();
            Source.Clip = null;
            Music = ESound.None;
        }
    }
}
