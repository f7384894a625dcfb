using Tindervale.Desktop;
using Tindervale.Engine.Hosting;

if (Options.Parse(args) is not { } options)
{
    Console.Error.WriteLine(Options.Help);
    return 2;
}

using var host = new DesktopHost(new EmptyGame(), options);
return host.Run();
