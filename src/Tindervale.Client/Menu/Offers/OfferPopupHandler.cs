using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Shows an offer in a window of that type.</summary>
public sealed class OfferPopupHandler<TWindow> : IOfferPopupHandler where TWindow : BaseWindow
{
    public Task<bool> OpenAsync(IOfferMenuShell menuShell, OfferPopupRequest request, CancellationToken cancellation) =>
        menuShell.OpenOfferAsync(typeof(TWindow), request, cancellation);
}
