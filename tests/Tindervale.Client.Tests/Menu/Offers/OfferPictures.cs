/*
 * Opens the popup of every configured offer in two languages and saves a picture of each. The loop
 * takes the registered factories and popup handlers directly, so no offer depends on its own
 * trigger conditions.
 */
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Offers;

/// <summary>All offers to look at: the pictures lie beside the tests. Whatever the game logs fails them.</summary>
public sealed class OfferPictures
{
    [Theory]
    [InlineData(ELanguage.English)]
    [InlineData(ELanguage.Russian)]
    public void Every_offer_has_a_popup(ELanguage language)
    {
        using var stage = new MenuStage(static (state, _) => state.CurrentLevelIndex = 60, hasRealWindows: true);
        GameLocalization.SetLanguage(language);
        var offers = stage.Game.Resolve<OfferController>();
        var registrations = stage.Game.Resolve<OfferRegistrationContext>();
        foreach (var config in stage.Game.Resolve<OffersConfigSO>().Offers)
        {
            // The order matters: the first context creates the offer, and the activation context
            // built from it then replaces it in the request that the popup receives.
            Assert.True(registrations.InstanceFactories.TryCreateContext(config, out var context));
            Assert.True(offers.EnsureOffer(config.Id, context, out var offer));
            Assert.True(registrations.InstanceFactories.TryCreateActivationContext(config, context, out context));
            var request = new OfferPopupRequest(config, offer, context, IsAlreadyHot: false, OfferShowMode.Manual);
            Assert.True(stage.Game.Await(registrations.Popups.Get(config.Id).OpenAsync(stage.Shell, request, default)));
            stage.Game.Step(60);
            // The file name carries both offer and language, so the cases do not overwrite each
            // other's pictures.
            stage.Game.SavePng($"offer-{config.Id}-{language}.png");
            // Closing before the next round keeps popups from piling up in the pictures, and a
            // true result confirms that one was open.
            Assert.True(stage.Game.Await(stage.Shell.CloseTopPopupAsync()));
        }
    }
}
