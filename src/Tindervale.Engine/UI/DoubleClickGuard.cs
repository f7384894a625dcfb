using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>
/// Keeps the second press of a double click away from whatever the first one brought under the pointer, such as the button
/// of the next screen. Quick presses on the same target pass.
/// </summary>
internal sealed class DoubleClickGuard
{
    /// <summary>The usual double-click time of desktop systems.</summary>
    private const float Seconds = 0.5f;

    /// <summary>Units that the pointer may stray between the two presses.</summary>
    private const float Reach = 24f;

    private SceneObject? _target;
    private Vector2 _position;
    private float _secondsLeft;

    /// <summary>Counts frame time, not real time: a press made while a scene loads is dispatched only after that long frame.</summary>
    public void Tick() => _secondsLeft -= Time.UnscaledDelta;

    /// <summary>Returns false for a press to be ignored. That one does not prolong the guard, so impatient clicking gets through.</summary>
    public bool TryPress(Vector2 position, SceneObject? target)
    {
        if (_secondsLeft > 0f && !ReferenceEquals(target, _target) && Vector2.Distance(position, _position) <= Reach) return false;
        (_target, _position, _secondsLeft) = (target, position, Seconds);
        return true;
    }

    /// <summary>A press that ends elsewhere was a drag, which begins no double click.</summary>
    public void Release(Vector2 position)
    {
        if (Vector2.Distance(position, _position) > Reach) Reset();
    }

    public void Reset() => (_target, _secondsLeft) = (null, 0f);
}
