using Tindervale.Engine.Motion;

namespace Tindervale.Engine.UI;

/// <summary>The direction that a jump takes in a looping list.</summary>
public enum LoopDirection
{
    Closest,

    /// <summary>Towards higher indices, wrapping around if necessary.</summary>
    Down,
    Up,
}

public sealed partial class RecyclingList
{
    private Tween? _jump;
    private Action? _jumpDone;

    /// <summary>
    /// Moves the list until a point of a cell stands at a point of the viewport; both count as shares from their start.
    /// With 0 seconds it is there at once. <paramref name="done"/> is also called when the player or a
    /// <see cref="Reload"/> breaks the jump off, but not when the caller does.
    /// </summary>
    /// <param name="useSpacing">Counts the gap behind the cell as part of it.</param>
    public void JumpTo(
        int index, float listOffset = 0f, float cellOffset = 0f, bool useSpacing = true, Ease ease = Ease.OutQuad,
        float seconds = 0f, Action? done = null, LoopDirection loopDirection = LoopDirection.Closest)
    {
        EndJump(callDone: false);
        View.StopMovement();
        if (index < 0 || index >= Count) return;
        var size = _starts[index + 1] - _starts[index] - (useSpacing ? 0f : Spacing);
        var goal = _starts[index] + size * cellOffset - ViewportSize * listOffset;
        goal = _isLooping ? FindRound(goal, loopDirection) : Math.Clamp(goal, 0f, ScrollSize);
        if (seconds <= 0f)
        {
            MoveTo(goal);
            done?.Invoke();
            return;
        }

        _jumpDone = done;
        _jump = Tween.Value(Position, goal, seconds, MoveTo).Ease(ease).Unscaled().Link(this).OnComplete(() => EndJump(callDone: true));
    }

    private void EndJump(bool callDone)
    {
        var done = _jumpDone;
        _jump?.Kill();
        _jump = null;
        _jumpDone = null;
        if (callDone) done?.Invoke();
    }

    /// <summary>Returns the repetition of a looping list's position that lies in the given direction.</summary>
    private float FindRound(float goal, LoopDirection direction)
    {
        var round = _starts[^1];
        var rounds = (Position - goal) / round;
        return goal + round * direction switch
        {
            LoopDirection.Down => MathF.Floor(rounds) + 1f,
            LoopDirection.Up => MathF.Ceiling(rounds) - 1f,
            _ => MathF.Round(rounds),
        };
    }
}
