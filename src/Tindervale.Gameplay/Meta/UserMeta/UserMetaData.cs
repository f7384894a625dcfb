namespace Tindervale.Gameplay.Meta.UserMeta;

/// <summary>How a launch relates to the install before it. The names are stored in save files.</summary>
public enum AppLaunchInstallKind
{
    Unknown = 0,
    CleanInstall = 1,
    VersionUpgrade = 2,
    SameVersion = 3,
}

/// <summary>
/// The launches of this install. Dates are texts in round-trip form. An older file holds this record by its field names.
/// </summary>
public sealed class UserMetaData
{
    public const int CurrentVersion = 1;

    public int saveVersion = CurrentVersion;

    /// <summary>Empty until the first launch is registered. Its day is the player's first game day.</summary>
    public string firstLaunchDate = "";

    public int sessionNumber;
    public string lastLaunchDate = "";

    /// <summary>The version that was current before the latest launch.</summary>
    public string lastLaunchVersion = "";

    public string lastSeenAppVersion = "";

    /// <summary>Calendar days from the first launch to today; derived from the dates.</summary>
    public int daysSinceFirstLaunch;

    /// <summary>Calendar days between the latest two launches.</summary>
    public int daysSinceLastLaunch;

    public string previousLaunchDate = "";
    public AppLaunchInstallKind lastLaunchInstallKind;

    public int DaysSinceFirstLaunch => daysSinceFirstLaunch;
    public int DaysSinceLastLaunch => daysSinceLastLaunch;
    public AppLaunchInstallKind LastLaunchInstallKind => lastLaunchInstallKind;
}
