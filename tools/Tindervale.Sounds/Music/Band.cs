using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Music;

/// <summary>
/// Players who read <see cref="Grid"/> music together. They share a tempo and a swing, and none of them is a machine:
/// each plays a few thousandths of a second early or late, a little louder or softer.
/// </summary>
/// <param name="swing">Length of the first of two eighths as a part of both: 0.5 is straight.</param>
public sealed class Band(string name, double beatsAMinute, int bars, double swing)
{
    private const double Looseness = 0.006;
    private const double MiddleHz = 440;

    private readonly Dictionary<string, Sound> _tracks = [];
    private readonly Dice _dice = new(name);

    public double Seconds { get; } = bars * Grid.StepsInBar * 30 / beatsAMinute;

    /// <summary>Everything an instrument has played so far, from the first bar on.</summary>
    public Sound Track(string instrument)
    {
        if (!_tracks.TryGetValue(instrument, out var track))
            _tracks[instrument] = track = new Sound(Seconds);
        return track;
    }

    public void Blow(string instrument, Wind wind, int bar, string line, double strength = 1)
    {
        var notes = new List<Note>();
        foreach (var sign in Grid.Read(line))
        {
            var start = Time(bar, sign.Start) + (sign.Slurred ? 0 : _dice.Around(Looseness));
            var end = Time(bar, sign.Start + sign.Length);
            if (sign.Slurred)
                notes[^1] = notes[^1] with { Length = start - notes[^1].Start };
            // A player leans into what lies higher.
            var hz = Note.Pitch(sign.Name);
            notes.Add(new Note(start, 0.93 * (end - start), hz, Force(sign, strength * Math.Pow(hz / MiddleHz, 0.12)), sign.Slurred));
        }

        Track(instrument).Add(wind.Play(_dice, notes));
    }

    public void Pluck(string instrument, PluckedString kind, int bar, string line, double strength = 1)
    {
        foreach (var sign in Grid.Read(line))
        {
            var start = Time(bar, sign.Start);
            var held = Time(bar, sign.Start + sign.Length) - start;
            Strike(instrument, kind.Pluck(_dice, Note.Pitch(sign.Name), Force(sign, strength), held), start);
        }
    }

    public void Chime(string instrument, int bar, string line, double strength = 1, double fall = 1.3)
    {
        foreach (var sign in Grid.Read(line))
        {
            var sound = new Sound(0.01);
            foreach (var note in sign.Name.Split('+'))
                sound.Add(Struck.MusicBox(_dice, Note.Pitch(note), fall));
            Strike(instrument, sound.Gain(20 * Math.Log10(Force(sign, strength))), Time(bar, sign.Start));
        }
    }

    /// <summary>Repeats a pattern for so many bars; each of its signs is handed to the drummer with its strength.</summary>
    public void Beat(string instrument, int bar, int bars, string pattern, Func<Dice, string, double, Sound> drummer, double strength = 1)
    {
        var signs = Grid.Read(pattern);
        var length = pattern.Count(letter => letter == '|') + 1;
        for (var i = 0; i < bars; i += length)
            foreach (var sign in signs)
                Strike(instrument, drummer(_dice, sign.Name, Force(sign, strength)), Time(bar + i, sign.Start));
    }

    /// <summary>Accompanies on the ukulele: chords bar by bar, two to a bar where written so, all in one pattern.</summary>
    public void Strum(string instrument, int bar, string chords, string pattern, double strength = 1)
    {
        var strokes = Grid.Read(pattern);
        foreach (var names in chords.Split('|', StringSplitOptions.TrimEntries))
        {
            var inBar = names.Split(' ');
            for (var i = 0; i < strokes.Count; i++)
            {
                var stroke = strokes[i];
                var chord = inBar[(int)(stroke.Start * inBar.Length / Grid.StepsInBar)];
                var next = i + 1 < strokes.Count ? strokes[i + 1].Start : Grid.StepsInBar + strokes[0].Start;
                var start = Time(bar, stroke.Start);
                Strike(instrument, Ukulele.Stroke(_dice, chord, stroke.Name, Force(stroke, strength), Time(bar, next) - start), start);
            }

            bar++;
        }
    }

    private void Strike(string instrument, Sound sound, double time) =>
        Track(instrument).Add(sound, Math.Max(0, time + _dice.Around(Looseness)));

    private double Force(Grid.Sign sign, double strength) => Math.Min(1, _dice.Vary(sign.Strength * strength, 0.07));

    private double Time(int bar, double step)
    {
        var pair = Math.Floor(step / 2);
        var part = step / 2 - pair;
        part = part < 0.5 ? part * 2 * swing : swing + (part - 0.5) * 2 * (1 - swing);
        return (bar * Grid.StepsInBar + 2 * (pair + part)) * 30 / beatsAMinute;
    }
}
