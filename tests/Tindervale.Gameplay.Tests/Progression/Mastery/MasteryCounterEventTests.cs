/*
 * Checks how events of a battle move the counters behind mastery rows and what happens when a
 * counter is full. TestMasteryBattle joins a board, written as in the bonus tests, with a number
 * of enemies; the tests send hits, kills, shots and casts to its Events and read the counters back
 * by board index and effect id. Effects that run by time are driven by TickMasteryTimedEffects,
 * and their remaining time is a counter too, under the id with ":timer" added.
 */
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Progression.Mastery;
using Xunit;
using Type = Tindervale.Gameplay.Progression.Mastery.WeaponMasteryEffectType;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

public sealed class MasteryCounterEventTests
{
    /// <summary>
    /// Both boards charge alike; with a Tomahawk beside the Iceman the full charge still starts
    /// anew, but the slow and its event do not come.
    /// </summary>
    [Theory]
    [InlineData("Iceman Marine", 30)]
    [InlineData("Iceman Tomahawk", 0)]
    public void Full_hit_charges_start_anew_and_slow_the_road(string board, int expectedSlow)
    {
        var battle = new TestMasteryBattle(
            2, board, Row("Iceman", Type.HitChargeDamageBonus, "hits") with { chargeAmount = 2, chargeCap = 5, damagePercent = 0.1f },
            Row("Iceman", Type.ChargeResetFactionStatus, "slow") with
            {
                chargeAmount = 30, requiredFaction = WeaponMasteryFactionTag.Frost,
            });
        var told = new List<string>();
        battle.Mastery.Context.OnChargeResetFactionStatusApplied +=
            (weapon, effectId, charges) => told.Add($"{weapon.WeaponId} {effectId} {charges}");
        foreach (var (damage, type) in new[] { (9, "AoE"), (0, "Hit"), (9, "AoE|Primary"), (9, "Hit|Bounce") })
            battle.Events.HandleResolvedWeaponHit(battle.Mastery[0], battle.Enemies[0], damage, type);
        // Two of the four hits count, each for 2 charges, so the counter is 4 and the damage 4 *
        // 0.1 = 0.4.
        Assert.Equal((4, 0.4f), (battle.Mastery.Counter(0, "hits"), battle.Mastery[0].MasteryBonuses.damagePercent));
        battle.Events.HandleResolvedWeaponHit(battle.Mastery[0], battle.Enemies[0], 9, "Hit");
        // Two more charges would make 6 and pass the cap of 5, so the counter falls to 0 and its
        // damage bonus goes with it.
        Assert.Equal((0, 0f), (battle.Mastery.Counter(0, "hits"), battle.Mastery[0].MasteryBonuses.damagePercent));
        // Only the first enemy was hit, yet the slow reaches all of them.
        Assert.All(battle.Enemies, enemy => Assert.Equal(expectedSlow, enemy.SlowCharges));
        Assert.Equal(expectedSlow > 0 ? ["Iceman slow 30"] : [], told);
    }

    [Fact]
    public void Kills_charge_the_weapon_and_the_flags_beside_it()
    {
        var battle = new TestMasteryBattle(
            1, "SpeedFlag Marine DamageFlag TheBoy", Row("Marine", Type.KillChargeReloadAmmo, "kills") with { chargeCap = 30 },
            Row("SpeedFlag", Type.AuraKillStackingBonus, "speed") with { threshold = 1, attackSpeedPercent = 0.01f },
            Row("DamageFlag", Type.AuraKillStackingBonus, "damage") with { threshold = 1, damagePercent = 0.01f });
        battle.Events.HandleEnemyKilledByWeapon(battle.Mastery[1], battle.Enemies[0]);
        battle.Events.HandleEnemyKilledByWeapon(battle.Mastery[3], battle.Enemies[0]);
        // The Marine's kill counts for itself and for the flags on both sides. TheBoy touches only
        // the DamageFlag, which therefore has 2.
        Assert.Equal(
            (1, 1, 2),
            (battle.Mastery.Counter(1, "kills"), battle.Mastery.Counter(0, "speed"), battle.Mastery.Counter(2, "damage")));
        // The reset spares persistent counters, so the kills of the Marine and the SpeedFlag stay
        // while those of the DamageFlag go.
        battle.Mastery.Roster.ResetMasteryCounters(includePersistent: false);
        Assert.Equal(
            (1, 1, 0),
            (battle.Mastery.Counter(1, "kills"), battle.Mastery.Counter(0, "speed"), battle.Mastery.Counter(2, "damage")));
    }

    [Fact]
    public void Enough_kills_cast_for_free_as_soon_as_the_weapon_can()
    {
        var battle = new TestMasteryBattle(1, "Tomahawk", Row("Tomahawk", Type.AbilityChargeCast, "casts") with { threshold = 2 });
        var tomahawk = battle.Mastery[0];
        tomahawk.IsStunned = true;
        // The third kill does not raise the counter above the threshold of 2; the cast waits there
        // while the weapon is stunned.
        for (var i = 0; i < 3; i++) battle.Events.HandleEnemyKilledByWeapon(tomahawk, battle.Enemies[0]);
        Assert.Equal(
            (2, false),
            (battle.Mastery.Counter(0, "casts"), tomahawk.ActiveAbility.State.IsActive || tomahawk.ActiveAbility.State.CastToken > 0));
        tomahawk.IsStunned = false;
        // Ending the stun alone is not what the test relies on: the next kill tries the cast
        // again, and its success empties the counter.
        battle.Events.HandleEnemyKilledByWeapon(tomahawk, battle.Enemies[0]);
        Assert.Equal((0, true), (battle.Mastery.Counter(0, "casts"), tomahawk.ActiveAbility.State.CastToken > 0));
    }

