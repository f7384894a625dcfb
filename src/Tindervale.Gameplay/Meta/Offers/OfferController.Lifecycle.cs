/*
 * Moves offers between the pending, hot and cooldown lists and picks the one to show next. New
 * offers enter Pending, either on request or to fill free hot slots; opening a popup makes them
 * hot, and EndExpiredOffers moves them on to Cooldown, from which they can become candidates
 * again. One timer waits for the nearest expiry or cooldown end and then calls CheckReadyOffers.
 * It is planned from the lists as they stand, so a change to them needs a new call of
 * ScheduleNearestEvent.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Gameplay.Meta.Offers;

// Creating, expiring and cooling down offers, and choosing the next one.
public sealed partial class OfferController
{
    /// <summary>Cancels the timer that waits for the next expiry or end of a cooldown.</summary>
    private CancellationTokenSource? _timer;

    /// <summary>
    /// Popups that are still opening count too, because their offers are not in Hot yet. With a
    /// limit of 3, one hot offer and one such opening leave 1 slot. Offers without the standard
    /// lifecycle take none.
    /// </summary>
    private int AvailableHotSlots => Math.Max(
        0, _config.MaxHotOffers - State.Hot.Count(instance => TryGetStandard(instance.OfferId, out _)) - _openings.Count(opening => opening.TakesHotSlot));

    /// <summary>The waiting offers that pass their filters for an automatic popup.</summary>
    private IEnumerable<OfferInstanceStateData> AutomaticCandidates => State.Pending.Concat(State.Cooldown).Where(instance =>
        _config.TryGetActive(instance.OfferId, out var config)
        && MayComeByItself(config)
        && IsReadyForPopup(instance, config)
        && _eligibility.TryResolveContext(instance, out var context)
        && _eligibility.Passes(instance, config, context, OfferShowMode.Automatic));

    /// <summary>
    /// Computed from the current row and not stored, so a changed duration also applies to offers
    /// that are already running.
    /// </summary>
    private static long GetHotEnd(OfferInstanceStateData instance, OfferConfigData config) =>
        OfferTimes.AddHours(instance.HotStartedAtUtcTicks, config.HotDurationHours);

    private static long GetCooldownEnd(OfferInstanceStateData instance, OfferConfigData config) =>
        OfferTimes.AddHours(instance.ExpiredAtUtcTicks, config.CoolDownDurationHours);

    private bool IsStandard(OfferConfigData config) => _registrations.Lifecycles.Resolve(config.Id) == OfferLifecycleMode.Standard;

    /// <summary>Finds the active row of an offer with the standard lifecycle.</summary>
    private bool TryGetStandard(string offerId, [NotNullWhen(true)] out OfferConfigData? config) =>
        _config.TryGetActive(offerId, out config) && IsStandard(config);

    /// <summary>Whether the offer may open unasked. One that has no popup would be chosen again and again in vain.</summary>
    private bool MayComeByItself(OfferConfigData config) => IsStandard(config) && _registrations.Popups.Has(config.Id);

    /// <summary>
    /// A pending offer is ready at once, one in cooldown only from its end on, and a hot one not at
    /// all.
    /// </summary>
    private bool IsReadyForPopup(OfferInstanceStateData instance, OfferConfigData config) =>
        State.Pending.Contains(instance) || (State.Cooldown.Contains(instance) && Now >= GetCooldownEnd(instance, config));

    private bool TryCreateOffer(string offerId, OfferContext context, [NotNullWhen(true)] out OfferInstanceStateData? instance)
    {
        instance = null;
        // Only the row's active flag is checked here; filters are applied when the offer is chosen
        // or shown.
        if (!_config.TryGetActive(offerId, out _)) return false;
        instance = AddPending(offerId, _registrations.Contexts.Serialize(context));
        FinishCreation();
        NotifyReadyOffer();
        ScheduleNearestEvent();
        return true;
    }

    private OfferInstanceStateData AddPending(string offerId, OfferContextEnvelopeData context)
    {
        // Room is made before the new offer is added, so this step cannot drop it.
        _limits.MakeRoomInPending(State);
        var instance = new OfferInstanceStateData(Numbers.NewId(), offerId, context, Now);
        State.Pending.Add(instance);
        return instance;
    }

    private void FinishCreation()
    {
        // Going over the limit is only logged; the new offer stays in the list.
        if (State.Pending.Count > _config.PendingSaveLimit)
        {
            Log.Error(
                $"Offers pending list exceeded configured limit {_config.PendingSaveLimit} because lifecycle creation cannot be blocked.");
        }

        _saveService.RequestForceSave();
    }

    private void NotifyReadyOffer()
    {
        // Refilled first, so that new offers compete with the waiting ones. The chosen offer stays
        // in its list until its popup opens.
        RefillPendingForFreeHotSlots();
        if (AvailableHotSlots > 0 && SelectReadyCandidate() is { } ready) OfferReady?.Invoke(ready);
    }

    private OfferInstanceStateData? SelectReadyCandidate()
    {
        OfferInstanceStateData? best = null;
        foreach (var candidate in AutomaticCandidates)
        {
            if (best is null || IsHigher(candidate, best)) best = candidate;
        }

        return best;
    }

    private bool IsHigher(OfferInstanceStateData instance, OfferInstanceStateData other)
    {
        var (place, otherPlace) = (_config.IndexOf(instance.OfferId), _config.IndexOf(other.OfferId));
        // The same row means the same offer, and the older instance wins. Otherwise the higher
        // priority wins, and between equals the earlier row: at priority 5, row 2 beats row 4.
        if (place == otherPlace) return instance.CreatedAtUtcTicks < other.CreatedAtUtcTicks;
        var (priority, otherPriority) = (_config.Offers[place].priority, _config.Offers[otherPlace].priority);
        return priority == otherPriority ? place < otherPlace : priority > otherPriority;
    }

    /// <summary>Creates a pending offer for each free hot slot, as far as the table has eligible rows.</summary>
    private void RefillPendingForFreeHotSlots()
    {
        // Waiting candidates count against the free slots: 3 slots and 1 candidate call for 2 new
        // offers. Zero or less skips the loop.
        var missing = AvailableHotSlots - AutomaticCandidates.Count();
        var isRefilled = false;
        for (; missing > 0 && TryFindNewOffer(out var offerId, out var context); missing--)
        {
            AddPending(offerId, context);
            isRefilled = true;
        }

        // One save covers all the offers added in the loop.
        if (isRefilled) FinishCreation();
    }

    private bool TryFindNewOffer([NotNullWhen(true)] out string? offerId, [NotNullWhen(true)] out OfferContextEnvelopeData? context)
    {
        offerId = null;
        context = null;
        var bestPriority = int.MinValue;
        foreach (var config in _config.Offers)
        {
            // Only a strictly higher priority replaces the find, so the earlier row wins a tie, as
            // in IsHigher. Testing this first spares the costlier checks below.
            if (config is not { active: true } || (offerId is not null && config.priority <= bestPriority)) continue;
            if (!MayComeByItself(config) || !_registrations.InstanceFactories.TryCreateContext(config, out var created)) continue;
            var envelope = _registrations.Contexts.Serialize(created);
            // Keeps an offer from being created twice in the same context, including one that the
            // refill loop has just added.
            if (FindSame(config.Id, envelope) is not null) continue;
            // The filters need an instance, so this one borrows the offer's id and is not added to
            // the state.
            var standIn = new OfferInstanceStateData(config.Id, config.Id, envelope, Now);
            if (!_eligibility.Passes(standIn, config, created, OfferShowMode.Automatic)) continue;
            (offerId, context, bestPriority) = (config.Id, envelope, config.priority);
        }

        return offerId is not null && context is not null;
    }

    /// <summary>
    /// Leaves trimming and saving to the caller, which can then do both once for several offers.
    /// </summary>
    private void MoveToCooldown(OfferInstanceStateData instance, long now)
    {
        State.Hot.Remove(instance);
        instance.ExpiredAtUtcTicks = now;
        State.Cooldown.Add(instance);
    }

    private void EndExpiredOffers()
    {
        var now = Now;
        // Offers whose row is inactive or whose lifecycle is not standard do not expire here.
        var ended = State.Hot.FindAll(instance => TryGetStandard(instance.OfferId, out var config) && GetHotEnd(instance, config) <= now);
        if (ended.Count == 0) return;
        // If A stands before B in Hot, B enters Cooldown first and A last; the events follow the
        // same order.
        ended.Reverse();
        foreach (var instance in ended) MoveToCooldown(instance, now);
        _limits.TrimCooldown(State);
        _saveService.RequestForceSave();

        // Raised last, since handlers may end or show other offers.
        foreach (var instance in ended) OfferCompleted?.Invoke(instance);
    }

    private void ScheduleNearestEvent()
    {
        CancelTimer();
        var now = Now;
        var nearest = long.MaxValue;
        foreach (var instance in State.Hot)
        {
            // An overdue offer counts as ending one tick from now, so the timer still wakes for it
            // almost at once.
            if (TryGetStandard(instance.OfferId, out var config)) nearest = Math.Min(nearest, Math.Max(now + 1, GetHotEnd(instance, config)));
        }

        foreach (var instance in State.Cooldown)
        {
            // Cooldowns that are already over are skipped, or they would wake the timer again and
            // again.
            if (_config.TryGetActive(instance.OfferId, out var config) && GetCooldownEnd(instance, config) is var end && end > now)
                nearest = Math.Min(nearest, end);
        }

        if (nearest == long.MaxValue) return;
        _timer = new CancellationTokenSource();
        // Ticks become seconds: 36,000,000,000 ticks at 10,000,000 a second make 3600.
        WakeUpAsync((double)(nearest - now) / TimeSpan.TicksPerSecond, _timer.Token).Forget(this);
    }

    private async Task WakeUpAsync(double seconds, CancellationToken cancellation)
    {
        // A cancelled wait ends without a check, since CancelTimer has withdrawn it.
        if (!await Frames.DelayReal(seconds, cancellation).Quietly()) CheckReadyOffers();
    }

    private void CancelTimer()
    {
        _timer?.Cancel();
        _timer = null;
    }
}
