using Tindervale.Client.Common;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Tutorials;

/// <summary>Gives a control the name by which tutorials find it, as long as it is switched on.</summary>
public sealed class TutorialAnchor : SceneComponentBase
{
    /// <summary>The component's own rectangle if there is none.</summary>
    public RectTransform? root;

    public string? anchorId = "";

    // Each may be missing: then it is the root.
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

    /// <summary>For anchors that code adds, which are switched on before they have a name.</summary>
    public void Configure(RectTransform? anchorRoot, string? anchorKey, bool clearRolePoints)
    {
        if (IsActiveAndEnabled) TutorialAnchorRegistry.Shared.Unregister(this);
        root = anchorRoot.IsAlive() ? anchorRoot : Transform as RectTransform;
        anchorId = anchorKey ?? "";
        if (clearRolePoints) holePoint = fingerPoint = arrowPoint = textPoint = null;
        if (IsActiveAndEnabled) TutorialAnchorRegistry.Shared.Register(this);
    }

    protected override void OnWake()
    {
        if (!root.IsAlive()) root = Transform as RectTransform;
        base.OnWake();
    }

    protected override void ValidateDependencies() => RequireAssigned(root, nameof(root));

    protected override void OnEnable() => TutorialAnchorRegistry.Shared.Register(this);

    protected override void OnDisable() => TutorialAnchorRegistry.Shared.Unregister(this);
}
