/*
 * Holds three lists of entries, each entry found by its context and id, beside one daily reward
 * record and one season record. Reads and writes of the lists go through TryFind, a linear search,
 * so they agree on which entry a key means. A write with a valid but unknown key creates the
 * entry; a read never does, and gives 0, an empty text or false instead. ReplaceData puts in a
 * loaded save, after which lists handed out earlier no longer follow this object.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>
/// Small values that features keep by context and id, with the daily reward and the season points. Keys are taken as
/// written, letter case included, and of two entries with one key the first counts.
/// </summary>
public sealed class ActivityProgressStateData
{
    private List<ActivityPointsEntryData> _activityPoints = [];
    private List<MetaCounterEntryData> _metaCounters = [];
    private List<ActivityStateEntryData> _activityStates = [];

    public DailyRewardProgressData DailyReward { get; } = new();

    /// <summary>The season's record. It is not saved, so a restart resets it.</summary>
    public BattlePassProgressData BattlePass { get; } = new();

    /// <summary>
    /// These are views of the live lists, not copies: a later add shows up in them, and an add
    /// during a foreach over one breaks that loop.
    /// </summary>
    public IReadOnlyList<ActivityPointsEntryData> ActivityPoints => _activityPoints;
    public IReadOnlyList<MetaCounterEntryData> MetaCounters => _metaCounters;
    public IReadOnlyList<ActivityStateEntryData> ActivityStates => _activityStates;

    public int GetActivityPoints(string? contextId, string? id) =>
        TryGetActivityPointsEntry(contextId, id, out var entry) ? entry.Amount : 0;

    public int GetMetaCounter(string? contextId, string? id) =>
        TryGetMetaCounterEntry(contextId, id, out var entry) ? entry.Amount : 0;

    public string GetActivityStateValue(string? contextId, string? id) =>
        TryGetActivityStateEntry(contextId, id, out var entry) ? entry.Value : "";

    public bool TryGetActivityPointsEntry(string? contextId, string? id, [NotNullWhen(true)] out ActivityPointsEntryData? entry) =>
        TryFind(_activityPoints, contextId, id, out entry);

    public bool TryGetMetaCounterEntry(string? contextId, string? id, [NotNullWhen(true)] out MetaCounterEntryData? entry) =>
        TryFind(_metaCounters, contextId, id, out entry);

    public bool TryGetActivityStateEntry(string? contextId, string? id, [NotNullWhen(true)] out ActivityStateEntryData? entry) =>
        TryFind(_activityStates, contextId, id, out entry);

    /// <summary>
    /// Creates a missing entry at 0 first, so new and old entries share one sum. An amount of 0 or
    /// less changes nothing and leaves no empty entry behind: with 5 points, adding 3 gives 8 and
    /// adding -2 leaves 5.
    /// </summary>
    public void AddActivityPoints(string? contextId, string? id, int amount)
    {
        if (amount <= 0 || !IsKey(contextId, id)) return;
        if (!TryGetActivityPointsEntry(contextId, id, out var entry))
            _activityPoints.Add(entry = new ActivityPointsEntryData(contextId, id, 0));
        entry.Amount = Numbers.AddSaturated(entry.Amount, amount);
    }

    public void IncrementMetaCounter(string? contextId, string? id, int amount)
    {
        if (amount <= 0 || !IsKey(contextId, id)) return;
        if (!TryGetMetaCounterEntry(contextId, id, out var entry))
            _metaCounters.Add(entry = new MetaCounterEntryData(contextId, id, 0));
        entry.Amount = Numbers.AddSaturated(entry.Amount, amount);
    }

    /// <summary>
    /// A null value replaces the old one but does not take the entry out; only a blank context or
    /// id makes the call do nothing.
    /// </summary>
    public void SetActivityStateValue(string? contextId, string? id, string? value)
    {
        if (!IsKey(contextId, id)) return;
        if (TryGetActivityStateEntry(contextId, id, out var entry)) entry.Value = value;
        else _activityStates.Add(new ActivityStateEntryData(contextId, id, value));
    }

    public void SetDailyRewardProgress(int currentIndex, string? lastClaimedAtUtc)
    {
        DailyReward.CurrentIndex = currentIndex;
        DailyReward.LastClaimedAtUtc = lastClaimedAtUtc;
    }

    public void SetBattlePassProgress(string? seasonId, int points, bool premiumUnlocked)
    {
        BattlePass.SeasonId = seasonId;
        BattlePass.Points = points;
        BattlePass.PremiumUnlocked = premiumUnlocked;
    }

    /// <summary>Takes over the lists of a loaded save.</summary>
    public void ReplaceData(
        DailyRewardProgressData? nextDailyReward,
        List<ActivityPointsEntryData>? nextActivityPoints,
        List<MetaCounterEntryData>? nextMetaCounters,
        List<ActivityStateEntryData>? nextActivityStates)
    {
        // The values are copied into the existing DailyReward, so references to it stay valid,
        // while the lists below are adopted as they are and remain shared with the caller. A
        // missing record resets the index to 0 and clears the claim time; BattlePass is left
        // untouched.
        SetDailyRewardProgress(nextDailyReward?.CurrentIndex ?? 0, nextDailyReward?.LastClaimedAtUtc);
        _activityPoints = nextActivityPoints ?? [];
        _metaCounters = nextMetaCounters ?? [];
        _activityStates = nextActivityStates ?? [];
    }

    private static bool IsKey([NotNullWhen(true)] string? contextId, [NotNullWhen(true)] string? id) =>
        !string.IsNullOrWhiteSpace(contextId) && !string.IsNullOrWhiteSpace(id);

    private static bool TryFind<T>(List<T> entries, string? contextId, string? id, [NotNullWhen(true)] out T? entry)
        where T : ActivityEntryData
    {
        entry = null;
        // A blank part ends the search at once, so an entry that a save brought in with a blank
        // key cannot be reached by lookup.
        if (!IsKey(contextId, id)) return false;
        foreach (var candidate in entries)
        {
            if (candidate.Id != id || candidate.ContextId != contextId) continue;
            entry = candidate;
            return true;
        }

        return false;
    }
}
