using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>A value kept under a context, such as an activity, and an id within it.</summary>
public abstract class ActivityEntryData(string? contextId, string? id)
{
    public string ContextId { get; } = contextId ?? "";
    public string Id { get; } = id ?? "";
}

public sealed class ActivityPointsEntryData(string? contextId, string? id, int amount) : ActivityEntryData(contextId, id)
{
    public int Amount { get; set => field = Math.Max(0, value); } = Math.Max(0, amount);
}

public sealed class MetaCounterEntryData(string? contextId, string? id, int amount) : ActivityEntryData(contextId, id)
{
    public int Amount { get; set => field = Math.Max(0, value); } = Math.Max(0, amount);
}

public sealed class ActivityStateEntryData(string? contextId, string? id, string? value) : ActivityEntryData(contextId, id)
{
    /// <summary>Free text of the feature that owns the entry.</summary>
    [AllowNull]
    public string Value { get; set => field = value ?? ""; } = value ?? "";
}

public sealed class DailyRewardProgressData
{
    public int CurrentIndex { get; set => field = Math.Max(0, value); }

    /// <summary>Empty when nothing was claimed yet.</summary>
    [AllowNull]
    public string LastClaimedAtUtc { get; set => field = value ?? ""; } = "";
}

public sealed class BattlePassProgressData
{
    [AllowNull]
    public string SeasonId { get; set => field = value ?? ""; } = "";

    public int Points { get; set => field = Math.Max(0, value); }
    public bool PremiumUnlocked { get; set; }
}
