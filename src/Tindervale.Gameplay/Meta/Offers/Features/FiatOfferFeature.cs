/*
 * Holds what the offers need at run time and connects them to the events they depend on. After
 * Initialize, changes in the shop, the interstitial ownership or the game speed make the
 * controller check its ready offers again. A shown interstitial is recorded in the save and
 * triggers the offer to remove them. The handlers rely on the controller stored by Initialize, and
 * Dispose ends the subscriptions for good.
 */
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Gameplay.Meta.Offers.Features;

/// <summary>
/// The game's own offers: what they grant, on what conditions they come, and which events they wait for. Their popups are
/// registered where the windows are.
/// </summary>
public sealed partial class FiatOfferFeature : IOfferRegistration, IDisposable
{
    /// <summary>The speed of battles once the double speed is granted.</summary>
    public const float PURCHASED_GAME_SPEED = TimeManager.PurchasedBattleTimeScale;

    /// <summary>
    /// Passed to the game speed storage when a product that removes interstitials also brings the
    /// temporary bonus.
    /// </summary>
    public static readonly TimeSpan NO_INTERSTITIALS_BONUS_GAME_SPEED_DURATION = TimeSpan.FromDays(5);

    private readonly ProjectSaveState _projectSaveState;
    private readonly UserMetaService _userMetaService;
    private readonly MetaShopService _metaShopService;
    private readonly SaveService _saveService;
    private readonly DateTimeService _dateTimeService;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly FullEnergyPackOfferService _fullEnergyPackOfferService;
    private readonly NoInterstitialsStorage _noInterstitialsStorage;
    private readonly GameSpeedStorage _gameSpeedStorage;

    /// <summary>
    /// Null until Initialize. The event handlers use it without a check because they are subscribed
    /// only after it is set.
    /// </summary>
    private OfferController? _controller;
    private bool _isDisposed;

    public FiatOfferFeature(
        ProjectSaveState projectSaveState,
        UserMetaService userMetaService,
        MetaShopService metaShopService,
        SaveService saveService,
        DateTimeService dateTimeService,
        RewardedAdsService rewardedAdsService,
        FullEnergyPackOfferService fullEnergyPackOfferService)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(userMetaService);
        ArgumentNullException.ThrowIfNull(metaShopService);
        ArgumentNullException.ThrowIfNull(saveService);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        ArgumentNullException.ThrowIfNull(fullEnergyPackOfferService);
        _projectSaveState = projectSaveState;
        _userMetaService = userMetaService;
        _metaShopService = metaShopService;
        _saveService = saveService;
        _dateTimeService = dateTimeService;
        _rewardedAdsService = rewardedAdsService;
        _fullEnergyPackOfferService = fullEnergyPackOfferService;
        // Both storages work on the same save state as this class and receive the forced save
        // request as a callback.
        _noInterstitialsStorage = new NoInterstitialsStorage(projectSaveState, saveService.RequestForceSave);
        _gameSpeedStorage = new GameSpeedStorage(projectSaveState, dateTimeService, saveService.RequestForceSave);
    }

    /// <summary>Call after <see cref="OfferController.Initialize"/>.</summary>
    public void Initialize(OfferController controller)
    {
        // A repeated call, or one after Dispose, does nothing, so no handler is subscribed twice.
        if (_controller is not null || _isDisposed) return;
        ArgumentNullException.ThrowIfNull(controller);
        // Must be set before the subscriptions and the direct call below, which already use it.
        _controller = controller;
        _metaShopService.StateChanged += controller.CheckReadyOffers;
        // This event and that of GameSpeedStorage are static, so they would keep this object
        // reachable until Dispose removes the handlers.
        NoInterstitialsStorage.StateChanged += HandleNoInterstitialsChanged;
        GameSpeedStorage.StateChanged += controller.CheckReadyOffers;
        _rewardedAdsService.InterstitialShown += HandleInterstitialShown;
        // Called once by hand, because a player who already owned this before the start causes no
        // event, yet obsolete offers must still end.
        HandleNoInterstitialsChanged();
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        // Without Initialize nothing was subscribed, so there is nothing to remove.
        if (_controller is null) return;
        // Removal works only with the same controller that was used to subscribe, which is why the
        // field is never replaced or cleared.
        _metaShopService.StateChanged -= _controller.CheckReadyOffers;
        NoInterstitialsStorage.StateChanged -= HandleNoInterstitialsChanged;
        GameSpeedStorage.StateChanged -= _controller.CheckReadyOffers;
        _rewardedAdsService.InterstitialShown -= HandleInterstitialShown;
    }

    /// <summary>Ends the offers that remove interstitials once the player owns that.</summary>
    private void HandleNoInterstitialsChanged()
    {
        if (_noInterstitialsStorage.IsNoInterstitialsPurchased)
        {
            // FindAll returns a new list, so completing an offer may change the list of hot offers
            // without disturbing the loop. After the reversal the last one found is completed
            // first.
            var obsolete = _controller!.State.Hot.FindAll(
                instance => instance.OfferId is FiatOfferIds.NO_INTERSTITIALS or FiatOfferIds.UNIQUE_OFFER);
            obsolete.Reverse();
            foreach (var instance in obsolete) _controller.CompleteOffer(instance);
        }

        // Runs in either case, since the change can also affect offers other than those ended
        // above.
        _controller!.CheckReadyOffers();
    }

    private void HandleInterstitialShown(string placement)
    {
        // The flag is saved only the first time. It is set before the trigger below because the
        // condition of the unique offer reads it.
        if (!_projectSaveState.HasSeenRealInterstitial)
        {
            _projectSaveState.HasSeenRealInterstitial = true;
            _saveService.RequestForceSave();
        }

        // Runs for each interstitial shown, not just the first, and whatever the placement.
        _controller!.TriggerOffer(FiatOfferIds.NO_INTERSTITIALS, new EmptyOfferContext());
    }
}
