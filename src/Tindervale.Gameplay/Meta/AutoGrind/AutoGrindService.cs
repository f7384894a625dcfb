/*
 * Runs the idle reward window and the daily instant claims. Only the start of the window is
 * stored, and progress is worked out from the clock on each call, so no timer is needed. The
 * snapshot and the claims first check the unlock, then let EnsureCurrent bring the state up to
 * date, and only then read it. A successful claim applies rewards, updates the state and ends in
 * Succeed, which saves and notifies battle pass and quests. AutoGrindRewards works on the same
 * saved state and supplies the reward lists.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.AutoGrind;

/// <summary>
/// The idle rewards, which players know as the mine. Over four hours, game running or not, a part of what the last completed
/// level pays gathers minute by minute. A few times a day a whole load can be had at once, for an ad or for energy.
/// </summary>
public sealed partial class AutoGrindService
{
    public const int UnlockLevelNumber = 7;
    /// <summary>
    /// Level 7 is reached once six levels are completed, which is when CurrentLevelIndex is 6.
    /// </summary>
    public const int UnlockCompletedLevelCount = UnlockLevelNumber - 1;
    public const int AccumulationHours = 4;
    public const int AccumulationMinutes = AccumulationHours * 60;
    public const long AccumulationTicks = AccumulationHours * TimeSpan.TicksPerHour;
    public const int EnergyClaimCost = 5;

    /// <summary>
    /// Compared with CurrentLevelIndex: at 9 there is one claim a day, at 10 two, at 19 still two
    /// and at 20 three.
    /// </summary>
    private const int TwoDailyClaimsStartLevelIndex = 10;
    private const int ThreeDailyClaimsStartLevelIndex = 20;
    private const string LockedReason = "Auto grind feature is locked.";

    private readonly ProjectSaveState _projectSaveState;
    private readonly DateTimeService _dateTimeService;
    private readonly RewardService _rewardService;
    private readonly DailyQuestDatabaseSO _dailyQuestDatabase;
    private readonly DailyQuestProgressService _dailyQuestProgressService;
    private readonly Action _saveAction;
    private readonly IBattlePassXpAwards _battlePassXpAwardService;
    private readonly IQuestProgress _questController;
    private readonly AutoGrindRewards _rewards;

    public AutoGrindService(
        ProjectSaveState projectSaveState, DateTimeService dateTimeService, LevelRewardsAndHpConfigSO levelRewardsAndHpConfig,
        RewardService rewardService, DailyQuestDatabaseSO dailyQuestDatabase, DailyQuestProgressService dailyQuestProgressService,
        Action saveAction, IBattlePassXpAwards battlePassXpAwardService, IQuestProgress questController)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(levelRewardsAndHpConfig);
        ArgumentNullException.ThrowIfNull(rewardService);
        ArgumentNullException.ThrowIfNull(dailyQuestDatabase);
        ArgumentNullException.ThrowIfNull(dailyQuestProgressService);
        ArgumentNullException.ThrowIfNull(saveAction);
        ArgumentNullException.ThrowIfNull(battlePassXpAwardService);
        ArgumentNullException.ThrowIfNull(questController);
        _projectSaveState = projectSaveState;
        _dateTimeService = dateTimeService;
        _rewardService = rewardService;
        _dailyQuestDatabase = dailyQuestDatabase;
        _dailyQuestProgressService = dailyQuestProgressService;
        _saveAction = saveAction;
        _battlePassXpAwardService = battlePassXpAwardService;
        _questController = questController;
        // Shares the save object, so a bonus rolled there is seen through State here. Nothing in
        // this constructor reads the state, which is left to Initialize.
        _rewards = new AutoGrindRewards(levelRewardsAndHpConfig, projectSaveState);
    }

    public bool IsFeatureUnlocked => CurrentLevelNumber >= UnlockLevelNumber;

    private AutoGrindProgressStateData State => _projectSaveState.AutoGrind;

    private int CurrentLevelNumber => _projectSaveState.CurrentLevelIndex + 1;

    /// <summary>The instant claims allowed per day, counted separately for ads and for energy.</summary>
    private int DailyClaimLimit => _projectSaveState.CurrentLevelIndex switch
    {
        >= ThreeDailyClaimsStartLevelIndex => 3,
        >= TwoDailyClaimsStartLevelIndex => 2,
        _ => 1,
    };

    /// <summary>
    /// The base price. The amount shown and reported to quests goes through ResolveNonBattleCost
    /// instead.
    /// </summary>
    private static Reward EnergyCost => new(RewardKind.Currency, GameConstants.CurrencyIds.Energy, EnergyClaimCost);

    /// <summary>Call once, after the save is loaded.</summary>
    public void Initialize()
    {
        // While the feature is locked no window is started; the first snapshot or claim after
        // unlocking begins it.
        if (IsFeatureUnlocked) EnsureCurrent();
    }

    /// <summary>
    /// Not a pure read: EnsureCurrent may start a window, roll a bonus or reset the counters, and
    /// then saves.
    /// </summary>
    public AutoGrindSnapshot GetSnapshot()
    {
        var limit = DailyClaimLimit;
        if (!IsFeatureUnlocked)
        {
            // A locked mine shows empty lists and allows no claim, but still gives the window
            // length, the daily limits and the base energy price.
            return new AutoGrindSnapshot(
                [], [], [], 0, AccumulationMinutes, 0, 0, 0, 0, limit, 0, limit, EnergyClaimCost, false, false, false, false);
        }

        EnsureCurrent();
        // Read once, so that the minutes, the rewards and both remaining times describe the same
        // moment.
        var elapsedTicks = GetElapsedTicks();
        var elapsedMinutes = GetElapsedMinutes(elapsedTicks);
        var fullRewards = _rewards.GetFullSet();
        var rewards = GetAccumulatedRewards(elapsedMinutes);
        var hasEnoughEnergy = _rewardService.CanSpendNonBattleCosts([EnergyCost]).CanSpend;
        // Both remaining times are in milliseconds. After 90 minutes and 30 seconds the window is
        // full in 8,970,000 and the next minute is complete in 30,000; the latter is 0 once the
        // window is full. With the clock set back both grow, as the elapsed ticks are negative
        // while the minutes stay 0.
        return new AutoGrindSnapshot(
            rewards,
            fullRewards,
            _rewards.GetInstantSet(),
            elapsedMinutes,
            AccumulationMinutes,
            (AccumulationTicks - elapsedTicks) / TimeSpan.TicksPerMillisecond,
            elapsedMinutes == AccumulationMinutes ? 0 : ((elapsedMinutes + 1) * TimeSpan.TicksPerMinute - elapsedTicks) / TimeSpan.TicksPerMillisecond,
            GetSoftPerHour(fullRewards),
            State.AdsClaimsUsed,
            limit,
            State.EnergyClaimsUsed,
            limit,
            _rewardService.ResolveNonBattleCost(EnergyCost).Amount,
            canClaimAccumulated: rewards.Count > 0,
            canClaimForAds: State.AdsClaimsUsed < limit,
            canClaimForEnergy: hasEnoughEnergy && State.EnergyClaimsUsed < limit,
            hasEnoughEnergy);
    }

    /// <summary>Grants the accumulated rewards and restarts the window.</summary>
    public AutoGrindClaimResult TryClaimAccumulated()
    {
        if (!IsFeatureUnlocked) return AutoGrindClaimResult.Fail(LockedReason);
        EnsureCurrent();
        // Worked out afresh from the clock, so an older snapshot has no influence on what is paid.
        var rewards = GetAccumulatedRewards(GetElapsedMinutes(GetElapsedTicks()));
        if (rewards.Count == 0) return AutoGrindClaimResult.Fail("Auto grind has no accumulated rewards.");
        var applied = _rewardService.Apply(rewards, RewardSource.Event).AppliedRewards;
        // Returns before the restart, so the gathered time is kept when nothing could be granted.
        if (applied.Count == 0) return AutoGrindClaimResult.Fail("Auto grind rewards could not be applied.");
        // Has to follow the grant, because it moves the start and replaces the bonus that a full
        // window has just paid.
        RestartCountdown();
        return Succeed(applied, QuestEventType.MiningAutoRewardCollected);
    }

    /// <summary>Grants the instant rewards. The caller has already shown the ad.</summary>
    public AutoGrindClaimResult TryClaimFullAfterAds()
    {
        if (!IsFeatureUnlocked) return AutoGrindClaimResult.Fail(LockedReason);
        EnsureCurrent();
        // Checked after EnsureCurrent, which may just have cleared the counters of an earlier day.
        if (State.AdsClaimsUsed >= DailyClaimLimit) return AutoGrindClaimResult.Fail("Auto grind ads daily limit reached.");
        var applied = _rewardService.Apply(_rewards.GetInstantSet(), RewardSource.Event).AppliedRewards;
        if (applied.Count == 0) return AutoGrindClaimResult.Fail("Auto grind ads rewards could not be applied.");
        // Counted only when something was granted, so a failed grant does not use up a claim. The
        // window itself keeps running.
        State.AdsClaimsUsed++;
        // The instant set has paid the stored bonus, so a new one is drawn; otherwise the running
        // window would pay the same roll again.
        _rewards.RollBonus();
        return Succeed(applied, QuestEventType.InstantMiningRewardCollected);
    }

    public AutoGrindClaimResult TryClaimFullForEnergy()
    {
        if (!IsFeatureUnlocked) return AutoGrindClaimResult.Fail(LockedReason);
        EnsureCurrent();
        if (State.EnergyClaimsUsed >= DailyClaimLimit) return AutoGrindClaimResult.Fail("Auto grind energy daily limit reached.");

        // Checked before the energy is spent, so that nobody pays for nothing.
        var rewards = _rewards.GetInstantSet();
        // Each reward is tested alone, and one that can be granted is enough to go on.
        if (!rewards.Any(reward => _rewardService.CanApply([reward])))
            return AutoGrindClaimResult.Fail("Auto grind energy rewards could not be applied.");
        // The resolved price, not the base one, is what the daily quests count as spent.
        var cost = _rewardService.ResolveNonBattleCost(EnergyCost).Amount;
        var spent = _rewardService.SpendNonBattleCosts([EnergyCost], RewardSource.Event);
        // A refused payment passes its own reason on, before any counter or bonus has changed.
        if (!spent.Succeeded) return AutoGrindClaimResult.Fail(spent.FailureReason);
        _dailyQuestProgressService.RegisterSpentEnergy(_dailyQuestDatabase, cost);
        var applied = _rewardService.Apply(rewards, RewardSource.Event).AppliedRewards;
        // The energy is gone by now, so the claim counts without a look at the applied list.
        State.EnergyClaimsUsed++;
        _rewards.RollBonus();
        return Succeed(applied, QuestEventType.InstantMiningRewardCollected);
    }

    /// <summary>Restarts the window after a suspicious clock change, discarding what had accumulated.</summary>
    public void ResetAccumulationAfterSuspiciousTimeChange()
    {
        if (!IsFeatureUnlocked) return;
        // Draws a new bonus too, but leaves the daily counters alone.
        RestartCountdown();
        _saveAction();
    }

    /// <summary>
    /// Counts whole minutes only, so 90 minutes and 30 seconds give 90. Time below zero gives 0,
    /// and GetElapsedTicks already limits the top to 240.
    /// </summary>
    private static int GetElapsedMinutes(long elapsedTicks) => (int)Math.Max(0, elapsedTicks / TimeSpan.TicksPerMinute);

    private static int GetSoftPerHour(IReadOnlyList<Reward> fullRewards)
    {
        foreach (var reward in fullRewards)
        {
            // The rate comes from the first soft currency entry of the whole window, rounded down:
            // 90 soft over four hours is 22 per hour.
            if (reward.Kind == RewardKind.Currency && reward.Id.Equals(GameConstants.CurrencyIds.Soft, StringComparison.OrdinalIgnoreCase))
                return reward.Amount / AccumulationHours;
        }

        return 0;
    }

    /// <summary>Time in the window, up to its length; below 0 after the clock was set back, until it catches up.</summary>
    private long GetElapsedTicks() => Math.Min(_dateTimeService.Now.Ticks - State.LastClaimLocalTicks, AccumulationTicks);

    /// <summary>
    /// The bonus belongs to a finished window only: at 239 minutes it is absent, at 240 the full
    /// set replaces the scaled one. Equality is enough because the minutes never exceed 240.
    /// </summary>
    private IReadOnlyList<Reward> GetAccumulatedRewards(int elapsedMinutes) =>
        elapsedMinutes == AccumulationMinutes ? _rewards.GetFullSet() : _rewards.GetAccumulatedSet(elapsedMinutes);

    /// <summary>Begins the first window and each new day of claims.</summary>
    private void EnsureCurrent()
    {
        var now = _dateTimeService.Now;
        var isChanged = false;
        // A start of 0 means no window has begun. A start that StoredTicks assigns to the wrong
        // clock is dropped as well, along with the time gathered.
        if (State.LastClaimLocalTicks < 1 || StoredTicks.IsOfWrongClock(State.LastClaimLocalTicks, now))
        {
            RestartCountdown();
            isChanged = true;
        }
        else if (string.IsNullOrWhiteSpace(State.FinalFactionTokenCurrencyId))
        {
            // The window is running but has no token drawn, so only the bonus is filled in and the
            // start stays.
            _rewards.RollBonus();
            isChanged = true;
        }

        // Independent of the window, which runs on across midnight while the claim counters start
        // again.
        if (CalendarDay.IsNew(now, State.DailyCycleKey))
        {
            State.ResetDailyCounters(CalendarDay.KeyOf(now));
            isChanged = true;
        }

        // Every snapshot passes through here, so it saves only after a change, and once for all of
        // them.
        if (isChanged) _saveAction();
    }

    /// <summary>
    /// Does not save; each caller has to do so afterwards.
    /// </summary>
    private void RestartCountdown()
    {
        State.LastClaimLocalTicks = _dateTimeService.Now.Ticks;
        _rewards.RollBonus();
    }

    private AutoGrindClaimResult Succeed(IReadOnlyList<Reward> applied, QuestEventType questEvent)
    {
        // Saved before the others are told, so the claim is already stored if one of those calls
        // throws.
        _saveAction();
        _battlePassXpAwardService.Award(BattlePassXpSource.AutoGrindRewardsClaimed);
        _questController.ReportProgress(questEvent, 1, "");
        return AutoGrindClaimResult.Success(applied);
    }
}
