using System.Numerics;
using Tindervale.Engine.Core;

namespace Tindervale.Engine.Drawing;

/// <summary>A component that shows something. It is drawn once for each picture, while it is active and enabled.</summary>
public interface IVisual
{
    /// <summary>The visual's order within its sorting unit. By default the hierarchy decides.</summary>
    SortingPlace Sorting => default;

    /// <summary>Draws. Nothing may be changed here: no game code runs in this phase.</summary>
    void Draw(Painter painter);
}

/// <summary>
/// A component that decides how everything on its object and below it is drawn, such as a canvas, a mask or a group
/// that fades.
/// </summary>
public interface IVisualGroup
{
    void Enter(ref VisualState state);
}

/// <summary>The drawing state that an object inherits from the groups above it.</summary>
public struct VisualState
{
    /// <summary>Multiplied into all that is drawn.</summary>
    public float Alpha;

    /// <summary>The innermost mask.</summary>
    public ClipArea? Clip;

    /// <summary>Leaves the object out, with all below it.</summary>
    public bool IsHidden;

    internal int Unit;
    internal SortingPlace? NewUnit;
    internal bool IsNewUnitOutside;

    /// <summary>
    /// Keeps the object and all below it together as one unit, which takes the given place among its neighbours. With
    /// <paramref name="outside"/> it leaves the units above and stands among the scene's own.
    /// </summary>
    public void BeginUnit(SortingPlace place, bool outside = false)
    {
        NewUnit = place;
        IsNewUnitOutside = outside;
    }
}

/// <summary>A rectangle outside of which nothing shows. Its owner keeps it and sets it anew on each visit.</summary>
public sealed class ClipArea
{
    private Matrix3x2 _toWorld;
    private Matrix3x2 _toLocal;

    /// <summary>The mask around this one.</summary>
    public ClipArea? Outer { get; private set; }

    public Rect Area { get; private set; }

    public ref readonly Matrix3x2 ToWorld => ref _toWorld;

    public void Set(ClipArea? outer, Rect area, in Matrix3x2 toWorld)
    {
        Outer = outer;
        Area = area;
        _toWorld = toWorld;
        if (!Matrix3x2.Invert(toWorld, out _toLocal)) _toLocal = default;
    }

    /// <summary>Whether a point of the world lies inside this mask and all around it.</summary>
    public bool Contains(Vector2 world)
    {
        for (var clip = this; clip is not null; clip = clip.Outer)
        {
            if (!clip.Area.Contains(Vector2.Transform(world, clip._toLocal))) return false;
        }

        return true;
    }
}
