/*
 * Readies the player's save for the upgrade tutorial: PrepareBeforeStart unlocks one fixed weapon,
 * raises its experience to what the next level asks for, and tops up currencies and weapon cards.
 * The Ensure methods measure the gap between a required amount and the present balance, and Grant
 * turns a positive gap into a reward. Order matters, because the weapon's state is read after the
 * unlock and its level decides the amounts that follow.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Tutorials;

/// <summary>
/// Sees to it that the tutorial about upgrades finds a weapon that can be upgraded, and the player what two upgrades of it
/// cost. It only fills up, so that preparing again gives nothing twice, and it takes neither level nor kills from a weapon that
/// the player has used by himself.
/// </summary>
public sealed class MetaTutorialGameStateSetupService
{
    private const string UpgradePawnTutorialId = "upgrade_pawn";
    private const string TutorialWeaponId = "TheBoy";

    private readonly CollectionsDomainService _collectionsDomainService;
    private readonly WalletDomainService _walletDomainService;
    private readonly WeaponCardProgressionService _progressionService;
    private readonly RewardService _rewardService;

    public MetaTutorialGameStateSetupService(
        CollectionsDomainService collectionsDomainService, WalletDomainService walletDomainService,
        WeaponCardProgressionService progressionService, RewardService rewardService)
    {
        ArgumentNullException.ThrowIfNull(collectionsDomainService);
        ArgumentNullException.ThrowIfNull(walletDomainService);
        ArgumentNullException.ThrowIfNull(progressionService);
        ArgumentNullException.ThrowIfNull(rewardService);
        _collectionsDomainService = collectionsDomainService;
        _walletDomainService = walletDomainService;
        _progressionService = progressionService;
        _rewardService = rewardService;
    }

    public void PrepareBeforeStart(MetaTutorialDefinition? definition)
    {
        // Any other tutorial, or a null definition, leaves the save untouched. The id is compared
        // without regard to case.
        if (!string.Equals(definition?.TutorialId, UpgradePawnTutorialId, StringComparison.OrdinalIgnoreCase)) return;
        _collectionsDomainService.UnlockWeapon(TutorialWeaponId);
        // Read only after the unlock, so that a weapon unlocked just now is seen. If there is
        // still no state, level and experience count as 0.
        var weapon = _collectionsDomainService.GetWeaponState(TutorialWeaponId);
        var level = weapon?.Level ?? 0;
        var nextLevel = level + 1;
        var requiredXp = _progressionService.GetRequiredXpForNextLevel(level);
        // The larger value wins: with 10 required, a weapon at 4 goes up to 10 and one at 14 stays
        // at 14.
        _collectionsDomainService.TrySetWeaponXp(TutorialWeaponId, Math.Max(requiredXp, weapon?.Xp ?? 0));
        // The costs of this level and the next are added before the comparison, since both draw on
        // one balance: 100 and 150 make a target of 250.
        EnsureCurrency(
            GameConstants.CurrencyIds.Soft, _progressionService.GetUpgradeCost(level) + _progressionService.GetUpgradeCost(nextLevel));
        // The experience above covers the present level only; the tickets match what the level
        // after it requires.
        EnsureCurrency(GameConstants.CurrencyIds.TrainingTicket, _progressionService.GetRequiredXpForNextLevel(nextLevel));
        EnsureUpgradeCurrencies(TutorialWeaponId, level, WeaponDamageType.Physical);
        EnsureUpgradeCurrencies(TutorialWeaponId, nextLevel, WeaponDamageType.Physical);
    }

    private void EnsureCurrency(string currencyId, int requiredAmount) =>
        Grant(RewardKind.Currency, currencyId, requiredAmount - _walletDomainService.GetCurrency(currencyId));

    private void EnsureUpgradeCurrencies(string weaponId, int currentLevel, WeaponDamageType damageType)
    {
        // A blank token id skips the tokens alone; the weapon cards are still topped up.
        var tokenId = WeaponCardUpgradeCostConfigSO.ResolveSquadTokenCurrencyId(damageType);
        if (!string.IsNullOrWhiteSpace(tokenId)) EnsureCurrency(tokenId, _progressionService.GetSquadTokenCost(currentLevel));
        EnsureWeaponCards(weaponId, _progressionService.GetWeaponCardCost(currentLevel));
    }

    private void EnsureWeaponCards(string weaponId, int requiredAmount) =>
        Grant(RewardKind.WeaponCard, weaponId, requiredAmount - _collectionsDomainService.GetWeaponCardCount(weaponId));

    /// <summary>
    /// Only a shortfall is paid out: 300 required and 120 owned gives 180, while 400 owned makes
    /// the gap -100 and gives nothing.
    /// </summary>
    private void Grant(RewardKind kind, string id, int missing)
    {
        if (missing > 0) _rewardService.Apply([new Reward(kind, id, missing)], RewardSource.MetaTutorial);
    }
}
