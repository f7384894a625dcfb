using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Instruments;

/// <summary>Things that give way: cloth, pillows, feathers, water, air.</summary>
public static class Soft
{
    /// <summary>Something heavy wrapped in cloth comes down: a low bounce under a dull pat.</summary>
    public static Sound Thud(Dice dice, double hz, double fall = 0.16) =>
        Sound.Tone(fall * 1.4, Curve.Glides((0, hz * 2.1), (0.022, hz * 1.15), (fall, hz * 0.9)), Curve.Strike(0.002, fall), 0.4)
            .Add(Sound.Noise(dice, fall, Curve.Strike(0.001, fall * 0.5)).LowPass(hz * 5, 0.9).LowPass(hz * 9), 0, 1);

    /// <summary>A flat hand on linen.</summary>
    public static Sound Pat(Dice dice, double hz, double fall = 0.08) =>
        Sound.Noise(dice, fall * 1.5, Curve.Strike(0.0015, fall)).BandPass(hz, 0.9).LowPass(hz * 5).Gain(6);

    /// <summary>Cloth that slides over cloth: many tiny threads let go one after the other.</summary>
    public static Sound Rustle(Dice dice, double seconds, double hz, double grain = 260)
    {
        var sound = new Sound(seconds);
        double thread = 0;
        for (var i = 0; i < sound.Samples.Length; i++)
        {
            if (dice.Next() < grain / Sound.Rate)
                thread = dice.Between(0.3, 1);
            thread *= 0.994;
            sound.Samples[i] = (float)(dice.Around(1) * thread);
        }

        return sound.Shape(Curve.Swells((0, 0), (seconds * 0.3, 1), (seconds, 0))).BandPass(hz, 0.8).HighPass(hz * 0.4);
    }

    /// <summary>A pillow bursts: a breath of air and down that settles.</summary>
    public static Sound Puff(Dice dice, double seconds, double hz) =>
        Sound.Noise(dice, seconds, Curve.Strike(0.006, seconds * 0.8))
            .BandPass(Curve.Glides((0, hz * 2.2), (seconds * 0.3, hz), (seconds, hz * 0.6)), 0.7).LowPass(hz * 5);

    /// <summary>A drop into a full mug. The air under it is squeezed, so its note climbs.</summary>
    public static Sound Plop(Dice dice, double hz, double seconds = 0.07, double climb = 1.7)
    {
        var peak = dice.Between(0.003, 0.006);
        return Sound.Tone(seconds * 1.3, Curve.Glides((0, hz), (seconds, hz * climb)), Curve.Strike(peak, seconds), 0.15);
    }

    /// <summary>Something is swung or flies past; the air's place moves as the curve says.</summary>
    public static Sound Whoosh(Dice dice, Curve hz, Curve loudness, double seconds, double q = 1.6) =>
        Sound.Noise(dice, seconds, loudness).BandPass(hz, q).BandPass(hz, q * 0.5);

    /// <summary>A bed spring let go: it wobbles about its note, ever faster and flatter.</summary>
    public static Sound Boing(Dice dice, double hz, double seconds, double wobble = 14)
    {
        var sound = new Sound(seconds);
        double phase = 0, sway = dice.Next() * 0.5;
        for (var i = 0; i < sound.Samples.Length; i++)
        {
            var t = (double)i / Sound.Rate / seconds;
            sway += Math.Tau * wobble * (1 + 1.2 * t) / Sound.Rate;
            var pitch = hz * (1 + 0.35 * Math.Sin(sway) * (1 - t) * (1 - t)) * (1 + 0.25 * t);
            phase += Math.Tau * pitch / Sound.Rate;
            sound.Samples[i] = (float)(Math.Sin(phase) + 0.45 * Math.Sin(2.76 * phase) + 0.2 * Math.Sin(5.4 * phase));
        }

        return sound.Shape(Curve.Strike(0.002, seconds * 1.1));
    }
}
