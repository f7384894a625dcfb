/*
 * Adds log entries to its list; Dispose can detach the handler because delegates with the same
 * target and method are equal.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Tests;

/// <summary>Records what is logged until disposed.</summary>
public sealed class LogRecorder : IDisposable
{
    public LogRecorder() => Log.Written += Entries.Add;

    public List<LogEntry> Entries { get; } = [];

    public IEnumerable<string> Texts => Entries.Select(entry => entry.Text);

    public void Dispose() => Log.Written -= Entries.Add;
}
