using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>Fades an element with all below it and controls their pointer input. Nested groups combine.</summary>
public sealed class CanvasGroup : Component, IVisualGroup
{
    public float Alpha { get; set; } = 1f;

    /// <summary>While false, nothing below can be clicked, but the group still blocks the pointer.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>While false, the pointer passes through to what lies behind.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    public void Enter(ref VisualState state) => state.Alpha *= Math.Clamp(Alpha, 0f, 1f);

    /// <summary>Whether all groups above allow clicks.</summary>
    public static bool AllowsUse(Transform element)
    {
        for (var above = element; above is not null; above = above.Parent)
        {
            if (above.Object.Get<CanvasGroup>() is { Enabled: true, Interactable: false }) return false;
        }

        return true;
    }
}
