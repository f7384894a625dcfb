using System.Globalization;
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Services.Promotion;

/// <summary>
/// Checks whether the box for the publisher's films is large enough: on the smallest phones its sides
/// must still measure 140 of the screen's 320 points.
/// </summary>
public sealed class PromoBoxResizer : SceneComponentBase
{
    private const float MinLogicalSize = 140f;
    private const float BaselineWidth = 320f;

    private static readonly Vector2 s_fallback = new(1440f, 2960f);

    /// <summary>The size of the screen that the box was drawn for; zero for the game's own.</summary>
    public Vector2 ReferenceOverride { get; set; }

    public string Status { get; private set; } = "";

    public void Recalculate()
    {
        var (reference, source) = FindReference();
        var smallest = reference.X * MinLogicalSize / BaselineWidth;
        Status = string.Create(CultureInfo.InvariantCulture, $"Ref {reference.X}×{reference.Y} ({source}) | need ≥ {smallest} px | ");
        if (Transform is not RectTransform box)
        {
            Status += "RectTransform not found";
            return;
        }

        var isTooSmall = box.Size.X < smallest || box.Size.Y < smallest;
        Status += string.Create(
            CultureInfo.InvariantCulture, $"current {box.Size.X}×{box.Size.Y} px | {(isTooSmall ? "TOO SMALL" : "OK")}");
    }

    protected override void OnStart() => Recalculate();

    private (Vector2 Size, string Source) FindReference()
    {
        if (ReferenceOverride is { X: > 0f, Y: > 0f }) return (ReferenceOverride, "override");

        // A canvas that follows the camera scales with the screen; one that stands in the world does not.
        return Canvas.Of(Transform)?.Root is { Mode: CanvasMode.Camera } ? (Screen.Size, "canvas scaler") : (s_fallback, "fallback (1440×2960)");
    }
}
