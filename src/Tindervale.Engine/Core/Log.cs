namespace Tindervale.Engine.Core;

public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>One line of the log; <see cref="Source"/> is the object it concerns.</summary>
public readonly record struct LogEntry(LogLevel Level, string Text, object? Source, Exception? Exception);

/// <summary>
/// The log. Sinks that listen to <see cref="Written"/> obey <see cref="Enabled"/> and <see cref="Filter"/>;
/// errors always reach <see cref="ErrorWritten"/>, so that a switched-off log hides none of them.
/// </summary>
public static class Log
{
    public static event Action<LogEntry>? Written;
    public static event Action<LogEntry>? ErrorWritten;

    /// <summary>Raised for every entry, even while the log is disabled or filtered.</summary>
    internal static event Action<LogEntry>? Recorded;

    public static bool Enabled { get; set; } = true;

    /// <summary>The lowest level that is written.</summary>
    public static LogLevel Filter { get; set; } = LogLevel.Info;

    public static void Info(string text, object? source = null) => Write(new LogEntry(LogLevel.Info, text, source, null));

    public static void Warning(string text, object? source = null) => Write(new LogEntry(LogLevel.Warning, text, source, null));

    public static void Error(string text, object? source = null) => Write(new LogEntry(LogLevel.Error, text, source, null));

    /// <summary>Writes an exception; <paramref name="text"/> says what failed, where the exception itself does not.</summary>
    public static void Exception(Exception exception, object? source = null, string? text = null) =>
        Write(new LogEntry(LogLevel.Exception, text is null ? exception.ToString() : $"{text}: {exception}", source, exception));

    /// <summary>Calls a callback whose failure must not stop the caller: exceptions are logged and swallowed.</summary>
    public static void Guard(Action action, object? source = null)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Exception(e, source);
        }
    }

    /// <summary>Removes all sinks and settings.</summary>
    public static void Reset()
    {
        Written = null;
        ErrorWritten = null;
        Recorded = null;
        Enabled = true;
        Filter = LogLevel.Info;
    }

    private static void Write(LogEntry entry)
    {
        Recorded?.Invoke(entry);
        if (entry.Level >= LogLevel.Error) ErrorWritten?.Invoke(entry);
        if (Enabled && entry.Level >= Filter) Written?.Invoke(entry);
    }
}
