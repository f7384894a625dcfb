using System.Diagnostics;
using SkiaSharp;
using Xunit;

namespace Tindervale.Desktop.Tests;

/// <summary>Starts the program itself, on a screen that nobody sees.</summary>
public sealed class ProgramTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tindervale-program-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("offscreen")]
    [InlineData("dummy")]
    public async Task It_runs_without_a_person_and_leaves_a_picture(string screen)
    {
        var picture = Path.Combine(_folder, "last.png");
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Tindervale.exe" : "Tindervale"),
            ["--data", _folder, "--seconds", "1.5", "--picture", picture]);
        start.Environment["SDL_VIDEODRIVER"] = screen;
        start.Environment["SDL_AUDIODRIVER"] = "dummy";

        using var program = Process.Start(start)!;
        await program.WaitForExitAsync(TestContext.Current.CancellationToken);

        var log = Path.Combine(_folder, "errors.log");
        Assert.True(program.ExitCode == 0, File.Exists(log) ? await File.ReadAllTextAsync(log, TestContext.Current.CancellationToken) : "no error was logged");
        using var image = SKBitmap.Decode(picture);
        Assert.Equal((540, 1110), (image.Width, image.Height));
        Assert.True(image.Pixels.Distinct().Count() > 1000);
    }
}
