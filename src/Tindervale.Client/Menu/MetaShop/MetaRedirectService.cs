/*
 * Ends a running tutorial, opens the shop with popups closed, scrolls to the wanted currency and
 * may then start the shop tutorial. A shop window that is not found or a scroll that is not
 * confirmed ends the path early.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.MetaShop;

/// <summary>Takes the player from anywhere in the menu to where he can get a currency.</summary>
public sealed class MetaRedirectService(MetaRouter metaRouter, ScreenService screenService, IMenuTutorials? metaTutorialService = null)
{
    public async Task GoToShopCurrencyAsync(string currencyId, CancellationToken cancellationToken = default)
    {
        metaTutorialService?.StopActiveTutorial();
        await metaRouter.GoTo<MetaShopView>(
            new MetaShopWindowArgs(currencyId), new RedirectOptions { ClosePopups = true }, cancellationToken, WindowOpenSource.UserAction);
        if (!screenService.TryGetWindow<MetaShopView>(out var shop)) return;
        if (!await shop.ScrollToCurrencyAndConfirmVisibleAsync(currencyId, cancellationToken) || !CanStartTutorial()) return;
        // Scrolling takes time in which another tutorial may begin, so the right to start is asked
        // again afterwards. A true answer also proves that the service is not null.
        if (await shop.ScrollToShopTutorialItemAndConfirmVisibleAsync(cancellationToken) && CanStartTutorial())
            await metaTutorialService!.TryStartTutorialAsync(MetaShopView.ShopTutorialId, cancellationToken);
    }

    private bool CanStartTutorial() => metaTutorialService?.CanStartTutorial(MetaShopView.ShopTutorialId) == true;
}
