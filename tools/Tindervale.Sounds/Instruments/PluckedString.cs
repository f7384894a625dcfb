using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Instruments;

/// <summary>
/// A string between two ends: a wave runs round a delay line and loses some of itself, the highs first, each time.
/// </summary>
public sealed class PluckedString
{
    private const double HighHz = 3000;

    public static readonly PluckedString Nylon = new() { Ring = 1.8, HighRing = 0.55, Place = 0.21, Finger = 4200 };
    public static readonly PluckedString Gut = new() { Ring = 1.6, HighRing = 0.13, Place = 0.17, Finger = 2000 };

    /// <summary>Seconds until the tone is gone, and the same for its highs.</summary>
    public double Ring { get; init; }

    public double HighRing { get; init; }

    /// <summary>Where the finger plucks, as a part of the string.</summary>
    public double Place { get; init; }

    /// <summary>Softness of the finger: no overtones above this pitch at full strength.</summary>
    public double Finger { get; init; }

    /// <param name="strength">0 to 1; soft plucks are duller, not only quieter.</param>
    /// <param name="held">Seconds until the string is damped.</param>
    public Sound Pluck(Dice dice, double hz, double strength = 0.8, double held = 10)
    {
        // The string swings towards the bridge and along it; both ways differ a little, which makes the tone live.
        var sound = Swing(dice, hz, strength, Ring, held);
        return sound.Add(Swing(dice, hz * 1.0009, strength, Ring * 1.5, held), 0, -7);
    }

    private Sound Swing(Dice dice, double hz, double strength, double ring, double held)
    {
        var turn = Math.Tau * hz / Sound.Rate;
        var loss = Math.Pow(10, -3 / (ring * hz));
        var dull = Dullness(Math.Pow(10, -3 / (HighRing * hz)) / loss);
        var period = Sound.Rate / hz - Math.Atan2(dull * Math.Sin(turn), 1 - dull * Math.Cos(turn)) / turn;
        var length = (int)(period - 0.3);
        var rest = period - length;
        var bend = (1 - rest) / (1 + rest);

        var line = Shape(dice, length, strength);
        var sound = new Sound(Math.Min(held + 0.12, ring * 0.9));
        double last = 0, lastIn = 0, lastOut = 0, damper = 1;
        for (int i = 0, at = 0; i < sound.Samples.Length; i++)
        {
            if (i > held * Sound.Rate)
                damper = 0.985;
            var value = line[at];
            sound.Samples[i] = value;
            last += (1 - dull) * (value - last);
            var input = last * loss * damper;
            lastOut = bend * (input - lastOut) + lastIn;
            lastIn = input;
            line[at] = (float)lastOut;
            if (++at == length)
                at = 0;
        }

        // The softer the finger, the longer the string takes to slip off it.
        var end = sound.Seconds;
        return sound.Shape(Curve.Lines((0, 0), (4 / Finger, strength), (end - 0.03, strength), (end, 0)));
    }

    /// <summary>The string as the finger leaves it: a kink at the place of the pluck, rounded by the finger's flesh.</summary>
    private float[] Shape(Dice dice, int length, double strength)
    {
        var line = new float[length];
        var kink = length * dice.Vary(Place, 0.12);
        for (var i = 0; i < length; i++)
            line[i] = (float)((i < kink ? 1 - Place : -Place) + dice.Around(0.16));

        var soft = Math.Exp(-Math.Tau * Finger * (0.35 + 0.65 * strength) / Sound.Rate);
        double last = 0, mean = 0;
        for (var i = 0; i < 3 * length; i++)
            line[i % length] = (float)(last = line[i % length] + soft * (last - line[i % length]));
        foreach (var value in line)
            mean += value / length;
        for (var i = 0; i < length; i++)
            line[i] -= (float)mean;
        return line;
    }

    /// <summary>The one-pole filter that leaves the wanted share of the highs.</summary>
    private static double Dullness(double share)
    {
        var cos = Math.Cos(Math.Tau * HighHz / Sound.Rate);
        double low = 0, high = 0.98;
        for (var i = 0; i < 40; i++)
        {
            var a = (low + high) / 2;
            if ((1 - a) / Math.Sqrt(1 - 2 * a * cos + a * a) > share)
                low = a;
            else
                high = a;
        }

        return low;
    }
}
