using System.Numerics;
using System.Text.Json;
using SkiaSharp;
using Tindervale.Client.Presentation.Field;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Client.Tests.Run;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Units;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Enemies;

/// <summary>The monsters that ship, on the roads that ship.</summary>
public sealed class MonsterSightTests
{
    public static TheoryData<string> Layouts
    {
        get
        {
            using var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "data", "layouts.json")));
            return [.. file.RootElement.GetProperty("layouts").EnumerateArray().Select(layout => layout.GetProperty("fieldLayoutId").GetString()!)];
        }
    }

    [Theory]
    [MemberData(nameof(Layouts))]
    public void No_head_bar_or_boss_is_under_the_hud_or_cut_off(string layout)
    {
        var sight = MeasureFullHud();
        using var scene = new BattleFieldScene(layout);

        // All start together, so the quick ones overtake and leave the middle of the road.
        foreach (var unit in scene.Content.UnitDatabase.units.OrderBy(unit => unit.definition.speed))
        {
            var enemy = scene.Spawn(unit.definition.unitId, 0f);
            enemy.SetDebugCurrentHp(enemy.MaxHp / 2);
            enemy.SetDebugImmobile(false);

            // Shows the soap bubble of the boss that has one.
            enemy.SetNegativeEffectImmunity(1000f);
            scene.Step(3, 0.1f);
        }

        var hidden = new HashSet<string>();
        for (var step = 0; scene.Battle.RunState.AliveEnemies.Exists(enemy => scene.Battle.GetEnemyRemainingPathDistance(enemy) > 1f); step++)
        {
            Assert.True(step < 1000, "A monster never reaches the gate.");
            scene.Battle.RunState.BaseHp = 1_000_000f;
            foreach (var boss in Sight.Monsters().Where(view => step % 17 == 0 && Sight.IsBoss(view))) boss.PlayOptionalTrigger("Skill");
            scene.Step(1, 0.1f);
            hidden.UnionWith(sight.FindHidden());
        }

        Assert.True(hidden.Count == 0, string.Join('\n', hidden));
    }

    [Theory]
    [MemberData(nameof(Layouts))]
    public void The_arrows_that_show_the_road_come_out_of_the_door(string layout)
    {
        using var scene = new BattleFieldScene(layout);
        scene.Enemies.PlayLevelStartPathPreview(arrowCount: 1, spawnInterval: 0f, arrowSpeed: 1f);
        var arrow = scene.Settings.roots.enemyRoadRoot!.Object.Find<PathPreviewArrowView>()!.Object;

        scene.Step(9, 0.1f);
        Assert.Null(arrow.Find<SpriteRenderer>());
        scene.Step(2, 0.1f);
        Assert.NotNull(arrow.Find<SpriteRenderer>());
    }

    /// <summary>A door is seen from the front: whoever left it upwards would come out behind it.</summary>
    [Fact]
    public void No_road_leaves_its_door_upwards()
    {
        using var scene = new BattleFieldScene();
        Assert.Empty(scene.Content.LayoutDatabase.layouts.Where(layout => layout.path[2].y > layout.path[1].y).Select(layout => layout.fieldLayoutId));
    }

    [Fact]
    public void The_bar_of_a_boss_is_drawn_over_an_escort_in_front_of_it()
    {
        using var scene = new BattleFieldScene("river");
        var boss = scene.Spawn("boss_round", 0.22f);
        boss.SetDebugCurrentHp(boss.MaxHp - 1);
        scene.Step();
        var bar = Sight.Monsters()[0].hpBar!.hpForeground!.Bounds.Center;
        var alone = ColorAt(scene, bar);

        for (var i = 0; i < 4; i++) scene.Spawn("mob_tank", 0.24f + i * 0.02f);
        scene.Step();

        Assert.Equal(alone, ColorAt(scene, bar));
    }

    [Fact]
    public void A_boss_right_below_the_counters_still_towers_over_its_escort()
    {
        using var scene = new BattleFieldScene("zigzag");
        scene.Spawn("boss_switcher", 0.15f);
        scene.Spawn("mob_normal", 0.1f);
        scene.Step(3);

        var heights = Sight.Monsters().ConvertAll(view =>
        {
            var parts = new List<SpriteRenderer>();
            view.bodyRoot!.Object.FindAll(parts);
            return parts.Max(part => part.Bounds.MaxY) - parts.Min(part => part.Bounds.Y);
        });
        Assert.InRange(heights[0] / heights[1], 1.55f, 2.5f);
    }

    [Fact]
    public void An_escort_that_passes_a_boss_does_not_hide_it()
    {
        using var scene = new BattleFieldScene("river");
        scene.Spawn("boss_round", 0.22f);
        scene.Step();
        var dress = Sight.Monsters()[0].Object.Descendant("body")!.Get<SpriteRenderer>()!.Bounds.Center;
        var alone = ColorAt(scene, dress);

        for (var i = 0; i < 4; i++) scene.Spawn("mob_tank", 0.21f + i * 0.012f);
        scene.Step(3, 0.0001f);

        Assert.Equal(alone, ColorAt(scene, dress));
    }

    [Fact]
    public void The_numbers_of_a_volley_cover_neither_each_other_nor_a_boss_face_and_bar()
    {
        using var scene = new BattleFieldScene("river");
        var boss = scene.Spawn("boss_round", 0.3f);
        boss.SetDebugCurrentHp(boss.MaxHp / 2);
        scene.Step(3);

        for (var i = 0; i < 8; i++)
            scene.Numbers.Show(new DamageTooltipRequest(boss, boss.RuntimeId, null, null, null, "Hit", 120 + i, false, false), scene.ViewPlace(boss));

        var numbers = new List<DamageTooltipView>();
        scene.Settings.roots.damageTooltipsRoot!.Object.FindAll(numbers);
        var view = Sight.Monsters()[0];
        var taken = new List<Rect> { view.Object.Descendant("head")!.Get<SpriteRenderer>()!.Bounds.Grow(-0.1f), view.hpBar!.hpForeground!.Bounds };
        Assert.Equal(8, numbers.Count);
        foreach (var number in numbers)
        {
            Assert.DoesNotContain(taken, number.Area.Touches);
            taken.Add(number.Area);
        }
    }

    [Fact]
    public void The_bar_of_the_base_is_drawn_over_shots_and_casting_fighters()
    {
        using var scene = new BattleFieldScene();
        var bar = scene.Settings.roots.healthBarCanvasRoot!.Object.Get<Canvas>()!;
        var items = scene.Settings.backpack.placedItems;

        Assert.True(new SortingPlace(bar.LayerName, bar.Order).CompareTo(new SortingPlace(items.abilitySkillSortingLayerName, items.abilitySkillSortingOrder)) > 0);
    }

    [Fact]
    public void A_boss_keeps_its_colours_under_fire()
    {
        using var scene = new BattleFieldScene("lane");
        scene.Spawn("boss_round", 0.3f);
        scene.Step();
        var dress = Sight.Monsters()[0].Object.Descendant("body")!.Get<SpriteRenderer>()!.Bounds;
        var place = dress.Center + new Vector2(0.3f * dress.Width, 0f);
        var calm = ColorAt(scene, place);

        Sight.Monsters()[0].HandleDamagedWithHpBarDamageFeedback(1, isCritical: false, playHpBarDamageFeedback: false);

        Assert.InRange(ColorAt(scene, place).Red - calm.Red, 1, 50);
    }

    [Fact]
    public void Each_status_has_a_badge_of_its_own_that_leaves_the_face_free()
    {
        using var scene = new BattleFieldScene("lane");
        var enemy = scene.Spawn("mob_normal", 0.3f);
        enemy.SetSlowCharges(5);
        enemy.SetPoisonCharges(5);
        enemy.SetCorrosionCharges(5);
        enemy.SetElectrifiedCharges(5);
        scene.Step(3);

        var view = Sight.Monsters()[0].Object;
        var eyes = view.Descendant("eyes-shut")!.Get<SpriteRenderer>()!.Bounds;
        var parts = new List<SpriteRenderer>();
        view.FindAll(parts);
        var marks = parts.FindAll(part => part.Sprite!.Path.StartsWith("effects/", StringComparison.Ordinal));
        Assert.DoesNotContain(marks, mark => mark.Bounds.Touches(eyes));
        var badges = marks.FindAll(mark => mark.Name.StartsWith("status-", StringComparison.Ordinal));
        Assert.Equal(4, badges.DistinctBy(badge => badge.Transform.Position.X).Count());
    }

    [Theory]
    [MemberData(nameof(Layouts))]
    public void A_boss_at_the_gate_leaves_the_base_s_health_in_sight(string layout)
    {
        using var scene = new BattleFieldScene(layout);
        var boss = scene.Spawn("boss_round", 1f);
        boss.SetDebugCurrentHp(boss.MaxHp / 2);
        boss.SetSlowCharges(5);
        boss.SetPoisonCharges(5);
        boss.SetCorrosionCharges(5);
        boss.SetElectrifiedCharges(5);
        scene.Battle.RunState.BaseHp = 0.4f * scene.Battle.StartingBaseHp;
        scene.BaseHp.Refresh();
        scene.Step(90);

        var signs = OnScreen.All<SpriteRenderer>(Sight.Monsters()[0].Object.Descendant("Signs")!);
        var health = OnScreen.All<Image>(scene.Settings.roots.healthBarCanvasRoot!.Object);
        Assert.NotEmpty(health);
        foreach (var image in health)
        {
            var area = ((RectTransform)image.Transform).Rect.Transform(image.Transform.Matrix);
            Assert.DoesNotContain(signs, sign => sign.Bounds.Grow(-0.05f).Touches(area.Grow(-0.05f)));
        }
    }

    [Fact]
    public void Poison_that_heals_has_a_sign_of_its_own()
    {
        using var scene = new BattleFieldScene("lane");
        scene.Spawn("mob_normal", 0.3f).SetPoisonCharges(5);
        var syrup = scene.Spawn("mob_syrup", 0.3f);
        syrup.SetActivePassives(EnemyPassiveType.PoisonHeals);
        syrup.SetPoisonCharges(5);
        scene.Step(3);

        Assert.Equal((1, 1), (OnScreen.Count("effects/status-poison"), OnScreen.Count("effects/status-healing")));
    }

    [Theory]
    [InlineData(EnemyPassiveType.SpeedFromElectrified, "hood-speed")]
    [InlineData(EnemyPassiveType.DefenseFromSlow, "hood-pillow")]
    [InlineData(EnemyPassiveType.PoisonHeals, "hood-call")]
    public void The_weathercock_s_highest_hood_names_his_power_and_is_seen(EnemyPassiveType power, string highest)
    {
        using var scene = new BattleFieldScene("lane");
        scene.Spawn("boss_switcher", 0.3f).BossAbilityRuntime!.CurrentPassive = power;
        scene.Step(30);

        var hoods = OnScreen.All<SpriteRenderer>().FindAll(part => part.Name.StartsWith("hood-", StringComparison.Ordinal));
        var standing = hoods.MaxBy(hood => hood.Bounds.MaxY)!;
        Assert.Equal(highest, standing.Name);
        Assert.DoesNotContain(hoods, hood => hood.Order > standing.Order && hood.Bounds.Contains(standing.Bounds.Center));
    }

    private static SKColor ColorAt(BattleFieldScene scene, Vector2 place)
    {
        using var picture = SKBitmap.Decode(scene.Host.SavePng("boss-close.png"));
        var share = Player.Seen(place) / Screen.Size;
        return picture.GetPixel((int)(share.X * picture.Width), (int)((1f - share.Y) * picture.Height));
    }

    /// <summary>With the counters that only some players and levels have.</summary>
    private static Sight MeasureFullHud()
    {
        using var stage = new RunStage();
        stage.Hud.SetAdSkipTicketCount(3);
        stage.Hud.RenderLevelEffects([LevelEffectType.BlockPoison, LevelEffectType.BlockSlow]);
        stage.Game.Step();
        stage.Game.SavePng("hud-full.png");
        return new Sight(stage.Hud);
    }
}
