/*
 * Holds sent reminders by id until they are cancelled, and stores them whatever the permission
 * says.
 */
namespace Tindervale.Engine.Platform;

/// <summary>Keeps reminders in memory and shows none, for runs without a real machine.</summary>
public sealed class NotificationList : INotifications
{
    private readonly SortedDictionary<int, Notification> _waiting = [];

    public NotificationPermission Permission { get; set; } = NotificationPermission.Allowed;

    /// <summary>
    /// A live view in ascending id order; sending or cancelling while enumerating it makes the
    /// enumeration throw.
    /// </summary>
    public IReadOnlyCollection<Notification> Waiting => _waiting.Values;

    public List<NotificationChannel> Channels { get; } = [];

    public void RequestPermission() => Permission = NotificationPermission.Allowed;

    public void Register(NotificationChannel channel)
    {
        if (!Channels.Contains(channel)) Channels.Add(channel);
    }

    /// <summary>
    /// Sending id 5 twice leaves one entry, the later.
    /// </summary>
    public void Send(Notification notification) => _waiting[notification.Id] = notification;

    public void Cancel(int id) => _waiting.Remove(id);
}
