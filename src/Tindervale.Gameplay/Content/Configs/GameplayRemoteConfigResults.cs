namespace Tindervale.Gameplay.Content.Configs;

/// <summary>Outputs the text of a remote document; returns false when there is none.</summary>
public delegate bool TryGetRemoteConfigJson(out string? json);

/// <summary>The result of parsing a remote document.</summary>
public sealed class GameplayRemoteConfigParseResult<TRemote>
    where TRemote : class
{
    public bool Success { get; private init; }
    public TRemote? Value { get; private init; }
    public int RemoteConfigVersion { get; private init; }
    public string RemoteBalanceId { get; private init; } = "";
    public string RemoteConfigUpdatedAt { get; private init; } = "";
    public string Error { get; private init; } = "";

    public static GameplayRemoteConfigParseResult<TRemote> CreateSuccess(
        TRemote value, int remoteConfigVersion, string? remoteBalanceId, string? remoteConfigUpdatedAt) => new()
    {
        Success = true,
        Value = value,
        RemoteConfigVersion = remoteConfigVersion,
        RemoteBalanceId = remoteBalanceId ?? "",
        RemoteConfigUpdatedAt = remoteConfigUpdatedAt ?? "",
    };

    public static GameplayRemoteConfigParseResult<TRemote> CreateFailure(string? error) => new() { Error = error ?? "" };
}

/// <summary>The result of looking up a part of the run's configuration in one source.</summary>
public sealed class GameplayRemoteConfigResolveAttempt<TResolved>
    where TResolved : class
{
    public bool Success { get; private init; }
    public TResolved? Value { get; private init; }

    /// <summary>One line on what was picked.</summary>
    public string SourceDetails { get; private init; } = "";

    public string Error { get; private init; } = "";

    public static GameplayRemoteConfigResolveAttempt<TResolved> CreateSuccess(TResolved value, string? sourceDetails) => new()
    {
        Success = true,
        Value = value,
        SourceDetails = sourceDetails ?? "",
    };

    public static GameplayRemoteConfigResolveAttempt<TResolved> CreateFailure(string? error) => new() { Error = error ?? "" };
}

/// <summary>The part of the configuration that a run will use, and where it came from.</summary>
public sealed class GameplayRemoteConfigResolutionResult<TResolved>
    where TResolved : class
{
    private GameplayRemoteConfigResolutionResult(TResolved value, GameplayRemoteConfigDebugInfo debugInfo)
    {
        Value = value;
        DebugInfo = debugInfo;
    }

    public TResolved Value { get; }

    public GameplayRemoteConfigDebugInfo DebugInfo { get; }

    public static GameplayRemoteConfigResolutionResult<TResolved> Create(TResolved value, GameplayRemoteConfigDebugInfo debugInfo) =>
        new(value, debugInfo);
}
