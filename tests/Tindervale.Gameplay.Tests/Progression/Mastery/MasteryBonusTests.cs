/*
 * Checks the bonuses that mastery rows give to weapons on a board, by count, faction,
 * neighbourhood, charges, wallet and base health. A board is mostly written as a string: weapons
 * stand side by side in the order of the names, a digit after a name is the tier, and the indexer
 * of TestMastery returns the weapon at that place. Bonuses are ready once it is built; after a
 * provider or a firing state is changed, the roster has to be refreshed before they are read. Row
 * fills a mastery row, and rarer columns are added with a with expression.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Tests.Combat;
using Xunit;
using Type = Tindervale.Gameplay.Progression.Mastery.WeaponMasteryEffectType;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

public sealed class MasteryBonusTests
{
    [Theory]
    [InlineData("TheBoy Shaman Shaman Mine", 0.1f)]
    [InlineData("TheBoy TheBoy", 0f)]
    public void Other_kinds_of_weapons_are_counted_once(string board, float expected)
    {
        // Shaman and Mine are two other kinds, so 2 * 0.05 = 0.1. The second Shaman adds nothing,
        // and neither does another TheBoy.
        var weapon = new TestMastery(board, Row("TheBoy", Type.UniqueWeaponDamageBonus, damage: 0.05f))[0];
        Assert.Equal((expected, expected), (weapon.MasteryBonuses.damagePercent, weapon.MasteryBonuses.uniqueWeaponDamagePercent));
    }

    [Theory]
    [InlineData("Electrician", false)]
    [InlineData("Electrician Marine Electrician", true)]
    [InlineData("Electrician Electrician Electrician", false)]
    public void Some_rows_want_an_exact_number(string board, bool isActive)
    {
        // The three rows want exactly two Electricians, so a third one turns them off again. The
        // spaces around "stun" must not keep the status from being recognised.
        var bonuses = new TestMastery(
            board,
            Row("Electrician", Type.ExactWeaponCountAttackSpeedBonus, speed: 0.5f, count: 2),
            Row("Electrician", Type.ExactWeaponCountStatusOnHit, chance: 0.25f, duration: 1f, count: 2, key: " stun "),
            Row("Electrician", Type.ExactWeaponCountChainContinuation, chance: 0.5f, count: 2))[0].MasteryBonuses;
        Assert.Equal(
            isActive ? (0.5f, 0.25f, 1f, 0.5f) : default,
            (bonuses.attackSpeedPercent, bonuses.stunOnHitChance, bonuses.stunOnHitDurationSeconds, bonuses.chainContinuationChance));
    }

    [Fact]
    public void Factions_count_by_neighbours_tiers_and_absence()
    {
        var row = Row("Iceman", Type.TargetSlowDamageBonus, faction: WeaponMasteryFactionTag.Frost);
        Assert.True(new TestMastery("Iceman Marine", row)[0].MasteryBonuses.targetSlowDamageBonusEnabled);
        // The bonus depends on the lack of other Frost weapons: the owner does not stand in its
        // own way, but a second Iceman does.
        Assert.False(new TestMastery("Iceman Marine Iceman", row)[0].MasteryBonuses.targetSlowDamageBonusEnabled);

        var crit = Row("Android", Type.FactionTypeCritDamageBonus, faction: WeaponMasteryFactionTag.Electricity) with
        {
            critDamagePercent = 0.1f,
        };
        // The tiers of the other electric weapons are added up, 1 for the second Android and 4 for
        // the Electrician, so 5 * 0.1 = 0.5. The owner's own tier 3 is left out, and Marine is of
        // another faction.
        Assert.Equal(0.5f, new TestMastery("Android3 Android Marine Electrician4", crit)[0].MasteryBonuses.critDamagePercent);

        var speed = Row("Sniper", Type.AdjacentFactionAttackSpeedBonus, speed: 0.1f, faction: WeaponMasteryFactionTag.Strike);
        // Two Marines touch the Sniper, so 2 * 0.1; the last one stands a place too far.
        Assert.Equal(0.2f, new TestMastery("Marine Sniper Marine Marine", speed)[1].MasteryBonuses.adjacentFactionAttackSpeedPercent);

        var poison = Row("TheBoy", Type.AdjacentFactionStatusOnHit, charges: 5, faction: WeaponMasteryFactionTag.Poison);
        Assert.Equal(5, new TestMastery("Shaman TheBoy Chemist", poison)[1].MasteryBonuses.poisonChargesOnHit);
        // The Shaman is on the board but the Marine stands between them, and only direct
        // neighbours count.
        Assert.Equal(0, new TestMastery("Shaman Marine TheBoy", poison)[2].MasteryBonuses.poisonChargesOnHit);
    }

    [Fact]
    public void Charges_turn_into_damage_and_shots()
    {
        var hits = new TestMastery("Iceman", Row("Iceman", Type.HitChargeDamageBonus, damage: 0.1f, cap: 5, id: "hits"));
        // Seven hits are cut to the cap of 5, which gives 5 * 0.1 = 0.5.
        hits.SetCounter(0, "hits", 7);
        Assert.Equal(0.5f, hits[0].MasteryBonuses.damagePercent);

        var kills = new TestMastery(
            "Marine",
            Row("Marine", Type.KillChargeReloadAmmo, cap: 3, id: "a"), Row("Marine", Type.KillChargeReloadAmmo, cap: 3, id: "b"),
            Row("Marine", Type.MaxChargeDamageBonus, damage: 0.5f, cap: 3, id: "c"));
        kills.SetCounter(0, "a", 2);
        // Two kills load two extra shots, but neither kill counter is at its cap, so the damage
        // row still gives nothing.
        Assert.Equal((2, 0f), (kills[0].MasteryBonuses.reloadAmmoBonus, kills[0].MasteryBonuses.damagePercent));
        kills.SetCounter(0, "a", 9);
        kills.SetCounter(0, "b", 3);
        // Each row is capped by itself before they are added: 9 is cut to 3, and 3 more come from
        // the other row. With both full, the row for maximal charges adds its 0.5.
        Assert.Equal((6, 0.5f), (kills[0].MasteryBonuses.reloadAmmoBonus, kills[0].MasteryBonuses.damagePercent));
    }

    /// <summary>
    /// Health equal to the threshold is enough, half a point above it is not. Thresholds of 0 and
    /// 101 keep the row off even at zero health.
    /// </summary>
    [Theory]
    [InlineData(50f, 50, 0.3f)]
    [InlineData(50.5f, 50, 0f)]
    [InlineData(0f, 0, 0f)]
    [InlineData(0f, 101, 0f)]
    public void A_damaged_base_spurs_the_firefighter(float baseHp, int threshold, float expected)
    {
        var mastery = new TestMastery(
            "Firefighter",
            Row("Firefighter", Type.BaseHpThresholdAttackSpeedBonus, speed: 0.3f, threshold: threshold, id: "firefighter-10"));
        // The provider comes after the board was built, so the bonuses stay out of date until the
        // refresh.
        mastery.Context.SetBaseHpPercentProvider(() => baseHp);
        mastery.Roster.RefreshDerivedCombatState();
        Assert.Equal(expected, mastery[0].MasteryBonuses.attackSpeedPercent);
    }

    [Fact]
    public void Fields_gain_by_their_cells_beside_the_road()
    {
        var blizzard = TestWeapons.Define(
            "MrBlizzard", change: weapon => weapon.enemyFieldEffect.effectType = EnemyFieldEffectType.AreaDamage);
        var geometry = new MasteryFieldGeometryQueries();
        // One of the four cells lies on the road and the one at (9, 9) falls outside the 5 by 5
        // grid, which leaves 2.
        var weapon = TestWeapons.CreateRoster(
            [blizzard], TestWeapons.Place("MrBlizzard", 1, 1, cells: [new(0, 0), new(0, 1), new(0, 2), new(9, 9)])).Runtimes[0];
        // Without a level path nothing can be counted, so the answer is 0.
        Assert.Equal(0, geometry.CountNonRoadFieldCells(weapon));
        geometry.SetLevelPathConfig(new LevelPathConfigData { size = new GridSize(5, 5), path = [new(-1, 1), new(0, 1), new(1, 1)] });
        Assert.Equal(2, geometry.CountNonRoadFieldCells(weapon));
    }

    [Fact]
    public void Neighbours_pass_bonuses_on()
    {
        var mastery = new TestMastery(
            "Mine Marine Mine Shaman Marine Chemist",
            Row("Mine", Type.WalletThresholdAdjacentCritChance, threshold: 10, id: "moneybox-15") with { critChancePercent = 0.2f },
            Row("Shaman", Type.AdjacentStatusOnHit, chance: 0.1f, charges: 3),
            Row("Chemist", Type.AdjacentStatusOnHit, chance: 0.2f, charges: 1, key: "Corrosion"),
            Row("Marine", Type.AdjacentWhileFiringAttackSpeedBonus, speed: 0.1f));
        // The Marine stands between two Mines and gets 0.2 from each.
        Assert.Equal(0.4f, mastery[1].MasteryBonuses.critChancePercent);
        Assert.True(mastery[0].MasteryBonuses.cashierWalletThresholdAdjacentCritChanceActive);
        // The Marine at index 4 has Shaman on one side and Chemist on the other, and their chances
        // are kept apart: poison from the row without a key, corrosion from the one that names it.
        Assert.Equal(
            (0.1f, 3),
            (mastery[4].MasteryBonuses.adjacentPoisonChanceOnHit, mastery[4].MasteryBonuses.adjacentPoisonChargesOnHit));
        Assert.Equal(
            (0.2f, 1),
            (mastery[4].MasteryBonuses.adjacentCorrosionChanceOnHit, mastery[4].MasteryBonuses.adjacentCorrosionChargesOnHit));

        // A wallet of exactly 10 has reached the threshold, so the Mines stop helping: their bonus
        // holds only below it.
        mastery.Context.SetCurrentCurrencyProvider(() => 10);
        mastery[4].IsBurstSeriesActive = true;
        mastery.Roster.RefreshDerivedCombatState();
        Assert.Equal(0f, mastery[1].MasteryBonuses.critChancePercent);
        // Only the Marine at index 4 is firing, and both its neighbours gain. The bonus is in the
        // total speed as well as in a field of its own, so each is read once.
        Assert.Equal(
            (0.1f, 0.1f),
            (mastery[3].MasteryBonuses.attackSpeedPercent, mastery[5].MasteryBonuses.marineAdjacentWhileFiringAttackSpeedPercent));
    }

    [Fact]
    public void Summoned_weapons_gain_by_their_number_once()
    {
        var mastery = new TestMastery(
            "Sniper Marine Marine Sniper",
            Row("Sniper", Type.WeaponCountDamageBonus, damage: 0.2f) with { targetWeaponId = "Marine" },
            Row("Sniper", Type.AdjacentWeaponAttackSpeedBonus, speed: 0.5f) with { targetWeaponId = "marine" });
        // Two Marines give 2 * 0.2 = 0.4, and the second Sniper with the same row does not double
        // it. The speed comes from the one Sniper beside this Marine, and "marine" matches despite
        // its case.
        Assert.Equal((0.4f, 0.5f), (mastery[1].MasteryBonuses.weaponCountDamageBonusPercent, mastery[1].MasteryBonuses.attackSpeedPercent));
    }

    /// <summary>
    /// The aura of 4 becomes 8 when the flag has a single neighbour and stays 4 with two. Of 14
    /// kills every full 5 count, so 2 * 0.01 = 0.02.
    /// </summary>
    [Theory]
    [InlineData("DamageFlag Marine", 8, 0.02f)]
    [InlineData("Marine DamageFlag Marine", 4, 0.02f)]
    public void Flags_help_a_single_neighbour_twice_and_grow_with_kills(string board, int aura, float damagePercent)
    {
        var mastery = new TestMastery(
            board, Row("DamageFlag", Type.SingleTargetBannerMultiplier, id: "a"),
            Row("DamageFlag", Type.AuraKillStackingBonus, damage: 0.01f, threshold: 5, id: "kills"));
        var flag = board.StartsWith('D') ? 0 : 1;
        mastery.SetCounter(flag, "kills", 14);
        // The flag is at index 0 or 1, so this picks a Marine beside it on either board.
        var neighbour = mastery[1 - flag];
        Assert.Equal(
            (aura, aura, damagePercent),
            (neighbour.AuraBonuses.bonusDamage, neighbour.AuraBonuses.damageFlagBonusDamage, neighbour.MasteryBonuses.damagePercent));
        Assert.Equal(aura == 8, mastery[flag].MasteryBonuses.singleTargetBannerMultiplierActive);
    }

    [Fact]
    public void Auras_do_not_pile_up_over_refreshes()
    {
        var mastery = new TestMastery("SpeedFlag Marine", Row("SpeedFlag", Type.AuraEffectPercentBonus, damage: 0.25f, id: "global-20"));
        // Building the board has already computed the aura once. This pass must start from a clean
        // state, or the bonus would grow beyond 0.25.
        mastery.Roster.RefreshDerivedCombatState();
        var aura = mastery[1].AuraBonuses;
        Assert.Equal((0.25f, 0.25f), (aura.bonusAttackSpeedPercent, aura.speedFlagBonusAttackSpeedPercent));
        Assert.EndsWith("|Mastery:SpeedFlag:global-20", aura.attackSpeedSourceDebugInfo);
    }

    [Fact]
    public void A_neighbour_that_touches_twice_counts_once()
    {
        // The Marine is placed one column to the right, so it borders the Sniper along several
        // edges without overlapping it. Counting edges instead of weapons would give more than
        // 0.1.
        var mastery = new TestMastery(
            [
                TestWeapons.Place("Sniper", id: "w0", cells: [new(0, 0), new(0, 1), new(1, 1)]),
                TestWeapons.Place("Marine", 1, id: "w1", cells: [new(0, 0), new(1, 0), new(1, 1)]),
            ],
            Row("Sniper", Type.AdjacentFactionAttackSpeedBonus, speed: 0.1f, faction: WeaponMasteryFactionTag.Strike));
        Assert.Equal(0.1f, mastery[0].MasteryBonuses.attackSpeedPercent);
    }

    private static WeaponMasteryEffectRow Row(
        string weaponId, Type type, float damage = 0f, float speed = 0f, float chance = 0f, float duration = 0f, int count = 0,
        int charges = 0, int cap = 0, int threshold = 0, WeaponMasteryFactionTag faction = WeaponMasteryFactionTag.None,
        string? key = null, string? id = null) => new()
    {
        weaponId = weaponId, effectType = type, effectId = id, damagePercent = damage, attackSpeedPercent = speed, chancePercent = chance,
        durationSeconds = duration, requiredCount = count, chargeAmount = charges, chargeCap = cap, threshold = threshold,
        requiredFaction = faction, presentationKey = key,
    };
}
