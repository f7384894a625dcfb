/*
 * Counts the energy spent in a calendar day and remembers which of that day's rewards are claimed.
 * State lives as text in the activity store, not in fields: each operation loads it through
 * GetCurrentSnapshot, which also rolls over to a new day, and then stores a new snapshot and
 * saves. CanClaim only judges the snapshot and config it is given, so a caller should take a fresh
 * snapshot, check it, grant the reward and then call MarkRewardClaimed.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>
/// The energy quest: rewards for the energy that the player spends in a day. Each day of play has the next rewards of the
/// list. It only keeps count; whoever grants a reward marks it as claimed here.
/// </summary>
public sealed class DailyQuestProgressService
{
    /// <summary>
    /// These ids are the keys of saved progress; after a change to one, the value stored under the
    /// old key is no longer read.
    /// </summary>
    private const string ContextId = "daily_quest";
    private const string ActiveDateId = "active_date";
    private const string LastConfigIndexId = "last_config_index";
    private const string SpentEnergyId = "spent_energy";
    private const string ClaimedRewardsId = "claimed_rewards";
    private const char Separator = ',';

    private readonly ActivityProgressDomainService _activityProgressDomainService;
    private readonly DateTimeService _dateTimeService;
    private readonly Action _saveAction;

    public DailyQuestProgressService(
        ActivityProgressDomainService activityProgressDomainService, DateTimeService dateTimeService, Action saveAction)
    {
        ArgumentNullException.ThrowIfNull(activityProgressDomainService);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(saveAction);
        _activityProgressDomainService = activityProgressDomainService;
        _dateTimeService = dateTimeService;
        _saveAction = saveAction;
    }

    /// <summary>
    /// Returns today's state, starting a new day if one is due. Call again before granting: an older snapshot may be stale.
    /// </summary>
    public DailyQuestProgressSnapshot GetCurrentSnapshot(DailyQuestDatabaseSO? database)
    {
        // Without any configured days the stored progress is left untouched.
        if (database is not { ConfigCount: > 0 }) return DailyQuestProgressSnapshot.Empty;
        var stored = Load();
        var today = _dateTimeService.Today;
        var isNewDay = CalendarDay.IsNew(today, stored.ActiveDate);
        // A new day moves on by one only if a day was active before. On first use the missing
        // index loads as -1 and is raised to 0, so play starts with the first entry.
        var index = Math.Max(0, isNewDay && stored.HasActiveConfig ? Numbers.AddSaturated(stored.ActiveConfigIndex, 1) : stored.ActiveConfigIndex);
        // Wraps round at the end of the list: with 3 configs, index 2 is followed by 3 % 3 = 0. It
        // also brings a stored index back into range if the list has become shorter.
        index %= database.ConfigCount;
        // Spent energy and claims do not carry over to the new day.
        if (isNewDay) return Store(new DailyQuestProgressSnapshot(CalendarDay.KeyOf(today), index, 0, null));
        // An index that had to be corrected within the same day is stored again, with energy and
        // claims kept.
        return index == stored.ActiveConfigIndex
            ? stored
            : Store(new DailyQuestProgressSnapshot(stored.ActiveDate, index, stored.SpentEnergy, stored.ClaimedRewardIndices));
    }

    /// <summary>
    /// Energy counts towards the day that is current at the time of the call. Even an amount below
    /// 1 can start and save a new day, because the snapshot is fetched first.
    /// </summary>
    public DailyQuestProgressSnapshot RegisterSpentEnergy(DailyQuestDatabaseSO? database, int amount)
    {
        var current = GetCurrentSnapshot(database);
        if (amount < 1 || !current.HasActiveConfig) return current;
        var spentEnergy = Numbers.AddSaturated(current.SpentEnergy, amount);
        return Store(new DailyQuestProgressSnapshot(current.ActiveDate, current.ActiveConfigIndex, spentEnergy, current.ClaimedRewardIndices));
    }

    /// <param name="rewardIndex">The reward's index among the day's rewards.</param>
    public bool CanClaim(
        [NotNullWhen(true)] DailyQuestProgressSnapshot? snapshot, [NotNullWhen(true)] DailyQuestDayConfigData? config, int rewardIndex) =>
        snapshot is not null
        && config?.rewards is { } rewards
        && rewardIndex >= 0
        && rewardIndex < rewards.Count
        && rewards[rewardIndex] is { } reward
        && !snapshot.IsRewardClaimed(rewardIndex)
        && snapshot.SpentEnergy >= Math.Max(0, reward.requiredEnergy);

    /// <summary>
    /// Expects a claim that CanClaim has already allowed: only negative and repeated indices are
    /// turned away here, not rewards still short of energy.
    /// </summary>
    public DailyQuestProgressSnapshot MarkRewardClaimed(DailyQuestDatabaseSO? database, int rewardIndex)
    {
        var current = GetCurrentSnapshot(database);
        if (rewardIndex < 0 || !current.HasActiveConfig || current.IsRewardClaimed(rewardIndex)) return current;
        return Store(new DailyQuestProgressSnapshot(
            current.ActiveDate, current.ActiveConfigIndex, current.SpentEnergy, [.. current.ClaimedRewardIndices, rewardIndex]));
    }

    /// <summary>The time until midnight.</summary>
    public TimeSpan GetTimeUntilNextReset() => CalendarDay.TimeLeft(_dateTimeService.Now);

    /// <summary>
    /// Missing or damaged text becomes the fallback instead of an exception. Empty claims text
    /// splits into one empty piece, which gives -1, an index that no reward has.
    /// </summary>
    private static int ParseNumber(string text, int fallback) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : fallback;

    // The store of feature states holds only text.
    private DailyQuestProgressSnapshot Load() => new(
        Read(ActiveDateId),
        ParseNumber(Read(LastConfigIndexId), -1),
        ParseNumber(Read(SpentEnergyId), 0),
        Read(ClaimedRewardsId).Split(Separator).Select(piece => ParseNumber(piece, -1)));

    /// <summary>
    /// Writes all four values before the one save, so that the date, index, energy and claims are
    /// saved as a matching set.
    /// </summary>
    private DailyQuestProgressSnapshot Store(DailyQuestProgressSnapshot snapshot)
    {
        Write(ActiveDateId, snapshot.ActiveDate);
        Write(LastConfigIndexId, snapshot.ActiveConfigIndex.ToString(CultureInfo.InvariantCulture));
        Write(SpentEnergyId, snapshot.SpentEnergy.ToString(CultureInfo.InvariantCulture));
        // Claims are written in ascending order whatever the order of claiming: 2 and then 0 gives
        // "0,2".
        Write(ClaimedRewardsId, string.Join(Separator, snapshot.ClaimedRewardIndices.Order()));
        _saveAction();
        return snapshot;
    }

    private string Read(string stateId) => _activityProgressDomainService.GetActivityStateValue(ContextId, stateId);

    private void Write(string stateId, string value) => _activityProgressDomainService.SetActivityStateValue(ContextId, stateId, value);
}
