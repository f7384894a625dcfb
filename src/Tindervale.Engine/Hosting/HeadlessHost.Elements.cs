using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Engine.Hosting;

/// <summary>Finds what the player sees by its name, so that a test outlives a moved button.</summary>
public sealed partial class HeadlessHost
{
    /// <summary>
    /// Clicks the middle of an element, and fails if the player could not because something else lies over it. Of several
    /// elements with one name, as in two open windows, the first that can be reached is meant.
    /// </summary>
    public void Click(string name)
    {
        var first = Require(name);
        var target = AllActive<Transform>().Find(t => t.Name == name && TroubleWith(t.Object) is null)?.Object
            ?? throw Failure($"'{name}' cannot be clicked: {TroubleWith(first)}.");
        Press(CenterOf(target));
        Release();
    }

    /// <summary>Where the middle of an object is seen, in reference units of the picture.</summary>
    public Vector2 PlaceOf(string name) => CenterOf(Require(name));

    /// <summary>The text that an object shows, itself or with the first label below it.</summary>
    public string Text(string name) =>
        Require(name).Find<TextLabel>()?.Text ?? throw Failure($"'{name}' shows no text.");

    private static Vector2 CenterOf(SceneObject target)
    {
        var camera = Camera.Of(target.Scene) ?? Camera.Main ?? throw new InvalidOperationException("No camera shows the scene.");
        var center = target.Transform is RectTransform area ? area.Rect.Center : Vector2.Zero;
        var seen = camera.ToScreen(new Vector3(target.Transform.ToWorld(center), 0f));
        return new Vector2(seen.X, seen.Y);
    }

    /// <summary>What keeps the player from clicking the object, or null.</summary>
    private static string? TroubleWith(SceneObject target)
    {
        if (target.Transform is not RectTransform area) return null;
        var place = CenterOf(target);
        if (Hits.At(place, out _) is not { } hit) return $"the pointer finds nothing at {place}";
        return area.IsWithin(hit.Transform) || hit.Transform.IsWithin(area) ? null : $"'{hit.Name}' lies over it";
    }

    private SceneObject Require(string name) =>
        Find<Transform>(name)?.Object ?? throw Failure($"Nothing that is switched on is called '{name}'.");
}
