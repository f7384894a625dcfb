using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

public enum CanvasMode
{
    /// <summary>Lies over the picture and follows the camera; its units are those of the screen.</summary>
    Camera,

    /// <summary>Stands in the world like anything else; its units are the world's.</summary>
    World,
}

/// <summary>
/// Holds elements of the user interface. A canvas below another one belongs to it; with <see cref="OverrideSorting"/> it
/// is still drawn at a place of its own. The layer is "UI" unless another is named.
/// </summary>
public sealed class Canvas : SortedComponent, IVisualGroup
{
    private static readonly List<Canvas> s_live = [];
    private static readonly CallList s_beforeDrawing = new();

    public Canvas() => LayerName = SortingPlace.UiLayer;

    /// <summary>Raised just before drawing: the last moment in which anything may be changed.</summary>
    public static event Action PreRender
    {
        add => s_beforeDrawing.Add(value);
        remove => s_beforeDrawing.Remove(value);
    }

    public CanvasMode Mode { get; set; }

    /// <summary>The distance from the camera; it affects only the canvas' position.</summary>
    public float PlaneDistance { get; set; } = 10f;

    public bool OverrideSorting { get; set; }

    /// <summary>The outermost canvas above this one, or itself.</summary>
    public Canvas Root => Transform.Parent is { } parent && Of(parent) is { } outer ? outer.Root : this;

    /// <summary>The camera that shows the canvas: its scene's, or else the active scene's.</summary>
    public Camera? Camera => Camera.Of(Object.Scene) ?? Camera.Main;

    /// <summary>The canvas in which an element stands, whether it is switched on or not.</summary>
    public static Canvas? Of(Transform element) => element.Object.FindUp<Canvas>(inactive: true);

    public void Enter(ref VisualState state)
    {
        var isRoot = IsRoot;
        if (isRoot || OverrideSorting) state.BeginUnit(Sorting, outside: !isRoot);
    }

    protected override void OnWake() => FollowCamera();

    protected override void OnEnable()
    {
        s_live.Add(this);
        FollowCamera();
    }

    protected override void OnDisable() => s_live.Remove(this);

    internal static void FollowCameras()
    {
        for (var i = 0; i < s_live.Count; i++) s_live[i].FollowCamera();
    }

    internal static void RaisePreRender() => s_beforeDrawing.Call();

    internal static void Reset()
    {
        s_live.Clear();
        s_beforeDrawing.Clear();
    }

    private bool IsRoot => Transform.Parent is not { } parent || Of(parent) is null;

    private void FollowCamera()
    {
        if (Mode != CanvasMode.Camera || !IsRoot || Transform is not RectTransform area || Camera is not { } camera) return;
        area.Pivot = Alignment.Center.Point;
        area.SetSize(Axis.Horizontal, Screen.Width);
        area.SetSize(Axis.Vertical, Screen.Height);
        area.LocalScale = new Vector2(camera.UnitsPerPixel) / (area.Parent?.Scale ?? Vector2.One);
        area.Rotation = camera.Transform.Rotation;
        area.Position = camera.Transform.Position + camera.Forward * PlaneDistance;
    }
}

/// <summary>Marks a canvas that receives pointer input. All canvases do; the marker only serves look-ups.</summary>
public sealed class CanvasRaycaster : Component;
