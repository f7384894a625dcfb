using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Balance;

/// <summary>What the levels have paid a player who has won each of them once, and what he buys for it.</summary>
internal sealed class Income(Player player)
{
    private readonly RewardService _rewards = player.Game.Resolve<RewardService>();
    private readonly CollectionsDomainService _collection = player.Game.Resolve<CollectionsDomainService>();
    private readonly WeaponDatabaseData _weapons = ReadWeapons(player);

    public IEnumerable<WeaponDefinitionData> OwnedWeapons =>
        _weapons.weapons.Where(weapon => !weapon.hideInCollection && _collection.IsWeaponUnlocked(weapon.weaponId));

    public double MeanCardLevel => OwnedWeapons.Average(weapon => _collection.GetWeaponState(weapon.weaponId)!.Level);

    /// <summary>Gives him the rewards of all levels before this one, new weapons too.</summary>
    public void EarnBefore(int levelNumber)
    {
        var results = player.Game.Resolve<LevelRewardsAndHpConfigSO>();
        var waves = player.Game.Resolve<WaveRewardsDatabaseSO>();
        var levels = player.Game.Resolve<LevelDatabaseSO>().Levels;
        for (var number = 1; number < levelNumber; number++)
        {
            results.TryGetConfig(number, out var result);
            _rewards.Apply(LevelResultRewards.Build(result!, 1f, isWin: true), RewardSource.LevelResult);
            foreach (var row in waves.GetRewardsForLevel(number)) _rewards.Apply(RewardsOf(row), RewardSource.LevelResult);
            var owned = OwnedWeapons.ToList();
            foreach (var weapon in owned) _collection.AddWeaponXp(weapon.weaponId, CountMonsters(levels[number - 1]) / owned.Count);
        }
    }

    /// <summary>Buys talents, and then always the next level of the weakest weapon.</summary>
    public void Spend()
    {
        var talents = player.Game.Resolve<TalentPurchaseService>();
        var table = TalentDatabaseData.LoadDefault();
        foreach (var track in table.nodes.Select(node => node.trackId).Distinct())
        {
            while (talents.TryPurchaseNext(table, track).IsSuccess)
            {
            }
        }

        var cards = player.Game.Resolve<WeaponCardProgressionService>();
        while (OwnedWeapons.OrderBy(weapon => _collection.GetWeaponState(weapon.weaponId)!.Level).Any(weapon =>
        {
            cards.TryConvertTrainingTicketsToKills(weapon.weaponId, weapon.GetResolvedDamageType());
            return cards.TryUpgrade(weapon.weaponId, weapon.GetResolvedDamageType());
        }))
        {
        }
    }

    /// <summary>All talents that are open and every card at its highest level, whatever that costs.</summary>
    public void BuyEverything()
    {
        const int Plenty = 1_000_000;
        foreach (var weapon in OwnedWeapons)
            _collection.TrySetWeaponLevel(weapon.weaponId, WeaponCardUpgradeCostConfigSO.DefaultMaxWeaponLevel);
        var wallet = player.Game.Resolve<WalletDomainService>();
        wallet.AddCurrency(GameConstants.CurrencyIds.Soft, Plenty, place: null);
        wallet.AddCurrency(GameConstants.CurrencyIds.TalentToken, Plenty, place: null);
        Spend();
    }

    private static WeaponDatabaseData ReadWeapons(Player player)
    {
        player.Game.Resolve<WeaponDatabaseSO>().TryGetDatabase(out var weapons, out _);
        return weapons;
    }

    public static IEnumerable<Reward> RewardsOf(WaveRewardConfigData row)
    {
        for (var i = 0; i < row.rewardType.Length; i++)
        {
            if (RewardNamespaceIdParser.TryParse(row.rewardType[i], row.rewardAmount[i], out var reward, out _)) yield return reward;
        }
    }

    private static int CountMonsters(LevelConfigData level) => level.data.Sum(row => row.Count_01);
}
