using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Meta.Activities;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Results start at level 1 and never fall; neither do the prices of card levels.</summary>
internal sealed class LevelsPayMoreAndMore : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var tables = content.ActivitiesConfig.Activities.OfType<DungeonActivityConfig>()
            .Select(dungeon => (Table: dungeon.LevelRewardsAndHpConfig!, Levels: dungeon.GetLevelCount()))
            .Prepend((content.LevelRewardsAndHpConfig, content.LevelDatabase.LevelCount));
        foreach (var (table, levels) in tables)
        {
            var place = "level-results, " + table.SourceId;
            if (!table.Entries.Select(entry => entry.levelNumber).SequenceEqual(Enumerable.Range(1, levels)))
                yield return new ContentFault(place, "must have every level, in order");
            foreach (var (before, entry) in table.Entries.Zip(table.Entries.Skip(1)))
            {
                if (entry.resultRewardId1 != "currency.soft" || entry.resultRewardAmount1 < before.resultRewardAmount1)
                    yield return new ContentFault($"{place}, {entry.levelNumber}", "soft currency stands first and never falls");
            }
        }

        var costs = content.WeaponCardUpgradeCostConfig;
        if (!costs.entries.Select(entry => entry.currentLevel).SequenceEqual(Enumerable.Range(0, costs.MaxWeaponLevel)))
            yield return new ContentFault("card-costs", "must have every level, in order");
        foreach (var (before, entry) in costs.entries.Zip(costs.entries.Skip(1)))
        {
            if (entry.softCost < before.softCost || entry.requiredKills < before.requiredKills)
                yield return new ContentFault($"card-costs, {entry.currentLevel}", "kills and soft cost never fall");
        }
    }
}
