/*
 * Connects the double-speed offer window to the offer flow. On creation it hands the window its
 * take and close callbacks, rendering opens the popup inside the window, and a close for any
 * reason hides it. Declining is tracked as a click before the window closes.
 */
using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.Offers;

public sealed class X2GameSpeedOfferPresenter : OfferPresenter<X2GameSpeedOfferWindow>
{
    protected override string TakeElement => "purchase";

    protected override void OnCreated()
    {
        base.OnCreated();
        Window.Initialize(TakeFirst, HandleCloseRequested);
    }

    protected override void OnClosed(WindowCloseReason reason) => Window.HidePopup();

    protected override void Render() => Window.ShowFiatOnly();

    private void HandleCloseRequested()
    {
        TrackClick("no_thanks");
        Window.Close(WindowCloseReason.User);
    }
}

public sealed class X2GameSpeedOfferPresenterBinding : WindowPresenterBinding<X2GameSpeedOfferWindow, OfferWindowArgs>
{
    protected override Type PresenterType => typeof(X2GameSpeedOfferPresenter);
}
