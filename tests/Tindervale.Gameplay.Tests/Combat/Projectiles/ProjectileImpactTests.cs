/*
 * Flies projectiles on a full combat stage and checks whom they strike, for how much and under
 * which damage flags. Create sets up one weapon that is ready at once and then waits 99 seconds,
 * so everything seen within a Run comes from its first attack. Each damage event is written to a
 * list as enemy, amount and type. Some tests let the stage fire by itself, while others spawn a
 * projectile by hand to control its place and path exactly.
 */
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat.Projectiles;

public sealed class ProjectileImpactTests
{
    private readonly List<string> _told = [];

    [Fact]
    public void A_bounce_leaps_to_enemies_not_hit_yet_and_is_kept_when_there_is_none()
    {
        // A chance of 3 gives three sure bounces. The first goes to enemy_1 and leaves 2; after
        // that everyone has been hit, so no bounce is spent and the event is not raised again.
        var stage = Create(2, new WeaponPerkProcStats { projectileBounceChance = 3f });
        var bounced = new List<int>();
        stage.Combat.OnProjectileBounceProcTriggered += request => bounced.Add(request.SourceProjectile.RemainingPerkBounceCount);
        Run(stage, 90);
        Assert.Equal(["enemy_0 -10 Hit", "enemy_1 -10 Hit|Bounce"], _told);
        Assert.Equal([2], bounced);
    }

    [Fact]
    public void A_projectile_flies_on_through_those_in_its_line()
    {
        // A chance of 1 allows one continuation, so enemy_1 is struck and enemy_2, further up the
        // same line, is not.
        var stage = Create(3, new WeaponPerkProcStats { projectileContinuationChance = 1f });

        // Straight above the weapon, which stands at x 0.5.
        for (var i = 0; i < 3; i++) stage.Enemies[i].PathPosition = new(0.5f, 1.5f + i * 2f);
        Run(stage, 90);
        Assert.Equal(["enemy_0 -10 Hit", "enemy_1 -10 Hit|Continuation"], _told);
    }

    [Fact]
    public void A_piercing_projectile_strikes_those_on_its_way_once()
    {
        // The chance is too small to count on, so no hit carries the Continuation flag: all of
        // them belong to the flight towards enemy_0. It is the furthest from the weapon here,
        // which is why the order is reversed.
        var stage = Create(3, new WeaponPerkProcStats { projectileContinuationChance = 0.0001f });
        for (var i = 0; i < 3; i++) stage.Enemies[i].PathPosition = new(0.5f, 1.5f - i * 2f);
        Run(stage, 90);
        Assert.Equal(["enemy_2 -10 Hit", "enemy_1 -10 Hit", "enemy_0 -10 Hit"], _told);
    }

    [Fact]
    public void An_area_shot_without_its_target_strikes_where_it_lands()
    {
        var stage = Create(
            3, default, weapon => weapon.impactShapeType = WeaponImpactShapeType.Aoe,
            tier => (tier.stats.aoeRadius, tier.stats.aoeDamage) = (1f, 4));
        // One step fires the shot. Only then is enemy_1 taken away and the new enemy put in, so
        // the area on landing finds just that one beside the target.
        stage.Step();
        stage.Enemies.RemoveAt(1);
        stage.AddEnemy("near", 5.5f);
        Run(stage, 45);
        Assert.Equal(["enemy_0 -10 Hit", "near -4 AoE"], _told);

        _told.Clear();
        stage.Enemies.RemoveAt(0);
        Run(stage, 1);
        // No enemy is called "gone", so there is nobody to hit directly. The impact still succeeds
        // at the landing point and deals the tier's area damage of 4, not the 10 handed to the
        // projectile.
        var projectile = stage.Projectiles.SpawnProjectile(
            "theboy", "TheBoy", new(5.5f, 1.5f, 0f), "gone", null, ProjectileDamageSourceKind.ExtraProjectile, 10, 10, false, false,
            false, true, new(5.5f, 1.5f, 0f), 1f, 9f, 9f);
        projectile.Position = new(5.5f, 1.5f, 0f);
        Assert.True(stage.Combat.ApplyProjectileImpact(stage.Battle, stage.Roster, projectile, stage.GetPosition));
        Assert.Equal(["near -4 AoE|Primary|ExtraProjectile"], _told);
    }

