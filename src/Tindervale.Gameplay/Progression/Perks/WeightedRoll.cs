using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Progression.Perks;

internal static class WeightedRoll
{
    /// <summary>Draws one number and picks by weight; weights below 1 never win. False, without a draw, when none can.</summary>
    public static bool TryPick<T>(this Random random, IReadOnlyList<(T Value, int Weight)> options, [MaybeNullWhen(false)] out T picked)
    {
        var total = options.Sum(option => Math.Max(0, option.Weight));
        var roll = total > 0 ? random.Next(total) : 0;
        foreach (var (value, weight) in options)
        {
            picked = value;
            roll -= Math.Max(0, weight);
            if (roll < 0) return true;
        }

        picked = default;
        return false;
    }
}
