using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Offers.Features;

/// <summary>Grants the one reward that stands in the place of the chosen product, if there is one for each.</summary>
internal sealed class IndexedOfferRewardResolver : IOfferRewardResolver
{
    public IReadOnlyList<Reward> Resolve(OfferRewardRequest request)
    {
        var (rewards, products) = (request.Config.Rewards, request.Config.Products);
        return products.Count > 1 && rewards.Count >= products.Count
            ? [rewards[request.ProductIndex].Clone()]
            : [.. rewards.Select(reward => reward.Clone())];
    }
}
