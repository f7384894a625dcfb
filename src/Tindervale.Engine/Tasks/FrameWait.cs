/*
 * Backs the ValueTask that a frame wait returns. A factory method rents an object from the pool,
 * the loop polls IsDue and then calls Resume, and the awaiting method collects the outcome through
 * GetResult, which puts the object back. The version ties each ValueTask to one such round, so a
 * stale one is refused.
 */
using System.Threading.Tasks.Sources;
using Tindervale.Engine.Core;

namespace Tindervale.Engine.Tasks;

/// <summary>
/// One wait on the frame loop. PERF: waits are pooled and resume the awaiting method directly, so that awaiting a frame
/// allocates nothing.
/// </summary>
internal sealed class FrameWait : IValueTaskSource
{
    private enum Kind : byte
    {
        Turn,
        ScaledTime,
        RealTime,
        Condition,
    }

    /// <summary>
    /// The stack has no lock, so renting and returning must stay on one thread.
    /// </summary>
    private static readonly Stack<FrameWait> s_pool = new();

    private Kind _kind;
    private int _startFrame;
    private float _secondsLeft;
    private double _dueTime;
    private Func<bool>? _condition;
    private CancellationToken _token;

    private short _version;
    private bool _isDone;
    private Exception? _error;
    private Action<object?>? _continuation;
    private object? _state;

    /// <summary>
    /// Nothing is registered with the token: cancelling resumes nobody until the loop looks here.
    /// </summary>
    public bool IsCancelled => _token.IsCancellationRequested;

    public static FrameWait ForTurn(CancellationToken token) => Rent(Kind.Turn, token);

    public static FrameWait ForScaledTime(float seconds, CancellationToken token)
    {
        var wait = Rent(Kind.ScaledTime, token);
        wait._secondsLeft = seconds;
        return wait;
    }

    public static FrameWait ForRealTime(double seconds, CancellationToken token)
    {
        var wait = Rent(Kind.RealTime, token);
        wait._dueTime = Time.Real + seconds;
        return wait;
    }

    public static FrameWait ForCondition(Func<bool> condition, CancellationToken token)
    {
        var wait = Rent(Kind.Condition, token);
        wait._condition = condition;
        return wait;
    }

    public ValueTask AsTask() => new(this, _version);

    /// <summary>Counts this frame and returns whether the wait is over. The frame in which it began does not count.</summary>
    public bool IsDue()
    {
        // Tested before the frame check, so a cancelled wait can end even in the frame in which it
        // began.
        if (IsCancelled) return true;
        if (_startFrame == Time.Frame) return false;
        switch (_kind)
        {
            case Kind.ScaledTime:
                // With 0.05 seconds and a Delta of 0.02, 0.03 and 0.01 are left after two frames,
                // and the third ends the wait.
                _secondsLeft -= Time.Delta;
                return _secondsLeft <= 0f;
            case Kind.RealTime:
                return Time.Real >= _dueTime;
            case Kind.Condition:
                return Test();
            default:
                return true;
        }
    }

    /// <summary>Resumes the awaiting method, within this call.</summary>
    public void Resume()
    {
        // Must be set before the continuation runs, since that calls GetResult, which throws while
        // the wait is not done.
        _isDone = true;
        if (IsCancelled) _error = new OperationCanceledException(_token);
        // The continuation may return this object to the pool and even rent it again, so no field
        // may be touched after this call.
        if (_continuation is { } continuation) continuation(_state);
    }

    ValueTaskSourceStatus IValueTaskSource.GetStatus(short token)
    {
        Check(token);
        return !_isDone ? ValueTaskSourceStatus.Pending
            : _error is null ? ValueTaskSourceStatus.Succeeded
            : _error is OperationCanceledException ? ValueTaskSourceStatus.Canceled
            : ValueTaskSourceStatus.Faulted;
    }

    void IValueTaskSource.OnCompleted(Action<object?> continuation, object? state, short token, ValueTaskSourceOnCompletedFlags flags)
    {
        Check(token);
        if (_continuation is not null) throw new InvalidOperationException("A wait can be awaited only once.");
        _state = state;
        _continuation = continuation;
        // Covers a wait that ended before anyone registered; Resume has already run and will not
        // call again.
        if (_isDone) continuation(state);
    }

    void IValueTaskSource.GetResult(short token)
    {
        Check(token);
        if (!_isDone) throw new InvalidOperationException("The wait is not over.");
        // Return clears the error, so it is kept here first. Returning before the throw puts
        // failed and cancelled waits back in the pool too.
        var error = _error;
        Return();
        if (error is not null) throw error;
    }

    private static FrameWait Rent(Kind kind, CancellationToken token)
    {
        var wait = s_pool.TryPop(out var pooled) ? pooled : new FrameWait();
        wait._kind = kind;
        wait._token = token;
        wait._startFrame = Time.Frame;
        return wait;
    }

    private void Return()
    {
        // A ValueTask made with version 4 fails Check once this is 5. The seconds and due time may
        // stay, as the factory that needs them sets them anew.
        _version++;
        _isDone = false;
        _error = null;
        _continuation = null;
        _state = null;
        _condition = null;
        _token = default;
        s_pool.Push(this);
    }

    private bool Test()
    {
        try
        {
            return _condition!();
        }
        catch (Exception e)
        {
            // Kept for GetResult, so that the exception surfaces in the awaiting method and not in
            // the loop that polls.
            _error = e;
            return true;
        }
    }

    private void Check(short token)
    {
        if (token != _version) throw new InvalidOperationException("A wait can be awaited only once, right where it begins.");
    }
}
