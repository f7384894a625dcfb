using Tindervale.Client.Core;
using Tindervale.Engine.Core;

namespace Tindervale.Client.UI.Windows;

/// <summary>
/// The view on the root of every window. The <see cref="ScreenService"/> opens and closes it; its own code only asks to be
/// closed, which may wait until the window has opened.
/// </summary>
public abstract class BaseWindow : SceneComponentBase, IWindow
{
    private WindowRuntimeContext? _context;
    private WindowHandle? _handle;
    private IWindowAnimationAdapter? _animationAdapter;
    private WindowCloseRequest? _queuedCloseRequest;

    /// <summary>Raised when the window's own code asks to be closed.</summary>
    public event Action<BaseWindow, WindowCloseRequest>? CloseRequested;

    public string Id => _context?.WindowId ?? "";

    public WindowType Type => _context?.WindowType ?? WindowType.Popup;

    public WindowState State { get; private set; }

    public bool IsInitialized => _context is not null;

    /// <summary>The handle of the latest opening.</summary>
    public WindowHandle? CurrentHandle => _handle;

    public virtual void Initialize(WindowRuntimeContext context)
    {
        ArgumentNullException.ThrowIfNull(context);
        _context = context;
        _animationAdapter ??= Object.Get<IWindowAnimationAdapter>() ?? new InlineNoneWindowAnimationAdapter();
    }

    public void BindHandle(WindowHandle handle) => _handle = handle;

    /// <summary>Called before every opening. Windows that take arguments read them here.</summary>
    public virtual void ApplyArgs(IWindowArgs? args)
    {
    }

    /// <summary>Shows the window and plays its open animation. The state changes before the first await.</summary>
    public async Task OpenAsync(CancellationToken cancellationToken)
    {
        EnsureInitialized();
        if (State is WindowState.Opening or WindowState.Opened or WindowState.Closing) return;
        Object.SetActive(true);
        State = WindowState.Opening;
        await OnOpenAsync(cancellationToken);
        await _animationAdapter!.PlayOpenAsync(new WindowAnimationContext(this, true, WindowCloseReason.None), cancellationToken);

        // The scene may have ended meanwhile.
        if (State != WindowState.Opening) return;
        State = WindowState.Opened;
        OnOpened();
    }

    public async Task CloseAsync(WindowCloseRequest? closeRequest, CancellationToken cancellationToken)
    {
        EnsureInitialized();
        if (State is not (WindowState.Opening or WindowState.Opened)) return;
        var request = closeRequest ?? new WindowCloseRequest(WindowCloseReason.None);
        _queuedCloseRequest = null;
        State = WindowState.Closing;
        await OnCloseAsync(request, cancellationToken);
        await _animationAdapter!.PlayCloseAsync(new WindowAnimationContext(this, false, request.Reason), cancellationToken);
        if (State != WindowState.Closing) return;
        Object.SetActive(false);
        State = WindowState.Closed;
        OnClosed(request);
    }

    /// <summary>Ends the window for good; it cannot open again.</summary>
    public void DisposeWindow()
    {
        if (State == WindowState.Disposed) return;
        _queuedCloseRequest = null;
        _handle = null;
        _context = null;
        State = WindowState.Disposed;
        OnDisposed();
    }

    /// <summary>Queues a close while the window is opening. The first request wins; later ones return true but are dropped.</summary>
    public bool TryQueueCloseRequest(WindowCloseRequest? closeRequest)
    {
        if (State != WindowState.Opening) return false;
        _queuedCloseRequest ??= closeRequest ?? new WindowCloseRequest(WindowCloseReason.None);
        return true;
    }

    public bool TryDequeueCloseRequest(out WindowCloseRequest? closeRequest)
    {
        closeRequest = _queuedCloseRequest;
        _queuedCloseRequest = null;
        return closeRequest is not null;
    }

    /// <summary>Closes the window at once, without hooks.</summary>
    public void CompleteFromSceneUnload()
    {
        _queuedCloseRequest = null;
        Object.SetActive(false);
        State = WindowState.Closed;
    }

    /// <summary>Logs the error and closes the window at once, without hooks.</summary>
    public void CompleteWithError(Exception exception)
    {
        Log.Error($"Window '{Id}' failed: {exception}", this);
        CompleteFromSceneUnload();
    }

    public void Close() => Close(WindowCloseReason.User);

    public void Close(WindowCloseReason reason) => RequestClose(new WindowCloseRequest(reason));

    /// <summary>Asks to close with a result for the window's opener.</summary>
    public void Close<TResult>(TResult result) => Close(result, WindowCloseReason.User);

    public void Close<TResult>(TResult result, WindowCloseReason reason) => RequestClose(new WindowCloseRequest(reason, result));

    public void RequestClose(WindowCloseRequest closeRequest)
    {
        if (State is WindowState.Closing or WindowState.Closed or WindowState.Disposed) return;
        if (!TryQueueCloseRequest(closeRequest)) CloseRequested?.Invoke(this, closeRequest);
    }

    protected virtual Task OnOpenAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    protected virtual Task OnCloseAsync(WindowCloseRequest closeRequest, CancellationToken cancellationToken) => Task.CompletedTask;

    protected virtual void OnOpened()
    {
    }

    protected virtual void OnClosed(WindowCloseRequest closeRequest)
    {
    }

    protected virtual void OnDisposed()
    {
    }

    private void EnsureInitialized()
    {
        if (!IsInitialized) throw new InvalidOperationException($"{GetType().Name} is not initialized.");
    }

    /// <summary>An animation adapter that plays nothing: the window appears and vanishes at once.</summary>
    private sealed class InlineNoneWindowAnimationAdapter : IWindowAnimationAdapter
    {
        public bool IsSkippable => true;

        public Task PlayOpenAsync(WindowAnimationContext context, CancellationToken token) => Task.CompletedTask;

        public Task PlayCloseAsync(WindowAnimationContext context, CancellationToken token) => Task.CompletedTask;

        public void Skip()
        {
        }

        public void CompleteImmediately()
        {
        }
    }
}
