using System.Diagnostics;
using System.Text.RegularExpressions;
using SkiaSharp;
using Xunit;

namespace Tindervale.Desktop.Tests;

public sealed partial class ProgramTests : IDisposable
{
    private const string NoScreen = "nothing";

    private readonly string _folder = Directory.CreateTempSubdirectory("tindervale-program-").FullName;

    private static CancellationToken Cancellation => TestContext.Current.CancellationToken;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("offscreen")]
    [InlineData("dummy")]
    [InlineData(NoScreen)]
    public async Task It_runs_without_a_person_and_leaves_a_picture(string screen)
    {
        var picture = Path.Combine(_folder, "last.png");

        var (code, _) = await Launch.RunAsync(["--data", _folder, "--seconds", "1.5", "--picture", picture], ("SDL_VIDEODRIVER", screen));

        var log = Path.Combine(_folder, "errors.log");
        Assert.True(code == 0, File.Exists(log) ? await File.ReadAllTextAsync(log, Cancellation) : "no error was logged");
        using var image = SKBitmap.Decode(picture);
        Assert.Equal((540, 1110), (image.Width, image.Height));
        Assert.True(image.Pixels.Distinct().Count() > 1000);
    }

    [Fact]
    public async Task Without_a_screen_it_says_in_one_sentence_what_it_needs()
    {
        var (code, errors) = await Launch.RunAsync(["--data", _folder, "--seconds", "1"], ("SDL_VIDEODRIVER", NoScreen));

        Assert.Equal(1, code);
        Assert.Matches(@"^Tindervale needs a screen .*--seconds and --picture[^.\n]*\.$", errors);
    }

    [Fact]
    public async Task Without_a_place_for_saves_it_names_the_way_out()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems do not take the home folder from the environment.");

        // Nobody can create a folder inside a file, whatever his rights.
        var home = Path.Combine(_folder, "file");
        await File.WriteAllTextAsync(home, "", Cancellation);

        var (code, errors) = await Launch.RunAsync(["--seconds", "1"], ("HOME", home), ("XDG_DATA_HOME", null));

        Assert.Equal(1, code);
        Assert.Matches(@"^Tindervale [^.\n]*--data FOLDER\.$", errors);
    }

    [Theory]
    [InlineData("TERM")]
    [InlineData("HUP")]
    public async Task It_saves_before_it_is_ended_from_outside(string signal)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There are no such signals.");

        // Started under nohup, programs are deaf to HUP, as they should be.
        if (await RunInShellAsync($"kill -{signal} $$") == 0) return;

        var save = Path.Combine(_folder, "save.json");
        using var program = Launch.Start(["--data", _folder, "--seconds", "600"]);
        try
        {
            while (!File.Exists(Path.Combine(_folder, "run-progress-save.json")) && !program.HasExited) await Task.Delay(20, Cancellation);
            await Task.Delay(500, Cancellation);
            var before = await CountWritesAsync();

            Assert.Equal(0, await RunInShellAsync($"kill -{signal} {program.Id}"));
            await program.WaitForExitAsync(Cancellation).WaitAsync(TimeSpan.FromMinutes(1), Cancellation);

            Assert.Equal(0, program.ExitCode);
            Assert.True(await CountWritesAsync() > before);
        }
        finally
        {
            program.Kill();
            await program.WaitForExitAsync(Cancellation);
        }

        async Task<int> CountWritesAsync() =>
            int.Parse(WriteCount().Match(await File.ReadAllTextAsync(save, Cancellation)).Groups[1].ValueSpan, provider: null);
    }

    private static async Task<int> RunInShellAsync(string command)
    {
        using var shell = Process.Start("sh", ["-c", command]);
        await shell.WaitForExitAsync(Cancellation);
        return shell.ExitCode;
    }

    [GeneratedRegex(@"""WriteCount"":\s*(\d+)")]
    private static partial Regex WriteCount();
}
