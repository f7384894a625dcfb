/*
 * Maps offer ids to the extra work done when an offer is taken. An effect receives the reward
 * request and answers with success or failure plus the rewards it granted itself; a delegate can
 * serve as an effect through the wrapper class. Resolve falls back to an effect that does nothing.
 */
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <param name="Rewards">What the effect has granted itself, to be shown with the rest.</param>
public sealed record OfferPurchaseEffectResult(bool Succeeded, IReadOnlyList<Reward> Rewards)
{
    /// <summary>
    /// One shared instance is enough, since a failure carries no rewards.
    /// </summary>
    public static OfferPurchaseEffectResult Failure { get; } = new(false, []);

    public static OfferPurchaseEffectResult Success(IReadOnlyList<Reward>? rewards = null) => new(true, rewards ?? []);
}

/// <summary>What taking an offer does besides its rewards.</summary>
public interface IOfferPurchaseEffect
{
    OfferPurchaseEffectResult Apply(OfferRewardRequest request);
}

public sealed class DelegateOfferPurchaseEffect : IOfferPurchaseEffect
{
    private readonly Func<OfferRewardRequest, OfferPurchaseEffectResult> _handler;

    public DelegateOfferPurchaseEffect(Func<OfferRewardRequest, OfferPurchaseEffectResult> handler)
    {
        ArgumentNullException.ThrowIfNull(handler);
        _handler = handler;
    }

    public OfferPurchaseEffectResult Apply(OfferRewardRequest request) => _handler(request);
}

public sealed class OfferPurchaseEffectRegistry
{
    private static readonly DelegateOfferPurchaseEffect s_none = new(static _ => OfferPurchaseEffectResult.Success());

    private readonly OfferEntries<IOfferPurchaseEffect> _effects = new("purchase effect");

    public void Register(string offerId, IOfferPurchaseEffect effect) => _effects.Add(offerId, effect);

    public void Freeze() => _effects.Freeze();

    /// <summary>
    /// An offer without an effect gets one that succeeds with no rewards, so callers need no null
    /// check.
    /// </summary>
    public IOfferPurchaseEffect Resolve(string offerId) => _effects.Find(offerId) ?? s_none;
}
