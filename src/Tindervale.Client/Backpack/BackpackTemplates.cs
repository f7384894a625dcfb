using Tindervale.Client.Backpack.Fighters;
using Tindervale.Client.Backpack.Grid;
using Tindervale.Client.Presentation;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Visuals;

namespace Tindervale.Client.Backpack;

/// <summary>The templates of what lies and stands in the backpack, under the names that content gives them.</summary>
public static class BackpackTemplates
{
    /// <summary>Above the weapons, so that their cloths do not hide it.</summary>
    private const int AuraOrder = 500;

    /// <summary>An empty cell, a unit of the world wide.</summary>
    public static Template<BackpackGridCellView> GridCell { get; } = new("backpack/cell", () =>
    {
        var cell = new SceneObject();
        var square = cell.Add<SpriteRenderer>(r => r.Sprite = PlaceholderSpriteLibrary.WhiteSquare);
        cell.Add<BackpackGridCellView>(c => c.spriteRenderer = square);
        return cell;
    });

    /// <summary>To be called before content is read, which the catalog comes from.</summary>
    public static void Register(Func<WeaponVisualCatalog?> weaponVisuals)
    {
        FighterTemplates.Register(weaponVisuals);
        Templates.Register(GridCell);
        foreach (var cloth in Resources.List("art/themes", "cloth.svg"))
            RegisterDrawing(cloth, SortingPlace.DefaultLayer, BattleOrder.Backpack);
        foreach (var label in Resources.List("art/themes", "label-*.svg"))
            RegisterDrawing(label, SortingPlace.DefaultLayer, BattleOrder.Backpack);
        foreach (var aura in Resources.List("art/effects", "aura-*.svg"))
            RegisterDrawing(aura, SortingPlace.TowerLayer, AuraOrder);
    }

    /// <summary>Gives the groups of the backpack what they show.</summary>
    public static void Fill(BackpackPresentationSettings settings)
    {
        settings.grid.cellPrefab = settings.preview.highlightPrefab = GridCell;
        settings.blockedCells.labelPrefab = Templates.Find("themes/meadow/label-1");
        settings.blockedCells.unavailableLabelPrefab = Templates.Find("themes/meadow/label-2");
        settings.placedItems.sortingLayerName = SortingPlace.TowerLayer;
    }

    private static void RegisterDrawing(string file, string layer, int order)
    {
        var name = file["art/".Length..^".svg".Length];
        Templates.Register(new Template<SceneObject>(name, () =>
        {
            var item = new SceneObject(name);
            item.Add<SpriteRenderer>(r => (r.Sprite, r.LayerName, r.Order) = (SpriteStore.Find(name), layer, order));
            return item;
        }));
    }
}
