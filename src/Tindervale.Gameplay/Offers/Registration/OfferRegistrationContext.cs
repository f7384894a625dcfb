namespace Tindervale.Gameplay.Offers.Registration;

/// <summary>All that features can say about their offers.</summary>
public sealed record OfferRegistrationContext(
    OfferContextRegistry Contexts,
    OfferFilterRegistry Filters,
    OfferInstanceFactoryRegistry InstanceFactories,
    OfferLifecycleRegistry Lifecycles,
    OfferRewardResolverRegistry Rewards,
    OfferPurchaseEffectRegistry PurchaseEffects,
    OfferPopupRegistry Popups)
{
    /// <summary>Called when the offers start; later registrations are errors.</summary>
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

/// <summary>A feature that has offers of its own.</summary>
public interface IOfferRegistration
{
    void Register(OfferRegistrationContext context);
}
