using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Instruments;

/// <summary>Four nylon strings over a small wooden box, tuned G C E A.</summary>
public static class Ukulele
{
    // Where the fingers stand on the four strings.
    private static readonly Dictionary<string, string> s_shapes = new()
    {
        ["F"] = "2010", ["Fm"] = "1013", ["F6"] = "2213", ["F#dim"] = "2323", ["G"] = "0232", ["Gm"] = "0231", ["Gm7"] = "0211", ["G7"] = "0212",
        ["Ab"] = "5343", ["A7"] = "0100", ["Am"] = "2000", ["Am7"] = "0000", ["Bb"] = "3211", ["Bbm"] = "3111", ["C"] = "0003", ["C7"] = "0001", ["Cm"] = "0333",
        ["D7"] = "2223", ["Dm"] = "2210", ["Dm7"] = "2213", ["Eb"] = "0331", ["E7"] = "1202",
    };

    private static readonly double[] s_open = [Note.Pitch("G4"), Note.Pitch("C4"), Note.Pitch("E4"), Note.Pitch("A4")];

    /// <summary>What the box makes of the strings: it cannot carry lows and sings along at a few pitches.</summary>
    public static Sound Body(Sound strings) =>
        strings.HighPass(170).Colour(345, 3.5, 6).Colour(610, 3, 5).Colour(1150, 2, 2).Colour(2600, 1.2, -3).LowPass(7500);

    /// <summary>
    /// One movement of the right hand: D or U across all strings, d or u across the upper ones only, x a stroke that is
    /// smothered at once, digits single strings (1 is the one nearest to the player's face).
    /// </summary>
    public static Sound Stroke(Dice dice, string chord, string hand, double strength, double held)
    {
        var sound = new Sound(0.02);
        if (hand == "x")
        {
            sound.Add(Soft.Pat(dice, 1900, 0.06), 0, -14);
            held = 0.03;
        }

        var strings = hand switch { "D" or "x" => "1234", "U" => "4321", "d" => "234", "u" => "432", _ => hand };
        var apart = hand is "u" or "U" ? 0.008 : 0.011;
        var time = 0.0;
        foreach (var digit in strings)
        {
            var index = digit - '1';
            var hz = s_open[index] * Math.Pow(2, (s_shapes[chord][index] - '0') / 12.0);
            sound.Add(PluckedString.Nylon.Pluck(dice, hz, strength, Math.Max(0.02, held - time)), time);
            time += dice.Vary(apart, 0.3);
        }

        // A string picked alone is picked harder than one of four.
        return strings.Length == 1 ? sound.Gain(4) : sound;
    }
}
