using Tindervale.Engine.Core;

namespace Tindervale.Engine.Motion;

/// <summary>A fixed value, or a range from which each value is drawn at random.</summary>
public readonly record struct Spread(float Low, float High)
{
    public static implicit operator Spread(float value) => new(value, value);

    public static implicit operator Spread((float Low, float High) values) => new(values.Low, values.High);

    internal float Pick() => Low == High ? Low : EngineRandom.Range(Low, High);
}
