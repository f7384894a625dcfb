/*
 * Checks when full-screen ads appear after a boss wave and after a won level, and that the run
 * goes on in every tested case where its flow is still alive. The flow gets its surroundings as
 * delegates, and the test writes their calls into one list, so the list shows order as well as
 * count. The publisher's configuration opens the level gates. A headless host steps the frames
 * that the delayed ad waits for.
 */
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Run.Ads;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Publisher;
using Tindervale.Gameplay.Tests.Battle;
using Tindervale.Gameplay.Tests.Services.Ads;
using Xunit;

namespace Tindervale.Gameplay.Tests.Run.Ads;

public sealed class RunInterstitialFlowControllerTests : IDisposable
{
    /// <summary>
    /// The level is 3 throughout, so both minimum levels are just met. Tests that do not set this
    /// text run with the default gates.
    /// </summary>
    private const string Open = """
        {"interstitial_boss_min_level":3,"interstitial_level_finish_unlock_level":3,"interstitial_level_finish_delay_seconds":1.5}
        """;

    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly LogRecorder _log = new();
    private readonly TestAds _ads = new();
    private readonly List<string> _told = [];
    private readonly RunInterstitialFlowController _flow;

    private BattleState _state = BattleState.Win;
    private bool _hasOffer;
    private Action? _closeOffer;

    public RunInterstitialFlowControllerTests()
    {
        // Clears what earlier tests left in the static publisher layer before the host's publisher
        // is configured.
        OstrelKit.ResetStaticState();
        _host.Publisher.HasInterstitials = true;
        // Two waves, 10 and 30: 10 can count as a boss wave in the middle, and 30 is the last of
        // the level.
        var level = new LevelConfigData { data = [TestBattle.Row(1, 10), TestBattle.Row(2, 30)] };
        var userMeta = new UserMetaService(new DateTimeService(new ProjectSaveState(), () => { }), "1.0");
        _flow = new RunInterstitialFlowController(
            new TestRunHost { CurrentLevelConfig = level }, _ads.Service, userMeta, () => 3, () => _state, () => _told.Add("hide"),
            () => _told.Add("sync"), TryShowOffer, () => false, isDungeonRun: () => false);
    }

    public void Dispose()
    {
        _log.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void Nothing_is_shown_until_the_publisher_opens_the_gates()
    {
        _flow.TryShowBossInterstitialAfterWave(30, Go);
        _flow.PrepareForRunWon();
        _flow.HandleResultScreenClosed(Go);
        // A skipped ad must not hold up the game, so the continuation runs at once both times. The
        // hide comes from the won run.
        Assert.Equal(["go", "hide", "go"], _told);
        Assert.Empty(_host.Publisher.Shown);
        // All the failed conditions are named, not just the first. Wave 30 is the last one, and
        // level 3 is below the defaults of 1000000 and 10000.
        Assert.Equal(
            [
                "[TVL_INTERSTITIAL] Boss interstitial request skipped. Failed conditions: boss wave 30 is final level wave; "
                    + "currentLevelNumber 3 < minLevel 1000000. Conditions: nonFinalBossWave required=true actual=False, "
                    + "gameday(daysSinceFirstLaunch) required>=0 actual=0, session required>=0 actual=0, level required>=1000000 actual=3.",
                "[TVL_INTERSTITIAL] Run won. Level finish interstitial is not eligible. "
                    + "Failed conditions: currentLevelNumber 3 < unlockLevel 10000.",
                "[TVL_INTERSTITIAL] Level finish interstitial request skipped. "
                    + "Failed conditions: currentLevelNumber 3 < unlockLevel 10000.",
            ],
            _log.Texts);
    }

    [Fact]
    public void A_boss_ad_may_lead_to_an_offer_before_the_run_goes_on()
    {
        _host.Publisher.ConfigJson = Open;
        _flow.TryShowBossInterstitialAfterWave(10, Go);
        // No offer was taken up, so the run continues directly after the ad, and the state is
        // synced after that.
        Assert.Equal(["go", "sync"], _told);
        _hasOffer = true;
        _flow.TryShowBossInterstitialAfterWave(10, Go);
        // The offer is now open and holds the run back; nothing more is told until its close
        // callback is called.
        Assert.Equal(2, _told.Count);
        _closeOffer!();
        Assert.Equal(["go", "sync", "go", "sync"], _told);
        Assert.Equal([RewardedAdPlacements.InterstitialBoss, RewardedAdPlacements.InterstitialBoss], _host.Publisher.Shown);

        _host.Publisher.HasInterstitials = false;
        _flow.TryShowBossInterstitialAfterWave(10, Go);
        // Without an ad to show, only the continuation is added: there is neither an offer nor a
        // sync, so the count goes from 4 to 5.
        Assert.Equal((5, "go"), (_told.Count, _told[^1]));
    }

    [Fact]
    public void The_ad_after_a_level_waits_in_real_time_and_once()
    {
        _host.Publisher.ConfigJson = Open;
        // Stops game time, so the delay can only run out if it is measured in real time.
        Engine.Core.Time.Scale = 0f;
        _flow.HandleResultScreenClosed(Go);
        // A second close during the wait is ignored and its callback never runs; otherwise the
        // level would be left twice.
        _flow.HandleResultScreenClosed(() => _told.Add("second"));
        // The delay of 1.5 seconds ends between 85 and 95 steps, so the ad is still pending here
        // and has been shown after the next ten.
        _host.Step(85);
        Assert.Equal(["hide"], _told);
        _host.Step(10);
        Assert.Equal(["hide", "go"], _told);
        Assert.Equal([RewardedAdPlacements.InterstitialLevelFinish], _host.Publisher.Shown);

        _state = BattleState.Lose;
        // After a loss there is no wait and no hide; the continuation runs immediately.
        _flow.HandleResultScreenClosed(Go);
        Assert.Equal(["hide", "go", "go"], _told);
    }

    [Fact]
    public void A_new_run_ends_the_wait_of_the_last_but_not_its_own()
    {
        _host.Publisher.ConfigJson = Open;
        _flow.HandleResultScreenClosed(() => _told.Add("old"));
        // Drops the wait that belongs to the last run together with its callback. The wait begun
        // afterwards must survive, so 120 steps bring one ad and one continuation.
        _flow.ResetForNewLoop();
        _flow.HandleResultScreenClosed(Go);
        _host.Step(120);
        Assert.Equal(["hide", "hide", "go"], _told);
        Assert.Single(_host.Publisher.Shown);

        _flow.HandleResultScreenClosed(Go);
        // Disposing during a wait cancels it. The fourth entry is the hide from its start; no
        // continuation follows.
        _flow.Dispose();
        _host.Step(120);
        Assert.Equal(4, _told.Count);
        Assert.Single(_host.Publisher.Shown);
    }

    private void Go() => _told.Add("go");

    /// <summary>
    /// Stands in for the offer after a boss ad. The callback is kept even when no offer is shown,
    /// but the flow waits for it only if true is returned.
    /// </summary>
    private bool TryShowOffer(Action closed)
    {
        _closeOffer = closed;
        return _hasOffer;
    }
}
