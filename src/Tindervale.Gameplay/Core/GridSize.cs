namespace Tindervale.Gameplay.Core;

/// <summary>A number of columns and rows. The field names are those of content and save files.</summary>
public record struct GridSize
{
    public int width;
    public int height;

    public GridSize(int width, int height)
    {
        this.width = width;
        this.height = height;
    }

    public readonly bool Contains(GridCoord coord) =>
        coord.x >= 0 && coord.x < width && coord.y >= 0 && coord.y < height;

    public override readonly string ToString() => FormattableString.Invariant($"{width}x{height}");
}
