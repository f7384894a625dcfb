using Tindervale.Engine.Tasks;

namespace Tindervale.Client.Tutorials.Battle;

/// <summary>The one thing that a lesson waits for. Whatever begins ends what was before it.</summary>
internal sealed class LessonRoutine
{
    private CancellationTokenSource? _cancellation;

    public bool IsRunning => _cancellation is not null;

    /// <summary>Until all has its place on the screen. True if the wait was cancelled.</summary>
    public static async ValueTask<bool> WaitForEndOfNextFrameAsync(CancellationToken token) =>
        await Frames.NextUpdate(token).Quietly() || await Frames.EndOfFrame(token).Quietly();

    public CancellationToken Begin(CancellationToken runCancellation = default)
    {
        Cancel();
        _cancellation = CancellationTokenSource.CreateLinkedTokenSource(runCancellation);
        return _cancellation.Token;
    }

    /// <summary>For a routine that has come to its end. It leaves one alone that has taken its place.</summary>
    public void End(CancellationToken token)
    {
        if (_cancellation?.Token == token) Cancel();
    }

    public void Cancel()
    {
        using var cancellation = _cancellation;
        _cancellation = null;
        cancellation?.Cancel();
    }
}
