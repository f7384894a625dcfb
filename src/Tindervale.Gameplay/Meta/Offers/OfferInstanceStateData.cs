using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>
/// One offer the player has or had. Two instances of one offer differ by their context. Times are UTC ticks of the game
/// clock, 0 while they have not come.
/// </summary>
public sealed class OfferInstanceStateData(
    string? instanceId,
    string? offerId,
    OfferContextEnvelopeData? context,
    long createdAtUtcTicks = 0,
    long hotStartedAtUtcTicks = 0,
    long expiredAtUtcTicks = 0,
    int purchaseCount = 0,
    long triggeredAtUtcTicks = 0)
{
    public string InstanceId { get; } = instanceId ?? "";
    public string OfferId { get; } = offerId ?? "";
    public OfferContextEnvelopeData Context { get; private set; } = context?.Clone() ?? new OfferContextEnvelopeData();
    public long CreatedAtUtcTicks { get; set => field = StoredTicks.Clamp(value); } = StoredTicks.Clamp(createdAtUtcTicks);

    /// <summary>When the popup last opened while the offer was not running.</summary>
    public long HotStartedAtUtcTicks { get; set => field = StoredTicks.Clamp(value); } = StoredTicks.Clamp(hotStartedAtUtcTicks);

    /// <summary>When the offer last expired or was completed.</summary>
    public long ExpiredAtUtcTicks { get; set => field = StoredTicks.Clamp(value); } = StoredTicks.Clamp(expiredAtUtcTicks);

    public int PurchaseCount { get; set => field = Math.Max(0, value); } = Math.Max(0, purchaseCount);

    /// <summary>When the offer's feature last triggered the offer; reset when the popup opens.</summary>
    public long TriggeredAtUtcTicks { get; set => field = StoredTicks.Clamp(value); } = StoredTicks.Clamp(triggeredAtUtcTicks);

    public bool IsValid => !string.IsNullOrWhiteSpace(InstanceId) && !string.IsNullOrWhiteSpace(OfferId);

    public void SetActivationContext(OfferContextEnvelopeData context)
    {
        ArgumentNullException.ThrowIfNull(context);
        Context = context.Clone();
    }

    public OfferInstanceStateData Clone() => new(
        InstanceId, OfferId, Context, CreatedAtUtcTicks, HotStartedAtUtcTicks, ExpiredAtUtcTicks, PurchaseCount, TriggeredAtUtcTicks);
}
