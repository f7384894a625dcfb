using System.Numerics;
using Tindervale.Engine.Core;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>The curve on which an enemy goes from its side lane through a bend back to the middle of the road.</summary>
internal sealed class VisualTurnTransition
{
    private const int SegmentCount = 12;
    private const float SmallestLength = 1e-4f;

    private readonly float[] _lengths = new float[SegmentCount + 1];

    private Vector2 _start;
    private Vector2 _firstControl;
    private Vector2 _secondControl;
    private Vector2 _end;

    public float StartPathDistance { get; private set; }

    public float EndPathDistance { get; private set; }

    /// <summary>Redefines the curve, from one distance along the road to another.</summary>
    public void Set(float startDistance, float endDistance, Vector2 start, Vector2 firstControl, Vector2 secondControl, Vector2 end)
    {
        (StartPathDistance, EndPathDistance) = (startDistance, endDistance);
        (_start, _firstControl, _secondControl, _end) = (start, firstControl, secondControl, end);
        var previous = start;
        for (var i = 1; i <= SegmentCount; i++)
        {
            var point = At(i / (float)SegmentCount);
            _lengths[i] = _lengths[i - 1] + (point - previous).Length();
            previous = point;
        }
    }

    public Vector2 AtPathDistance(float distance) =>
        EvaluateByArcLength(Numbers.InverseLerp(StartPathDistance, EndPathDistance, distance));

    /// <summary>The point at a share of the curve's length, so that the enemy keeps its pace.</summary>
    public Vector2 EvaluateByArcLength(float share)
    {
        share = Numbers.Clamp01(share);
        var total = _lengths[SegmentCount];
        if (total <= SmallestLength) return At(share);
        var length = share * total;
        for (var i = 1; i <= SegmentCount; i++)
        {
            if (_lengths[i] < length) continue;
            var segment = _lengths[i] - _lengths[i - 1];
            var within = segment <= SmallestLength ? 0f : (length - _lengths[i - 1]) / segment;
            return At((i - 1 + within) / SegmentCount);
        }

        return _end;
    }

    private Vector2 At(float t)
    {
        var rest = 1f - t;
        return rest * rest * rest * _start + 3f * rest * rest * t * _firstControl + 3f * rest * t * t * _secondControl + t * t * t * _end;
    }
}
