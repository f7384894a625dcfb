using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Core;

/// <summary>Turns the scale of an element into its size; it looks as large as before.</summary>
public sealed class RectTransformScaleToDelta : Component
{
    public void Recalculate()
    {
        var area = (RectTransform)Transform;
        var scale = area.LocalScale;
        if (Numbers.Approximately(scale.X, 1f) && Numbers.Approximately(scale.Y, 1f)) return;
        var size = area.Size * Vector2.Abs(scale);
        area.SetSize(Axis.Horizontal, size.X);
        area.SetSize(Axis.Vertical, size.Y);
        area.LocalScale = Vector2.One;
    }

    public void RecalculateAndRemove()
    {
        Recalculate();
        RuntimeObjectDestroyer.Destroy(this);
    }
}
