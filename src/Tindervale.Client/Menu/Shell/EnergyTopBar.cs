using R3;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Shell;

/// <summary>The player's energy, how much of it there may be, and when time brings more.</summary>
public sealed class EnergyTopBar : SceneComponentBase
{
    internal TextLabel _countText = null!;
    internal TextLabel _timeText = null!;

    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly PlayerMetaSaveData _save = null!;
    [Inject] private readonly TimedCurrencyGrantService _timedCurrencyGrantService = null!;

    private IDisposable? _metaStateChangedSubscription;

    protected override void OnStart()
    {
        // Whatever brings energy changes the wallet, time included.
        _metaStateChangedSubscription = _metaStateChangeNotifier.Changed.Subscribe(_ => Refresh());
        RefreshCount();
        Frames.Every(1, firstAtOnce: true, RefreshTime, DestroyToken);
    }

    protected override void OnDestroy() => _metaStateChangedSubscription?.Dispose();

    private void Refresh()
    {
        RefreshCount();
        RefreshTime();
    }

    private void RefreshCount()
    {
        var balance = _save.Wallet.GetCurrency(GameConstants.CurrencyIds.Energy);
        _countText.Text = _timedCurrencyGrantService.TryGetCurrencyCap(GameConstants.CurrencyIds.Energy, out var cap)
            ? FormattableString.Invariant($"{balance}/{cap}")
            : FormattableString.Invariant($"{balance}");
    }

    private void RefreshTime()
    {
        var isFull = _timedCurrencyGrantService.IsCurrencyAtCap(GameConstants.CurrencyIds.Energy);
        _timeText.Object.SetActive(!isFull);
        if (!isFull) _timeText.Text = TimeSpan.FromMilliseconds(_timedCurrencyGrantService.MillisecondsUntilNextGrant).ToColonTimeString();
    }
}
