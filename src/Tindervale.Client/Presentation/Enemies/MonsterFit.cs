using System.Numerics;
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>
/// Keeps a monster in sight where its road runs along the counters or the window's edge: it steps aside as far as the road
/// is wide, and shrinks by what is still missing.
/// </summary>
/// <param name="Reach">How far the drawing extends from its feet, sideways and upwards.</param>
/// <param name="Overhead">The room needed above the head, which does not shrink.</param>
/// <param name="SmallestScale">Below this scale it steps further aside instead, even off the road.</param>
/// <param name="FullScale">Its scale where there is room.</param>
internal readonly record struct MonsterFit(Vector2 Reach, float Overhead, float SmallestScale, float FullScale)
{
    /// <summary>Limbs swing and bodies stretch beyond the drawing at rest.</summary>
    private static readonly Vector2 s_sway = new(1.16f, 1.05f);

    private static readonly Vector2 s_step = new(0.42f, 0.18f);

    /// <summary>The scale and the offset of a monster whose feet would stand at this place of the world.</summary>
    public (float Scale, Vector2 Offset) At(Vector2 feet)
    {
        var area = GameplaySceneRoots.ClearArea;
        var room = new Vector2(area.MaxX - MathF.Abs(feet.X), area.MaxY - Overhead - feet.Y);
        var fitting = (room + s_step) / (Reach * s_sway);
        var scale = Math.Clamp(MathF.Min(fitting.X, fitting.Y), SmallestScale, FullScale);
        var excess = Vector2.Max(Reach * s_sway * scale - room, Vector2.Zero);
        return (scale, new Vector2(-MathF.CopySign(excess.X, feet.X), -excess.Y));
    }

    /// <summary>Returns the offset that brings back into sight what a pose has swung out of it.</summary>
    public static Vector2 Lean(List<SpriteRenderer> parts)
    {
        var area = GameplaySceneRoots.ClearArea;
        var (low, high) = (area.Min, area.Max);
        foreach (var part in parts)
        {
            if (!part.Object.ActiveSelf) continue;
            var bounds = part.Bounds;
            (low, high) = (Vector2.Min(low, bounds.Min), Vector2.Max(high, bounds.Max));
        }

        return area.Min - low + area.Max - high;
    }
}
