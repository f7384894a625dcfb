/*
 * Checks how weapons place summoned helpers on free cells when a battle begins, one after another
 * or all at once, and which stats a popup shows for summoners and their helpers. The tests build a
 * backpack, derive the weapon roster from it and hand both to the summoning service, which keeps
 * its placements apart from the backpack.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat;

public sealed class BattleSummonTests
{
    /// <summary>
    /// Engineer asks for two coils. Queen's count of 0 means as many as fit, not none.
    /// </summary>
    private readonly WeaponDefinitionData[] _weapons = [Summoner("Engineer", 2), Summoner("Queen", 0), Define("ElectricCoil", 4)];

    [Fact]
    public void Summoners_take_turns_the_highest_tier_first()
    {
        var backpack = new BackpackService(Board(Place("Engineer"), Place("Engineer", 1, tier: 3, id: "old")));
        var service = new BattleSummonedWeaponService(_weapons, new CombatRandomService(1));
        service.BeginSummonSequence(Roster(backpack), backpack);
        var told = new List<string>();
        // The loop has no limit of its own and ends only when the service reports completion.
        for (var frame = 1; !service.IsSummonSequenceComplete; frame++)
        {
            if (service.TryCreateNextSummonedWeapon(0.125f, out var placement))
                told.Add($"{frame} {placement.item.instanceId} {placement.item.tier}");
        }

        // A coil appears every second frame of 0.125, so every 0.25 seconds. "old" has tier 3 and
        // begins, then the owners alternate, and each coil inherits the tier of its owner.
        Assert.Equal(
            [
                "2 old_Summoned_ElectricCoil_0 3", "4 engineer_Summoned_ElectricCoil_0 1", "6 old_Summoned_ElectricCoil_1 3",
                "8 engineer_Summoned_ElectricCoil_1 1",
            ],
            told);
        // Summoned weapons last for the battle only and must not enter the backpack, yet all four
        // need a cell of their own.
        Assert.Equal(2, backpack.Placements.Count);
        Assert.Equal(4, service.SummonedPlacements.Select(placement => placement.origin).Distinct().Count());
    }

    [Fact]
    public void One_without_a_number_fills_what_is_free()
    {
        var backpack = new BackpackService(Board(Place("Queen"), Place("Queen", 1, id: "other")));
        var service = new BattleSummonedWeaponService(_weapons, new CombatRandomService(1));
        // The two Queens share the free cells, so 33 is their joint number.
        Assert.Equal(33, service.SummonForBattle(Roster(backpack), backpack).Count);
        // Without summoners the sequence is complete at once, and a caller waiting for it does not
        // hang.
        service.BeginSummonSequence([], backpack);
        Assert.True(service.IsSummonSequenceComplete);
    }

    [Theory]
    [InlineData("Engineer", 2, WeaponStatType.BattleSummonTotalDamage, true, 8f)]
    [InlineData("Engineer", 2, WeaponStatType.BattleSummonCount, true, 2f)]
    [InlineData("Engineer", 9, WeaponStatType.BattleSummonTotalDamage, false, 0f)]
    [InlineData("ElectricCoil", 1, WeaponStatType.Damage, true, 4f)]
    [InlineData("ElectricCoil", 1, WeaponStatType.SpawnedWorldEffectDamage, true, 0f)]
    [InlineData("ElectricCoil", 1, WeaponStatType.SupportDamageBonus, false, 0f)]
    [InlineData("ElectricCoil", 1, WeaponStatType.BattleSummonCount, false, 0f)]
    public void Popups_show_what_applies_to_a_weapon(string weaponId, int tier, WeaponStatType stat, bool applies, float expected)
    {
        var database = new WeaponDatabaseData { weapons = _weapons };
        var weapon = database.FindWeaponDefinition(weaponId);
        Assert.Equal(
            applies,
            new WeaponPopupStatValueResolver().TryResolveBaseStatValue(
                database, weapon, weapon!.GetTierData(tier), stat, out var value));
        Assert.Equal(expected, value);
    }

    /// <summary>
    /// Damage and interval are 0, so a summoner does not attack by itself.
    /// </summary>
    private static WeaponDefinitionData Summoner(string weaponId, int count) => Define(
        weaponId, 0, 0f, weapon => weapon.battleSummon = new() { summonedWeaponId = "ElectricCoil", summonCount = count });

    private IReadOnlyList<WeaponRuntime> Roster(BackpackService backpack)
    {
        var roster = new WeaponRuntimeService(_weapons, null);
        roster.RebuildFromBackpackState(backpack.CreateSnapshot());
        return roster.Runtimes;
    }
}
