using Tindervale.Engine.Core;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>Brings loaded offers into a state that this version of the game, and the clock of today, can work with.</summary>
internal sealed class OfferStateRepair(OffersConfigSO config, OfferContextRegistry contexts, OfferEligibility eligibility)
{
    /// <summary>Repairs the state in place; returns true if anything changed.</summary>
    public bool Run(OfferSaveStateData state, long now) => PullBackFutureTimes(state, now) | MigrateContexts(state);

    /// <summary>
    /// Times ahead of the clock were taken while it was wrong. Left as they are, an offer would run, cool down or keep others
    /// from opening until then, perhaps for years.
    /// </summary>
    private static bool PullBackFutureTimes(OfferSaveStateData state, long now)
    {
        var isChanged = state.LastAutoPopupUtcTicks > now;
        state.LastAutoPopupUtcTicks = Math.Min(state.LastAutoPopupUtcTicks, now);
        foreach (var instance in state.Hot)
        {
            isChanged |= instance.HotStartedAtUtcTicks > now;
            instance.HotStartedAtUtcTicks = Math.Min(instance.HotStartedAtUtcTicks, now);
        }

        foreach (var instance in state.Cooldown)
        {
            isChanged |= instance.ExpiredAtUtcTicks > now;
            instance.ExpiredAtUtcTicks = Math.Min(instance.ExpiredAtUtcTicks, now);
        }

        return isChanged;
    }

    private bool MigrateContexts(OfferSaveStateData state)
    {
        var isChanged = false;
        foreach (var instance in state.Pending.Concat(state.Hot).Concat(state.Cooldown))
        {
            var version = instance.Context.ContextVersion;
            if (config.TryGetActive(instance.OfferId, out _) && eligibility.TryResolveContext(instance, out _))
                isChanged |= instance.Context.ContextVersion != version;
        }

        foreach (var shown in state.Shown) isChanged |= MigrateRecord(shown.OfferId, shown.Context);
        foreach (var purchased in state.Purchased) isChanged |= MigrateRecord(purchased.OfferId, purchased.Context);
        return isChanged;
    }

    private bool MigrateRecord(string offerId, OfferContextEnvelopeData context)
    {
        if (!config.TryGetActive(offerId, out _)) return false;
        var version = context.ContextVersion;
        if (!contexts.TryResolve(context, out _, out var error)) Log.Error($"Offer '{offerId}' saved context failed. {error}");
        return context.ContextVersion != version;
    }
}
