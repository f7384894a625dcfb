using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Services.Device;

/// <summary>The player's switch for reminders. It lies in the save; until that is bound, reminders are on.</summary>
public static class GameLocalNotifications
{
    private static ProjectSaveState? s_projectSaveState;

    /// <summary>Raised with the new value, so that reminders can be scheduled or cancelled.</summary>
    public static event Action<bool>? EnabledChanged;

    public static bool IsEnabled
    {
        get => s_projectSaveState?.LocalNotificationsEnabled ?? true;
        set => SetEnabled(value);
    }

    public static void BindSaveState(ProjectSaveState? projectSaveState) => s_projectSaveState = projectSaveState;

    /// <summary>Stores the player's switch. The caller requests the save.</summary>
    public static void SetEnabled(bool enabled)
    {
        if (s_projectSaveState is null || IsEnabled == enabled) return;
        s_projectSaveState.LocalNotificationsEnabled = enabled;
        EnabledChanged?.Invoke(enabled);
    }

    public static void ResetStaticState()
    {
        s_projectSaveState = null;
        EnabledChanged = null;
    }
}
