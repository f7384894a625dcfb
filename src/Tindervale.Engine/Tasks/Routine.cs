namespace Tindervale.Engine.Tasks;

/// <summary>The cancellation of a flow that runs once at a time: whatever begins cancels what ran before it.</summary>
public sealed class Routine
{
    private CancellationTokenSource? _cancellation;

    /// <summary>From <see cref="Begin"/> until <see cref="End"/> or <see cref="Cancel"/>.</summary>
    public bool IsRunning => _cancellation is not null;

    /// <summary>The running flow's token; a cancelled token while none runs.</summary>
    public CancellationToken Token => _cancellation?.Token ?? new CancellationToken(canceled: true);

    /// <param name="owner">Cancels the flow as well.</param>
    public CancellationToken Begin(CancellationToken owner = default)
    {
        Cancel();
        _cancellation = CancellationTokenSource.CreateLinkedTokenSource(owner);
        return _cancellation.Token;
    }

    /// <summary>Marks a flow as finished. Does nothing if another flow has replaced it.</summary>
    public void End(CancellationToken token)
    {
        if (_cancellation?.Token == token) Cancel();
    }

    public void Cancel()
    {
        using var cancellation = _cancellation;
        _cancellation = null;
        cancellation?.Cancel();
    }
}
