using System.Numerics;
using Tindervale.Engine.Core;

namespace Tindervale.Client.Presentation.Tooltips;

/// <summary>Finds the place near an enemy where a new number covers neither other numbers nor what is kept clear.</summary>
internal sealed class DamageTooltipPlacer(DamageTooltipPresentationSettings settings)
{
    /// <summary>In a crowd a number had better lie on several others than on a boss's face.</summary>
    private const float KeptClearWeight = 20f;

    /// <summary>Two numbers side by side need a gap, or they read as one.</summary>
    private static readonly Vector2 s_gap = new(0.24f, 0f);

    /// <summary>Returns the position from which the view's number is to rise.</summary>
    public Vector3 Place(DamageTooltipView view, Vector2 size, Vector3 anchor, List<DamageTooltipView> shown, IReadOnlyList<Rect> keptClear)
    {
        var rise = new Vector2(view.riseWorldOffset.X, view.riseWorldOffset.Y);
        var (best, least) = (Vector2.Zero, float.MaxValue);
        foreach (var offset in settings.staggerOffsets)
        {
            var wanted = anchor + settings.worldOffset + offset;
            var place = new Vector2(wanted.X, wanted.Y);
            if (settings.area is { } limits) place = Vector2.Clamp(place, limits.Min, limits.Max);

            var area = Rect.Around(place + rise, size + s_gap);
            var covered = 0f;
            for (var i = 0; i < keptClear.Count; i++) covered += KeptClearWeight * Overlap(area, keptClear[i]);

            // PERF: the newest numbers are the likeliest to be in the way, and end the search early.
            for (var i = shown.Count - 1; i >= 0 && covered < least; i--)
            {
                if (!ReferenceEquals(shown[i], view)) covered += Overlap(area, shown[i].Area);
            }

            if (covered < least) (best, least) = (place, covered);
            if (least <= 0f) break;
        }

        return new Vector3(best, anchor.Z + settings.worldOffset.Z);
    }

    private static float Overlap(in Rect a, in Rect b)
    {
        var size = Vector2.Max(Vector2.Min(a.Max, b.Max) - Vector2.Max(a.Min, b.Min), Vector2.Zero);
        return size.X * size.Y;
    }
}
