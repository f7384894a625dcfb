/*
 * Adds a tab for asking for, inspecting and copying the push token and for trying out local
 * notifications. The two status labels show stored text, which RefreshStatuses replaces as a pair;
 * drawing them asks neither OstrelKit nor the notification service. Both request buttons refresh
 * as well, while logging the token leaves the labels alone.
 */
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Meta.Notifications;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Debugging.Tabs;

/// <summary>
/// Push token and notifications. Whoever has the token can write to this player, so screen and log show only its ends; the
/// whole of it goes to the clipboard.
/// </summary>
public sealed class SdkDebugMenuModule(LocalNotificationService localNotificationService) : IDebugMenuModule
{
    /// <summary>
    /// The number of characters shown at each end of a token.
    /// </summary>
    private const int ShownTokenEnd = 4;

    private string _notificationTokenLabel = "Push Token: not refreshed";
    private string _localNotificationStatusLabel = "Local notifications: not refreshed";

    public void Build(DebugMenuBuilder builder)
    {
        var section = builder.Tab("SDK", 6).Section("Notifications", true);
        section.DynamicLabel(() => _notificationTokenLabel);
        section.DynamicLabel(() => _localNotificationStatusLabel);
        section.Row().Button("Request Push Token", RequestNotificationToken).Button("Log Push Token", LogNotificationToken);
        section.Row()
            .Button("Request Local Permission", RequestLocalNotificationPermission)
            .Button("Local In 5s (background)", localNotificationService.DebugScheduleFirstEnabledIn5Seconds);
        section.Button("Refresh Notification Status", RefreshStatuses);
        section.Button("Cancel Local Notifications", localNotificationService.CancelScheduledNotifications);
    }

    /// <summary>
    /// Only tokens longer than 4 * 4 = 16 characters show their ends: one of 17 shows 8 and hides
    /// 9. Shorter ones become bare dots, because the ends would give away half or more of them.
    /// </summary>
    private static string Mask(string token) =>
        token.Length > 4 * ShownTokenEnd ? $"{token[..ShownTokenEnd]}...{token[^ShownTokenEnd..]}" : "...";

    /// <summary>
    /// Turns a failed read into label text with the exception's type, so a failure over the token
    /// does not keep the second label from being refreshed.
    /// </summary>
    private static string Describe(string name, Func<string> read)
    {
        try
        {
            return read();
        }
        catch (Exception e)
        {
            return $"{name}: unavailable ({e.GetType().Name})";
        }
    }

    private static void LogNotificationToken()
    {
        var token = OstrelKit.GetNotificationToken();
        // Leaves before the clipboard is touched, so a missing token does not overwrite what was
        // copied earlier.
        if (string.IsNullOrWhiteSpace(token))
        {
            Log.Info("OstrelKit push token is unavailable.");
            return;
        }

        Machine.Device.Clipboard = token;
        Log.Info($"OstrelKit push token: {Mask(token)} (copied to the clipboard)");
    }

    private void RequestNotificationToken()
    {
        OstrelKit.RequestNotificationToken();
        // Reads the token straight after the request. If it arrives later, the label stays as it
        // is until the next refresh.
        RefreshStatuses();
        Log.Info("OstrelKit push token request sent.");
    }

    private void RequestLocalNotificationPermission()
    {
        localNotificationService.RequestPermissionIfNeeded();
        RefreshStatuses();
    }

    private void RefreshStatuses()
    {
        _notificationTokenLabel = Describe("Push Token", static () =>
            OstrelKit.GetNotificationToken() is var token && string.IsNullOrWhiteSpace(token) ? "Push Token: unavailable" : "Push Token: " + Mask(token));
        _localNotificationStatusLabel = Describe("Local notifications", localNotificationService.GetDebugStatus);
    }
}
