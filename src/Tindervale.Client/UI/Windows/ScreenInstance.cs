using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.UI.Windows;

/// <summary>One window that exists, open or kept for its next opening.</summary>
public sealed class ScreenInstance(WindowConfig config, BaseWindow window, IWindowPresenterBinding presenterBinding, bool isAddressable)
{
    public WindowConfig Config { get; } = config;

    public BaseWindow Window { get; } = window;

    public IWindowPresenterBinding PresenterBinding { get; } = presenterBinding;

    public WindowRuntimeContext Context { get; } = new(config.Id ?? "", config.Type);

    /// <summary>Whether the window was created from a key instead of a template.</summary>
    public bool IsAddressable { get; } = isAddressable;

    /// <summary>The window's scene object; null once it is destroyed.</summary>
    public SceneObject? WindowObject => Window.IsAlive() ? Window.Object : null;

    /// <summary>Whether the window is modal and is opening, open or closing.</summary>
    public bool IsActiveModal =>
        Config.Modal && Window is { IsDestroyed: false, State: WindowState.Opening or WindowState.Opened or WindowState.Closing };

    /// <summary>Whether WindowOpened was raised and the matching WindowClosed is still due.</summary>
    internal bool IsAnnounced { get; set; }
}
