using Tindervale.Engine.Core;

namespace Tindervale.Client.UI.Windows;

/// <summary>What one window instance is, and what it holds until it closes.</summary>
public sealed class WindowRuntimeContext(string windowId, WindowType windowType)
{
    private readonly List<IDisposable> _trackedResources = [];

    public string WindowId { get; } = windowId;

    public WindowType WindowType { get; } = windowType;

    /// <summary>Registers a resource to be disposed when the window closes, and returns it.</summary>
    public T? Track<T>(T? resource) where T : class, IDisposable
    {
        if (resource is not null) _trackedResources.Add(resource);
        return resource;
    }

    /// <summary>Disposes what was tracked, the last first.</summary>
    public void ReleaseTrackedResources()
    {
        var resources = _trackedResources.ToArray();
        _trackedResources.Clear();
        for (var i = resources.Length - 1; i >= 0; i--)
        {
            try
            {
                resources[i].Dispose();
            }
            catch (Exception e)
            {
                Log.Exception(e, resources[i]);
            }
        }
    }
}
