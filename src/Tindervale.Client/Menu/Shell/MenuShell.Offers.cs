/*
 * Opens an offer's window through the shell's own OpenAsync, so the footer is disabled meanwhile,
 * and reports whether the window came up.
 */
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Client.Menu.Shell;

public sealed partial class MenuShell : IOfferMenuShell
{
    public async Task<bool> OpenOfferAsync(Type windowType, OfferPopupRequest request, CancellationToken cancellation)
    {
        // Only the Manual mode counts as the player's own action; the other modes pass as opened
        // by the application.
        var source = request.ShowMode == OfferShowMode.Manual ? WindowOpenSource.UserAction : WindowOpenSource.Application;
        var handle = await OpenAsync(windowType, new OfferWindowArgs(request), cancellation, source);
        if (handle.Error is { } error) throw new InvalidOperationException($"MenuShell could not open offer '{request.Config.Id}'.", error);

        // A menu that is busy with other windows returns a handle that is already completed.
        return !handle.IsCompleted || handle.CloseReason != WindowCloseReason.None;
    }
}
