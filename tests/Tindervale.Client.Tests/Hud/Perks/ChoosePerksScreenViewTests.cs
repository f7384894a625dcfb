/*
 * Opens the perk choice window on an InterfaceStage and checks its cards, rerolls, claim-all
 * button and closing. Open subscribes to the events of the window and notes them in _told, while
 * the counts of remaining uses are kept in the project state. Hiding takes several frames, and
 * many tests act within them: they click, show the next choice or register callbacks before the
 * window has gone.
 */
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;

namespace Tindervale.Client.Tests.Hud.Perks;

public sealed class ChoosePerksScreenViewTests : IDisposable
{
    private readonly InterfaceStage _stage = new();
    private readonly List<string> _told = [];

    /// <summary>
    /// The hint for the very first choice would hide the reroll and claim buttons, so it is marked
    /// as already shown. The first test turns this back.
    /// </summary>
    public ChoosePerksScreenViewTests() => _stage.Project.FirstPerkChoiceHintShown = true;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void The_first_choice_of_all_is_explained_instead_of_sold()
    {
        _stage.Project.FirstPerkChoiceHintShown = false;
        Open(hasFreeReroll: true);
        // Even the free reroll that was granted is held back while the hint shows. Showing it sets
        // the flag, so the next choice is an ordinary one.
        Assert.Equal((true, false, false), (IsShown("FirstPerkChoiceHintRoot"), IsShown("FreeRerollButton"), IsShown("ClaimAllButton")));
        Assert.True(_stage.Project.FirstPerkChoiceHintShown);
    }

    /// <summary>
    /// The plain reroll disappears after one click, while the free and the infinite ones stay.
    /// Plain and free take one use, 3 - 1 = 2; infinite leaves the count at 3.
    /// </summary>
    [Theory]
    [InlineData(false, false, false, 2)]
    [InlineData(true, false, true, 2)]
    [InlineData(false, true, true, 3)]
    public void Cards_can_be_exchanged_once_in_each_opening(bool hasFreeReroll, bool isInfinite, bool canGoOn, int remaining)
    {
        Open(hasFreeReroll, isInfinite);
        var button = hasFreeReroll ? "FreeRerollButton" : "RerollButton";
        _stage.Host.Click(button);
        Assert.Equal(["reroll"], _told);
        Assert.Equal(canGoOn, IsShown(button));
        // Null means that no use has been counted yet and is read as the full 3.
        Assert.Equal(remaining, _stage.Project.PerkChoiceRerollAdsRemainingUses ?? 3);
    }

    [Fact]
    public void All_cards_can_be_claimed_while_uses_are_left()
    {
        // The opening is infinite, yet claiming still takes a use: 1 goes to 0 and the button
        // disappears. Infinity spares the rerolls, not this count.
        _stage.Project.PerkChoiceClaimAllAdsRemainingUses = 1;
        Open(isInfinite: true);
        _stage.Host.Click("ClaimAllButton");
        Assert.Equal(["all"], _told);
        Assert.False(IsShown("ClaimAllButton"));
        Assert.Equal(0, _stage.Project.PerkChoiceClaimAllAdsRemainingUses);
    }

    [Fact]
    public void A_chosen_card_takes_the_window_along()
    {
        var window = Open();
        // Open has already subscribed _told.Add, so the card is noted before this handler hides
        // the window.
        window.PerkChoiceSelected += _ => window.Hide();
        window.RunAfterHideCompleted(() => _told.Add("gone"));
        Assert.True(window.TryGetPerkCardFlightStartScreenPosition("b", out var place));
        // Card b is the middle one, so its flight starts at the centre, 720, give or take 1.
        Assert.Equal(720f, place.X, 1f);
        _stage.Host.Click("Card2");
        // The window is already leaving, so this second click must not be told.
        _stage.Host.Click("Card1");
        Assert.Equal(["b"], _told);
        _stage.Host.Step(30);
        Assert.Equal(["b", "gone"], _told);
        Assert.False(IsShown("Card2"));
    }

    [Fact]
    public void No_ad_is_sold_while_the_window_goes()
    {
        var window = Open();
        var ads = 0;
        window.Object.Find<AdsButton>(inactive: false)!.RewardedRequested += () => ads++;
        // The button can still be clicked while the window leaves, but no ad may be asked for.
        // Showing the next choice before the hiding ends must make it work again, hence the count
        // of 1 below.
        window.Hide();
        _stage.Host.Click("RerollButton");
        Assert.Equal(0, ads);

        window.Show(Choice("next", "x", "y", "z"));
        _stage.Host.Click("RerollButton");
        Assert.Equal(1, ads);
    }

    [Fact]
    public void What_a_card_does_is_not_forgotten_when_the_next_choice_comes_at_once()
    {
        var window = Open();
        window.RunAfterHideCompleted(() => _told.Add("first"));
        window.Hide();
        // Show interrupts the hiding before it completes. The first callback must still run, once
        // and ahead of the second, or the effect of the chosen card would be lost.
        window.Show(Choice("next", "x", "y", "z"));
        window.RunAfterHideCompleted(() => _told.Add("second"));
        window.Hide();
        _stage.Host.Step(30);
        Assert.Equal(["first", "second"], _told);
    }

    [Fact]
    public void A_card_that_the_run_cannot_take_is_back_on_the_table()
    {
        Open();
        // Nobody hides the window in answer to this choice. After 30 frames it must accept another
        // card, or the player would be stuck.
        _stage.Host.Click("Card2");
        _stage.Host.Step(30);
        _stage.Host.Click("Card1");
        Assert.Equal(["b", "a"], _told);
    }

    [Fact]
    public void Other_cards_take_the_place_of_the_old_ones()
    {
        var window = Open();
        Assert.True(window.Show(Choice("next", "x", "y", "z")));
        // An empty choice is refused and leaves the cards x, y and z in place, so Card3 still
        // gives z.
        Assert.False(window.Show(new PendingPerkChoiceData()));
        _stage.Host.Step(20);
        _stage.Host.Click("Card3");
        Assert.Equal(["z"], _told);
    }

    /// <summary>
    /// Exactly the first three ids are used; fewer than three would throw.
    /// </summary>
    private static PendingPerkChoiceData Choice(string id, params string[] cards) => new()
    {
        choiceId = id, card1 = Card(cards[0]), card2 = Card(cards[1]), card3 = Card(cards[2]),
    };

    private static PerkChoiceEntryData Card(string id) => new()
    {
        entryId = id, rarityId = "common", perkKind = "GrantGoldOnce", iconId = "GrantGoldOnce", title = "+40", description = "PERK_GRANT_GOLD_ONCE",
    };

    /// <summary>
    /// The defaults give an ordinary opening with cards a, b and c, neither free nor infinite
    /// rerolls.
    /// </summary>
    private ChoosePerksScreenView Open(bool hasFreeReroll = false, bool isInfinite = false)
    {
        var window = _stage.Open(ChoosePerksScreenView.Template, new ChoosePerksWindowArgs(Choice("first", "a", "b", "c"), hasFreeReroll, isInfinite, false));
        window.PerkChoiceSelected += _told.Add;
        window.RerollRequested += () => _told.Add("reroll");
        window.ClaimAllRequested += () => _told.Add("all");
        return window;
    }

    private bool IsShown(string name) => _stage.Host.Find<Transform>(name) is not null;
}
