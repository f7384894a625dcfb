/*
 * Checks the numbers that the roster derives for a weapon: damage, critical chance, lifetimes,
 * aura bonuses and deck power. Perks and talents come in through bound providers, and
 * RefreshDerivedCombatState works the stats out again from them and from the neighbours on the
 * board. Several tests refresh more than once on purpose, since a bonus applied to an already
 * raised value would grow with each pass. Test weapons deal 10 damage at an interval of 1 unless a
 * test sets something else.
 */
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Progression.Talents;
using Xunit;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat;

public sealed class WeaponStatsTests
{
    [Fact]
    public void Damage_is_rounded_after_each_step_and_flat_damage_comes_last()
    {
        // The critical chance adds up to 0.9 + 0.2 = 1.1 and is cut to 1. The aura's 3 is flat
        // damage, which no percentage may raise.
        var roster = CreateRoster(
            [Define("A", changeTiers: tier => tier.stats.critChance = 0.9f), DefineSupport("Flag", WeaponSupportEffectType.DamageAura, 3f)],
            Place("A"), Place("Flag", 1));
        // The two shares of 0.15 and 0.1 are added to 0.25 before they are applied, and 12.5 is
        // rounded to the even 12. Without the rounding in between, 13.75 would become 14 and the
        // total 17 instead of 16.
        roster.BindGlobalPerkCombatStatsProvider(() => new GlobalPerkCombatStats { weaponDamagePercentBonus = 0.15f });
        roster.BindTalentRuntimeStatsProvider(() => new TalentRuntimeStats { weaponDamagePercentBonus = 0.1f, critChanceBonus = 0.2f });
        roster.BindWeaponPerkCombatStatsProvider(_ => new WeaponPerkCombatStats { damagePercentBonus = 0.1f });
        roster.RefreshDerivedCombatState();
        roster.RefreshDerivedCombatState();

        // 10 > 12.5 > 12 > 13.2 > 13, and 3 on top.
        var stats = roster.Get("a").EffectiveStats;
        Assert.Equal((16, 1f), (stats.damage, stats.critChance));
    }

    [Fact]
    public void Talents_reach_fields_and_mines_but_perks_for_all_weapons_do_not()
    {
        var roster = CreateRoster(
            [Define("Mine", change: weapon => weapon.spawnedWorldEffect = new() { effectType = SpawnedWorldEffectType.Mine },
                changeTiers: tier =>
                {
                    tier.fieldEffectStats.damage = 10;
                    (tier.spawnedWorldEffectStats.damage, tier.spawnedWorldEffectStats.lifetime) = (20, 4f);
                })],
            Place("Mine"));
        // At 900 percent this bonus could not be overlooked if it leaked into a field or a mine.
        // The talent's 0.5 alone takes 10 to 15 and 20 to 30.
        roster.BindGlobalPerkCombatStatsProvider(() => new GlobalPerkCombatStats { weaponDamagePercentBonus = 9f });
        roster.BindTalentRuntimeStatsProvider(() => new TalentRuntimeStats { weaponDamagePercentBonus = 0.5f });
        // Both lifetime bonuses apply to a mine: 4 + 3 + 5 = 12, which the maximum cuts to 10.
        roster.BindWeaponPerkCombatStatsProvider(_ => new WeaponPerkCombatStats
        {
            mineLifetimeBonus = 3,
            spawnedWorldEffectLifetimeBonus = 5f,
            spawnedWorldEffectMaxLifetime = 10f,
        });
        roster.RefreshDerivedCombatState();
        roster.RefreshDerivedCombatState();
        var weapon = roster.Get("mine");
        Assert.Equal(
            (15, 30, 10f),
            (weapon.EnemyFieldEffectStats.damage, weapon.SpawnedWorldEffectStats.damage, weapon.SpawnedWorldEffectStats.lifetime));
    }

    [Fact]
    public void The_lifetime_perk_does_not_pile_up_on_an_ability()
    {
        var roster = CreateRoster(
            [Define("Tomahawk", change: weapon => weapon.activeAbility = new WeaponActiveAbilityData
            {
                kind = WeaponActiveAbilityKind.TomahawkThrownField,
                spawnedWorldEffectStats = new SpawnedWorldEffectStatsData { lifetime = 2f },
            })],
            Place("Tomahawk"));
        roster.BindWeaponPerkCombatStatsProvider(
            _ => new WeaponPerkCombatStats { spawnedWorldEffectLifetimeBonus = 1f, spawnedWorldEffectMaxLifetime = 10f });
        // The weapon stands at tier 1, so its ability has to be prepared before there are any
        // ability stats to look at.
        roster.TryPrepareMaxTierActiveAbilityRuntime(roster.Get("tomahawk"));
        // The bonus must start from the authored 2 seconds in each pass, giving 3. Added to the
        // previous result it would reach at least 5, still under the maximum of 10, so the cap
        // could not hide the error.
        for (var i = 0; i < 3; i++) roster.RefreshDerivedCombatState();
        Assert.Equal(3f, roster.Get("tomahawk").ActiveAbility.SpawnedWorldEffectStats.lifetime);
    }

