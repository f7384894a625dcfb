using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.UI.Windows;

/// <summary>The change of a window that <see cref="ScreenService"/> reports.</summary>
public sealed class WindowStateChangedEventArgs(ScreenInstance instance, WindowCloseReason closeReason, WindowOpenSource openSource)
    : EventArgs
{
    public ScreenInstance Instance { get; } = instance;

    /// <summary>Why the window closed; <see cref="WindowCloseReason.None"/> for one that opened.</summary>
    public WindowCloseReason CloseReason { get; } = closeReason;

    public WindowOpenSource OpenSource { get; } = openSource;
}

/// <summary>
/// The window manager of one scene: one section, a stack of popups above it, and freely standing overlays. An operation
/// that meets a busy window, or a busy stack, is refused and never queued; only a close that a window asks for itself waits.
/// </summary>
public sealed partial class ScreenService
{
    private readonly ScreenRegistry _registry;
    private readonly ScreenFactory _factory;
    private readonly WindowLayerRoots _layerRoots;
    private readonly IAudioService _audioService;

    // All windows that exist, also those that are closed and kept.
    private readonly Dictionary<string, ScreenInstance> _instancesById = new(StringComparer.Ordinal);
    private readonly Dictionary<string, WindowHandle> _pendingOpenHandles = new(StringComparer.Ordinal);
    private readonly List<ScreenInstance> _popupStack = [];
    private readonly HashSet<string> _windowOperations = new(StringComparer.Ordinal);
    private readonly List<OperationScope> _runningScopes = [];
    private bool _isStackProcessing;
    private bool _hasSceneEnded;
    private ScreenInstance? _activeSection;

    public ScreenService(ScreenRegistry registry, ScreenFactory factory, WindowLayerRoots layerRoots, IAudioService audioService)
    {
        ArgumentNullException.ThrowIfNull(registry);
        ArgumentNullException.ThrowIfNull(factory);
        ArgumentNullException.ThrowIfNull(layerRoots);
        ArgumentNullException.ThrowIfNull(audioService);
        _registry = registry;
        _factory = factory;
        _layerRoots = layerRoots;
        _audioService = audioService;
    }

    /// <summary>Raised as a window begins to open, and again when an open one is brought to the front.</summary>
    public event EventHandler<WindowStateChangedEventArgs>? WindowOpened;

    /// <summary>Raised when a window has closed, after its handle completed.</summary>
    public event EventHandler<WindowStateChangedEventArgs>? WindowClosed;

    /// <summary>Whether any window is opening or closing.</summary>
    public bool IsBusy => _isStackProcessing || _windowOperations.Count > 0;

    /// <summary>Whether a section or popup is opening or closing, so that no other can.</summary>
    public bool IsInputLocked => _isStackProcessing;

    /// <summary>The open popups themselves, the lowest first.</summary>
    public IReadOnlyList<ScreenInstance> PopupStack => _popupStack;

    public BaseWindow? ActiveSection => _activeSection?.Window;

    public ScreenInstance? ActiveSectionInstance => _activeSection;

    public ScreenInstance? TopPopupInstance => _popupStack.Count > 0 ? _popupStack[^1] : null;

    /// <summary>Finds a window that exists, whether it is open or not.</summary>
    public bool TryGetWindow(string? windowId, [NotNullWhen(true)] out BaseWindow? window)
    {
        window = Find(windowId)?.Window;
        if (window.IsAlive()) return true;
        window = null;
        return false;
    }

    public bool TryGetWindow<TWindow>([NotNullWhen(true)] out TWindow? window) where TWindow : BaseWindow
    {
        window = _registry.TryGetConfig<TWindow>(out var config) && TryGetWindow(config.Id, out var found) ? found as TWindow : null;
        return window is not null;
    }

    public bool TryGetInstance<TWindow>([NotNullWhen(true)] out ScreenInstance? instance) where TWindow : BaseWindow
    {
        instance = _registry.TryGetConfig<TWindow>(out var config) ? Find(config.Id) : null;
        return instance is not null;
    }

    private static bool RequiresStackLock(WindowType type) => type is WindowType.MetaSection or WindowType.Popup;

