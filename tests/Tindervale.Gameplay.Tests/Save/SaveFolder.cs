/*
 * Points FileStore at a new temporary directory for the lifetime of the object and puts the
 * previous folder back on disposal, resetting preferences and user meta state at both ends.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.UserMeta;

namespace Tindervale.Gameplay.Tests.Save;

/// <summary>An empty data folder, deleted with its contents when disposed.</summary>
public sealed class SaveFolder : IDisposable
{
    private readonly string _before = FileStore.DataFolder;

    public SaveFolder()
    {
        FileStore.DataFolder = Directory.CreateTempSubdirectory("tindervale-saves-").FullName;
        Preferences.Reset();
        UserMetaService.ResetStaticState();
    }

    public IEnumerable<string> FileNames => FileStore.List().Select(path => Path.GetFileName(path));

    public void Dispose()
    {
        // A test may leave a failing file system in place, so the disk has to be back before the
        // delete.
        FileStore.Files = new DiskFileSystem();
        Directory.Delete(FileStore.DataFolder, recursive: true);
        FileStore.DataFolder = _before;
        Preferences.Reset();
        UserMetaService.ResetStaticState();
    }
}
