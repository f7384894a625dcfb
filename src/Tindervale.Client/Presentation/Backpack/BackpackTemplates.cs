using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Backpack.Cells;
using Tindervale.Client.Presentation.Backpack.Fighters;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Backpack;

/// <summary>The templates of what lies and stands in the backpack, under the names that content gives them.</summary>
public static class BackpackTemplates
{
    /// <summary>Sorting order of aura badges: above the weapons, whose cloths would hide them.</summary>
    private const int AuraBadgeOrder = 500;

    /// <summary>Sorting order of highlights on other weapons: above the weapons, below their effects.</summary>
    private const int ForeignHighlightOrder = 400;

    /// <summary>Alpha of a cell highlight's tint. The sprite adds transparency of its own, except at the rim.</summary>
    private const float HighlightAlpha = 0.78f;

    /// <summary>An empty cell, a unit of the world wide.</summary>
    public static Template<BackpackGridCellView> GridCell { get; } = new("backpack/cell", static () => BuildCell("ui/square"));

    /// <summary>A cell that lights up.</summary>
    public static Template<BackpackGridCellView> Highlight { get; } = new("backpack/highlight", static () => BuildCell("effects/cell"));

    /// <summary>Registers the templates. Call before content is loaded; the catalog is looked up lazily.</summary>
    public static void Register(Func<WeaponVisualCatalog?> weaponVisuals)
    {
        FighterTemplates.Register(weaponVisuals);
        Templates.Register(GridCell);
        Templates.Register(Highlight);
        BlockedCellTemplates.Register();
        foreach (var cloth in Resources.List("art/themes", "cloth.svg"))
            RegisterDrawing(cloth, BuildCloth);
        foreach (var aura in Resources.List("art/effects", "aura-*.svg"))
            RegisterDrawing(aura, BuildAuraMark);
    }

    /// <summary>Assigns the backpack's templates, colours and sorting to its presentation settings.</summary>
    public static void Fill(BackpackPresentationSettings settings)
    {
        settings.grid.cellPrefab = GridCell;
        settings.placedItems.sortingLayerName = SortingPlace.TowerLayer;
        (settings.dragItem.sortingLayerName, settings.dragItem.sortingOrder) = (SortingPlace.UiLayer, BattleOrder.DraggedWeapon);

        var blocked = settings.blockedCells;
        blocked.labelPrefab = Templates.Find("themes/meadow/label-1");
        blocked.unavailableLabelPrefab = Templates.Find("themes/meadow/label-2");
        (blocked.affordableColor, blocked.insufficientColor) = (Color.FromHex("#2A1A3A"), Palette.Bad);

        var preview = settings.preview;
        preview.highlightPrefab = Highlight;
        preview.validColor = Color.FromHex("#7BE05A").WithAlpha(HighlightAlpha);
        preview.invalidColor = Palette.Bad.WithAlpha(HighlightAlpha);
        preview.mergeColor = Color.FromHex("#FFD75E").WithAlpha(HighlightAlpha);
        preview.mergeInsufficientColor = Palette.Warning.WithAlpha(HighlightAlpha);

        // Highlights that concern another weapon are drawn over that weapon.
        preview.invalidSortingOrder = preview.mergeSortingOrder = preview.mergeInsufficientSortingOrder = ForeignHighlightOrder;
    }

    private static SceneObject BuildCell(string drawing)
    {
        var cell = new SceneObject();
        var square = cell.Add<SpriteRenderer>(r => r.Sprite = SpriteStore.Find(drawing));
        cell.Add<BackpackGridCellView>(c => c.spriteRenderer = square);
        return cell;
    }

    private static SceneObject BuildCloth(string drawing)
    {
        var cloth = new SceneObject(drawing);
        cloth.Add<SpriteRenderer>(r => (r.Sprite, r.Order) = (SpriteStore.Find(drawing), BattleOrder.Backpack));
        return cloth;
    }

    private static SceneObject BuildAuraMark(string drawing)
    {
        var mark = new SceneObject(drawing);
        mark.Transform.AddPicture(drawing + "#lining", BattleOrder.AuraLining);
        var badge = mark.Transform.AddPicture(drawing + "#badge", AuraBadgeOrder, Pictures.RequireFigure(drawing).Find("badge")!.Pivot);
        badge.LayerName = SortingPlace.TowerLayer;
        mark.Add<AuraMarkView>(m => m.badge = badge.Object);
        return mark;
    }

    private static void RegisterDrawing(string file, Func<string, SceneObject> build)
    {
        var name = file["art/".Length..^".svg".Length];
        Templates.Register(new Template<SceneObject>(name, () => build(name)));
    }
}
