using Tindervale.Client.Core;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Progression.Mastery;
using Xunit;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Client.Tests.Balance;

/// <summary>A mastery that counts kills, hits or shots gets to its number in the simple buyer's runs.</summary>
public sealed class CountingMasteryTests
{
    /// <summary>The shop's luck may keep a fighter out of one run.</summary>
    private const int MostRuns = 5;

    private static readonly string[] s_starters = [WeaponIds.TheBoy, WeaponIds.Iceman, WeaponIds.GreenSnake, WeaponIds.Marine];

    /// <summary>Each card level with a level of the game at which a player has it.</summary>
    [Theory]
    [InlineData(5, 25)]
    [InlineData(10, 55)]
    [InlineData(15, 93)]
    public void Every_count_is_reached_in_a_usual_run(int cardLevel, int level)
    {
        List<WeaponMasteryEffectRow>? waiting = null;
        for (var seed = 1; seed <= MostRuns && waiting is not []; seed++)
        {
            using var player = Player.AtLevel(level);
            player.WaitForScene(SceneNames.Menu);
            var rows = player.Game.Resolve<WeaponMasteryDatabaseSO>().Effects;
            waiting ??= [.. rows.Where(row => row.unlockLevel == cardLevel && GoalOf(row) > 0)];
            GiveSquad(player, level, cardLevel, [.. s_starters, .. waiting.Select(row => row.weaponId!)]);
            EngineRandom.Seed(seed);
            player.EnterBattle();
            player.Host.WeaponRuntimeService!.OnMasteryCounterChanged += (weapon, change) => waiting.RemoveAll(
                row => row.weaponId == weapon.WeaponId && CounterOf(row, rows) == change.EffectId && change.CurrentValue >= GoalOf(row));
            new SimpleBuyer(player) { MindsTheRoad = true }.PlayUntil(() => waiting.Count == 0);
        }

        Assert.Empty(waiting!.Select(row => $"mastery.json, {row.weaponId} {row.effectId}: {GoalOf(row)} is never reached"));
    }

    /// <summary>0 for a row that counts nothing. The Marine's extra shots work from the first kill on.</summary>
    private static int GoalOf(WeaponMasteryEffectRow row) => row.effectType switch
    {
        WeaponMasteryEffectType.WalletThresholdAdjacentCritChance => 0,
        WeaponMasteryEffectType.KillChargeReloadAmmo => 1,
        _ => row.threshold > 0 ? row.threshold : row.chargeCap,
    };

    private static string? CounterOf(WeaponMasteryEffectRow row, IEnumerable<WeaponMasteryEffectRow> rows) =>
        row.effectType == WeaponMasteryEffectType.MaxChargeDamageBonus
            ? rows.First(other => other.weaponId == row.weaponId && other.effectType == WeaponMasteryEffectType.KillChargeReloadAmmo).effectId
            : row.effectId;

    /// <summary>With few other fighters in the shop, the buyer soon has those that are looked at.</summary>
    private static void GiveSquad(Player player, int level, int cardLevel, string[] weaponIds)
    {
        var income = new Income(player);
        income.EarnBefore(level);
        income.Spend();
        var collection = player.Game.Resolve<CollectionsDomainService>();
        foreach (var weapon in income.OwnedWeapons.ToList()) collection.RemoveWeaponState(weapon.weaponId);
        foreach (var weaponId in weaponIds)
        {
            collection.UnlockWeapon(weaponId);
            collection.TrySetWeaponLevel(weaponId, cardLevel);
        }
    }
}
