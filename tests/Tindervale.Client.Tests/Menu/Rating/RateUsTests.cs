/*
 * Follows the rating window from its opening to its closing and checks what it leaves behind: the
 * saved rating state, the tracked events and the opened store pages. Open brings the window up in
 * a real menu, and the Rate extension below presses a star as a player would. The window closes
 * some frames after an answer, so the tests run the game until its state says closed.
 */
using Tindervale.Client.Menu.Rating;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Publisher;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Rating;

public sealed class RateUsTests : IDisposable
{
    private readonly MenuStage _menu = new(static (state, _) => state.CurrentLevelIndex = 6, hasRealWindows: true);

    private ProjectSaveState State => _menu.Game.Resolve<ProjectSaveState>();

    public void Dispose() => _menu.Dispose();

    [Fact]
    public void The_question_comes_again_two_days_after_a_no()
    {
        var prompt = _menu.Game.Resolve<IRatingPrompt>();
        // Asked before the window opens, so that the refusal after the no is known to come from
        // the answer and not from the player's level.
        Assert.True(prompt.CanShowAfterBattle());
        var window = Open();
        _menu.Game.Click("NoThanksButton");
        _menu.Game.RunUntil(() => window.State == WindowState.Closed, 1);
        Assert.False(prompt.CanShowAfterBattle());
        // Exactly 48 hours on is already enough, so the border itself counts as passed.
        _menu.Game.SetWallClock(_menu.Game.Resolve<DateTimeService>().UtcNow.AddHours(48));
        Assert.True(prompt.CanShowAfterBattle());
    }

    [Fact]
    public void A_rating_counts_once_and_for_good()
    {
        var window = Open();
        window.Rate(3);
        // The second press comes before any frame has passed, while the window is still there.
        // Only the first may count: rate_3 is tracked, rate_5 is not, and no store page opens for
        // the 5.
        window.Rate(5);
        _menu.Game.RunUntil(() => window.State == WindowState.Closed, 2);
        Assert.Equal((true, 0L), (State.RateUsCompleted, State.RateUsNextPromptUtcTicks));
        Assert.Contains(_menu.Game.Tracked, e => e.Values.Values.Contains("rate_3"));
        Assert.DoesNotContain(_menu.Game.Tracked, e => e.Values.Values.Contains("rate_5"));
        Assert.Empty(_menu.Game.Device.OpenedUrls);
    }

    /// <summary>Without a page to come back from there is nothing to wait for.</summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("https://store.example/details?id=", 1)]
    public void Five_stars_lead_to_the_store_and_back(string storePage, int expectedPages)
    {
        ServiceSettings.Current.storePageUrl = storePage;
        var window = Open();
        window.Rate(5);
        _menu.Game.Step(60);
        Assert.Equal(expectedPages, _menu.Game.Device.OpenedUrls.Count);
        if (expectedPages > 0)
        {
            // The page is the configured prefix with the game's id put behind it. The window is
            // still open after 60 frames, because it waits for the player's return.
            Assert.Equal((WindowState.Opened, storePage + "quillspire"), (window.State, _menu.Game.Device.OpenedUrls[0]));
            // Leaving for the store and coming back; the return is what lets the window close.
            _menu.Game.Background(true);
            _menu.Game.Background(false);
        }

        _menu.Game.RunUntil(() => window.State == WindowState.Closed, 1);
    }

    private RateUsWindow Open()
    {
        _menu.Open<RateUsWindow>();
        _menu.Game.Step(30);
        return _menu.Game.Find<RateUsWindow>()!;
    }
}

file static class Stars
{
    public static void Rate(this RateUsWindow window, int rating)
    {
        var stars = new List<UIButtonBaseView>();
        window.Object.FindAll(stars);
        // Ratings count from 1 and the found buttons from 0, so a rating of 3 presses stars[2].
        stars[rating - 1].Button.Press();
    }
}
