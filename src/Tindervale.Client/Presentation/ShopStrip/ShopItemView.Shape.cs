/*
 * Draws a weapon's shape into a 4 x 4 block of cell graphics by switching on the cells it covers
 * and tinting them by level. RenderShape measures the shape, centres it and leaves behind
 * CurrentShape and _previewShift, which the gesture code reads to turn a press into a cell and the
 * drag hint reads to find the shape's middle. The two belong together and must describe the same
 * shape. Problems are logged, not thrown.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.ShopStrip;

// The small picture of the weapon's shape. Its cells stand in rows from the lower left on.
public sealed partial class ShopItemView
{
    private const int PreviewGridSize = 4;
    private const int PreviewCellCount = PreviewGridSize * PreviewGridSize;

    public RectTransform previewCellsRoot = null!;
    public Color level1Color = new(0.8f, 0.8f, 0.8f);
    public Color level2Color = new(0.45f, 0.8f, 0.45f);
    public Color level3Color = new(0.35f, 0.65f, 0.95f);
    public Color level4Color = new(0.95f, 0.78f, 0.25f);

    private readonly Graphic?[] _previewCells = new Graphic?[PreviewCellCount];

    /// <summary>The offset from the shape's own coordinates to the cells of the 4 x 4 picture.</summary>
    private GridCoord _previewShift;

    /// <summary>Where the middle of the shape stands in the picture, in cells. It is not always the picture's own middle.</summary>
    private Vector2 MiddleOfShape => CurrentShape is { HasCells: true, occupiedCells: var cells }
        ? MiddleOf(cells) + new Vector2(_previewShift.x, _previewShift.y)
        : new Vector2(0.5f * PreviewGridSize);

    public void RenderShape(ShapeLayoutData? shape, int level, string? weaponId)
    {
        // The cells are looked up first, so that clearing reaches the present children; clearing
        // also nulls CurrentShape, so the new shape must be set after it.
        CachePreviewCells();
        ClearPreview();
        CurrentShape = shape;
        _previewShift = default;
        if (shape is not { HasCells: true })
        {
            LogShapeError($"cannot render shape for weaponId={weaponId} because shape is missing.");
            return;
        }

        var (min, max) = (shape.occupiedCells[0], shape.occupiedCells[0]);
        foreach (var cell in shape.occupiedCells)
        {
            min = new GridCoord(Math.Min(min.x, cell.x), Math.Min(min.y, cell.y));
            max = new GridCoord(Math.Max(max.x, cell.x), Math.Max(max.y, cell.y));
        }

        var (width, height) = (max.x - min.x + 1, max.y - min.y + 1);
        if (width > PreviewGridSize || height > PreviewGridSize)
        {
            LogShapeError($"cannot fit weaponId={weaponId} into 4x4 preview. Bounding box size is {width}x{height}.");
            return;
        }

        // Halving rounds down, so an odd leftover puts the shape nearer the left or lower edge.
        // Cells (1,0), (2,0) and (2,1) make a 2 x 2 box; the shift is (1,1) - (1,0) = (0,1), and
        // cell (2,1) lights column 2, row 2, index 10.
        _previewShift = new GridCoord((PreviewGridSize - width) / 2, (PreviewGridSize - height) / 2) - min;
        var color = GetLevelColor(level);
        foreach (var cell in shape.occupiedCells)
        {
            var (column, row) = (cell.x + _previewShift.x, cell.y + _previewShift.y);
            var index = column + PreviewGridSize * row;
            if (_previewCells[index] is not { } graphic)
            {
                LogShapeError($"is missing preview cell graphic at index {index} for weaponId={weaponId}.");
                // Cells lit so far go dark again and CurrentShape becomes null, so a half-drawn
                // shape cannot be grabbed by a cell.
                ClearPreview();
                return;
            }

            graphic.Object.SetActive(true);
            graphic.Color = color;
        }
    }

    /// <summary>
    /// The added half suits a grid where cell (0,0) covers 0 to 1, as the Floor in the press lookup
    /// expects.
    /// </summary>
    private static Vector2 MiddleOf(List<GridCoord> cells) => new WeaponShapeGeometry(cells, 1f).CenterInCells + new Vector2(0.5f);

    private void CachePreviewCells()
    {
        // Child order is the index, column + 4 * row. Missing children leave null slots, and those
        // past the sixteenth are ignored.
        for (var i = 0; i < PreviewCellCount; i++)
            _previewCells[i] = i < previewCellsRoot.ChildCount ? previewCellsRoot.ChildAt(i).Object.Get<Graphic>() : null;
        ValidatePreviewCellCount();
    }

    private void ValidatePreviewCellCount()
    {
        if (previewCellsRoot.ChildCount == PreviewCellCount) return;
        LogShapeError($"expects exactly 16 preview cells under '{previewCellsRoot.Name}', but found {previewCellsRoot.ChildCount}.");
    }

    private void ClearPreview()
    {
        CurrentShape = null;
        foreach (var cell in _previewCells) cell?.Object.SetActive(false);
    }

    private Color GetLevelColor(int level)
    {
        // This only logs; ColorOf then gives level1Color for every level but 2, 3 and 4.
        if (level is < 1 or > BackpackItemData.HighestTier)
            LogShapeError($"received unsupported weapon level {level}. Falling back to level 1 color.");
        return ColorOf(level);
    }

    private Color ColorOf(int level) => level switch { 2 => level2Color, 3 => level3Color, 4 => level4Color, _ => level1Color };

    private void LogShapeError(string text) => Log.Error($"ShopItemView on '{Object.Name}' {text}", this);
}
