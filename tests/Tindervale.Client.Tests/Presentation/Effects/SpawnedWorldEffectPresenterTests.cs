using System.Numerics;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Effects;

public sealed class SpawnedWorldEffectPresenterTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly SpawnedWorldEffectPresenter _effects;

    public SpawnedWorldEffectPresenterTests()
    {
        _stage.Visuals.weaponVisualCatalog!.entries =
        [
            new WeaponVisualConfig
            {
                weaponId = "Cook", spawnedWorldEffectPrefab = FieldStage.Of<SpawnedWorldEffectView>("mine"),
                spawnedWorldEffectExplosionVfxPrefab = FieldStage.Of<ParticleEffect>("bang", p => (p.Duration, p.Lifetime) = (0.5f, (0.2f, 0.5f))),
                projectileTargetLostVfxPrefab = FieldStage.Empty("puff"),
            },
            new WeaponVisualConfig
            {
                weaponId = "Axe", spawnedWorldEffectPrefab = new Template<TomahawkMasteryFieldVisualSet>("axes", () =>
                {
                    var root = new SceneObject();
                    root.Add<TomahawkMasteryFieldVisualSet>(s => s.snowflakes = new SceneObject("Snow", root.Transform)).snowflakes!.SetActive(false);
                    return root;
                }),
            },
        ];
        _effects = new SpawnedWorldEffectPresenter(_stage.Roots, _stage.Visuals, _stage.Pool);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Views_follow_the_effects_there_are()
    {
        var (mine, axes) = (Effect("1", "Cook"), Effect("2", "Axe"));
        _effects.Render([mine, axes, Effect("3", "Nobody")]);
        _stage.Host.Expect("has no config for weaponId 'Nobody'");
        Assert.Equal("mine axes", Shown());
        Assert.Equal(new Vector3(1f, 2f, 0f), _stage.Roots.enemyFieldEffectsRoot!.ChildAt(0).Position);
        _effects.Render([axes]);
        Assert.Equal("axes", Shown());

        // Whatever else destroys a view, the next picture has it again.
        _stage.Pool.Clear();
        _effects.Render([axes]);
        Assert.Equal("axes", Shown());
        _effects.Render(null);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void Mines_end_with_a_bang_or_a_puff()
    {
        var (mine, puddle) = (Effect("1", "Cook", SpawnedWorldEffectType.Mine), Effect("2", "Cook"));
        _effects.SpawnExplosionVfx(mine);
        _effects.SpawnLifetimeExpiredVfx(mine);
        _effects.SpawnLifetimeExpiredVfx(puddle);
        Assert.Equal("bang puff", Shown());
        _stage.Pool.Tick(1f);
        Assert.Equal("puff", Shown());

        // The same object belongs to somebody else now, and is not taken from him.
        var bang = _stage.Visuals.weaponVisualCatalog!.entries[0].spawnedWorldEffectExplosionVfxPrefab;
        var elsewhere = _stage.Pool.Get(bang, _stage.Roots.projectilesRoot);
        _effects.Clear();
        Assert.Equal("", Shown());
        Assert.True(elsewhere.ActiveInHierarchy);
    }

    [Fact]
    public void Only_areas_of_a_freezing_ability_show_snow()
    {
        var areas = new[] { Effect("1", "Axe", isFromAbility: true), Effect("2", "Axe"), Effect("3", "Axe", isFromAbility: true, source: "other") };
        _effects.EnableTomahawkMasterySnowflakes("w");
        _effects.Render(areas);
        Assert.Equal([true, false, false], Snow());
        _effects.Clear();
        _effects.Render(areas);
        Assert.Equal([false, false, false], Snow());

        IEnumerable<bool> Snow() => Enumerable.Range(0, 3).Select(i => _stage.Roots.enemyFieldEffectsRoot!.ChildAt(i).ChildAt(0).Object.ActiveSelf);
    }

    private static SpawnedWorldEffectRuntime Effect(
        string id, string weaponId, SpawnedWorldEffectType type = SpawnedWorldEffectType.AreaDamage, bool isFromAbility = false, string source = "w") =>
        new()
        {
            RuntimeId = id, WeaponId = weaponId, EffectType = type, IsAbilitySpawned = isFromAbility, SourceWeaponRuntimeId = source,
            WorldPosition = new Vector3(1f, 2f, 0f),
        };

    private string Shown()
    {
        var root = _stage.Roots.enemyFieldEffectsRoot!;
        return string.Join(' ', Enumerable.Range(0, root.ChildCount).Select(i => root.ChildAt(i).Name));
    }
}
