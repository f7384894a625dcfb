using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.BattlePass;

/// <summary>The player's battle pass: what is reached, what can be claimed, and the only way to change it.</summary>
public sealed class BattlePassService
{
    private readonly BattlePassConfigSO _config;
    private readonly PlayerMetaSaveData _save;
    private readonly RewardService _rewardService;
    private readonly Action? _saveAction;
    private readonly BattlePassController _controller;

    /// <param name="saveAction">Asks for a save.</param>
    public BattlePassService(BattlePassConfigSO config, PlayerMetaSaveData save, RewardService rewardService, Action? saveAction = null)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(save);
        ArgumentNullException.ThrowIfNull(rewardService);
        _config = config;
        _save = save;
        _rewardService = rewardService;
        _saveAction = saveAction;
        _controller = new BattlePassController(config);
    }

    /// <summary>Raised after every change of the pass, once a save has been requested.</summary>
    public event Action? Changed;

    public IReadOnlyList<BattlePassLevelConfigData> Levels => _config.Levels;

    public BattlePassStateData State => _save.BattlePass;

    public int TotalXp => State.TotalXp;

    public bool IsPlusPurchased => State.PlusTrackPurchased;

    public bool IsElitePurchased => State.EliteTrackPurchased;

    public BattlePassProgress Progress => _controller.GetProgress(TotalXp);

    /// <summary>
    /// Call once, after the save is loaded. The save knows no level, only experience: where levels have become dearer since, the
    /// player stays on the last one that he claimed.
    /// </summary>
    public void Initialize()
    {
        var claimed = State.ClaimedRewards.Select(reward => reward.Level).DefaultIfEmpty().Max();
        State.SetTotalXp(Math.Max(TotalXp, _controller.GetXpToReach(claimed)));
    }

    public bool IsRewardClaimed(int level, BattlePassTrack track) => State.IsRewardClaimed(level, track);

    public bool IsTrackUnlocked(BattlePassTrack track) => _controller.IsTrackUnlocked(track, IsPlusPurchased, IsElitePurchased);

    public bool IsRewardClaimable(int level, BattlePassTrack track) => TryGetClaimableReward(level, track, out _);

    public bool IsLevelClaimable(int level) =>
        IsRewardClaimable(level, BattlePassTrack.Free)
        || IsRewardClaimable(level, BattlePassTrack.Plus)
        || IsRewardClaimable(level, BattlePassTrack.Elite);

    /// <summary>The next reward of each open track, as far as it is reached.</summary>
    public IReadOnlyList<BattlePassClaimCandidate> GetClaimableCandidates() =>
        _controller.GetClaimableRewards(TotalXp, IsPlusPurchased, IsElitePurchased, IsRewardClaimed);

    public bool HasClaimableRewards() => GetClaimableCandidates().Count > 0;

    /// <summary>The lowest level with something to claim; without any, the player's level.</summary>
    public int GetFirstClaimableLevel()
    {
        var level = Progress.Level;
        foreach (var candidate in GetClaimableCandidates()) level = Math.Min(level, candidate.Level);
        return level;
    }

    public IReadOnlyList<BattlePassClaimCandidate> GetAllReachedUnclaimedCandidates() => GetReachedUnclaimed(IsPlusPurchased, IsElitePurchased);

    /// <summary>What taking an extra track would open at once.</summary>
    public IReadOnlyList<BattlePassClaimCandidate> GetReachedUnclaimedRewardsForTrack(BattlePassTrack track) => track == BattlePassTrack.Free
        ? []
        : [.. GetReachedUnclaimed(IsPlusPurchased || track == BattlePassTrack.Plus, IsElitePurchased || track == BattlePassTrack.Elite)
            .Where(candidate => candidate.Reward.Track == track)];

    /// <summary>All that an extra track holds for the player, up to the end of the ladder.</summary>
    public IReadOnlyList<BattlePassClaimCandidate> GetUnclaimedRewardsForTrack(BattlePassTrack track)
    {
        var candidates = new List<BattlePassClaimCandidate>();
        if (track == BattlePassTrack.Free) return candidates;
        foreach (var row in _config.Levels)
        {
            if (!IsRewardClaimed(row.Level, track) && row.TryGetReward(track, out var reward))
                candidates.Add(new BattlePassClaimCandidate(row.Level, reward));
        }

        return candidates;
    }

    /// <summary>Grants one reward, if it is the next of its track. The list is empty when nothing was granted.</summary>
    public IReadOnlyList<Reward> Claim(int level, BattlePassTrack track) =>
        TryGetClaimableReward(level, track, out var reward) ? Apply([new BattlePassClaimCandidate(level, reward)]) : [];

    /// <summary>Grants all that is reached. What cannot be granted stays for another time.</summary>
    public IReadOnlyList<Reward> ClaimAll() => Apply(GetAllReachedUnclaimedCandidates());

    /// <summary>Adds experience; a negative amount takes it away, down to 0.</summary>
    public void AddXp(int amount)
    {
        var totalXp = Math.Max(0, Numbers.AddSaturated(TotalXp, amount));
        if (totalXp == TotalXp) return;
        State.SetTotalXp(totalXp);
        NotifyChanged();
    }

    public void ResetProgress()
    {
        if (State.Reset()) NotifyChanged();
    }

    /// <summary>Opens an extra track. Its rewards up to the player's level can be claimed at once.</summary>
    public void SetTrackPurchased(BattlePassTrack track)
    {
        if (!IsTrackUnlocked(track)) Open(track);
    }

    public void SetPlusAndElitePurchased()
    {
        if (!IsPlusPurchased || !IsElitePurchased) Open(BattlePassTrack.Plus, BattlePassTrack.Elite);
    }

    private void Open(params ReadOnlySpan<BattlePassTrack> tracks)
    {
        foreach (var track in tracks) State.SetTrackPurchased(track, true);
        NotifyChanged();
    }

    private bool TryGetClaimableReward(
        int level, BattlePassTrack track, [NotNullWhen(true)] out BattlePassRewardConfigData? reward) =>
        _controller.TryGetClaimableReward(TotalXp, level, track, IsPlusPurchased, IsElitePurchased, IsRewardClaimed, out reward);

    private List<BattlePassClaimCandidate> GetReachedUnclaimed(bool isPlusPurchased, bool isElitePurchased) =>
        _controller.GetAllReachedUnclaimedRewards(TotalXp, isPlusPurchased, isElitePurchased, IsRewardClaimed);

    private IReadOnlyList<Reward> Apply(IReadOnlyList<BattlePassClaimCandidate> candidates)
    {
        var granted = new List<Reward>();
        var hasClaimed = false;
        foreach (var (level, config) in candidates)
        {
            var place = $"level={level}, track={config.Track}, reward={config.RewardType}";
            if (!RewardNamespaceIdParser.TryParse(config.RewardType, config.RewardAmount, out var reward, out var error))
            {
                Log.Error($"Battle Pass reward is invalid. {place}. {error}");
                continue;
            }

            var applied = _rewardService.Apply([reward], RewardSource.BattlePass).AppliedRewards;
            if (applied.Count == 0)
            {
                Log.Error($"Battle Pass reward was not applied. {place}.");
                continue;
            }

            granted.AddRange(applied);
            hasClaimed |= State.TryMarkRewardClaimed(level, config.Track);
        }

        if (hasClaimed) NotifyChanged();
        return _rewardService.Group(granted);
    }

    private void NotifyChanged()
    {
        _saveAction?.Invoke();
        Changed?.Invoke();
    }
}
