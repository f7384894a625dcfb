using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>Shows its element, and all below it, only within its rectangle; the pointer finds nothing outside either.</summary>
public sealed class RectMask : Component, IVisualGroup
{
    private readonly ClipArea _area = new();

    public void Enter(ref VisualState state)
    {
        if (Transform is not RectTransform rect) return;
        _area.Set(state.Clip, rect.Rect, rect.Matrix);
        state.Clip = _area;
    }
}
