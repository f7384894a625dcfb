namespace Tindervale.Gameplay.Content.Configs;

/// <summary>Debug labels that show where a part of the run's configuration came from. All accept null.</summary>
public static class GameplayRemoteConfigDebugLabels
{
    private const string NotAvailable = "n/a";

    /// <summary>
    /// The switch binds tighter than the plus, so it picks only the text after the prefix. Null
    /// info gives "Unavailable", while Unknown and undefined enum values give "Unknown".
    /// </summary>
    public static string Source(GameplayRemoteConfigDebugInfo? info) => "Config Source: " + info?.Source switch
    {
        null => "Unavailable",
        GameplayRemoteConfigSource.LocalConfig => "Local Config",
        GameplayRemoteConfigSource.RemoteConfig => "Remote Config",
        GameplayRemoteConfigSource.DungeonActivity => "Dungeon Activity",
        _ => "Unknown",
    };

    public static string Details(GameplayRemoteConfigDebugInfo? info) =>
        "Config Details: " + (string.IsNullOrWhiteSpace(info?.SourceDetails) ? NotAvailable : info.SourceDetails);

    public static string RemoteMeta(GameplayRemoteConfigDebugInfo? info)
    {
        // One present value is enough to print all three: version 0, id "b7" and a blank date give
        // "configVersion=0, balanceId=b7, updatedAt=empty."
        var hasNone = info is null || (info.RemoteConfigVersion < 1 && string.IsNullOrWhiteSpace(info.RemoteBalanceId)
            && string.IsNullOrWhiteSpace(info.RemoteConfigUpdatedAt));
        return "Remote Meta: " + (hasNone
            ? NotAvailable
            : FormattableString.Invariant(
                $"configVersion={info!.RemoteConfigVersion}, balanceId={OrEmpty(info.RemoteBalanceId)}, updatedAt={OrEmpty(info.RemoteConfigUpdatedAt)}."));
    }

    public static string Fallback(GameplayRemoteConfigDebugInfo? info) =>
        "Remote Fallback: " + (string.IsNullOrWhiteSpace(info?.RemoteRejectedReason) ? "none" : info.RemoteRejectedReason);

    private static string OrEmpty(string text) => string.IsNullOrWhiteSpace(text) ? "empty" : text;
}
