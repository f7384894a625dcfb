using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Hosting;

namespace Tindervale.Client.Tests.UI.Ads;

internal static class AdWatching
{
    /// <summary>Waits for the end of the ad or interstitial on screen; returns false if there is none.</summary>
    public static bool WatchAd(this HeadlessHost game)
    {
        if (game.Find<AdCard>() is null) return false;
        game.RunUntil(() => game.Find<AdCard>() is null, 5);
        return true;
    }
}
