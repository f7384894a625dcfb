/*
 * Hangs one handler on SceneLoaded, which ignores scenes until Menu or Gameplay is loaded and then
 * takes itself off.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Bootstrap;

/// <summary>Reports the application as loaded, once, when the first playable scene is there.</summary>
public static class ApplicationLoadedAnalyticsBootstrap
{
    public static void Initialize()
    {
        // Removing it first keeps a second call from leaving two handlers, which would report
        // twice.
        Scenes.SceneLoaded -= HandleSceneLoaded;
        Scenes.SceneLoaded += HandleSceneLoaded;
    }

    private static void HandleSceneLoaded(Scene scene)
    {
        if (!SceneTransitionService.IsSceneLoaded(SceneNames.Menu) && !SceneTransitionService.IsSceneLoaded(SceneNames.Gameplay)) return;
        // Later scenes must not report again.
        Scenes.SceneLoaded -= HandleSceneLoaded;
        new AnalyticsService().TrackApplicationLoaded();
        Log.Info("ApplicationLoadedAnalyticsBootstrap tracked app_loaded on first interactive scene.");
    }
}
