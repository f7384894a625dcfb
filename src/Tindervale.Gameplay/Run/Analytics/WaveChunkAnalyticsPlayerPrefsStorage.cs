using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Run.Analytics;

/// <summary>
/// How often the waves of one level were played. The fields are the keys of the stored text; a chunk is a wave, and a
/// playthrough's id is that of the chunk with the number of the try.
/// </summary>
public sealed class WaveChunkAnalyticsStorageState
{
    public string LevelId = "";
    public Dictionary<string, int> ChunkPlaythroughById = [];
    public Dictionary<string, int> ChunkReviveUseCountById = [];
    public Dictionary<string, int> ChunkStartingCurrencyByPlaythroughId = [];
}

/// <summary>Keeps the counts of the level in play on this computer, so that they go on after a loss or a restart.</summary>
public sealed class WaveChunkAnalyticsPlayerPrefsStorage
{
    public const string PrefsKey = "Analytics.WaveChunkProgress";

    /// <summary>Loads the stored counts; null for an entry that is missing, unreadable or of no level.</summary>
    public WaveChunkAnalyticsStorageState? LoadOrDefault()
    {
        try
        {
            var state = RecordJson.Read<WaveChunkAnalyticsStorageState>(Preferences.GetString(PrefsKey));
            if (string.IsNullOrWhiteSpace(state?.LevelId)) return null;
            state.ChunkPlaythroughById = Normalize(state.ChunkPlaythroughById);
            state.ChunkReviveUseCountById = Normalize(state.ChunkReviveUseCountById);
            state.ChunkStartingCurrencyByPlaythroughId = Normalize(state.ChunkStartingCurrencyByPlaythroughId);
            return state;
        }
        catch (ArgumentException)
        {
            return null;
        }
    }

    public void Save(WaveChunkAnalyticsStorageState state)
    {
        if (string.IsNullOrWhiteSpace(state.LevelId))
        {
            Log.Warning($"{nameof(WaveChunkAnalyticsPlayerPrefsStorage)} tried to save empty levelId.");
            return;
        }

        Preferences.SetString(PrefsKey, RecordJson.Write(state));
        Preferences.Save();
    }

    public void Clear()
    {
        Preferences.DeleteKey(PrefsKey);
        Preferences.Save();
    }

    private static Dictionary<string, int> Normalize(Dictionary<string, int>? counts) => (counts ?? [])
        .Where(pair => !string.IsNullOrWhiteSpace(pair.Key))
        .ToDictionary(pair => pair.Key, pair => Math.Max(0, pair.Value), StringComparer.Ordinal);
}
