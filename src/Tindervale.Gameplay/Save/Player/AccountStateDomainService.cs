/*
 * Passes premium queries and grants on to one AccountStateData, which holds the state and the
 * rules; a null state is refused at construction.
 */
namespace Tindervale.Gameplay.Save.Player;

public sealed class AccountStateDomainService(AccountStateData accountState)
{
    private readonly AccountStateData _accountState = accountState ?? throw new ArgumentNullException(nameof(accountState));

    public bool IsPremiumActive(DateTime utcNow) => _accountState.IsPremiumActive(utcNow);

    public void GrantPremium(bool active, string? expiresAtUtc) => _accountState.GrantPremium(active, expiresAtUtc);
}
