using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Progression.Talents;

/// <summary>The two tracks of the talent tree; each is bought strictly in order.</summary>
public static class TalentTrackIds
{
    public const string Primary = "primary";
    public const string Secondary = "secondary";
}

/// <summary>One talent that can be bought once. The member names are those of the talent table.</summary>
public sealed class TalentNodeConfigData
{
    public bool active = true;
    public string trackId = "";

    /// <summary>Place of the node within its block.</summary>
    public int trackIndex;

    /// <summary>What is stored when the node is bought.</summary>
    public string nodeId = "";

    /// <summary>The kind of bonus.</summary>
    [Names(ContentId.TalentEffect)] public string talentId = "";

    public float value;
    [Names(ContentId.Currency)] public string costCurrencyId = "";

    /// <summary>The price; 0 or less is free.</summary>
    public int costAmount;

    /// <summary>The level index that the player must have reached.</summary>
    public int unlockCompletedLevelIndex;

    public string visualId = "";
    [TextKey("Weapons")] public string NameKey = "";
    [TextKey("Weapons")] public string DescriptionKey = "";
    public string comment = "";

    /// <summary>Whether the node is switched on and has all its ids; every rule ignores the others.</summary>
    public bool IsAvailable =>
        active && !string.IsNullOrWhiteSpace(trackId) && !string.IsNullOrWhiteSpace(nodeId) && !string.IsNullOrWhiteSpace(talentId);

    internal int UnlockLevelIndex => Math.Max(0, unlockCompletedLevelIndex);

    internal bool IsOnTrack(string id) => trackId is not null && trackId.AsSpan().Trim().Equals(id, StringComparison.OrdinalIgnoreCase);
}

/// <summary>The table of all talents.</summary>
public sealed class TalentDatabaseData
{
    public const string DefaultResourcePath = "Configs/talents";

    public TalentNodeConfigData[] nodes = [];

    public static TalentDatabaseData LoadDefault()
    {
        var table = Resources.Text(DefaultResourcePath)
            ?? throw new UnassignedFieldException($"Missing talent database at Resources/{DefaultResourcePath}.");
        return RecordJson.Read<TalentDatabaseData>(table.Text)
            ?? throw new InvalidOperationException($"Invalid talent database at Resources/{DefaultResourcePath}.");
    }

    /// <summary>Names the block of a node: nodes of both tracks with one key unlock side by side.</summary>
    public static string GetBlockKey(TalentNodeConfigData node) =>
        string.Create(CultureInfo.InvariantCulture, $"{node.UnlockLevelIndex}:{node.trackIndex}");

    /// <summary>How many blocks a player of that level index can buy from.</summary>
    public int GetMaxUnlockedBlock(int currentLevelIndex)
    {
        var blocks = new HashSet<(int, int)>();
        foreach (var node in nodes ?? [])
        {
            if (node is { IsAvailable: true }
                && (node.IsOnTrack(TalentTrackIds.Primary) || node.IsOnTrack(TalentTrackIds.Secondary))
                && currentLevelIndex >= node.UnlockLevelIndex)
                blocks.Add((node.UnlockLevelIndex, node.trackIndex));
        }

        return blocks.Count;
    }
}
