using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Client.Windows;

/// <summary>How a window ended.</summary>
public sealed class WindowCloseResult(WindowCloseReason reason, object? result = null, Exception? error = null)
{
    public WindowCloseReason Reason { get; } = reason;

    public object? Result { get; } = result;

    public Exception? Error { get; } = error;

    /// <summary>True for a value of exactly the type that is asked for.</summary>
    public bool TryGetResult<T>([MaybeNullWhen(false)] out T result)
    {
        result = Result is T value ? value : default;
        return Result is T;
    }
}

/// <summary>A window's end together with the answer it was closed with.</summary>
/// <param name="Result">The default value without an answer, which may look like one: ask <paramref name="HasResult"/>.</param>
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

    /// <summary>Called by the windows' own machinery. False, and without effect, if the window has ended already.</summary>
    public bool TrySetClosed(WindowCloseResult? closeResult)
    {
        if (!TryComplete(closeResult)) return false;
        ReleaseWaiters();
        return true;
    }

    /// <summary>Never fails: an error is part of the result.</summary>
    public Task<WindowCloseResult> AwaitCloseAsync() =>
        _closeResult is { } result ? Task.FromResult(result) : _closeCompletionSource.Task;

    public bool TryGetResult<T>([MaybeNullWhen(false)] out T result)
    {
        result = default;
        return _closeResult?.TryGetResult(out result) == true;
    }

    /// <summary>
    /// Completes the handle while its window's close still has steps to go. Who waits for it goes on only after
    /// <see cref="ReleaseWaiters"/>, when the next window may be opened.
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

/// <summary>An opening that is answered with a <typeparamref name="TResult"/>.</summary>
public sealed class WindowHandle<TResult> : WindowHandle
{
    /// <summary>The answer, or the default value for a window that was closed without one.</summary>
    public async Task<TResult?> AwaitResultAsync() => (await AwaitWindowResultAsync()).Result;

    public async Task<WindowResult<TResult>> AwaitWindowResultAsync()
    {
        var close = await AwaitCloseAsync();
        var hasResult = close.TryGetResult<TResult>(out var result);
        return new WindowResult<TResult>(close.Reason, result, hasResult, close.Error);
    }
}
