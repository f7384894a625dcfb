using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Field;

/// <summary>The ground of a theme. Its decorations are hidden on the cells of the road.</summary>
public sealed class FieldGround : Component
{
    private readonly List<(GridCoord Cell, SceneObject Plant)> _plants = [];

    public void AddPlant(GridCoord cell, SceneObject plant) => _plants.Add((cell, plant));

    public void ClearWay(List<GridCoord> roadCells)
    {
        foreach (var (cell, plant) in _plants) plant.SetActive(!roadCells.Contains(cell));
    }
}
