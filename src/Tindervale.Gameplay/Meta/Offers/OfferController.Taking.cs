using Tindervale.Engine.Core;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Offers;

/// <param name="Rewards">All that was granted.</param>
public sealed record OfferPurchaseProcessedData(OfferPurchasedHistoryData Purchase, IReadOnlyList<Reward> Rewards);

// What happens when the player takes an offer. Whether it ends with that is up to its feature.
public sealed partial class OfferController
{
    /// <summary>Grants what the offer gives for that product; false if it cannot be taken now.</summary>
    public bool TakeOffer(string instanceId, string productId)
    {
        ThrowIfNotRunning();
        if (string.IsNullOrWhiteSpace(productId)) throw new ArgumentException("Product id is empty.", nameof(productId));
        if (State.Hot.Find(instance => instance.InstanceId == instanceId) is not { } instance
            || !_config.TryGetActive(instance.OfferId, out var config)
            || config.IndexOfProduct(productId) is not (>= 0 and var productIndex)
            || !_eligibility.TryResolveContext(instance, out var context)
            || !IsProductOpen(instance, config, context, productIndex)) return false;

        var request = new OfferRewardRequest(config, instance, context, productId, productIndex);
        var rewards = _registrations.Rewards.Resolve(config.Id).Resolve(request);
        var now = Now;
        instance.PurchaseCount = Numbers.AddSaturated(instance.PurchaseCount, 1);
        var granted = _rewardService.Apply(rewards, RewardSource.Offer);
        if (!granted.Succeeded) Log.Error($"Offer '{config.Id}' purchase rewards were applied with errors.");
        var effect = _registrations.PurchaseEffects.Resolve(config.Id).Apply(request);
        if (!effect.Succeeded) Log.Error($"Offer '{config.Id}' purchase effect failed.");

        var purchase = new OfferPurchasedHistoryData(
            instance.InstanceId, instance.OfferId, instance.Context, productId, productIndex, instance.PurchaseCount, now, isMigrated: false);
        State.Purchased.Add(purchase);
        _limits.TrimPurchased(State);
        _saveService.RequestForceSave();
        OfferPurchased?.Invoke(purchase);
        OfferPurchaseProcessed?.Invoke(new OfferPurchaseProcessedData(purchase, [.. granted.AppliedRewards, .. effect.Rewards]));
        NotifyReadyOffer();
        return true;
    }

    /// <summary>Offers that stand for one product are checked to the end: their terms may have changed since they were shown.</summary>
    private bool IsProductOpen(OfferInstanceStateData instance, OfferConfigData config, OfferContext context, int productIndex) =>
        context is not IOfferProductContext product
        || (productIndex == product.ProductIndex
            && Now < GetHotEnd(instance, config)
            && _eligibility.Passes(instance, config, context, OfferShowMode.Manual));
}
