using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>The taking of an offer, as its feature sees it.</summary>
public readonly record struct OfferRewardRequest(
    OfferConfigData Config, OfferInstanceStateData Instance, OfferContext Context, string ProductId, int ProductIndex);

/// <summary>Decides what taking an offer grants.</summary>
public interface IOfferRewardResolver
{
    /// <summary>Returns the rewards as copies, which the caller may change.</summary>
    IReadOnlyList<Reward> Resolve(OfferRewardRequest request);
}

/// <summary>Grants all rewards of the row.</summary>
public sealed class DefaultOfferRewardResolver : IOfferRewardResolver
{
    public IReadOnlyList<Reward> Resolve(OfferRewardRequest request) => [.. request.Config.Rewards.Select(reward => reward.Clone())];
}

/// <summary>For offers whose effect does all the granting.</summary>
public sealed class EmptyOfferRewardResolver : IOfferRewardResolver
{
    public IReadOnlyList<Reward> Resolve(OfferRewardRequest request) => [];
}

public sealed class OfferRewardResolverRegistry
{
    private static readonly DefaultOfferRewardResolver s_default = new();

    private readonly OfferEntries<IOfferRewardResolver> _resolvers = new("reward resolver");

    public void Register(string offerId, IOfferRewardResolver resolver) => _resolvers.Add(offerId, resolver);

    public void Freeze() => _resolvers.Freeze();

    public IOfferRewardResolver Resolve(string offerId) => _resolvers.Find(offerId) ?? s_default;
}
