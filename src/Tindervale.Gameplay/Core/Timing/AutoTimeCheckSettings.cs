using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Timing;

/// <summary>Whether the game requires automatic date and time. Developers can turn that off on their computer.</summary>
public static class AutoTimeCheckSettings
{
    private const string UseAutoTimeCheckPrefsKey = "Debug.UseAutoTimeCheck";

    public static bool IsEnabled
    {
        get => Preferences.GetInt(UseAutoTimeCheckPrefsKey, 1) != 0;
        set
        {
            Preferences.SetInt(UseAutoTimeCheckPrefsKey, value ? 1 : 0);
            Preferences.Save();
        }
    }
}
