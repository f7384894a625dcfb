namespace Tindervale.Desktop;

/// <summary>
/// Keeps a second copy of the game out of a data folder, where each would write its own state over the other's. The lock is
/// an open file, not the file's existence, so the system releases it however the process ends.
/// </summary>
internal sealed class DataFolderLock(FileStream? file) : IDisposable
{
    private const string FileName = "game.lock";

    /// <summary>A sharing violation on Windows, EWOULDBLOCK elsewhere.</summary>
    private static int HeldByAnother => OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsLinux() ? 11 : 35;

    /// <summary>Returns null if another process holds the lock.</summary>
    public static DataFolderLock? TryTake(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return new DataFolderLock(new FileStream(Path.Combine(folder, FileName), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A folder that cannot be written is no reason to refuse the game.
            return e.HResult == HeldByAnother ? null : new DataFolderLock(null);
        }
    }

    public void Dispose() => file?.Dispose();
}
