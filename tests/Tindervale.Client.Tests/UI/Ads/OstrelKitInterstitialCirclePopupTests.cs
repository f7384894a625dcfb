/*
 * Checks the popup that announces an interstitial, counts down and then shows it. Whether or not
 * there is an ad to show, the callback must run once, since the caller waits for it to go on.
 */
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Xunit;

namespace Tindervale.Client.Tests.UI.Ads;

public sealed class OstrelKitInterstitialCirclePopupTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_announced_interstitial_comes_when_the_time_is_up(bool hasInterstitials)
    {
        using var host = new HeadlessHost(new EmptyGame());
        host.Publisher.HasInterstitials = hasInterstitials;
        var closed = 0;
        var popup = OstrelKitInterstitialCirclePopup.Instance;
        Assert.Same(popup, OstrelKitInterstitialCirclePopup.Instance);
        // The countdown has to run although the game stands still.
        Time.Scale = 0f;
        popup.ShowPopup("first", () => closed++, 2);
        // Ignored, as the first is still showing: one callback runs and "second" is never shown.
        popup.ShowPopup("second", () => closed++, 2);
        // Two seconds are not over after 110 steps, but are after 125.
        host.Step(110);
        Assert.Equal((true, 0), (popup.IsShowing, closed));
        host.Step(15);
        Assert.Equal((false, 1), (popup.IsShowing, closed));
        Assert.Equal(hasInterstitials ? ["first"] : [], host.Publisher.Shown);

        popup.ShowPopup("third", () => closed++, 0);
        // Hiding early also runs the callback.
        popup.ForceHide("ad_rewarded_Revive");
        Assert.Equal((false, 2), (popup.IsShowing, closed));
        Assert.Equal("rewarded_placement: ad_rewarded_Revive", host.Tracked[^1]["extra2"]);
    }
}
