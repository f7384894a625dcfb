namespace Tindervale.Client.Presentation.Facts;

/// <summary>Shows facts of one kind.</summary>
public interface ICombatFactHandler<in T> where T : struct, ICombatPresentationFact
{
    void Handle(T fact, CombatPresentationContext context);
}

/// <summary>For a handler that has to come before others of its kind, or after them. All others have priority 0.</summary>
public interface IOrderedCombatFactHandler
{
    /// <summary>Handlers with a lower priority run first.</summary>
    int Priority { get; }
}

/// <summary>The handlers registered for each type of fact.</summary>
public sealed class CombatFactHandlerRegistry
{
    private readonly Dictionary<Type, ICombatFactHandlerSet> _handlerSets = [];

    private interface ICombatFactHandlerSet;

    public void Register<T>(ICombatFactHandler<T> handler) where T : struct, ICombatPresentationFact
    {
        ArgumentNullException.ThrowIfNull(handler);
        if (!_handlerSets.TryGetValue(typeof(T), out var set)) _handlerSets[typeof(T)] = set = new CombatFactHandlerSet<T>();
        ((CombatFactHandlerSet<T>)set).Add(handler);
    }

    /// <summary>Passes a fact to all its handlers. An exception in one is reported and does not stop the others.</summary>
    public void Dispatch<T>(T fact, CombatFactMeta meta, CombatPresentationContext context) where T : struct, ICombatPresentationFact
    {
        if (!_handlerSets.TryGetValue(typeof(T), out var set)) return;
        context.SetMeta(meta);
        ((CombatFactHandlerSet<T>)set).Handle(fact, context);
    }

    private sealed class CombatFactHandlerSet<T> : ICombatFactHandlerSet where T : struct, ICombatPresentationFact
    {
        private readonly List<ICombatFactHandler<T>> _handlers = [];

        public void Add(ICombatFactHandler<T> handler)
        {
            // Compared by reference: two handlers that are merely equal are both kept.
            foreach (var known in _handlers)
            {
                if (ReferenceEquals(known, handler)) return;
            }

            var priority = PriorityOf(handler);
            var place = _handlers.Count;
            while (place > 0 && PriorityOf(_handlers[place - 1]) > priority) place--;
            _handlers.Insert(place, handler);
        }

        public void Handle(T fact, CombatPresentationContext context)
        {
            foreach (var handler in _handlers)
            {
                try
                {
                    handler.Handle(fact, context);
                }
                catch (Exception e)
                {
                    context.ReportHandlerException(e);
                }
            }
        }

        private static int PriorityOf(ICombatFactHandler<T> handler) => (handler as IOrderedCombatFactHandler)?.Priority ?? 0;
    }
}
