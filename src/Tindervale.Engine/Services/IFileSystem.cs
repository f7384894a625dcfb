using System.Runtime.InteropServices;

namespace Tindervale.Engine.Services;

/// <summary>The file operations the game is allowed; tests replace it to make any of them fail.</summary>
public interface IFileSystem
{
    bool Exists(string path);
    long Length(string path);
    byte[] Read(string path);

    /// <summary>Writes the whole file; its content has reached the disk when this returns.</summary>
    void Write(string path, ReadOnlySpan<byte> content);

    void Delete(string path);

    /// <summary>Moves in one step; an existing target is replaced whole.</summary>
    void Move(string from, string to);

    /// <summary>
    /// Keeps the present content of a file under a second name, which is replaced if it exists. It may cost no writing at
    /// all, so it is the way to a backup.
    /// </summary>
    void Keep(string path, string secondName);

    void CreateFolder(string path);
    IReadOnlyList<string> List(string folder);
}

public sealed partial class DiskFileSystem : IFileSystem
{
    public bool Exists(string path) => File.Exists(path);

    public long Length(string path) => new FileInfo(path).Length;

    public byte[] Read(string path)
    {
        byte[] content = [];
        Insist(() => content = File.ReadAllBytes(path));
        return content;
    }

    public void Write(string path, ReadOnlySpan<byte> content)
    {
        // A new file, never the old one cut short: that one may be kept under a second name.
        Delete(path);
        using var stream = new FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.Read, bufferSize: 0);
        stream.Write(content);
        stream.Flush(flushToDisk: true);
    }

    public void Delete(string path) => Insist(() => File.Delete(path));

    public void Move(string from, string to) => Insist(() => File.Move(from, to, overwrite: true));

    public void Keep(string path, string secondName)
    {
        Delete(secondName);
        if (!TryLink(path, secondName)) Write(secondName, Read(path));
    }

    public void CreateFolder(string path) => Directory.CreateDirectory(path);

    public IReadOnlyList<string> List(string folder) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder).Order(StringComparer.Ordinal).ToArray() : [];

    /// <summary>Repeats an operation for a moment on Windows, where a virus scanner may hold a file that was just written.</summary>
    private static void Insist(Action operation)
    {
        const int Repeats = 10;
        const int PauseMilliseconds = 20;
        for (var left = OperatingSystem.IsWindows() ? Repeats : 0; ; left--)
        {
            try
            {
                operation();
                return;
            }
            catch (Exception e) when (left > 0 && e is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(PauseMilliseconds);
            }
        }
    }

    // Both names then stand for the same content on the disk. Some file systems, such as those of memory sticks, cannot.
    private static bool TryLink(string path, string secondName) =>
        OperatingSystem.IsWindows() ? CreateHardLink(secondName, path, 0) : link(path, secondName) == 0;

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int link(string path, string secondName);

    [LibraryImport("kernel32", EntryPoint = "CreateHardLinkW", StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool CreateHardLink(string secondName, string path, nint securityAttributes);
}
