using Tindervale.Engine.Tasks;

namespace Tindervale.Client.Tutorials.Battle;

internal static class LessonWaits
{
    /// <summary>Waits for the end of the next frame, when layout is done. Returns true if cancelled.</summary>
    public static async ValueTask<bool> EndOfNextFrameAsync(CancellationToken token) =>
        await Frames.NextUpdate(token).Quietly() || await Frames.EndOfFrame(token).Quietly();
}