    [Fact]
    public void A_summoned_weapon_shares_its_summoners_damage_perk_only()
    {
        var roster = CreateRoster([Define("Engineer"), Define("ElectricCoil")], Place("Engineer"));
        // Both damage perks reach the coil: its own 0.1 alone would give 11 and the Engineer's 0.2
        // alone 12, but the result is 13. The Engineer's critical chance stays with the Engineer.
        roster.BindWeaponPerkCombatStatsProvider(weaponId => weaponId == "Engineer"
            ? new WeaponPerkCombatStats { damagePercentBonus = 0.2f, critChanceBonus = 0.5f }
            : new WeaponPerkCombatStats { damagePercentBonus = 0.1f });
        var coil = Place("ElectricCoil", 1);
        // The link to the summoner is the runtime id, in lower case, and not the weapon id that
        // the perk provider is asked for.
        coil.item.summonerRuntimeId = "engineer";
        roster.TryAddTemporaryBattlePlacement(coil, out var runtime);
        Assert.Equal((13, 0f), (runtime!.EffectiveStats.damage, runtime.EffectiveStats.critChance));
    }

    /// <summary>
    /// Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. A flag's share is also counted
    /// in a separate total, and the weapon id is matched without regard to case. At 0.4 even a flag
    /// adds nothing.
    /// </summary>
    [Theory]
    [InlineData(2.5f, "Other", 2, 0)]
    [InlineData(3.5f, "Other", 4, 0)]
    [InlineData(0.4f, "DamageFlag", 0, 0)]
    [InlineData(3f, "damageflag", 3, 3)]
    public void A_damage_aura_is_rounded_and_flags_are_counted_apart(float value, string weaponId, int damage, int flagDamage)
    {
        var roster = CreateRoster(
            [Define("A"), DefineSupport(weaponId, WeaponSupportEffectType.DamageAura, value)], Place("A"), Place(weaponId, 1));
        var bonuses = roster.Get("a").AuraBonuses;
        Assert.Equal((damage, flagDamage), (bonuses.bonusDamage, bonuses.damageFlagBonusDamage));
    }

    [Fact]
    public void Each_support_serves_a_neighbour_once_and_only_attackers()
    {
        // "around" touches A at cell 1, 1 from three sides and still counts once. "beside" counts
        // as well, "far" is one cell too distant, and "alone" has no neighbour. Two auras of 0.125
        // make 0.25, so the interval is 1 / 1.25 = 0.8.
        var roster = CreateRoster(
            [Define("A"), DefineSupport("SpeedFlag", WeaponSupportEffectType.AttackSpeedAura, 0.125f)],
            Place("A", 1, 1),
            Place("SpeedFlag", 0, 0, id: "around", cells: [new(0, 0), new(1, 0), new(0, 1), new(0, 2), new(1, 2)]),
            Place("SpeedFlag", 2, 1, id: "beside"), Place("SpeedFlag", 3, 1, id: "far"), Place("A", 5, 5, id: "alone"));
        var bonuses = roster.Get("a").AuraBonuses;
        Assert.Equal((0.25f, 0.25f), (bonuses.bonusAttackSpeedPercent, bonuses.speedFlagBonusAttackSpeedPercent));
        // The label in brackets is made of W and the last four characters of the runtime id, so
        // "around" turns into Wound. The number after the name is the support's tier.
        Assert.Equal("Aura:SpeedFlag-1(Wound)|Aura:SpeedFlag-1(Wside)", bonuses.attackSpeedSourceDebugInfo);
        Assert.Equal(0.8f, roster.Get("a").EffectiveStats.attackInterval);
        // "beside" has another flag next to it at cell 3, 1, but a support takes no aura.
        Assert.Equal(
            0f, roster.Get("beside").AuraBonuses.bonusAttackSpeedPercent + roster.Get("alone").AuraBonuses.bonusAttackSpeedPercent);

        // A stunned support gives nothing, so after the refresh the 0.125 from "beside" is all
        // that is left.
        roster.ApplyStun(roster.Get("around"), 1f);
        roster.RefreshDerivedCombatState();
        Assert.Equal(0.125f, roster.Get("a").AuraBonuses.bonusAttackSpeedPercent);
    }

