namespace Tindervale.Engine.Platform;

/// <summary>
/// The machine around the game. The host fills it before the game starts; without a host, stand-ins answer that only write
/// down what they are asked.
/// </summary>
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
