using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>Gives a control the name by which tutorials find it, as long as it is switched on.</summary>
public sealed class TutorialAnchor : SceneComponentBase
{
    /// <summary>The anchor's main rectangle. Null means the component's own.</summary>
    public RectTransform root = null!;

    public string? anchorId = "";

    // Optional points; each falls back to the root.
    public RectTransform? holePoint;
    public RectTransform? fingerPoint;
    public RectTransform? arrowPoint;
    public RectTransform? textPoint;

    public string AnchorId => anchorId?.Trim() ?? "";

    public RectTransform? Resolve(TutorialAnchorRolePoint rolePoint)
    {
        var point = rolePoint switch
        {
            TutorialAnchorRolePoint.HolePoint => holePoint,
            TutorialAnchorRolePoint.FingerPoint => fingerPoint,
            TutorialAnchorRolePoint.ArrowPoint => arrowPoint,
            TutorialAnchorRolePoint.TextPoint => textPoint,
            _ => null,
        };
        return point.IsAlive() ? point : root;
    }

    /// <summary>Sets the root and id of an anchor added at run time, and registers it under the new id.</summary>
    public void Configure(RectTransform? anchorRoot, string? anchorKey, bool clearRolePoints)
    {
        if (IsActiveAndEnabled) TutorialAnchorRegistry.Shared.Unregister(this);
        root = anchorRoot.IsAlive() ? anchorRoot : (RectTransform)Transform;
        anchorId = anchorKey ?? "";
        if (clearRolePoints) holePoint = fingerPoint = arrowPoint = textPoint = null;
        if (IsActiveAndEnabled) TutorialAnchorRegistry.Shared.Register(this);
    }

    protected override void OnWake()
    {
        root ??= (RectTransform)Transform;
        base.OnWake();
    }

    protected override void OnEnable() => TutorialAnchorRegistry.Shared.Register(this);

    protected override void OnDisable() => TutorialAnchorRegistry.Shared.Unregister(this);
}
