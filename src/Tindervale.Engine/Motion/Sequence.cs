namespace Tindervale.Engine.Motion;

/// <summary>
/// Tweens, waits and calls one after another or side by side. It starts by itself, unless it becomes part of another
/// sequence before; from then on only that one moves it.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<Part> _parts = [];

    private float _length;
    private float _lastStart;
    private float _played;

    private protected override float CycleLength => _length;

    /// <summary>Adds a tween that starts when everything before it is over.</summary>
    public Sequence Append(Tween tween) => Insert(_length, tween);

    /// <summary>Adds a tween that starts together with the tween or wait added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    /// <summary>Adds a tween that starts at a time since the sequence's start.</summary>
    public Sequence Insert(float at, Tween tween)
    {
        _lastStart = MathF.Max(at, 0f);
        Place(_lastStart, tween);
        return this;
    }

    public Sequence Wait(float seconds)
    {
        _lastStart = _length;
        _length += MathF.Max(seconds, 0f);
        return this;
    }

    public Sequence Call(Action action)
    {
        Place(_length, new CallTween(action));
        return this;
    }

    internal override void Rewind(bool isAfresh)
    {
        base.Rewind(isAfresh);
        _played = 0f;
        foreach (var part in _parts) part.Tween.Rewind(isAfresh);
    }

    private protected override void Repeat(bool isOnWayBack)
    {
        if (isOnWayBack) return;
        _played = 0f;
        foreach (var part in _parts) part.Tween.Rewind(isAfresh: false);
    }

    private protected override void Play(float time)
    {
        var from = _played;
        _played = time;
        for (var i = 0; i < _parts.Count && _parts[i].Start <= time; i++)
        {
            var part = _parts[i];
            part.Tween.Advance(time >= part.End ? float.PositiveInfinity : time - MathF.Max(from, part.Start));

            // A call may have killed the sequence or started it anew.
            if (!IsUnderWay) return;
        }
    }

    private protected override void Render(float time)
    {
        var begun = 0;
        while (begun < _parts.Count && _parts[begun].Start <= time) begun++;

        // Parts may move the same thing one after another: what has not begun goes back first, and the last that has wins.
        for (var i = _parts.Count - 1; i >= begun; i--) _parts[i].Tween.ShowAt(0f);
        for (var i = 0; i < begun; i++) _parts[i].Tween.ShowAt(time - _parts[i].Start);
    }

    private protected override void AbandonParts()
    {
        foreach (var part in _parts)
        {
            if (part.Tween.IsUnderWay) part.Tween.Abandon();
        }
    }

    private void Place(float start, Tween tween)
    {
        tween.JoinTo(this);
        var index = _parts.Count;
        while (index > 0 && _parts[index - 1].Start > start) index--;
        var end = start + tween.Length;
        _parts.Insert(index, new Part(start, end, tween));
        _length = MathF.Max(_length, end);
    }

    private readonly record struct Part(float Start, float End, Tween Tween);
}
