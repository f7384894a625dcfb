/*
 * Checks which local reminders are waiting when the game goes to the background, and that they are
 * gone when it comes back. Prepare sets up the saved state so that energy is full and the mine is
 * ready after given minutes, the test host switches to the background, and the lifecycle bridge
 * passes this on to the reminder service. The waiting list of the host is then compared with what
 * is expected. Enabled state and save binding are static, so they are bound in the constructor and
 * reset in Dispose.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Notifications;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Device;
using Tindervale.Gameplay.Tests.Meta.TimedGrants;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Notifications;

/// <summary>
/// The class stands in for the battle pass and the quests that the mine reports to. Both methods do
/// nothing, as reminders do not depend on them.
/// </summary>
public sealed class LocalNotificationServiceTests : IDisposable, IBattlePassXpAwards, IQuestProgress
{
    private readonly TestMeta _meta = new();
    private readonly LocalNotificationConfigSO _config = LocalNotificationConfigSO.CreateRuntimeDefault();
    private readonly LocalNotificationService _reminders;

    public LocalNotificationServiceTests()
    {
        GameLocalNotifications.BindSaveState(_meta.Game.Project);
        var energyQuest = new DailyQuestProgressService(
            new ActivityProgressDomainService(_meta.Game.Player.ActivityProgress), _meta.DateTime, () => { });
        var mine = new AutoGrindService(
            _meta.Game.Project, _meta.DateTime, new LevelRewardsAndHpConfigSO(), _meta.Rewards, new DailyQuestDatabaseSO(), energyQuest, () => { },
            this, this);
        _reminders = new LocalNotificationService(_config, _meta.Grants, mine, _meta.DateTime, _meta.Game.UserMeta);
        // The bridge turns the host's background changes into calls on the service, so the first
        // test need not call it directly.
        _meta.Add<LocalNotificationLifecycleBridge>().Initialize(_reminders);
    }

    void IBattlePassXpAwards.Award(BattlePassXpSource source)
    {
    }

    void IQuestProgress.ReportProgress(QuestEventType eventType, int amount, string filterId)
    {
    }

    /// <summary>
    /// The service goes first, while the static state and the game it was built on are still there.
    /// </summary>
    public void Dispose()
    {
        _reminders.Dispose();
        GameLocalNotifications.ResetStaticState();
        _meta.Dispose();
    }

    /// <summary>
    /// 1001 is the energy reminder and 1003 the one for the mine. With energy at 180, a mine
    /// reminder at 150 is dropped, while those at 60 and 120 stay. In the fourth row energy moves
    /// to 180 + 55 = 235, and the mine's 240 is pushed to 265, half an hour behind it.
    /// </summary>
    [Theory]
    [InlineData(180, 150, 0, "1001 at 180")]
    [InlineData(180, 60, 0, "1003 at 60, 1001 at 180")]
    [InlineData(180, 120, 0, "1003 at 120, 1001 at 180")]
    [InlineData(180, 240, 55, "1001 at 235, 1003 at 265")]
    [InlineData(180, 0, 0, "1001 at 180")]
    [InlineData(0, 0, 0, "")]
    public void Reminders_keep_their_distance(int minutesToEnergy, int minutesToMine, int energyDelay, string expected)
    {
        _config.definitions[0].delayMinutes = energyDelay;
        Prepare(minutesToEnergy, minutesToMine);
        var now = Clock.LocalNow;

        _meta.Host.Background(true);

        Assert.Equal(expected, string.Join(", ", _meta.Host.Notifications.Waiting.OrderBy(reminder => reminder.FireTime)
            .Select(reminder => $"{reminder.Id} at {Math.Round((reminder.FireTime - now).TotalMinutes)}")));
        _meta.Host.Background(false);
        Assert.Empty(_meta.Host.Notifications.Waiting);
    }

    [Fact]
    public void Only_what_is_wished_and_whole_is_sent()
    {
        Prepare(180, 60);
        // A reminder without a body text is left out, so only the mine's remains.
        _config.definitions[0].bodyKey = "";
        _reminders.ScheduleForBackground();
        var reminder = Assert.Single(_meta.Host.Notifications.Waiting);
        Assert.Equal((1003, "tindervale_progress", "notification_small"), (reminder.Id, reminder.Channel, reminder.Icon));
        // Switching reminders off also removes those already waiting, not just future ones.
        GameLocalNotifications.IsEnabled = false;
        Assert.Empty(_meta.Host.Notifications.Waiting);
        // Two attempts follow, one while switched off and one without permission. The check after
        // them covers both.
        _reminders.ScheduleForBackground();
        GameLocalNotifications.IsEnabled = true;
        _meta.Host.Notifications.Permission = NotificationPermission.Denied;
        _reminders.ScheduleForBackground();
        Assert.Empty(_meta.Host.Notifications.Waiting);
        // The count includes the definition without a body, so it tells how many are configured
        // and not how many can be sent.
        Assert.Equal("Local notifications: Denied | definitions: 5", _reminders.GetDebugStatus());
    }

    [Fact]
    public void Developers_see_one_in_five_seconds_or_the_reason_why_not()
    {
        using var log = new LogRecorder();
        _reminders.DebugScheduleFirstEnabledIn5Seconds();
        // The trial reminder has an id of its own, 1999, and so cannot be mistaken for a real one.
        Assert.Equal((1999, Clock.LocalNow.AddSeconds(5)), Assert.Single(_meta.Host.Notifications.Waiting) is var sent ? (sent.Id, sent.FireTime) : default);
        _meta.Host.Notifications.Permission = NotificationPermission.Denied;
        _reminders.DebugScheduleFirstEnabledIn5Seconds();
        _meta.Host.Notifications.Permission = NotificationPermission.Allowed;
        _config.definitions.Clear();
        _reminders.DebugScheduleFirstEnabledIn5Seconds();
        // The definitions are still empty here, yet the settings are named as the reason, so they
        // are looked at first.
        GameLocalNotifications.IsEnabled = false;
        _reminders.DebugScheduleFirstEnabledIn5Seconds();
        // The first text logged belongs to the attempt that worked, so it is skipped.
        Assert.Equal(
            [
                "Local notification was not scheduled: permission is Denied.",
                "Local notification was not scheduled: no enabled supported definitions found.",
                "Local notification was not scheduled: notifications are disabled in settings.",
            ],
            log.Texts.Skip(1));
    }

    /// <summary>Lets the things happen after so many minutes; 0 for what is there already, or not open yet.</summary>
    private void Prepare(int minutesToEnergy, int minutesToMine)
    {
        var project = _meta.Game.Project;
        // With 20 energy one grant is still missing, and it comes at the time set below. With 25
        // the store is full and there is nothing to remind of.
        _meta.Wallet.AddCurrency("energy", minutesToEnergy > 0 ? 20 : 25, "test");
        project.TimedCurrencyNextGrantUtcTicks = _meta.DateTime.UtcNow.AddMinutes(minutesToEnergy).Ticks;
        // Level index 6 is far enough for the mine to be open, and 0 is not.
        project.CurrentLevelIndex = minutesToMine > 0 ? 6 : 0;
        // The mine is full AccumulationMinutes after the last claim, so the claim is dated back by
        // that much less the minutes wanted. For 60 minutes it lies AccumulationMinutes - 60 in
        // the past.
        project.AutoGrind.LastClaimLocalTicks = _meta.DateTime.Now.AddMinutes(minutesToMine - AutoGrindService.AccumulationMinutes).Ticks;
    }
}
