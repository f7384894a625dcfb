using Tindervale.Engine.Platform;

namespace Tindervale.Desktop;

/// <summary>The system's notification area.</summary>
internal interface INotificationArea
{
    /// <summary>Returns false if the user refuses, or if the system has no notifications.</summary>
    bool RequestPermission();

    /// <summary>Returns a handle for <see cref="Remove"/>, or 0 if nothing was shown.</summary>
    uint Show(string title, string text);

    void Remove(uint handle);
}

/// <summary>
/// Holds reminders until they are due, then shows them as system notifications. The system cannot schedule them, so a closed
/// game reminds of nothing.
/// </summary>
internal sealed class SystemNotifications(INotificationArea area) : INotifications
{
    private readonly List<Notification> _waiting = [];
    private readonly Dictionary<int, uint> _shown = [];

    public NotificationPermission Permission { get; private set; }

    public void RequestPermission() =>
        Permission = area.RequestPermission() ? NotificationPermission.Allowed : NotificationPermission.Denied;

    /// <summary>Does nothing: desktop systems have no channels.</summary>
    public void Register(NotificationChannel channel)
    {
    }

    public void Send(Notification notification)
    {
        Cancel(notification.Id);
        _waiting.Add(notification);
    }

    /// <summary>Cancels a reminder, and removes it if it is already on screen.</summary>
    public void Cancel(int id)
    {
        _waiting.RemoveAll(notification => notification.Id == id);
        if (_shown.Remove(id, out var handle)) area.Remove(handle);
    }

    /// <summary>Shows each reminder that is due, once. One that falls due while the game is being played is dropped.</summary>
    public void ShowDue(DateTime localNow, bool isInBackground)
    {
        for (var i = 0; i < _waiting.Count; i++)
        {
            var notification = _waiting[i];
            if (notification.FireTime > localNow) continue;
            _waiting.RemoveAt(i--);
            if (isInBackground && area.Show(notification.Title, notification.Text) is var handle and not 0) _shown[notification.Id] = handle;
        }
    }
}
