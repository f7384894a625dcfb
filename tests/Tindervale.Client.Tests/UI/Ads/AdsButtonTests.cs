/*
 * Drives ad buttons without a real ad and checks when they can be pressed, when they report a
 * reward and what they say. Where availability or ads matter, the button is shown on `_stage`,
 * whose publisher decides through HasAds whether there is an ad and records in Shown the
 * placements it was asked for. Outcomes are taken from the stage's Ads queue. The remaining tests
 * switch ticket mode on and off and compare the label before and after.
 */
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Tests.UI.Ads;

public sealed class AdsButtonTests : IDisposable
{
    private const string Placement = "ad_rewarded_Revive";

    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void It_follows_its_placement_and_tells_of_the_reward()
    {
        _stage.Host.Publisher.HasAds = false;
        _stage.Show(AdButton("Common/GO").Gives(out AdsButton button));
        var rewards = 0;
        button.RewardedSuccess += () => rewards++;
        button.Initialize(Placement);
        // An empty placement must not replace the one already set: both clicks below are recorded
        // under Placement.
        button.Initialize("");
        Assert.False(button.Button.Interactable);
        _stage.Host.Publisher.HasAds = true;
        // Nothing tells the button that ads have arrived; it has to notice by itself while the
        // host runs.
        _stage.Host.RunUntil(() => button.Button.Interactable, seconds: 2);

        // The queued false answers the first click. The queue is then empty and the second click
        // succeeds, so two ads shown make one reward.
        _stage.Host.Ads.Enqueue(false);
        button.Click();
        button.Click();
        Assert.Equal(1, rewards);
        Assert.Equal([Placement, Placement], _stage.Host.Publisher.Shown);

        // The owner shows the ad in its own way.
        button.SetRewardedRequestHandler(complete => complete(false));
        // The handler takes the place of the publisher. Its false adds nothing and its true lifts
        // the rewards from 1 to 2, while Shown stays at 2.
        button.Click();
        button.SetRewardedRequestHandler(complete => complete(true));
        button.Click();
        Assert.Equal((2, 2), (rewards, _stage.Host.Publisher.Shown.Count));
    }

    [Fact]
    public void Without_attempts_no_ad_helps()
    {
        _stage.Show(CapAdButton("Common/GO").Gives(out CapAdsButton button));
        // The count is mere text: the button becomes usable below while the badge still says 0.
        // Attempt mode is what blocks it, even with an ad at hand.
        button.UpdateCountText("0");
        button.SetAttemptMode(false);
        button.Initialize(Placement);
        Assert.False(button.Button.Interactable);
        button.SetAttemptMode(true);
        Assert.True(button.Button.Interactable);
        Assert.Equal("0", _stage.Host.Text("Badge"));
    }

    [Theory]
    [InlineData("Claim x2", "Free x2")]
    [InlineData("  CLAIM", "  Free")]
    [InlineData("Claimed", "Claimed")]
    public void A_ticket_changes_the_words(string text, string withTicket)
    {
        AdButton().Gives(out AdsButton button).Gives(out TextLabel label);
        // The word is swapped whatever its case, and spaces before it stay. "Claimed" merely
        // begins with it and is left alone.
        label.Text = text;
        button.SetTicketMode(true);
        Assert.Equal(withTicket, label.Text);
        button.SetTicketMode(false);
        Assert.Equal(text, label.Text);
    }

    [Fact]
    public void Translated_words_come_back_after_the_last_ticket_and_follow_the_language()
    {
        _stage.Show(AdButton("Common/CLAIM_X2").Gives(out AdsButton button).Gives(out TextLabel label));
        button.SetTicketMode(true);
        Assert.Equal("Free x2", label.Text);
        button.SetTicketMode(false);
        Assert.Equal("Claim x2", label.Text);
        // The language changes while ticket mode is off, so the next switch has to look the term
        // up again instead of reusing the remembered English. The Russian text contains no "Claim"
        // to swap and appears unchanged.
        TermTable.Language = "Russian";
        button.SetTicketMode(true);
        Assert.Equal("Забрать x2", label.Text);
    }

    [Fact]
    public void A_ticket_may_bring_a_text_of_its_own()
    {
        // With a second term the ticket text is looked up as a whole, and no word is swapped.
        _stage.Show(AdButton("Common/CLAIM", "Common/FREE").Gives(out AdsButton button).Gives(out TextLabel label));
        button.SetTicketMode(true);
        Assert.Equal("Free", label.Text);
        button.SetTicketMode(false);
        Assert.Equal("Claim", label.Text);
    }
}
