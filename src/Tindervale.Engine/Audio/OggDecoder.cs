using NVorbis;

namespace Tindervale.Engine.Audio;

/// <summary>Decodes music so that it can be played long before its end is reached.</summary>
internal static class OggDecoder
{
    /// <summary>Decoding is many times faster than playback, so this lead only grows.</summary>
    private const float LeadSeconds = 0.5f;

    private const int FramesAtOnce = 4096;

    /// <summary>
    /// Decodes the whole stream and closes it. <paramref name="playable"/> is called once, as soon as the beginning is
    /// decoded; the remaining samples are silence until they are filled in.
    /// </summary>
    public static void Decode(Stream stream, Action<AudioData> playable)
    {
        using var reader = new VorbisReader(stream, closeOnDispose: true);
        var samples = AudioData.NewSamples((int)reader.TotalSamples * reader.Channels);
        var lead = Math.Min((int)(LeadSeconds * reader.SampleRate) * reader.Channels, samples.Length);
        Fill(reader, samples.AsSpan(0, lead));
        playable(new AudioData(samples, reader.Channels, reader.SampleRate));
        Fill(reader, samples.AsSpan(lead));
    }

    private static void Fill(VorbisReader reader, Span<short> samples)
    {
        var part = new float[reader.Channels * FramesAtOnce];
        while (!samples.IsEmpty && reader.ReadSamples(part, 0, Math.Min(part.Length, samples.Length)) is var count and > 0)
        {
            for (var i = 0; i < count; i++) samples[i] = (short)(Math.Clamp(part[i], -1f, 1f) * short.MaxValue);
            samples = samples[count..];
        }
    }
}
