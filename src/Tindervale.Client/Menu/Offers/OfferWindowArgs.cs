using Tindervale.Client.Windows;
using Tindervale.Gameplay.Offers.Registration;

namespace Tindervale.Client.Offers;

/// <summary>What every offer's popup opens with.</summary>
public sealed class OfferWindowArgs(OfferPopupRequest request) : IWindowArgs
{
    public OfferPopupRequest Request { get; } = request;
}
