namespace Tindervale.Gameplay.Content.Configs;

/// <summary>What the remote documents of a run have in common.</summary>
public abstract class RemoteConfigData
{
    public int schemaVersion;

    // Labels of the document, for people only.
    public int configVersion;
    public string balanceId = "";
    public string updatedAt = "";
}
