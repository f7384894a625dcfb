/*
 * Checks what the player sees and hears of shots. The presenter listens to the service: a spawn,
 * hit or loss changes the view at once, while the flight is drawn only when the presenter itself
 * ticks. Effects left behind run on the pool's time, so the tests move service, presenter and pool
 * separately. Everything visible hangs under the projectiles root, where Shown reads it by name.
 */
using System.Numerics;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Projectiles;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Projectiles;

public sealed class ProjectilePresenterTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly ProjectileService _service = new(null);
    private readonly ProjectilePresenter _presenter;
    private readonly List<ESound> _sounds = [];
    /// <summary>
    /// The only weapon look in the catalog, with a differently named template for each role, so a
    /// name tells which one was picked. The catalog holds this very object, so a test can change it
    /// between spawns.
    /// </summary>
    private readonly WeaponVisualConfig _look = new()
    {
        weaponId = "Boy", projectilePrefab = Shot("stone"), skillProjectilePrefab = Shot("skill"), masteryPoisonProjectilePrefab = Shot("poison"),
        hitVfxPrefab = FieldStage.Of<ParticleEffect>("hit", p => (p.Duration, p.Lifetime) = (1f, (0.5f, 0.8f))),
        perkHitVfxPrefab = FieldStage.Empty("perk"), projectileTargetLostVfxPrefab = FieldStage.Empty("lost"), killVfxPrefab = FieldStage.Empty("kill"),
        skillCastFinishedPlayerFieldVfxPrefab = FieldStage.Empty("held"), chainFlightVfxPrefab = FieldStage.Empty("spark"), chainFlightVfxSpeed = 10f,
        chainFlightVfxDestroyDelay = 0f,
    };

    public ProjectilePresenterTests()
    {
        _stage.Visuals.weaponVisualCatalog!.entries = [_look];
        // Only "boss" has its own look for the shot that disables a weapon.
        _stage.Visuals.enemyVisualCatalog!.entries = [new EnemyVisualConfig { unitId = "boss", disableWeaponProjectilePrefab = Shot("pillow") }];
        _presenter = new ProjectilePresenter(
            new ProjectilePresentationSettings(), _stage.Roots, _stage.Visuals, _stage.Pool, new RecordedAudio(_sounds.Add));
        _presenter.Initialize(_service);
    }

    public void Dispose()
    {
        // The presenter goes first, as it uses the stage's pool.
        _presenter.Dispose();
        _stage.Dispose();
    }

    [Fact]
    public void A_shot_is_seen_from_the_muzzle_to_its_hit()
    {
        Fire();
        Assert.Equal("stone", Shown());
        // The shot flies 10 units at 10 per second, so it is halfway at 0.5 s and past its end at
        // 1.1 s.
        _service.Tick(0.5f, null);
        _presenter.Tick();
        Assert.Equal(new Vector3(0f, 5f, 0f), _stage.Roots.projectilesRoot!.ChildAt(0).Position);
        _service.Tick(0.6f, null);
        Assert.Equal("hit", Shown());
        Assert.Equal([ESound.Battle_HitEnemy1], _sounds);
        // The hit effect lasts its duration plus the longest lifetime, 1 + 0.8 = 1.8 s: it is
        // still there at 1.79 s and gone at 1.81 s.
        _stage.Pool.Tick(1.79f);
        Assert.Equal("hit", Shown());
        _stage.Pool.Tick(0.02f);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void Each_kind_of_shot_has_its_look_and_its_end()
    {
        Fire(useSkill: true);
        // With both flags set, the poison look wins over the skill look.
        Fire(isPoisoned: true, useSkill: true);
        Fire(mayLoseTarget: true);
        _service.SpawnBossDisableWeaponProjectile("e", "boss", "w", Vector3.Zero, Vector3.UnitY, 1f, 1f, 8f, 30f);
        // "nobody" has no entry, so this shot flies unseen and adds no name to the list.
        _service.SpawnBossDisableWeaponProjectile("e", "nobody", "w", Vector3.Zero, Vector3.UnitY, 1f, 1f, 8f, 30f);
        Assert.Equal("skill poison stone pillow", Shown());
        // Without a target lookup, only the shot that may lose its target ends. Its effect joins
        // at the end of the list, and Clear later removes the shots but not that effect.
        _service.Tick(0.1f, null);
        Assert.Equal("skill poison pillow lost", Shown());
        _service.Clear();
        Assert.Equal("lost", Shown());
        Assert.Empty(_sounds);
    }

    [Fact]
    public void A_weapon_without_a_look_is_reported_once_and_its_shots_go_on()
    {
        for (var i = 0; i < 3; i++) Fire("Nobody");
        // Two seconds outlast the one-second flight, so the shots also reach their end without a
        // look.
        _service.Tick(2f, null);
        Assert.Equal("", Shown());
        _stage.Host.Expect("has no config for weaponId 'Nobody'");
        Assert.Single(_stage.Host.Log);
    }

    [Fact]
    public void An_effect_is_held_until_it_is_released()
    {
        _presenter.HoldAbilityCastFinishedPlayerFieldVfx("w", "Boy", Vector3.Zero);
        // A second hold under the same key adds no second effect, and a blank key is ignored.
        _presenter.HoldAbilityCastFinishedPlayerFieldVfx("w", "Boy", Vector3.One);
        _presenter.HoldAbilityCastFinishedPlayerFieldVfx(" ", "Boy", Vector3.One);
        // However much time the pool is given, a held effect does not run out; only a release with
        // its own key ends it.
        _stage.Pool.Tick(100f);
        Assert.Equal("held", Shown());
        _presenter.ReleaseAbilityCastFinishedPlayerFieldVfx("other");
        _presenter.ReleaseAbilityCastFinishedPlayerFieldVfx("w");
        Assert.Equal("", Shown());
    }

    [Fact]
    public void A_spark_jumps_from_enemy_to_enemy()
    {
        // A single point leaves nowhere to jump to, so no spark appears.
        _presenter.SpawnChainFlightVfx("Boy", [Vector3.Zero]);
        Assert.Equal("", Shown());
        _presenter.SpawnChainFlightVfx("Boy", [Vector3.Zero, new(3f, 0f, 0f), new(3f, 4f, 0f)]);
        var spark = _stage.Roots.projectilesRoot!.ChildAt(0);
        // Sets the frame time that each later presenter tick reads: 10 units per second × 0.1 s
        // moves the spark one unit per tick.
        _stage.Host.Step(1, 0.1f);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(1f, 0f), (2f, 0f), (3f, 0f), (3f, 1f)])
        {
            _presenter.Tick();
            Assert.Equal((x, y), (MathF.Round(spark.Position.X, 4), MathF.Round(spark.Position.Y, 4)));
        }

        // Of the 3 + 4 = 7 units, four are done. Three ticks cover the rest and the fourth lies
        // beyond the end; with no destroy delay the spark is then gone.
        for (var i = 0; i < 4; i++) _presenter.Tick();
        Assert.Equal("", Shown());
        _look.chainFlightVfxSpeed = 0f;
        _presenter.SpawnChainFlightVfx("Boy", [Vector3.Zero, Vector3.One]);
        _stage.Host.Expect("ChainFlightVfxPresenter requires chainFlightVfxSpeed > 0. weaponId=Boy, config=");
    }

    private static Template<ProjectileView> Shot(string name) => new(name, () =>
    {
        var root = new SceneObject();
        root.Add<ProjectileView>(v => v.visualRoot = new SceneObject("Visual", root.Transform).Transform);
        return root;
    });

    /// <summary>
    /// Unless told otherwise, the shot keeps flying when its target cannot be found, so tests can
    /// tick the service with no lookup.
    /// </summary>
    private void Fire(string weaponId = "Boy", bool useSkill = false, bool isPoisoned = false, bool mayLoseTarget = false) =>
        _service.SpawnProjectile(
            "w", weaponId, Vector3.Zero, "e", null, default, 1, 1, false, false, false, !mayLoseTarget, new Vector3(0f, 10f, 0f), 10f, 8f, 100f,
            useSkillVisuals: useSkill, useMasteryPoisonVisuals: isPoisoned);

    /// <summary>
    /// Names come in child order, with newly shown objects last, so the expected strings also fix
    /// the order of appearance.
    /// </summary>
    private string Shown()
    {
        var root = _stage.Roots.projectilesRoot!;
        return string.Join(' ', Enumerable.Range(0, root.ChildCount).Select(i => root.ChildAt(i).Name));
    }
}
