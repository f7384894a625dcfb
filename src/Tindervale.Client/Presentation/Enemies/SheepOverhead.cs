/*
 * Records the resting place of each child on waking, then lifts the children in turn along sine
 * arcs on every update, so they must be attached before this component wakes.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>Animates three sheep that jump over a sleeping monster, also while the monster stands still.</summary>
internal sealed class SheepOverhead : Component
{
    private const float SecondsForAll = 1.5f;
    private const float JumpHeight = 0.1f;

    private readonly List<(Transform Sheep, Vector3 Place)> _sheep = [];

    protected override void OnWake()
    {
        for (var i = 0; i < Transform.ChildCount; i++) _sheep.Add((Transform.ChildAt(i), Transform.ChildAt(i).LocalPosition));
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < _sheep.Count; i++)
        {
            // Each sheep trails the one before by an equal share of the cycle: three start 0.5 s
            // apart, and each is 0.75 s up and 0.75 s down.
            var turn = Time.Now / SecondsForAll - i / (double)_sheep.Count;
            var jump = (float)Math.Max(Math.Sin(turn * Math.Tau), 0.0) * JumpHeight;
            _sheep[i].Sheep.LocalPosition = _sheep[i].Place + new Vector3(0f, jump, 0f);
        }
    }
}
