using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>
/// Runs the offers of the table. An offer is pending until its popup first opens, then hot for some hours, then cools down
/// and may come again. All times are those of the game's calendar, so they go on while the game is closed.
/// </summary>
public sealed partial class OfferController : IDisposable
{
    private readonly OffersConfigSO _config;
    private readonly ProjectSaveState _projectSaveState;
    private readonly DateTimeService _dateTimeService;
    private readonly OfferRegistrationContext _registrations;
    private readonly RewardService _rewardService;
    private readonly SaveService _saveService;
    private readonly OfferEligibility _eligibility;
    private readonly OfferStateRepair _repair;
    private readonly OfferSaveLimits _limits;

    private bool _isDisposed;

    public OfferController(
        OffersConfigSO config,
        ProjectSaveState projectSaveState,
        DateTimeService dateTimeService,
        IOfferPlayerLevelProvider levelProvider,
        OfferRegistrationContext registrations,
        RewardService rewardService,
        SaveService saveService)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(levelProvider);
        ArgumentNullException.ThrowIfNull(registrations);
        ArgumentNullException.ThrowIfNull(rewardService);
        ArgumentNullException.ThrowIfNull(saveService);
        _config = config;
        _projectSaveState = projectSaveState;
        _dateTimeService = dateTimeService;
        _registrations = registrations;
        _rewardService = rewardService;
        _saveService = saveService;
        _eligibility = new OfferEligibility(registrations.Contexts, registrations.Filters, levelProvider);
        _repair = new OfferStateRepair(config, registrations.Contexts, _eligibility);
        _limits = new OfferSaveLimits(config, registrations.Contexts);
    }

    /// <summary>Raised with the best offer that could be shown now, while a hot slot is free.</summary>
    public event Action<OfferInstanceStateData>? OfferReady;

    public event Action<OfferInstanceStateData>? OfferShown;

    public event Action<OfferShownHistoryData>? OfferShownDetailed;

    /// <summary>Raised after the player took an offer and its rewards were granted.</summary>
    public event Action<OfferPurchasedHistoryData>? OfferPurchased;

    /// <summary>Raised after <see cref="OfferPurchased"/>, with everything that was granted.</summary>
    public event Action<OfferPurchaseProcessedData>? OfferPurchaseProcessed;

    /// <summary>Raised when an offer has ended and entered its cooldown.</summary>
    public event Action<OfferInstanceStateData>? OfferCompleted;

    public event Action? OfferStateCleared;

    public IReadOnlyList<OfferInstanceStateData> Pending => State.Pending;

    public IReadOnlyList<OfferInstanceStateData> Hot => State.Hot;

    public IReadOnlyList<OfferInstanceStateData> Cooldown => State.Cooldown;

    public OfferSaveStateData State => _projectSaveState.Offers;

    public bool IsInitialized { get => field && !_isDisposed; private set; }

    private long Now => _dateTimeService.UtcNow.Ticks;

    /// <summary>To be called once the save is loaded and all features have registered their offers.</summary>
    public void Initialize()
    {
        ObjectDisposedException.ThrowIf(_isDisposed, this);
        if (IsInitialized) return;
        _registrations.Freeze();
        _dateTimeService.OffsetChanged += CheckReadyOffers;
        IsInitialized = true;
        if (_repair.Run(State, Now) | _limits.TrimAll(State)) _saveService.RequestForceSave();
        CheckReadyOffers();
    }

    /// <summary>Finds or creates the offer with that context. Returns false if it is new and has no active row.</summary>
    public bool EnsureOffer(string offerId, OfferContext context, [NotNullWhen(true)] out OfferInstanceStateData? instance) =>
        TryGetOfferInstance(offerId, context, out instance) || TryCreateOffer(offerId, context, out instance);

    public bool TryGetOfferInstance(string offerId, OfferContext context, [NotNullWhen(true)] out OfferInstanceStateData? instance)
    {
        ThrowIfNotRunning();
        instance = FindSame(offerId, _registrations.Contexts.Serialize(context));
        return instance is not null;
    }

    /// <summary>Records that the event the offer waits for has happened.</summary>
    public bool TriggerOffer(string offerId, OfferContext context)
    {
        ThrowIfNotRunning();
        if (!_config.TryGetActive(offerId, out _) || !EnsureOffer(offerId, context, out var instance)) return false;
        instance.TriggeredAtUtcTicks = Now;
        _saveService.RequestForceSave();
        NotifyReadyOffer();
        ScheduleNearestEvent();
        return true;
    }

    /// <summary>Expires offers and looks for the next one. Call when something that filters depend on changes.</summary>
    public void CheckReadyOffers()
    {
        ThrowIfNotRunning();
        EndExpiredOffers();
        NotifyReadyOffer();
        ScheduleNearestEvent();
    }

    public bool CompleteOffer(OfferInstanceStateData instance)
    {
        ArgumentNullException.ThrowIfNull(instance);
        return CompleteOffer(instance.InstanceId);
    }

    /// <summary>Ends a running offer now; false if it does not run.</summary>
    public bool CompleteOffer(string instanceId)
    {
        ThrowIfNotRunning();
        if (State.Hot.Find(instance => instance.InstanceId == instanceId) is not { } ended) return false;
        MoveToCooldown(ended, Now);
        _limits.TrimCooldown(State);
        _saveService.RequestForceSave();
        OfferCompleted?.Invoke(ended);
        NotifyReadyOffer();
        ScheduleNearestEvent();
        return true;
    }

    /// <summary>For developers: forgets all offers and their histories.</summary>
    public void DebugClearSave()
    {
        ThrowIfNotRunning();
        CancelTimer();
        _openings.Clear();
        _eligibility.ForgetLogged();
        State.Clear();
        _saveService.RequestForceSave();
        OfferStateCleared?.Invoke();
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        CancelTimer();
        _openings.Clear();
        _dateTimeService.OffsetChanged -= CheckReadyOffers;
    }

    private OfferInstanceStateData? FindInstance(string instanceId)
    {
        return Find(State.Pending) ?? Find(State.Hot) ?? Find(State.Cooldown);

        OfferInstanceStateData? Find(List<OfferInstanceStateData> instances) => instances.Find(instance => instance.InstanceId == instanceId);
    }

    private OfferInstanceStateData? FindSame(string offerId, OfferContextEnvelopeData context)
    {
        return Find(State.Hot) ?? Find(State.Pending) ?? Find(State.Cooldown);

        OfferInstanceStateData? Find(List<OfferInstanceStateData> instances) =>
            instances.Find(instance => _eligibility.IsSame(instance, offerId, context));
    }

    private void ThrowIfNotRunning()
    {
        ObjectDisposedException.ThrowIf(_isDisposed, this);
        if (!IsInitialized) throw new InvalidOperationException("OfferController is not initialized.");
    }
}
