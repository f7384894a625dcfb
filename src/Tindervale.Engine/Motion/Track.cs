using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Engine.Motion;

/// <summary>Something that a clip moves.</summary>
internal abstract class Track
{
    /// <summary>Remembers the current value, which <see cref="Restore"/> later sets again.</summary>
    public virtual void Keep()
    {
    }

    public virtual void Restore()
    {
    }

    /// <summary>Takes the present value as the one to fade from.</summary>
    public virtual void Find()
    {
    }

    /// <summary>Shows a share of the clip, mixed with the found value as long as the weight is below 1.</summary>
    public abstract void Apply(float share, float weight);
}

internal sealed class FreeTrack(Action<float> pose) : Track
{
    public override void Apply(float share, float weight) => pose(share);
}

internal class PropertyTrack<TOwner, TValue>(
    TOwner owner, Func<float, TValue> value, Func<TOwner, TValue> get, Action<TOwner, TValue> set, Func<TValue, TValue, float, TValue> mix) : Track
    where TOwner : EngineObject
{
    private TValue _first = default!;
    private TValue _found = default!;

    public sealed override void Keep() => _first = get(owner);

    public sealed override void Restore() => Write(_first);

    public sealed override void Find() => _found = get(owner);

    public sealed override void Apply(float share, float weight)
    {
        var goal = Resolve(_first, value(share));
        Write(weight < 1f ? mix(_found, goal, weight) : goal);
    }

    private protected virtual TValue Resolve(TValue first, TValue moved) => moved;

    private void Write(TValue to)
    {
        if (owner.IsAlive()) set(owner, to);
    }
}

/// <summary>Moves an object away from its first place; on a canvas that place stays true when the parent's size changes.</summary>
internal sealed class ShiftTrack(Transform owner, Func<float, Vector2> offset)
    : PropertyTrack<Transform, Vector2>(owner, offset, Get, Set, Vector2.Lerp)
{
    private protected override Vector2 Resolve(Vector2 first, Vector2 moved) => first + moved;

    private static Vector2 Get(Transform t) =>
        t is RectTransform rect ? rect.AnchoredPosition : new Vector2(t.LocalPosition.X, t.LocalPosition.Y);

    private static void Set(Transform t, Vector2 value)
    {
        if (t is RectTransform rect) rect.AnchoredPosition = value;
        else t.LocalPosition = new Vector3(value, t.LocalPosition.Z);
    }
}
