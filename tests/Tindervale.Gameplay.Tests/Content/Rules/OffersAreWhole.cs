using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Features;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Tests.Meta.Rewards;
using Tindervale.Gameplay.Tests.Save;
using Tindervale.Gameplay.Tests.Services.Ads;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every offer is one that the game knows, has time to be taken and states its conditions rightly.</summary>
internal sealed class OffersAreWhole : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var offers = content.OffersConfig.Offers;
        var filters = RegisterFilters(content);
        foreach (var offer in offers)
        {
            if (!FiatOfferIds.All.Contains(offer.Id)) yield return Fault(offer, "the game has no such offer");
            if (content.OffersConfig.IndexOf(offer.Id) != offers.ToList().IndexOf(offer)) yield return Fault(offer, "stands there twice");
            if (offer.HotDurationHours <= 0f) yield return Fault(offer, "ends as soon as it opens");
            if (offer.Products.Count == 0) yield return Fault(offer, "has no product");
            if (offer.Id == FiatOfferIds.TALENT_PROGRESSION && !TalentProgressionOfferRules.IsConfigured(offer))
                yield return Fault(offer, "must have five products and six rewards");

            var standIn = new OfferInstanceStateData(offer.Id, offer.Id, filters.Contexts.Serialize(new EmptyOfferContext()));
            var request = new OfferFilterRequest(offer, standIn, new EmptyOfferContext(), 0, OfferShowMode.Automatic);
            if (!OfferFilterExpression.TryEvaluate(offer.CustomFilter, filters.Filters, request, out _, out var error)) yield return Fault(offer, error);
        }

        foreach (var product in offers.SelectMany(offer => offer.Products).GroupBy(product => product.ProductId).Where(group => group.Count() > 1))
            yield return new ContentFault("offers", $"product '{product.Key}' stands there {product.Count()} times");

        static ContentFault Fault(OfferConfigData offer, string text) => new("offers, " + offer.Id, text);
    }

    private static OfferRegistrationContext RegisterFilters(GameContent content)
    {
        var game = new GameStart();
        using var player = new TestPlayer();
        var time = new DateTimeService(game.Project, () => { });
        var shop = new MetaShopService(game.Project, time, player.Rewards, content.MetaShopConfig);
        var registrations = new OfferRegistrationContext();
        new FiatOfferFeature(
            game.Project, game.UserMeta, shop, game.Saves, time, new TestAds(game.Project).Service,
            new FullEnergyPackOfferService(game.Project, game.Saves)).Register(registrations);
        new TalentProgressionOfferService(game.Project, game.Player, time, game.Saves).Register(registrations);
        return registrations;
    }
}
