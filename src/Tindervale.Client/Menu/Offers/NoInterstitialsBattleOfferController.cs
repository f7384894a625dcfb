using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Client.Menu.Offers;

/// <summary>
/// Offers the end of interstitials in the middle of a run, when the player has just seen one. The run goes on once the popup
/// has closed.
/// </summary>
public sealed class NoInterstitialsBattleOfferController : IDisposable
{
    public const string WindowId = "NoInterstitialsOffer";

    private readonly OfferController _offerController;
    private ScreenService? _screenService;

    /// <summary>Resumes the run when the popup closes; null while there is no popup.</summary>
    private Action? _continuation;

    /// <summary>Set when the popup was asked to close, perhaps before it was there.</summary>
    private WindowCloseReason? _closeReason;

    public NoInterstitialsBattleOfferController(OfferController offerController)
    {
        ArgumentNullException.ThrowIfNull(offerController);
        _offerController = offerController;
    }

    public void ConfigureScreenService(ScreenService screenService)
    {
        ArgumentNullException.ThrowIfNull(screenService);
        _screenService = screenService;
    }

    /// <summary>Opens the offer. Returns false if there is none; the caller then runs the continuation itself.</summary>
    public bool TryShow(Action continuation)
    {
        if (_screenService is not { } screens)
            throw new InvalidOperationException("NoInterstitialsBattleOfferController requires ScreenService before opening the offer.");
        return _offerController.EnsureOffer(FiatOfferIds.NO_INTERSTITIALS, new EmptyOfferContext(), out var offer)
            && _offerController.ShowOffer(offer.InstanceId, OfferShowMode.Gameplay, request => TryOpen(screens, request, continuation));
    }

    /// <param name="invokeContinuation">False when the run itself ends.</param>
    public void Close(bool invokeContinuation)
    {
        if (_continuation is null) return;
        _closeReason = invokeContinuation ? WindowCloseReason.User : WindowCloseReason.SceneUnloaded;
        CloseWindow();
    }

    public void Dispose() => Close(invokeContinuation: false);

    private bool TryOpen(ScreenService screens, OfferPopupRequest request, Action continuation)
    {
        if (_continuation is not null) return false;
        var opening = screens.OpenAsync(WindowId, new OfferWindowArgs(request));
        if (opening.IsFaulted || (opening.IsCompletedSuccessfully && opening.Result.IsCompleted))
        {
            var error = opening.Exception?.InnerException ?? opening.Result.Error;
            Log.Warning($"NoInterstitialsBattleOfferController failed to open its popup. {error?.Message}");
            return false;
        }

        _continuation = continuation;
        _closeReason = null;
        FollowAsync(opening).Forget(this);
        return true;
    }

    private async Task FollowAsync(Task<WindowHandle> opening)
    {
        var reason = WindowCloseReason.Error;
        try
        {
            var handle = await opening;
            if (_closeReason is not null) CloseWindow();
            reason = (await handle.AwaitCloseAsync()).Reason;
        }
        finally
        {
            // Whatever became of the popup, the run must not wait for ever.
            var continuation = _continuation;
            _continuation = null;
            if (reason != WindowCloseReason.SceneUnloaded && _closeReason != WindowCloseReason.SceneUnloaded) continuation?.Invoke();
        }
    }

    private void CloseWindow()
    {
        if (_screenService!.TryGetWindow(WindowId, out var window)) window.Close(_closeReason!.Value);
    }
}
