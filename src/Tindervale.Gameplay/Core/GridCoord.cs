namespace Tindervale.Gameplay.Core;

/// <summary>A cell: column and row. The field names are those of content and save files.</summary>
public record struct GridCoord
{
    public int x;
    public int y;

    public GridCoord(int x, int y)
    {
        this.x = x;
        this.y = y;
    }

    public static GridCoord operator +(GridCoord a, GridCoord b) => new(a.x + b.x, a.y + b.y);

    public static GridCoord operator -(GridCoord a, GridCoord b) => new(a.x - b.x, a.y - b.y);

    public override readonly int GetHashCode() => unchecked(x * 397) ^ y;

    public override readonly string ToString() => FormattableString.Invariant($"({x},{y})");
}
