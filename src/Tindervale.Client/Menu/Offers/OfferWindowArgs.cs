using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Client.Menu.Offers;

/// <summary>What every offer's popup opens with.</summary>
public sealed class OfferWindowArgs(OfferPopupRequest request) : IWindowArgs
{
    public OfferPopupRequest Request { get; } = request;
}
