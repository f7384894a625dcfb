using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Instruments;

/// <summary>Small things to drum on, and two to shake.</summary>
public static class Drum
{
    /// <summary>The palm in the middle of the skin: deep and round.</summary>
    public static Sound Dum(Dice dice, double hz = 92, double strength = 1) =>
        Sound.Tone(0.5, Curve.Glides((0, hz * 1.5), (0.03, hz * 1.04), (0.4, hz)), Curve.Strike(0.003, 0.42), 0.2)
            .Add(Struck.Skin(dice, hz * 1.9, 0.16), 0, -13)
            .Add(Soft.Pat(dice, 700 + 500 * strength, 0.05), 0, -10)
            .Gain(20 * Math.Log10(strength));

    /// <summary>A finger at the rim: bright and short.</summary>
    public static Sound Tek(Dice dice, double hz = 390, double strength = 1) =>
        Struck.Skin(dice, hz, 0.13)
            .Add(Soft.Pat(dice, 2200 + 1400 * strength, 0.04), 0, -5)
            .Add(Sound.Tone(0.08, Curve.Glides((0, 210), (0.05, 180)), Curve.Strike(0.002, 0.07)), 0, -9)
            .Gain(20 * Math.Log10(strength) - 4);

    /// <summary>The flat hand, left lying on the skin.</summary>
    public static Sound Slap(Dice dice, double strength = 1) =>
        Struck.Skin(dice, 520, 0.06).Add(Soft.Pat(dice, 1500, 0.09), 0, 0).Gain(20 * Math.Log10(strength) - 3);

    /// <summary>Dry peas in a tin.</summary>
    public static Sound Shaker(Dice dice, double strength = 1) =>
        Soft.Rustle(dice, 0.075, 6200, 2600).LowPass(9500).Gain(20 * Math.Log10(strength));

    /// <summary>Two wooden spoons.</summary>
    public static Sound Spoons(Dice dice, double hz = 1150, double strength = 1) => Struck.Block(dice, hz, 0.1).Gain(20 * Math.Log10(strength) - 4);
}
