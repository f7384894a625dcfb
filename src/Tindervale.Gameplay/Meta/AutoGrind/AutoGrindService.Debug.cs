/*
 * Lets a developer read and force the state of the idle rewards. The changes go straight into the
 * saved state that the normal claims use, and each is saved at once. Where the window or the ad
 * counter is set, EnsureCurrent runs first, so that a pending new day or first window does not
 * overwrite the forced value later.
 */
using System.Globalization;
using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Gameplay.Meta.AutoGrind;

// For the developer menu.
public sealed partial class AutoGrindService
{
    public string DebugGetStateLabel()
    {
        // Reads the state as it stands, without EnsureCurrent, so the counters may still be those
        // of an earlier day.
        var lastClaim = State.LastClaimLocalTicks < 1
            ? "not started"
            : new DateTime(State.LastClaimLocalTicks).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        return $"Level={CurrentLevelNumber}, Unlocked={IsFeatureUnlocked}, LastClaim={lastClaim}, "
            + $"Ads={State.AdsClaimsUsed}/{DailyClaimLimit}, Energy={State.EnergyClaimsUsed}/{DailyClaimLimit}, Cycle={State.DailyCycleKey}";
    }

    public void DebugResetDailyClaims()
    {
        // Also stores today's key, so the next EnsureCurrent finds no new day.
        State.ResetDailyCounters(CalendarDay.KeyOf(_dateTimeService.Today));
        _saveAction();
    }

    public void DebugSpendAllAdsClaims()
    {
        EnsureCurrent();
        State.AdsClaimsUsed = DailyClaimLimit;
        _saveAction();
    }

    public void DebugSetLastClaimMinutesAgo(int minutesAgo)
    {
        EnsureCurrent();
        State.LastClaimLocalTicks = _dateTimeService.Now.Ticks - Math.Max(0, minutesAgo) * TimeSpan.TicksPerMinute;
        _saveAction();
    }

    public void DebugSetFullRewardReady()
    {
        // Only ever raises the level, to index 6 at least; the call below saves this change too.
        _projectSaveState.CurrentLevelIndex = Math.Max(UnlockCompletedLevelCount, _projectSaveState.CurrentLevelIndex);
        DebugSetLastClaimMinutesAgo(AccumulationMinutes);
    }

    /// <param name="levelNumber">The level completed last, from 1.</param>
    public void DebugSetMaxCompletedLevel(int levelNumber)
    {
        _projectSaveState.CurrentLevelIndex = Math.Max(1, levelNumber);
        _saveAction();
    }
}
