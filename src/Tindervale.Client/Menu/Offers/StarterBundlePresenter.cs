/*
 * Opens the starter bundle popup, fills in its rewards and discount, and takes product 0 through
 * the base presenter when the window reports a purchase. It also works when opened without
 * arguments: it then builds the request itself from the active config and shows the offer if there
 * is an instance of it.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Client.Menu.Offers;

public sealed class StarterBundlePresenter : OfferPresenter<StarterBundleWindow>
{
    [Inject] private readonly OffersConfigSO _offersConfig = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;

    protected override string TakeElement => "purchase_starter_bundle";

    /// <summary>Checks the offer's filters again if the player opened the popup.</summary>
    protected override bool CanTake => base.CanTake
        && (Request.ShowMode != OfferShowMode.Manual || Offers.CanShowOffer(Request.Instance.InstanceId, OfferShowMode.Manual));

    protected override void OnCreated()
    {
        base.OnCreated();
        Window.PurchaseRequested += TakeFirst;
    }

    protected override void OnOpening(OfferWindowArgs? args)
    {
        // The base version is not called, because without arguments it would leave a default
        // Request, while the rendering below needs a config.
        Request = args?.Request ?? FindOffer();
        // Rewards are built once per opening and not in Render, so a refresh of the terms does not
        // create them again.
        Window.RenderRewards(Request.Config.Rewards, _rewardVisualService);
        Render();
    }

    protected override void Render() => Window.RenderTerms(Request.Config.GetDiscountLabel(0), CanTake);

    /// <summary>Builds the request for a window opened without arguments, activating the offer if it exists.</summary>
    private OfferPopupRequest FindOffer()
    {
        if (!_offersConfig.TryGetActive(FiatOfferIds.STARTER_BUNDLE, out var config))
            throw new InvalidOperationException("StarterBundle requires an active offer config.");
        var context = new EmptyOfferContext();
        if (Offers.TryGetOfferInstance(FiatOfferIds.STARTER_BUNDLE, context, out var instance))
            Offers.ShowOffer(instance.InstanceId, OfferShowMode.Manual, static _ => true);
        // Without an instance the product check in the base CanTake fails, so the popup still
        // shows the bundle but its buy button is disabled.
        return new OfferPopupRequest(config, instance!, context, IsAlreadyHot: false, OfferShowMode.Manual);
    }
}

public sealed class StarterBundlePresenterBinding : WindowPresenterBinding<StarterBundleWindow, OfferWindowArgs>
{
    protected override Type PresenterType => typeof(StarterBundlePresenter);
}
