using Tindervale.Engine.Core;

namespace Tindervale.Engine.Motion;

/// <summary>
/// Fluent settings for a new tween. Inside a sequence a tween keeps its ease, delay, repetitions and callbacks; clock, link and
/// target are the sequence's.
/// </summary>
public static class TweenSettings
{
    public static T Ease<T>(this T tween, Ease ease) where T : Tween
    {
        if (tween is not EasedTween eased) throw new InvalidOperationException("A sequence has no ease; its tweens have theirs.");
        eased.EaseKind = ease;
        return tween;
    }

    /// <summary>Seconds before the tween begins; repetitions follow without a pause.</summary>
    public static T Delay<T>(this T tween, float seconds) where T : Tween
    {
        tween.SetDelay(seconds);
        return tween;
    }

    /// <summary>Follows the real time instead of the game's.</summary>
    public static T Unscaled<T>(this T tween, bool isUnscaled = true) where T : Tween
    {
        tween.IsUnscaled = isUnscaled;
        return tween;
    }

    /// <summary>Kills the tween when the object is destroyed. Deactivating the object does not stop it.</summary>
    public static T Link<T>(this T tween, EngineObject to) where T : Tween
    {
        tween.LinkedTo = to;
        return tween;
    }

    /// <summary>Sets the target for <see cref="Tween.KillAll"/>; by default it is the object that the tween moves.</summary>
    public static T Target<T>(this T tween, object target) where T : Tween
    {
        tween.Aim = target;
        return tween;
    }

    /// <summary>How often the tween plays, -1 for ever. With <paramref name="backAndForth"/> every second time runs backwards.</summary>
    public static T Loops<T>(this T tween, int times, bool backAndForth = false) where T : Tween
    {
        tween.Cycles = times < 0 ? -1 : Math.Max(times, 1);
        tween.IsBackAndForth = backAndForth;
        return tween;
    }

    /// <summary>Called when the tween begins, after its delay.</summary>
    public static T OnStart<T>(this T tween, Action call) where T : Tween
    {
        tween.Started += call;
        return tween;
    }

    /// <summary>Called when the tween ends by itself or by <see cref="Tween.Complete"/>.</summary>
    public static T OnComplete<T>(this T tween, Action call) where T : Tween
    {
        tween.Completed += call;
        return tween;
    }

    /// <summary>Called when the tween ends in any way, after <c>OnComplete</c>.</summary>
    public static T OnEnd<T>(this T tween, Action call) where T : Tween
    {
        tween.Ended += call;
        return tween;
    }
}
