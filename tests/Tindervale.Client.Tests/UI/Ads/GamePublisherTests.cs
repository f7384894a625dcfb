/*
 * Checks the publisher that shows its own cards in place of ads and supplies the remote values.
 * The host runs an otherwise empty game whose project scope offers a TimeManager, so that the
 * tests can see the game stop and go on. Answers arrive through callbacks collected in `_answers`,
 * some at once and others only after the host has run long enough for the card to end.
 */
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.UI.Ads;

public sealed class GamePublisherTests : IDisposable
{
    private readonly HeadlessHost _host = new(new Game());
    private readonly GamePublisher _publisher = new();
    private readonly List<bool> _answers = [];

    /// <summary>
    /// The field initialisers have run by now, so the camera joins the active scene of a host that
    /// already exists.
    /// </summary>
    public GamePublisherTests()
    {
        var eye = new SceneObject("Camera");
        eye.Add<Camera>();
        Scenes.Active.Add(eye);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_card_stops_the_game_and_earns_its_reward_once()
    {
        var timeManager = _host.Resolve<TimeManager>();
        // A scale other than 1 shows that the card gives back the speed it found instead of
        // setting the normal one.
        timeManager.SetTimeScale(2f);
        _publisher.ShowRewarded("ad_rewarded_Revive", _answers.Add);
        Assert.Equal(0f, Time.Scale);
        // While a card is open a second request is refused at once with false. The first stays
        // unanswered until its card ends, which gives the order false, true.
        _publisher.ShowRewarded("ad_rewarded_Revive", _answers.Add);
        Assert.Equal([false], _answers);
        // An open card does not make rewarded ads count as unavailable, although a request would
        // be refused. Interstitials differ, as the next test shows.
        Assert.True(_publisher.IsRewardedAvailable("ad_rewarded_Revive"));
        _host.Step(155);
        _host.SavePng("ad-card.png");
        _host.RunUntil(() => _answers.Count > 1, seconds: 4);
        Assert.Equal([false, true], _answers);
        Assert.Equal(2f, Time.Scale);
        Assert.Null(_host.Find<AdCard>());

        // A finished card must leave the publisher ready for the next.
        _publisher.ShowRewarded("ad_rewarded_Revive", _answers.Add);
        _host.RunUntil(() => _answers.Count > 2, seconds: 4);
        Assert.True(_answers[2]);
    }

    [Fact]
    public void An_interstitial_is_a_card_without_a_present_and_leaves_no_room_for_another()
    {
        const string Placement = "ad_interstitial_Interstitial_Boss";
        Assert.True(_publisher.ShowInterstitial(Placement, () => _answers.Add(true)));
        Assert.False(_publisher.IsInterstitialAvailable(Placement));
        // The refusal is told by the return value alone. Its callback must never run, or a false
        // would turn up in `_answers`.
        Assert.False(_publisher.ShowInterstitial(Placement, () => _answers.Add(false)));
        _host.Step(100);
        _host.SavePng("interstitial-card.png");
        // The present belongs to rewarded cards; its absence shows that this one promises nothing.
        Assert.Null(_host.Find<Transform>("menu/gift-blue"));
        _host.RunUntil(() => _answers.Count > 0, seconds: 2);
        Assert.Equal([true], _answers);
        Assert.True(_publisher.IsInterstitialAvailable(Placement));
    }

    /// <summary>Without remote values the game runs all the same, but its monsters outgrow every upgrade.</summary>
    [Fact]
    public void Without_a_file_the_remote_values_are_those_of_the_content() =>
        Assert.Equal(Resources.ReadText("data/remote-config.json"), _publisher.ConfigJson);

    [Fact]
    public void Remote_values_can_be_tried_out_with_a_file()
    {
        // The publisher was created before this file, so the text must not be fixed at
        // construction. The file replaces the content's values as a whole; nothing is merged.
        FileStore.WriteText("game-config.json", """{"ads_ticket_dialog":1}""");
        Assert.Equal("""{"ads_ticket_dialog":1}""", _publisher.ConfigJson);
    }

    private sealed class Game : EmptyGame
    {
        public override ScopeComponent ProjectScope() => new SceneObject("Project").Add<Scope>();

        private sealed class Scope : ScopeComponent
        {
            protected override void Configure(ScopeBuilder builder)
            {
                var state = new ProjectSaveState();
                // Built on a fresh save state, with a save callback that does nothing.
                builder.Instance(new TimeManager(state, new DateTimeService(state, () => { })));
            }
        }
    }
}
