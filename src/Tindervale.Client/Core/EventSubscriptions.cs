using System.Reflection;

namespace Tindervale.Client.Core;

/// <summary>Adds handlers to events and remembers them, so that their owner removes them all with one call and forgets none.</summary>
internal sealed class EventSubscriptions
{
    private readonly List<(object Source, EventInfo Event, Delegate Handler)> _added = [];

    /// <summary>Adds the handler behind those that the event has. Throws if there is no such event or the handler does not fit.</summary>
    /// <param name="eventName">A public event of the source, given with <c>nameof</c>: C# cannot pass the event itself.</param>
    public void Add(object source, string eventName, Delegate handler)
    {
        var found = source.GetType().GetEvent(eventName)
            ?? throw new ArgumentException($"{source.GetType().Name} has no public event {eventName}.", nameof(eventName));

        // A method takes its delegate type from its own parameters, which may be wider than the event's.
        if (handler.GetType() != found.EventHandlerType)
            handler = Delegate.CreateDelegate(found.EventHandlerType!, handler.Target, handler.Method);
        found.AddEventHandler(source, handler);
        _added.Add((source, found, handler));
    }

    public void RemoveAll()
    {
        foreach (var (source, found, handler) in _added) found.RemoveEventHandler(source, handler);
        _added.Clear();
    }
}