    [Fact]
    public void Corroded_deaths_bring_the_chemists_ability_nearer()
    {
        var battle = new TestMasteryBattle(
            1, "Marine Chemist4", Row("Chemist", Type.CorrosionDeathCooldownReduction, "x") with { cooldownDeltaSeconds = 0.5f });
        var told = new List<string>();
        battle.Events.OnCorrosionDeathCooldownReduced += told.Add;
        battle.Mastery[1].ActiveAbility.State.CooldownRemaining = 8f;
        // This enemy has no corrosion yet, so its death must leave the cooldown at 8.
        battle.Events.HandleEnemyKilledByWeapon(battle.Mastery[0], battle.Enemies[0]);
        battle.Enemies[0].SetCorrosionCharges(1);
        battle.Events.HandleEnemyKilledByWeapon(battle.Mastery[0], battle.Enemies[0]);
        // One corroded death takes off 0.5, though a Marine made the kill and not the Chemist.
        Assert.Equal(7.5f, battle.Mastery[1].ActiveAbility.State.CooldownRemaining);
        Assert.Equal(["Chemist"], told);
    }

    [Fact]
    public void Casts_make_tomahawks_fast_for_a_while()
    {
        var battle = new TestMasteryBattle(
            1, "Tomahawk Marine",
            Row("Tomahawk", Type.AbilityCastAttackSpeedBuff, "buff") with { attackSpeedPercent = 0.5f, durationSeconds = 0.002f },
            Row("Tomahawk", Type.AbilityAreaSlow, "slow") with { chargeAmount = 50 });
        // The cast is the Marine's, but the row belongs to the Tomahawk, and that is the weapon
        // that speeds up.
        battle.Events.HandleAbilityCastStarted(battle.Mastery[1], 1);
        Assert.Equal(0.5f, battle.Mastery[0].MasteryBonuses.attackSpeedPercent);
        Assert.False(battle.Mastery.Roster.TickMasteryTimedEffects(0.0004f));
        // Time is kept in whole milliseconds and a tick takes at least one. The buff of 2 ms
        // therefore has 1 left after 0.4 ms and ends on the second tick, which reports the change
        // by returning true.
        Assert.Equal(1, battle.Mastery.Counter(0, "buff:timer"));
        Assert.True(battle.Mastery.Roster.TickMasteryTimedEffects(0.0004f));
        Assert.Equal(0f, battle.Mastery[0].MasteryBonuses.attackSpeedPercent);

        // The effect is linked to its row by the weapon id and by being marked as spawned by an
        // ability.
        var area = new SpawnedWorldEffectRuntime { WeaponId = "Tomahawk", IsAbilitySpawned = true };
        Assert.True(battle.Events.HandleEnemyTickedByAbilityAreaEffect(area, battle.Enemies[0]));
        Assert.Equal(50, battle.Enemies[0].SlowCharges);
    }

    [Fact]
    public void Shots_count_until_the_wave_ends()
    {
        // The threshold is the number of shots for one charge, so the first shot gives nothing and
        // the second brings the full bonus of 1.
        var battle = new TestMasteryBattle(
            1, "Android",
            Row("Android", Type.ShotChargeWaveDamageBonus, "shots") with { chargeCap = 1, threshold = 2, damagePercent = 1f });
        battle.Events.HandleWeaponFired(battle.Mastery[0], null);
        Assert.Equal(0f, battle.Mastery[0].MasteryBonuses.damagePercent);
        battle.Events.HandleWeaponFired(battle.Mastery[0], null);
        Assert.Equal(1f, battle.Mastery[0].MasteryBonuses.damagePercent);
    }

    [Fact]
    public void A_long_frame_gives_charges_for_all_its_time()
    {
        // The gain has no counter for its charges; they go to the grenade row of the same weapon,
        // so both rows are needed.
        var mastery = new TestMastery(
            "Molotov", Row("Molotov", Type.TimedChargeGain, "time") with { chargeAmount = 3, durationSeconds = 2f },
            Row("Molotov", Type.MineExpireChargeGrenade, "grenade") with
            {
                chargeAmount = 1, threshold = 10, damagePercent = 1f, radius = 1f,
            });
        Assert.False(mastery.Roster.TickMasteryTimedEffects(1.5f));
        // After 1.5 of 2 seconds 500 ms remain. The grenade counter reads -1 because no charge has
        // reached it yet.
        Assert.Equal((500, -1), (mastery.Counter(0, "time:timer"), mastery.Counter(0, "grenade")));
        Assert.True(mastery.Roster.TickMasteryTimedEffects(3.5f));
        // The 5 seconds in total contain two full periods, so 2 * 3 = 6 charges. The 1 second left
        // over is taken from the third period, which leaves 1000 ms.
        Assert.Equal((1000, 6), (mastery.Counter(0, "time:timer"), mastery.Counter(0, "grenade")));
    }

    /// <summary>
    /// Sets only what every row needs; amounts, caps and thresholds are added by each test with a
    /// with expression.
    /// </summary>
    private static WeaponMasteryEffectRow Row(string weaponId, Type type, string id) =>
        new() { weaponId = weaponId, effectType = type, effectId = id };
}