    private ScreenInstance? Find(string? windowId) =>
        string.IsNullOrWhiteSpace(windowId) ? null : _instancesById.GetValueOrDefault(windowId);

    private bool TryBeginOpenOperation(
        WindowConfig config, bool ignoreStackLock, CancellationToken cancellation, [NotNullWhen(true)] out OperationScope? scope) =>
        TryBegin(config, ignoreStackLock, cancellation, out scope);

    private bool TryBeginCloseOperation(
        ScreenInstance instance, CancellationToken cancellation, [NotNullWhen(true)] out OperationScope? scope) =>
        TryBegin(instance.Config, ignoreStackLock: false, cancellation, out scope);

    /// <summary>Takes the lock of the window and, for sections and popups, the one lock of the stack; or takes none.</summary>
    private bool TryBegin(
        WindowConfig? config, bool ignoreStackLock, CancellationToken cancellation, [NotNullWhen(true)] out OperationScope? scope)
    {
        scope = null;
        if (!config.IsAlive() || string.IsNullOrWhiteSpace(config.Id)) return false;
        var needsStack = RequiresStackLock(config.Type) && !ignoreStackLock;
        if ((needsStack && _isStackProcessing) || !_windowOperations.Add(config.Id)) return false;
        _isStackProcessing |= needsStack;
        scope = new OperationScope(this, config.Id, needsStack, cancellation);
        return true;
    }

    private void RegisterAsOpened(ScreenInstance instance, WindowOpenSource openSource)
    {
        BringToFront(instance);
        if (instance.Config.Type == WindowType.MetaSection) _activeSection = instance;
        if (instance.Config.Type == WindowType.Popup)
        {
            _popupStack.Remove(instance);
            _popupStack.Add(instance);
        }

        instance.IsAnnounced = true;
        WindowOpened?.Invoke(this, new WindowStateChangedEventArgs(instance, WindowCloseReason.None, openSource));
    }

    private static void BringToFront(ScreenInstance instance) => instance.WindowObject?.Transform.SetLast();

    private void UnregisterOpenedInstance(ScreenInstance instance)
    {
        if (_activeSection == instance) _activeSection = null;
        _popupStack.Remove(instance);
    }

    private void Play(ESound sound)
    {
        if (sound != ESound.None) _audioService.PlaySfx(sound);
    }

    /// <summary>
    /// The locks of one open or close, and the handles it completed. Their awaiters resume only when the locks are free, so that
    /// they can open the next window.
    /// </summary>
    private sealed class OperationScope : IDisposable
    {
        private readonly ScreenService _owner;
        private readonly string? _windowId;
        private readonly bool _releaseStackLock;
        private readonly CancellationTokenSource _end;
        private readonly List<WindowHandle> _closedHandles = [];

        public OperationScope(ScreenService owner, string? windowId, bool releaseStackLock, CancellationToken cancellation)
        {
            _owner = owner;
            _windowId = windowId;
            _releaseStackLock = releaseStackLock;
            _end = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
            owner._runningScopes.Add(this);
        }

        /// <summary>Cancelled by the caller, or when the scene ends in the middle of the operation.</summary>
        public CancellationToken Cancellation => _end.Token;

        public bool HasSceneEnded { get; private set; }

        public void Complete(WindowHandle? handle, WindowCloseResult result)
        {
            if (handle?.TryComplete(result) == true) _closedHandles.Add(handle);
        }

        public void EndWithScene()
        {
            HasSceneEnded = true;
            ReleaseWaiters();
            _end.Cancel();
        }

        public void Dispose()
        {
            _owner._runningScopes.Remove(this);
            if (!HasSceneEnded) ReleaseLocks();
            ReleaseWaiters();
            _end.Dispose();
        }

        private void ReleaseLocks()
        {
            if (_windowId is not null)
            {
                _owner._pendingOpenHandles.Remove(_windowId);
                _owner._windowOperations.Remove(_windowId);
            }

            if (_releaseStackLock) _owner._isStackProcessing = false;
        }

        private void ReleaseWaiters()
        {
            foreach (var handle in _closedHandles) handle.ReleaseWaiters();
            _closedHandles.Clear();
        }
    }
}
