using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Field;

/// <summary>An arrow that runs along the road. Its drawing points up.</summary>
public sealed class PathPreviewArrowView : SceneComponentBase
{
    private const float DirectionEpsilon = 1e-4f;

    internal SceneObject? picture;

    public void SetVisible(bool isVisible) => picture?.SetActive(isVisible);

    /// <summary>A direction of no length leaves the arrow turned as it is.</summary>
    public void SetPose(Vector3 worldPosition, Vector2 direction)
    {
        Transform.Position = worldPosition;
        if (direction.LengthSquared() > DirectionEpsilon) Transform.Up = direction;
    }
}
