namespace Tindervale.Engine.Motion;

/// <summary>A value that goes from key to key. Before the first and after the last key it stands still.</summary>
public sealed class Curve
{
    private readonly (float At, float Value)[] _keys;
    private readonly Ease _ease;

    /// <summary>The keys' places, usually 0 to 1, must rise; the ease shapes the way from each to the next.</summary>
    public Curve(Ease ease, params ReadOnlySpan<(float At, float Value)> keys)
    {
        if (keys.IsEmpty) throw new ArgumentException("A curve needs a key.", nameof(keys));
        for (var i = 1; i < keys.Length; i++)
        {
            if (keys[i].At < keys[i - 1].At) throw new ArgumentException("The keys of a curve must rise.", nameof(keys));
        }

        _ease = ease;
        _keys = keys.ToArray();
    }

    public Curve(params ReadOnlySpan<(float At, float Value)> keys) : this(Ease.InOutSine, keys)
    {
    }

    public static implicit operator Curve(float value) => new((0f, value));

    public float At(float place)
    {
        var keys = _keys;
        if (place <= keys[0].At) return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            if (place >= keys[i].At) continue;
            var (start, from) = keys[i - 1];
            var share = _ease.At((place - start) / (keys[i].At - start));
            return from + (keys[i].Value - from) * share;
        }

        return keys[^1].Value;
    }
}
