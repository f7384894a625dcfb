using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>Makes the context of an offer.</summary>
public interface IOfferInstanceFactory
{
    /// <summary>Creates the context; returns false if there is nothing to offer now.</summary>
    bool TryCreateContext(OfferConfigData config, [NotNullWhen(true)] out OfferContext? context);
}

/// <summary>
/// How offers get their contexts: when they are made and, for those that settle it only then, each time they begin to run.
/// </summary>
public sealed class OfferInstanceFactoryRegistry
{
    private readonly OfferEntries<IOfferInstanceFactory> _factories = new("instance factory");
    private readonly OfferEntries<IOfferInstanceFactory> _activationFactories = new("instance factory");

    public void Register(string offerId, IOfferInstanceFactory factory) => _factories.Add(offerId, factory);

    public void RegisterActivation(string offerId, IOfferInstanceFactory factory) => _activationFactories.Add(offerId, factory);

    public void Freeze()
    {
        _factories.Freeze();
        _activationFactories.Freeze();
    }

    public bool TryCreateContext(OfferConfigData config, [NotNullWhen(true)] out OfferContext? context)
    {
        if (_factories.Find(config.Id) is { } factory) return factory.TryCreateContext(config, out context) && context is not null;
        context = new EmptyOfferContext();
        return true;
    }

    /// <summary>Returns the context for an offer that is about to run: the current one unless it has an activation factory.</summary>
    public bool TryCreateActivationContext(OfferConfigData config, OfferContext current, [NotNullWhen(true)] out OfferContext? context)
    {
        context = current;
        return _activationFactories.Find(config.Id) is not { } factory || (factory.TryCreateContext(config, out context) && context is not null);
    }
}
