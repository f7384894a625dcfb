using Tindervale.Client.Tests.Run.Checkpoint;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Run.Checkpoint;

namespace Tindervale.Client.Tests.Menu.Shell;

/// <summary>Replaces the game's file system until disposed. It records every version of the save and of the folder, and can refuse to be written.</summary>
internal sealed class WatchedDisk : IFileSystem, IDisposable
{
    public const string Refusal = "The disk is full.";

    private readonly IFileSystem _disk = FileStore.Files;

    public WatchedDisk() => FileStore.Files = this;

    /// <summary>Every version of the save: what a power cut at some moment would have left.</summary>
    public List<string> Saves { get; } = [];

    /// <summary>The folder after each change of the save or the checkpoint, also between two changes in one frame.</summary>
    public List<(string Name, string Text)[]> Folders { get; } = [];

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

    public void Delete(string path)
    {
        _disk.Delete(path);
        RecordFolder(path);
    }

    public void Move(string from, string to)
    {
        _disk.Move(from, to);
        if (Path.GetFileName(to) == "save.json") Saves.Add(FileStore.ReadText(to));
        RecordFolder(to);
    }

    public void Keep(string path, string secondName) => _disk.Keep(path, secondName);

    public void CreateFolder(string path) => _disk.CreateFolder(path);

    public IReadOnlyList<string> List(string folder) => _disk.List(folder);

    private void RecordFolder(string changedPath)
    {
        if (Path.GetFileName(changedPath) is "save.json" or RunProgressSaveService.FileName) Folders.Add(RunScenes.ReadFiles());
    }
}
