using Tindervale.Engine.Tasks;

namespace Tindervale.Client.Tutorials.Battle;

internal static class LessonWaits
{
    /// <summary>Until all has its place on the screen. True if the wait was cancelled.</summary>
    public static async ValueTask<bool> EndOfNextFrameAsync(CancellationToken token) =>
        await Frames.NextUpdate(token).Quietly() || await Frames.EndOfFrame(token).Quietly();
}
