using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Audio;

/// <summary>Plays one clip at a time, and nothing until <see cref="Play"/> is called.</summary>
public sealed class AudioSource : Component
{
    private IAudioVoice? _voice;
    private bool _isWaiting;
    private bool _isPaused;

    public AudioClip? Clip { get; set; }

    public bool Loop { get; set; }

    /// <summary>The speed, which is heard as pitch; 1 is the clip's own.</summary>
    public float Pitch { get; set; } = 1f;

    /// <summary>0 to 1.</summary>
    public float Volume { get; set; } = 1f;

    public AudioBus? Bus { get; set; }

    /// <summary>True right after <see cref="Play"/>, until the end, a stop or a pause.</summary>
    public bool IsPlaying => !_isPaused && (_isWaiting || _voice is { IsPlaying: true });

    private float Gain => Math.Clamp(Volume, 0f, 1f) * (Bus ?? AudioBus.Master).Gain * MasterOutput.Volume;

    /// <summary>Plays the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip is not { } clip || !IsActiveAndEnabled) return;
        _isWaiting = true;
        MasterOutput.Add(this);
        _ = clip.LoadAsync();
        StartVoice();
    }

    public void Stop()
    {
        if (_voice is not null || _isWaiting) MasterOutput.Remove(this);
        _voice?.Stop();
        _voice = null;
        _isWaiting = _isPaused = false;
    }

    /// <summary>Pauses the clip.</summary>
    public void Pause() => SetPaused(true);

    public void Unpause() => SetPaused(false);

    protected override void OnDisable() => Stop();

    internal void LeaveOutput()
    {
        if (_voice is null) return;
        if (!Loop)
        {
            Stop();
            return;
        }

        _voice.Stop();
        _voice = null;
        _isWaiting = true;
    }

    internal void UpdateVoice()
    {
        if (_isWaiting) StartVoice();
        if (_voice is null) return;
        _voice.Update(MathF.Max(Pitch, 0.01f), Gain);
        if (!_voice.IsPlaying && !_isPaused) Stop();
    }

    /// <summary>Starts the voice once the clip is playable; music may still be loading.</summary>
    private void StartVoice()
    {
        if (Clip is not { } clip || clip.HasFailed)
        {
            Stop();
            return;
        }

        if (clip.Playable is not { } data) return;
        _isWaiting = false;
        _voice = MasterOutput.Device.Start(data, Loop, MathF.Max(Pitch, 0.01f), Gain);
        _voice.Paused = _isPaused;
    }

    private void SetPaused(bool isPaused)
    {
        if (_voice is null && !_isWaiting) return;
        _isPaused = isPaused;
        if (_voice is not null) _voice.Paused = isPaused;
    }
}
