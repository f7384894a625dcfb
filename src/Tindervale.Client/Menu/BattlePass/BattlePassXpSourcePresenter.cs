/*
 * Closes the experience sources popup when its view raises CloseRequested; the binding names the
 * presenter for that view, and OnCreated makes the subscription.
 */
using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.BattlePass;

public sealed class BattlePassXpSourceBinding : WindowPresenterBinding<BattlePassXpSourceView, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(BattlePassXpSourcePresenter);
}

public sealed class BattlePassXpSourcePresenter : WindowPresenter<BattlePassXpSourceView, EmptyWindowArgs>
{
    protected override void OnCreated() => Window.CloseRequested += HandleCloseRequested;

    private void HandleCloseRequested() => Window.Close(WindowCloseReason.User);
}
