/*
 * Checks the small widgets of the HUD: backpack strength, experience bar, speed button and ticket
 * counter. Each test sets values on a fresh HudStage, steps the host and reads texts, arrows,
 * fills or child counts. Host lookups come back null for a widget that isn't showing, which is how
 * the tests tell that a badge has gone.
 */
using System.Numerics;
using Tindervale.Client.Hud;
using Tindervale.Engine.UI;
using Xunit;

namespace Tindervale.Client.Tests.Hud;

public sealed class HudWidgetTests : IDisposable
{
    private readonly HudStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Halves go to the even neighbour, so 12.5 gives 12 and 13.5 gives 14, and negative strength
    /// reads 0. The badge is at least 240 wide and grows with long numbers.
    /// </summary>
    [Theory]
    [InlineData(12.5f, "12", 240f)]
    [InlineData(13.5f, "14", 240f)]
    [InlineData(-3f, "0", 240f)]
    [InlineData(1234567f, "1234567", 300f)]
    public void The_strength_of_the_backpack_is_a_whole_number(float power, string text, float leastWidth)
    {
        _stage.Hud.SetPrepPhase(true);
        _stage.Hud.SetDeckPower(power, 1f);
        Assert.Equal(text, _stage.Host.Text("PowerText"));
        Assert.True(_stage.Host.Find<DeckPowerPanelView>()!.Object.Transform is RectTransform badge && badge.Size.X >= leastWidth);
    }

    [Fact]
    public void Changes_of_strength_are_seen_for_a_moment_between_the_waves()
    {
        _stage.Hud.SetPrepPhase(true);
        // A change of 0 is no news, so the badge stays away even though the strength is new.
        _stage.Hud.SetDeckPower(10f, 0f);
        Assert.Null(_stage.Host.Find<DeckPowerPanelView>());
        _stage.Hud.SetDeckPower(20f, 10f);
        _stage.Host.Step(60);
        _stage.Hud.SetDeckPower(15f, -5f);
        _stage.Host.Step(100);
        var badge = _stage.Hud.deckPowerPanelView;
        // This is 100 frames after the loss of 5, and the arrow of the earlier gain is out. After
        // 60 more the badge is gone, so it leaves between 100 and 160 frames after the last
        // change.
        Assert.Equal((0f, 1f), (badge.positiveArrowCanvasGroup.Alpha, badge.negativeArrowCanvasGroup.Alpha));
        _stage.Host.Step(60);
        Assert.Null(_stage.Host.Find<DeckPowerPanelView>());

        // Outside the preparation phase even a gain of 15 doesn't bring up the badge.
        _stage.Hud.SetPrepPhase(false);
        _stage.Hud.SetDeckPower(30f, 15f);
        Assert.Null(_stage.Host.Find<DeckPowerPanelView>());
    }

    /// <summary>
    /// The required amount is raised to at least 1, which keeps the fill from dividing by 0, and
    /// the experience is held between 0 and that amount. So 5 of 0 becomes 1/1 and 12 of 10 becomes
    /// 10/10.
    /// </summary>
    [Theory]
    [InlineData(5, 0, "1/1", 1f)]
    [InlineData(-3, 10, "0/10", 0f)]
    [InlineData(12, 10, "10/10", 1f)]
    public void Experience_stays_within_its_bar(int xp, int required, string text, float fill)
    {
        _stage.Hud.XpProgressView.SetProgress(xp, required);
        Assert.Equal((text, fill), (_stage.Host.Text("ProgressText"), _stage.Hud.XpProgressView.progressFill.FillAmount));
    }

    [Fact]
    public void A_locked_speed_says_when_it_comes_until_it_is_tapped_again()
    {
        var speed = _stage.Hud.GameSpeedView;
        speed.SetBlockedState(true);
        speed.ShowLockDescription();
        _stage.Host.Step(60);
        Assert.True(speed._lockDescriprion.ActiveSelf);
        speed.ShowLockDescription();
        Assert.False(speed._lockDescriprion.ActiveSelf);
        // Shown anew, the text gets its full time: it is still there after 170 frames and gone
        // after 190. Time left over from the first showing must not cut it short.
        speed.ShowLockDescription();
        _stage.Host.Step(170);
        Assert.True(speed._lockDescriprion.ActiveSelf);
        _stage.Host.Step(20);
        Assert.False(speed._lockDescriprion.ActiveSelf);

        // The lock from the start of the test is still on. The new factor is written, but the lock
        // stays and the glare keeps off.
        speed.SetBustedState(true, 1.5f);
        Assert.Equal(("x1.5", true, false), (speed._text.Text, speed._lockImageGo.ActiveSelf, speed._glareGo.ActiveSelf));
    }

    [Fact]
    public void Gained_tickets_fly_to_their_counter()
    {
        // No tickets means no flight. Three tickets give three flying children, which must all be
        // removed on arrival, when the effect of the counter starts.
        _stage.Hud.PlayAdsTicketRewardFlight(new Vector2(700f, 1500f), 0);
        _stage.Host.Step(2);
        Assert.Equal(0, _stage.Hud.rewardFlights.Transform.ChildCount);
        _stage.Hud.PlayAdsTicketRewardFlight(new Vector2(700f, 1500f), 3);
        _stage.Host.Step(2);
        Assert.Equal(3, _stage.Hud.rewardFlights.Transform.ChildCount);
        _stage.Host.Step(70);
        Assert.Equal(0, _stage.Hud.rewardFlights.Transform.ChildCount);
        Assert.True(_stage.Hud.adsTicketsHeaderCurrencyItem._vfx!.IsPlaying);
    }
}
