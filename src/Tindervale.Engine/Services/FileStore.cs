using System.Text;

namespace Tindervale.Engine.Services;

/// <summary>
/// The player's files. Paths are names inside <see cref="DataFolder"/> or full paths. All calls are synchronous,
/// and a write is on the disk when it returns.
/// </summary>
public static class FileStore
{
    private static readonly UTF8Encoding s_utf8 = new(encoderShouldEmitUTF8Identifier: false);

    private static string? s_dataFolder;

    public static IFileSystem Files { get; set; } = new DiskFileSystem();

    /// <summary>Where saves and settings lie; asked for at first use, so that a host can set it before.</summary>
    public static string DataFolder
    {
        get => s_dataFolder ??= DefaultFolder();
        set => s_dataFolder = Path.GetFullPath(value);
    }

    public static string PathOf(string name) => Path.Combine(DataFolder, name);

    public static bool Exists(string path) => Files.Exists(PathOf(path));

    public static long Length(string path) => Files.Length(PathOf(path));

    public static string ReadText(string path)
    {
        var bytes = Files.Read(PathOf(path));
        var start = bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? Encoding.UTF8.Preamble.Length : 0;
        return s_utf8.GetString(bytes, start, bytes.Length - start);
    }

    public static void WriteText(string path, string text) => WriteBytes(path, s_utf8.GetBytes(text));

    public static void WriteBytes(string path, ReadOnlySpan<byte> content)
    {
        var full = PathOf(path);
        CreateFolderOf(full);
        Files.Write(full, content);
    }

    public static void Delete(string path) => Files.Delete(PathOf(path));

    /// <summary>Moves a file; an existing target is replaced in the same step.</summary>
    public static void Move(string from, string to)
    {
        var target = PathOf(to);
        CreateFolderOf(target);
        Files.Move(PathOf(from), target);
    }

    /// <summary>Keeps the present content of a file under a second name; what that name held is replaced.</summary>
    public static void Keep(string path, string secondName) => Files.Keep(PathOf(path), PathOf(secondName));

    /// <summary>
    /// Puts <paramref name="source"/> in the place of <paramref name="target"/> and keeps the old target as
    /// <paramref name="backup"/>. Stopped at any point, a whole target and a whole backup remain: the old file is kept
    /// aside first, the new one moved over it, and only then the one aside becomes the backup.
    /// </summary>
    public static void Replace(string source, string target, string backup)
    {
        var aside = backup + ".new";
        Keep(target, aside);
        Move(source, target);
        Move(aside, backup);
    }

    /// <summary>Full paths of the files in a folder, sorted by name; none when there is no such folder.</summary>
    public static IReadOnlyList<string> List(string folder = "") => Files.List(PathOf(folder));

    public static void CreateDataFolder() => Files.CreateFolder(DataFolder);

    private static void CreateFolderOf(string fullPath)
    {
        if (Path.GetDirectoryName(fullPath) is { Length: > 0 } folder) Files.CreateFolder(folder);
    }

    private static string DefaultFolder()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
        return Path.Combine(home.Length > 0 ? home : AppContext.BaseDirectory, "Tindervale");
    }
}
