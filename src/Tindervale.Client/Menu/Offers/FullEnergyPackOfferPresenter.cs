/*
 * Connects the energy pack popup to its services. Render gives the window the state of the
 * purchase button, the rewards that the pack service builds from the config, and the catalog with
 * their visuals; a click on the button goes to TakeFirst.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Offers.Features;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Offers;

public sealed class FullEnergyPackOfferPresenter : OfferPresenter<FullEnergyPackOfferWindow>
{
    [Inject] private readonly RewardCatalogRegistrySO _rewardCatalogRegistry = null!;
    [Inject] private readonly FullEnergyPackOfferService _fullEnergyPackOfferService = null!;

    protected override string TakeElement => "purchase_full_energy_pack";

    protected override void OnCreated()
    {
        base.OnCreated();
        Window.PurchaseRequested += TakeFirst;
    }

    protected override void Render()
    {
        // Without a config the window is not touched, so its button and goods stay as they were.
        if (Request.Config is { } config)
            Window.Initialize(CanTake, _fullEnergyPackOfferService.BuildPresentationRewards(config), _rewardCatalogRegistry.RewardVisualCatalog);
    }
}

public sealed class FullEnergyPackOfferPresenterBinding : WindowPresenterBinding<FullEnergyPackOfferWindow, OfferWindowArgs>
{
    protected override Type PresenterType => typeof(FullEnergyPackOfferPresenter);
}
