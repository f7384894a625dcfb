namespace Tindervale.Gameplay.Content.Configs;

public enum GameplayRemoteConfigSource
{
    Unknown = 0,
    LocalConfig = 1,
    RemoteConfig = 2,
    DungeonActivity = 3,
}

/// <summary>Where a part of a run's configuration came from, and why a remote document was passed over.</summary>
public sealed class GameplayRemoteConfigDebugInfo
{
    public GameplayRemoteConfigSource Source { get; set; }
    public string SourceDetails { get; set; } = "";
    public int RemoteConfigVersion { get; set; }
    public string RemoteBalanceId { get; set; } = "";
    public string RemoteConfigUpdatedAt { get; set; } = "";

    /// <summary>Why the remote document was rejected; empty when it was used.</summary>
    public string RemoteRejectedReason { get; set; } = "";

    public static GameplayRemoteConfigDebugInfo Create(
        GameplayRemoteConfigSource source,
        string? sourceDetails,
        int remoteConfigVersion,
        string? remoteBalanceId,
        string? remoteRejectedReason,
        string? remoteConfigUpdatedAt) => new()
    {
        Source = source,
        SourceDetails = sourceDetails ?? "",
        RemoteConfigVersion = remoteConfigVersion,
        RemoteBalanceId = remoteBalanceId ?? "",
        RemoteRejectedReason = remoteRejectedReason ?? "",
        RemoteConfigUpdatedAt = remoteConfigUpdatedAt ?? "",
    };
}
