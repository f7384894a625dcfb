/*
 * Sets up a game with an offer controller for the tests and lets them steer it. The usual order is
 * constructor, changes to Config, Registrations or State, then Start, then Show, Pass and
 * TakeTold. Automatic shows pass the stage as menu, and its own OpenAsync hands the request on to
 * OpenOfferAsync, where PopupOpens gives the answer. Restart swaps game, clock, registrations and
 * controller but keeps the host.
 */
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tests.Save;

namespace Tindervale.Gameplay.Tests.Meta.Offers;

/// <summary>
/// A started game with a table of offers, whose clocks and save are those of the host. It stands in for the menu and for all
/// popups, and records the offers' events.
/// </summary>
internal sealed class OfferStage : IOfferMenuShell, IOfferPopupHandler, IDisposable
{
    /// <summary>
    /// Holds one line for each event since the last TakeTold, in the order they were raised.
    /// </summary>
    private readonly List<string> _told = [];
    /// <summary>
    /// Set when a popup is asked for while PopupOpens is null; FinishPopup completes it.
    /// </summary>
    private TaskCompletionSource<bool>? _popup;

    public OfferStage(params OfferConfigData[] offers)
    {
        Config = new OffersConfigSO { offers = [.. offers] };
        Game = GameStart.Loaded();
        Time = new DateTimeService(Game.Project, () => { });
        var notifier = new MetaStateChangeNotifier();
        Rewards = new RewardService(
            Game.Player, new WalletDomainService(Game.Player.Wallet, notifier), notifier, GameStart.Weapons(), null, Game.Project);
        // Comes last because it reads the config, game, clock and rewards set above. The host is
        // there even earlier, as property initializers run before the constructor's body.
        Offers = CreateController();
    }

    public HeadlessHost Host { get; } = new(new EmptyGame());

    public GameStart Game { get; private set; }

    public DateTimeService Time { get; private set; }

    public RewardService Rewards { get; }

    public OffersConfigSO Config { get; }

    /// <summary>
    /// CreateController fills this before the constructor returns, hence the null!. Restart makes a
    /// new one, so whatever a test registered itself is gone afterwards, and Start puts back just
    /// the popups.
    /// </summary>
    public OfferRegistrationContext Registrations { get; private set; } = null!;

    public OfferController Offers { get; private set; }

    /// <summary>
    /// Read through Game at each use, so after Restart it shows the newly loaded state.
    /// </summary>
    public OfferSaveStateData State => Game.Project.Offers;

    /// <summary>Whether popups open; null leaves them pending.</summary>
    public bool? PopupOpens { get; set; } = true;

    /// <summary>
    /// Set when a request comes through the popup path. Show answers with its own callback and
    /// leaves this unchanged.
    /// </summary>
    public OfferPopupRequest LastRequest { get; private set; }

    public static OfferConfigData Offer(string id, int priority = 0, float hot = 24, float rest = 12, Action<OfferConfigData>? change = null)
    {
        var offer = new OfferConfigData
        {
            id = id,
            priority = priority,
            hotDurationHours = hot,
            coolDownDurationHours = rest,
            products = [new OfferProductData { productId = id.ToLowerInvariant() }],
        };
        // Runs last, so a test can override any of the values above; without it, "Pack" sells one
        // product, "pack".
        change?.Invoke(offer);
        return offer;
    }

    /// <summary>Starts the offers, all of which have popups.</summary>
    public OfferStage Start()
    {
        foreach (var offer in Config.Offers)
        {
            // A popup the test has registered beforehand is kept.
            if (!Registrations.Popups.Has(offer.Id)) Registrations.Popups.Register(offer.Id, this);
        }

        Offers.Initialize();
        return this;
    }

    /// <summary>Starts the game anew with what was saved.</summary>
    public OfferStage Restart()
    {
        // The old controller ends before the save is read again, so two never work at once.
        Offers.Dispose();
        Game = GameStart.Loaded();
        Time = new DateTimeService(Game.Project, () => { });
        Offers = CreateController();
        return Start();
    }

    /// <summary>Lets time pass while the game is in the foreground.</summary>
    public void Pass(double hours)
    {
        // Sleep moves the clock and Step lets the game notice it. There is one step however long
        // the time, so offers due at different moments within it are found together.
        Host.Sleep(hours * 3600);
        Host.Step();
    }

    public OfferInstanceStateData Ensure(string offerId) =>
        Offers.EnsureOffer(offerId, new EmptyOfferContext(), out var instance) ? instance : throw new InvalidOperationException(offerId);

    /// <summary>Opens the popup of an offer, which makes it run.</summary>
    public OfferInstanceStateData Show(string offerId, OfferShowMode mode = OfferShowMode.Manual)
    {
        var instance = Ensure(offerId);
        // The callback reports an open popup at once, so a refusal here comes from the
        // controller's own rules.
        if (!Offers.ShowOffer(instance.InstanceId, mode, _ => true)) throw new InvalidOperationException($"{offerId} cannot be shown.");
        return instance;
    }

    public bool ShowAutomatically() => Host.Await(Offers.TryAutoShowOfferAsync(this));

    public string[] TakeTold()
    {
        // Copied before clearing, so the caller's array is not emptied with the list.
        string[] told = [.. _told];
        _told.Clear();
        return told;
    }

    /// <summary>Ends the wait for a popup that was on its way.</summary>
    public void FinishPopup(bool isOpen) => _popup!.SetResult(isOpen);

    /// <summary>
    /// This is the popup's half of the pair; it leaves the answer to the menu, which in these tests
    /// is the stage again.
    /// </summary>
    public async Task<bool> OpenAsync(IOfferMenuShell menuShell, OfferPopupRequest request, CancellationToken cancellation) =>
        await menuShell.OpenOfferAsync(typeof(OfferStage), request, cancellation);

    public Task<bool> OpenOfferAsync(Type windowType, OfferPopupRequest request, CancellationToken cancellation)
    {
        LastRequest = request;
        // A set value answers at once, and null leaves a task that only FinishPopup ends.
        if (PopupOpens is { } isOpen) return Task.FromResult(isOpen);
        _popup = new TaskCompletionSource<bool>();
        return _popup.Task;
    }

    public void Dispose()
    {
        // The controller goes first, while the host it runs on is still there.
        Offers.Dispose();
        Host.Dispose();
    }

    private OfferController CreateController()
    {
        Registrations = new OfferRegistrationContext();
        var offers = new OfferController(
            Config, Game.Project, Time, new ProjectSaveOfferPlayerLevelProvider(Game.Project), Registrations, Rewards, Game.Saves);
        // Subscribing before Initialize catches what is announced during the start. Handlers run
        // in the order they were added, so the line is recorded before a test's own handler acts.
        offers.OfferReady += offer => _told.Add($"ready {offer.OfferId}");
        offers.OfferShown += offer => _told.Add($"shown {offer.OfferId}");
        offers.OfferPurchased += purchase => _told.Add($"taken {purchase.OfferId} {purchase.PurchaseCount}");
        offers.OfferPurchaseProcessed += data => _told.Add("granted " + string.Join(", ", data.Rewards.Select(reward => $"{reward.Id} {reward.Amount}")));
        offers.OfferCompleted += offer => _told.Add($"ended {offer.OfferId}");
        offers.OfferStateCleared += () => _told.Add("cleared");
        return offers;
    }
}
