using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Client.UI.Windows;

/// <summary>How a window ended.</summary>
public sealed class WindowCloseResult(WindowCloseReason reason, object? result = null, Exception? error = null)
{
    public WindowCloseReason Reason { get; } = reason;

    public object? Result { get; } = result;

    public Exception? Error { get; } = error;

    /// <summary>Gets the result if it is a <typeparamref name="T"/>; numbers and enums are not converted.</summary>
    public bool TryGetResult<T>([MaybeNullWhen(false)] out T result)
    {
        result = Result is T value ? value : default;
        return Result is T;
    }
}

/// <summary>How a window closed, together with its typed result.</summary>
/// <param name="Result">The default value if there was none, which may look real: check <paramref name="HasResult"/>.</param>
public readonly record struct WindowResult<TResult>(WindowCloseReason CloseReason, TResult? Result, bool HasResult, Exception? Error);

/// <summary>One opening of a window. It completes once, when the window closes, and outlives it.</summary>
public class WindowHandle
{
    // Waiters must not run inside the close that completes the handle.
    private readonly TaskCompletionSource<WindowCloseResult> _closeCompletionSource =
        new(TaskCreationOptions.RunContinuationsAsynchronously);

    private WindowCloseResult? _closeResult;

    public bool IsCompleted => _closeResult is not null;

    public WindowCloseReason CloseReason => _closeResult?.Reason ?? WindowCloseReason.None;

    public object? Result => _closeResult?.Result;

    public Exception? Error => _closeResult?.Error;

    /// <summary>Completes the handle; meant for the window framework. Returns false if it was already completed.</summary>
    public bool TrySetClosed(WindowCloseResult? closeResult)
    {
        if (!TryComplete(closeResult)) return false;
        ReleaseWaiters();
        return true;
    }

    /// <summary>Waits for the window to close. Never throws: an error is part of the result.</summary>
    public Task<WindowCloseResult> AwaitCloseAsync() =>
        _closeResult is { } result ? Task.FromResult(result) : _closeCompletionSource.Task;

    public bool TryGetResult<T>([MaybeNullWhen(false)] out T result)
    {
        result = default;
        return _closeResult?.TryGetResult(out result) == true;
    }

    /// <summary>
    /// Completes the handle while the close still has steps to go. Awaiters resume only after <see cref="ReleaseWaiters"/>, when
    /// the next window may be opened.
    /// </summary>
    internal bool TryComplete(WindowCloseResult? closeResult)
    {
        if (closeResult is null || IsCompleted) return false;
        _closeResult = closeResult;
        return true;
    }

    internal void ReleaseWaiters()
    {
        if (_closeResult is not null) _closeCompletionSource.TrySetResult(_closeResult);
    }
}

/// <summary>The handle of a window that closes with a <typeparamref name="TResult"/>.</summary>
public sealed class WindowHandle<TResult> : WindowHandle
{
    /// <summary>Waits for the result; returns the default value if the window closed without one.</summary>
    public async Task<TResult?> AwaitResultAsync() => (await AwaitWindowResultAsync()).Result;

    public async Task<WindowResult<TResult>> AwaitWindowResultAsync()
    {
        var close = await AwaitCloseAsync();
        var hasResult = close.TryGetResult<TResult>(out var result);
        return new WindowResult<TResult>(close.Reason, result, hasResult, close.Error);
    }
}
