using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using static Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>The first three levels are as their lessons count on: a player who cannot follow one cannot go on.</summary>
internal sealed class LessonsFindTheirLevels : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var levels = content.LevelDatabase.Levels;
        var (buying, merging, placing) = (levels[0], levels[1], levels[2]);
        (LevelConfigData Level, bool Holds, string Demand)[] facts =
        [
            (buying, Shop(buying, 1) is [GreenSnake, TheBoy, Iceman], "the first shop offers snake, kid and fisher"),
            (buying, Shop(buying, 2) is [Iceman, Marine, GreenSnake], "the second shop offers fisher, marine and snake"),
            (buying, buying.startCurrency >= Shop(buying, 1).Take(2).Sum(Price), "the first two offers can be paid"),
            (buying, buying.data[0].waveReward >= Shop(buying, 2).Max(Price), "the first wave pays for any offer of the second shop"),
            (buying, Layout(buying).startWeapons.Length == 0, "the backpack is empty"),
            (buying, IsRoad(buying, 4, 3), "the snake's place lies on the road"),
            (merging, Layout(merging).startWeapons.Select(start => (start.weaponId, start.tier)).Order().ToArray()
                is [(TheBoy, 1), (TheBoy, 1), (TheBoy, 2), (TheBoy, 3)], "three merges make the highest kid"),
            (merging, Shop(merging, 1).Concat(Shop(merging, 2)).All(id => id == TheBoy), "the first two shops offer only kids"),
            (placing, Layout(placing).startWeapons is [{ weaponId: GreenSnake }, ..], "the snake is the first weapon"),
            (placing, IsRoad(placing, 1, 2), "the snake's new place lies on the road"),
        ];
        return facts.Where(fact => !fact.Holds).Select(fact => new ContentFault("levels, " + fact.Level.levelId, "the lesson needs that " + fact.Demand));

        int Price(string? weaponId) => content.WeaponDatabase.Weapons.FirstOrDefault(weapon => weapon.WeaponId == weaponId)?.Definition.tiers[0].price ?? 0;

        FieldLayoutConfigData Layout(LevelConfigData level) => content.LayoutDatabase.Layouts.Single(layout => layout.fieldLayoutId == level.fieldLayoutId);

        // The snake is three cells long.
        bool IsRoad(LevelConfigData level, int left, int y) => Enumerable.Range(left, 3).All(x => Layout(level).path.Contains(new GridCoord(x, y)));
    }

    private static string?[] Shop(LevelConfigData level, int wave) =>
        level.data.FirstOrDefault(row => row.waveId == wave) is { } first ? [first.shopSlot1, first.shopSlot2, first.shopSlot3] : [null];
}
