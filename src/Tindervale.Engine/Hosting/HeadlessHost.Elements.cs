using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Engine.Hosting;

/// <summary>Finds what the player sees by its name, so that a test outlives a moved button.</summary>
public sealed partial class HeadlessHost
{
    /// <summary>Clicks the middle of an element, and fails if the player could not because something else lies over it.</summary>
    public void Click(string name)
    {
        var target = Require(name);
        var place = CenterOf(target);
        if (target.Transform is RectTransform)
        {
            var hit = Hits.At(place, out _);
            if (hit is null) throw Failure($"'{name}' cannot be clicked: the pointer finds nothing at {place}.");
            if (!IsAbove(target.Transform, hit.Transform) && !IsAbove(hit.Transform, target.Transform))
                throw Failure($"'{name}' cannot be clicked: '{hit.Name}' lies over it.");
        }

        Press(place);
        Release();
    }

    /// <summary>Drags from the middle of one object to that of another.</summary>
    public void Drag(string from, string to, double seconds) => Drag(PlaceOf(from), PlaceOf(to), seconds);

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

    private static bool IsAbove(Transform upper, Transform lower)
    {
        for (var above = lower; above is not null; above = above.Parent)
        {
            if (above == upper) return true;
        }

        return false;
    }

    private SceneObject Require(string name) =>
        Find<Transform>(name)?.Object ?? throw Failure($"Nothing that is switched on is called '{name}'.");
}
