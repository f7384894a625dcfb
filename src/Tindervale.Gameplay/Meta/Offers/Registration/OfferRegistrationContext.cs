namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>The registries that features fill before the offer controller starts.</summary>
public sealed class OfferRegistrationContext
{
    public OfferContextRegistry Contexts { get; } = new();

    public OfferFilterRegistry Filters { get; } = new();

    public OfferInstanceFactoryRegistry InstanceFactories { get; } = new();

    public OfferLifecycleRegistry Lifecycles { get; } = new();

    public OfferRewardResolverRegistry Rewards { get; } = new();

    public OfferPurchaseEffectRegistry PurchaseEffects { get; } = new();

    public OfferPopupRegistry Popups { get; } = new();

    /// <summary>Makes every later registration throw.</summary>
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

/// <summary>A feature that registers filters, rewards or popups for offers.</summary>
public interface IOfferRegistration
{
    void Register(OfferRegistrationContext context);
}
