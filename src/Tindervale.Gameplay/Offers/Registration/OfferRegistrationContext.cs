namespace Tindervale.Gameplay.Offers.Registration;

/// <summary>All that features can say about their offers, until the offers start.</summary>
public sealed class OfferRegistrationContext
{
    public OfferContextRegistry Contexts { get; } = new();

    public OfferFilterRegistry Filters { get; } = new();

    public OfferInstanceFactoryRegistry InstanceFactories { get; } = new();

    public OfferLifecycleRegistry Lifecycles { get; } = new();

    public OfferRewardResolverRegistry Rewards { get; } = new();

    public OfferPurchaseEffectRegistry PurchaseEffects { get; } = new();

    public OfferPopupRegistry Popups { get; } = new();

    /// <summary>Makes errors of all later registrations.</summary>
    public void Freeze()
    {
        Contexts.Freeze();
        Filters.Freeze();
        InstanceFactories.Freeze();
        Lifecycles.Freeze();
        Rewards.Freeze();
        PurchaseEffects.Freeze();
        Popups.Freeze();
    }
}

/// <summary>A feature that has something to say about offers.</summary>
public interface IOfferRegistration
{
    void Register(OfferRegistrationContext context);
}
