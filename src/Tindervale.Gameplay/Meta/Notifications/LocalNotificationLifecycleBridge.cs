/*
 * Passes pause and focus changes of the application on to the notification service.
 */
using Tindervale.Engine.Objects;

namespace Tindervale.Gameplay.Meta.Notifications;

/// <summary>Schedules the reminders when the game goes to the background, and cancels them on return.</summary>
public sealed class LocalNotificationLifecycleBridge : Component
{
    /// <summary>
    /// Null until Initialize, so a pause or focus change before that does nothing.
    /// </summary>
    private LocalNotificationService? _localNotificationService;

    public void Initialize(LocalNotificationService localNotificationService)
    {
        _localNotificationService = localNotificationService;
        _localNotificationService.Initialize();
    }

    protected override void OnPause(bool isPaused)
    {
        if (isPaused) _localNotificationService?.ScheduleForBackground();
        else _localNotificationService?.CancelScheduledNotifications();
    }

    protected override void OnFocus(bool hasFocus)
    {
        // Losing focus alone schedules nothing; that waits for a pause.
        if (hasFocus) _localNotificationService?.CancelScheduledNotifications();
    }
}
