/*
 * Runs mastery effects set off by traps, mines, waves, fields and puddles against a small real
 * battle. Most tests build a TestMasteryBattle with a few effect rows, call the event service as
 * the game would on a hit, kill or expiry, and then read counters, enemy health or recorded
 * launches. The helpers at the end make mines and fields owned by weapon "w0", the first on the
 * board, so the weapon under test has to stand there. The blast test works on a plain TestBattle,
 * because it needs enemies that split on death.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Mastery.Events;
using Tindervale.Gameplay.Tests.Battle;
using Xunit;
using Type = Tindervale.Gameplay.Progression.Mastery.WeaponMasteryEffectType;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

public sealed class MasteryTrapEventTests
{
    /// <summary>
    /// Each expired mine adds 1 and the second fills the charge. The blast deals the Molotov's
    /// world effect damage of 11 times 1.5, which is 16.5 and comes out as 16.
    /// </summary>
    private static readonly WeaponMasteryEffectRow s_grenade =
        Row("Molotov", Type.MineExpireChargeGrenade, "grenade") with { chargeAmount = 1, threshold = 2, damagePercent = 1.5f, radius = 1f };

    [Theory]
    [InlineData(0f, 1f, true)]
    [InlineData(0f, 0f, false)]
    public void Traps_stun_by_the_first_roll_that_succeeds(float firstChance, float secondChance, bool isStunned)
    {
        var battle = new TestMasteryBattle(
            1, "Shotgun", Trap("a", firstChance, 5f), Trap("b", secondChance, 1f));
        // With chances 0 and 1 the first row fails and the second is tried, so the stun lasts its
        // 1 second, not the 5 of the first row.
        Assert.Equal(isStunned, battle.Events.HandleEnemyDamagedByFieldEffect(Field("Shotgun"), battle.Enemies[0]));
        Assert.Equal(isStunned ? 1f : 0f, battle.Enemies[0].StunRemainingTime);

        static WeaponMasteryEffectRow Trap(string id, float chance, float duration) => Row("Shotgun", Type.TrapStatusOnDamage, id) with
        {
            chancePercent = chance, durationSeconds = duration, presentationKey = "Stun",
        };
    }

    [Fact]
    public void Kills_by_traps_make_the_shotgun_fast()
    {
        var battle = new TestMasteryBattle(
            2, "Shotgun",
            Row("Shotgun", Type.TrapKillAttackSpeedBurst, "kills") with { threshold = 2, attackSpeedPercent = 2f, durationSeconds = 4f });
        // AliveEnemies drops the dead, so the enemies are copied before KillAll.
        var enemies = battle.Enemies.ToArray();
        // An enemy that still lives is refused and not counted. Had it counted, the two real kills
        // below would leave the counter at 1 instead of 0.
        Assert.False(battle.Events.HandleEnemyKilledByFieldEffect(Field("Shotgun"), enemies[0], battle.Battle.Controller));
        battle.Battle.KillAll();
        foreach (var enemy in enemies) battle.Events.HandleEnemyKilledByFieldEffect(Field("Shotgun"), enemy, battle.Battle.Controller);
        // The second kill reaches the threshold, which spends the counter and starts the 4 second
        // burst, kept as 4000 milliseconds under the effect id plus ":timer".
        Assert.Equal((0, 4000), (battle.Mastery.Counter(0, "kills"), battle.Mastery.Counter(0, "kills:timer")));
        Assert.Equal(2f, battle.Mastery[0].MasteryBonuses.attackSpeedPercent);
    }

    /// <summary>The blast includes its very edge, but not enemies that its victims spawn.</summary>
    [Fact]
    public void A_grenade_hits_everybody_near_once()
    {
        var parent = TestBattle.Unit("bunk");
        // Each victim with 10 health leaves two mobs with 10 * 0.5 = 5 health.
        parent.bossAbility.splitOnDeath = new BossSplitOnDeathAbilityData { splitUnitId = "mob", splitCount = 2, splitHpFromParentMaxHpMultiplier = 0.5f };
        var battle = new TestBattle([TestBattle.Row(1, 1, "bunk", 3, hp: 10, periodicity: 1f)], units: parent);
        battle.Controller.StartBattle();
        while (battle.Run.AliveEnemies.Count < 3) battle.Controller.Tick(TestBattle.Frame);
        // Indexes in this copy serve as enemy identity below, both for positions and for the
        // recorded hits.
        var enemies = battle.Run.AliveEnemies.ToArray();
        var hits = new List<string>();
        // The enemies stand at 0, 2 and 4. A blast at 1 with radius 1 touches the first two
        // exactly at its edge and misses the third.
        WeaponMasteryTrapHandler.ApplyGrenadeBlast(
            battle.Controller, TryGetPosition, null, new Vector3(1f, 0f, 0f), 10, 1f,
            (enemy, damage, didKill) => hits.Add($"{Array.IndexOf(enemies, enemy)} {damage} {didKill}"));
        Assert.Equal(["0 10 True", "1 10 True"], hits);
        // The third enemy keeps 10, and the four spawned mobs keep their full 5.
        Assert.Equal([10, 5, 5, 5, 5], battle.Run.AliveEnemies.Select(enemy => enemy.CurrentHp));

        bool TryGetPosition(EnemyRuntime enemy, out Vector3 position)
        {
            // A spawned mob is not in the copy, so IndexOf gives -1 and Max puts it at 0, inside
            // the blast. Only the blast's own choice of victims can spare it.
            position = new Vector3(Math.Max(Array.IndexOf(enemies, enemy), 0) * 2f, 0f, 0f);
            return true;
        }
    }

    [Fact]
    public void Mines_and_waves_push_back()
    {
        var battle = new TestMasteryBattle(
            1, "Molotov Firefighter Chemist Mutant Chemist", Row("Molotov", Type.MinePushback, "push") with { radius = 0.5f },
            Row("Firefighter", Type.VerticalWavePushback, "firefighter-05") with { radius = 1f },
            Row("Firefighter", Type.FirefighterWaveCorrosionPerChemistOrMutant, "firefighter-15") with { chargeAmount = 2 });
        // The enemy has to walk some way first, since the two pushes take 1.5 off its path
        // distance in all.
        for (var i = 0; i < 192; i++) battle.Battle.Controller.Tick(TestBattle.Frame);
        var enemy = battle.Enemies[0];
        var distance = enemy.PathDistance;
        Assert.True(battle.Events.HandleEnemyDamagedBySpawnedWorldEffect(MineOf(battle), enemy, battle.Battle.Controller));
        // For both pushback types the row's radius is the distance pushed: 0.5 by the mine, then 1
        // more by the wave.
        Assert.Equal(distance - 0.5f, enemy.PathDistance, 0.001f);
        var (firefighter, context) = (battle.Mastery[1], battle.Mastery.Context);
        Assert.True(WeaponMasteryTrapHandler.TryApplyVerticalWavePushback(firefighter, enemy, battle.Battle.Controller, context));
        Assert.Equal(distance - 1.5f, enemy.PathDistance, 0.001f);
        // Two Chemists and one Mutant give 2 charges each.
        Assert.Equal(6, WeaponMasteryTrapHandler.ResolveFirefighterWaveCorrosionCharges(firefighter, context, battle.Mastery.Roster));
    }

    [Fact]
    public void A_full_grenade_waits_for_somebody_to_fly_at()
    {
        var battle = new TestMasteryBattle(1, "Molotov", s_grenade);
        var molotov = battle.Mastery[0];
        // With nobody alive, the two expiring mines fill the charge but no grenade can be aimed.
        battle.Battle.KillAll();
        for (var i = 0; i < 2; i++)
            battle.Events.HandleSpawnedWorldEffectExpiredByLifetime(MineOf(battle), battle.Battle.Controller, TryGetPosition);
        // The grenade charge survives a reset that spares persistent counters, so it carries over
        // until there is a target.
        battle.Mastery.Roster.ResetMasteryCounters(includePersistent: false);
        Assert.Equal(2, battle.Mastery.Counter(0, "grenade"));
        Assert.Empty(battle.Grenades);

        // This long tick brings in the enemy that TestMasteryBattle schedules with a delay of 1000
        // seconds.
        battle.Battle.Controller.Tick(1000f);
        // The change names the effect in capitals and must still match the row "grenade". A
        // successful throw spends the charge.
        Assert.True(battle.TryThrow(molotov, new MasteryCounterChange("GRENADE", 2, 2, 2, 2, default)));
        Assert.Equal((0, 1), (battle.Mastery.Counter(0, "grenade"), battle.Grenades.Count));
        Assert.StartsWith("16 at ", battle.Grenades[0]);
    }

    [Fact]
    public void A_blast_reaches_everybody_though_kills_cause_more_kills()
    {
        // The launcher refuses, so the damage is dealt at once instead of waiting for a projectile
        // to land.
        var battle = new TestMasteryBattle(4, "Molotov", s_grenade) { CanThrow = false };
        // All enemies share one spot, so the blast covers them whichever is aimed at.
        foreach (var enemy in battle.Enemies) enemy.PathDistance = 2f;
        var enemies = battle.Enemies.ToArray();
        enemies[0].SetDebugCurrentHp(1);
        enemies[1].SetDebugCurrentHp(1);
        // The first death kills the second enemy while the blast is still going through its
        // victims. The other two must still be hit, and only once: 100 - 16 = 84.
        battle.Battle.Controller.OnEnemyDied += _ => battle.Battle.Controller.ApplyRawDamage(enemies[1], 1);
        battle.Mastery.SetCounter(0, "grenade", 1);
        battle.Events.HandleSpawnedWorldEffectExpiredByLifetime(MineOf(battle), battle.Battle.Controller, TryGetPosition);
        Assert.Equal([0, 0, 84, 84], enemies.Select(enemy => enemy.CurrentHp));
    }

    [Fact]
    public void Fields_explode_over_their_own_cells()
    {
        var battle = new TestMasteryBattle(
            3, "MrBlizzard", Row("MrBlizzard", Type.FieldKillExplosion, "kills") with { threshold = 2, damagePercent = 2f });
        var (killed, inside, outside) = (battle.Enemies[0], battle.Enemies[1], battle.Enemies[2]);
        // The field covers cell (1, 0). Both points at x 1.5 lie in it, while 2.1 falls into the
        // next cell.
        killed.PathPosition = inside.PathPosition = new Vector2(1.5f, 0.5f);
        outside.PathPosition = new Vector2(2.1f, 0.5f);
        var explosions = 0;
        battle.Mastery.Context.OnMrBlizzardFieldKillExplosionApplied += _ => explosions++;
        var field = Field("MrBlizzard");
        // Each call returns true, though only the second reaches the threshold and explodes. The
        // enemy named as killed takes no damage, even though it still has 100 health here.
        for (var i = 0; i < 2; i++) Assert.True(battle.Events.HandleEnemyKilledByFieldEffect(field, killed, battle.Battle.Controller));
        Assert.Equal((100, 80, 100, 1), (killed.CurrentHp, inside.CurrentHp, outside.CurrentHp, explosions));
    }

    [Fact]
    public void The_mutant_counts_its_puddles()
    {
        var battle = new TestMasteryBattle(
            "boss", 1, "Mutant", Row("Mutant", Type.PuddleCountDamageBonus, "puddles") with { damagePercent = 0.1f },
            Row("Mutant", Type.TimedPuddleProjectile, "flying") with { durationSeconds = 6f },
            Row("Mutant", Type.BossKillPersistentPuddle, "boss") with { damagePercent = 0.5f });
        var mutant = battle.Mastery[0];
        // TestMasteryBattle leaves these two events unconnected. Without them the puddle count
        // would not follow spawns and expiries.
        battle.WorldEffects.OnEffectSpawned += battle.Events.HandleSpawnedWorldEffectSpawned;
        battle.WorldEffects.OnEffectExpiredByLifetime += battle.Events.HandleMutantPuddleExpired;

        battle.Events.TickTimedMutantPuddleProjectiles(5.9f);
        Assert.Empty(battle.Puddles);
        // 5.9 + 0.1 reaches the 6 seconds: one puddle is launched and the timer starts again at
        // 6000 milliseconds.
        battle.Events.TickTimedMutantPuddleProjectiles(0.1f);
        Assert.Equal((1, 6000), (battle.Puddles.Count, battle.Mastery.Counter(0, "flying:timer")));

        battle.Events.HandleEnemyKilledByWeapon(mutant, battle.Enemies[0]);
        battle.WorldEffects.Spawn(mutant, default);
        // The boss kill leaves a puddle with half of the Mutant's 9 damage, 4.5 cut to 4. With the
        // ordinary one beside it, the bonus is 2 * 0.1.
        Assert.Equal((4, true), (battle.WorldEffects.Runtimes[0].Stats.damage, battle.WorldEffects.Runtimes[0].IsPersistentUntilLevelEnd));
        Assert.Equal(0.2f, mutant.MasteryBonuses.damagePercent);
        // 5 seconds outlast the ordinary puddle's lifetime of 4, but the persistent one stays and
        // is still counted.
        battle.WorldEffects.Tick(battle.Battle.Controller, 5f, TryGetPosition);
        Assert.Equal(1, battle.Mastery.Counter(0, "puddles"));
    }

    [Theory]
    [InlineData(ProjectileFinishReason.Impact, 1)]
    [InlineData(ProjectileFinishReason.TargetLost, 0)]
    public void A_puddle_spreads_where_its_projectile_lands(ProjectileFinishReason reason, int expected)
    {
        var battle = new TestMasteryBattle(1, "Mutant", Row("Mutant", Type.TimedPuddleProjectile, "flying") with { durationSeconds = 1f });
        battle.Events.TickTimedMutantPuddleProjectiles(1f);
        var projectile = Assert.Single(battle.Puddles);
        projectile.FinishReason = reason;
        // The finish is reported twice, yet an impact leaves one puddle only.
        for (var i = 0; i < 2; i++) battle.Events.HandleMutantPuddleProjectileFinished(projectile);
        Assert.Equal(expected, battle.WorldEffects.Runtimes.Count);
    }

    private static bool TryGetPosition(EnemyRuntime enemy, out Vector3 position)
    {
        position = new Vector3(enemy.PathDistance, 0f, 0f);
        return true;
    }

    /// <summary>
    /// SourceWeaponRuntimeId ties the mine to the first weapon on the board, whose id is also used
    /// as WeaponId.
    /// </summary>
    private static SpawnedWorldEffectRuntime MineOf(TestMasteryBattle battle) => new()
    {
        RuntimeId = "mine", WeaponId = battle.Mastery[0].WeaponId, SourceWeaponRuntimeId = "w0", EffectType = SpawnedWorldEffectType.Mine,
    };

    private static EnemyFieldEffectRuntime Field(string weaponId) => new()
    {
        RuntimeId = "field", WeaponId = weaponId, SourceWeaponRuntimeId = "w0", EffectType = EnemyFieldEffectType.AreaDamage,
        OccupiedFieldCells = { new GridCoord(1, 0) },
    };

    private static WeaponMasteryEffectRow Row(string weaponId, Type type, string id) =>
        new() { weaponId = weaponId, effectType = type, effectId = id };
}
