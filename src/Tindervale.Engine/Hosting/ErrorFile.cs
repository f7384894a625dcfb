using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Hosting;

/// <summary>Keeps errors in "errors.log" beside the save, also while the log itself is switched off.</summary>
internal sealed class ErrorFile : IDisposable
{
    private const string FileName = "errors.log";
    private const int MostCharacters = 1_000_000;

    private int _characters;

    public ErrorFile() => Log.ErrorWritten += Write;

    public void Dispose() => Log.ErrorWritten -= Write;

    private void Write(LogEntry entry)
    {
        // An error that comes every frame must not fill the disk.
        if (_characters > MostCharacters) return;
        var line = $"{Clock.UtcNow:yyyy-MM-dd HH:mm:ss} frame {Time.Frame} {entry.Source}: {entry.Text}\n";
        _characters += line.Length;
        try
        {
            FileStore.CreateDataFolder();
            File.AppendAllText(FileStore.PathOf(FileName), line);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The one error that cannot be logged.
        }
    }
}
