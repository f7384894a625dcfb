using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Engine.Motion;

public abstract partial class Tween
{
    /// <summary>Hands a number on its way from one value to another to <paramref name="step"/>.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> step) => new ValueTween(from, to, seconds, step);

    /// <summary>Moves to a place in the world.</summary>
    public static Tween Move(Transform target, Vector3 to, float seconds) =>
        Of(target, to, seconds, static t => t.Position, static (t, v) => t.Position = v, Vector3.Lerp);

    public static Tween MoveLocal(Transform target, Vector3 to, float seconds) =>
        Of(target, to, seconds, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, Vector3.Lerp);

    public static Tween MoveAnchored(RectTransform target, Vector2 to, float seconds) =>
        Of(target, to, seconds, static t => t.AnchoredPosition, static (t, v) => t.AnchoredPosition = v, Vector2.Lerp);

    public static Tween Scale(Transform target, Vector2 to, float seconds) =>
        Of(target, to, seconds, static t => t.LocalScale, static (t, v) => t.LocalScale = v, Vector2.Lerp);

    public static Tween Scale(Transform target, float to, float seconds) => Scale(target, new Vector2(to), seconds);

    public static Tween Color(SpriteRenderer target, Color to, float seconds) =>
        Of(target, to, seconds, static t => t.Color, static (t, v) => t.Color = v, Drawing.Color.Lerp);

    public static Tween Alpha(CanvasGroup target, float to, float seconds) =>
        Of(target, to, seconds, static t => t.Alpha, static (t, v) => t.Alpha = v, Mix);

    public static Tween Alpha(Graphic target, float to, float seconds) =>
        Of(target, to, seconds, static t => t.Color.A, static (t, v) => t.Color = t.Color.WithAlpha(v), Mix);

    public static Tween Fill(Image target, float to, float seconds) =>
        Of(target, to, seconds, static t => t.FillAmount, static (t, v) => t.FillAmount = v, Mix);

    /// <summary>Swings the scale about its value, ever less, and ends exactly on it.</summary>
    /// <param name="strength">The first swing, if it were at its fullest at once.</param>
    /// <param name="vibrato">How many times it swings to and fro.</param>
    /// <param name="elasticity">How far it also gets smaller: 0 not at all, 1 as much as larger.</param>
    public static Tween Punch(Transform target, float strength, float seconds, float vibrato, float elasticity) =>
        new PunchTween(target, strength, seconds, vibrato, elasticity) { Aim = target, EaseKind = Ease.Linear };

    /// <summary>Kills all tweens of a target, but not the parts of sequences.</summary>
    public static void KillAll(object target) => Tweens.KillAll(target);

    private static Tween Of<TOwner, TValue>(
        TOwner target, TValue to, float seconds, Func<TOwner, TValue> get, Action<TOwner, TValue> set, Func<TValue, TValue, float, TValue> mix)
        where TOwner : Core.EngineObject =>
        new PropertyTween<TOwner, TValue>(target, to, seconds, get, set, mix) { Aim = target };

    // Exact at both ends.
    private static float Mix(float from, float to, float share) => from * (1f - share) + to * share;
}
