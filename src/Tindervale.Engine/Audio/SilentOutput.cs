using Tindervale.Engine.Core;

namespace Tindervale.Engine.Audio;

/// <summary>Plays nothing, but takes as long for it as a real output: whoever waits for the end of a sound sees it come.</summary>
public sealed class SilentOutput : IAudioOutput
{
    public bool Paused { get; set; }

    public IAudioVoice Start(AudioData data, bool loops, float pitch, float gain) => new Voice(this, data.Seconds, loops);

    private sealed class Voice(SilentOutput output, float seconds, bool loops) : IAudioVoice
    {
        private float _played;

        public bool IsPlaying => loops || _played < seconds;

        public bool Paused { get; set; }

        public void Update(float pitch, float gain)
        {
            if (!Paused && !output.Paused) _played += Time.UnscaledDelta * pitch;
        }

        public void Stop() => _played = seconds;
    }
}
