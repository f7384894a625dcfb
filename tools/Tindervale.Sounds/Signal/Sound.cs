namespace Tindervale.Sounds.Signal;

/// <summary>
/// A stretch of mono sound. The calls that change it do so in place and return it, so that a recipe reads as a
/// chain. Levels are in decibels, times in seconds, pitches in Hertz.
/// </summary>
public sealed class Sound
{
    public const int Rate = 44100;

    // Moving filters are retuned this often, in samples.
    private const int Step = 16;

    public Sound(double seconds) => Samples = new float[Math.Max(1, (int)(seconds * Rate))];

    public Sound(float[] samples) => Samples = samples;

    public float[] Samples { get; private set; }

    public double Seconds => (double)Samples.Length / Rate;

    public static double Level(double db) => Math.Pow(10, db / 20);

    /// <summary>Hiss with the given loudness over time.</summary>
    public static Sound Noise(Dice dice, double seconds, Curve loudness)
    {
        var sound = new Sound(seconds);
        for (var i = 0; i < sound.Samples.Length; i++)
            sound.Samples[i] = (float)dice.Around(1);
        return sound.Shape(loudness);
    }

    /// <summary>A sine; <paramref name="bite"/> bends it with itself, which adds overtones.</summary>
    public static Sound Tone(double seconds, Curve hz, Curve loudness, double bite = 0)
    {
        var sound = new Sound(seconds);
        double phase = 0, last = 0;
        for (var i = 0; i < sound.Samples.Length; i++)
        {
            last = Math.Sin(phase + bite * last);
            sound.Samples[i] = (float)last;
            phase += Math.Tau * hz.At((double)i / Rate) / Rate;
        }

        return sound.Shape(loudness);
    }

    /// <summary>Mixes another sound in, making room at the end where needed.</summary>
    public Sound Add(Sound other, double at = 0, double db = 0)
    {
        var start = (int)Math.Round(at * Rate);
        if (start + other.Samples.Length > Samples.Length)
        {
            var longer = Samples;
            Array.Resize(ref longer, start + other.Samples.Length);
            Samples = longer;
        }

        var level = (float)Level(db);
        for (var i = 0; i < other.Samples.Length; i++)
            Samples[start + i] += other.Samples[i] * level;
        return this;
    }

    public Sound Gain(double db)
    {
        var level = (float)Level(db);
        for (var i = 0; i < Samples.Length; i++)
            Samples[i] *= level;
        return this;
    }

    public Sound Shape(Curve loudness)
    {
        for (var i = 0; i < Samples.Length; i++)
            Samples[i] *= (float)loudness.At((double)i / Rate);
        return this;
    }

    public Sound LowPass(Curve hz, double q = 0.7) => Run(hz, q, static (in Filter f) => f.Low);

    public Sound HighPass(Curve hz, double q = 0.7) => Run(hz, q, static (in Filter f) => f.High);

    public Sound BandPass(Curve hz, double q) => Run(hz, q, static (in Filter f) => f.Band);

    /// <summary>Lifts or lowers the surroundings of a pitch.</summary>
    public Sound Colour(double hz, double q, double db)
    {
        var filter = Filter.At(hz, q);
        var more = Level(db) - 1;
        for (var i = 0; i < Samples.Length; i++)
        {
            filter.Feed(Samples[i]);
            Samples[i] += (float)(more * filter.Band);
        }

        return this;
    }

    /// <summary>Pushes the sound into soft saturation, as a tape does, and keeps quiet parts as loud as they were.</summary>
    public Sound Tape(double db)
    {
        var drive = (float)Level(db);
        for (var i = 0; i < Samples.Length; i++)
            Samples[i] = MathF.Tanh(Samples[i] * drive) / drive;
        return this;
    }

    /// <summary>Plays the sound faster (above 1) or slower, which moves its pitch too.</summary>
    public Sound Speed(double ratio)
    {
        var source = Samples;
        var result = new float[(int)(source.Length / ratio)];
        for (var i = 0; i < result.Length; i++)
        {
            var place = i * ratio;
            var index = (int)place;
            var part = (float)(place - index);
            var next = index + 1 < source.Length ? source[index + 1] : 0;
            result[i] = source[index] + (next - source[index]) * part;
        }

        Samples = result;
        return this;
    }

    /// <summary>Puts the sound into a small room that rings for the given time.</summary>
    public Sound Room(double seconds, double db)
    {
        var room = new Room(seconds, 0.35);
        var dry = Samples;
        var wet = new float[dry.Length + (int)(seconds * Rate)];
        var level = Level(db);
        for (var i = 0; i < wet.Length; i++)
        {
            var input = i < dry.Length ? dry[i] : 0;
            room.Feed(input);
            wet[i] = (float)(input + level * room.Left);
        }

        Samples = wet;
        return this;
    }

    private delegate double Output(in Filter filter);

    private Sound Run(Curve hz, double q, Output output)
    {
        var filter = new Filter();
        for (var i = 0; i < Samples.Length; i++)
        {
            if (i % Step == 0)
                filter.Tune(hz.At((double)i / Rate), q);
            filter.Feed(Samples[i]);
            Samples[i] = (float)output(in filter);
        }

        return this;
    }
}
