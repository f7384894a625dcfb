/*
 * Ties each offer id to the window type that presents it, by registering one OfferPopupHandler per
 * id. The handler later passes that window type and the request on to the menu shell, so the type
 * argument of Show is what decides which popup opens.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Registers the window in which each offer is shown.</summary>
public sealed class OfferPopups : IOfferRegistration
{
    public void Register(OfferRegistrationContext context)
    {
        Show<StarterPackOfferWindow>(FiatOfferIds.GENERAL_PASS);
        Show<NoInterstitialsOfferView>(FiatOfferIds.NO_INTERSTITIALS);
        Show<X2GameSpeedOfferWindow>(FiatOfferIds.X2_GAME_SPEED);
        Show<AdsTicketOfferWindow>(FiatOfferIds.ADS_TICKETS);
        Show<FullEnergyPackOfferWindow>(FiatOfferIds.FULL_ENERGY_PACK);
        Show<UniqueOfferWindow>(FiatOfferIds.UNIQUE_OFFER);
        Show<StarterBundleWindow>(FiatOfferIds.STARTER_BUNDLE);
        // Two offer ids share this window type, each with a handler of its own.
        Show<TurboOfferWindow>(FiatOfferIds.TURBO_ADD);
        Show<TurboOfferWindow>(FiatOfferIds.TURBO_VIP);
        Show<TalentProgressionOfferWindow>(FiatOfferIds.TALENT_PROGRESSION);

        void Show<TWindow>(string offerId) where TWindow : BaseWindow => context.Popups.Register(offerId, new OfferPopupHandler<TWindow>());
    }
}
