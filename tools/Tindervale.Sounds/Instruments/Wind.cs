using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Instruments;

/// <summary>
/// A player of a wind instrument. A whole line is one breath with its pitch and pressure changing, so slurred notes
/// grow out of each other. The tone is a sum of overtones; the louder it is, the more of them are heard.
/// </summary>
public sealed class Wind
{
    private const int Step = 32;

    /// <summary>A clarinet: a stopped pipe, hence hardly any even overtones in the low register.</summary>
    public static readonly Wind Clarinet = new()
    {
        LowHz = 200,
        Low = [0, -28, -5, -27, -9, -24, -13, -20, -17, -22, -22, -25, -27],
        HighHz = 800,
        High = [0, -17, -10, -19, -20, -26, -29, -34, -38],
        Attack = 0.035,
        Release = 0.07,
        Dark = 0.26,
        Breath = 0.012,
        Vibrato = 0.0028,
    };

    public static readonly Wind Tuba = new()
    {
        LowHz = 50,
        Low = [-7, -1, 0, -2, -4, -8, -11, -14, -18, -21, -25, -28, -32, -36],
        HighHz = 200,
        High = [0, -3, -8, -13, -18, -24, -30, -36],
        Attack = 0.045,
        Release = 0.08,
        Dark = 0.42,
        Breath = 0.008,
        Vibrato = 0.002,
    };

    /// <summary>Overtones in decibels at the low pitch; between the two pitches they blend.</summary>
    public required double[] Low { get; init; }

    public required double LowHz { get; init; }

    public required double[] High { get; init; }

    public required double HighHz { get; init; }

    public double Attack { get; init; }

    public double Release { get; init; }

    /// <summary>How quickly overtones fade when it is played softly.</summary>
    public double Dark { get; init; }

    public double Breath { get; init; }

    public double Vibrato { get; init; }

    public Sound Play(Dice dice, IReadOnlyList<Note> notes)
    {
        var sound = new Sound(notes[^1].Start + notes[^1].Length + 0.5);
        var weights = new double[Math.Max(Low.Length, High.Length)];
        var air = Filter.At(2600, 0.6);
        double phase = 0, pitch = notes[0].Hz, level = 0, wave = 0, drift = 0, turn = 0, loud = 0;
        var index = 0;
        for (var i = 0; i < sound.Samples.Length; i++)
        {
            if (i % Step == 0)
            {
                var t = (double)i / Sound.Rate;
                while (index < notes.Count - 1 && t >= notes[index + 1].Start)
                    index++;
                var note = notes[index];
                var age = t - note.Start;
                var sounding = age >= 0 && age < note.Length;

                // Slurred notes slide into each other; tongued ones start a hair flat.
                var scoop = note.Slurred || age < 0 ? 0 : -0.006 * Math.Exp(-age / 0.03);
                pitch += (note.Hz - pitch) * (level < 0.02 ? 1 : 0.09);
                drift += 0.004 * (dice.Around(0.02) - drift);
                wave += Math.Tau * 5.1 * Step / Sound.Rate;
                var sway = Math.Clamp((age - 0.28) / 0.4, 0, 1) * Math.Sin(wave);

                var target = sounding ? Pressure(note, age) : 0;
                var speed = target > level ? Attack : Release;
                level += (target - level) * (1 - Math.Exp(-3.0 * Step / Sound.Rate / speed));
                loud = level * (1 + 0.06 * sway);
                Weigh(weights, pitch, loud);
                phase %= Math.Tau;
                turn = Math.Tau * pitch * (1 + scoop + drift + Vibrato * sway) / Sound.Rate;
            }

            phase += turn;
            air.Feed(dice.Around(1));
            sound.Samples[i] = (float)(Sum(weights, phase) + air.Band * Breath * loud);
        }

        return sound;
    }

    /// <summary>The player's breath within a note: a small push, then a long one that sinks a little.</summary>
    private static double Pressure(Note note, double age)
    {
        var part = age / note.Length;
        var push = note.Slurred ? 1 - 0.25 * Math.Exp(-age / 0.025) : 1 + 0.12 * Math.Exp(-age / 0.06);
        var swell = note.Length > 0.5 ? 0.9 + 0.16 * Math.Sin(Math.PI * Math.Min(1, part * 1.1)) - 0.14 * part : 1 - 0.1 * part;
        return note.Strength * push * swell;
    }

    private void Weigh(double[] weights, double hz, double loud)
    {
        var part = Math.Clamp(Math.Log(hz / LowHz) / Math.Log(HighHz / LowHz), 0, 1);
        for (var h = 0; h < weights.Length; h++)
        {
            var low = h < Low.Length ? Low[h] : -60;
            var high = h < High.Length ? High[h] : -60;
            var db = low + (high - low) * part;
            weights[h] = hz * (h + 1) > 16000 ? 0 : loud * Sound.Level(db) * Math.Exp(-h * Dark * (1 - Math.Min(1, loud)));
        }
    }

    /// <summary>All overtones of one moment; each sine follows from the two before it.</summary>
    private static double Sum(double[] weights, double phase)
    {
        var (sin, cos) = Math.SinCos(phase);
        double before = 0, current = sin, sum = 0;
        foreach (var weight in weights)
        {
            sum += weight * current;
            (before, current) = (current, 2 * cos * current - before);
        }

        return sum;
    }
}
