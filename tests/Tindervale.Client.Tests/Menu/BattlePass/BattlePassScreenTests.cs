/*
 * Tests the screen of the battle pass together with its offers, its list of XP sources and the
 * ways out of it. The tests change the pass through its service or by pressing buttons, step the
 * game and then look at both the service and the slots on the ladder. Frame counts matter where
 * locks are concerned: a track is bought at once, but its locks stay visible for a while before
 * they open.
 */
using Tindervale.Client.Menu.BattlePass;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Platform;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.BattlePass;

public sealed class BattlePassScreenTests : IDisposable
{
    private readonly MenuStage _stage = new(static (state, _) => state.CurrentLevelIndex = 12, hasRealWindows: true);

    private BattlePassService Pass => _stage.Game.Resolve<BattlePassService>();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_tap_claims_the_next_reward_of_its_track()
    {
        // 300 XP end exactly on a level boundary, so the bar starts at 0 of 335 and at least two
        // free rewards are waiting. One tap takes the first and must leave the second.
        Pass.AddXp(300);
        Open();
        Assert.Equal("0/335", _stage.Game.Text("ProgressText"));
        _stage.Game.Click("ClaimButton");
        _stage.Game.Step(30);

        Assert.Equal(120, _stage.Wallet.GetCurrency("soft"));
        Assert.NotNull(_stage.Game.Find<RewardSummaryView>());
        Assert.Equal(["claim_reward", "claim_reward_success"], _stage.Clicks);
        Assert.False(Slot(1, BattlePassTrack.Free).Object.Child("ClaimButton")!.ActiveSelf);
        Assert.True(Slot(2, BattlePassTrack.Free).Object.Child("ClaimButton")!.ActiveSelf);
    }

    [Fact]
    public void Locks_open_before_the_players_eyes_when_a_track_is_taken()
    {
        Open();
        // With neither track owned the long offer opens. Once Plus is owned, the button of Elite
        // leads to the short offer instead.
        Take(BattlePassTrack.Plus);
        _stage.Game.Step(30);
        Assert.NotNull(_stage.Game.Find<BattlePassLongOfferView>());
        Panel(BattlePassLongOfferTrack.Plus).Press();
        _stage.Game.Step(20);

        Assert.True(Pass.IsPlusPurchased);
        Assert.Null(_stage.Game.Find<BattlePassLongOfferView>());
        // The purchase is done and the offer gone, yet the lock is still there after 20 frames.
        // Only the next 60 take it away, so the player gets to see it open.
        Assert.True(HasLock(BattlePassTrack.Plus));
        _stage.Game.Step(60);
        Assert.False(HasLock(BattlePassTrack.Plus));
        Assert.True(HasLock(BattlePassTrack.Elite));

        Take(BattlePassTrack.Elite);
        _stage.Game.Step(30);
        Assert.NotNull(_stage.Game.Find<BattlePassShortOfferView>());
        _stage.Game.Click("BuyButton");
        _stage.Game.Step(30);
        Assert.True(Pass.IsElitePurchased);
        Assert.Null(_stage.Game.Find<BattlePassShortOfferView>());
    }

    [Fact]
    public void Locks_open_also_after_the_player_has_scrolled_back()
    {
        Open();
        var ladder = _stage.Game.Find<BattlePassView>()!.Object.Find<RecyclingList>()!;
        // Scrolling away and back makes the list reuse its rows. The opening must reach the row
        // that shows level 1 now, not the one that showed it before.
        ladder.Position = ladder.StartOf(2);
        ladder.Position = 0f;
        Pass.SetTrackPurchased(BattlePassTrack.Plus);
        _stage.Game.Step(20);
        Assert.True(HasLock(BattlePassTrack.Plus));
        _stage.Game.Step(60);
        Assert.False(HasLock(BattlePassTrack.Plus));
    }

    [Fact]
    public void An_offer_shows_no_reward_twice_at_a_time()
    {
        // Exactly the XP of the first three levels, summed from the config so that new level costs
        // do not break the test.
        Pass.AddXp(Pass.Levels.Take(3).Sum(level => level.RequiredXp));
        _stage.Open<BattlePassLongOfferView>();
        _stage.Game.Step(200);

        var shown = new List<RewardItemView>();
        // The rewards hang beside the buy button under a common parent, so the search starts one
        // step above the button.
        Panel(BattlePassLongOfferTrack.Plus).Transform.Parent!.Object.FindAll(shown);
        Assert.Equal(4, shown.Count);
    }

