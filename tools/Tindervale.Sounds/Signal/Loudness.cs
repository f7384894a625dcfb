namespace Tindervale.Sounds.Signal;

/// <summary>Cuts finished effects to length and brings them to the level at which they stand beside each other.</summary>
public static class Loudness
{
    /// <summary>No peak is higher than this, in decibels.</summary>
    public const double Ceiling = -3;

    // The ear sums sound up over about a tenth of a second: a click and a chord are equally loud when their loudest tenths are.
    private const double Window = 0.1;

    // Below this, beside its peak, a sound counts as over.
    private const double Silence = -52;

    public static Sound Finish(Sound sound, double loudness)
    {
        var raw = Trim(sound.HighPass(35).Samples);
        var gain = loudness - Of(raw);
        Sound finished;
        double missing;
        var tries = 0;
        do
        {
            // Rounding the peaks costs some loudness, so the level is approached in a few steps.
            finished = new Sound([.. raw]).Gain(gain);
            RoundPeaks(finished.Samples);
            missing = loudness - Of(finished.Samples);
            gain += missing;
        }
        while (Math.Abs(missing) > 0.05 && ++tries < 20);

        Centre(finished.Samples);
        return finished;
    }

    /// <summary>The loudest tenth of a second, weighted as the ear does: less of the lows, more of what lies above 1,500 Hz.</summary>
    public static double Of(float[] samples)
    {
        var window = (int)(Window * Sound.Rate);
        var energy = Heard(samples);
        var most = 1e-12;
        for (var i = 1; i < energy.Length; i++)
            most = Math.Max(most, energy[i] - energy[Math.Max(0, i - window)]);
        return 10 * Math.Log10(most / window);
    }

    /// <summary>The mean loudness of music, weighted in the same way; rests do not count.</summary>
    public static double Mean(float[] samples)
    {
        var window = (int)(4 * Window * Sound.Rate);
        var energy = Heard(samples);
        var most = 0.0;
        for (var i = window; i < energy.Length; i += window)
            most = Math.Max(most, energy[i] - energy[i - window]);

        double sum = 0;
        var count = 0;
        for (var i = window; i < energy.Length; i += window)
        {
            var part = energy[i] - energy[i - window];
            if (part < most / 100)
                continue;
            sum += part;
            count++;
        }

        return 10 * Math.Log10(sum / count / window);
    }

    /// <summary>The energy up to each sample, as the ear counts it.</summary>
    private static double[] Heard(float[] samples)
    {
        var lows = Filter.At(70, 0.6);
        var highs = Filter.At(1500, 0.7);
        var energy = new double[samples.Length + 1];
        for (var i = 0; i < samples.Length; i++)
        {
            lows.Feed(samples[i]);
            highs.Feed(lows.High);
            var heard = lows.High + 0.58 * highs.High;
            energy[i + 1] = energy[i] + heard * heard;
        }

        return energy;
    }

    /// <summary>Bends whatever would pass the ceiling softly back under it.</summary>
    public static void RoundPeaks(float[] samples)
    {
        var ceiling = (float)Sound.Level(Ceiling);
        var knee = 0.7f * ceiling;
        var rest = ceiling - knee;
        for (var i = 0; i < samples.Length; i++)
        {
            var size = MathF.Abs(samples[i]);
            if (size > knee)
                samples[i] = MathF.CopySign(knee + rest * MathF.Tanh((size - knee) / rest), samples[i]);
        }
    }

    private static float[] Trim(float[] samples)
    {
        var peak = 0f;
        foreach (var sample in samples)
            peak = Math.Max(peak, Math.Abs(sample));
        var quiet = peak * (float)Sound.Level(Silence);
        var first = Array.FindIndex(samples, s => Math.Abs(s) > quiet);
        var last = Array.FindLastIndex(samples, s => Math.Abs(s) > quiet);
        if (first < 0)
            throw new InvalidOperationException("This sound is silent.");

        var result = samples[Math.Max(0, first - 8)..(last + 1)];
        Fade(result, 0.0005, 0.012);
        return result;
    }

    private static void Fade(float[] samples, double start, double end)
    {
        var first = Math.Min((int)(start * Sound.Rate), samples.Length / 4);
        var last = Math.Min((int)(end * Sound.Rate), samples.Length / 4);
        for (var i = 0; i < first; i++)
            samples[i] *= (float)i / first;
        for (var i = 0; i < last; i++)
            samples[^(i + 1)] *= (float)i / last;
    }

    /// <summary>Takes out what is left of a constant offset, without lifting the ends off zero.</summary>
    private static void Centre(float[] samples)
    {
        var offset = 0.0;
        foreach (var sample in samples)
            offset += sample;
        offset *= 2.0 / samples.Length;
        for (var i = 0; i < samples.Length; i++)
            samples[i] -= (float)(offset * (0.5 - 0.5 * Math.Cos(Math.Tau * i / (samples.Length - 1))));
    }
}
