/*
 * Works out when energy and the mine will be full and hands the system a reminder for each.
 * Initialize registers the channel and asks for permission. ScheduleForBackground then clears
 * earlier reminders, lets ChooseCandidates collect, sort and thin out the new ones, and sends what
 * is left at least the configured interval apart. No schedule is kept here: cancelling goes
 * through the ids in the config. Initialize subscribes to a static event, which Dispose must
 * release.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Gameplay.Meta.Notifications;

/// <summary>
/// Schedules system reminders when the game goes to the background, for the moments at which something will be waiting,
/// and cancels them on return.
/// </summary>
public sealed class LocalNotificationService : IDisposable
{
    private const string SmallIcon = "notification_small";
    /// <summary>
    /// Lies outside the values of LocalNotificationId, so a debug reminder neither replaces a
    /// regular one nor shares its id when that is cancelled.
    /// </summary>
    private const int DebugNotificationId = 1999;
    private const int FirstGameDayNotificationLimit = 2;
    private const int SubsequentGameDayNotificationLimit = 3;

    /// <summary>
    /// Applies to the times of the events, before any delay. The interval in the config is separate
    /// and applies to the times at which reminders appear.
    /// </summary>
    private static readonly TimeSpan s_minimumEventInterval = TimeSpan.FromHours(1);
    private static readonly NotificationChannel s_channel =
        new("tindervale_progress", "Progress reminders", "Reminders about available progress rewards.");

    private readonly LocalNotificationConfigSO _config;
    private readonly TimedCurrencyGrantService _timedCurrencyGrantService;
    private readonly AutoGrindService _autoGrindService;
    private readonly DateTimeService _dateTimeService;
    private readonly UserMetaService _userMetaService;

    public LocalNotificationService(
        LocalNotificationConfigSO config, TimedCurrencyGrantService timedCurrencyGrantService, AutoGrindService autoGrindService,
        DateTimeService dateTimeService, UserMetaService userMetaService)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(timedCurrencyGrantService);
        ArgumentNullException.ThrowIfNull(autoGrindService);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(userMetaService);
        _config = config;
        _timedCurrencyGrantService = timedCurrencyGrantService;
        _autoGrindService = autoGrindService;
        _dateTimeService = dateTimeService;
        _userMetaService = userMetaService;
    }

    public void Initialize()
    {
        // Removing the handler first keeps it subscribed only once if Initialize is called again.
        GameLocalNotifications.EnabledChanged -= HandleEnabledChanged;
        GameLocalNotifications.EnabledChanged += HandleEnabledChanged;
        Machine.Notifications.Register(s_channel);
        RequestPermissionIfNeeded();
    }

    public void RequestPermissionIfNeeded()
    {
        // The answer isn't awaited. ScheduleForBackground reads the permission afresh each time,
        // so a later consent takes effect at the next pause.
        if (Machine.Notifications.Permission != NotificationPermission.Allowed) Machine.Notifications.RequestPermission();
    }

    public void ScheduleForBackground()
    {
        // Comes before the checks, so reminders from an earlier pause are cleared even if the
        // setting or the permission has since been withdrawn.
        CancelScheduledNotifications();
        if (!GameLocalNotifications.IsEnabled || Machine.Notifications.Permission != NotificationPermission.Allowed) return;
        // The lowest possible time leaves the first reminder where it is.
        var earliest = DateTime.MinValue;
        foreach (var (definition, eventTime) in ChooseCandidates())
        {
            var fireTime = eventTime.AddMinutes(definition.DelayMinutes);
            // Different delays can bring reminders together although their events are an hour
            // apart. With an interval of 30, events at 9:00 and 10:00 and delays of 60 and 10
            // minutes give 10:00 and 10:10; the second moves to 10:30, and a next one could come
            // at 11:00 at the earliest.
            if (fireTime < earliest) fireTime = earliest;
            Send((int)definition.Id, definition, fireTime);
            earliest = fireTime.AddMinutes(_config.MinimumIntervalMinutes);
        }
    }

    public void CancelScheduledNotifications()
    {
        // Goes through disabled definitions too, since a reminder may have been scheduled before
        // its definition was disabled.
        foreach (var definition in _config.Definitions)
        {
            if (definition is not null) Machine.Notifications.Cancel((int)definition.Id);
        }
    }

    public string GetDebugStatus() => $"Local notifications: {Machine.Notifications.Permission} | definitions: {_config.Definitions.Count}";

    /// <summary>For developers: schedules the first enabled reminder to appear in 5 seconds.</summary>
    public void DebugScheduleFirstEnabledIn5Seconds()
    {
        const string Refusal = "Local notification was not scheduled: ";
        var permission = Machine.Notifications.Permission;
        // Accepts only the two kinds for which ChooseCandidates can work out a time.
        var definition = _config.Definitions.FirstOrDefault(
            candidate => candidate is { Enabled: true, Id: LocalNotificationId.EnergyFull or LocalNotificationId.MineFull });
        if (!GameLocalNotifications.IsEnabled)
        {
            Log.Warning(Refusal + "notifications are disabled in settings.");
        }
        else if (permission != NotificationPermission.Allowed)
        {
            Log.Warning($"{Refusal}permission is {permission}.");
        }
        else if (definition is null)
        {
            Log.Warning(Refusal + "no enabled supported definitions found.");
        }
        else
        {
            var fireTime = Clock.LocalNow.AddSeconds(5);
            // Replaces a debug reminder that is still waiting from an earlier call.
            Machine.Notifications.Cancel(DebugNotificationId);
            Send(DebugNotificationId, definition, fireTime);
            Log.Info(
                $"Local debug notification scheduled: id={DebugNotificationId}, definition={definition.Id}, channel={s_channel.Id}, "
                + $"fireTime={fireTime.ToString("O", CultureInfo.InvariantCulture)}. Send the app to background before that time to see it.");
        }
    }

    /// <summary>
    /// The event is static and would otherwise keep this service reachable and reacting to the
    /// setting.
    /// </summary>
    public void Dispose() => GameLocalNotifications.EnabledChanged -= HandleEnabledChanged;

    /// <summary>
    /// Looks the texts up at scheduling time, not when the reminder appears.
    /// </summary>
    private static void Send(int id, LocalNotificationDefinition definition, DateTime fireTime) => Machine.Notifications.Send(new Notification(
        id,
        s_channel.Id,
        GameLocalization.GetText(definition.TitleKey, LocalNotificationDefinition.TextGroup),
        GameLocalization.GetText(definition.BodyKey, LocalNotificationDefinition.TextGroup),
        SmallIcon,
        fireTime));

    private void HandleEnabledChanged(bool isEnabled)
    {
        // Turning reminders on schedules nothing by itself; the next pause does that.
        if (!isEnabled) CancelScheduledNotifications();
    }

    /// <summary>The reminders to schedule, by time. Of those close together, and of too many on one day, the later ones stay.</summary>
    private List<NotificationCandidate> ChooseCandidates()
    {
        var candidates = new List<NotificationCandidate>();
        // The energy time comes in UTC and is converted, because it is sorted and compared with
        // the mine's local time.
        if (_timedCurrencyGrantService.TryGetEnergyFullUtcTime(out var energyFull))
            Add(candidates, LocalNotificationId.EnergyFull, Clock.ToLocal(energyFull));
        // A mine that is already full has 0 milliseconds left and gets no reminder.
        if (_autoGrindService.IsFeatureUnlocked && _autoGrindService.GetSnapshot().MillisecondsUntilFull is var untilFull and > 0)
            Add(candidates, LocalNotificationId.MineFull, _dateTimeService.Now.AddMilliseconds(untilFull));
        // Events at the same moment are ordered by id, so the result doesn't depend on the order
        // of adding: EnergyFull (1001) comes before MineFull (1003).
        candidates.Sort((a, b) => (a.EventTime, a.Definition.Id).CompareTo((b.EventTime, b.Definition.Id)));

        // Runs backwards so that each event is compared with the next one that was kept, and
        // removals don't shift the indexes still to visit. Of events at 10:00 and 10:40 the first
        // is dropped; a gap of exactly one hour keeps both.
        for (var i = candidates.Count - 2; i >= 0; i--)
        {
            if (candidates[i + 1].EventTime - candidates[i].EventTime < s_minimumEventInterval) candidates.RemoveAt(i);
        }

        var countByDate = new Dictionary<DateTime, int>();
        // Starts with the latest, so when a day is over its limit its earliest reminders are the
        // ones removed.
        for (var i = candidates.Count - 1; i >= 0; i--)
        {
            // The delay decides the day: an event at 23:50 with a delay of 20 minutes counts for
            // the next day.
            var date = candidates[i].EventTime.AddMinutes(candidates[i].Definition.DelayMinutes).Date;
            var count = countByDate.GetValueOrDefault(date);
            if (count < GetLimit(date)) countByDate[date] = count + 1;
            else candidates.RemoveAt(i);
        }

        return candidates;
    }

    private void Add(List<NotificationCandidate> candidates, LocalNotificationId id, DateTime eventTime)
    {
        // A reminder that is undefined, disabled or lacks a title or body key is left out
        // silently, so it takes no place in the daily limit.
        if (_config.TryGetDefinition(id, out var definition)
            && definition.Enabled
            && !string.IsNullOrWhiteSpace(definition.TitleKey)
            && !string.IsNullOrWhiteSpace(definition.BodyKey))
            candidates.Add(new NotificationCandidate(definition, eventTime));
    }

    private int GetLimit(DateTime date)
    {
        // Gives the game day of the date, counted from 0 at the first launch. On launch day, today
        // is 0 + 0 and allows 2 reminders, while tomorrow is 1 + 0 and allows 3.
        var daysAhead = (date - _dateTimeService.Today).Days;
        return daysAhead + _userMetaService.Data.DaysSinceFirstLaunch <= 0 ? FirstGameDayNotificationLimit : SubsequentGameDayNotificationLimit;
    }

    /// <summary>
    /// EventTime is the local time of the event itself, without the definition's delay.
    /// </summary>
    private readonly record struct NotificationCandidate(LocalNotificationDefinition Definition, DateTime EventTime);
}
