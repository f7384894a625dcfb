using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Engine.Motion;

/// <summary>Something an animation calls at a moment of its clip.</summary>
public readonly record struct ClipEvent(float Seconds, Action Raise);

/// <summary>
/// One movement of an <see cref="Animator"/>: tracks that say what things look like at each share (0 to 1) of its time,
/// and events. Properties moved by a named track go back to their first value in states that do not move them, and can be
/// faded between; a free <see cref="Track"/> may do anything, and is left as it stands.
/// </summary>
public sealed class Clip
{
    private readonly List<Track> _tracks = [];
    private readonly List<ClipEvent> _events = [];

    /// <summary>A clip of 0 seconds is a still pose.</summary>
    public Clip(float seconds, bool loop = false)
    {
        Seconds = MathF.Max(seconds, 0f);
        IsLooping = loop && Seconds > 0f;
    }

    public float Seconds { get; }

    public bool IsLooping { get; }

    /// <summary>In order of time.</summary>
    public IReadOnlyList<ClipEvent> Events => _events;

    internal List<Track> Tracks => _tracks;

    public Clip Track(Action<float> pose)
    {
        _tracks.Add(new FreeTrack(pose));
        return this;
    }

    /// <summary>Moves away from the place where the template put it.</summary>
    public Clip Shift(Transform what, Func<float, Vector2> offset) =>
        Add(new ShiftTrack(what, offset));

    /// <summary>Degrees, counter-clockwise.</summary>
    public Clip Turn(Transform what, Func<float, float> degrees) =>
        Add(new PropertyTrack<Transform, float>(what, degrees, static t => t.LocalRotation, static (t, v) => t.LocalRotation = v, Numbers.LerpUnclamped));

    public Clip Scale(Transform what, Func<float, Vector2> scale) =>
        Add(new PropertyTrack<Transform, Vector2>(what, scale, static t => t.LocalScale, static (t, v) => t.LocalScale = v, Vector2.Lerp));

    public Clip Scale(Transform what, Func<float, float> scale) => Scale(what, t => new Vector2(scale(t)));

    public Clip Fade(CanvasGroup what, Func<float, float> alpha) =>
        Add(new PropertyTrack<CanvasGroup, float>(what, alpha, static g => g.Alpha, static (g, v) => g.Alpha = v, Numbers.LerpUnclamped));

    public Clip Tint(Graphic what, Func<float, Color> color) =>
        Add(new PropertyTrack<Graphic, Color>(what, color, static g => g.Color, static (g, v) => g.Color = v, Color.Lerp));

    public Clip Tint(SpriteRenderer what, Func<float, Color> color) =>
        Add(new PropertyTrack<SpriteRenderer, Color>(what, color, static g => g.Color, static (g, v) => g.Color = v, Color.Lerp));

    /// <summary>Switches an object on and off.</summary>
    public Clip Show(SceneObject what, Func<float, bool> isOn) =>
        Add(new PropertyTrack<SceneObject, bool>(what, isOn, static o => o.ActiveSelf, static (o, v) => o.SetActive(v), static (_, v, _) => v));

    public Clip Shift(Transform what, Curve x, Curve y) => Shift(what, t => new Vector2(x.At(t), y.At(t)));

    public Clip Turn(Transform what, Curve degrees) => Turn(what, degrees.At);

    public Clip Scale(Transform what, Curve scale) => Scale(what, scale.At);

    public Clip Fade(CanvasGroup what, Curve alpha) => Fade(what, alpha.At);

    /// <summary>Calls something when the clip passes that moment, at most its length.</summary>
    public Clip Event(float atSeconds, Action raise)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(atSeconds);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(atSeconds, Seconds);
        var index = _events.Count;
        while (index > 0 && _events[index - 1].Seconds > atSeconds) index--;
        _events.Insert(index, new ClipEvent(atSeconds, raise));
        return this;
    }

    private Clip Add(Track track)
    {
        _tracks.Add(track);
        return this;
    }
}
