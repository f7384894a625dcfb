using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Instruments;

/// <summary>The places of a mouth's three strongest resonances, for a grown person.</summary>
public readonly record struct Vowel(double First, double Second, double Third)
{
    public static readonly Vowel Ah = new(760, 1180, 2500);
    public static readonly Vowel Oh = new(500, 840, 2400);
    public static readonly Vowel Oo = new(310, 760, 2250);
    public static readonly Vowel Eh = new(560, 1750, 2500);
    public static readonly Vowel Ee = new(290, 2200, 2950);
    public static readonly Vowel Uh = new(600, 1150, 2450);
    public static readonly Vowel Mm = new(240, 950, 2150);
}

/// <summary>
/// A voice: vocal folds that open and shut, breath that leaks between them, and a mouth that colours both.
/// </summary>
public sealed class Throat
{
    private const int Step = 32;

    private readonly (double Time, Vowel Vowel)[] _mouth;

    /// <param name="mouth">The vowels and when the mouth has reached them, as parts of the whole length.</param>
    public Throat(params (double, Vowel)[] mouth) => _mouth = mouth;

    /// <summary>Length of the throat: above 1 a giant, below 1 a child.</summary>
    public double Size { get; init; } = 1;

    /// <summary>How much air escapes beside the tone, 0 to 1.</summary>
    public double Breath { get; init; } = 0.12;

    /// <summary>How unevenly the folds swing, 0 to 1: a purr, then a growl.</summary>
    public double Growl { get; init; }

    /// <summary>Slow wavering of the pitch, as a share of it.</summary>
    public double Waver { get; init; } = 0.012;

    public Sound Sing(Dice dice, double seconds, Curve hz, Curve loudness)
    {
        var sound = new Sound(seconds);
        double phase = 0, flow = 0, pulse = 1, waver = dice.Next() * 6, hiss = 0, jitter = 0;
        var beat = 0;
        for (var i = 0; i < sound.Samples.Length; i++)
        {
            var t = (double)i / Sound.Rate;
            waver += Math.Tau * 5.3 / Sound.Rate;
            phase += hz.At(t) * (1 + Waver * Math.Sin(waver) + jitter) / Sound.Rate;
            if (phase >= 1)
            {
                phase -= 1;
                beat++;
                // Rough folds skip: every second or third swing comes late and weak.
                jitter = dice.Around(0.008 + 0.1 * Growl);
                pulse = 1 - Growl * (beat % 3 == 0 ? 0.75 : beat % 3 == 1 ? 0.1 : 0.4) * dice.Between(0.6, 1);
            }

            // The folds open slowly and snap shut; what sounds is the change of the flow.
            var open = phase < 0.42 ? 0.5 - 0.5 * Math.Cos(Math.PI * phase / 0.42) : phase < 0.55 ? Math.Cos(Math.PI / 2 * (phase - 0.42) / 0.13) : 0;
            var change = (open * pulse - flow) * 9;
            flow = open * pulse;
            hiss += 0.5 * (dice.Around(1) - hiss);
            sound.Samples[i] = (float)((1 - Breath) * change + Breath * hiss * (0.35 + open));
        }

        return Speak(sound.Shape(loudness));
    }

    /// <summary>A sleeper draws in air over a slack palate, which flaps.</summary>
    public Sound Snore(Dice dice, double seconds, double flaps, Curve loudness)
    {
        var sound = new Sound(seconds);
        double phase = 0, speed = flaps, strength = 1;
        for (var i = 0; i < sound.Samples.Length; i++)
        {
            phase += speed / Sound.Rate;
            if (phase >= 1)
            {
                phase -= 1;
                speed = dice.Vary(flaps, 0.16);
                strength = dice.Between(0.55, 1);
            }

            var flap = strength * Math.Exp(-7 * phase);
            sound.Samples[i] = (float)(dice.Around(1) * (0.08 + flap) + 0.5 * flap * Math.Sin(Math.Tau * 3 * phase));
        }

        return Speak(sound.Shape(loudness));
    }

    private Sound Speak(Sound sound)
    {
        Span<Resonance> mouth = [new(), new(), new(), new()];
        for (var i = 0; i < sound.Samples.Length; i++)
        {
            if (i % Step == 0)
            {
                var vowel = At((double)i / sound.Samples.Length);
                mouth[0].Tune(vowel.First / Size, 70);
                mouth[1].Tune(vowel.Second / Size, 100);
                mouth[2].Tune(vowel.Third / Size, 160);
                mouth[3].Tune(3600 / Size, 300);
            }

            double sample = sound.Samples[i];
            foreach (ref var resonance in mouth)
                sample = resonance.Feed(sample);
            sound.Samples[i] = (float)sample;
        }

        // Teeth and lips: without them every voice sounds as from under a blanket.
        return sound.Colour(2900 / Size, 0.7, 10);
    }

    private Vowel At(double part)
    {
        var i = 1;
        while (i < _mouth.Length - 1 && _mouth[i].Time < part)
            i++;
        if (_mouth.Length == 1)
            return _mouth[0].Vowel;
        var (from, a) = _mouth[i - 1];
        var (to, b) = _mouth[i];
        var t = Math.Clamp((part - from) / (to - from), 0, 1);
        t = t * t * (3 - 2 * t);
        return new Vowel(a.First + (b.First - a.First) * t, a.Second + (b.Second - a.Second) * t, a.Third + (b.Third - a.Third) * t);
    }

    /// <summary>One hollow of the mouth: lifts its own pitch and lets everything below pass as it is.</summary>
    private struct Resonance
    {
        private double _input;
        private double _back1;
        private double _back2;
        private double _last;
        private double _beforeLast;

        public void Tune(double hz, double width)
        {
            _back2 = -Math.Exp(-Math.Tau * width / Sound.Rate);
            _back1 = 2 * Math.Exp(-Math.PI * width / Sound.Rate) * Math.Cos(Math.Tau * hz / Sound.Rate);
            _input = 1 - _back1 - _back2;
        }

        public double Feed(double sample)
        {
            var output = _input * sample + _back1 * _last + _back2 * _beforeLast;
            (_last, _beforeLast) = (output, _last);
            return output;
        }
    }
}
