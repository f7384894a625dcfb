/*
 * Checks when weapons become ready and how long their intervals are. Time passes only through
 * calls: Tick runs cooldowns and reloads, and TickStuns runs stuns, so a test that wants both
 * calls TickStuns first and then Tick with the same step. RestartCooldown stands for a shot fired,
 * and ResolveAttackInterval works out the interval from auras, perks, charges and limits. Most
 * steps are quarters and halves, which floats hold exactly, so they can be compared without a
 * tolerance.
 */
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat;

public sealed class WeaponTimerTests
{
    /// <summary>
    /// Three shots make a burst, and the reload after it takes 2 seconds; shots within a burst are
    /// an interval of 1 apart.
    /// </summary>
    private readonly WeaponDefinitionData _marine = Define(
        "Marine", change: weapon => weapon.attackPatternType = WeaponAttackPatternType.Burst,
        changeTiers: tier => (tier.shotsPerBurst, tier.burstCooldownDuration) = (3, 2f));

    [Fact]
    public void A_weapon_is_ready_when_its_time_has_come_and_stays_so()
    {
        var roster = CreateRoster(
            [Define("A"), Define("B", change: weapon => weapon.startsReady = true)],
            Place("A"), Place("B", 1), Place("B", 2, id: "stunned"));
        roster.ApplyStun(roster.Get("stunned"), 5f);
        // A step of zero is enough to show a weapon that starts ready, while the stunned one of
        // the same kind is held back.
        roster.Tick(0f);
        Assert.Equal(["b"], Ready(roster));
        roster.Tick(0.75f);
        // A has waited 1.25 seconds for an interval of 1, and the 0.25 beyond it is kept as
        // carryover. B stays ready until it is restarted, however much time passes.
        roster.Tick(0.5f);
        Assert.Equal(["a", "b"], Ready(roster));
        Assert.Equal(0.25f, roster.Get("a").PendingShotCarryoverSeconds);

        roster.RestartCooldown(roster.Get("a"));
        Assert.Equal(1f, roster.Get("a").TimeUntilNextAttack);
        roster.Tick(0.5f);
        Assert.Equal(["b"], Ready(roster));
    }

    [Fact]
    public void A_stun_holds_the_weapon_back_but_not_its_cooldown()
    {
        var roster = CreateRoster([Define("A")], Place("A"));
        var weapon = roster.Get("a");
        roster.ApplyStun(weapon, 0.75f);
        Assert.False(roster.TickStuns(0.5f));
        // The whole step comes off while the stun still runs, from 1 to 0.5.
        roster.Tick(0.5f);
        Assert.Equal(0.5f, weapon.TimeUntilNextAttack);

        // The stun ends 0.25 into this step, and TickStuns returns true for that. Tick then takes
        // off just the 0.25 beyond the end, from 0.5 to 0.25.
        Assert.True(roster.TickStuns(0.5f));
        roster.Tick(0.5f);
        Assert.Equal(0.25f, weapon.TimeUntilNextAttack);

        // A stun calls off a shot that is already scheduled, so the state goes back to Idle. A
        // stun of no length is refused.
        weapon.FireState = WeaponFireState.WaitingForScheduledShot;
        Assert.True(roster.ApplyStun(weapon, 1f));
        Assert.Equal(WeaponFireState.Idle, weapon.FireState);
        Assert.False(roster.ApplyStun(weapon, 0f));
    }

    [Fact]
    public void A_weapon_that_is_stunned_when_a_wave_begins_attacks_once_it_is_free()
    {
        var roster = CreateRoster([Define("A")], Place("A"));
        roster.ApplyStun(roster.Get("a"), 0.5f);
        // The reset falls in the middle of the stun. It must not leave the weapon waiting for
        // good: after the stun, another 1.5 seconds of ticks are enough for an interval of 1.
        roster.ResetWeaponCooldowns();
        roster.TickStuns(0.5f);
        roster.Tick(0.5f);
        Assert.Empty(Ready(roster));
        roster.Tick(1f);
        Assert.Equal(["a"], Ready(roster));
    }

    [Fact]
    public void The_last_shot_of_a_burst_starts_the_reload()
    {
        var roster = CreateRoster([_marine], Place("Marine"));
        var weapon = roster.Get("marine");
        // The two granted shots are not counted as part of the burst, so it takes five restarts
        // instead of three to reach the reload. No time passes between the restarts, so the waits
        // add up: 1 + 4 x 1 = 5.
        roster.GrantTemporaryBurstCriticalShots(weapon, 2);
        for (var shot = 0; shot < 4; shot++) roster.RestartCooldown(weapon);
        Assert.Equal((2, false, 5f), (weapon.BurstShotCount, weapon.IsInBurstCooldown, weapon.TimeUntilNextAttack));

        roster.RestartCooldown(weapon);
        Assert.Equal((0, true, 0f), (weapon.BurstShotCount, weapon.IsInBurstCooldown, weapon.TimeUntilNextAttack));
        Assert.True(weapon.IsBurstSeriesActive);
        // The series lasts until its final shot has been completed, although the reload has
        // already begun.
        roster.CompletePendingShot(weapon);
        Assert.False(weapon.IsBurstSeriesActive);

        roster.Tick(1.5f);
        Assert.Empty(Ready(roster));
        roster.Tick(0.75f);
        Assert.Equal(["marine"], Ready(roster));
        // In all 2.25 seconds have passed against a reload of 2, yet the carryover is a full 1 and
        // not the 0.25 beyond the reload.
        Assert.Equal(1f, weapon.PendingShotCarryoverSeconds);
    }

