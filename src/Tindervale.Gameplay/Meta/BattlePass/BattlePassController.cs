/*
 * Works out from total experience which step of the ladder a player stands on, and from that which
 * rewards can be claimed. It keeps no player state: experience, purchases and the claimed check
 * come in with each call. The queries first turn experience into a level through GetProgress, then
 * walk the rows upwards and stop at the first row above that level, which relies on the config
 * keeping its rows sorted.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Meta.BattlePass;

/// <summary>
/// The rules of the ladder. The player stands on its first step from the start. On each track rewards are claimed in order.
/// </summary>
public sealed class BattlePassController
{
    /// <summary>
    /// Ascending by value, so candidates of the same level come out as Free, Plus, Elite.
    /// </summary>
    private static readonly BattlePassTrack[] s_tracks = Enum.GetValues<BattlePassTrack>();

    private readonly BattlePassConfigSO _config;

    public BattlePassController(BattlePassConfigSO config)
    {
        ArgumentNullException.ThrowIfNull(config);
        _config = config;
    }

    /// <summary>
    /// Pays for each step in turn. With costs 100, 150 and 200, 120 experience gives level 2 with
    /// 20 towards the next; 250 gives level 3, the last.
    /// </summary>
    public BattlePassProgress GetProgress(int totalXp)
    {
        var remaining = Math.Max(0, totalXp);
        var levels = _config.Levels;
        for (var i = 0; i < levels.Count; i++)
        {
            var (level, requiredXp) = (levels[i].Level, levels[i].RequiredXp);
            // The last step has nothing to climb to, so surplus experience is reported as 0.
            if (i == levels.Count - 1) return new BattlePassProgress(level, 0, requiredXp, IsMaxLevel: true);
            // A cost below 1 also ends the walk, so the player stays on that step whatever the
            // experience.
            if (requiredXp < 1 || remaining < requiredXp) return new BattlePassProgress(level, remaining, requiredXp, IsMaxLevel: false);
            remaining -= requiredXp;
        }

        // Only an empty ladder gets here; level 0 lies below every valid row, so nothing counts as
        // reached.
        return default;
    }

    /// <summary>The experience with which a player arrives at a level.</summary>
    public int GetXpToReach(int level) => _config.Levels.Where(row => row.Level < level).Sum(row => Math.Max(0, row.RequiredXp));

    public bool IsTrackUnlocked(BattlePassTrack track, bool isPlusPurchased, bool isElitePurchased) => track switch
    {
        BattlePassTrack.Free => true,
        BattlePassTrack.Plus => isPlusPurchased,
        BattlePassTrack.Elite => isElitePurchased,
        _ => false,
    };

    /// <param name="isClaimed">Returns whether a reward is claimed; null means that none is.</param>
    public bool TryGetFirstUnclaimedReward(
        BattlePassTrack track, int currentLevel, Func<int, BattlePassTrack, bool>? isClaimed, out int level,
        [NotNullWhen(true)] out BattlePassRewardConfigData? reward)
    {
        foreach (var row in _config.Levels)
        {
            if (row.Level > currentLevel) break;
            // Rows without a reward on this track are skipped, so gaps do not block later claims.
            if (!row.TryGetReward(track, out reward) || isClaimed?.Invoke(row.Level, track) == true) continue;
            level = row.Level;
            return true;
        }

        level = 0;
        // The loop may have left an already claimed reward in the out parameter.
        reward = null;
        return false;
    }

    public bool TryGetClaimableReward(
        int totalXp, int level, BattlePassTrack track, bool isPlusPurchased, bool isElitePurchased,
        Func<int, BattlePassTrack, bool>? isClaimed, [NotNullWhen(true)] out BattlePassRewardConfigData? reward)
    {
        reward = null;
        if (!IsTrackUnlocked(track, isPlusPurchased, isElitePurchased)) return false;
        // Enforces the order: with level 1 claimed and level 3 reached, level 3 is refused until
        // the reward of level 2 is claimed.
        if (TryGetFirstUnclaimedReward(track, GetProgress(totalXp).Level, isClaimed, out var first, out reward) && first == level) return true;
        reward = null;
        return false;
    }

    /// <summary>The next reward of each open track, as far as the player has reached it.</summary>
    public List<BattlePassClaimCandidate> GetClaimableRewards(
        int totalXp, bool isPlusPurchased, bool isElitePurchased, Func<int, BattlePassTrack, bool>? isClaimed)
    {
        var currentLevel = GetProgress(totalXp).Level;
        var candidates = new List<BattlePassClaimCandidate>();
        foreach (var track in s_tracks)
        {
            if (IsTrackUnlocked(track, isPlusPurchased, isElitePurchased)
                && TryGetFirstUnclaimedReward(track, currentLevel, isClaimed, out var level, out var reward))
                candidates.Add(new BattlePassClaimCandidate(level, reward));
        }

        return candidates;
    }

    /// <summary>All that the player has reached on open tracks and not claimed, up the ladder.</summary>
    public List<BattlePassClaimCandidate> GetAllReachedUnclaimedRewards(
        int totalXp, bool isPlusPurchased, bool isElitePurchased, Func<int, BattlePassTrack, bool>? isClaimed)
    {
        var currentLevel = GetProgress(totalXp).Level;
        var candidates = new List<BattlePassClaimCandidate>();
        foreach (var row in _config.Levels)
        {
            if (row.Level > currentLevel) break;
            foreach (var track in s_tracks)
            {
                // Unlike GetClaimableRewards, this takes every open reward of the row, so one
                // track can appear many times.
                if (IsTrackUnlocked(track, isPlusPurchased, isElitePurchased)
                    && isClaimed?.Invoke(row.Level, track) != true
                    && row.TryGetReward(track, out var reward))
                    candidates.Add(new BattlePassClaimCandidate(row.Level, reward));
            }
        }

        return candidates;
    }
}
