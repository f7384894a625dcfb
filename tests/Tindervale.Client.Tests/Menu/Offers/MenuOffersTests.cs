/*
 * Checks how MenuOffers brings a waiting offer up in the menu and what it reports back. The result
 * is true when the popup opened and false when the shell was busy or the popup failed, and in
 * neither false case does the offer start to run.
 */
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Windows;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Offers;

public sealed class MenuOffersTests
{
    [Fact]
    public void An_offer_runs_once_its_popup_is_open_in_the_menu()
    {
        using var menu = new MenuStage();
        var offers = new OfferServices(["Pack", "Other"], new OfferPopupHandler<Offer>());
        var menuOffers = new MenuOffers(offers.Controller);

        // Another window is on its way, so the offer has to wait.
        var opening = menu.Shell.OpenAsync<Client.Tests.Menu.Shell.Quests>();
        // The other window's task is started but not yet awaited, so the shell is still busy here.
        // Awaiting it before this call would remove the case under test.
        Assert.False(menu.Game.Await(menuOffers.TryAutoShowOfferAsync(menu.Shell, default)));
        menu.Game.Await(opening);
        Assert.Empty(offers.Controller.Hot);

        Assert.True(menu.Game.Await(menuOffers.TryAutoShowOfferAsync(menu.Shell, default)));
        Assert.IsType<Offer>(menu.Shell.ScreenService!.TopPopupInstance!.Window);
        // Two offers wait, but one call starts just one of them, the first in the list.
        Assert.Equal("Pack", Assert.Single(offers.Controller.Hot).OfferId);
        offers.Controller.Dispose();
    }

    [Fact]
    public void A_popup_that_fails_does_not_stop_the_menu()
    {
        using var menu = new MenuStage();
        var offers = new OfferServices(["Pack"], new OfferPopupHandler<UnknownWindow>());
        menu.Game.Expect("MenuShell could not open offer 'Pack'.");
        Assert.False(menu.Game.Await(new MenuOffers(offers.Controller).TryAutoShowOfferAsync(menu.Shell, default)));
        Assert.Single(offers.Controller.Pending);
        offers.Controller.Dispose();
    }

    private sealed class UnknownWindow : BaseWindow;
}
