using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Client.Presentation.Field;
using Tindervale.Client.Presentation.Projectiles;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Client.Presentation;

/// <summary>Everything that the battle field shows, under the names that content gives it.</summary>
public static class BattleFieldTemplates
{
    /// <summary>Registers the templates; call it before content is loaded.</summary>
    public static void Register()
    {
        RoadTemplates.Register();
        ProjectileTemplates.Register();
        HitTemplates.Register();
        AbilityTemplates.Register();
        GroundTemplates.Register();
        TooltipTemplates.Register();
        foreach (var file in Resources.List("art/monsters", "*.svg"))
        {
            var name = file["art/".Length..^".svg".Length];
            Templates.Register(new Template<EnemyView>(name, () => MonsterBuilder.Build(name)));
        }

        Templates.Register(new Template<SceneObject>("effects/status-immune", BuildBubble));
        AddReward("effects/bit-coin", "#FFE28A");
        AddReward("effects/bit-xp", "#BDE6FF");
        AddReward("effects/bit-xp-green", "#CDF2A0");
    }

    /// <summary>Fills the presentation settings with the battle field's templates and tuning.</summary>
    public static void Fill(GameplayPresentationSettings settings)
    {
        settings.enemyField.road = RoadTemplates.CreateSettings();
        settings.enemyField.pathPreview.arrowPrefab = RoadTemplates.Arrow;
        settings.projectiles.shamanAdjacentPoisonHitVfxPrefab = Templates.Find("effects/poison-proc");
        settings.damageTooltips.tooltipPrefab = TooltipTemplates.Damage;
        settings.damageTooltips.criticalTooltipPrefab = TooltipTemplates.CriticalDamage;

        // Roads begin at the edges and right below the counters, where numbers would be cut off or hidden, and end at the base's bar.
        settings.damageTooltips.area = Rect.Between(new Vector2(-3.25f, 0.95f), new Vector2(3.25f, 6.55f));

        // Numbers stand at the feet and on the grass below, which leaves faces, bars and badges free.
        settings.damageTooltips.worldOffset = new Vector3(0f, -0.3f, 0f);
        settings.damageTooltips.staggerOffsets =
        [
            new(0f, 0f, 0f), new(0f, -0.31f, 0f), new(0.72f, -0.06f, 0f), new(-0.72f, -0.06f, 0f), new(0f, 0.31f, 0f),
            new(0.72f, -0.37f, 0f), new(-0.72f, -0.37f, 0f), new(0f, -0.62f, 0f), new(1.2f, 0.25f, 0f), new(-1.2f, 0.25f, 0f),
            new(1.25f, 0.56f, 0f), new(-1.25f, 0.56f, 0f), new(0f, -1.1f, 0f), new(0.76f, -1.04f, 0f), new(-0.76f, -1.04f, 0f),
            new(1.44f, -0.37f, 0f), new(-1.6f, -0.37f, 0f), new(0.4f, -1.41f, 0f), new(-0.4f, -1.41f, 0f),
        ];
        settings.damageTooltips.corrosionDamageColor = Color.FromHex("#FFB067");
        settings.attributeChanges.prefab = TooltipTemplates.AttributeChange;

        // The labels of one fighter take turns instead of lying on each other.
        (settings.attributeChanges.riseDuration, settings.attributeChanges.delayBetweenViewStarts) = (0.7f, 0.6f);
        settings.attributeChanges.worldOffset = new Vector3(0f, -0.2f, 0f);
        settings.masteryCounters.prefab = TooltipTemplates.ChargeCounter;
        settings.masteryCounters.color = Color.FromHex("#7C4FD6");
        BackpackHpBarTemplate.Fill(settings.backpackHpBar);
    }

    /// <summary>The soap bubble around a boss that is immune to statuses.</summary>
    private static SceneObject BuildBubble()
    {
        var bubble = new SceneObject();
        var middle = new Vector2(0f, 0.72f);
        var look = bubble.Transform.AddPicture("effects/status-immune", 100, middle);
        List<SpriteRenderer> parts = [look];
        bubble.Add<Animator>(a => a.Controller = new AnimatorController().Layer("Base", l => l.State("Float", new Clip(1.2f, loop: true)
            .Scale(look.Transform, static t => new Vector2(1.95f + 0.05f * MathF.Sin(t * MathF.Tau), 1.95f - 0.05f * MathF.Sin(t * MathF.Tau)))
            .Track(_ =>
            {
                // It is wider than the boss, so it gives way to the window's edge by itself.
                look.Transform.LocalPosition = new Vector3(middle, 0f);
                look.Transform.Position += new Vector3(MonsterFit.Lean(parts), 0f);
            }))));
        return bubble;
    }

    /// <summary>A coin or a point of experience on its way to the counter, above everything else.</summary>
    private static void AddReward(string path, string trail) => Templates.Register(new Template<SceneObject>(path, () =>
    {
        var reward = new SceneObject();
        reward.Add<Trail>(t =>
        {
            (t.Width, t.Seconds, t.Color) = (0.16f, 0.14f, Color.FromHex(trail).WithAlpha(0.6f));
            (t.LayerName, t.Order) = (SortingPlace.UiLayer, BattleOrder.Rewards);
        });
        var picture = reward.Transform.AddPicture(path, BattleOrder.Rewards + 1);
        picture.LayerName = SortingPlace.UiLayer;
        picture.Transform.LocalScale = new Vector2(1.6f);
        return reward;
    }));
}