    /// <summary>
    /// Aura and perk are added before dividing: 1 / (1 + 0.25 + 0.25). The floor also holds against
    /// the Sniper override, so 0.2 becomes 0.5, but a floor of 9 cannot push the interval above its
    /// base of 1.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 0.25f, 0f, 0f, 1f / 1.5f)]
    [InlineData(0f, 0f, 0.5f, 0.2f, 0.5f)]
    [InlineData(0f, 0f, 9f, 0f, 1f)]
    [InlineData(0f, 0f, 0f, 0.2f, 0.2f)]
    public void Buffs_shorten_the_interval_down_to_its_floor(float aura, float perk, float floor, float sniperOverride, float expected)
    {
        var roster = CreateRoster(
            [
                Define("A", changeTiers: tier => tier.stats.minFinalAttackInterval = floor),
                DefineSupport("Flag", WeaponSupportEffectType.AttackSpeedAura, aura),
            ],
            Place("A"), Place("Flag", 1));
        roster.BindGlobalPerkCombatStatsProvider(() => new GlobalPerkCombatStats { attackIntervalReductionPercent = perk });
        if (sniperOverride > 0f) roster.GrantTemporarySniperAbilityShots(roster.Get("a"), 3, sniperOverride, 0.5f);
        Assert.Equal(expected, roster.ResolveAttackInterval(roster.Get("a")), 5);
    }

    [Fact]
    public void Opened_cells_give_at_most_double_speed()
    {
        var roster = CreateRoster([Define("A")], Place("A"));
        // Five cells at 0.3 would give 1.5 and an interval of 0.4; the share is held to 1, which
        // gives 1 / 2.
        roster.BindWeaponPerkCombatStatsProvider(
            _ => new WeaponPerkCombatStats { attackIntervalReductionPerOpenedBlockedCellBonus = 0.3f });
        roster.BindOpenedBlockedCellCountProvider(() => 5);
        roster.RefreshDerivedCombatState();
        Assert.Equal(0.5f, roster.ResolveAttackInterval(roster.Get("a")));
    }

    [Fact]
    public void A_weapon_that_feeds_on_electrified_enemies_keeps_its_progress()
    {
        var charges = 0;
        var roster = CreateRoster(
            [Define("A", changeTiers: tier => tier.stats.attackIntervalReductionPerElectrifiedCharge = 0.1f)], Place("A"));
        roster.BindAliveEnemyElectrifiedChargeCountProvider(() => charges);
        roster.Tick(0.6f);
        charges = 5;
        // No time passes here, but the new charges are picked up: 5 x 0.1 takes the interval from
        // 1 to 0.5. The weapon had 40 percent of its wait left and keeps that share, so 0.2
        // remain.
        roster.Tick(0f);
        Assert.Equal(0.5f, roster.Get("a").CurrentAttackInterval);
        Assert.Equal(0.2f, roster.Get("a").TimeUntilNextAttack, 5);
    }

    [Fact]
    public void An_interval_explains_itself()
    {
        var roster = CreateRoster(
            [
                Define("A", changeTiers: tier =>
                {
                    tier.stats.minFinalAttackInterval = 0.5f;
                    tier.stats.attackIntervalReductionPerElectrifiedCharge = 0.1f;
                }),
                DefineSupport("SpeedFlag", WeaponSupportEffectType.AttackSpeedAura, 0.25f),
            ],
            Place("A"), Place("SpeedFlag", 1, tier: 2, id: "W_3_1"));
        var weapon = roster.Get("a");
        roster.ResolveAttackInterval(weapon, 4);
        // No explanation is kept as long as no debug provider is bound.
        Assert.Null(weapon.AttackIntervalDebugInfo);

        roster.BindGlobalPerkCombatStatsProvider(() => new GlobalPerkCombatStats { attackIntervalReductionPercent = 0.75f });
        roster.BindWeaponPerkCombatStatsProvider(
            _ => new WeaponPerkCombatStats { attackIntervalReductionPerOpenedBlockedCellBonus = 0.25f });
        roster.BindOpenedBlockedCellCountProvider(() => 2);
        roster.BindGlobalAttackIntervalDebugProvider(() => "quick=0.75");
        roster.RefreshDerivedCombatState();
        // The shares 0.75, 0.25 and 0.5 add up to 1.5, so the interval is 1 / 2.5 = 0.4. The one
        // charge passed in is then subtracted, not divided, which gives 0.3, and the floor lifts
        // that to 0.5.
        roster.ResolveAttackInterval(weapon, 1);
        Assert.Equal(
            "final=0.5;base=1;quick=0.75(total=0.75);Aura:SpeedFlag-2(W_3_1)(total=0.25)"
            + ";WeaponSpecificAttackIntervalReductionPerOpenedBlockedCell=0.25x2=>0.5;afterStatic=0.4"
            + ";WeaponConfig.attackIntervalReductionPerElectrifiedCharge=0.1x1=>0.3;WeaponConfig.minFinalAttackInterval=0.5",
            weapon.AttackIntervalDebugInfo);
    }

    private static IEnumerable<string> Ready(WeaponRuntimeService roster) =>
        roster.GetReadyWeapons().Select(weapon => weapon.RuntimeId);
}
