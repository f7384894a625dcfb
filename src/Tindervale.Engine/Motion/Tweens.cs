using Tindervale.Engine.Core;

namespace Tindervale.Engine.Motion;

/// <summary>Moves all tweens on, in the order in which they started.</summary>
internal static class Tweens
{
    private static readonly List<Tween> s_running = [];

    public static void Add(Tween tween) => s_running.Add(tween);

    public static void Step()
    {
        var count = s_running.Count;
        var kept = 0;
        for (var i = 0; i < s_running.Count; i++)
        {
            var tween = s_running[i];

            // What starts in this phase shows its first value at once. Without a length it waits for the next frame, so
            // that a tween which starts itself again cannot hold up this one.
            if ((i >= count && tween.Length <= 0f) || Step(tween)) s_running[kept++] = tween;
        }

        s_running.RemoveRange(kept, s_running.Count - kept);
    }

    public static void KillAll(object target)
    {
        for (var i = 0; i < s_running.Count; i++)
        {
            if (ReferenceEquals(s_running[i].Aim, target)) s_running[i].Kill();
        }
    }

    /// <summary>Ends the tweens whose linked object was destroyed.</summary>
    public static void KillOrphans()
    {
        for (var i = 0; i < s_running.Count; i++)
        {
            if (s_running[i].LinkedTo is { IsDestroyed: true }) s_running[i].Kill();
        }
    }

    public static void Reset() => s_running.Clear();

    private static bool Step(Tween tween)
    {
        try
        {
            return tween.Step();
        }
        catch (Exception e)
        {
            Log.Exception(e, tween.LinkedTo ?? tween.Aim);
            return false;
        }
    }
}
