using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>A hole with its anchors resolved to controls.</summary>
/// <param name="Target">What the hole is cut around.</param>
/// <param name="RaycastTarget">What takes the presses.</param>
public readonly record struct MetaTutorialResolvedHole(MetaTutorialHoleData Data, RectTransform Target, RectTransform RaycastTarget)
{
    /// <summary>Whether both controls are there to be seen.</summary>
    public bool IsShown =>
        Target.IsAlive() && Target.Object.ActiveInHierarchy && RaycastTarget.IsAlive() && RaycastTarget.Object.ActiveInHierarchy;

    /// <summary>Returns false while something else lies over the control, such as a window that has just opened.</summary>
    public bool CanBePressed()
    {
        if (Camera.Main is not { } camera) return false;
        var place = camera.ToScreen(RaycastTarget.WorldCenter);
        if (Hits.At(new Vector2(place.X, place.Y), out _) is not { } hit) return false;
        if (hit.Transform.IsWithin(RaycastTarget)) return true;

        // A part of a button that is no target itself.
        var button = RaycastTarget.Object.FindUp<Button>(inactive: false);
        return button is not null && button == hit.Object.FindUp<Button>(inactive: false);
    }
}

/// <summary>A step that is given in places of the screen, without anchors.</summary>
public readonly record struct MetaTutorialResolvedPresentation
{
    public IReadOnlyList<MetaTutorialResolvedHole> Holes { get; init; }

    public MetaTutorialStepCompletionMode CompletionMode { get; init; }

    public MetaTutorialStepAnimationData Animation { get; init; }

    public string TextLocalizationKey { get; init; }

    public string TextLocalizationGroup { get; init; }

    public Vector2 TextScreenPosition { get; init; }

    public Vector2 ArrowScreenPosition { get; init; }

    public MetaTutorialArrowDirection ArrowDirection { get; init; }

    public Vector3 ArrowScale { get; init; }

    public bool ShowNoThanksButton { get; init; }
}
