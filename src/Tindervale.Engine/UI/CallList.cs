using Tindervale.Engine.Core;

namespace Tindervale.Engine.UI;

/// <summary>Handlers that are called one by one, so that an exception in one does not stop the others.</summary>
internal sealed class CallList
{
    // Replaced, never changed: a call under way goes on with the handlers it began with.
    private Action[] _handlers = [];

    public void Add(Action handler)
    {
        if (!_handlers.Contains(handler)) _handlers = [.. _handlers, handler];
    }

    public void Remove(Action handler) => _handlers = [.. _handlers.Where(h => h != handler)];

    public void Clear() => _handlers = [];

    public void Call(object? source = null)
    {
        foreach (var handler in _handlers)
        {
            try
            {
                handler();
            }
            catch (Exception e)
            {
                Log.Exception(e, source);
            }
        }
    }
}
