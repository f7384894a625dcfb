using System.Numerics;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Field;

/// <summary>The door at the road's first cell, through which the enemies enter.</summary>
public sealed class RoadDoor : Component, IRoadEnd
{
    /// <summary>The piece of road at the door, drawn leading to the right.</summary>
    public Transform? road;

    /// <summary>The door frame, drawn at the left and mirrored as needed.</summary>
    public Transform? side;

    public DepthOrder? depth;

    public void Join(SceneObject? tile, GridCoord from, GridCoord to)
    {
        // The door's own piece of road takes the tile's place: it has a round end.
        tile?.SetActive(false);
        road!.LocalRotation = float.RadiansToDegrees(MathF.Atan2(to.y, to.x));
        side!.LocalScale = new Vector2(from.x < 0 || (from.x == 0 && to.x < 0) ? -1f : 1f, 1f);

        // An enemy that leaves upwards walks away from the viewer: the door hides it at first.
        depth!.footHeight = to.y > 0 ? -0.25f : 0.25f;
        depth.Apply();
    }
}
