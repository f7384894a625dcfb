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

    void Copy(string from, string to);
    void CreateFolder(string path);
    IReadOnlyList<string> List(string folder);
}

public sealed class DiskFileSystem : IFileSystem
{
    public bool Exists(string path) => File.Exists(path);

    public long Length(string path) => new FileInfo(path).Length;

    public byte[] Read(string path) => File.ReadAllBytes(path);

    public void Write(string path, ReadOnlySpan<byte> content)
    {
        using var stream = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
        stream.Write(content);
        stream.Flush(flushToDisk: true);
    }

    public void Delete(string path) => File.Delete(path);

    public void Move(string from, string to) => File.Move(from, to, overwrite: true);

    public void Copy(string from, string to)
    {
        // Through Write, so that the copy is on the disk before anything is moved over its source.
        Write(to, Read(from));
    }

    public void CreateFolder(string path) => Directory.CreateDirectory(path);

    public IReadOnlyList<string> List(string folder) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder).Order(StringComparer.Ordinal).ToArray() : [];
}
