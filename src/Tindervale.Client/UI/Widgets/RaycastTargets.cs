using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Widgets;

public static class UiRaycastBlocker
{
    /// <summary>Makes the element catch the pointer over its whole area, adding a transparent image if it has none.</summary>
    public static Image EnsureTransparentRootBlocker(SceneObject target)
    {
        ArgumentNullException.ThrowIfNull(target);
        var image = target.Get<Image>() ?? target.Add<Image>(i => i.Color = Color.Clear);
        image.RaycastTarget = true;
        return image;
    }
}

/// <summary>Lets the pointer through to what lies behind a tree of elements, for templates that only look like buttons.</summary>
public sealed class DisableRaycastTargetsInHierarchy : Component
{
    public void DisableRaycastTargetsAndRemove()
    {
        var graphics = new List<Graphic>();
        Object.FindAll(graphics, inactive: true);
        foreach (var graphic in graphics) graphic.RaycastTarget = false;
        RuntimeObjectDestroyer.Destroy(this);
    }
}
