/*
 * Connects the popup for a missing currency or item to the services behind it. On opening it hands
 * the view the args, the reward visuals and GetLevelToWin as a callback, and it keeps the source
 * key. When the view asks for the shop, the click is tracked and the kept key tells the redirect
 * service which currency to go to.
 */
using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.NotEnough;

public sealed class NotEnoughBinding : WindowPresenterBinding<NotEnoughView, NotEnoughWindowArgs>
{
    protected override Type PresenterType => typeof(NotEnoughPresenter);
}

public sealed class NotEnoughPresenter : WindowPresenter<NotEnoughView, NotEnoughWindowArgs>
{
    [Inject] private readonly RewardVisualService _rewardVisualService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;
    [Inject] private readonly MetaRedirectService _metaRedirectService = null!;
    [Inject] private readonly MenuPlaces _menuPlaces = null!;

    private string _sourceKey = "";
    private bool _redirectingToShop;

    protected override void OnCreated() => Window.ShopRequested += HandleShopRequested;

    protected override void OnOpening(NotEnoughWindowArgs? args)
    {
        _sourceKey = args?.SourceKey ?? "";
        Window.Render(_sourceKey, args?.RewardKind ?? RewardKind.Currency, args?.RewardId ?? "", _rewardVisualService, GetLevelToWin);
    }

    /// <summary>
    /// Only the dungeons and the mine are looked up by level here. The other sources give 0, which
    /// the row draws as open.
    /// </summary>
    private int GetLevelToWin(CurrencySourceType source) => source switch
    {
        CurrencySourceType.Dungeon => _menuPlaces.GetLevelToWin(MenuPlace.Dungeons),
        CurrencySourceType.Mine => _menuPlaces.GetLevelToWin(MenuPlace.Mine),
        _ => 0,
    };

    private void HandleShopRequested()
    {
        _analyticsService.TrackClick(Window.Id, "open_shop");
        RedirectToShopAsync().Forget(Window);
    }

    private async Task RedirectToShopAsync()
    {
        // A click during a running redirect is still tracked, but it starts no second one.
        if (_redirectingToShop) return;
        _redirectingToShop = true;
        try
        {
            await _metaRedirectService.GoToShopCurrencyAsync(_sourceKey);
        }
        finally
        {
            // Reset in finally, so that the shop button works again after a redirect that failed.
            _redirectingToShop = false;
        }
    }
}
