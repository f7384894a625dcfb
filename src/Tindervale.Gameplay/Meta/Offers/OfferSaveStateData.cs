using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>
/// All that is saved of offers. The lists are live and in order of insertion: the offer runtime changes them in place,
/// everyone else only reads.
/// </summary>
public sealed class OfferSaveStateData
{
    /// <summary>Offers that wait to be shown for the first time.</summary>
    public List<OfferInstanceStateData> Pending { get; private set; } = [];

    /// <summary>Offers that were shown and are still running.</summary>
    public List<OfferInstanceStateData> Hot { get; private set; } = [];

    /// <summary>Offers that have ended and may be shown again after their cooldown.</summary>
    public List<OfferInstanceStateData> Cooldown { get; private set; } = [];

    public List<OfferShownHistoryData> Shown { get; private set; } = [];
    public List<OfferPurchasedHistoryData> Purchased { get; private set; } = [];
    public long LastAutoPopupUtcTicks { get; set => field = StoredTicks.Clamp(value); }

    /// <summary>Drops instances without ids; the histories are kept as they are.</summary>
    public void EnsureInitialized()
    {
        Pending.RemoveAll(instance => !instance.IsValid);
        Hot.RemoveAll(instance => !instance.IsValid);
        Cooldown.RemoveAll(instance => !instance.IsValid);
    }

    public void Clear() => Replace(null, null, null, null, null, 0);

    /// <summary>Takes over the lists of a loaded save.</summary>
    public void Replace(
        List<OfferInstanceStateData>? pending,
        List<OfferInstanceStateData>? hot,
        List<OfferInstanceStateData>? cooldown,
        List<OfferShownHistoryData>? shown,
        List<OfferPurchasedHistoryData>? purchased,
        long lastAutoPopupUtcTicks)
    {
        Pending = pending ?? [];
        Hot = hot ?? [];
        Cooldown = cooldown ?? [];
        Shown = shown ?? [];
        Purchased = purchased ?? [];
        LastAutoPopupUtcTicks = lastAutoPopupUtcTicks;
        EnsureInitialized();
    }
}
