namespace Tindervale.Engine.Platform;

public enum NotificationPermission
{
    NotRequested,
    Allowed,
    Denied,
}

public sealed record NotificationChannel(string Id, string Name, string Description);

/// <summary>A reminder at a local time. It replaces an earlier one with the same id.</summary>
public sealed record Notification(int Id, string Channel, string Title, string Text, string Icon, DateTime FireTime);

/// <summary>Reminders that the system shows while the game is in the background.</summary>
public interface INotifications
{
    NotificationPermission Permission { get; }

    void RequestPermission();

    void Register(NotificationChannel channel);

    void Send(Notification notification);

    void Cancel(int id);
}
