namespace Tindervale.Gameplay.Core;

/// <summary>The cells a weapon covers, as offsets from its origin. Shapes are never turned or mirrored.</summary>
public sealed class ShapeLayoutData
{
    public List<GridCoord> occupiedCells = [];

    // A saved or authored record may hold null in place of the list.
    public bool HasCells => occupiedCells is { Count: > 0 };

    public ShapeLayoutData Clone() => new() { occupiedCells = occupiedCells is null ? [] : [.. occupiedCells] };
}
