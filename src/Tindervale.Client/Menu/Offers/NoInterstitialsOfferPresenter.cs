/*
 * Runs the offer that ends interstitials, in the menu as well as during a run. The show mode of
 * the request makes the difference: in a run the window gets its click-to-close background, and a
 * purchase can speed up the battle at once.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Offers;

namespace Tindervale.Client.Menu.Offers;

public sealed class NoInterstitialsOfferPresenter : OfferPresenter<NoInterstitialsOfferView>
{
    [Inject] private readonly TimeManager _timeManager = null!;

    protected override string TakeElement => "purchase";

    private bool IsInRun => Request.ShowMode == OfferShowMode.Gameplay;

    protected override void OnCreated()
    {
        base.OnCreated();
        Window.PurchaseRequested += HandlePurchaseRequested;
    }

    protected override void Render() => Window.SetGameplayBackgroundVisible(IsInRun);

    protected override void OnTaken(OfferPurchaseProcessedData taken)
    {
        // The speed bonus of the offer also applies to a battle that is running.
        if (IsInRun && _timeManager.HasTemporaryGameSpeedBonus) _timeManager.EnablePurchasedOrRewardedX2();
        base.OnTaken(taken);
    }

    /// <summary>
    /// Take works with an index, so the id from the window is looked up in the config. Without a
    /// config it gets -1.
    /// </summary>
    private void HandlePurchaseRequested(string productId) => Take(Request.Config?.IndexOfProduct(productId) ?? -1);
}

public sealed class NoInterstitialsOfferPresenterBinding : WindowPresenterBinding<NoInterstitialsOfferView, OfferWindowArgs>
{
    protected override Type PresenterType => typeof(NoInterstitialsOfferPresenter);
}
