using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Debugging.SceneViews;

/// <summary>Fills several images by one height, as if they were one, so that a fill can be tuned by eye.</summary>
public sealed class UiSharedVerticalFillShaderDebugView : Component
{
    private const float SmallestFillHeight = 0.0001f;
    private const float GizmoSizeUnit = 0.01f;

    private static readonly int s_fill01 = Material.Id("_Fill01");
    private static readonly int s_fillOriginY = Material.Id("_FillOriginY");
    private static readonly int s_fillPivotOffsetY = Material.Id("_FillPivotOffsetY");
    private static readonly int s_fillHeight = Material.Id("_FillHeight");
    private static readonly int s_invertFill = Material.Id("_InvertFill");

    /// <summary>The transform whose world height is the fill's origin.</summary>
    public RectTransform? pivotTransform;

    public Image[] targetImages = [];
    public float fill01;
    public float fillPivotOffsetY;
    public float fillHeight = 100f;
    public bool invertFill;

    /// <summary>Gives each image a material of its own, so that others with the same one stay as they are.</summary>
    public bool instantiateMaterials = true;

    public bool drawGizmos = true;

    /// <summary>The gizmo spheres' radius, in hundredths of a world unit.</summary>
    public float gizmoSphereRadius = 8f;

    public bool drawCurrentFillMarker = true;

    private readonly Dictionary<Image, RuntimeMaterial> _runtimeMaterials = [];

    /// <summary>Takes all images below this component, also those that are switched off.</summary>
    public void CollectChildImages()
    {
        var images = new List<Image>();
        Object.FindAll(images, inactive: true);
        targetImages = [.. images];
    }

    public void SetupMaterials()
    {
        foreach (var (image, material) in _runtimeMaterials)
        {
            if (!image.IsAlive() || !material.Own.IsAlive()) _runtimeMaterials.Remove(image);
        }

        if (!instantiateMaterials) return;
        foreach (var image in targetImages)
        {
            if (image.IsAlive()) SetupMaterial(image);
        }
    }

    public void SetOriginFromPivot() => ApplyShaderValues();

    public void ApplyShaderValues()
    {
        if (!pivotTransform.IsAlive())
        {
            Log.Warning($"UiSharedVerticalFillShaderDebugView on {Name}: Pivot Transform is not assigned.", this);
            return;
        }

        fillHeight = Math.Max(SmallestFillHeight, fillHeight);
        if (instantiateMaterials) SetupMaterials();
        foreach (var image in targetImages)
        {
            if (!image.IsAlive() || !image.Material.IsAlive()) continue;
            image.Material.SetFloat(s_fill01, fill01);
            image.Material.SetFloat(s_fillOriginY, pivotTransform.Position.Y);
            image.Material.SetFloat(s_fillPivotOffsetY, fillPivotOffsetY);
            image.Material.SetFloat(s_fillHeight, fillHeight);
            image.Material.SetFloat(s_invertFill, invertFill ? 1f : 0f);
        }
    }

    /// <summary>Gives the images that still show a material made here the one back that they came with.</summary>
    public void RestoreSharedMaterials()
    {
        foreach (var (image, material) in _runtimeMaterials)
        {
            if (image.IsAlive() && image.Material == material.Own) image.Material = material.Shared.IsAlive() ? material.Shared : null;
        }
    }

    public void DestroyRuntimeMaterials()
    {
        foreach (var material in _runtimeMaterials.Values) Lifetime.Destroy(material.Own);
        _runtimeMaterials.Clear();
    }

    protected override void OnEnable()
    {
        ApplyShaderValues();
        DeveloperGui.Draw += DrawGizmos;
    }

    protected override void OnDisable()
    {
        DeveloperGui.Draw -= DrawGizmos;

        // Images left with a destroyed material could not be filled again when this comes back.
        RestoreSharedMaterials();
        DestroyRuntimeMaterials();
    }

    private void SetupMaterial(Image image)
    {
        if (!_runtimeMaterials.TryGetValue(image, out var known))
        {
            if (!image.Material.IsAlive())
            {
                Log.Warning($"UiSharedVerticalFillShaderDebugView on {Name}: Image {image.Name} has no material assigned.", image);
                return;
            }

            var copy = new Material(image.Material) { Name = image.Material.Name + " (UI Fill Instance)" };
            known = new RuntimeMaterial(image.Material, copy);
            _runtimeMaterials.Add(image, known);
        }

        image.Material = known.Own;
    }

    private void DrawGizmos()
    {
        if (!drawGizmos || !pivotTransform.IsAlive()) return;
        var radius = gizmoSphereRadius * GizmoSizeUnit;
        var pivot = pivotTransform.Position;
        var start = pivot + new Vector3(0f, fillPivotOffsetY, 0f);
        var end = start + new Vector3(0f, fillHeight, 0f);
        Gizmos.Sphere(pivot, radius, Color.White);
        Gizmos.Sphere(start, radius, new Color(0f, 1f, 0f));
        Gizmos.Sphere(end, radius, new Color(1f, 0f, 0f));
        Gizmos.Line(start, end, new Color(1f, 0.92156863f, 0.015686275f));
        if (!drawCurrentFillMarker) return;
        var fill = Math.Clamp(invertFill ? 1f - fill01 : fill01, 0f, 1f);
        Gizmos.Sphere(Vector3.Lerp(start, end, fill), radius * 1.1f, new Color(0f, 1f, 1f));
    }

    private readonly record struct RuntimeMaterial(Material Shared, Material Own);
}
