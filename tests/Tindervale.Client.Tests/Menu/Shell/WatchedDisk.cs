using Tindervale.Engine.Services;

namespace Tindervale.Client.Tests.Menu.Shell;

/// <summary>Replaces the game's file system until disposed. It records every version of the save, and can refuse to be written.</summary>
internal sealed class WatchedDisk : IFileSystem, IDisposable
{
    public const string Refusal = "The disk is full.";

    private readonly IFileSystem _disk = FileStore.Files;

    public WatchedDisk() => FileStore.Files = this;

    /// <summary>Every version of the save: what a power cut at some moment would have left.</summary>
    public List<string> Saves { get; } = [];

    public bool IsFull { get; set; }

    public void Dispose() => FileStore.Files = _disk;

    public bool Exists(string path) => _disk.Exists(path);

    public long Length(string path) => _disk.Length(path);

    public byte[] Read(string path) => _disk.Read(path);

    public void Write(string path, ReadOnlySpan<byte> content)
    {
        if (IsFull && path.EndsWith(".tmp", StringComparison.Ordinal)) throw new IOException(Refusal);
        _disk.Write(path, content);
    }

    public void Delete(string path) => _disk.Delete(path);

    public void Move(string from, string to)
    {
        _disk.Move(from, to);
        if (Path.GetFileName(to) == "save.json") Saves.Add(FileStore.ReadText(to));
    }

    public void Keep(string path, string secondName) => _disk.Keep(path, secondName);

    public void CreateFolder(string path) => _disk.CreateFolder(path);

    public IReadOnlyList<string> List(string folder) => _disk.List(folder);
}
