using Tindervale.Client.Bootstrap;
using Tindervale.Desktop;

if (Options.Parse(args) is not { } options)
{
    Console.Error.WriteLine(Options.Help);
    return 2;
}

try
{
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
