using Tindervale.Client.Menu.Shell;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Meta.Offers;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Brings offers up while the player goes about the menu, which must not stop over one that fails.</summary>
public sealed class MenuOffers(OfferController offerController) : IMenuOffers
{
    public async Task<bool> TryAutoShowOfferAsync(MenuShell menuShell, CancellationToken cancellationToken)
    {
        try
        {
            return await offerController.TryAutoShowOfferAsync(menuShell, cancellationToken);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, menuShell);
            return false;
        }
    }
}
