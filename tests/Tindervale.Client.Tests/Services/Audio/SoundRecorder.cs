using Tindervale.Engine.Audio;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Tests.Services.Audio;

/// <summary>Takes the place of the loudspeakers: lists the clips that start, and can mix music and effects into two tracks.</summary>
internal sealed class SoundRecorder : IAudioOutput
{
    private const int Rate = 44100;
    private const int Channels = 2;

    private static readonly int s_samplesPerFrame = (int)MathF.Round(Rate * HeadlessHost.UsualFrame);

    private readonly Dictionary<AudioData, ESound> _sounds = [];

    private long _mixedFrame = -1;

    public SoundRecorder()
    {
        var clips = Enum.GetValues<ESound>().Where(sound => sound != ESound.None).ToDictionary(sound => sound, sound => AudioClip.Find($"{sound}")!);

        // Frames run faster here than music is decoded.
        Task.WaitAll(clips.Values.Select(clip => clip.LoadAsync()));
        foreach (var (sound, clip) in clips) _sounds[clip.Playable!] = sound;
        MasterOutput.Device = this;
    }

    public bool Paused { get; set; }

    /// <summary>Only the frames in which this is true are mixed.</summary>
    public Func<bool> MixesWhile { get; init; } = () => false;

    public List<StartedSound> Started { get; } = [];

    public List<float> Music { get; } = [];

    public List<float> Effects { get; } = [];

    /// <summary>How long was mixed.</summary>
    public double Seconds => (double)Music.Count / Channels / Rate;

    public IAudioVoice Start(AudioData data, bool loops, float pitch, float gain)
    {
        Started.Add(new StartedSound(_sounds[data], Time.Real, LoudestTenth(data) + 20 * Math.Log10(gain), MixesWhile()));
        return new Voice(this, data, loops);
    }

    /// <summary>The ear sums sound up over about a tenth of a second. In decibels.</summary>
    private static double LoudestTenth(AudioData data) =>
        data.Samples.Chunk(data.Rate / 10 * data.Channels).Max(tenth => 10 * Math.Log10(tenth.Average(sample => Math.Pow((double)sample / short.MaxValue, 2))));

    private void Mix(AudioData data, bool isMusic, double position, double step, float gain)
    {
        if (!MixesWhile()) return;
        if (_mixedFrame != Time.Frame)
        {
            _mixedFrame = Time.Frame;
            Music.AddRange(new float[s_samplesPerFrame * Channels]);
            Effects.AddRange(new float[s_samplesPerFrame * Channels]);
        }

        var track = isMusic ? Music : Effects;
        var length = data.Samples.Length / data.Channels;
        for (var at = track.Count - s_samplesPerFrame * Channels; at < track.Count && (isMusic || position < length); position += step)
        {
            var first = (int)position % length * data.Channels;
            for (var channel = 0; channel < Channels; channel++) track[at++] += gain * data.Samples[first + channel % data.Channels] / short.MaxValue;
        }
    }

    /// <param name="Decibels">How loud its loudest moment is heard.</param>
    /// <param name="IsMixed">Whether it began while the recorder was mixing.</param>
    internal readonly record struct StartedSound(ESound Sound, double Seconds, double Decibels, bool IsMixed);

    private sealed class Voice(SoundRecorder recorder, AudioData data, bool loops) : IAudioVoice
    {
        private double _position;

        public bool IsPlaying => loops || _position * data.Channels < data.Samples.Length;

        public bool Paused { get; set; }

        public void Update(float pitch, float gain)
        {
            if (Paused || recorder.Paused) return;
            var step = (double)pitch * data.Rate / Rate;
            recorder.Mix(data, isMusic: loops, _position, step, gain);
            _position += step * s_samplesPerFrame;
        }

        public void Stop()
        {
        }
    }
}
