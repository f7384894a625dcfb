using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>A remote document with result rewards and level effects: one section for the main levels and for each dungeon.</summary>
public sealed class LevelRewardsAndHpRemoteConfigCollectionData : RemoteConfigData
{
    public List<LevelRewardsAndHpConfigData> main = [];
    public List<LevelRewardsAndHpConfigData> hell = [];
    public List<LevelRewardsAndHpConfigData> sewage = [];

    // Why a section was set aside; empty for one that is good or missing.
    public string mainError = "";
    public string hellError = "";
    public string sewageError = "";

    /// <summary>Stores a section; any id but the two dungeons' means the main levels.</summary>
    public void SetEntries(string? sourceId, List<LevelRewardsAndHpConfigData>? entries)
    {
        EntriesOf(sourceId) = entries ?? [];
        ErrorOf(sourceId) = "";
    }

    public bool TryGetEntries(string? sourceId, out IReadOnlyList<LevelRewardsAndHpConfigData> entries, out string error)
    {
        entries = EntriesOf(sourceId) ?? [];
        error = ErrorOf(sourceId) ?? "";
        return entries.Count > 0;
    }

    internal void SetError(string sourceId, string error) => ErrorOf(sourceId) = error;

    private ref List<LevelRewardsAndHpConfigData> EntriesOf(string? sourceId)
    {
        if (sourceId == LevelRewardsAndHpConfigSO.HellSourceId) return ref hell;
        if (sourceId == LevelRewardsAndHpConfigSO.SewageSourceId) return ref sewage;
        return ref main;
    }

    private ref string ErrorOf(string? sourceId)
    {
        if (sourceId == LevelRewardsAndHpConfigSO.HellSourceId) return ref hellError;
        if (sourceId == LevelRewardsAndHpConfigSO.SewageSourceId) return ref sewageError;
        return ref mainError;
    }
}
