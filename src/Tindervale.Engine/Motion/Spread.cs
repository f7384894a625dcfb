using Tindervale.Engine.Core;

namespace Tindervale.Engine.Motion;

/// <summary>A value, or two between which each one is drawn by lot.</summary>
public readonly record struct Spread(float Low, float High)
{
    public static implicit operator Spread(float value) => new(value, value);

    public static implicit operator Spread((float Low, float High) values) => new(values.Low, values.High);

    internal float Pick() => Low == High ? Low : EngineRandom.Range(Low, High);
}
