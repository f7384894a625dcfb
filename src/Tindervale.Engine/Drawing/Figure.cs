using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Drawing.Svg;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>A moving part of a figure. Places are world units from the figure's origin, y up.</summary>
public sealed record FigurePart(string Name, Sprite Sprite, Vector2 Pivot)
{
    /// <summary>The part that this one follows.</summary>
    public string? Parent { get; init; }

    /// <summary>Where the part points as drawn, in degrees counter-clockwise from the right.</summary>
    public float? Aim { get; init; }

    /// <summary>Shown only while the game says so.</summary>
    public bool IsHidden { get; init; }

    /// <summary>Where shots leave.</summary>
    public Vector2? Muzzle { get; init; }

    /// <summary>Where a small number hangs.</summary>
    public Vector2? Counter { get; init; }

    /// <summary>Where shots hit and throws begin.</summary>
    public Vector2? Shoot { get; init; }
}

/// <summary>The moving parts of a drawing, the lowest first.</summary>
public sealed class Figure
{
    private static readonly Dictionary<string, Figure> s_figures = new(StringComparer.Ordinal);

    private Figure(string path, IReadOnlyList<FigurePart> parts)
    {
        Path = path;
        Parts = parts;
    }

    public string Path { get; }

    public IReadOnlyList<FigurePart> Parts { get; }

    /// <summary>The figure at a path below the art folder, or null if there is none.</summary>
    public static Figure? Load(string? path)
    {
        if (string.IsNullOrEmpty(path)) return null;
        if (s_figures.TryGetValue(path, out var known)) return known;
        if (SpriteStore.Read(path) is not { } file) return null;
        var parts = new List<FigurePart>();
        foreach (var part in file.Parts)
        {
            if (part.Name is not { } name || SpriteStore.Find($"{path}#{name}") is not { } sprite) continue;
            parts.Add(new FigurePart(name, sprite, Place(part.Point("pivot") ?? SKPoint.Empty))
            {
                Parent = part.Notes.GetValueOrDefault("parent"),
                Aim = part.Notes.TryGetValue("aim", out var aim) ? SvgStyle.Number(aim) : null,
                IsHidden = part.IsHidden,
                Muzzle = Place(part.Point("muzzle")),
                Counter = Place(part.Point("counter")),
                Shoot = Place(part.Point("shoot")),
            });
        }

        return s_figures[path] = new Figure(path, parts);
    }

    public FigurePart? Find(string name)
    {
        foreach (var part in Parts)
        {
            if (part.Name == name) return part;
        }

        return null;
    }

    /// <summary>
    /// Makes an object for each part, named after it, that turns about the part's pivot and stands below the part it
    /// follows. All are drawn as one unit.
    /// </summary>
    public SceneObject Build(string name = "")
    {
        var root = new SceneObject(name);
        root.Add<SortingGroup>();
        var made = new Dictionary<string, Transform>(StringComparer.Ordinal);
        for (var i = 0; i < Parts.Count; i++)
        {
            var part = Parts[i];
            var item = new SceneObject(part.Name, root.Transform);
            item.Transform.LocalPosition = new Vector3(part.Pivot, 0f);
            var order = i;
            item.Add<SpriteRenderer>(r => (r.Sprite, r.Order) = (part.Sprite, order));
            if (part.IsHidden) item.SetActive(false);
            made[part.Name] = item.Transform;
        }

        foreach (var part in Parts)
        {
            if (part.Parent is { } parent) made[part.Name].SetParent(made[parent], keepWorld: true);
        }

        return root;
    }

    internal static bool IsFigure(SvgFile file) => file.Parts.Any(static p => p.Notes.ContainsKey("pivot"));

    private static Vector2 Place(SKPoint point) => new Vector2(point.X, -point.Y) / Sprite.UnitsPerLength;

    private static Vector2? Place(SKPoint? point) => point is { } p ? Place(p) : null;
}
