using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Windows;

/// <summary>One window that exists, open or kept for its next opening.</summary>
public sealed class ScreenInstance(WindowConfig config, BaseWindow window, IWindowPresenterBinding presenterBinding, bool isAddressable)
{
    public WindowConfig Config { get; } = config;

    public BaseWindow Window { get; } = window;

    public IWindowPresenterBinding PresenterBinding { get; } = presenterBinding;

    public WindowRuntimeContext Context { get; } = new(config.Id ?? "", config.Type);

    /// <summary>Made from a key instead of a template.</summary>
    public bool IsAddressable { get; } = isAddressable;

    /// <summary>Null once the window is gone.</summary>
    public SceneObject? WindowObject => Window.IsAlive() ? Window.Object : null;

    /// <summary>Keeps the player from everything behind it, also while it comes and goes.</summary>
    public bool IsActiveModal =>
        Config.Modal && Window is { IsDestroyed: false, State: WindowState.Opening or WindowState.Opened or WindowState.Closing };

    /// <summary>The world was told of the opening, and will have to be told of the end.</summary>
    internal bool IsAnnounced { get; set; }
}