    [Fact]
    public void An_active_flag_or_gold_mine_reaches_every_attacker()
    {
        var roster = CreateRoster(
            [
                Define("A"), Ability(
                    DefineSupport("DamageFlag", WeaponSupportEffectType.DamageAura, 2f),
                    WeaponActiveAbilityKind.DamageFlagGlobalDamageAura),
                Ability(DefineSupport("Mine", WeaponSupportEffectType.DamageAura, 1f), WeaponActiveAbilityKind.MineGoldDamageAura),
            ],
            Place("A"), Place("DamageFlag", 1, tier: 4), Place("A", 4, id: "far"), Place("Mine", 6, 6, tier: 4));
        // The abilities are switched on by hand, so the refresh is needed before the bonuses show
        // them. "a" gets 2 as a neighbour, 2 from the active flag and 30 from the mine, 34 in all;
        // "far" gets 32 for lack of a neighbour. The mine's own aura of 1 touches no attacker.
        roster.Get("damageflag").ActiveAbility.State.IsActive = true;
        roster.Get("mine").ActiveAbility.State.IsActive = true;
        roster.Get("mine").TemporaryMineGlobalDamageBonus = 30;
        roster.RefreshDerivedCombatState();
        Assert.Equal((34, 32, 0), (Damage("a"), Damage("far"), Damage("damageflag")));

        int Damage(string id) => roster.Get(id).AuraBonuses.bonusDamage;

        static WeaponDefinitionData Ability(WeaponDefinitionData weapon, WeaponActiveAbilityKind kind)
        {
            weapon.activeAbility = new WeaponActiveAbilityData { kind = kind };
            return weapon;
        }
    }

    [Fact]
    public void Deck_power_counts_damage_a_second_and_summons_once()
    {
        // The Engineer has no damage and an interval of 0, which must add nothing and not lead to
        // a division by zero. Until its summons stand on the board, two coils of 5 damage a second
        // are counted for it.
        var engineer = Define(
            "Engineer", 0, 0f, weapon => weapon.battleSummon = new() { summonedWeaponId = "ElectricCoil", summonCount = 2 });
        var molotov = Define(
            "Molotov", 50, 2f, weapon => weapon.spawnedWorldEffect = new() { effectType = SpawnedWorldEffectType.Mine },
            tier => tier.spawnedWorldEffectStats.damage = 20);
        var roster = CreateRoster(
            [engineer, molotov, Define("ElectricCoil", 5)], Place("Engineer"), Place("Molotov", 1));
        var told = new List<DeckPowerChange>();
        roster.OnDeckPowerChanged += told.Add;
        Assert.Equal(13.5f, roster.CurrentDeckPower);

        // A refresh raises the event even when the power has not moved, hence the first entry with
        // a difference of 0.
        roster.RefreshDerivedCombatState();
        var coil = Place("ElectricCoil", 2);
        coil.item.summonerRuntimeId = "engineer";
        // The real coil takes the place of the two expected ones: 13.5 - 10 + 5 = 8.5. Counting
        // both would have raised the power instead.
        roster.TryAddTemporaryBattlePlacement(coil, out _);
        roster.RebuildFromBackpackState(null);
        Assert.Equal([new(13.5f, 0f), new(8.5f, -5f), new(0f, -8.5f)], told);
    }

    [Fact]
    public void A_bonus_is_told_when_it_comes_and_when_it_goes()
    {
        var roster = CreateRoster([Define("A"), DefineSupport("SpeedFlag", WeaponSupportEffectType.AttackSpeedAura, 0.5f)], Place("A"));
        var told = new List<SpeedFlagAuraAttackSpeedBonusChange>();
        roster.OnSpeedFlagAuraAttackSpeedBonusChanged += (_, change) => told.Add(change);
        // The last value of a change is true just for the first time the weapon gains the bonus;
        // coming back after a loss gives false. The refresh in between changes nothing and tells
        // nothing. The weapon itself stays on the board throughout.
        roster.RebuildFromBackpackState(Board(Place("A"), Place("SpeedFlag", 1)));
        roster.RefreshDerivedCombatState();
        roster.RebuildFromBackpackState(Board(Place("A"), Place("SpeedFlag", 3)));
        roster.RebuildFromBackpackState(Board(Place("A"), Place("SpeedFlag", 1)));
        Assert.Equal([new(0f, 0.5f, true), new(0.5f, 0f, false), new(0f, 0.5f, false)], told);
    }
}
