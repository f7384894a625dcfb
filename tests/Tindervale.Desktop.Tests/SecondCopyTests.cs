using Xunit;

namespace Tindervale.Desktop.Tests;

/// <summary>Starts the program more than once on one data folder.</summary>
public sealed class SecondCopyTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tindervale-copies-").FullName;

    private static CancellationToken Cancellation => TestContext.Current.CancellationToken;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_second_copy_is_refused_until_the_first_has_ended_even_by_a_kill()
    {
        var save = Path.Combine(_folder, "save.json");
        var picture = Path.Combine(_folder, "second.png");
        using var first = Launch.Start(["--data", _folder, "--seconds", "600"]);
        try
        {
            while (!File.Exists(save) && !first.HasExited) await Task.Delay(20, Cancellation);
            var (code, errors) = await Launch.RunAsync(["--data", _folder, "--seconds", "0.1", "--picture", picture]);
            Assert.Equal((1, "Tindervale is already running."), (code, errors));
            Assert.False(File.Exists(picture));
            Assert.Matches(Launches(1), await File.ReadAllTextAsync(save, Cancellation));
        }
        finally
        {
            first.Kill();
            await first.WaitForExitAsync(Cancellation);
        }

        Assert.Equal(0, (await Launch.RunAsync(["--data", _folder, "--seconds", "0.1"])).Code);
        Assert.Matches(Launches(2), await File.ReadAllTextAsync(save, Cancellation));

        static string Launches(int count) => $@"SessionNumber"":\s*{count}\b";
    }

    [Fact]
    public async Task A_folder_that_cannot_be_written_is_not_refused()
    {
        // Nobody can create a folder inside a file, whatever his rights.
        var file = Path.Combine(_folder, "file");
        var picture = Path.Combine(_folder, "last.png");
        await File.WriteAllTextAsync(file, "", Cancellation);

        await Launch.RunAsync(["--data", Path.Combine(file, "data"), "--seconds", "0.1", "--picture", picture]);

        Assert.True(File.Exists(picture));
    }
}
