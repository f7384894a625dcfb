namespace Tindervale.Client.Presentation.Facts;

/// <summary>The interface through which combat publishes facts.</summary>
public interface ICombatFactWriter
{
    void Publish<T>(T fact) where T : struct, ICombatPresentationFact;
}

/// <summary>The place of one type of fact in the dispatch order.</summary>
public readonly record struct CombatFactDescriptor(CombatFactDispatchStage Stage, int OrderWithinStage);

/// <summary>
/// Buffers the facts of a simulated frame and dispatches them afterwards: type by type, each in the order in which it was
/// published. Facts published between frames come with the next flush. Handlers must not publish.
/// </summary>
public sealed class CombatFactStreamRegistry : ICombatFactWriter
{
    private readonly Dictionary<Type, ICombatFactStream> _streamByType = [];
    private readonly List<ICombatFactStream> _streams = [];

    private long _nextSequenceId;
    private int _combatFrame;
    private int _waveGeneration;
    private int _runGeneration;

    private interface ICombatFactStream
    {
        CombatFactDescriptor Descriptor { get; }

        void SealFrame();

        void Dispatch(CombatFactHandlerRegistry handlers, CombatPresentationContext context);

        void ClearReadBuffer();
    }

    /// <summary>True between BeginRuntimeFrame and EndRuntimeFrame.</summary>
    public bool IsWritingFrame { get; private set; }

    /// <summary>True while Flush is calling the handlers.</summary>
    public bool IsDispatching { get; private set; }

    /// <summary>Registers a type of fact. A second call for the same type changes nothing.</summary>
    public void RegisterStream<T>(CombatFactDescriptor descriptor, int initialCapacity) where T : struct, ICombatPresentationFact
    {
        var stream = new CombatFactStream<T>(descriptor, initialCapacity);
        if (!_streamByType.TryAdd(typeof(T), stream)) return;
        _streams.Add(stream);
        _streams.Sort(CompareStreams);
    }

    public void Publish<T>(T fact) where T : struct, ICombatPresentationFact
    {
        if (IsDispatching) throw new InvalidOperationException("Combat facts cannot be published during presentation dispatch.");
        if (!_streamByType.TryGetValue(typeof(T), out var stream))
            throw new InvalidOperationException($"No combat fact stream is registered for {typeof(T).Name}.");
        var meta = new CombatFactMeta(++_nextSequenceId, _combatFrame, _waveGeneration, _runGeneration);
        ((CombatFactStream<T>)stream).Add(fact, meta);
    }

    public void BeginRuntimeFrame(int waveGeneration, int runGeneration)
    {
        if (IsWritingFrame || IsDispatching)
            throw new InvalidOperationException("Cannot begin a combat fact frame while the previous frame is active.");
        _combatFrame++;
        _waveGeneration = Math.Max(0, waveGeneration);
        _runGeneration = Math.Max(0, runGeneration);
        IsWritingFrame = true;
    }

    public void EndRuntimeFrame()
    {
        if (IsDispatching) throw new InvalidOperationException("Cannot end a combat fact frame during presentation dispatch.");
        IsWritingFrame = false;
    }

    public void Flush(CombatFactHandlerRegistry handlers, CombatPresentationContext context)
    {
        if (IsWritingFrame) throw new InvalidOperationException("Combat facts must be sealed before presentation dispatch.");
        if (IsDispatching) throw new InvalidOperationException("Recursive combat presentation dispatch is not allowed.");
        IsDispatching = true;
        try
        {
            foreach (var stream in _streams) stream.SealFrame();
            foreach (var stream in _streams) stream.Dispatch(handlers, context);
        }
        finally
        {
            foreach (var stream in _streams) stream.ClearReadBuffer();
            IsDispatching = false;
        }
    }

    private static int CompareStreams(ICombatFactStream left, ICombatFactStream right)
    {
        var byStage = left.Descriptor.Stage.CompareTo(right.Descriptor.Stage);
        return byStage != 0 ? byStage : left.Descriptor.OrderWithinStage.CompareTo(right.Descriptor.OrderWithinStage);
    }

    private readonly record struct CombatFactEnvelope<T>(T Fact, CombatFactMeta Meta);

    /// <summary>Buffers one type of fact in two lists that are swapped, so that dispatching copies nothing.</summary>
    private sealed class CombatFactStream<T>(CombatFactDescriptor descriptor, int initialCapacity) : ICombatFactStream
        where T : struct, ICombatPresentationFact
    {
        private List<CombatFactEnvelope<T>> _writeBuffer = new(Math.Max(1, initialCapacity));
        private List<CombatFactEnvelope<T>> _readBuffer = new(Math.Max(1, initialCapacity));

        public CombatFactDescriptor Descriptor { get; } = descriptor;

        public void Add(T fact, CombatFactMeta meta) => _writeBuffer.Add(new CombatFactEnvelope<T>(fact, meta));

        public void SealFrame()
        {
            if (_writeBuffer.Count == 0) return;
            (_writeBuffer, _readBuffer) = (_readBuffer, _writeBuffer);
            _writeBuffer.Clear();
        }

        public void Dispatch(CombatFactHandlerRegistry handlers, CombatPresentationContext context)
        {
            foreach (var (fact, meta) in _readBuffer) handlers.Dispatch(fact, meta, context);
        }

        public void ClearReadBuffer() => _readBuffer.Clear();
    }
}
