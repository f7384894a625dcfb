using Tindervale.Engine.Core;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>
/// Keeps the saved lists within the limits of the table. What the game still needs stays, even if a list is then too long.
/// </summary>
internal sealed class OfferSaveLimits(OffersConfigSO config, OfferContextRegistry contexts)
{
    /// <summary>Trims all lists at start-up, since the limits may have changed. Returns true if anything was removed.</summary>
    public bool TrimAll(OfferSaveStateData state)
    {
        var count = Count(state);
        TrimInstances(state.Pending, config.PendingSaveLimit, "pending");
        TrimCooldown(state);
        TrimShown(state);
        TrimPurchased(state);
        return Count(state) != count;
    }

    /// <summary>Removes the oldest pending offers, even active ones, until a new one fits.</summary>
    public void MakeRoomInPending(OfferSaveStateData state)
    {
        while (state.Pending.Count > 0 && state.Pending.Count >= config.PendingSaveLimit)
            TryRemoveOldest(state.Pending, static instance => instance.CreatedAtUtcTicks, static _ => true);
    }

    public void TrimCooldown(OfferSaveStateData state) => TrimInstances(state.Cooldown, config.CooldownSaveLimit, "cooldown");

    public void TrimShown(OfferSaveStateData state)
    {
        while (state.Shown.Count > config.ShownSaveLimit)
            TryRemoveOldest(state.Shown, static shown => shown.ShownAtUtcTicks, static _ => true);
    }

    /// <summary>
    /// Removes only purchases that another record repeats: one-time packs check this list, so the last record of an offer
    /// must not make way for the many of another.
    /// </summary>
    public void TrimPurchased(OfferSaveStateData state)
    {
        while (state.Purchased.Count > config.PurchasedSaveLimit
            && TryRemoveOldest(state.Purchased, static purchased => purchased.PurchasedAtUtcTicks, purchased => IsRepeated(purchased, state)))
        {
        }
    }

    private static int Count(OfferSaveStateData state) =>
        state.Pending.Count + state.Cooldown.Count + state.Shown.Count + state.Purchased.Count;

    /// <summary>Removes the oldest entry that may go, the first of equally old ones.</summary>
    private static bool TryRemoveOldest<T>(List<T> list, Func<T, long> timeOf, Predicate<T> mayGo)
    {
        var oldest = -1;
        for (var i = 0; i < list.Count; i++)
        {
            if ((oldest < 0 || timeOf(list[i]) < timeOf(list[oldest])) && mayGo(list[i])) oldest = i;
        }

        if (oldest < 0) return false;
        list.RemoveAt(oldest);
        return true;
    }

    private void TrimInstances(List<OfferInstanceStateData> instances, int limit, string listName)
    {
        while (instances.Count > limit)
        {
            if (TryRemoveOldest(instances, static instance => instance.CreatedAtUtcTicks, instance => !config.TryGetActive(instance.OfferId, out _)))
                continue;
            Log.Error($"Offers {listName} list exceeds configured limit {limit}. Active lifecycle entries were preserved.");
            return;
        }
    }

    private bool IsRepeated(OfferPurchasedHistoryData purchased, OfferSaveStateData state) =>
        purchased.OfferId != FiatOfferIds.TALENT_PROGRESSION
        && state.Purchased.Exists(other => other != purchased && other.OfferId == purchased.OfferId
            && contexts.AreEqual(other.Context, purchased.Context, out var areEqual, out _) && areEqual);
}
