using System.Numerics;
using Tindervale.Client.Presentation.Field;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Positions a field effect that is shown as a single view.</summary>
internal static class FieldEffectPlaces
{
    private const int FixedVerticalRow = 2;
    private const int FixedHorizontalColumn = 2;

    /// <summary>Drawings are centred, and the middle of a field seven cells wide lies one cell to the right of the fixed column.</summary>
    private const int HorizontalArtOffset = 1;

    /// <param name="origin">The cell of the weapon in the backpack; the field has the same cells.</param>
    public static Vector3 Find(GridToWorldMapper mapper, GridCoord origin, EnemyFieldEffectShapeType shapeType) =>
        mapper.ToWorld(shapeType switch
        {
            EnemyFieldEffectShapeType.Vertical => new GridCoord(origin.x, FixedVerticalRow),
            EnemyFieldEffectShapeType.Horizontal => new GridCoord(FixedHorizontalColumn + HorizontalArtOffset, origin.y),
            _ => origin,
        });
}
