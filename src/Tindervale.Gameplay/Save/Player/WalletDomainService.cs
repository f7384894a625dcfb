using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>
/// Callback for every currency transaction: its id, the amount, the balance before, the place in the game, and whether the
/// player gained or paid.
/// </summary>
public delegate void CurrencyTransactionHandler(string currencyId, long amount, long totalBefore, string? place, bool isIncome);

/// <summary>
/// The only writer of the wallet during play: it publishes each change and reports it to analytics. Callers ask for the save.
/// </summary>
public sealed class WalletDomainService(
    WalletStateData wallet,
    MetaStateChangeNotifier metaStateChangeNotifier,
    CurrencyTransactionHandler? trackCurrencyTransaction = null)
{
    private readonly WalletStateData _wallet = wallet ?? throw new ArgumentNullException(nameof(wallet));
    private readonly MetaStateChangeNotifier _notifier =
        metaStateChangeNotifier ?? throw new ArgumentNullException(nameof(metaStateChangeNotifier));

    public int GetCurrency(string? id) => _wallet.GetCurrency(id);

    public void AddCurrency(string? id, int amount, string? place)
    {
        var totalBefore = _wallet.GetCurrency(id);
        _wallet.AddCurrency(id, amount);
        if (_wallet.GetCurrency(id) != totalBefore) Report(id!, amount, totalBefore, place, isIncome: true);
    }

    /// <summary>Returns false if the balance is too low, and for an amount of 0: callers must skip free costs.</summary>
    public bool TrySpendCurrency(string? id, int amount, string? place)
    {
        var totalBefore = _wallet.GetCurrency(id);
        if (!_wallet.TrySpendCurrency(id, amount)) return false;
        Report(id!, amount, totalBefore, place, isIncome: false);
        return true;
    }

    private void Report(string id, int amount, int totalBefore, string? place, bool isIncome)
    {
        _notifier.NotifyWalletChanged(id);
        try
        {
            trackCurrencyTransaction?.Invoke(id, amount, totalBefore, place, isIncome);
        }
        catch (Exception e)
        {
            // The player keeps the money even if analytics fails.
            Log.Warning("Currency transaction analytics failed: " + e.Message);
        }
    }
}
