namespace Tindervale.Engine.Audio;

/// <summary>
/// Interleaved 16-bit samples, pinned so that an output can read them in place. An output must not copy them ahead of time: the
/// later samples of music are still being decoded when it starts.
/// </summary>
public sealed class AudioData(short[] samples, int channels, int rate)
{
    public short[] Samples { get; } = samples;

    public int Channels { get; } = channels;

    /// <summary>Samples a second for each channel.</summary>
    public int Rate { get; } = rate;

    public float Seconds => (float)Samples.Length / Channels / Rate;

    internal static short[] NewSamples(int count) => GC.AllocateArray<short>(count, pinned: true);
}
