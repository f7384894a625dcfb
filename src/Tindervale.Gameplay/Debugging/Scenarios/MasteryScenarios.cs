using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Backpack;

namespace Tindervale.Gameplay.Debugging.Scenarios;

/// <summary>All scenarios, in the order in which the developer steps through them.</summary>
public static partial class MasteryScenarios
{
    /// <summary>Where the enemies stand on a road that the storm does not touch.</summary>
    private const float UsualStormPosition = 0.8f;

    private static MasteryScenario[]? s_all;

    // Put together at first use: the parts lie in several files, and nothing orders their initialisation.
    public static IReadOnlyList<MasteryScenario> All => s_all ??= [.. s_attackers, .. s_supporters, .. s_abilities];

    /// <summary>Where the road, from 0 to 1, enters the storm, which blows over the cells that Mr Blizzard has in the backpack.</summary>
    public static float ResolveStormPosition(IReadOnlyList<GridCoord>? path, BackpackPlacementData? weapon)
    {
        if (path is not { Count: > 1 } || weapon is null) return UsualStormPosition;
        var storm = weapon.item.shape.occupiedCells.Select(cell => weapon.origin + cell).ToHashSet();
        var (length, stormLength) = (0f, -1f);
        for (var i = 0; i < path.Count; i++)
        {
            if (i > 0) length += new Vector2(path[i].x - path[i - 1].x, path[i].y - path[i - 1].y).Length();
            if (stormLength < 0f && storm.Contains(path[i])) stormLength = length;
        }

        return length > 0f && stormLength >= 0f ? Numbers.Clamp01(stormLength / length) : UsualStormPosition;
    }

    /// <summary>Enemies one behind the other.</summary>
    private static ScenarioMob[] Line(int count, float start, float step = 0f, int maxHp = 0) =>
        [.. Enumerable.Range(0, count).Select(i => new ScenarioMob(Numbers.Clamp01(start + i * step), maxHp))];
}
