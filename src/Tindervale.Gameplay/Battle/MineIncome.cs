using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Battle;

/// <summary>The coins that the weapons in the backpack earn with each wave.</summary>
public static class MineIncome
{
    private static readonly WeaponUpgradeModifierApplier s_modifierApplier = new();

    /// <param name="weapons">The weapons in combat; if null, mastery adds nothing.</param>
    public static int Resolve(
        IReadOnlyList<BackpackPlacementData>? placements, WeaponDatabaseData? weaponDatabase, WeaponMasteryRunContext? mastery,
        IReadOnlyList<WeaponRuntime>? weapons)
    {
        if (placements is null || weaponDatabase is null) return 0;
        var coins = 0;
        foreach (var placement in placements)
        {
            if (placement?.item is not { } item || weaponDatabase.FindWeaponDefinition(item.itemId) is not { } weapon
                || weapon.GetTierData(item.tier) is not { } tier) continue;
            coins += Math.Max(0, s_modifierApplier.BuildTierData(weapon, tier, 0).stats.battlePhaseCoinReward);
        }

        return AddShare(coins, WeaponMasteryEconomyRewards.ResolveMineWaveRewardPercentBonus(mastery, weapons))
            + WeaponMasteryEconomyRewards.ResolveAdjacentIncomeBonus(mastery, weapons);
    }

    /// <param name="bonus">A fraction of the coins.</param>
    public static int AddShare(int coins, float bonus) => coins > 0 && bonus > 0f ? Numbers.RoundToInt((1f + bonus) * coins) : coins;
}
