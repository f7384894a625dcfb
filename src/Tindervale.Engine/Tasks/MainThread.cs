using Tindervale.Engine.Core;

namespace Tindervale.Engine.Tasks;

/// <summary>
/// Brings everything that awaits back to the game's thread. What ends on this thread continues at once; results of other
/// threads, and completions that ask for it, wait for the continuations of the next update.
/// </summary>
internal sealed class MainThread : SynchronizationContext
{
    private static MainThread? s_current;

    private readonly Lock _gate = new();
    private readonly int _threadId = Environment.CurrentManagedThreadId;
    private readonly SynchronizationContext? _previous = Current;

    private List<(SendOrPostCallback Work, object? State)> _posted = [];
    private List<(SendOrPostCallback Work, object? State)> _running = [];

    /// <summary>Makes the calling thread the game's.</summary>
    public static void Take()
    {
        s_current = new MainThread();
        SetSynchronizationContext(s_current);
    }

    public static void Leave()
    {
        if (s_current is not { } context) return;
        if (Current == context) SetSynchronizationContext(context._previous);
        s_current = null;
    }

    public static void RunPosted() => TryRunPosted();

    /// <summary>Runs what was posted before this call; returns whether there was anything.</summary>
    public static bool TryRunPosted() => s_current?.Run() ?? false;

    public override SynchronizationContext CreateCopy() => this;

    public override void Post(SendOrPostCallback d, object? state)
    {
        lock (_gate) _posted.Add((d, state));
    }

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (Environment.CurrentManagedThreadId == _threadId)
        {
            d(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                d(state);
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
    }

    private bool Run()
    {
        lock (_gate)
        {
            if (_posted.Count == 0) return false;
            (_posted, _running) = (_running, _posted);
        }

        foreach (var (work, state) in _running)
        {
            try
            {
                work(state);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        _running.Clear();
        return true;
    }
}
