using Autofac;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.UI.Windows;

/// <summary>
/// The frame around the windows of a scene. It builds their machinery, keeps the shade right below the top popup, reports
/// which screens the player sees, and ends all windows with the scene.
/// </summary>
public abstract class WindowShell : SceneComponentBase
{
    public ScreenRegistry screenRegistry = null!;
    public WindowLayerRoots layerRoots = new();
    public DimmerController dimmerController = null!;

    private readonly HashSet<string> _trackedOpenScreenIds = new(StringComparer.Ordinal);

    private WindowRuntimeHost? _windowRuntimeHost;
    private LayerPlacement _dimmerLayer = new(null);
    private AnalyticsService _analyticsService = null!;

    /// <summary>The scene's screen service; null until the shell is initialized.</summary>
    public ScreenService? ScreenService => _windowRuntimeHost?.ScreenService;

    protected ScreenInstance? TopPopup => ScreenService?.TopPopupInstance;

    /// <summary>Builds the window runtime. Returns false if it was already built.</summary>
    protected bool TryBuildRuntime(ILifetimeScope scope)
    {
        if (_windowRuntimeHost is not null) return false;
        _windowRuntimeHost = new WindowRuntimeHost(screenRegistry, layerRoots, scope, scope.Resolve<IAudioService>());
        _analyticsService = scope.Resolve<AnalyticsService>();
        _dimmerLayer = new LayerPlacement(dimmerController.Transform);
        dimmerController.Clicked += HandleDimmerClicked;
        ScreenService!.WindowOpened += HandleWindowOpened;
        ScreenService.WindowClosed += HandleWindowClosed;
        Input.Back += HandleBack;
        return true;
    }

    protected virtual void HandleWindowOpened(object? sender, WindowStateChangedEventArgs e)
    {
        var id = e.Instance.Config.Id;
        if (!string.IsNullOrWhiteSpace(id) && _trackedOpenScreenIds.Add(id)) _analyticsService.TrackScreen(id);
    }

    protected virtual void HandleWindowClosed(object? sender, WindowStateChangedEventArgs e) =>
        _trackedOpenScreenIds.Remove(e.Instance.Config.Id ?? "");

    /// <summary>Called when the dimmer is clicked while closing by click is allowed.</summary>
    protected abstract void HandleDimmerClicked();

    protected virtual void CloseTopPopupByPlayer() => ScreenService?.CloseTopPopupAsync().Forget(this);

    /// <param name="keepsSorting">True to keep the dimmer's usual sorting even if the popup overrides its own.</param>
    protected void ShowDimmerBelow(ScreenInstance popup, bool canCloseOnClick, bool keepsSorting = false)
    {
        var popups = layerRoots.popupRoot;
        if (popup.WindowObject?.Transform.Parent == popups) _dimmerLayer.MoveDirectlyBefore(popups, popup.WindowObject?.Transform);
        else _dimmerLayer.Restore();
        if (!keepsSorting && popup.Config.OverrideWindowSetting is { IsOverride: true } setting)
            dimmerController.ApplySortingOverride(setting.SortingLayerId ?? SortingPlace.UiLayer, setting.Layer - 1);
        else dimmerController.ClearSortingOverride();
        dimmerController.ApplyState(true, canCloseOnClick, popup.Config.DimmerFadeDurationSeconds);
    }

    /// <summary>Takes the shade back to where it belongs, usually to vanish.</summary>
    protected void RestDimmer(bool isVisible = false, float alpha = 1f)
    {
        _dimmerLayer.Restore();
        dimmerController.ClearSortingOverride();
        dimmerController.ApplyState(isVisible, false, targetAlpha: alpha);
    }

    protected override void ValidateDependencies()
    {
        RequireNotNull(layerRoots, nameof(layerRoots));
        foreach (var layer in Enum.GetValues<WindowLayer>()) RequireAssigned(layerRoots.GetRoot(layer), $"{nameof(layerRoots)}.{layer}");
    }

    protected override void OnDestroy()
    {
        if (_windowRuntimeHost is null) return;
        Input.Back -= HandleBack;
        ScreenService!.WindowOpened -= HandleWindowOpened;
        ScreenService.WindowClosed -= HandleWindowClosed;
        _windowRuntimeHost.HandleSceneUnloadAsync().Forget(this);
    }

    private void HandleBack()
    {
        if (TopPopup?.Config.NavigationPolicy is not { AllowCloseByBack: true } || Object.Scene != Scenes.Active) return;

        // Back must not close a popup that is covered by another scene, such as an ad.
        if (Hits.At(Screen.Size * 0.5f, out _) is { } topmost && topmost.Object.Scene != Object.Scene) return;
        CloseTopPopupByPlayer();
    }
}
