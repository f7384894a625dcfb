using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Tests.Save;

/// <summary>
/// The disk of a process that is killed after a number of file operations: the next one fails, a write half done, and so
/// does everything after it.
/// </summary>
public sealed class StoppingFileSystem(int operationsLeft) : IFileSystem
{
    private readonly DiskFileSystem _disk = new();
    private int _operationsLeft = operationsLeft;

    public bool HasStopped { get; private set; }

    public bool Exists(string path) => _disk.Exists(path);

    public long Length(string path) => _disk.Length(path);

    public byte[] Read(string path) => _disk.Read(path);

    public void Write(string path, ReadOnlySpan<byte> content)
    {
        if (!HasStopped && _operationsLeft == 0) _disk.Write(path, content[..(content.Length / 2)]);
        Count();
        _disk.Write(path, content);
    }

    public void Delete(string path)
    {
        Count();
        _disk.Delete(path);
    }

    public void Move(string from, string to)
    {
        Count();
        _disk.Move(from, to);
    }

    public void Keep(string path, string secondName)
    {
        Count();
        _disk.Keep(path, secondName);
    }

    public void CreateFolder(string path)
    {
        Count();
        _disk.CreateFolder(path);
    }

    public IReadOnlyList<string> List(string folder) => _disk.List(folder);

    private void Count()
    {
        HasStopped |= _operationsLeft-- <= 0;
        if (HasStopped) throw new IOException("The process was stopped here.");
    }
}
