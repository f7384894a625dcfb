namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>The energy quest at one moment: its day, the energy spent and the rewards taken.</summary>
public sealed class DailyQuestProgressSnapshot
{
    private readonly HashSet<int> _claimedRewardIndices;

    public DailyQuestProgressSnapshot(string? activeDate, int activeConfigIndex, int spentEnergy, IEnumerable<int>? claimedRewardIndices)
    {
        ActiveDate = activeDate ?? "";
        ActiveConfigIndex = activeConfigIndex;
        SpentEnergy = Math.Max(0, spentEnergy);
        _claimedRewardIndices = [.. (claimedRewardIndices ?? []).Where(index => index >= 0)];
    }

    public static DailyQuestProgressSnapshot Empty { get; } = new("", -1, 0, null);

    public string ActiveDate { get; }

    /// <summary>The index of today's rewards in the list of days; -1 if there are none.</summary>
    public int ActiveConfigIndex { get; }

    public int SpentEnergy { get; }
    public IReadOnlySet<int> ClaimedRewardIndices => _claimedRewardIndices;
    public bool HasActiveConfig => ActiveConfigIndex >= 0;

    public bool IsRewardClaimed(int rewardIndex) => _claimedRewardIndices.Contains(rewardIndex);

    public List<int> ToClaimedRewardIndexList() => [.. _claimedRewardIndices];
}
