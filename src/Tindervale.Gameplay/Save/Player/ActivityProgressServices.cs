/*
 * Gives features access to one shared ActivityProgressStateData through
 * ActivityProgressDomainService, which forwards each call unchanged. The narrower services for
 * workflows, the battle pass and daily rewards are built on top of it and keep no state of their
 * own, so instances sharing a domain service see each other's changes. Only the battle pass adds
 * rules: it keeps a running total per season and a record of the current season that mirrors it.
 */
namespace Tindervale.Gameplay.Save.Player;

/// <summary>Access to the activity progress for all code but the save mapping.</summary>
public sealed class ActivityProgressDomainService(ActivityProgressStateData activityProgress)
{
    private readonly ActivityProgressStateData _activityProgress =
        activityProgress ?? throw new ArgumentNullException(nameof(activityProgress));

    public DailyRewardProgressData DailyReward => _activityProgress.DailyReward;
    public BattlePassProgressData BattlePass => _activityProgress.BattlePass;

    public int GetActivityPoints(string? contextId, string? id) => _activityProgress.GetActivityPoints(contextId, id);

    public int GetMetaCounter(string? contextId, string? id) => _activityProgress.GetMetaCounter(contextId, id);

    public string GetActivityStateValue(string? contextId, string? id) => _activityProgress.GetActivityStateValue(contextId, id);

    public void AddActivityPoints(string? contextId, string? id, int amount) =>
        _activityProgress.AddActivityPoints(contextId, id, amount);

    public void IncrementMetaCounter(string? contextId, string? id, int amount) =>
        _activityProgress.IncrementMetaCounter(contextId, id, amount);

    public void SetDailyRewardProgress(int currentIndex, string? lastClaimedAtUtc) =>
        _activityProgress.SetDailyRewardProgress(currentIndex, lastClaimedAtUtc);

    public void SetBattlePassProgress(string? seasonId, int points, bool premiumUnlocked) =>
        _activityProgress.SetBattlePassProgress(seasonId, points, premiumUnlocked);

    public void SetActivityStateValue(string? contextId, string? id, string? value) =>
        _activityProgress.SetActivityStateValue(contextId, id, value);
}

/// <summary>Stores the counters and state values of activities.</summary>
public sealed class ActivityWorkflowStateService(ActivityProgressDomainService activityProgressDomainService)
{
    private readonly ActivityProgressDomainService _activityProgress =
        activityProgressDomainService ?? throw new ArgumentNullException(nameof(activityProgressDomainService));

    public void IncrementFreeClaimCounter(string? contextId, string? counterId, int amount) =>
        _activityProgress.IncrementMetaCounter(contextId, counterId, amount);

    public void SetActivityStateValue(string? contextId, string? stateId, string? value) =>
        _activityProgress.SetActivityStateValue(contextId, stateId, value);
}

/// <summary>Season points. The points themselves are saved, the season's record around them is not.</summary>
public sealed class BattlePassProgressService(ActivityProgressDomainService activityProgressDomainService)
{
    /// <summary>
    /// Id under which a season's points are stored, with the season id as context. Changing it
    /// would cut off the points already saved.
    /// </summary>
    private const string PointsId = "battle_pass_points";

    private readonly ActivityProgressDomainService _activityProgress =
        activityProgressDomainService ?? throw new ArgumentNullException(nameof(activityProgressDomainService));

    /// <summary>
    /// Selecting the current season again keeps its points and premium. Another season starts its
    /// record with 0 points and no premium.
    /// </summary>
    public void SetCurrentSeason(string? seasonId) =>
        _activityProgress.SetBattlePassProgress(seasonId, PointsOf(seasonId), HasPremium(seasonId));

    /// <summary>
    /// Also makes the given season the current one; the points are carried over only if it was
    /// current already.
    /// </summary>
    public void SetPremiumUnlocked(string? seasonId, bool premiumUnlocked) =>
        _activityProgress.SetBattlePassProgress(seasonId, PointsOf(seasonId), premiumUnlocked);

    public void AddSeasonPoints(string? seasonId, int amount)
    {
        // Zero, negative amounts and blank seasons are ignored, so points cannot be taken away
        // here.
        if (amount <= 0 || string.IsNullOrWhiteSpace(seasonId)) return;
        _activityProgress.AddActivityPoints(seasonId, PointsId, amount);
        // The total is read back after the addition and copied to the record, so the two agree.
        // With 120 stored, adding 30 gives a record of 150, even if the season was not current
        // before.
        var points = _activityProgress.GetActivityPoints(seasonId, PointsId);
        _activityProgress.SetBattlePassProgress(seasonId, points, HasPremium(seasonId));
    }

    /// <summary>
    /// The comparison is exact. A null id does not match the empty id of a record without a season,
    /// so it yields 0 points and no premium.
    /// </summary>
    private bool IsCurrent(string? seasonId) => _activityProgress.BattlePass.SeasonId == seasonId;

    private int PointsOf(string? seasonId) => IsCurrent(seasonId) ? _activityProgress.BattlePass.Points : 0;

    private bool HasPremium(string? seasonId) => IsCurrent(seasonId) && _activityProgress.BattlePass.PremiumUnlocked;
}

/// <summary>
/// Stores the next reward index together with the time of the claim. The caller works out the
/// index, including any wrap at the end of the rewards.
/// </summary>
public sealed class DailyRewardProgressService(ActivityProgressDomainService activityProgressDomainService)
{
    private readonly ActivityProgressDomainService _activityProgress =
        activityProgressDomainService ?? throw new ArgumentNullException(nameof(activityProgressDomainService));

    public void MarkClaimed(int nextCurrentIndex, string? claimedAtUtc) =>
        _activityProgress.SetDailyRewardProgress(nextCurrentIndex, claimedAtUtc);
}
