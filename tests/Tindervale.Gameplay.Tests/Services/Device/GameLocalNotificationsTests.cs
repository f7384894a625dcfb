/*
 * Checks that the static notification switch ignores changes until a save is bound, and then
 * stores and announces only those that alter its value.
 */
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Device;
using Xunit;

namespace Tindervale.Gameplay.Tests.Services.Device;

public sealed class GameLocalNotificationsTests
{
    [Fact]
    public void Only_a_real_change_is_told()
    {
        GameLocalNotifications.ResetStaticState();
        var told = new List<bool>();
        GameLocalNotifications.EnabledChanged += told.Add;
        GameLocalNotifications.IsEnabled = false;
        var state = new ProjectSaveState();
        GameLocalNotifications.BindSaveState(state);
        // Notifications count as on while the save holds null, so this writes nothing.
        GameLocalNotifications.IsEnabled = true;
        Assert.Null(state.LocalNotificationsEnabled);
        // The repeated false is swallowed, so three assignments give two announcements.
        GameLocalNotifications.IsEnabled = false;
        GameLocalNotifications.IsEnabled = false;
        GameLocalNotifications.IsEnabled = true;
        Assert.Equal([false, true], told);
        Assert.True(state.LocalNotificationsEnabled);
        GameLocalNotifications.ResetStaticState();
    }
}
