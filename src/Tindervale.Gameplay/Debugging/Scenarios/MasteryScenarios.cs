using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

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
        return ResolvePosition(path, [.. weapon.item.shape.occupiedCells.Select(cell => weapon.origin + cell)]);
    }

    /// <summary>Where the last cell before the gate lies on the road, from 0 to 1.</summary>
    public static float ResolveGatePosition(IReadOnlyList<GridCoord>? path) =>
        path is { Count: > 1 } ? ResolvePosition(path, [path[^2]]) : UsualFieldPosition;

    /// <summary>
    /// The shortest move of a whole board after which its first weapon's field lies partly on the road and partly beside it.
    /// No move, if there is none.
    /// </summary>
    /// <param name="board">The cells of each weapon.</param>
    public static GridCoord ResolveFieldShift(IReadOnlyList<GridCoord> path, GridSize backpackSize, IReadOnlyList<GridCoord[]> board)
    {
        var shifts =
            from x in Enumerable.Range(-backpackSize.width, 2 * backpackSize.width)
            from y in Enumerable.Range(-backpackSize.height, 2 * backpackSize.height)
            orderby Math.Abs(x) + Math.Abs(y)
            select new GridCoord(x, y);
        return shifts.FirstOrDefault(shift =>
            board.All(cells => cells.All(cell => backpackSize.Contains(cell + shift)))
            && board[0].Any(cell => path.Contains(cell + shift)) && board[0].Any(cell => !path.Contains(cell + shift)));
    }

    private static float ResolvePosition(IReadOnlyList<GridCoord> path, HashSet<GridCoord> field)
    {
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
