namespace Tindervale.Sounds.Instruments;

/// <summary>One note of a line. Times are in seconds once a tempo has been laid under them, in steps before that.</summary>
public readonly record struct Note(double Start, double Length, double Hz, double Strength = 0.8, bool Slurred = false)
{
    /// <summary>The pitch of a written note such as C4, F#5 or Bb3; A4 is 440 Hz.</summary>
    public static double Pitch(ReadOnlySpan<char> name)
    {
        var half = name[0] switch
        {
            'C' => -9, 'D' => -7, 'E' => -5, 'F' => -4, 'G' => -2, 'A' => 0, 'B' => 2,
            _ => throw new FormatException($"'{name}' is no note."),
        };
        var octave = 1;
        if (name[1] == '#')
            half++;
        else if (name[1] == 'b')
            half--;
        else
            octave = 0;
        return 440 * Math.Pow(2, half / 12.0 + int.Parse(name[(1 + octave)..]) - 4);
    }
}
