using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Debugging;

public interface IDebugMenuConfigStorage
{
    /// <summary>What was saved last; the defaults when there is nothing that can be read.</summary>
    DebugMenuConfig Load();

    void Save(DebugMenuConfig config);
}

/// <summary>Keeps the configuration in a file beside the save. A file that cannot be read or written never stops the game.</summary>
public sealed class FileDebugMenuConfigStorage : IDebugMenuConfigStorage
{
    private const string FileName = "debug-menu-config.json";

    private readonly string _path = FileStore.PathOf(FileName);

    public DebugMenuConfig Load()
    {
        try
        {
            if (FileStore.Exists(_path)) return RecordJson.Read<DebugMenuConfig>(FileStore.ReadText(_path)) ?? new DebugMenuConfig();
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }

        return new DebugMenuConfig();
    }

    public void Save(DebugMenuConfig config)
    {
        try
        {
            FileStore.WriteText(_path, RecordJson.Write(config, pretty: true));
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }
}
