/*
 * Registers the conditions, rewards and purchase effects of the game's own offers, keyed by offer
 * or filter id. Register runs once through filters, grants and lifecycles, but the filter and
 * effect delegates it hands over run later and read the save state, shop and storages at that
 * time. Show limits and purchase checks are worked out from the saved offer history, while the
 * grant methods pass a purchase on to the shop or the storages and report the result.
 */
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Gameplay.Meta.Offers.Features;

// What the game's own offers register.
public sealed partial class FiatOfferFeature
{
    public const string GAME_DAY_FILTER_ID = "GameDay";
    public const string AUTO_SHOW_COUNT_FILTER_ID = "AutoShowCount";
    public const string GAMEPLAY_SHOW_COUNT_FILTER_ID = "GameplayShowCount";
    public const string SHOW_MODE_LEVEL_FILTER_ID = "ShowModeLevel";
    public const string PURCHASED_FILTER_ID = "Purchased";
    public const string TRIGGERED_FILTER_ID = "Triggered";
    public const string NO_INTERSTITIALS_NOT_PURCHASED_FILTER_ID = "NoInterstitialsNotPurchased";

    public void Register(OfferRegistrationContext context)
    {
        ArgumentNullException.ThrowIfNull(context);
        RegisterFilters(context);
        RegisterGrants(context);
        context.Lifecycles.Register(FiatOfferIds.FULL_ENERGY_PACK, OfferLifecycleMode.Manual);
        context.Lifecycles.Register(FiatOfferIds.ADS_TICKETS, OfferLifecycleMode.Manual);
    }

    /// <summary>How often the offer has opened by itself today.</summary>
    public int CountAutomaticShowsToday(string offerId) => CountShowsToday(offerId, OfferShowMode.Automatic);

    /// <summary>
    /// A filter returns true to let the offer pass. Its parameters arrive untyped, so the types
    /// listed at registration must match the casts in the delegate in number and order.
    /// </summary>
    private void RegisterFilters(OfferRegistrationContext context)
    {
        var filters = context.Filters;
        filters.Register(GAME_DAY_FILTER_ID, [typeof(int)], (_, days) => _userMetaService.Data.daysSinceFirstLaunch >= (int)days[0]);
        filters.Register(
            AUTO_SHOW_COUNT_FILTER_ID, [typeof(int)], (request, limit) => IsBelowDailyLimit(request, OfferShowMode.Automatic, (int)limit[0]));
        filters.Register(
            GAMEPLAY_SHOW_COUNT_FILTER_ID, [typeof(int)], (request, limit) => IsBelowDailyLimit(request, OfferShowMode.Gameplay, (int)limit[0]));
        // The three levels are indexed by the number of the show mode, so their order must follow
        // that enum. A negative level blocks its mode: with 5, -1 and 0, mode 0 needs a completed
        // level of at least 5, mode 1 never passes and mode 2 passes from level 0.
        filters.Register(
            SHOW_MODE_LEVEL_FILTER_ID, [typeof(int), typeof(int), typeof(int)],
            static (request, levels) => (int)levels[(int)request.ShowMode] is >= 0 and var level && request.CompletedLevel >= level);
        // Keeps the context registry for later calls, since comparing contexts needs it.
        filters.Register(PURCHASED_FILTER_ID, [], (request, _) => WasPurchased(request.Instance, context.Contexts));
        // Only automatic shows need an earlier trigger; the other modes pass without one.
        filters.Register(
            TRIGGERED_FILTER_ID, [], static (request, _) => request.ShowMode != OfferShowMode.Automatic || request.Instance.TriggeredAtUtcTicks > 0);
        filters.Register(NO_INTERSTITIALS_NOT_PURCHASED_FILTER_ID, [], (_, _) => !_noInterstitialsStorage.IsNoInterstitialsPurchased);

        // These conditions are tied to an offer id instead of a filter id and take no parameters.
        // They withhold what the player already owns, and the unique offer also waits until a real
        // interstitial has been seen.
        filters.RegisterRequired(FiatOfferIds.GENERAL_PASS, _ => !_metaShopService.IsGeneralPassOwned);
        filters.RegisterRequired(FiatOfferIds.NO_INTERSTITIALS, _ => !_noInterstitialsStorage.IsNoInterstitialsPurchased);
        filters.RegisterRequired(FiatOfferIds.X2_GAME_SPEED, _ => !_projectSaveState.IsGameSpeedPurchased);
        filters.RegisterRequired(
            FiatOfferIds.UNIQUE_OFFER, _ => _projectSaveState.HasSeenRealInterstitial && !_noInterstitialsStorage.IsNoInterstitialsPurchased);
    }

