using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Gameplay.Meta.Offers;

// Popups. An offer begins to run when its popup opens.
public sealed partial class OfferController
{
    /// <summary>The popups that are opening, at most one for each offer.</summary>
    private readonly List<PopupOpening> _openings = [];

    private bool IsAutoPopupDue => State.LastAutoPopupUtcTicks == 0 || _config.AutoPopupCooldownHours == 0f
        || Now >= OfferTimes.AddHours(State.LastAutoPopupUtcTicks, _config.AutoPopupCooldownHours);

    public bool CanShowOffer(string instanceId, OfferShowMode showMode)
    {
        ThrowIfNotRunning();
        EndExpiredOffers();
        return FindInstance(instanceId) is { } instance && TryBuildRequest(instance, showMode, isOnDemand: false, out _);
    }

    /// <summary>Whether an offer with that id runs and would open if the player asked for it.</summary>
    public bool CanShowRunningOffer(string offerId)
    {
        ThrowIfNotRunning();
        EndExpiredOffers();
        return State.Hot.Exists(instance => instance.OfferId == offerId && TryBuildRequest(instance, OfferShowMode.Manual, isOnDemand: false, out _));
    }

    /// <summary>Shows an offer through the caller's callback, which returns whether its window opened.</summary>
    public bool ShowOffer(string instanceId, OfferShowMode showMode, Func<OfferPopupRequest, bool> openPopup)
    {
        ThrowIfNotRunning();
        ArgumentNullException.ThrowIfNull(openPopup);
        EndExpiredOffers();
        if (FindInstance(instanceId) is not { } instance || IsOpening(instance)) return false;
        var opening = new PopupOpening(instance);
        _openings.Add(opening);
        try
        {
            // Players who ask for tickets in a battle get them, even during the offer's cooldown.
            var isOnDemand = showMode == OfferShowMode.Manual && instance.OfferId == FiatOfferIds.ADS_TICKETS;
            if (!TryBuildRequest(instance, showMode, isOnDemand, out var request) || !openPopup(request)) return false;
            FinishOpening(request);
            return true;
        }
        finally
        {
            _openings.Remove(opening);
        }
    }

    /// <summary>Shows an offer for which the player asked in the menu.</summary>
    public async Task<bool> ShowOfferAsync(string instanceId, IOfferMenuShell menuShell, CancellationToken cancellation = default)
    {
        ThrowIfNotRunning();
        EndExpiredOffers();
        return FindInstance(instanceId) is { } instance && await ShowInMenuAsync(instance, menuShell, OfferShowMode.Manual, cancellation);
    }

    /// <summary>Shows the best offer that is ready, if it is time for one.</summary>
    public async Task<bool> TryAutoShowOfferAsync(IOfferMenuShell menuShell, CancellationToken cancellation = default)
    {
        ThrowIfNotRunning();
        EndExpiredOffers();
        if (AvailableHotSlots == 0) return false;
        RefillPendingForFreeHotSlots();
        return IsAutoPopupDue
            && SelectReadyCandidate() is { } instance
            && await ShowInMenuAsync(instance, menuShell, OfferShowMode.Automatic, cancellation);
    }

    private async Task<bool> ShowInMenuAsync(
        OfferInstanceStateData instance, IOfferMenuShell menuShell, OfferShowMode showMode, CancellationToken cancellation)
    {
        ArgumentNullException.ThrowIfNull(menuShell);
        if (IsOpening(instance)) return false;
        var opening = new PopupOpening(instance);
        _openings.Add(opening);
        try
        {
            if (!TryBuildRequest(instance, showMode, isOnDemand: false, out var request)) return false;
            opening.TakesHotSlot = !request.IsAlreadyHot && IsStandard(request.Config);
            if (!await _registrations.Popups.Get(instance.OfferId).OpenAsync(menuShell, request, cancellation)) return false;
            if (!_isDisposed) FinishOpening(request);
            return true;
        }
        finally
        {
            _openings.Remove(opening);
        }
    }

    private bool IsOpening(OfferInstanceStateData instance) => _openings.Exists(opening => opening.Instance == instance);

    /// <summary>Builds the popup's request; returns false if the offer may not be shown now.</summary>
    /// <param name="isOnDemand">Skips the checks of filters, cooldown and free hot slots.</param>
    private bool TryBuildRequest(OfferInstanceStateData instance, OfferShowMode showMode, bool isOnDemand, out OfferPopupRequest request)
    {
        request = default;
        if (!_config.TryGetActive(instance.OfferId, out var config) || !_eligibility.TryResolveContext(instance, out var context)) return false;
        var isHot = State.Hot.Contains(instance);
        if (!isHot && !_registrations.InstanceFactories.TryCreateActivationContext(config, context, out context)) return false;
        if (!isOnDemand)
        {
            if (!isHot && !IsReadyForPopup(instance, config)) return false;
            if (!isHot && AvailableHotSlots == 0 && IsStandard(config)) return false;
            if (!_eligibility.Passes(instance, config, context, showMode)) return false;
        }

        request = new OfferPopupRequest(config, instance, context, isHot, showMode);
        return true;
    }

    private void FinishOpening(OfferPopupRequest request)
    {
        var instance = request.Instance;
        var now = Now;
        if (!request.IsAlreadyHot)
        {
            instance.SetActivationContext(_registrations.Contexts.Serialize(request.Context));
            State.Pending.Remove(instance);
            State.Cooldown.Remove(instance);
            instance.HotStartedAtUtcTicks = now;
            instance.ExpiredAtUtcTicks = 0;
            State.Hot.Add(instance);
        }

        instance.TriggeredAtUtcTicks = 0;
        var shown = new OfferShownHistoryData(instance.InstanceId, instance.OfferId, instance.Context, now, request.ShowMode);
        State.Shown.Add(shown);
        _limits.TrimShown(State);
        if (request.ShowMode == OfferShowMode.Automatic) State.LastAutoPopupUtcTicks = now;
        _saveService.RequestForceSave();
        OfferShown?.Invoke(instance);
        OfferShownDetailed?.Invoke(shown);
        ScheduleNearestEvent();
    }

    private sealed class PopupOpening(OfferInstanceStateData instance)
    {
        public OfferInstanceStateData Instance { get; } = instance;

        /// <summary>Reserves a hot slot until the popup has opened.</summary>
        public bool TakesHotSlot { get; set; }
    }
}
