/*
 * Carries a payment on when the player has no ticket to spend. OfferTickets opens the ticket offer
 * over the dialog. Once a purchase in that offer has raised the ticket count,
 * PayWithNewTicketAsync closes both windows, shows the summary, spends one ticket and completes
 * the request. _offer holds the one open offer and _request the pending payment; work that resumes
 * after a wait compares against them before it acts.
 */
using System.Numerics;
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Run.Shop;

// Tickets for those who have none.
public sealed partial class BattleShopAdsTicketDialogController
{
    private TicketOffer? _offer;
    private RewardSummaryView? _summary;

    /// <summary>Opens the ticket offer over the dialog, which stays open.</summary>
    private void OfferTickets(PendingRequest request)
    {
        // If no offer can be shown, the request stays pending and the dialog open, so the player
        // can still choose an ad or close it.
        if (!_offerController.EnsureOffer(FiatOfferIds.ADS_TICKETS, new EmptyOfferContext(), out var offer))
            Log.Warning("BattleShopAdsTicketDialogController could not resolve a showable AdsTickets offer.");
        else if (!_offerController.ShowOffer(offer.InstanceId, OfferShowMode.Manual, popup => TryOpenOffer(popup, request)))
            Log.Warning("BattleShopAdsTicketDialogController could not open the ad ticket offer.");
    }

    private bool TryOpenOffer(OfferPopupRequest popup, PendingRequest request)
    {
        if (_offer is not null) return false;
        // The ticket count is noted before anything is bought, because the gain is later measured
        // against it.
        _offer = new TicketOffer(popup, request, TicketCount);
        ShowOfferAsync(_offer).Forget(this);
        return true;
    }

    private async Task ShowOfferAsync(TicketOffer offer)
    {
        try
        {
            offer.Handle = await _screenService!.OpenForOwnerAsync(
                GameConstants.WindowIds.AdsTicketOffer, new OfferWindowArgs(offer.Popup with { ShowMode = OfferShowMode.Gameplay }), offer.Bind,
                "BattleShopAdsTicketDialogController failed to open common AdsTicketOfferWindow.");
            if (offer.Handle is not null) await offer.Handle.AwaitCloseAsync();
        }
        finally
        {
            // The slot is freed even when opening fails; otherwise TryOpenOffer would refuse each
            // later offer.
            if (_offer == offer) _offer = null;
        }
    }

    private void HandleOfferPurchaseProcessed(OfferPurchaseProcessedData data)
    {
        // Only a purchase in this offer counts, and only while its request is still pending and
        // unpaid. A second report during the payment is ignored.
        if (_offer is not { } offer || data.Purchase.InstanceId != offer.Popup.Instance.InstanceId || _request != offer.Request
            || offer.Request.IsPaying) return;
        // With 0 tickets before and 5 now the gain is 5. Without a gain the request stays open.
        var gained = TicketCount - offer.TicketCountBefore;
        if (gained < 1) return;
        _hudView.SetAdSkipTicketCount(TicketCount);
        // If the purchase reports no rewards, the summary shows the measured gain as a ticket
        // reward.
        IReadOnlyList<Reward> rewards = data.Rewards.Count > 0
            ? [.. data.Rewards]
            : [new Reward(RewardKind.Currency, GameConstants.CurrencyIds.AdSkipTicket, gained)];
        // Must be set before the dialog closes, or AskAsync would take the closing for a refusal
        // and answer false.
        offer.Request.IsPaying = true;
        PayWithNewTicketAsync(offer, rewards).Forget(this);
    }

    /// <summary>Shows the summary of the new tickets, then spends one of them.</summary>
    private async Task PayWithNewTicketAsync(TicketOffer offer, IReadOnlyList<Reward> rewards)
    {
        var request = offer.Request;
        Vector2? source = null;
        try
        {
            // Each window is closed and awaited in turn, so the summary opens only after both are
            // gone.
            offer.Close(WindowCloseReason.Redirect);
            if (offer.Handle is not null) await offer.Handle.AwaitCloseAsync();
            _dialog?.Close(WindowCloseReason.Redirect);
            if (request.Dialog is not null) await request.Dialog.AwaitCloseAsync();
            // Dispose may have completed the request during the waits. Then no summary opens and
            // no ticket is spent.
            if (_request == request) source = await ShowSummaryAsync(rewards);
        }
        finally
        {
            // The tickets are the player's, whatever became of the windows.
            if (_request == request) PayWithNewTicket(request, rewards, source);
        }
    }

    private void PayWithNewTicket(PendingRequest request, IReadOnlyList<Reward> rewards, Vector2? source)
    {
        // Only ticket rewards fly, and negative amounts count as zero: amounts of 3 and -1 give 3.
        var tickets = rewards.Where(static reward => reward is { Kind: RewardKind.Currency, Id: GameConstants.CurrencyIds.AdSkipTicket })
            .Sum(static reward => Math.Max(0, reward.Amount));
        if (tickets > 0 && source is { } place) _hudView.PlayAdsTicketRewardFlight(place, tickets);
        // The spend can be refused, so its result, and not the purchase, decides what the callback
        // is told.
        var isPaid = _rewardedAdsService.TrySpendAdSkipTicket(request.Placement);
        _hudView.SetAdSkipTicketCount(TicketCount);
        Complete(request, isPaid);
    }

    /// <summary>Shows the summary until it closes. Returns the screen position from which the tickets fly.</summary>
    private async Task<Vector2?> ShowSummaryAsync(IReadOnlyList<Reward> rewards)
    {
        try
        {
            var handle = await _screenService!.OpenForOwnerAsync<RewardSummaryView>(
                new RewardSummaryWindowArgs(rewards), summary => _summary = summary,
                "BattleShopAdsTicketDialogController failed to open common RewardSummaryView.");
            if (handle is null) return null;
            Vector2? source = null;
            // Taken while the summary is still open, because the area belongs to it. The var
            // pattern always matches and merely names the result, so that X and Y can be picked
            // from it.
            if (_summary!.TryGetRewardFlightSource(out var area) && Canvas.Of(area)?.Camera is { } camera)
                source = camera.ToScreen(new Vector3(area.ToWorld(area.Rect.Center), 0f)) is var place ? new Vector2(place.X, place.Y) : null;
            await handle.AwaitCloseAsync();
            return source;
        }
        finally
        {
            // Cleared so that Dispose does not close a summary that is already done.
            _summary = null;
        }
    }

    /// <summary>An open ticket offer and the request that it serves.</summary>
    private sealed class TicketOffer(OfferPopupRequest popup, PendingRequest request, int ticketCountBefore)
    {
        private BaseWindow? _window;
        private WindowCloseReason? _closeReason;

        public OfferPopupRequest Popup { get; } = popup;

        public PendingRequest Request { get; } = request;

        public int TicketCountBefore { get; } = ticketCountBefore;

        public WindowHandle? Handle { get; set; }

        public void Bind(BaseWindow window)
        {
            _window = window;
            // Close was called before the window existed, so the stored reason is applied now.
            if (_closeReason is { } reason) window.Close(reason);
        }

        /// <summary>Closes the window; one that is still opening closes as soon as it is open.</summary>
        public void Close(WindowCloseReason reason)
        {
            _closeReason = reason;
            _window?.Close(reason);
        }
    }
}
