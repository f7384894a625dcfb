/*
 * Drives the popup that offers the remaining extra pass track to a player who owns the other one.
 * Opening stores the offered track and renders its rewards, and a press on buy is passed to the
 * purchase controller. CanShowOffer is the one rule behind both buying and closing: when the pass
 * service reports a change and the rule no longer holds, the open window closes.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.BattlePass;

public sealed class BattlePassShortOfferPresenterBinding : WindowPresenterBinding<BattlePassShortOfferView, BattlePassShortOfferWindowArgs>
{
    protected override Type PresenterType => typeof(BattlePassShortOfferPresenter);
}

public sealed class BattlePassShortOfferPresenter : WindowPresenter<BattlePassShortOfferView, BattlePassShortOfferWindowArgs>
{
    [Inject] private readonly BattlePassService _battlePassService = null!;
    [Inject] private readonly BattlePassPurchaseController _battlePassPurchaseController = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    private BattlePassTrack _track;

    /// <summary>Returns true if the player lacks this extra track and has the other one.</summary>
    public bool CanShowOffer(BattlePassTrack track) => track switch
    {
        BattlePassTrack.Elite => _battlePassService is { IsElitePurchased: false, IsPlusPurchased: true },
        BattlePassTrack.Plus => _battlePassService is { IsPlusPurchased: false, IsElitePurchased: true },
        _ => false,
    };

    protected override void OnCreated()
    {
        Window.BuyRequested += HandleBuyRequested;
        Window.NoThanksRequested += HandleNoThanksRequested;
        // The service is injected, not owned by the window, so OnDisposed has to undo this
        // subscription or the service would go on calling this presenter.
        _battlePassService.Changed += CloseWhenOver;
    }

    protected override void OnOpening(BattlePassShortOfferWindowArgs? args)
    {
        // Missing args fall back to Free, for which CanShowOffer is false, so the check in
        // OnOpened closes such a window.
        _track = args?.Track ?? BattlePassTrack.Free;
        Window.Render(_track == BattlePassTrack.Elite, _battlePassService.GetRewardsToOpen(_track), _rewardVisualService);
    }

    /// <summary>
    /// CloseWhenOver does nothing until IsOpen is true, so a change that came during opening is
    /// caught here.
    /// </summary>
    protected override void OnOpened() => CloseWhenOver();

    protected override void OnDisposed() => _battlePassService.Changed -= CloseWhenOver;

    private void CloseWhenOver()
    {
        if (IsOpen && !CanShowOffer(_track)) Window.Close(WindowCloseReason.User);
    }

    private void HandleBuyRequested()
    {
        // Checked again at the press, so that a track bought in the meantime is not requested
        // twice.
        if (CanShowOffer(_track)) _battlePassPurchaseController.TakeTrack(_track);
    }

    private void HandleNoThanksRequested() => _analyticsService.TrackClick(Window.Id, "no_thanks");
}
