using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>Plays effects: at once, or after their delay in the game's time. Whatever may not be heard is left out silently.</summary>
internal sealed class SfxPlayer(SoundsConfig soundsConfig, AudioSourcePool audioSourcePool, Func<bool> canPlay)
{
    private readonly SoundLimiter _soundLimiter = new(soundsConfig, audioSourcePool);

    private CancellationTokenSource _pendingRequests = new();

    public void Play(ESound sound, SoundPlayOptions? options)
    {
        if (!canPlay() || soundsConfig.GetSoundItem(sound, options?.CanUseVariant ?? true) is not { HasClip: true } item) return;
        var delay = options?.Delay ?? item.delay;
        if (delay > 0f) PlayLaterAsync(delay, sound, item, options, _pendingRequests.Token).Forget(this);
        else Start(sound, item, options);
    }

    /// <summary>Drops the effects that still wait for their delay.</summary>
    public void CancelPending()
    {
        _pendingRequests.Cancel();
        _pendingRequests = new CancellationTokenSource();
    }

    private async Task PlayLaterAsync(
        float delay, ESound sound, SoundItemConfig item, SoundPlayOptions? options, CancellationToken cancellation)
    {
        await Frames.Delay(delay, cancellation);
        if (canPlay()) Start(sound, item, options);
    }

    private void Start(ESound sound, SoundItemConfig item, SoundPlayOptions? options)
    {
        if (!_soundLimiter.TryPrepareSlot(item, sound)) return;
        var voice = audioSourcePool.Acquire();
        voice.CommonSound = sound;
        voice.SoundGroup = item.soundGroup;
        voice.Callback = options?.OnComplete;
        var source = voice.AudioSource;
        source.Clip = item.audioClip;
        source.Bus = soundsConfig.GetAudioMixerGroup(item);
        source.Pitch = item.GetPitch();
        source.Volume = Numbers.Clamp01(options?.Volume ?? soundsConfig.GetSfxVolume(item));
        source.Play();
    }
}
