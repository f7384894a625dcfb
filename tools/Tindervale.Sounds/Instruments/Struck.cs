using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Instruments;

/// <summary>
/// Hard things that ring when struck. Each is a handful of tones, the body's own ways of swinging, that start
/// together and die at their own pace; what the ratios between them are tells wood from tin.
/// </summary>
public static class Struck
{
    private readonly record struct Mode(double Ratio, double Db, double Fall);

    private static readonly Mode[] s_block = [new(1, 0, 1), new(2.42, -7, 0.6), new(3.9, -12, 0.4), new(5.85, -18, 0.3)];
    private static readonly Mode[] s_box = [new(1, 0, 1), new(1.38, -4, 0.8), new(1.93, -5, 0.7), new(2.71, -9, 0.5), new(3.6, -13, 0.35)];
    private static readonly Mode[] s_coin = [new(1, -3, 1), new(1.49, 0, 0.9), new(2.27, -4, 0.6), new(2.63, -9, 0.5)];
    private static readonly Mode[] s_bell = [new(0.5, -14, 1.3), new(1, 0, 1), new(1.006, -6, 0.9), new(2.41, -6, 0.6), new(3.93, -11, 0.4), new(5.6, -17, 0.25)];
    private static readonly Mode[] s_glass = [new(1, 0, 1), new(2.32, -8, 0.7), new(4.25, -13, 0.4), new(6.63, -19, 0.25)];
    private static readonly Mode[] s_tine = [new(1, 0, 1), new(1.0006, -12, 1.2), new(2.0, -18, 0.6), new(3.01, -27, 0.4), new(6.27, -13, 0.28), new(11.2, -23, 0.1)];
    private static readonly Mode[] s_tin = [new(1, 0, 1), new(1.28, -2, 0.9), new(1.71, -3, 0.8), new(2.36, -4, 0.7), new(3.17, -6, 0.6), new(4.44, -9, 0.5)];

    private static readonly Mode[] s_skin = [new(1, 0, 1), new(1.59, -3, 0.8), new(2.14, -6, 0.7), new(2.3, -8, 0.6), new(2.92, -11, 0.5), new(3.6, -14, 0.4)];

    /// <summary>A dry piece of wood: a peg, a die, a button of a coat.</summary>
    public static Sound Block(Dice dice, double hz, double fall = 0.1) => Ring(dice, s_block, hz, fall, 0.03).Add(Contact(dice, 2800, 0.004), 0, -13);

    /// <summary>Something hollow made of wood: a crate, a lid, a drawer.</summary>
    public static Sound Box(Dice dice, double hz, double fall = 0.16) => Ring(dice, s_box, hz, fall, 0.06).Add(Contact(dice, 1400, 0.008), 0, -8);

    public static Sound Coin(Dice dice, double hz, double fall = 0.3) => Ring(dice, s_coin, hz, fall, 0.04).Add(Contact(dice, 6000, 0.002), 0, -16);

    public static Sound Bell(Dice dice, double hz, double fall = 1.2) => Ring(dice, s_bell, hz, fall, 0.01).Add(Contact(dice, 5000, 0.003), 0, -20);

    /// <summary>A jar, a drinking glass, an icicle.</summary>
    public static Sound Glass(Dice dice, double hz, double fall = 0.35) => Ring(dice, s_glass, hz, fall, 0.03);

    /// <summary>A pot, a bucket, a tin lid.</summary>
    public static Sound Tin(Dice dice, double hz, double fall = 0.25) => Ring(dice, s_tin, hz, fall, 0.08).Add(Contact(dice, 3500, 0.004), 0, -10);

    /// <summary>The stretched skin of a drum.</summary>
    public static Sound Skin(Dice dice, double hz, double fall) => Ring(dice, s_skin, hz, fall, 0.04);

    /// <summary>One tongue of a music box, with the tick of the pin that lifts it and the little case that it stands on.</summary>
    public static Sound MusicBox(Dice dice, double hz, double fall = 1.3) =>
        Ring(dice, s_tine, hz, fall * Math.Pow(880 / hz, 0.4), 0)
            .Add(Ring(dice, s_box, 710, 0.05, 0.05), 0, -22)
            .Add(Contact(dice, 5200, 0.0025), 0, -27);

    /// <summary>The touch itself: a very short, dull or bright, burst.</summary>
    public static Sound Contact(Dice dice, double hz, double fall) =>
        Sound.Noise(dice, 6 * fall, Curve.Strike(0.0004, 2 * fall)).LowPass(hz).HighPass(hz / 5);

    private static Sound Ring(Dice dice, Mode[] modes, double hz, double fall, double wildness)
    {
        var sound = new Sound(fall * 1.35 + 0.02);
        foreach (var (ratio, db, part) in modes)
        {
            // Where exactly the thing is hit changes how strongly each mode swings, never the lowest one's pitch.
            var pitch = ratio == 1 ? hz : hz * dice.Vary(ratio, wildness);
            if (pitch > 17000)
                continue;
            var level = Sound.Level(db + dice.Around(wildness * 30));
            var angle = Math.Tau * pitch / Sound.Rate;
            var loss = Math.Pow(10, -3 / (fall * part * Sound.Rate));
            var (turnSin, turnCos) = (Math.Sin(angle) * loss, Math.Cos(angle) * loss);
            double re = level, im = 0;
            for (var i = 0; i < sound.Samples.Length; i++)
            {
                sound.Samples[i] += (float)im;
                (re, im) = (re * turnCos - im * turnSin, re * turnSin + im * turnCos);
            }
        }

        return sound;
    }
}
