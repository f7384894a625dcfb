/*
 * Takes one payment request at a time from Show to its callback. The dialog leads to an ad, a
 * ticket or a refusal, and a ticket that cannot be spent leads to the ticket offer. Choosing a way
 * to pay sets IsPaying, which tells AskAsync that the closing dialog is not the answer. Answers to
 * a stored request go through Complete, which drops those after the first. ConfigureScreenService
 * has to come before Show, and Dispose answers an open request with false.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Run.Shop;

/// <summary>
/// Lets the player pay the shop with an ad or a ticket. A player without tickets is offered some and goes on with
/// one of them. Each request's callback runs exactly once, however the windows close.
/// </summary>
public sealed partial class BattleShopAdsTicketDialogController : IDisposable
{
    private const string ScreenName = "AdsTicketDialog";

    private readonly GameplayLoopHudView _hudView;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly AnalyticsService _analyticsService;
    private readonly PlayerMetaSaveData _playerMetaSaveData;
    private readonly OfferController _offerController;

    private ScreenService? _screenService;
    /// <summary>
    /// The request in progress, or null. Callbacks that arrive late are recognised by comparing
    /// their request with this field.
    /// </summary>
    private PendingRequest? _request;
    private AdsTicketDialogPopup? _dialog;
    private bool _isDisposed;

    public BattleShopAdsTicketDialogController(
        GameplayLoopHudView hudView, RewardedAdsService rewardedAdsService, AnalyticsService analyticsService,
        PlayerMetaSaveData playerMetaSaveData, OfferController offerController)
    {
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        ArgumentNullException.ThrowIfNull(analyticsService);
        ArgumentNullException.ThrowIfNull(playerMetaSaveData);
        ArgumentNullException.ThrowIfNull(offerController);
        _hudView = hudView;
        _rewardedAdsService = rewardedAdsService;
        _analyticsService = analyticsService;
        _playerMetaSaveData = playerMetaSaveData;
        _offerController = offerController;
        _offerController.OfferPurchaseProcessed += HandleOfferPurchaseProcessed;
    }

    /// <summary>
    /// Read from the wallet at each use, so a value taken before a purchase can be compared with
    /// one taken after it.
    /// </summary>
    private int TicketCount => _playerMetaSaveData.Wallet.GetCurrency(GameConstants.CurrencyIds.AdSkipTicket);

    public void ConfigureScreenService(ScreenService screenService)
    {
        ArgumentNullException.ThrowIfNull(screenService);
        _screenService = screenService;
    }

    /// <param name="onClosed">Called once with whether the player has paid.</param>
    public void Show(string? placement, Action<bool>? onClosed)
    {
        // Both cases answer false at once, but only an empty placement is logged; a call after
        // disposal is refused in silence.
        if (_isDisposed || string.IsNullOrWhiteSpace(placement))
        {
            if (!_isDisposed)
                Log.Error("BattleShopAdsTicketDialogController cannot show ads ticket dialog because placement is empty.");
            onClosed?.Invoke(false);
            return;
        }

        if (_screenService is not { } screens)
            throw new InvalidOperationException("BattleShopAdsTicketDialogController requires ScreenService before opening the dialog.");
        if (_request is not null)
        {
            // Between two windows of a payment the player can reach the shop for a moment.
            onClosed?.Invoke(false);
            return;
        }

        // Stored before the dialog opens, because Bind closes a dialog that finds no request.
        _request = new PendingRequest(placement, onClosed);
        AskAsync(screens, _request).Forget(this);
        _analyticsService.TrackRewardedOffer(placement);
    }

    public bool HasPendingRequest() => _request is not null;

    public void Dispose()
    {
        if (_isDisposed) return;
        // Set first, so that a callback that calls Show again during disposal gets false and not a
        // new request.
        _isDisposed = true;
        _offerController.OfferPurchaseProcessed -= HandleOfferPurchaseProcessed;
        _offer?.Close(WindowCloseReason.SceneUnloaded);
        _summary?.Close(WindowCloseReason.SceneUnloaded);
        _dialog?.Close(WindowCloseReason.SceneUnloaded);
        // Comes last, since closing the dialog may already have completed the request. In that
        // case nothing is left to answer.
        if (_request is { } request) Complete(request, isRewarded: false);
    }

    private async Task AskAsync(ScreenService screens, PendingRequest request)
    {
        try
        {
            var args = new AdsTicketDialogWindowArgs(request.Placement, isTicketButtonInteractable: true);
            request.Dialog = await screens.OpenForOwnerAsync<AdsTicketDialogPopup>(
                args, Bind, "BattleShopAdsTicketDialogController failed to open AdsTicketDialogPopup.");
            // A null handle means that the dialog did not open. The finally block then answers
            // false straight away, as it does after an exception.
            if (request.Dialog is not null) await request.Dialog.AwaitCloseAsync();
        }
        finally
        {
            // The answer comes from elsewhere if the player has chosen a way to pay.
            if (!request.IsPaying) Complete(request, isRewarded: false);
        }
    }

    private void Bind(AdsTicketDialogPopup dialog)
    {
        _dialog = dialog;
        // Removed before being added, so that a dialog instance bound a second time does not run
        // each handler twice.
        dialog.AdsRequested -= HandleAdsRequested;
        dialog.TicketRequested -= HandleTicketRequested;
        dialog.UserCloseRequested -= HandleUserCloseRequested;
        dialog.AdsRequested += HandleAdsRequested;
        dialog.TicketRequested += HandleTicketRequested;
        dialog.UserCloseRequested += HandleUserCloseRequested;
        // The request can end while the dialog is still opening, for instance through Dispose. A
        // dialog that arrives too late is closed at once.
        if (_request is null) dialog.Close(WindowCloseReason.SceneUnloaded);
    }

    private void HandleAdsRequested()
    {
        // A request that is already being paid takes no further choice, so a second tap cannot
        // start another ad or spend a ticket.
        if (_request is not { IsPaying: false } request) return;
        _analyticsService.TrackClick(ScreenName, "watch_rewarded");
        // Has to precede the ad: with IsPaying set, the closing dialog leaves the answer to the
        // ad's callback.
        LeaveDialog(request);
        _rewardedAdsService.ShowRewardedAdOnly(request.Placement, isRewarded => Complete(request, isRewarded));
    }

    private void HandleTicketRequested()
    {
        if (_request is not { IsPaying: false } request) return;
        _analyticsService.TrackClick(ScreenName, "use_ticket");
        // After a failed spend IsPaying stays false. The dialog remains usable behind the offer,
        // and closing it still answers false.
        if (!_rewardedAdsService.TrySpendAdSkipTicket(request.Placement))
        {
            OfferTickets(request);
            return;
        }

        _hudView.SetAdSkipTicketCount(TicketCount);
        LeaveDialog(request);
        Complete(request, isRewarded: true);
    }

    private void HandleUserCloseRequested()
    {
        _analyticsService.TrackClick(ScreenName, "no_thanks");
        _offer?.Close(WindowCloseReason.Redirect);
        _dialog?.Close(WindowCloseReason.User);
        // Answers without waiting for the dialog to finish closing; the later call from AskAsync
        // is then dropped by Complete. During a payment the answer is left to the payment.
        if (_request is { IsPaying: false } request) Complete(request, isRewarded: false);
    }

    /// <summary>Closes the windows while the request goes on.</summary>
    private void LeaveDialog(PendingRequest request)
    {
        // Set before the windows close, because AskAsync reads it once the dialog is gone.
        request.IsPaying = true;
        _offer?.Close(WindowCloseReason.Redirect);
        _dialog?.Close(WindowCloseReason.Redirect);
    }

    private void Complete(PendingRequest request, bool isRewarded)
    {
        // After a user close, for example, HandleUserCloseRequested completes the request and
        // AskAsync tries again with the same one. By then _request is null or a newer request, so
        // the second call ends here.
        if (_request != request) return;

        // Cleared first: the callback may start the next request at once.
        _request = null;
        request.OnClosed?.Invoke(isRewarded);
    }

    private sealed class PendingRequest(string placement, Action<bool>? onClosed)
    {
        public string Placement { get; } = placement;

        public Action<bool>? OnClosed { get; } = onClosed;

        /// <summary>The player has chosen how to pay, and the dialog is no longer needed.</summary>
        public bool IsPaying { get; set; }

        /// <summary>
        /// Null until the dialog has opened, and still null if opening failed.
        /// </summary>
        public WindowHandle? Dialog { get; set; }
    }
}
