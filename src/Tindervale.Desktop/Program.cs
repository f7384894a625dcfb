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
    if (options.Data is { } folder) FileStore.DataFolder = folder;
    using var folderLock = DataFolderLock.TryTake(FileStore.DataFolder);
    if (folderLock is null)
    {
        const string Refusal = "Tindervale is already running.";
        Console.Error.WriteLine(Refusal);
        if (options.Seconds is null) GameWindow.ShowError(Refusal);
        return 1;
    }

    using var host = new DesktopHost(new TindervaleGame(), options);
    return host.Run();
}
catch (Exception e) when (options.Seconds is null)
{
    // There may be no console to read it in.
    Console.Error.WriteLine(e);
    GameWindow.ShowError(e.Message);
    return 1;
}
