using System.Numerics;
using Tindervale.Client.Field;
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Weapons;

namespace Tindervale.Client.Effects;

/// <summary>Where the one view of a whole field effect stands.</summary>
internal static class FieldEffectPlaces
{
    // The middle of the field's height, and what stands for the middle of its width.
    private const int FixedVerticalRow = 2;
    private const int FixedHorizontalColumn = 2;

    /// <param name="origin">The cell of the weapon in the backpack; the field has the same cells.</param>
    public static Vector3 Find(GridToWorldMapper mapper, GridCoord origin, EnemyFieldEffectShapeType shapeType) =>
        mapper.ToWorld(shapeType switch
        {
            EnemyFieldEffectShapeType.Vertical => new GridCoord(origin.x, FixedVerticalRow),
            EnemyFieldEffectShapeType.Horizontal => new GridCoord(FixedHorizontalColumn, origin.y),
            _ => origin,
        });
}
