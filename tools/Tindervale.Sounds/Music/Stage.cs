using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Music;

/// <summary>
/// Where the players of a loop sit. The loop is a ring: what still sounds at its end is heard over its start, so it
/// has no seam.
/// </summary>
public sealed class Stage
{
    private readonly float[] _room;

    public Stage(double seconds)
    {
        var length = (int)Math.Round(seconds * Sound.Rate);
        Left = new float[length];
        Right = new float[length];
        _room = new float[length];
    }

    public float[] Left { get; }

    public float[] Right { get; }

    /// <param name="loudness">Mean loudness of the track while it plays, in decibels.</param>
    /// <param name="side">-1 is left, 1 is right.</param>
    /// <param name="far">How much the room adds, in decibels.</param>
    public void Seat(Sound track, double loudness, double side, double far)
    {
        var level = Sound.Level(loudness - Loudness.Mean(track.Samples));
        var angle = (side + 1) * Math.PI / 4;
        var left = (float)(level * Math.Cos(angle));
        var right = (float)(level * Math.Sin(angle));
        var room = (float)(level * Sound.Level(far));
        for (var i = 0; i < track.Samples.Length; i++)
        {
            var at = i % Left.Length;
            Left[at] += left * track.Samples[i];
            Right[at] += right * track.Samples[i];
            _room[at] += room * track.Samples[i];
        }
    }

    /// <summary>Adds the room and brings the whole to its final level.</summary>
    public void Finish(double loudness)
    {
        var room = new Room(1.1, 1);
        // The first round only fills the room, so that the loop starts with the echo of its own end.
        for (var i = 0; i < 2 * _room.Length; i++)
        {
            var at = i % _room.Length;
            room.Feed(_room[at]);
            if (i < _room.Length)
                continue;
            Left[at] += (float)room.Left;
            Right[at] += (float)room.Right;
        }

        var both = new float[Left.Length];
        for (var i = 0; i < both.Length; i++)
            both[i] = (Left[i] + Right[i]) * MathF.Sqrt(0.5f);
        var gain = loudness - Loudness.Mean(both);
        foreach (var side in new[] { Left, Right })
        {
            new Sound(side).Gain(gain);
            Loudness.RoundPeaks(side);
        }
    }
}
