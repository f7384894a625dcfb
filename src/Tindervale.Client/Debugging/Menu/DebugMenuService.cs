using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Debugging;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>
/// The developer menu. It is part of every build; the build's information decides whether it is switched on at the start,
/// and a hidden gesture switches it on later. Which tab and sections are open is remembered.
/// </summary>
public sealed class DebugMenuService
{
    private readonly IReadOnlyList<IDebugMenuModule> _modules;
    private readonly DebugMenuState _state;
    private readonly DebugMenuRenderer _renderer;
    private readonly DebugFpsCounter _fpsCounter;
    private readonly IDebugMenuConfigStorage _configStorage;
    private readonly DebugMenuBuildDefaults _buildDefaults;
    private readonly DebugMenuCallbacks _callbacks;

    private readonly List<DebugTabModel> _tabs = new(8);
    private bool _isBuilt;
    private string _version = "";

    public DebugMenuService(
        IEnumerable<IDebugMenuModule> modules, DebugMenuState state, DebugMenuRenderer renderer, DebugFpsCounter fpsCounter,
        IDebugMenuConfigStorage configStorage, DebugMenuBuildDefaults buildDefaults)
    {
        _modules = [.. modules];
        _state = state;
        _renderer = renderer;
        _fpsCounter = fpsCounter;
        _configStorage = configStorage;
        _buildDefaults = buildDefaults;
        _callbacks = new DebugMenuCallbacks(ToggleVisible, SetSelectedTabIndex, HideUntilGesture, SaveSectionExpandedState);
    }

    public bool IsEnabled => _state.IsEnabled;

    public bool IsVisible => _state.IsVisible;

    public IReadOnlyList<DebugTabModel> Tabs => _tabs;

    /// <summary>The version of the game and the last two digits of the build's number.</summary>
    public string Version => _version;

    public void Initialize()
    {
        _version = BuildVersionLabel();
        _state.IsEnabled = _buildDefaults.IsDevUiEnabled();
        _state.IsVisible = false;
        _state.SelectedTabIndex = Math.Max(0, _configStorage.Load().SelectedTabIndex);
        BuildIfNeeded();
    }

    public void Tick()
    {
        if (IsEnabled) _fpsCounter.Tick();
    }

    /// <summary>To be called while the developer GUI is drawn.</summary>
    public void Render()
    {
        if (IsEnabled) _renderer.Render(_tabs, _fpsCounter.CurrentFps, _version, _callbacks);
    }

    /// <summary>Draws the panel's content into the window that the caller has begun.</summary>
    public void RenderEmbedded(Action onClose)
    {
        if (string.IsNullOrWhiteSpace(_version)) _version = BuildVersionLabel();
        BuildIfNeeded();
        _renderer.RenderEmbedded(_tabs, _fpsCounter.CurrentFps, _version, onClose, _callbacks);
    }

    public void EnableAndShow()
    {
        if (IsEnabled && IsVisible) return;
        _state.IsEnabled = true;
        _state.IsVisible = true;
        BuildIfNeeded();
    }

    /// <summary>Takes all of the menu off the screen. The next launch starts as the build wants it.</summary>
    public void HideUntilGesture()
    {
        _state.IsEnabled = false;
        _state.IsVisible = false;
    }

    public void ToggleVisible() => SetVisible(!IsVisible);

    public void SetVisible(bool value)
    {
        if (IsEnabled) _state.IsVisible = value;
    }

    public void SetSelectedTabIndex(int index)
    {
        index = Math.Max(0, index);
        if (index == _state.SelectedTabIndex) return;
        _state.SelectedTabIndex = index;
        var config = _configStorage.Load();
        config.SelectedTabIndex = index;
        _configStorage.Save(config);
    }

    public void SaveSectionExpandedState(string key, bool isExpanded)
    {
        var config = _configStorage.Load();
        config.SetExpanded(key, isExpanded);
        _configStorage.Save(config);
    }

    /// <summary>Asks all modules for their tabs again.</summary>
    public void Rebuild()
    {
        _isBuilt = false;
        BuildIfNeeded();
    }

    private static string BuildVersionLabel()
    {
        var version = Machine.Device.Version;
        return LatheBuildRuntimeConfig.LoadDefault() is { } build ? $"{version}({Math.Abs(build.AndroidVersionCode % 100)})" : version;
    }

    private void BuildIfNeeded()
    {
        if (_isBuilt) return;
        _tabs.Clear();
        var builder = new DebugMenuBuilder(_tabs);
        foreach (var module in _modules)
        {
            try
            {
                module.Build(builder);
            }
            catch (Exception e)
            {
                Log.Exception(e, module);
            }
        }

        // Tabs of equal order stay as their modules made them, which List.Sort does not promise.
        var sorted = _tabs.OrderBy(static tab => tab.Order).ToList();
        _tabs.Clear();
        _tabs.AddRange(sorted);
        ApplySavedSections();
        SetSelectedTabIndex(Math.Min(_state.SelectedTabIndex, _tabs.Count - 1));
        _isBuilt = true;
    }

    private void ApplySavedSections()
    {
        var config = _configStorage.Load();
        foreach (var section in _tabs.SelectMany(static tab => tab.Sections))
            section.IsExpanded = config.FindExpanded(section.PersistenceKey) ?? section.IsExpanded;
    }
}
