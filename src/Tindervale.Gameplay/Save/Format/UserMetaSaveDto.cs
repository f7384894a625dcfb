namespace Tindervale.Gameplay.Save.Format;

/// <summary>The launches of this install. Dates are texts in round-trip form.</summary>
public sealed class UserMetaSaveDto
{
    /// <summary>The version of this section alone.</summary>
    public int SaveVersion;

    public string? FirstLaunchDate;
    public int SessionNumber;
    public string? LastLaunchDate;
    public string? LastLaunchVersion;
    public string? LastSeenAppVersion;
    public string? PreviousLaunchDate;

    /// <summary>The name of the kind of launch; empty when it is unknown.</summary>
    public string? LastLaunchInstallKind;

    public void EnsureInitialized()
    {
        FirstLaunchDate ??= "";
        LastLaunchDate ??= "";
        LastLaunchVersion ??= "";
        LastSeenAppVersion ??= "";
        PreviousLaunchDate ??= "";
        LastLaunchInstallKind ??= "";
    }
}
