namespace Tindervale.Engine.Audio;

/// <summary>Where sounds go.</summary>
public interface IAudioOutput
{
    /// <summary>Pauses all voices.</summary>
    bool Paused { get; set; }

    /// <summary>Starts a sound; the caller ends it with <see cref="IAudioVoice.Stop"/>, also after it has run out.</summary>
    IAudioVoice Start(AudioData data, bool loops, float pitch, float gain);
}

/// <summary>A sound under way.</summary>
public interface IAudioVoice
{
    /// <summary>False once the sound has come to its end.</summary>
    bool IsPlaying { get; }

    bool Paused { get; set; }

    /// <summary>Called in every frame, with the speed and the loudness that hold from now on.</summary>
    void Update(float pitch, float gain);

    /// <summary>Stops and releases the voice; it must not be used afterwards.</summary>
    void Stop();
}
