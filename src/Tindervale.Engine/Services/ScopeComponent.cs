using Autofac;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;

namespace Tindervale.Engine.Services;

/// <summary>
/// The component that says what its scene's container holds. The project's scope lives as long as the game; the scope of a
/// scene stands below it, and what it registers belongs to that scene alone.
/// </summary>
public abstract class ScopeComponent : Component
{
    private readonly List<object> _entryPoints = [];
    private readonly List<ITickEntry> _ticked = [];
    private readonly CancellationTokenSource _end = new();

    private ScopeBuilder? _builder;

    /// <summary>Null until the scope is built and after its end.</summary>
    public ILifetimeScope? Container { get; private set; }

    protected abstract void Configure(ScopeBuilder builder);

    /// <summary>Builds the container and runs the callbacks.</summary>
    internal void Build(ILifetimeScope? parent)
    {
        if (parent is null)
        {
            var services = new ContainerBuilder();
            Prepare(services);
            Container = services.Build();
        }
        else
        {
            Container = parent.BeginLifetimeScope(Prepare);
        }

        foreach (var callback in _builder!.Callbacks) Log.Guard(() => callback(Container), this);
    }

    internal void StartEntryPoints()
    {
        if (Container is not { } container) return;
        foreach (var type in _builder!.EntryPoints) Log.Guard(() => _entryPoints.Add(container.Resolve(type)), type);
        foreach (var entry in _entryPoints)
        {
            if (entry is IStartEntry start) Log.Guard(start.Start, entry);
        }

        foreach (var entry in _entryPoints)
        {
            if (entry is IAsyncStartEntry start) Log.Guard(() => start.StartAsync(_end.Token).Forget(entry), entry);
            if (entry is ITickEntry ticked) _ticked.Add(ticked);
        }
    }

    internal void Tick()
    {
        for (var i = 0; i < _ticked.Count; i++)
        {
            try
            {
                _ticked[i].Tick();
            }
            catch (Exception e)
            {
                Log.Exception(e, _ticked[i]);
            }
        }
    }

    internal void DisposeEntryPoints()
    {
        Log.Guard(_end.Cancel, this);
        _ticked.Clear();
        foreach (var entry in _entryPoints)
        {
            if (entry is IDisposable disposable) Log.Guard(disposable.Dispose, entry);
        }

        _entryPoints.Clear();
    }

    internal void DisposeContainer()
    {
        var container = Container;
        Container = null;
        if (container is not null) Log.Guard(container.Dispose, this);
    }

    private void Prepare(ContainerBuilder services)
    {
        _builder = new ScopeBuilder(services);
        Configure(_builder);
    }
}
