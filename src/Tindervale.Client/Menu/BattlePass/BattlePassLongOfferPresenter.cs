/*
 * Runs the window that offers both extra tracks, for as long as the player owns neither. Opening
 * fills it with the rewards each purchase would bring, and opened and closing start and stop the
 * scrolling. A purchase goes to the purchase controller; the window closes when the pass service
 * reports a change that ends the offer, not in the click handler.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.BattlePass;

public sealed class BattlePassLongOfferPresenterBinding : WindowPresenterBinding<BattlePassLongOfferView, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(BattlePassLongOfferPresenter);
}

public sealed class BattlePassLongOfferPresenter : WindowPresenter<BattlePassLongOfferView, EmptyWindowArgs>
{
    [Inject] private readonly BattlePassService _battlePassService = null!;
    [Inject] private readonly BattlePassPurchaseController _battlePassPurchaseController = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    /// <summary>Returns true while the player has neither extra track.</summary>
    public bool CanShowOffer() => _battlePassService is { IsPlusPurchased: false, IsElitePurchased: false };

    protected override void OnCreated()
    {
        Window.TrackPurchaseRequested += HandleTrackPurchaseRequested;
        Window.NoThanksRequested += HandleNoThanksRequested;
        _battlePassService.Changed += CloseWhenOver;
    }

    /// <summary>
    /// The combined offer is the Plus list followed by the Elite list, with nothing merged: 3 and 4
    /// rewards give 7 entries.
    /// </summary>
    protected override void OnOpening(EmptyWindowArgs? args)
    {
        var plus = _battlePassService.GetRewardsToOpen(BattlePassTrack.Plus);
        var elite = _battlePassService.GetRewardsToOpen(BattlePassTrack.Elite);
        Window.Render(plus, elite, [.. plus, .. elite], _rewardVisualService);
    }

    /// <summary>
    /// The check is repeated here because CloseWhenOver ignores changes that arrive before the
    /// window counts as open.
    /// </summary>
    protected override void OnOpened()
    {
        Window.PlayAutoScroll();
        CloseWhenOver();
    }

    protected override void OnClosing() => Window.StopAutoScroll();

    /// <summary>
    /// The service's event would otherwise keep calling this presenter after it is disposed.
    /// </summary>
    protected override void OnDisposed() => _battlePassService.Changed -= CloseWhenOver;

    private void CloseWhenOver()
    {
        if (IsOpen && !CanShowOffer()) Window.Close(WindowCloseReason.User);
    }

    /// <summary>
    /// Does nothing once either track is owned. The offer has its own enum, so its values are
    /// mapped by name and must not be cast to BattlePassTrack.
    /// </summary>
    private void HandleTrackPurchaseRequested(BattlePassLongOfferTrack track)
    {
        if (!CanShowOffer()) return;
        if (track == BattlePassLongOfferTrack.PlusAndElite) _battlePassPurchaseController.TakePlusAndElite();
        else _battlePassPurchaseController.TakeTrack(track == BattlePassLongOfferTrack.Elite ? BattlePassTrack.Elite : BattlePassTrack.Plus);
    }

    /// <summary>
    /// Only records the click; the view closes itself after raising the event.
    /// </summary>
    private void HandleNoThanksRequested() => _analyticsService.TrackClick(Window.Id, "no_thanks");
}
