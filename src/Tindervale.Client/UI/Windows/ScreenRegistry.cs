using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Client.UI.Windows;

/// <summary>The windows of one scene, found by id or by the type of their view.</summary>
public sealed class ScreenRegistry : DataAsset
{
    // Content files name this field.
    public List<WindowConfig?> windows = [];

    private readonly Dictionary<string, WindowConfig> _configById = new(StringComparer.Ordinal);
    private readonly Dictionary<Type, WindowConfig> _configByWindowType = [];

    public IReadOnlyList<WindowConfig?> Windows => windows;

    /// <summary>Loads the menu's windows from the content. Their templates must have been registered.</summary>
    public static ScreenRegistry LoadMenu() => ContentJson.Load<ScreenRegistry>("data/menu-windows.json");

    /// <summary>Loads a run's windows from the content. Their templates must have been registered.</summary>
    public static ScreenRegistry LoadGameplay() => ContentJson.Load<ScreenRegistry>("data/gameplay-windows.json");

    public override void OnLoaded()
    {
        windows ??= [];
        foreach (var config in windows)
        {
            if (config is null) continue;
            if (config.Name.Length == 0) config.Name = config.Id ?? "";
            config.OnLoaded();
        }

        RebuildLookup();
    }

    /// <summary>Fills both look-ups and logs the entries that cannot be used. Of two with one key the first wins.</summary>
    public void RebuildLookup()
    {
        _configById.Clear();
        _configByWindowType.Clear();
        foreach (var config in windows)
        {
            if (config.IsAlive()) Add(config);
        }
    }

    /// <summary>Finds a configuration by id. A miss rebuilds the look-ups, so do not probe unknown ids every frame.</summary>
    public bool TryGetConfig(string? windowId, [NotNullWhen(true)] out WindowConfig? config) =>
        TryGet(_configById, string.IsNullOrWhiteSpace(windowId) ? null : windowId, out config);

    public WindowConfig? GetConfigOrNull(string? windowId) => TryGetConfig(windowId, out var config) ? config : null;

    /// <summary>Finds a configuration by view type. Windows created from a key cannot be found this way.</summary>
    public bool TryGetConfig(Type? windowType, [NotNullWhen(true)] out WindowConfig? config) =>
        TryGet(_configByWindowType, windowType?.IsSubclassOf(typeof(BaseWindow)) == true ? windowType : null, out config);

    public bool TryGetConfig<TWindow>([NotNullWhen(true)] out WindowConfig? config) where TWindow : BaseWindow =>
        TryGetConfig(typeof(TWindow), out config);

    /// <summary>The window type on the template's root. The template is only built if it declares no concrete type.</summary>
    private static Type? WindowTypeOf(WindowConfig config)
    {
        if (config.SourceType != WindowSourceType.Prefab || config.Prefab is not { } template) return null;
        var declared = template.ViewType;
        return declared.IsSubclassOf(typeof(BaseWindow)) && !declared.IsAbstract
            ? declared
            : template.PrototypeObject.Get<BaseWindow>()?.GetType();
    }

    private bool TryGet<TKey>(Dictionary<TKey, WindowConfig> lookup, TKey? key, [NotNullWhen(true)] out WindowConfig? config)
        where TKey : class
    {
        if (lookup.Count == 0 && windows.Count > 0) RebuildLookup();
        config = null;
        if (key is null) return false;
        if (lookup.TryGetValue(key, out config)) return true;
        RebuildLookup();
        return lookup.TryGetValue(key, out config);
    }

    private void Add(WindowConfig config)
    {
        if (string.IsNullOrWhiteSpace(config.Id))
        {
            Log.Error($"ScreenRegistry '{Name}' contains window config with empty id.", this);
            return;
        }

        if (_configById.ContainsKey(config.Id))
        {
            Log.Error($"ScreenRegistry '{Name}' contains duplicate window id '{config.Id}'.", this);
            return;
        }

        if (!config.HasValidSource)
        {
            Log.Error($"ScreenRegistry '{Name}' contains invalid source for window id '{config.Id}'.", config);
            return;
        }

        _configById.Add(config.Id, config);
        if (WindowTypeOf(config) is { } type && !_configByWindowType.TryAdd(type, config))
            Log.Error($"ScreenRegistry '{Name}' contains duplicate window type '{type.FullName}'.", config);
    }
}
