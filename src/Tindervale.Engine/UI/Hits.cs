using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>Finds what lies under a point of the screen, in the order in which things are drawn.</summary>
public static class Hits
{
    private static readonly DrawList s_list = new();

    /// <summary>Returns the topmost graphic that catches the pointer at a point of the screen, or null.</summary>
    public static Graphic? At(Vector2 screen, out Camera? camera) => Find(screen, null, out camera);

    /// <summary>Whether the point lies on a graphic of the object or below it, even if something else covers it.</summary>
    internal static bool IsOn(SceneObject target, Vector2 screen) => Find(screen, target.Transform, out _) is not null;

    private static Graphic? Find(Vector2 screen, Transform? below, out Camera? camera)
    {
        camera = Camera.Of(Scenes.Boot) ?? Camera.Main;
        var found = FindIn(Scenes.Boot, screen, camera, below);
        if (found is not null || Scenes.Active == Scenes.Boot) return found;
        camera = Camera.Main ?? camera;
        return FindIn(Scenes.Active, screen, camera, below);
    }

    private static Graphic? FindIn(Scene scene, Vector2 screen, Camera? camera, Transform? below)
    {
        if (camera is null) return null;
        var seen = camera.ToWorld(screen, 0f);
        var world = new Vector2(seen.X, seen.Y);
        s_list.Collect(scene);
        var items = s_list.Items;
        var found = default(Graphic);
        for (var i = items.Length - 1; i >= 0 && found is null; i--)
        {
            if (items[i].Visual is not Graphic { RaycastTarget: true } graphic) continue;
            if (graphic.Transform is not RectTransform area || !area.Rect.Contains(area.ToLocal(world))) continue;

            // An element scaled to zero has no inverse matrix, so every point would seem to hit it.
            if (area.InverseMatrix.GetDeterminant() == 0f) continue;
            if (items[i].Clip is { } clip && !clip.Contains(world)) continue;
            if (below is not null && !area.IsWithin(below)) continue;
            if (IsOpen(area, screen, camera)) found = graphic;
        }

        s_list.Clear();
        return found;
    }

    /// <summary>Whether all groups and filters from here up let the pointer be caught.</summary>
    private static bool IsOpen(Transform transform, Vector2 screen, Camera camera)
    {
        for (var above = transform; above is not null; above = above.Parent)
        {
            for (var i = 1; i < above.Object.ComponentCount; i++)
            {
                var component = above.Object.ComponentAt(i);
                if (!component.IsActiveAndEnabled) continue;
                if (component is CanvasGroup { BlocksRaycasts: false }) return false;
                if (component is IRaycastFilter filter && !filter.Accepts(screen, camera)) return false;
            }
        }

        return true;
    }
}
