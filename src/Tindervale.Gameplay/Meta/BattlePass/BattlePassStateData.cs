namespace Tindervale.Gameplay.Meta.BattlePass;

/// <summary>The player's place on the pass: experience, the tracks taken and every reward claimed.</summary>
public sealed class BattlePassStateData
{
    private List<BattlePassClaimedRewardStateData> _claimedRewards = [];

    /// <summary>All experience ever earned; claims take nothing away.</summary>
    public int TotalXp { get; private set; }

    public bool PlusTrackPurchased { get; private set; }
    public bool EliteTrackPurchased { get; private set; }

    /// <summary>The claimed rewards, in the order in which they were claimed.</summary>
    public IReadOnlyList<BattlePassClaimedRewardStateData> ClaimedRewards => _claimedRewards;

    public void SetTotalXp(int totalXp) => TotalXp = Math.Max(0, totalXp);

    /// <summary>The free track is always open, so setting it changes nothing.</summary>
    public void SetTrackPurchased(BattlePassTrack track, bool purchased)
    {
        if (track == BattlePassTrack.Plus) PlusTrackPurchased = purchased;
        else if (track == BattlePassTrack.Elite) EliteTrackPurchased = purchased;
    }

    public bool IsRewardClaimed(int level, BattlePassTrack track)
    {
        foreach (var claimed in _claimedRewards)
        {
            if (claimed.Level == level && claimed.Track == (int)track) return true;
        }

        return false;
    }

    public bool TryMarkRewardClaimed(int level, BattlePassTrack track)
    {
        if (level < 1 || !Enum.IsDefined(track) || IsRewardClaimed(level, track)) return false;
        _claimedRewards.Add(new BattlePassClaimedRewardStateData(level, (int)track));
        return true;
    }

    /// <summary>Clears all progress; returns true if anything changed.</summary>
    public bool Reset()
    {
        if (TotalXp == 0 && !PlusTrackPurchased && !EliteTrackPurchased && _claimedRewards.Count == 0) return false;
        ReplaceData(0, false, false, null);
        return true;
    }

    /// <summary>Takes over the values of a loaded save.</summary>
    public void ReplaceData(
        int totalXp, bool plusTrackPurchased, bool eliteTrackPurchased, List<BattlePassClaimedRewardStateData>? claimedRewards)
    {
        SetTotalXp(totalXp);
        PlusTrackPurchased = plusTrackPurchased;
        EliteTrackPurchased = eliteTrackPurchased;
        _claimedRewards = claimedRewards ?? [];
    }
}

public sealed class BattlePassClaimedRewardStateData(int level, int track)
{
    public int Level { get; } = level;

    /// <summary>The claimed track, as the number of a <see cref="BattlePassTrack"/>.</summary>
    public int Track { get; } = track;
}
