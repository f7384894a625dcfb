/*
 * Sets up whole battle scenes, lets them run for a fixed number of frames, saves them as PNG and
 * checks what is drawn. Each test owns a BattleFieldScene, spawns monsters along its road, changes
 * the battle or calls the presenters directly, and then asks OnScreen for drawings, texts and
 * views. The numbers of steps belong to the checks, because shots, numbers and flights come and
 * go: a change in timing can break a test whose picture still looks right.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Field;

/// <summary>Scenes to look at: the pictures lie beside the tests. Whatever a view logs fails them.</summary>
public sealed class BattleFieldPictures
{
    [Theory]
    [InlineData("meadow", "yard")]
    [InlineData("forest", "bend")]
    [InlineData("winter", "zigzag")]
    [InlineData("beach", "river")]
    [InlineData("swamp", "hook")]
    [InlineData("city", "snail")]
    [InlineData("hell", "cave")]
    [InlineData("sewage", "pipe")]
    public void Every_place_has_its_road(string theme, string layout)
    {
        using var scene = new BattleFieldScene(layout, theme);
        string[] units = ["mob_normal", "mob_fast", "mob_tank", "mob_armor", "mob_spark", "mob_frost", "mob_syrup", "mob_bunk", "mob_teddy"];
        // The nine monsters stand from 0.06 to 0.86 along the road, far enough from its end that
        // all are still alive after the steps.
        for (var i = 0; i < units.Length; i++) scene.Spawn(units[i], 0.06f + i * 0.1f);
        scene.Step(20);
        // The name holds only the theme, so two rows with the same theme would overwrite each
        // other's picture.
        scene.Host.SavePng($"field-{theme}.png");
        Assert.Equal(units.Length, scene.Battle.RunState.AliveEnemies.Count);
    }

    [Fact]
    public void Statuses_are_seen_on_every_monster()
    {
        using var scene = new BattleFieldScene("zigzag");
        string[] units = ["mob_normal", "mob_fast", "mob_tank", "mob_armor", "mob_spark", "mob_frost", "mob_syrup", "mob_bunk", "mob_teddy"];
        for (var i = 0; i < units.Length; i++)
        {
            var enemy = scene.Spawn(units[i], 0.08f + i * 0.1f);
            enemy.SetDebugCurrentHp(900_000 - i * 100_000);
            // The remainder by 3 gives each monster one kind of charge, and the lines below add a
            // second status to some. Monster 8, for example, gets corrosion and electricity.
            if (i % 3 == 0) enemy.SetSlowCharges(5);
            if (i % 3 == 1) enemy.SetPoisonCharges(5);
            if (i % 3 == 2) enemy.SetCorrosionCharges(5);
            if (i is 3 or 4) enemy.ApplyStun(9f);
            if (i is 5 or 6) enemy.AddAbilityStopLock();
            if (i is 5 or 6) enemy.AddAbilityFreezeVisualLock();
            if (i is 0 or 8) enemy.SetElectrifiedCharges(5);
            if (i == 8) scene.Enemies.PlayElectrifiedTrigger(enemy);
        }

        scene.Step(12);
        scene.Host.SavePng("statuses.png");

        string[] expected =
        [
            "slowed status-electrified status-slow", "status-poison", "status-corrosion",
            "slowed status-slow status-stun", "status-poison status-stun", "frozen slowed status-corrosion status-slow",
            "frozen slowed status-slow", "status-poison", "electrified status-corrosion status-electrified",
        ];
        // The texts are in the order of spawning, which AliveEnemies has to keep. Monster 5 got
        // corrosion and the freeze but no slow charges, yet the signs of slowness are expected on
        // it too.
        Assert.Equal(expected, scene.Battle.RunState.AliveEnemies.Select(SignsOn));

        string SignsOn(EnemyRuntime enemy)
        {
            // The view is found by place, as the nearest one to where the enemy should be seen.
            // This works only while the monsters stand well apart.
            var view = OnScreen.All<EnemyView>().MinBy(view => Vector3.Distance(view.Transform.Position, scene.ViewPlace(enemy)))!;
            var signs = OnScreen.Drawings(view.Object).Where(path => path.StartsWith("effects/"));
            // A path such as "effects/name#part" is cut down to "name", so several parts of one
            // sign count once. Sorting makes the text independent of the drawing order.
            return string.Join(" ", signs.Select(path => path.Split('/', '#')[1]).Distinct().Order());
        }
    }

    [Fact]
    public void Bosses_cast()
    {
        using var scene = new BattleFieldScene("zigzag");
        string[] units = ["boss_mad", "boss_round", "boss_disabler", "boss_switcher", "boss_clean", "boss_split"];
        var marks = 0;
        // The marks are added up, not just counted, so the total of six at the end also depends on
        // the number each animation reports.
        scene.Enemies.OnEnemyAnimationCallback += (_, mark) => marks += mark;
        // ToList makes the bosses spawn here and only once. A lazy query would spawn them again
        // each time it was walked through.
        var bosses = units.Select((unit, i) => scene.Spawn(unit, 0.1f + i * 0.155f)).ToList();
        foreach (var boss in bosses)
        {
            boss.SetDebugCurrentHp(600_000);
            scene.Enemies.PlayBossAbilityTrigger(boss, "Skill");
        }

        bosses[0].ApplyBossSpeedBoost(0.5f, 9f);
        bosses[4].SetNegativeEffectImmunity(9f);
        scene.Step(16);
        scene.Host.SavePng("bosses-gather.png");
        scene.Step(18);
        scene.Host.SavePng("bosses-cast.png");
        Assert.Equal(units.Length, marks);
    }

    [Fact]
    public void Fields_mines_and_puddles_lie_on_the_road()
    {
        using var scene = new BattleFieldScene("zigzag");
        var fields = new List<EnemyFieldEffectRuntime>();
        string[] weapons = ["GreenSnake", "Shotgun", "Shaman", "MrBlizzard", "Sniper"];
        for (var i = 0; i < weapons.Length; i++)
        {
            for (var strength = 0; strength < 2; strength++)
            {
                // Each weapon has a plain field of tier 1 in row 4 and an enhanced one of tier 4
                // in row 2, in the same column, so the picture shows both strengths above one
                // another.
                var field = new EnemyFieldEffectRuntime
                {
                    RuntimeId = $"{weapons[i]}{strength}_FieldEffect", WeaponId = weapons[i], Tier = strength == 0 ? 1 : 4,
                    IsAbilityEnhanced = strength == 1, IsShotgunTrapAbilityCasting = strength == 1,
                };
                field.OccupiedFieldCells.Add(strength == 0 ? new(i + 1, 4) : new(i + 1, 2));
                fields.Add(field);
            }
        }

        string[] effects = ["Molotov", "Mutant", "Tomahawk"];
        for (var i = 0; i < effects.Length; i++)
        {
            scene.Enemies.TryGetWorldPosition(new Vector2(1.2f + i * 2f, 0.5f), out var place);
            scene.Spawned.Add(new SpawnedWorldEffectRuntime
            {
                RuntimeId = effects[i], WeaponId = effects[i], SourceWeaponRuntimeId = effects[i], WorldPosition = place, IsAbilitySpawned = true,
                EffectType = i == 0 ? SpawnedWorldEffectType.Mine : SpawnedWorldEffectType.AreaDamage,
            });
        }

        // The id fits because the loop above uses the effect's name as its weapon id and runtime
        // id alike.
        scene.WorldEffects.EnableTomahawkMasterySnowflakes("Tomahawk");
        scene.Enemies.RenderFieldEffects(fields);
        scene.Step(40);
        // Rendering the same list again must leave the fields standing, as the checks after it
        // show.
        scene.Enemies.RenderFieldEffects(fields);
        scene.Host.SavePng("ground.png");
        OnScreen.AssertDrawings([.. weapons.Select(weapon => $"effects/field-{weapon}"), .. effects.Select(effect => $"effects/world-{effect}")]);
        OnScreen.AssertDrawings("effects/field-Shotgun-max#shine", "effects/field-Shaman-max#hands", "effects/field-MrBlizzard-max#gale");
        OnScreen.AssertDrawings("effects/field-GreenSnake-max", "effects/world-Tomahawk#snowflakes");

        // Fields vanish when they are missing from the list that is rendered, world effects when
        // they leave Spawned. The explosion has to be started before Clear, because it needs the
        // first effect of that list.
        scene.Enemies.RenderFieldEffects([]);
        scene.WorldEffects.SpawnExplosionVfx(scene.Spawned[0]);
        scene.Spawned.Clear();
        scene.Enemies.ShowFieldEffectPreview("GreenSnake", new(1, 3), EnemyFieldEffectShapeType.MatchWeaponShape);
        scene.Step(6);
        scene.Host.SavePng("ground-over.png");
        OnScreen.AssertDrawings("effects/explosion");
        Assert.Equal(3, OnScreen.Count("effects/field-preview"));
        Assert.DoesNotContain(OnScreen.Drawings(), path => path.StartsWith("effects/world-"));
        Assert.DoesNotContain(OnScreen.Drawings(), path => path.StartsWith("effects/field-Shaman"));
        // A new preview replaces the old one: five column drawings appear, and the three field
        // drawings of the snake must be gone.
        scene.Enemies.ShowFieldEffectPreview("Firefighter", new(4, 0), EnemyFieldEffectShapeType.Vertical);
        scene.Step(30);
        scene.Host.SavePng("ground-preview.png");
        Assert.Equal((5, 0), (OnScreen.Count("effects/column-preview"), OnScreen.Count("effects/field-preview")));
    }

    [Fact]
    public void A_crowded_wave_is_shot_at()
    {
        using var scene = new BattleFieldScene();
        scene.FillBackpack();
        string[] units = ["mob_normal", "mob_fast", "mob_tank", "mob_armor", "mob_spark", "mob_frost", "mob_syrup", "mob_bunk", "mob_teddy"];
        // Since 7 and 9 share no factor, i * 7 % 9 goes through all nine kinds before it repeats:
        // 0, 7, 5, 3 and so on. The high health keeps all sixty alive, which the indexes into
        // AliveEnemies below depend on.
        for (var i = 0; i < 60; i++) scene.Spawn(units[i * 7 % units.Length], 0.02f + i * 0.016f).SetDebugCurrentHp(300_000 + i * 10_000);
        var weapons = scene.Content.WeaponVisualCatalog.entries;
        for (var frame = 0; frame < 90; frame++)
        {
            for (var i = 0; i < 3; i++)
            {
                // Three shots a frame walk through the catalogue in order, so frame 0 uses entries
                // 0 to 2 and frame 1 entries 3 to 5, until it starts again.
                var weapon = weapons[(frame * 3 + i) % weapons.Count];
                var target = scene.Battle.RunState.AliveEnemies[(frame * 17 + i * 5) % 60];
                scene.Enemies.TryGetEnemyShootWorldPosition(target, out var aim);
                scene.Shots.SpawnProjectile(
                    "w", weapon.weaponId, new Vector3(-3f + (frame + i * 3) % 7, -1f - i, 0f), target.RuntimeId, null, ProjectileDamageSourceKind.Normal,
                    1, 1, false, false, false, true, aim, weapon.projectileSpeed, 8f, 100f);
            }

            if (frame % 2 == 0)
            {
                var hit = scene.Battle.RunState.AliveEnemies[frame * 13 % 60];
                scene.Enemies.TryGetEnemyWorldPosition(hit, out var place);
                // Hits come on even frames, so every third one is critical, and every second one
                // below is told with slow.
                var isCritical = frame % 6 == 0;
                // The amounts mix one to three digits: frame 0 shows 5, frame 2 shows 19 and frame
                // 14 shows 103. This call only shows a number; it takes no health.
                scene.Numbers.Show(
                    new DamageTooltipRequest(hit, hit.RuntimeId, "w", 1, "w", "Hit", frame * 7 % 180 + 5, isCritical, false, AppliedSlow: frame % 4 == 0), place);
                scene.Enemies.HandleEnemyDamagedWithHpBarDamageFeedback(hit, 1, isCritical, frame % 8 == 0);
            }

            scene.Step();
        }

        scene.Host.SavePng("crowd.png");
        Assert.Equal((60, 60), (OnScreen.All<EnemyView>().Count, OnScreen.Count("ui/hp-bar")));
        OnScreen.AssertDrawings([.. weapons.Select(weapon => $"effects/shot-{weapon.weaponId}")]);
        Assert.NotEmpty(OnScreen.All<DigitLabel>());
    }

    [Fact]
    public void Arrows_show_the_road()
    {
        using var scene = new BattleFieldScene("hook", "swamp");
        scene.Enemies.SetPrepPhase(true);
        // The call that starts the arrows sits inside the assertion, so without this line the
        // picture would show none.
        Assert.True(scene.Enemies.PlayLevelStartPathPreview(5, 0.2f, 5f) > 2f);
        scene.Step(70);
        scene.Host.SavePng("arrows.png");
    }

    [Fact]
    public void The_base_is_hurt_and_falls()
    {
        using var scene = new BattleFieldScene();
        scene.Enemies.SetPrepPhase(false);
        scene.Step(30);
        scene.Host.SavePng("base-whole.png");
        // A base at full health shows no bar, and so no heart.
        Assert.Equal(0, OnScreen.Count("icons/heart"));
        // The seven stand between 0.9 and 0.984, close to the end of the road, so the picture
        // shows them crowding at the base. ToList keeps them for the kills below.
        var enemies = Enumerable.Range(0, 7).Select(i => scene.Spawn("mob_normal", 0.9f + i * 0.014f)).ToList();
        scene.Step(10);
        scene.Battle.DebugSetBaseHpPercent(55f);
        scene.Step(34);
        scene.Host.SavePng("base-hurt.png");
        OnScreen.AssertDrawings("icons/heart");
        OnScreen.AssertTexts("55/100");
        scene.Battle.DebugSetBaseHpPercent(12f);
        scene.Step(4);
        scene.Battle.ApplyRawDamage(enemies[2], 9_999_999);
        scene.Battle.ApplyRawDamage(enemies[0], 9_999_999);
        // This monster is not killed; the effect is placed on it directly, beside two real deaths.
        scene.Projectiles.SpawnKillVfx("TheBoy", scene.ViewPlace(enemies[1]));
        scene.Step(9);
        scene.Host.SavePng("base-falling.png");
        OnScreen.AssertDrawings("effects/kill");
        OnScreen.AssertTexts("12/100");
    }

    [Fact]
    public void Weapons_tell_of_bonuses_and_charges_and_coins_fly()
    {
        using var scene = new BattleFieldScene();
        var root = scene.Settings.roots.damageTooltipsRoot!;
        var labels = new AttributeChangePresenter(scene.Settings.attributeChanges, root, scene.Pool);
        var counters = new MasteryCounterPresenter(scene.Settings.masteryCounters, root, scene.Pool);
        using var flights = new RewardFlightOrchestrator(scene.Settings.roots.projectilesRoot!);
        for (var i = 0; i < 6; i++)
        {
            var weapon = new SceneObject("Weapon", scene.Settings.roots.backpackPlacedItemsRoot).Transform;
            weapon.LocalPosition = new Vector3(0.5f + i, 2f, 0f);
            labels.Show($"w{i}", i switch { 1 => "+2", 4 => "+Poison", 5 => "+Corrosion", _ => "+15%" }, weapon.Position, (AttributeChangeView.AttributeChangeViewType)(i + 1), default);
            // The label was given a copy of the position and stays at height 2. The counter is
            // given the transform itself, so it belongs to the weapon at its new height.
            weapon.LocalPosition = new Vector3(0.5f + i, 1f, 0f);
            // The values are 1, 5, 9, 13, 17 and 21. Only the last is passed with true, which
            // gives the single fire drawing, and its 21 is not among the expected texts.
            counters.SetAttachedValue($"w{i}", 1 + i * 4, weapon, "TheBoy", i == 5);
        }

        foreach (var (prefab, height) in (ReadOnlySpan<(Template?, float)>)[
            (scene.Content.RuntimeSettings.storedItemSellCoinProjectilePrefab, 0f), (scene.Content.RuntimeSettings.xpRewardBlueProjectilePrefab, 2f)])
        {
            flights.StartBatch(new RewardFlightBatchRequest
            {
                ProjectilePrefab = prefab, ProjectileCount = 12, SourceWorldPoint = new Vector3(0f, height, 0f), DelayMin = 0f, DelayMax = 0.3f,
                TargetWorldPointProvider = () => new Vector3(2.5f, 7f, 0f), SpawnFxPrefab = scene.Content.RuntimeSettings.xpRewardSpawnFxPrefab,
            });
        }

        // Eighteen ticks of 1/60 are 0.3 seconds, the longest delay of a batch, so all twelve of
        // each kind have set out and none may have arrived. The flights are ticked by hand beside
        // the scene.
        for (var i = 0; i < 18; i++)
        {
            flights.Tick(1f / 60f);
            scene.Step();
        }

        scene.Host.SavePng("labels.png");
        OnScreen.AssertTexts("+15%", "+2", "+Poison", "+Corrosion", "1", "5", "9", "13", "17");
        Assert.Equal((6, 1), (OnScreen.Count("effects/counter#fill"), OnScreen.Count("effects/counter#fire")));
        Assert.Equal((12, 12), (OnScreen.Count("effects/bit-coin"), OnScreen.Count("effects/bit-xp")));
    }
}
