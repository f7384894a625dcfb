using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Backpack;

namespace Tindervale.Gameplay.Debugging.Scenarios;

/// <summary>All scenarios, in the order in which the developer steps through them.</summary>
public static partial class MasteryScenarios
{
    /// <summary>Where the enemies stand on a road that the field does not touch.</summary>
    private const float UsualFieldPosition = 0.8f;

    private static MasteryScenario[]? s_all;

    // Put together at first use: the parts lie in several files, and nothing orders their initialisation.
    public static IReadOnlyList<MasteryScenario> All => s_all ??= [.. s_attackers, .. s_supporters, .. s_abilities];

    /// <summary>Where the road, from 0 to 1, enters a weapon's field, which lies over the cells that it has in the backpack.</summary>
    public static float ResolveFieldPosition(IReadOnlyList<GridCoord>? path, BackpackPlacementData? weapon)
    {
        if (path is not { Count: > 1 } || weapon is null) return UsualFieldPosition;
        var field = weapon.item.shape.occupiedCells.Select(cell => weapon.origin + cell).ToHashSet();
        var (length, fieldLength) = (0f, -1f);
        for (var i = 0; i < path.Count; i++)
        {
            if (i > 0) length += new Vector2(path[i].x - path[i - 1].x, path[i].y - path[i - 1].y).Length();
            if (fieldLength < 0f && field.Contains(path[i])) fieldLength = length;
        }

        return length > 0f && fieldLength >= 0f ? Numbers.Clamp01(fieldLength / length) : UsualFieldPosition;
    }

    /// <summary>Enemies one behind the other.</summary>
    private static ScenarioMob[] Line(int count, float start, float step = 0f, int maxHp = 0) =>
        [.. Enumerable.Range(0, count).Select(i => new ScenarioMob(Numbers.Clamp01(start + i * step), maxHp))];
}
