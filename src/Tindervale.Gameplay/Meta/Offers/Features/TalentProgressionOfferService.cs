/*
 * Ties the talent pack to the offer system. Register supplies its context type, activation
 * factory, filters and rewards, and Initialize then subscribes to purchases until Dispose. The
 * tier is read from the talent tree when the offer is activated and is then kept in its context,
 * which CanShow relies on while the offer is hot. After a purchase the handler completes the
 * running offer, or restarts the cooldown of one that has already ended.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Offers.Features;

/// <summary>Offers the talent pack whose tier fits the player's talent tree at the moment when its popup opens.</summary>
public sealed class TalentProgressionOfferService(
    ProjectSaveState save, PlayerMetaSaveData meta, DateTimeService time, SaveService saveService)
    : IOfferRegistration, IOfferInstanceFactory, IOfferRewardResolver, IDisposable
{
    private const string ContextType = "TalentProgression";

    /// <summary>
    /// Loaded on first use, so building and registering the service does not load the talent table.
    /// </summary>
    private readonly Lazy<TalentDatabaseData> _talents = new(TalentDatabaseData.LoadDefault);
    private OfferController? _controller;

    /// <summary>
    /// Worked out again on each read, so it follows the player's level until a tier is fixed in a
    /// context.
    /// </summary>
    private int UnlockedBlocks => _talents.Value.GetMaxUnlockedBlock(save.CurrentLevelIndex);

    public void Register(OfferRegistrationContext context)
    {
        // Contexts are compared by tier alone.
        context.Contexts.Register<TalentProgressionOfferContext>(
            ContextType, 1, new DelegateOfferContextComparer<TalentProgressionOfferContext>(static (a, b) => a.Tier == b.Tier), null);
        context.InstanceFactories.RegisterActivation(FiatOfferIds.TALENT_PROGRESSION, this);
        context.Filters.Register(TalentProgressionOfferRules.AVAILABLE_FILTER, [], (request, _) => CanShow(request));
        // The named filter above serves rows that mention it; this one binds the check to the
        // offer's id, whatever the row's filter says.
        context.Filters.RegisterRequired(FiatOfferIds.TALENT_PROGRESSION, CanShow);
        context.Rewards.Register(FiatOfferIds.TALENT_PROGRESSION, this);
    }

    /// <summary>Call after <see cref="OfferController.Initialize"/>.</summary>
    public void Initialize(OfferController controller)
    {
        // A second call is ignored, so a purchase is not handled twice.
        if (_controller is not null) return;
        _controller = controller;
        controller.OfferPurchaseProcessed += HandlePurchaseProcessed;
    }

    public bool TryCreateContext(OfferConfigData config, [NotNullWhen(true)] out OfferContext? context)
    {
        // With 40 unlocked blocks the thresholds 9 and 33 are reached, which gives Early; below 9
        // there is no tier and so no context.
        context = TalentProgressionOfferRules.TryGetTier(UnlockedBlocks, out var tier) ? new TalentProgressionOfferContext { Tier = tier } : null;
        return context is not null;
    }

    /// <summary>
    /// The product index is the tier: index 2 gives rewards 0 and 3. A row of the wrong size
    /// throws.
    /// </summary>
    public IReadOnlyList<Reward> Resolve(OfferRewardRequest request) =>
        TalentProgressionOfferRules.GetRewards(request.Config, request.ProductIndex);

    /// <summary>Whether the pack may be shown. A running offer stays valid until its tier is bought, whatever the player earns.</summary>
    public bool CanShow(OfferFilterRequest request)
    {
        var offers = save.Offers;
        if (!offers.Hot.Contains(request.Instance))
        {
            return TalentProgressionOfferRules.CanActivate(
                offers, request.Instance, request.Config, UnlockedBlocks,
                meta.Wallet.GetCurrency(TalentProgressionOfferRules.MEDAL_CURRENCY), time.UtcNow);
        }

        // IsDefined rejects a stored tier outside 0 to 4, for which there is no reward.
        return TalentProgressionOfferRules.IsConfigured(request.Config)
            && request.Context is TalentProgressionOfferContext { Tier: var tier }
            && Enum.IsDefined(tier)
            && !TalentProgressionOfferRules.WasPurchased(offers, (int)tier);
    }

    public void Dispose()
    {
        if (_controller is not null) _controller.OfferPurchaseProcessed -= HandlePurchaseProcessed;
    }

    private void HandlePurchaseProcessed(OfferPurchaseProcessedData data)
    {
        var purchase = data.Purchase;
        // The controller is set before the handler is subscribed, so it is not null here.
        if (purchase.OfferId != FiatOfferIds.TALENT_PROGRESSION || _controller!.CompleteOffer(purchase.InstanceId)) return;

        // It ended while it was being bought: its cooldown still starts at the purchase.
        if (save.Offers.Cooldown.Find(instance => instance.InstanceId == purchase.InstanceId) is not { } resting) return;
        // With a 24-hour cooldown, an offer that ended at 10:00 and was bought at 10:05 rests
        // until 10:05 the next day.
        resting.ExpiredAtUtcTicks = time.UtcNow.Ticks;
        saveService.RequestForceSave();
        _controller.CheckReadyOffers();
    }
}
