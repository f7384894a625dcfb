using Tindervale.Desktop;
using Tindervale.Client.Stage;

if (Options.Parse(args) is not { } options)
{
    Console.Error.WriteLine(Options.Help);
    return 2;
}

using var host = new DesktopHost(new StageGame(), options);
return host.Run();
