using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>One opening of an offer's popup.</summary>
public sealed class OfferShownHistoryData(
    string? instanceId, string? offerId, OfferContextEnvelopeData? context, long shownAtUtcTicks, OfferShowMode showMode)
{
    public string InstanceId { get; } = instanceId ?? "";
    public string OfferId { get; } = offerId ?? "";
    public OfferContextEnvelopeData Context { get; } = context?.Clone() ?? new OfferContextEnvelopeData();
    public long ShownAtUtcTicks { get; } = StoredTicks.Clamp(shownAtUtcTicks);
    public OfferShowMode ShowMode { get; } = Enum.IsDefined(showMode) ? showMode : OfferShowMode.Automatic;

    public OfferShownHistoryData Clone() => new(InstanceId, OfferId, Context, ShownAtUtcTicks, ShowMode);
}

/// <summary>One taking of an offer.</summary>
public sealed class OfferPurchasedHistoryData(
    string? instanceId,
    string? offerId,
    OfferContextEnvelopeData? context,
    string? productId,
    int productIndex,
    int purchaseCount,
    long purchasedAtUtcTicks,
    bool isMigrated)
{
    /// <summary>Stands for a product whose place in the offer is unknown.</summary>
    public const int UnknownProduct = -1;

    public string InstanceId { get; } = instanceId ?? "";
    public string OfferId { get; } = offerId ?? "";
    public OfferContextEnvelopeData Context { get; } = context?.Clone() ?? new OfferContextEnvelopeData();
    public string ProductId { get; } = productId ?? "";
    public int ProductIndex { get; } = Math.Max(UnknownProduct, productIndex);

    /// <summary>How often the instance had been taken after this time.</summary>
    public int PurchaseCount { get; } = Math.Max(0, purchaseCount);

    public long PurchasedAtUtcTicks { get; } = StoredTicks.Clamp(purchasedAtUtcTicks);

    /// <summary>Made from an older save rather than by a player who took the offer.</summary>
    public bool IsMigrated { get; } = isMigrated;

    public OfferPurchasedHistoryData Clone() => new(
        InstanceId, OfferId, Context, ProductId, ProductIndex, PurchaseCount, PurchasedAtUtcTicks, IsMigrated);
}
