using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Presentation;

/// <summary>
/// Lays the battle out: the field with its seven by five cells above, the backpack of the same size below it, and between
/// them a row of half hidden cells through which the road leads. A cell is a unit of the world, the camera stands at (0, 0).
/// </summary>
public static class GameplaySceneRoots
{
    private static readonly Vector3 s_field = new(-3.5f, 1.4167f, 0f);
    private static readonly Vector3 s_backpack = new(-3.5f, -4.5f, 0f);

    /// <summary>The point just past the gate at which the firefighter's jet widens into a wave.</summary>
    private static readonly Vector3 s_gate = new(0f, 1.1f, 0f);

    /// <summary>The part of the world that is neither cut off by the window nor covered by the counters along its upper edge.</summary>
    public static Rect ClearArea { get; } = Rect.Between(new Vector2(-3.72f, -7.7f), new Vector2(3.72f, 6.9f));

    /// <summary>The height of the field's lower edge, behind which the gate stands.</summary>
    public static float FieldBottom => s_field.Y;

    public static GameplaySceneRootsSettings Build(Scene scene)
    {
        var field = Add("EnemyField", s_field);
        var backpack = Add("Backpack", s_backpack);
        return new GameplaySceneRootsSettings
        {
            locationVisualRoot = Below(field, "Location"),
            enemyFieldRoot = field,
            enemyRoadRoot = Below(field, "Road"),
            enemyFieldEffectsRoot = Below(field, "FieldEffects"),
            enemyFieldEffectPreviewRoot = Below(field, "FieldEffectPreview"),
            spawnedEnemiesRoot = Below(field, "Enemies"),
            backpackThemeWallRoot = Below(backpack, "Wall"),
            backpackThemeGridCellsRoot = Below(backpack, "ThemeGrid"),
            backpackGridRoot = backpack,
            backpackGridCellsRoot = Below(backpack, "Cells"),
            backpackBlockedLabelsRoot = Below(backpack, "BlockedCells"),
            backpackPreviewHighlightsRoot = Below(backpack, "Highlights"),
            backpackPlacedItemsRoot = Below(backpack, "Weapons"),
            backpackDragItemRoot = Below(backpack, "DraggedWeapon"),
            projectilesRoot = Add("Projectiles", Vector3.Zero),
            fireFighterProjectilePoint = Add("FirefighterPoint", s_gate),
            healthBarCanvasRoot = AddCanvas("BaseHpBar", SortingPlace.DragLayer, BattleOrder.BaseHpBar),
            damageTooltipsRoot = AddCanvas("Numbers", SortingPlace.DragLayer, BattleOrder.Numbers),
            criticalDamageTooltipsRoot = AddCanvas("CriticalNumbers", SortingPlace.DragLayer, BattleOrder.CriticalNumbers),
        };

        Transform Add(string name, Vector3 position)
        {
            var root = new SceneObject(name);
            root.Transform.LocalPosition = position;
            scene.Add(root);
            return root.Transform;
        }

        Transform AddCanvas(string name, string layer, int order)
        {
            var canvas = Element(name).With<Canvas>(c => (c.Mode, c.LayerName, c.Order) = (CanvasMode.World, layer, order));
            scene.Add(canvas.Object);
            return canvas;
        }
    }

    private static Transform Below(Transform parent, string name) => new SceneObject(name, parent).Transform;
}
