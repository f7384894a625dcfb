namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>What an offer's popup opens with.</summary>
/// <param name="IsAlreadyHot">The offer was running before the popup was asked for.</param>
public readonly record struct OfferPopupRequest(
    OfferConfigData Config, OfferInstanceStateData Instance, OfferContext Context, bool IsAlreadyHot, OfferShowMode ShowMode);

/// <summary>The shell of the menu, as far as offers know it.</summary>
public interface IOfferMenuShell
{
    /// <summary>Opens a window for an offer. Returns true once it is open, without waiting for it to close.</summary>
    Task<bool> OpenOfferAsync(Type windowType, OfferPopupRequest request, CancellationToken cancellation);
}

/// <summary>Opens the popup of an offer in the menu.</summary>
public interface IOfferPopupHandler
{
    /// <summary>Returns true once the popup is open, without waiting for it to close.</summary>
    Task<bool> OpenAsync(IOfferMenuShell menuShell, OfferPopupRequest request, CancellationToken cancellation);
}

public sealed class OfferPopupRegistry
{
    private readonly OfferEntries<IOfferPopupHandler> _handlers = new("popup", "popup handler");

    public void Register(string offerId, IOfferPopupHandler handler) => _handlers.Add(offerId, handler);

    public void Freeze() => _handlers.Freeze();

    public bool Has(string offerId) => _handlers.Has(offerId);

    /// <summary>Returns the offer's handler; throws <see cref="KeyNotFoundException"/> if it has none.</summary>
    public IOfferPopupHandler Get(string offerId) => _handlers.Get(offerId);
}
