using Autofac;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Services;

/// <summary>Windows that are named by a key instead of being held by their template.</summary>
public static class WindowKeys
{
    private static readonly Dictionary<string, Template> s_templates = new(StringComparer.Ordinal);

    public static void Register(string key, Template template) => s_templates[key] = template;

    /// <summary>
    /// Makes the window below <paramref name="parent"/>, injected from the scope or else from that of its scene. An unknown
    /// key fails the task.
    /// </summary>
    public static Task<SceneObject> CreateAsync(
        string key, Transform parent, ILifetimeScope? scope = null, CancellationToken cancellation = default)
    {
        if (cancellation.IsCancellationRequested) return Task.FromCanceled<SceneObject>(cancellation);
        return s_templates.TryGetValue(key, out var template)
            ? Task.FromResult(Templates.Create(template, parent, scope))
            : Task.FromException<SceneObject>(new KeyNotFoundException($"No window is registered under the key '{key}'."));
    }

    public static void Release(SceneObject? window) => Lifetime.Destroy(window);

    internal static void Reset() => s_templates.Clear();
}