    [Fact]
    public void Offers_that_fit_nobody_leave_at_once()
    {
        // Elite on its own is no fitting offer while Plus is not owned, and the offer for both no
        // longer fits once Elite is. Both windows must close without a press.
        _stage.Game.Await(_stage.Shell.OpenAsync<BattlePassShortOfferView>(new BattlePassShortOfferWindowArgs(BattlePassTrack.Elite)));
        _stage.Game.Step(30);
        Assert.Null(_stage.Game.Find<BattlePassShortOfferView>());
        Pass.SetTrackPurchased(BattlePassTrack.Elite);
        _stage.Open<BattlePassLongOfferView>();
        _stage.Game.Step(30);
        Assert.Null(_stage.Game.Find<BattlePassLongOfferView>());
    }

    [Fact]
    public void The_way_back_leads_to_the_camp()
    {
        Open();
        _stage.Game.Click("BackButton");
        _stage.Game.Step(30);
        Assert.Equal("MainMenu", _stage.Router.CurrentSectionId);
    }

    [Fact]
    public void The_key_closes_the_popup_above_the_pass_and_then_the_pass()
    {
        Open();
        _stage.Open<BattlePassXpSourceView>();
        _stage.Game.Step(30);
        // One press may close only the topmost thing: the section is still the pass after the
        // first and the camp after the second.
        _stage.Game.Key(Key.Escape);
        _stage.Game.Step(30);
        Assert.Null(_stage.Game.Find<BattlePassXpSourceView>());
        Assert.Equal("BattlePass", _stage.Router.CurrentSectionId);

        _stage.Game.Key(Key.Escape);
        _stage.Game.Step(30);
        Assert.Equal("MainMenu", _stage.Router.CurrentSectionId);
    }

    [Fact]
    public void The_list_of_sources_tells_what_they_really_give()
    {
        var told = _stage.Game.Resolve<BattlePassXpSourceConfigSO>().Entries.ToDictionary(entry => entry.source, entry => entry.xpAmount);
        // Compares with the full enum, so a new source needs an entry in the config with the same
        // XP as the award service gives. A source listed twice would already throw in
        // ToDictionary.
        Assert.Equal(Enum.GetValues<BattlePassXpSource>().ToDictionary(source => source, BattlePassXpAwardService.GetXp), told);

        // Level index 5 makes level 6 the next one to win, which the text must follow.
        _stage.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = 5;
        _stage.Open<BattlePassXpSourceView>();
        _stage.Game.Step(30);
        Assert.Equal(
            ["Win level 10", "Win level 6"],
            OnScreen.Texts(_stage.Game.Find<BattlePassXpSourceView>()!.Object).Where(text => text.StartsWith("Win level", StringComparison.Ordinal)));
        _stage.Game.Click("OkButton");
        _stage.Game.Step(30);
        Assert.Null(_stage.Game.Find<BattlePassXpSourceView>());
    }

    private void Open()
    {
        _stage.Open<BattlePassView>();
        _stage.Game.Step(5);
    }

    /// <summary>
    /// The column is found by the name of the enum member, such as "PlusColumn", so renaming a
    /// member breaks this lookup.
    /// </summary>
    private void Take(BattlePassTrack track) =>
        _stage.Game.Find<BattlePassView>()!.Object.Child($"{track}Column")!.Find<Button>()!.Press();

    private Button Panel(BattlePassLongOfferTrack track)
    {
        var panels = new List<TrackView>();
        _stage.Game.Find<BattlePassLongOfferView>()!.Object.FindAll(panels);
        // Single throws when no panel or more than one belongs to the track.
        return panels.Single(panel => panel.OfferTrack == track).Object.Find<Button>()!;
    }

    /// <summary>
    /// Levels count from one, as in the names of the rows. The slot is picked by the number behind
    /// the enum member, so the slots of a row must come in the order of the enum.
    /// </summary>
    private BattlePassWrapperView Slot(int level, BattlePassTrack track)
    {
        var slots = new List<BattlePassWrapperView>();
        _stage.Game.Find<BattlePassLineView>($"BattlePassLevel_{level}")!.Object.FindAll(slots);
        return slots[(int)track];
    }

    /// <summary>
    /// Level 1 stands for the whole track, so its row has to be on the ladder when this is asked.
    /// </summary>
    private bool HasLock(BattlePassTrack track) => Slot(1, track).Object.Child("Lock")!.ActiveSelf;
}
