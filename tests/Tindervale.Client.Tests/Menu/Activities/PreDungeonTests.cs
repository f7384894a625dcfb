/*
 * Tests the window that stands before a dungeon, inside a running menu: which buttons it shows,
 * how a key becomes a pending launch, when the key comes back, and what the rewards without a
 * fight pay. The tests go through Open, which writes the keys and the dungeon progress into the
 * player's save and only then opens the window. They then press buttons, step the game and read
 * the result from that same save, the wallet and the session service. Whatever else the window has
 * to find, such as a saved run, a changed config or rewards to show, must be set before Open.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Activities;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Activities;

public sealed class PreDungeonTests : IDisposable
{
    private const string TryNextPlacement = "ad_rewarded_PreDungeon_Hell_TryNext";
    private const string JustTakePlacement = "ad_rewarded_PreDungeon_Hell_JustTake";

    /// <summary>
    /// Index 14 leaves the main game one level short of the 15 that the sixth dungeon level asks
    /// for. That is why the case with five passed levels gets the button for an unavailable level.
    /// </summary>
    private readonly MenuStage _menu = new(static (state, _) => state.CurrentLevelIndex = 14, hasRealWindows: true);

    private DungeonRunSessionService Session => _menu.Game.Resolve<DungeonRunSessionService>();

    public void Dispose() => _menu.Dispose();

    // The sixth level of a dungeon opens with 15 levels of the main game.
    [Theory]
    [InlineData(0, 0, "TryNextAdsButton")]
    [InlineData(1, 0, "TryNextCurrencyButton")]
    [InlineData(0, 3, "TryNextAdsButton JustTakeAdsButton")]
    [InlineData(2, 3, "TryNextCurrencyButton JustTakeCurrencyButton")]
    [InlineData(2, 5, "JustTakeCurrencyButton UnavailableLevelButton")]
    public void Only_ways_that_lead_somewhere_are_shown(int keys, int passedLevels, string expected)
    {
        Open(keys, passedLevels);
        // The names that are found are joined in the order of this array, so the expected strings
        // must follow it and not the layout on the screen.
        string[] buttons = ["TryNextCurrencyButton", "TryNextAdsButton", "JustTakeCurrencyButton", "JustTakeAdsButton", "UnavailableLevelButton"];
        Assert.Equal(expected, string.Join(' ', buttons.Where(name => _menu.Game.Find<Engine.UI.Button>(name) is not null)));
        // The counter measures the keys against 2, and the stage is counted from one: three passed
        // levels show "Stage 4".
        Assert.Equal(($"{keys}/2", $"Stage {passedLevels + 1}"), (_menu.Game.Text("KeyCountText"), _menu.Game.Text("LevelText")));
    }

    [Fact]
    public void One_key_opens_one_level_however_often_it_is_turned()
    {
        Open(keys: 2, passedLevels: 3);
        // Both presses come before the game takes another step. The second key is there so that a
        // second turn could be paid for and would show as 0 keys left.
        var enter = _menu.Game.Find<Engine.UI.Button>("TryNextCurrencyButton")!;
        enter.Press();
        enter.Press();
        _menu.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Gameplay && Scenes.Find(SceneNames.Menu) is null, 2);
        Assert.Equal(1, Keys);
        Assert.True(Session.TryGetPendingLaunch(out var launch));
        // Level indexes start at zero, so three passed levels lead to index 3, the fourth level.
        Assert.Equal(("hell", 3), (launch.ActivityId, launch.LevelIndex));
    }

    // Past the twentieth level the last one is played again.
    [Theory]
    [InlineData(3, 3)]
    [InlineData(22, 19)]
    public void A_run_that_was_left_in_its_middle_goes_on_without_another_key(int passedLevels, int playedLevelIndex)
    {
        // The level played and the number shown part ways past the end: with 22 passed levels the
        // run holds index 19 but number 23. The launch must still be recognised as this run, or
        // the key would be spent.
        var run = new RunProgressSaveData { levelSourceId = "hell", levelIndex = playedLevelIndex, displayLevelNumber = passedLevels + 1 };
        Assert.True(new RunProgressSaveService(new LocalJsonSaveStorage()).TrySave(run));
        Open(keys: 1, passedLevels);
        _menu.Game.Find<Engine.UI.Button>("TryNextCurrencyButton")!.Press();
        Assert.Equal((1, true), (Keys, Session.TryGetPendingLaunch(out _)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_does_not_get_in_gets_the_key_back(bool isClosedMeanwhile)
    {
        // The scene of the battle throws while it is built, so the transition fails after the key
        // has already been taken.
        Scenes.Define(SceneNames.Gameplay, static _ => throw new InvalidOperationException("The way is blocked."));
        _menu.Game.Expect("The way is blocked.");
        _menu.Game.Expect(nameof(SceneTransitionService));
        Open(keys: 1, passedLevels: 0);
        _menu.Game.Find<Engine.UI.Button>("TryNextCurrencyButton")!.Press();
        Assert.Equal(0, Keys);
        // The return of the key must not hang on the window: here it is closed while the
        // transition is still under way.
        if (isClosedMeanwhile) _menu.Game.Find<PreDungeonView>()!.Close();
        // The key is gone right after the press and comes back only some frames later. The pending
        // launch has to vanish with it, or a dungeon could be entered for nothing.
        _menu.Game.RunUntil(() => Keys == 1, 2);
        Assert.False(Session.TryGetPendingLaunch(out _));
    }

    /// <summary>The button for an ad comes up with the last key, while its rewards still fly.</summary>
    [Theory]
    [InlineData(1, "JustTakeCurrencyButton")]
    [InlineData(2, "JustTakeCurrencyButton JustTakeAdsButton")]
    public void Half_of_the_rewards_can_be_had_without_a_fight(int halves, string buttons)
    {
        Open(keys: 1, passedLevels: 3);
        // Three passed levels mean the rewards of level index 3, the level that would be played
        // next.
        var full = _menu.Game.Resolve<HellActivityConfig>().GetRewardsByLevelIndexOrEmpty(3);
        foreach (var button in buttons.Split(' '))
        {
            _menu.Game.Click(button);
            _menu.Game.Step(40);
        }

        _menu.Game.WatchAd();
        _menu.Game.Step(300);
        // The division comes before the multiplication, so the halves are rounded down one by one:
        // an amount of 75 would pay 37 for one and 74 for both.
        foreach (var currency in (string[])["soft", "hard"])
            Assert.Equal(full.First(reward => reward.Id == currency).Amount / 2 * halves, _menu.Wallet.GetCurrency(currency));
        Assert.Equal(0, Keys);
    }

    [Fact]
    public void Half_of_nothing_is_not_offered()
    {
        // With the same keys and levels the button is shown in the cases above, so only the
        // missing rewards can be what hides it here.
        _menu.Game.Resolve<HellActivityConfig>().levelRewardsAndHpConfig = null;
        Open(keys: 0, passedLevels: 3);
        Assert.Null(_menu.Game.Find<Engine.UI.Button>("JustTakeAdsButton"));
    }

    [Fact]
    public void An_offer_of_an_ad_is_reported_once_while_it_can_be_seen()
    {
        Open(keys: 0, passedLevels: 1);
        // The wallet changes while the window is open, which must not report the two offers again.
        // Closing and opening the window does report them again, hence 2 + 2 = 4 at the end.
        _menu.Game.Resolve<WalletDomainService>().AddCurrency("soft", 1, "test");
        Assert.Equal([TryNextPlacement, JustTakePlacement], Offers());
        _menu.Game.Await(_menu.Shell.CloseTopPopupAsync());
        Open(keys: 0, passedLevels: 1);
        Assert.Equal(4, Offers().Length);
    }

    [Fact]
    public void Rewards_of_a_run_are_shown_once_and_not_granted_again()
    {
        // Opening the window takes the pending rewards out of the session, so a second attempt
        // finds none. They are only shown: the wallet stays at 0 and does not get the 70.
        Session.SetPendingReturnRewardFlights([new Reward(RewardKind.Currency, "soft", 70)]);
        Open(keys: 0, passedLevels: 1);
        Assert.False(Session.TryConsumePendingReturnRewardFlights(out _));
        Assert.Equal(0, _menu.Wallet.GetCurrency("soft"));
    }

    private int Keys => _menu.Game.Resolve<PlayerMetaSaveData>().Wallet.GetCurrency("dungeon_red");

    /// <summary>
    /// Searches the values of the tracked events, not their names, and keeps the order in which
    /// they were tracked.
    /// </summary>
    private string[] Offers() =>
    [
        .. _menu.Game.Tracked.SelectMany(e => e.Values.Values).OfType<string>().Where(value => value is TryNextPlacement or JustTakePlacement),
    ];

    private void Open(int keys, int passedLevels)
    {
        var player = _menu.Game.Resolve<PlayerMetaSaveData>();
        player.Wallet.SetCurrency("dungeon_red", keys);
        // The count goes in as it is, without taking one off: 3 gives "Stage 4" and a launch of
        // level index 3.
        player.DungeonProgress.SetRedMaxPassedLevelIndex(passedLevels);
        _menu.Game.Await(_menu.Shell.OpenAsync<PreDungeonView>(new PreDungeonWindowArgs("HELL")));
        _menu.Game.Step(2);
    }
}
