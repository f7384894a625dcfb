/*
 * Checks how weapons get from being ready to a hit: order of attack, delayed shots, multiple
 * shots, instant hits, waves and the sniper's ability. Most tests build a stage with standing
 * enemies of 1000 HP, run frames and read projectiles or health. The last one plays a battle with
 * enemies from wave rows twice and compares the damage record, which guards the whole chain of
 * services against hidden sources of chance.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Tests.Battle;
using Tindervale.Gameplay.Tests.Battle.Enemies;
using Xunit;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat.Firing;

public sealed class CombatFiringTests
{
    /// <summary>
    /// Starts ready, so it attacks in the first step and the tests need not wait out a cooldown.
    /// </summary>
    private static readonly WeaponDefinitionData s_boy = Define("TheBoy", change: weapon => weapon.startsReady = true);

    [Fact]
    public void Weapons_attack_by_runtime_id_and_shots_without_delay_leave_at_once()
    {
        // The board order differs from the expected one on purpose. Ids compare as text, so "w10"
        // comes between "w1" and "w2".
        var stage = Stage([s_boy], 1, Place("TheBoy", id: "w2"), Place("TheBoy", 1, id: "w10"), Place("TheBoy", 2, id: "w1"));
        stage.Combat.BindFireDelaySecondsProvider(weapon => weapon.RuntimeId == "w1" ? 0.5f : 0f);
        var told = new List<string>();
        stage.Combat.OnWeaponPreAttack += (weapon, _) => told.Add($"{weapon.RuntimeId} aims");
        stage.Combat.OnWeaponFired += (weapon, _) => told.Add($"{weapon.RuntimeId} fires");
        stage.Step();
        Assert.Equal(["w1 aims", "w10 aims", "w2 aims", "w10 fires", "w2 fires"], told);
        // The delayed shot of w1 counts as well, although it has not left yet.
        Assert.Equal(3, stage.Combat.LastResolvedFireCount);

        told.Clear();
        // 32 frames of 1/64 s are exactly the 0.5 s delay of w1; the other two are still cooling
        // down.
        for (var i = 0; i < 32; i++) stage.Step();
        Assert.Equal(["w1 fires"], told);
    }

    [Fact]
    public void A_shot_is_lost_when_its_target_dies_before_it_leaves()
    {
        var stage = Stage([s_boy], 1, Place("TheBoy"));
        stage.Combat.BindFireDelaySecondsProvider(_ => 0.25f);
        stage.Step();
        var weapon = stage.Roster.Get("theboy");
        Assert.Equal(WeaponFireState.WaitingForScheduledShot, weapon.FireState);
        // The target goes while the shot waits. The other enemy shows that the shot is dropped and
        // not aimed anew.
        stage.Enemies.Clear();
        stage.Enemies.Add(TestEnemies.Create("other"));
        Assert.False(stage.Combat.TryFirePendingShot(stage.Battle, stage.Roster, "theboy", out _, out _));
        // The lost shot still costs the weapon its cooldown: it is idle with 1 s to wait.
        Assert.Equal((WeaponFireState.Idle, 1f), (weapon.FireState, weapon.TimeUntilNextAttack));
        Assert.Empty(stage.Projectiles.Projectiles);
    }

    [Fact]
    public void A_weapon_without_an_enemy_stays_ready_and_a_held_one_does_not_shoot()
    {
        var settings = new BattleDebugSettings();
        var stage = CombatStage.WithStandingEnemies([s_boy], 0, [Place("TheBoy")], settings);
        stage.Step();
        // With nobody to shoot at, the attack is not used up, so the weapon can fire as soon as an
        // enemy appears.
        Assert.True(stage.Roster.Get("theboy").IsReadyToAttack);

        stage.Enemies.Add(TestEnemies.Create());
        // The stage keeps this same settings object, so the switch works in the middle of a
        // battle.
        settings.SkipShoots = true;
        stage.Step();
        Assert.Empty(stage.Projectiles.Projectiles);
        // The held weapon stayed ready and shoots in the very next step.
        settings.SkipShoots = false;
        stage.Step();
        Assert.Single(stage.Projectiles.Projectiles);
    }

    [Fact]
    public void A_multi_shot_has_a_projectile_for_each_enemy_and_the_last_takes_the_rest()
    {
        var stage = Stage(
            [Define("Shotgun", change: weapon => weapon.startsReady = true, changeTiers: tier => tier.stats.multiShotProjectileCount = 4)],
            2, Place("Shotgun"));
        stage.Step();
        // Four projectiles for two enemies: one goes to the first, and the last enemy gets the
        // remaining three.
        Assert.Equal(
            [stage.Enemies[0].RuntimeId, stage.Enemies[1].RuntimeId, stage.Enemies[1].RuntimeId, stage.Enemies[1].RuntimeId],
            stage.Projectiles.Projectiles.Select(projectile => projectile.TargetEnemyRuntimeId));
    }

    [Fact]
    public void An_instant_hit_strikes_as_often_as_an_ability_says()
    {
        var coil = Define("ElectricCoil", change: weapon => weapon.hitDeliveryType = WeaponHitDeliveryType.InstantHit);
        coil.startsReady = true;
        var stage = Stage([coil], 1, Place("ElectricCoil"));
        // Three targets are asked for but there is one enemy, so it is struck three times: 1000 -
        // 3 * 10 = 970.
        stage.Roster.Get("electriccoil").TemporaryTargetCountOverride = 3;
        stage.Step();
        Assert.Equal(970, stage.Enemies[0].CurrentHp);
    }

    [Fact]
    public void An_extra_instant_hit_is_as_strong_as_the_first()
    {
        var coil = Define("ElectricCoil", change: weapon => weapon.hitDeliveryType = WeaponHitDeliveryType.InstantHit);
        (coil.startsReady, coil.targetingPolicyType) = (true, WeaponTargetingPolicyType.Random);
        var stage = Stage([coil], 2, Place("ElectricCoil"));
        // A chance of 1 makes the extra hit certain, so the test does not depend on the seed.
        stage.Combat.BindWeaponPerkProcStatsProvider(_ => new WeaponPerkProcStats { extraDelayedProjectileChance = 1f });
        stage.Step();
        // Whichever enemy is picked first, the extra hit goes to the other with the full 10
        // damage, so the result is the same for either choice.
        Assert.Equal([990, 990], stage.Enemies.Select(enemy => enemy.CurrentHp));
    }

    [Fact]
    public void A_wave_needs_no_target_and_strikes_all_it_passes_once()
    {
        var firefighter = Define("Firefighter", change: weapon => weapon.attackPatternType = WeaponAttackPatternType.VerticalWave);
        firefighter.startsReady = true;
        var stage = Stage([firefighter], 3, Place("Firefighter", 1));
        // The wave rises at x = 1.5 with a contact radius of 1, so enemies at 1.5 and 2.25 are in
        // its way and the one at 4 is not.
        stage.Enemies[0].PathPosition = new(1.5f, 1f);
        stage.Enemies[1].PathPosition = new(2.25f, 1f);
        stage.Enemies[2].PathPosition = new(4f, 1f);
        // At speed 20 the climb of 15 units takes 0.75 s, or 48 frames, so 60 are enough for the
        // whole passage. The wave touches an enemy in several frames but hurts it once.
        for (var i = 0; i < 60; i++) stage.Fight(CombatStage.Frame);
        Assert.Equal([990, 990, 1000], stage.Enemies.Select(enemy => enemy.CurrentHp));
    }

    [Fact]
    public void The_last_shot_of_the_snipers_rush_ends_it()
    {
        var sniper = Define("Sniper", changeTiers: tier => tier.stats.critDamagePercent = 1f, change: weapon =>
        {
            weapon.startsReady = true;
            weapon.activeAbility = new WeaponActiveAbilityData
            {
                kind = WeaponActiveAbilityKind.SniperExecutionRush, bonusShots = 2, attackIntervalOverride = 0.25f, instantKillChance = 1f,
            };
        });
        var stage = Stage([sniper], 3, Place("Sniper", tier: 4));
        // More than 15 units a frame, so a shot lands well before the next one leaves and the two
        // do not go to the same enemy.
        stage.ProjectileSpeed = 1000f;
        Assert.True(stage.Abilities.TryCastRandomReadyOfWeaponType(stage.Battle, stage.Roster, "Sniper", out var weapon, out _));
        Assert.True(weapon!.ActiveAbility.State.IsActive);
        for (var i = 0; i < 60; i++) stage.Step();
        // Two of the three enemies are dead, and the rush ended with its second shot.
        Assert.Equal((1, false), (stage.Enemies.Count, weapon.ActiveAbility.State.IsActive));
    }

    [Fact]
    public void The_same_clock_seed_and_steps_give_the_same_battle()
    {
        // The clock is static and shared by the whole process, so it is put back in the finally
        // block even when an assertion fails; otherwise other tests would run with the frozen
        // time.
        Engine.Core.Clock.Replace(() => new DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc));
        try
        {
            Assert.Equal(Fight(seed: 7), Fight(seed: 7));
            // Guards the check above: if the seed had no influence, equal records would prove
            // little.
            Assert.NotEqual(Fight(seed: 7), Fight(seed: 8));
        }
        finally
        {
            Engine.Core.Clock.Reset();
        }

        // Builds weapons, stage and battle from scratch, so two runs have nothing in common but
        // the seed and the static clock. Crits and random targets make the outcome depend on the
        // random service.
        static string Fight(int seed)
        {
            WeaponDefinitionData[] weapons =
            [
                Define("TheBoy", changeTiers: tier => (tier.stats.critChance, tier.stats.critDamagePercent) = (0.3f, 1f)),
                Define(
                    "Chemist", 7, 0.7f,
                    weapon =>
                    {
                        weapon.impactShapeType = WeaponImpactShapeType.Aoe;
                        weapon.targetingPolicyType = WeaponTargetingPolicyType.Random;
                    },
                    tier => (tier.stats.aoeRadius, tier.stats.critChance) = (1f, 0.5f)),
                Define(
                    "GreenSnake", 4, 0.5f, weapon => weapon.onHitEffect.effectType = WeaponAppliedEffectType.Poison,
                    tier => tier.stats.effectCharges = 1),
            ];
            var stage = new CombatStage(
                weapons, [Place("TheBoy"), Place("Chemist", 2), Place("GreenSnake", 4)],
                [TestBattle.Row(1, 1, count: 12, hp: 150, periodicity: 0.25f), TestBattle.Row(1, 2)], [TestBattle.Unit("mob")], seed);
            var told = new List<string>();
            // Written down at the moment of the hit, since the enemy's health goes on changing.
            // The record thus holds the order of hits as well as their sizes.
            stage.Battle.OnDamageApplied += hit => told.Add($"{hit.Request.Target!.RuntimeId} {hit.Request.Target.CurrentHp}");
            stage.StartWave();
            // Frames of 1/64, 2/64 and 3/64 s take turns, 18.75 s in all, so that moments within
            // longer frames are tested too.
            for (var i = 0; i < 600; i++) stage.Step((i % 3 + 1) * CombatStage.Frame);
            return string.Join(',', told);
        }
    }

    private static CombatStage Stage(WeaponDefinitionData[] weapons, int enemyCount, params BackpackPlacementData[] board) =>
        CombatStage.WithStandingEnemies(weapons, enemyCount, board);
}
