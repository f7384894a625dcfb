using System.Runtime.CompilerServices;
using Tindervale.Engine.Core;

namespace Tindervale.Engine.Tasks;

public static class TaskExtensions
{
    /// <summary>Runs a task without awaiting it: exceptions are logged, cancellation is ignored.</summary>
    public static void Forget(this Task task, object? source = null)
    {
        if (!task.IsCompletedSuccessfully) Observe(new ValueTask(task), source);
    }

    public static void Forget(this ValueTask task, object? source = null)
    {
        if (task.IsCompletedSuccessfully) task.GetAwaiter().GetResult();
        else Observe(task, source);
    }

    /// <summary>Awaits without throwing on cancellation; the result is true if the task was cancelled.</summary>
    public static QuietWait Quietly(this ValueTask task) => new(task);

    public static QuietWait Quietly(this Task task) => new(new ValueTask(task));

    /// <summary>
    /// Awaits a task no longer than the token allows, and goes on in the update after its end. <c>Task.WaitAsync</c> would
    /// go by way of other threads and come back in any later frame.
    /// </summary>
    public static async Task UntilCancelled(this Task task, CancellationToken cancellation)
    {
        if (!task.IsCompleted) await Frames.Until(() => task.IsCompleted, cancellation);
        await task;
    }

    public static async Task<T> UntilCancelled<T>(this Task<T> task, CancellationToken cancellation)
    {
        await ((Task)task).UntilCancelled(cancellation);
        return task.Result;
    }

    // The one place where "async void" is right: nothing can escape from it.
    private static async void Observe(ValueTask task, object? source)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Log.Exception(e, source, "Unobserved task error");
        }
    }
}

/// <summary>What <see cref="TaskExtensions.Quietly(ValueTask)"/> hands to <c>await</c>.</summary>
public readonly struct QuietWait(ValueTask task)
{
    public Awaiter GetAwaiter() => new(task.GetAwaiter());

    public readonly struct Awaiter(ValueTaskAwaiter inner) : ICriticalNotifyCompletion
    {
        public bool IsCompleted => inner.IsCompleted;

        public bool GetResult()
        {
            try
            {
                inner.GetResult();
                return false;
            }
            catch (OperationCanceledException)
            {
                return true;
            }
        }

        public void OnCompleted(Action continuation) => inner.OnCompleted(continuation);

        public void UnsafeOnCompleted(Action continuation) => inner.UnsafeOnCompleted(continuation);
    }
}
