using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Monsters can walk each road, and each backpack has room for its weapons.</summary>
internal sealed class RoadsAndBackpacksWork : ContentRule
{
    private const int FewestFreeCells = 26;

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var size = content.RuntimeSettings.backpackSize;
        foreach (var layout in content.LayoutDatabase.Layouts)
        {
            var error = Record(() => new EnemyMovementService(new LevelPathConfigData { size = layout.size, path = layout.path }));
            if (error is not null) yield return Fault("path", error);

            var blocked = layout.blockedBackpackCells.Concat(layout.unavailableBackpackCells).ToHashSet();
            if (size.width * size.height - blocked.Count < FewestFreeCells) yield return Fault("blockedBackpackCells", "too many");
            var taken = new HashSet<GridCoord>();
            foreach (var start in layout.startWeapons)
            {
                var shape = content.WeaponDatabase.Weapons.Single(weapon => weapon.WeaponId == start.weaponId).Definition.shape;
                foreach (var cell in shape.occupiedCells.Select(cell => cell + start.origin))
                {
                    if (!size.Contains(cell) || blocked.Contains(cell) || !taken.Add(cell))
                        yield return Fault("startWeapons", $"{start.weaponId} does not fit at {start.origin}");
                }
            }

            ContentFault Fault(string field, string text) => new($"layouts, {layout.fieldLayoutId}, {field}", text);
        }

        foreach (var level in content.LevelDatabase.Levels.Take(3))
        {
            if (content.LayoutDatabase.TryGetLayout(level.fieldLayoutId, out var layout) && layout.blockedBackpackCells.Length > 0)
                yield return new ContentFault($"levels, {level.levelId}, fieldLayoutId", "beginners must not meet blocked cells");
        }
    }

    private static string? Record(Action action) => Xunit.Record.Exception(action)?.Message;
}
