namespace Tindervale.Engine.Platform;

/// <summary>The platform services. The host sets them before the game starts; the defaults are stand-ins that only record calls.</summary>
public static class Machine
{
    public static IDevice Device { get; set; } = new ScriptedDevice();

    public static IFileDialogs Dialogs { get; set; } = new ScriptedDialogs();

    public static IAutomaticTime AutomaticTime { get; set; } = new ScriptedTime();

    public static IVibrator Vibrator { get; set; } = new ScriptedVibrator();

    public static INotifications Notifications { get; set; } = new NotificationList();

    public static IHttp Http { get; set; } = new ScriptedHttp();

    public static IEventSink Events { get; set; } = new ScriptedEvents();

    /// <summary>Null for a game without a publisher.</summary>
    public static IPublisherBackend? Publisher { get; set; }
}
