using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Services.Analytics;

/// <summary>Opens the second analytics service when the game is loaded.</summary>
public static class SecondAnalyticsActivator
{
    private const string FirstLaunchCompletedKey = nameof(SecondAnalyticsActivator) + ".FirstLaunchCompleted";

    public static void Activate()
    {
        if (Machine.Events.IsActive) return;

        // Players from before this service was added must not count as new installs.
        var isFirstLaunch = IsFirstLaunch();
        Machine.Events.Activate(ServiceSettings.Current.eventsApiKey, countsAsUpdate: !isFirstLaunch);
        if (isFirstLaunch) MarkFirstLaunchCompleted();
    }

    public static bool IsFirstLaunch() => Preferences.GetInt(FirstLaunchCompletedKey) == 0;

    public static void MarkFirstLaunchCompleted()
    {
        Preferences.SetInt(FirstLaunchCompletedKey, 1);
        Preferences.Save();
    }
}
