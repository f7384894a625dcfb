using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Debugging;

/// <summary>How much the game logs. Stored by name.</summary>
public enum DebugLogLevel
{
    None = 0,
    Errors = 1,
    Warnings = 2,
    All = 3,
}

/// <summary>
/// Sets the game's log to the level that the developer chose. Players have chosen none, so their log is off; errors still
/// reach the error file.
/// </summary>
public sealed class DebugLogSettingsService(IDebugMenuConfigStorage configStorage)
{
    public DebugLogLevel CurrentLevel { get; private set; } = DebugLogLevel.None;

    public void Initialize()
    {
        CurrentLevel = Parse(configStorage.Load().LoggingLevel);
        Apply(CurrentLevel);
    }

    public void SetLevel(DebugLogLevel level)
    {
        if (level == CurrentLevel) return;
        CurrentLevel = level;
        Apply(level);
        var config = configStorage.Load();
        config.LoggingLevel = level.ToString();
        configStorage.Save(config);
    }

    private static DebugLogLevel Parse(string? name)
    {
        if (string.IsNullOrWhiteSpace(name)) return DebugLogLevel.None;
        foreach (var level in Enum.GetValues<DebugLogLevel>())
        {
            if (level.ToString().Equals(name, StringComparison.OrdinalIgnoreCase)) return level;
        }

        Log.Error($"DebugLogSettingsService received invalid logging level '{name}'. Falling back to {DebugLogLevel.None}.");
        return DebugLogLevel.None;
    }

    private static void Apply(DebugLogLevel level)
    {
        Log.Enabled = level != DebugLogLevel.None;
        Log.Filter = level switch
        {
            DebugLogLevel.None => Log.Filter,
            DebugLogLevel.Errors => LogLevel.Error,
            DebugLogLevel.Warnings => LogLevel.Warning,
            _ => LogLevel.Info,
        };
    }
}
