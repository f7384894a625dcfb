namespace Tindervale.Client.Presentation.Facts;

/// <summary>What a handler is given besides the fact.</summary>
public sealed class CombatPresentationContext(Action<Exception>? handlerExceptionLogger)
{
    /// <summary>The meta of the fact that is being dispatched.</summary>
    public CombatFactMeta Meta { get; private set; }

    public void SetMeta(CombatFactMeta meta) => Meta = meta;

    public void ReportHandlerException(Exception error) => handlerExceptionLogger?.Invoke(error);
}

/// <summary>Dispatches the buffered facts to their handlers, once a frame.</summary>
public sealed class CombatPresentationPump
{
    private readonly CombatFactStreamRegistry _streams;
    private readonly CombatFactHandlerRegistry _handlers;
    private readonly CombatPresentationContext _context;

    public CombatPresentationPump(
        CombatFactStreamRegistry streams, CombatFactHandlerRegistry handlers, CombatPresentationContext context)
    {
        ArgumentNullException.ThrowIfNull(streams);
        ArgumentNullException.ThrowIfNull(handlers);
        ArgumentNullException.ThrowIfNull(context);
        _streams = streams;
        _handlers = handlers;
        _context = context;
    }

    public void Flush() => _streams.Flush(_handlers, _context);
}
