using Tindervale.Engine.Platform;
using Xunit;

namespace Tindervale.Desktop.Tests;

public sealed class SystemNotificationsTests
{
    private static readonly DateTime s_noon = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Local);

    private readonly Area _area = new();
    private readonly SystemNotifications _reminders;

    public SystemNotificationsTests() => _reminders = new SystemNotifications(_area);

    [Fact]
    public void A_reminder_is_shown_once_when_it_is_due_and_removed_when_it_is_cancelled()
    {
        Send(1, "Replaced", hour: 1);
        Send(1, "Energy", hour: 2);
        Send(2, "Cart", hour: 5);
        _reminders.ShowDue(s_noon.AddHours(1.9), isInBackground: true);
        Assert.Empty(_area.Shown);

        _reminders.ShowDue(s_noon.AddHours(2), isInBackground: true);
        _reminders.ShowDue(s_noon.AddHours(3), isInBackground: true);
        Assert.Equal(["Energy"], _area.Shown);

        _reminders.Cancel(1);
        _reminders.Cancel(2);
        _reminders.ShowDue(s_noon.AddHours(6), isInBackground: true);
        Assert.Equal(["Energy"], _area.Shown);
        Assert.Equal(["Energy"], _area.Removed);
    }

    [Fact]
    public void A_reminder_that_fell_due_during_play_does_not_come_later()
    {
        Send(1, "Energy", hour: 1);
        _reminders.ShowDue(s_noon.AddHours(1), isInBackground: false);
        _reminders.ShowDue(s_noon.AddHours(2), isInBackground: true);
        Assert.Empty(_area.Shown);
    }

    private void Send(int id, string title, int hour) => _reminders.Send(new Notification(id, "", title, "", "", s_noon.AddHours(hour)));

    private sealed class Area : INotificationArea
    {
        public List<string> Shown { get; } = [];

        public List<string> Removed { get; } = [];

        public bool RequestPermission() => true;

        public uint Show(string title, string text)
        {
            Shown.Add(title);
            return (uint)Shown.Count;
        }

        public void Remove(uint handle) => Removed.Add(Shown[(int)handle - 1]);
    }
}