    private void RegisterGrants(OfferRegistrationContext context)
    {
        // These three grant an effect and no rewards.
        var noRewards = new EmptyOfferRewardResolver();
        context.Rewards.Register(FiatOfferIds.GENERAL_PASS, noRewards);
        context.Rewards.Register(FiatOfferIds.NO_INTERSTITIALS, noRewards);
        context.Rewards.Register(FiatOfferIds.X2_GAME_SPEED, noRewards);
        context.Rewards.Register(FiatOfferIds.ADS_TICKETS, new IndexedOfferRewardResolver());
        // The same service is registered again below as the purchase effect of this offer, so it
        // handles both sides of the pack.
        context.Rewards.Register(FiatOfferIds.FULL_ENERGY_PACK, _fullEnergyPackOfferService);

        // Shared by two offers, so a change to GrantNoInterstitials affects the unique offer as
        // well.
        var noInterstitials = new DelegateOfferPurchaseEffect(GrantNoInterstitials);
        context.PurchaseEffects.Register(FiatOfferIds.GENERAL_PASS, new DelegateOfferPurchaseEffect(_ => GrantGeneralPass()));
        context.PurchaseEffects.Register(FiatOfferIds.NO_INTERSTITIALS, noInterstitials);
        context.PurchaseEffects.Register(FiatOfferIds.X2_GAME_SPEED, new DelegateOfferPurchaseEffect(_ => GrantGameSpeed()));
        context.PurchaseEffects.Register(FiatOfferIds.FULL_ENERGY_PACK, _fullEnergyPackOfferService);
        context.PurchaseEffects.Register(FiatOfferIds.UNIQUE_OFFER, noInterstitials);
    }

    /// <summary>
    /// The limit concerns one mode, and requests in other modes pass. With a limit of 2 the offer
    /// passes after 0 or 1 shows today and fails after 2; a limit of 0 blocks the mode.
    /// </summary>
    private bool IsBelowDailyLimit(OfferFilterRequest request, OfferShowMode showMode, int limit) =>
        request.ShowMode != showMode || CountShowsToday(request.Config.Id, showMode) < limit;

    /// <summary>Counts the offer's shows in that mode on the current UTC day.</summary>
    private int CountShowsToday(string offerId, OfferShowMode showMode)
    {
        // Integer division turns ticks into a whole day number, so 23:59 and 00:01 UTC fall on
        // different days whatever the local time zone is.
        var today = _dateTimeService.UtcNow.Ticks / TimeSpan.TicksPerDay;
        // A show without a recorded time has 0 ticks and is not counted.
        return _projectSaveState.Offers.Shown.Count(shown =>
            shown.OfferId == offerId && shown.ShowMode == showMode && shown.ShownAtUtcTicks > 0 && shown.ShownAtUtcTicks / TimeSpan.TicksPerDay == today);
    }

    /// <summary>
    /// The context must match as well as the id, so the same offer bought in another context
    /// doesn't count. If the contexts can't be compared, the offer counts as not purchased.
    /// </summary>
    private bool WasPurchased(OfferInstanceStateData instance, OfferContextRegistry contexts) =>
        _projectSaveState.Offers.Purchased.Exists(purchased => purchased.OfferId == instance.OfferId
            && contexts.AreEqual(purchased.Context, instance.Context, out var areEqual, out _) && areEqual);

    private OfferPurchaseEffectResult GrantGeneralPass()
    {
        // The shop performs the grant and decides on the rewards; its failure is passed on as a
        // failed effect.
        var result = _metaShopService.HandleGeneralPassEntitlement();
        return result.Succeeded ? OfferPurchaseEffectResult.Success(result.Rewards) : OfferPurchaseEffectResult.Failure;
    }

    /// <summary>Turns interstitials off. Every product but the first also grants double speed for some days.</summary>
    private OfferPurchaseEffectResult GrantNoInterstitials(OfferRewardRequest request)
    {
        // Evaluated before the save below, so that it sees what the player owned before this
        // purchase. Product 0 never brings the bonus; product 1 does, unless interstitials were
        // already off or the game speed was already bought.
        var hasBonus = request.ProductIndex > 0 && !_noInterstitialsStorage.IsNoInterstitialsPurchased && !_projectSaveState.IsGameSpeedPurchased;
        _noInterstitialsStorage.SaveNoInterstitialsPurchased();
        if (hasBonus)
        {
            _gameSpeedStorage.SaveTemporaryBonus(NO_INTERSTITIALS_BONUS_GAME_SPEED_DURATION);
            _gameSpeedStorage.SaveSelectedTimeScale(PURCHASED_GAME_SPEED);
        }

        return OfferPurchaseEffectResult.Success();
    }

    private OfferPurchaseEffectResult GrantGameSpeed()
    {
        _gameSpeedStorage.SaveFiatPurchased(true);
        // Also selects the speed, so the player needn't switch to it after buying.
        _gameSpeedStorage.SaveSelectedTimeScale(PURCHASED_GAME_SPEED);
        return OfferPurchaseEffectResult.Success();
    }
}
