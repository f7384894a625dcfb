/*
 * Sends the menu's router from section to section by tab clicks, by direct GoTo calls and by
 * requests that cannot succeed. The checks look at the current section, the slide between
 * sections, the popup stack and the tracked clicks. xUnit creates the class anew for each test, so
 * no test sees the stage or the recorded offers of another.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Shell;

public sealed class MetaRouterTests : IDisposable
{
    private readonly OfferNotes _offers = new();
    private readonly MenuStage _stage;

    public MetaRouterTests() => _stage = new MenuStage(services: services => services.Offer<IMenuOffers>(_offers));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Tabs_lead_to_sections()
    {
        var slide = _stage.Shell.SectionTransitionController!;
        _stage.Game.Click("CollectionTab");
        Assert.Equal(("Collection", true), (_stage.Router.CurrentSectionId, slide.IsRunning));
        // The sign of X tells the direction of the slide: below zero on the way to Collection,
        // above zero on the way back.
        Assert.True(slide.snapshotImage!.Area.AnchoredPosition.X < 0f);

        // Impatient players end the slide, and what they tap meanwhile is lost.
        _stage.Router.GoTo("MainMenu");
        // The GoTo before this is deliberately not awaited: it has to arrive while the slide to
        // Collection is still running.
        _stage.Game.Press(new System.Numerics.Vector2(700f, 1500f));
        _stage.Game.Release();
        Assert.False(slide.IsRunning);
        _stage.Game.Step(2);
        // Had the request been queued rather than dropped, two more steps would have begun the way
        // to MainMenu.
        Assert.Equal("Collection", _stage.Router.CurrentSectionId);
        Assert.Empty(_offers.Shells);

        _stage.Game.Click("MainMenuTab");
        Assert.True(slide.snapshotImage.Area.AnchoredPosition.X > 0f);
        _stage.Game.RunUntil(() => !slide.IsRunning && _stage.IsFooterUsable, 1);
        Assert.Equal([_stage.Shell], _offers.Shells);
        // A click is tracked under the section it was made in, not the one it leads to. The press
        // that ended the slide leaves no entry.
        Assert.Equal(
            [("MainMenu", "select_tab_collection"), ("Collection", "select_tab_main_menu")],
            _stage.Game.Tracked.Where(e => e.Name == "click").Select(e => ((string)e["screen"]!, (string)e["element"]!)));
    }

    [Fact]
    public void Popups_give_way_to_a_section_and_may_wait_there()
    {
        var quests = _stage.Open<Quests>();
        var offer = _stage.Open<Offer>();
        var section = _stage.Game.Await(_stage.Router.GoTo<Shop>(options: new RedirectOptions { PopupAfterOpen = new PopupRequest("Quests") }));
        Assert.Equal((WindowCloseReason.Redirect, WindowCloseReason.Redirect), (quests.CloseReason, offer.CloseReason));
        // The handle returned here belongs to the section, which is still open and therefore not
        // completed.
        Assert.Equal(("Shop", false), (_stage.Router.CurrentSectionId, section.IsCompleted));
        Assert.Equal("Quests", _stage.Shell.ScreenService!.TopPopupInstance!.Config.Id);

        // The player is there already.
        var popup = _stage.Game.Await(_stage.Router.GoTo("Shop", options: new RedirectOptions { PopupAfterOpen = new PopupRequest("Offer") }));
        // With the section already open, GoTo returns the handle of the requested popup instead.
        // If no popup is requested either, as below, the handle is completed at once.
        Assert.Same(_stage.Game.Find<Offer>()!.CurrentHandle, popup);
        // Quests is gone although the section did not change: each redirect clears the popups
        // before it opens its own.
        Assert.Single(_stage.Shell.ScreenService.PopupStack);
        Assert.True(_stage.Game.Await(_stage.Router.GoTo("Shop")).IsCompleted);
        Assert.Empty(_stage.Shell.ScreenService.PopupStack);
    }

    [Fact]
    public void A_way_that_fails_leaves_the_others_open()
    {
        Assert.Throws<ArgumentException>(() => _stage.Game.Await(_stage.Router.GoTo(" ")));
        // Quests is known as a popup but is no section, and the message has to name the id that
        // was refused.
        Assert.Contains("'Quests'", Assert.Throws<InvalidOperationException>(() => _stage.Game.Await(_stage.Router.GoTo("Quests"))).Message);
        // The id stays valid and only building the window throws, so the failure comes in the
        // middle of the way.
        _stage.Windows["Shop"].prefab = new Template<SceneObject>("Broken", static () => throw new FormatException("broken"));
        Assert.Throws<FormatException>(() => _stage.Game.Await(_stage.Router.GoTo("Shop")));
        Assert.False(_stage.Shell.SectionTransitionController!.snapshotImage!.Object.ActiveSelf);
        _stage.Game.Await(_stage.Router.GoTo("Collection"));
        Assert.Equal("Collection", _stage.Router.CurrentSectionId);
    }

    /// <summary>
    /// Notes which shell asked for an offer and answers false, as if none had been shown.
    /// </summary>
    private sealed class OfferNotes : IMenuOffers
    {
        public List<MenuShell> Shells { get; } = [];

        public Task<bool> TryAutoShowOfferAsync(MenuShell menuShell, CancellationToken cancellationToken)
        {
            Shells.Add(menuShell);
            return Task.FromResult(false);
        }
    }
}
