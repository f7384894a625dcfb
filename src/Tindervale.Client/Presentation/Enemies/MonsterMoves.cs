using System.Numerics;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>How a monster walks.</summary>
/// <param name="Seconds">For two steps.</param>
/// <param name="Stride">Degrees that the legs swing to each side.</param>
internal readonly record struct Gait(float Seconds, float Stride)
{
    public static Gait Usual => new(0.8f, 14f);
}

/// <summary>Builds the animation clips of a monster. Parts are found by name; those that its drawing lacks are skipped.</summary>
internal sealed class MonsterMoves(SceneObject figure, Transform body)
{
    private const float StepHeight = 0.03f;
    private const float CastSeconds = 1f;
    private const float ReleaseSeconds = 0.5f;

    /// <summary>How many times longer a step takes while the monster is slowed.</summary>
    private const float SlowedSeconds = 1.7f;

    public Clip Walk(Gait gait) => Step(gait.Seconds, gait.Stride);

    public Clip WalkSlowed(Gait gait) => Step(gait.Seconds * SlowedSeconds, gait.Stride * 0.8f);

    /// <summary>The clip of a monster that sleeps on its feet.</summary>
    public Clip Sleep()
    {
        var clip = new Clip(2f, loop: true);
        Swing(clip, "head", 9f, 2f);
        Swing(clip, "head-far", 9f, 2f, 0.3f);
        Swing(clip, "arm-near", 14f, 1f);
        Swing(clip, "arm-far", 14f, 1f);
        Show(clip, "eyes-shut");
        return clip.Scale(body, static t => Breathe(t, 0.02f));
    }

    /// <summary>The clip of a boss's cast: wind-up, release and return to rest.</summary>
    public Clip Cast(Action release)
    {
        var clip = new Clip(CastSeconds);
        var swing = new Curve(Ease.OutBack, (0f, 0f), (0.3f, -30f), (0.5f, 42f), (0.75f, 34f), (1f, 0f));
        Turn(clip, "arm-near", swing.At);
        Turn(clip, "arm-far", t => -0.7f * swing.At(t));
        Turn(clip, "head", t => 0.2f * swing.At(t));
        Turn(clip, "prop", t => 0.25f * swing.At(t));
        Turn(clip, "cape", t => -0.25f * swing.At(t));
        Turn(clip, "tail", t => 0.4f * swing.At(t));
        Shake(clip, "bells");
        var height = new Curve(Ease.OutBack, (0f, 1f), (0.3f, 0.88f), (0.5f, 1.06f), (0.8f, 0.97f), (1f, 1f));
        return clip.Scale(body, t => Squash(height.At(t))).Event(ReleaseSeconds, release);
    }

    /// <summary>A scale that gains in width what it loses in height.</summary>
    private static Vector2 Squash(float height) => new(2f - height, height);

    private static Vector2 Breathe(float t, float depth) => Squash(1f + depth * MathF.Sin(t * MathF.Tau));

    private Clip Step(float seconds, float stride)
    {
        var clip = new Clip(seconds, loop: true);
        Swing(clip, "leg-front", 0f, stride);
        Swing(clip, "leg-back", 0f, -stride);

        // A sleepwalker's arms lag behind, and so does all that hangs on him.
        Swing(clip, "arm-near", 0f, 7f, -0.18f);
        Swing(clip, "arm-far", 0f, 5f, -0.28f);
        Swing(clip, "head", 0f, 3f, 0.12f);
        Swing(clip, "head-far", 0f, 3f, 0.4f);
        Swing(clip, "cape", 0f, 5f, -0.25f);
        Swing(clip, "tail", 0f, 6f, -0.25f);
        Swing(clip, "prop", 0f, 2f, -0.1f);
        Roll(clip, "wheel-front");
        Roll(clip, "wheel-back");
        return clip
            .Shift(body, static t => new Vector2(0f, StepHeight * MathF.Abs(MathF.Sin(t * MathF.Tau))))
            .Scale(body, static t => Squash(1f - 0.035f * MathF.Max(MathF.Cos(t * 2f * MathF.Tau), 0f)));
    }

    private void Swing(Clip clip, string part, float middle, float swing, float lag = 0f) =>
        Turn(clip, part, t => middle + swing * MathF.Sin((t + lag) * MathF.Tau));

    private void Roll(Clip clip, string part) => Turn(clip, part, static t => -360f * t);

    private void Shake(Clip clip, string part) => Turn(clip, part, static t => 9f * (1f - t) * MathF.Sin(t * 12f * MathF.Tau));

    private void Turn(Clip clip, string part, Func<float, float> degrees)
    {
        if (figure.Descendant(part) is { } limb) clip.Turn(limb.Transform, degrees);
    }

    private void Show(Clip clip, string part)
    {
        if (figure.Descendant(part) is { } hidden) clip.Show(hidden, static _ => true);
    }
}
