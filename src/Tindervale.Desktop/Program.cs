using Tindervale.Client.Bootstrap;
using Tindervale.Desktop;
using Tindervale.Engine.Services;

if (Options.Parse(args) is not { } options)
{
    Console.Error.WriteLine(Options.Help);
    return 2;
}

SystemMemory.ReturnLargeBlocks();
try
{
    using var folderLock = DataFolderLock.TryTake(FindDataFolder(options)) ?? throw new StartRefusal("Tindervale is already running.");
    using var host = new DesktopHost(new TindervaleGame(), options);
    return host.Run();
}
catch (Exception e) when (options.Seconds is null || e is StartRefusal)
{
    // There may be no console to read it in.
    Console.Error.WriteLine(e is StartRefusal ? e.Message : e);
    if (options.Seconds is null) GameWindow.ShowError(e.Message);
    return 1;
}

static string FindDataFolder(Options options)
{
    if (options.Data is { } folder) FileStore.DataFolder = folder;
    try
    {
        return FileStore.DataFolder;
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException)
    {
        throw new StartRefusal("Tindervale finds no place for its saves in your home folder; name another one with --data FOLDER.");
    }
}
