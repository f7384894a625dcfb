/*
 * Carries the battle pass state of the save; EnsureInitialized raises negative XP to 0 and drops
 * claims that name no valid level or track.
 */
using Tindervale.Gameplay.Meta.BattlePass;

namespace Tindervale.Gameplay.Save.Format;

public sealed class BattlePassSaveDto
{
    public int TotalXp { get; set; }
    public bool PlusTrackPurchased { get; set; }
    public bool EliteTrackPurchased { get; set; }
    public List<BattlePassClaimedRewardSaveDto?> ClaimedRewards { get; set; } = [];

    public void EnsureInitialized()
    {
        TotalXp = Math.Max(0, TotalXp);
        ClaimedRewards ??= [];
        // The null test comes first, since the other two read the entry. Levels count from 1.
        ClaimedRewards.RemoveAll(reward => reward is null || reward.Level < 1 || !Enum.IsDefined((BattlePassTrack)reward.Track));
    }
}

public sealed class BattlePassClaimedRewardSaveDto
{
    public int Level { get; set; }

    /// <summary>A <see cref="BattlePassTrack"/>.</summary>
    public int Track { get; set; }
}
