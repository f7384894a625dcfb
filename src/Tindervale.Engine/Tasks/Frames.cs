using Tindervale.Engine.Core;

namespace Tindervale.Engine.Tasks;

/// <summary>
/// Waits that follow the frame loop. All of them resume in the update's continuations, in the order in which they began,
/// from the frame after the call on; only <see cref="EndOfFrame"/> has a place of its own. A cancelled wait ends at its
/// next turn with an <see cref="OperationCanceledException"/>. Await each once, where it begins.
/// </summary>
public static class Frames
{
    private static readonly List<FrameWait> s_updates = [];
    private static readonly List<FrameWait> s_frameEnds = [];

    public static ValueTask NextUpdate(CancellationToken cancellation = default) => Begin(s_updates, FrameWait.ForTurn(cancellation));

    /// <summary>The end of this frame, if it is still to come: sizes and positions are final then.</summary>
    public static ValueTask EndOfFrame(CancellationToken cancellation = default) => Begin(s_frameEnds, FrameWait.ForTurn(cancellation));

    /// <summary>Waits in the game's time, which stands still while the game is paused.</summary>
    public static ValueTask Delay(float seconds, CancellationToken cancellation = default) =>
        seconds <= 0f ? default : Begin(s_updates, FrameWait.ForScaledTime(seconds, cancellation));

    /// <summary>Waits in real time, whatever the game's speed; time in the background counts.</summary>
    public static ValueTask DelayReal(double seconds, CancellationToken cancellation = default) =>
        seconds <= 0 ? default : Begin(s_updates, FrameWait.ForRealTime(seconds, cancellation));

    /// <summary>Waits until the condition holds. It is checked once a frame, never within this call.</summary>
    public static ValueTask Until(Func<bool> test, CancellationToken cancellation = default) =>
        Begin(s_updates, FrameWait.ForCondition(test, cancellation));

    /// <summary>Calls <paramref name="step"/> again and again in real time. Calls missed in the background are not made up for.</summary>
    public static void Every(double seconds, bool firstAtOnce, Action step, CancellationToken cancellation)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(seconds);
        if (!cancellation.IsCancellationRequested) Repeat(seconds, firstAtOnce, step, cancellation).Forget();
    }

    internal static void ResumeDue()
    {
        var count = s_updates.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var wait = s_updates[i];
            if (wait.IsDue()) Resume(wait);
            else s_updates[kept++] = wait;
        }

        if (kept < count) s_updates.RemoveRange(kept, count - kept);
    }

    internal static void ResumeFrameEnds()
    {
        var count = s_frameEnds.Count;
        for (var i = 0; i < count; i++) Resume(s_frameEnds[i]);
        s_frameEnds.RemoveRange(0, count);
    }

    /// <summary>
    /// Lets cancelled tasks run to their end without frames going on, as when the game quits: what they still had to grant
    /// is granted. Tasks that go on to wait for something else are left where they stand.
    /// </summary>
    internal static void FinishCancelled()
    {
        // Each round may end waits that others wait for; a task that keeps waiting on a cancelled token must not hold up the end.
        const int MostRounds = 100;
        for (var round = 0; round < MostRounds; round++)
        {
            var hasWorked = MainThread.TryRunPosted();
            hasWorked |= ResumeCancelled(s_updates);
            hasWorked |= ResumeCancelled(s_frameEnds);
            if (!hasWorked) return;
        }
    }

    internal static void Reset()
    {
        s_updates.Clear();
        s_frameEnds.Clear();
    }

    private static ValueTask Begin(List<FrameWait> waits, FrameWait wait)
    {
        waits.Add(wait);
        return wait.AsTask();
    }

    private static bool ResumeCancelled(List<FrameWait> waits)
    {
        var count = waits.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var wait = waits[i];
            if (wait.IsCancelled) Resume(wait);
            else waits[kept++] = wait;
        }

        if (kept < count) waits.RemoveRange(kept, count - kept);
        return kept < count;
    }

    private static void Resume(FrameWait wait)
    {
        try
        {
            wait.Resume();
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    private static async Task Repeat(double seconds, bool firstAtOnce, Action step, CancellationToken cancellation)
    {
        if (firstAtOnce) Log.Guard(step);
        var next = Time.Real + seconds;
        while (!await DelayReal(next - Time.Real, cancellation).Quietly())
        {
            Log.Guard(step);
            next += seconds;
            if (next <= Time.Real) next = Time.Real + seconds;
        }
    }
}
