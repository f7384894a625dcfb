/*
 * Checks the offer that interrupts a run: the controller takes a callback that lets the run go on,
 * and the tests count its calls in _continued. WindowStage supplies a screen service whose Diary
 * sets the pace of windows or makes one fail, and OfferServices supplies the offer. A true result
 * from TryShow means the callback decides when the run goes on; false means the caller goes on
 * without it.
 */
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Tests.UI.Windows;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Offers;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Offers;

public sealed class NoInterstitialsBattleOfferControllerTests : IDisposable
{
    private readonly WindowStage _stage = new();
    private readonly OfferServices _offers;
    private readonly NoInterstitialsBattleOfferController _battleOffer;
    private int _continued;

    public NoInterstitialsBattleOfferControllerTests()
    {
        // The controller opens its popup by WindowId, so the stage's window takes that id. The
        // lookup must be rebuilt afterwards, or it would still know the window by its former id.
        _stage.Registry.windows.Single(window => window!.Id == "Offer")!.id = NoInterstitialsBattleOfferController.WindowId;
        _stage.Registry.RebuildLookup();
        _offers = new OfferServices([FiatOfferIds.NO_INTERSTITIALS]);
        _battleOffer = new NoInterstitialsBattleOfferController(_offers.Controller);
        _battleOffer.ConfigureScreenService(_stage.Service);
    }

    public void Dispose()
    {
        _battleOffer.Dispose();
        _offers.Controller.Dispose();
        _stage.Dispose();
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(0.5f)]
    public void The_run_goes_on_when_the_popup_has_closed(float pace)
    {
        _stage.Diary.Pace = pace;
        Assert.True(TryShow());
        // While the first popup is up or on its way, a second request is refused and must not add
        // a callback.
        Assert.False(TryShow());
        _stage.Host.Step(60);
        Assert.Equal((0, 1), (_continued, _stage.Service.PopupStack.Count));
        Assert.Equal(OfferShowMode.Gameplay, Assert.Single(_offers.Project.Offers.Shown).ShowMode);

        Assert.True(_stage.Service.TryGetWindow(NoInterstitialsBattleOfferController.WindowId, out var window));
        window.Close(WindowCloseReason.User);
        _stage.Host.Step(60);
        Assert.Equal((1, 0), (_continued, _stage.Service.PopupStack.Count));
        Assert.True(TryShow());
    }

    /// <summary>
    /// Zero frames closes the popup while it is still opening at pace 0.5, and 60 frames closes it
    /// later. Either way the flag alone decides whether the callback runs, once or not at all.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(0, true, 1)]
    [InlineData(60, false, 0)]
    [InlineData(60, true, 1)]
    public void The_run_can_close_the_popup_at_any_time(int framesBefore, bool goesOn, int continued)
    {
        _stage.Diary.Pace = 0.5f;
        Assert.True(TryShow());
        _stage.Host.Step(framesBefore);
        _battleOffer.Close(goesOn);
        _stage.Host.Step(120);
        Assert.Equal((continued, 0), (_continued, _stage.Service.PopupStack.Count));
    }

    [Fact]
    public void Without_an_offer_or_a_popup_the_run_goes_on_by_itself()
    {
        _stage.Diary.Fault = $"{NoInterstitialsBattleOfferController.WindowId} args none";
        _stage.Host.Expect(_stage.Diary.Fault);
        Assert.False(TryShow());
        Assert.Empty(_offers.Project.Offers.Shown);
        _offers.Config.offers[0].active = false;
        Assert.False(TryShow());
        // Both refusals returned false, so the callback must stay unused; otherwise the run would
        // be continued twice.
        Assert.Equal(0, _continued);
    }

    private bool TryShow() => _battleOffer.TryShow(() => _continued++);
}
