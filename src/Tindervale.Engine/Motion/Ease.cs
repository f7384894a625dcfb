namespace Tindervale.Engine.Motion;

/// <summary>How a change is spread over its time.</summary>
public enum Ease
{
    /// <summary>The default ease.</summary>
    OutQuad,
    Linear,
    InQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InOutSine,
    OutCirc,

    /// <summary>Shoots past the end and comes back.</summary>
    OutBack,
    SmoothStep,
}

public static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <summary>The share of the change that is done after the share <paramref name="t"/> of the time; exactly 0 and 1 at the ends.</summary>
    public static float At(this Ease ease, float t)
    {
        if (t <= 0f) return 0f;
        if (t >= 1f) return 1f;
        var rest = 1f - t;
        return ease switch
        {
            Ease.Linear => t,
            Ease.InQuad => t * t,
            Ease.InCubic => t * t * t,
            Ease.OutCubic => 1f - rest * rest * rest,
            Ease.InOutCubic => t < 0.5f ? 4f * t * t * t : 1f - 4f * rest * rest * rest,
            Ease.InOutSine => (1f - MathF.Cos(MathF.PI * t)) * 0.5f,
            Ease.OutCirc => MathF.Sqrt(1f - rest * rest),
            Ease.OutBack => 1f - (Overshoot + 1f) * rest * rest * rest + Overshoot * rest * rest,
            Ease.SmoothStep => t * t * (3f - 2f * t),
            _ => 1f - rest * rest,
        };
    }
}
