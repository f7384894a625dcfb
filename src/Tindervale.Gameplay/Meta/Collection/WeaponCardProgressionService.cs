/*
 * Evaluate combines a weapon's saved level and kills, the cost table and the player's balances
 * into one snapshot. The Try methods each take a fresh snapshot, check it, pay if there is a
 * price, and change the collection last, so a refused payment leaves kills and level as they were.
 * Kills arrive one by one through AddKillXp, or as the whole shortage through tickets or an ad. An
 * upgrade then uses them up and reports to the battle pass.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Collection;

/// <summary>
/// Levels up weapon cards. A level takes kills, for which tickets or an ad may stand in, and is paid in soft currency with
/// tokens or cards. Callers ask for the save.
/// </summary>
public sealed class WeaponCardProgressionService(
    CollectionsDomainService collectionsDomainService,
    WalletDomainService walletDomainService,
    RewardService rewardService,
    WeaponCardUpgradeCostConfigSO? costConfig = null,
    MetaPriceResolver? priceResolver = null,
    IBattlePassXpAwards? battlePassXpAwardService = null)
{
    private readonly CollectionsDomainService _collections =
        collectionsDomainService ?? throw new ArgumentNullException(nameof(collectionsDomainService));
    private readonly WalletDomainService _wallet = walletDomainService ?? throw new ArgumentNullException(nameof(walletDomainService));
    private readonly RewardService _rewardService = rewardService ?? throw new ArgumentNullException(nameof(rewardService));
    /// <summary>
    /// A config made here has no rows, so each level is priced by the fallback formula and the top
    /// level is 25.
    /// </summary>
    private readonly WeaponCardUpgradeCostConfigSO _costConfig = costConfig ?? new WeaponCardUpgradeCostConfigSO();
    private readonly MetaPriceResolver _priceResolver = priceResolver ?? new MetaPriceResolver(() => false);

    public int MaxWeaponLevel => _costConfig.MaxWeaponLevel;

    /// <summary>
    /// Negative kills count as 0 and a surplus gives no negative shortage: -3 of 10 lacks 10, and
    /// 12 of 10 lacks 0.
    /// </summary>
    public static int GetXpShortage(int currentXp, int requiredXp) => Math.Max(0, requiredXp - Math.Max(0, currentXp));

    public int GetRequiredXpForNextLevel(int currentLevel) => _costConfig.GetCostForCurrentLevel(currentLevel).RequiredKills;

    public int GetUpgradeCost(int currentLevel) => _costConfig.GetCostForCurrentLevel(currentLevel).SoftCost;

    public int GetSquadTokenCost(int currentLevel) => _costConfig.GetCostForCurrentLevel(currentLevel).SquadTokenCost;

    public int GetWeaponCardCost(int currentLevel) => _costConfig.GetCostForCurrentLevel(currentLevel).WeaponCardCost;

    public int GetMasteryUpgradeSoftCost(int currentLevel) => _costConfig.GetCostForCurrentLevel(currentLevel).MasterySoftCost;

    public int GetMasteryUpgradeWeaponCardCost(int currentLevel) => _costConfig.GetCostForCurrentLevel(currentLevel).MasteryCardCost;

    /// <summary>Whether an ad may cover the missing kills: up to a share of the required ones, and at least one.</summary>
    public bool CanUseAdToCoverShortage(int currentXp, int requiredXp)
    {
        var shortage = GetXpShortage(currentXp, requiredXp);
        // The product is taken as a long so that a large requirement cannot overflow. At 25
        // percent of 30 kills the share is 7.5, which rounds up to 8, so 8 missing kills pass and
        // 9 do not.
        var allowance = Numbers.CeilToInt((long)_costConfig.RewardedAdShortagePercent * requiredXp / 100f);
        return shortage > 0 && shortage <= Math.Max(1, allowance);
    }

    /// <param name="damageType">Selects the squad token currency. If unknown, a level that costs tokens cannot be bought.</param>
    public WeaponCardUpgradeEvaluation Evaluate(string? weaponId, WeaponDamageType damageType = WeaponDamageType.Unknown)
    {
        var state = _collections.GetWeaponState(weaponId);
        // A weapon without a state is priced as level 0 with no kills, so its card can show costs
        // while IsUnlocked stays false.
        var level = state?.Level ?? 0;
        var xp = state?.Xp ?? 0;
        var price = _costConfig.GetCostForCurrentLevel(level);
        var isBelowMax = level < MaxWeaponLevel;
        // At the highest level the requirement is 0, which makes the shortage 0 too and thereby
        // rules out both tickets and ads. The upgrade itself is stopped by IsMaxLevel.
        var requiredXp = isBelowMax ? price.RequiredKills : 0;
        var shortage = GetXpShortage(xp, requiredXp);
        var softCost = isBelowMax ? Resolve(price.SoftCost) : 0;
        var tokenCost = isBelowMax ? Resolve(price.SquadTokenCost) : 0;
        // The currency is looked up just when tokens are due. If the damage type has none, the id
        // stays empty while the cost is positive, and HasEnoughSquadToken then turns false.
        var tokenId = tokenCost > 0 ? WeaponCardUpgradeCostConfigSO.ResolveSquadTokenCurrencyId(damageType) : "";
        return new WeaponCardUpgradeEvaluation
        {
            IsUnlocked = state is { Unlocked: true },
            CurrentLevel = level,
            CurrentXp = xp,
            TotalXp = state?.TotalXp ?? 0,
            RequiredXp = requiredXp,
            UpgradeCost = softCost,
            SquadTokenCost = tokenCost,
            WeaponCardCost = isBelowMax ? Resolve(price.WeaponCardCost) : 0,
            MasteryUpgradeSoftCost = Resolve(price.MasterySoftCost),
            MasteryUpgradeWeaponCardCost = Resolve(price.MasteryCardCost),
            ShortageXp = shortage,
            TrainingTicketCost = Resolve(shortage),
            HasEnoughSoft = _wallet.GetCurrency(GameConstants.CurrencyIds.Soft) >= softCost,
            CanUseAdForUpgrade = CanUseAdToCoverShortage(xp, requiredXp),
            SquadTokenCurrencyId = tokenId,
            TrainingTicketCount = _wallet.GetCurrency(GameConstants.CurrencyIds.TrainingTicket),
            SquadTokenCount = _wallet.GetCurrency(tokenId),
            WeaponCardCount = _collections.GetWeaponCardCount(weaponId),
            MaxWeaponLevel = MaxWeaponLevel,
        };

        // Prices pass through here, required kills do not. The ticket price starts as one per
        // missing kill and may be altered by the resolver.
        int Resolve(int amount) => _priceResolver.ResolveAmount(amount, EconomyPriceScope.NonBattle);
    }

    public void AddKillXp(string? weaponId, int killCount) => _collections.AddWeaponXp(weaponId, killCount);

    /// <summary>Pays a ticket for every missing kill.</summary>
    public bool TryConvertTrainingTicketsToKills(string? weaponId, WeaponDamageType damageType)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return false;
        var evaluation = Evaluate(weaponId, damageType);
        if (!evaluation.CanUseTrainingTickets) return false;
        var cost = new Reward(RewardKind.Currency, evaluation.TrainingTicketCurrencyId, evaluation.TrainingTicketCost);
        // Payment comes before the credit; if it fails, no kills are added.
        if (!_rewardService.SpendNonBattleCosts([cost], RewardSource.WeaponTrainingTicketExchange).Succeeded) return false;
        // Credits the shortage and not the ticket cost, because the resolver may have made the two
        // differ. With 7 of 10 kills, 3 are added whatever the tickets came to.
        _collections.AddWeaponXp(weaponId, evaluation.ShortageXp);
        return true;
    }

    /// <summary>Adds the missing kills after an ad, which the caller has shown.</summary>
    public bool TryGrantRewardedAdKills(string? weaponId, WeaponDamageType damageType)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return false;
        var evaluation = Evaluate(weaponId, damageType);
        // The shortage is measured again at this point. If it has been filled in the meantime, or
        // is too large for an ad, nothing is granted.
        if (!evaluation.CanUseAdForUpgrade) return false;
        _collections.AddWeaponXp(weaponId, evaluation.ShortageXp);
        return true;
    }

    /// <summary>Pays for the next level and levels the weapon up; surplus kills carry over.</summary>
    public bool TryUpgrade(string? weaponId, WeaponDamageType damageType = WeaponDamageType.Unknown)
    {
        var evaluation = Evaluate(weaponId, damageType);
        if (!evaluation.CanUpgrade) return false;
        var costs = new List<Reward>();
        Add(RewardKind.Currency, evaluation.CurrencyId, evaluation.UpgradeCost);
        Add(RewardKind.Currency, evaluation.SquadTokenCurrencyId, evaluation.SquadTokenCost);
        Add(RewardKind.WeaponCard, weaponId, evaluation.WeaponCardCost);
        // All costs go into a single call, so one result covers the whole price, and failure
        // returns before experience or level is touched.
        if (!_rewardService.SpendNonBattleCosts(costs, RewardSource.WeaponUpgrade).Succeeded) return false;
        // Takes off the kills this level used: 13 kills against a requirement of 10 leave 3. Both
        // new values come from the snapshot taken before paying, so the order of these two calls
        // does not alter them.
        _collections.TrySetWeaponXp(weaponId, evaluation.CurrentXp - evaluation.RequiredXp);
        _collections.TrySetWeaponLevel(weaponId, evaluation.CurrentLevel + 1);
        // Awarded last, so an upgrade that was refused or not paid for earns no pass experience.
        battlePassXpAwardService?.Award(BattlePassXpSource.PawnPromotion);
        return true;

        void Add(RewardKind kind, string? id, int amount)
        {
            // Parts that cost nothing are left out, which also keeps an empty token id from
            // becoming a reward when no tokens are due.
            if (amount > 0) costs.Add(new Reward(kind, id, amount));
        }
    }
}