    [Fact]
    public void The_stronger_part_of_a_wave_ends_behind_the_first_it_strikes()
    {
        var stage = Create(3, default);
        // The first enemy struck stands at y 1, and the stronger part reaches 2.5 further, to 3.5.
        // The enemy at 3 still takes 10 × 3 and the one at 5 takes the plain 10. Measured from the
        // start of the wave, the one at 3 would be outside as well.
        for (var i = 0; i < 3; i++) stage.Enemies[i].PathPosition = new(0.5f, 1f + i * 2f);
        var wave = stage.Projectiles.SpawnProjectile(
            "theboy", "TheBoy", new(0.5f, 0f, 0f), null, null, ProjectileDamageSourceKind.Normal, 10, 0, false, false, false, true,
            new(0.5f, 9f, 0f), 1f, 9f, 99f, usesContactDamage: true, initialDamageDeltaY: 2.5f, initialDamageMultiplier: 3f);
        stage.Combat.ApplyProjectileContactHits(stage.Battle, stage.Roster, wave, new(0.5f, 0f, 0f), new(0.5f, 9f, 0f), stage.GetPosition);
        Assert.Equal(["enemy_0 -30 Hit", "enemy_1 -30 Hit", "enemy_2 -10 Hit"], _told);
    }

    [Fact]
    public void Extra_projectiles_go_to_other_enemies()
    {
        var stage = Create(3, new WeaponPerkProcStats { extraDelayedProjectileChance = 1f });
        Run(stage, 45);
        // Sorted, because the test is about who is hit and not about which projectile arrives
        // first.
        Assert.Equal(["enemy_0 -10 Hit", "enemy_1 -10 Hit|ExtraProjectile"], _told.Order());
    }

    [Fact]
    public void A_mine_lies_where_the_shot_fell()
    {
        var molotov = Define(
            "Molotov", 0, change: weapon =>
            {
                (weapon.startsReady, weapon.targetingPolicyType) = (true, WeaponTargetingPolicyType.RandomPathPoint);
                weapon.spawnedWorldEffect.effectType = SpawnedWorldEffectType.Mine;
            },
            changeTiers: tier => tier.spawnedWorldEffectStats = new SpawnedWorldEffectStatsData
            {
                damage = 30, lifetime = 9f, detonationTriggerRadius = 0.25f, explosionRadius = 3f, minNormalizedPath = 0.9f,
            });
        var stage = CombatStage.WithStandingEnemies([molotov], 2, [Place("Molotov")]);
        // Long enough for the shot to land, while nobody stands close enough to set the mine off.
        Run(stage, 60);
        var mine = Assert.Single(stage.WorldEffects.Runtimes);
        Assert.InRange(mine.WorldPosition.X, 8f, 10f);
        // Puts the enemy right on the mine, well inside the trigger radius of 0.25. The blast
        // takes 30 of its 1000 HP, leaves the other enemy untouched and uses the mine up.
        stage.Enemies[0].PathPosition = new(mine.WorldPosition.X, mine.WorldPosition.Y);
        stage.Step();
        Assert.Equal((970, 1000), (stage.Enemies[0].CurrentHp, stage.Enemies[1].CurrentHp));
        Assert.Empty(stage.WorldEffects.Runtimes);
    }

    private static void Run(CombatStage stage, int frames)
    {
        for (var i = 0; i < frames; i++) stage.Step();
    }

    private CombatStage Create(
        int enemyCount, WeaponPerkProcStats perks, Action<WeaponDefinitionData>? change = null, Action<WeaponTierData>? changeTiers = null)
    {
        var boy = Define("TheBoy", attackInterval: 99f, change: change, changeTiers: changeTiers);
        // Set after Define has run the caller's change, so a change cannot take the first shot
        // away.
        boy.startsReady = true;
        var stage = CombatStage.WithStandingEnemies([boy], enemyCount, [Place("TheBoy")]);
        stage.Combat.BindWeaponPerkProcStatsProvider(_ => perks);
        stage.Combat.OnMasteryWeaponHit += (_, enemy, damage, type) => _told.Add($"{enemy.RuntimeId} -{damage} {type}");
        return stage;
    }
}
