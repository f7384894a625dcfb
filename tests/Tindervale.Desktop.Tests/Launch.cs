using System.Diagnostics;
using Xunit;

namespace Tindervale.Desktop.Tests;

/// <summary>Starts the program as a process of its own, without sound and, unless a test says otherwise, on a screen that nobody sees.</summary>
internal static class Launch
{
    public static Process Start(IEnumerable<string> arguments, params ReadOnlySpan<(string Name, string? Value)> environment)
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Tindervale.exe" : "Tindervale");
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardError = true, RedirectStandardOutput = true };
        start.Environment["SDL_VIDEODRIVER"] = start.Environment["SDL_AUDIODRIVER"] = "dummy";
        foreach (var (name, value) in environment) start.Environment[name] = value;
        var process = Process.Start(start)!;
        process.BeginOutputReadLine();
        return process;
    }

    /// <summary>Runs the program to its end; returns its exit code and what it wrote as errors.</summary>
    public static async Task<(int Code, string Errors)> RunAsync(
        IEnumerable<string> arguments, params (string Name, string? Value)[] environment)
    {
        using var process = Start(arguments, environment);
        var cancellation = TestContext.Current.CancellationToken;
        var errors = await process.StandardError.ReadToEndAsync(cancellation);
        await process.WaitForExitAsync(cancellation);
        return (process.ExitCode, errors.Trim());
    }
}
