/*
 * Reads the sound files from the content folder beside the test binaries and measures their
 * samples. Effects are .wav files unpacked by ReadWave, music is .ogg decoded by NVorbis, and both
 * pass through AssertLevel. The cases come from the ESound enum, whose names are the file names,
 * so a new value without a file fails here.
 */
using System.Buffers.Binary;
using NVorbis;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Gameplay.Tests.Services.Audio;

/// <summary>Listens to every sound as the game finds it: there, audible, not clipped, and without a click at its ends.</summary>
public class SoundFileTests
{
    /// <summary>
    /// Bounds for the highest peak of a file, where 1 is full scale.
    /// </summary>
    private const float Clipped = 0.75f;
    private const float Silent = 0.15f;

    private static readonly string s_folder = Path.Combine(AppContext.BaseDirectory, "content", "sounds");

    private static readonly ESound[] s_music = [ESound.Menu_Music, ESound.Game_Music, ESound.Boss_Music];

    public static TheoryData<ESound> Effects => [.. Enum.GetValues<ESound>().Except(s_music).Where(sound => sound != ESound.None)];

    public static TheoryData<ESound> Music => [.. s_music];

    [Theory]
    [MemberData(nameof(Effects))]
    public void EffectIsSound(ESound sound)
    {
        var (samples, rate) = ReadWave(Path.Combine(s_folder, $"{sound}.wav"));

        // Samples divided by rate is the length in seconds only because ReadWave insists on a
        // single channel.
        Assert.InRange(samples.Length / (double)rate, 0.04, 2.5);
        AssertLevel(samples);
        Assert.InRange(Math.Abs(samples[0]), 0, 0.01f);
        Assert.InRange(Math.Abs(samples[^1]), 0, 0.01f);
    }

    [Theory]
    [MemberData(nameof(Music))]
    public void MusicLoopsWithoutASeam(ESound sound)
    {
        using var reader = new VorbisReader(Path.Combine(s_folder, $"{sound}.ogg"));
        // There is room for one frame more than the file claims, so a surplus would show in the
        // count instead of being cut off.
        var samples = new float[(reader.TotalSamples + 1) * reader.Channels];
        var count = 0;
        // A read may return less than was asked for, so it goes on until nothing more comes.
        for (int read; (read = reader.ReadSamples(samples, count, Math.Min(1 << 16, samples.Length - count))) > 0;)
            count += read;

        Assert.Equal(2, reader.Channels);
        Assert.Equal(reader.TotalSamples * reader.Channels, count);
        Assert.InRange(reader.TotalTime.TotalSeconds, 60, 90);
        AssertLevel(samples.AsSpan(0, count));
        for (var channel = 0; channel < 2; channel++)
        {
            // From the last sample to the first is no greater step than those around it.
            var around = 0f;
            // The channels are interleaved, so steps of two stay within one. The largest of the
            // first 200 steps sets the measure for the jump at the loop.
            for (var i = channel; i < 400; i += 2)
                around = Math.Max(around, Math.Abs(samples[i + 2] - samples[i]));
            Assert.InRange(Math.Abs(samples[channel] - samples[count - 2 + channel]), 0, around * 1.5f);
        }
    }

    private static void AssertLevel(ReadOnlySpan<float> samples)
    {
        var peak = 0f;
        var sum = 0.0;
        foreach (var sample in samples)
        {
            peak = Math.Max(peak, Math.Abs(sample));
            sum += sample;
        }

        // An empty file has a peak of 0 and fails here, before the division below.
        Assert.InRange(peak, Silent, Clipped);
        // The mean must be near zero: a constant offset would click wherever the sound starts or
        // stops.
        Assert.InRange(sum / samples.Length, -0.001, 0.001);
    }

    private static (float[] Samples, int Rate) ReadWave(string path)
    {
        var bytes = File.ReadAllBytes(path).AsSpan();
        // The fixed offsets used below hold only for the plain 44-byte header, so a file with
        // another chunk before its data is turned away.
        Assert.True(bytes[..4].SequenceEqual("RIFF"u8) && bytes[8..16].SequenceEqual("WAVEfmt "u8) && bytes[36..40].SequenceEqual("data"u8));
        Assert.Equal(1, BinaryPrimitives.ReadInt16LittleEndian(bytes[22..]));
        Assert.Equal(16, BinaryPrimitives.ReadInt16LittleEndian(bytes[34..]));

        var data = bytes[44..];
        // The data must reach exactly to the end of the file, with no chunk after it.
        Assert.Equal(data.Length, BinaryPrimitives.ReadInt32LittleEndian(bytes[40..]));
        // Two bytes make one sample, and dividing by 32768 maps it to the range from -1 to just
        // under 1: 16384 becomes 0.5.
        var samples = new float[data.Length / 2];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = BinaryPrimitives.ReadInt16LittleEndian(data[(2 * i)..]) / 32768f;
        return (samples, BinaryPrimitives.ReadInt32LittleEndian(bytes[24..]));
    }
}
