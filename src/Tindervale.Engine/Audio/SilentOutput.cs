using Tindervale.Engine.Core;

namespace Tindervale.Engine.Audio;

/// <summary>Plays nothing, but takes as long as a real output, so that code waiting for a sound's end still works.</summary>
public sealed class SilentOutput : IAudioOutput
{
    private readonly Stack<Voice> _free = new();

    public bool Paused { get; set; }

    public IAudioVoice Start(AudioData data, bool loops, float pitch, float gain)
    {
        if (!_free.TryPop(out var voice)) voice = new Voice(this);
        voice.Paused = false;
        voice.SecondsLeft = loops ? float.PositiveInfinity : data.Seconds;
        return voice;
    }

    private sealed class Voice(SilentOutput output) : IAudioVoice
    {
        public float SecondsLeft { get; set; }

        public bool IsPlaying => SecondsLeft > 0f;

        public bool Paused { get; set; }

        public void Update(float pitch, float gain)
        {
            if (!Paused && !output.Paused) SecondsLeft -= Time.UnscaledDelta * pitch;
        }

        public void Stop() => output._free.Push(this);
    }
}
