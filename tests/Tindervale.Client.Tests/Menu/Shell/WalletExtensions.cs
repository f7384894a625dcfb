using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Menu.Shell;

internal static class WalletExtensions
{
    /// <summary>Gives the player exactly this much, whatever the day has brought already.</summary>
    public static void SetCurrency(this WalletStateData wallet, string id, int amount)
    {
        wallet.TrySpendCurrency(id, wallet.GetCurrency(id));
        wallet.AddCurrency(id, amount);
    }
}
