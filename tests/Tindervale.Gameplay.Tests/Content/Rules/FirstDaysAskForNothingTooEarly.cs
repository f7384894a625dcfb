using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>
/// What an upgrade, a quest, a lesson or the window about missing things asks for, or points to, can be had by then. The energy
/// of the first day lasts for six levels. On the second, a slow player is at his third and fourth.
/// </summary>
internal sealed class FirstDaysAskForNothingTooEarly : ContentRule
{
    private const int LevelsOfFirstDay = 6;
    private const int LevelsBeforeDungeons = BaseActivityController.DefaultUnlockCompletedLevelCount;
    private const string Card = "weapon_card";

    public override IEnumerable<ContentFault> FindFaults(GameContent content) =>
        [.. FindUpgrades(content), .. FindQuests(content), .. FindLessons(content), .. FindSources(content)];

    private static IEnumerable<ContentFault> FindUpgrades(GameContent content)
    {
        // The lesson shows the first price of that kind.
        var first = content.WeaponCardUpgradeCostConfig.entries.First(static entry => entry.squadTokenCost > 0 || entry.weaponCardCost > 0);
        if (first.currentLevel != WeaponCardUpgradeCostConfigSO.FirstLevelBeyondCoins)
            yield return new ContentFault("card-costs, " + first.currentLevel, "takes more than coins, at another level than the lesson tells");

        // Half of the fighters take physical tokens.
        foreach (var token in RewardService.AnySquadTokenCurrencyIds)
        {
            var latest = token == GameConstants.CurrencyIds.SquadTokenPhysical ? LevelsOfFirstDay : LevelsBeforeDungeons;
            if (!IsPaidInBattle(content, token, latest))
                yield return new ContentFault("wave-rewards", $"no '{token}' up to level {latest}, though upgrades take them");
        }
    }

    private static IEnumerable<ContentFault> FindQuests(GameContent content)
    {
        foreach (var quest in content.QuestConfig.DailyQuestsFTUE.Concat(content.QuestConfig.DailyQuests))
        {
            var (from, to) = quest.Program == QuestProgramType.DailyFTUE ? (1, LevelsOfFirstDay) : (3, 4);
            LevelConfigData[] levels = [.. content.LevelDatabase.Levels.Take(to).Skip(from - 1)];
            var waves = levels.Sum(static level => WaveRows.CountWaves(level.data));
            var monsters = levels.SelectMany(level => FindMonsters(content, level)).ToList();
            var most = quest.EventType switch
            {
                QuestEventType.WaveReached => levels.SelectMany(static level => level.data).Max(static row => row.waveId),
                QuestEventType.WaveCompleted or QuestEventType.BattleStarted => waves,
                QuestEventType.BattleStartedWithFaction => HasFighter(content, quest.FilterId, from) ? waves : 0,
                QuestEventType.EnemyKilled => monsters.Sum(static monster => monster.Count),
                QuestEventType.BossKilled => monsters.Sum(static monster => monster.IsBoss ? monster.Count : 0),
                QuestEventType.DamageDealt => monsters.Sum(static monster => monster.Count * monster.Hp),
                QuestEventType.TalentUpgraded => TalentDatabaseData.LoadDefault().nodes.Count(static node => node.unlockCompletedLevelIndex < LevelsOfFirstDay),

                // Dungeons and mine are still closed.
                QuestEventType.DungeonEntered or QuestEventType.MiningAutoRewardCollected or QuestEventType.InstantMiningRewardCollected => 0,
                _ => int.MaxValue,
            };
            if (quest.TargetValue > most)
                yield return new ContentFault($"quests, {quest.Program} {quest.Id}", $"asks for {quest.TargetValue}, but levels {from} to {to} have {most}");
        }
    }

    private static IEnumerable<ContentFault> FindLessons(GameContent content)
    {
        if (TalentDatabaseData.LoadDefault().nodes[0].costAmount > 0) yield return new ContentFault("talents", "the lesson calls the first one free");
        var tickets = content.MetaShopConfig.Sections.First(static section => section.Id == GameConstants.CurrencyIds.TrainingTicket);
        if (!tickets.Items[0].freeClaimEnabled) yield return new ContentFault("meta-shop, " + tickets.Items[0].Id, "must be free for the lesson");
    }

    /// <summary>The window about missing things names places that give them, and first one that is open from the start.</summary>
    private static IEnumerable<ContentFault> FindSources(GameContent content)
    {
        foreach (var (thing, sources) in ContentJson.Read<Dictionary<string, string[]>>("data/currency-sources.json"))
        {
            if (sources is not ["Battle" or "Shop", ..]) yield return Fault("must begin with a place that is open from the start");
            foreach (var source in sources)
            {
                var isGiven = source switch
                {
                    "Battle" => IsPaidInBattle(content, thing, LevelsBeforeDungeons),
                    "Shop" => IsSold(content, thing),
                    "Dungeon" => content.ActivitiesConfig.Activities.OfType<DungeonActivityConfig>()
                        .Any(dungeon => ResultsOf(dungeon.LevelRewardsAndHpConfig!, 1).Any(reward => Is(reward, thing))),

                    // The mine holds what battles pay, but for gems, and some squad tokens.
                    "Mine" => RewardService.AnySquadTokenCurrencyIds.Contains(thing)
                        || (thing != GameConstants.CurrencyIds.Hard && ResultsOf(content.LevelRewardsAndHpConfig, 1).Take(3).Any(reward => Is(reward, thing))),
                    _ => false,
                };
                if (!isGiven) yield return Fault($"'{source}' does not give it");
            }

            ContentFault Fault(string text) => new("currency-sources, " + thing, text);
        }
    }

    private static bool IsPaidInBattle(GameContent content, string thing, int lastLevel) => Enumerable.Range(1, lastLevel)
        .SelectMany(level => ResultsOf(content.LevelRewardsAndHpConfig, level)
            .Concat(content.WaveRewardsDatabase.GetRewardsForLevel(level).SelectMany(static row => row.rewardType)))
        .Any(reward => Is(reward, thing));

    private static bool Is(string? reward, string thing) =>
        thing == Card ? reward?.Split('.')[0] is Card or "weapon_token" : reward == "currency." + thing;

    private static IEnumerable<string?> ResultsOf(LevelRewardsAndHpConfigSO results, int level) => results.TryGetConfig(level, out var row)
        ? [row.resultRewardId1, row.resultRewardId2, row.resultRewardId3, row.resultRewardId4]
        : [];

    private static bool IsSold(GameContent content, string thing) => content.MetaShopConfig.Sections.Any(section =>
        section.Id == (thing == Card ? MetaShopService.WeaponTokenSectionId : thing) && section.Items.Count > 0);

    private static IEnumerable<(int Count, int Hp, bool IsBoss)> FindMonsters(GameContent content, LevelConfigData level)
    {
        var bosses = content.UnitDatabase.Units.Where(static unit => unit.Definition.isBoss).Select(static unit => unit.UnitId).Append("boss_random").ToHashSet();
        foreach (var row in level.data)
        {
            for (var slot = 0; row.TryGetSlot(slot, out var id, out var count, out var hp); slot++)
            {
                if (!string.IsNullOrEmpty(id)) yield return (count * row.GetResolvedCycleCount(), hp, bosses.Contains(id));
            }
        }
    }

    private static bool HasFighter(GameContent content, string faction, int beforeLevel) =>
        content.WeaponDatabase.Weapons.Select(static weapon => weapon.Definition).Any(weapon =>
            !weapon.hideInCollection && WeaponMasteryFactionResolver.IsInFaction(weapon, Enum.Parse<WeaponMasteryFactionTag>(faction))
            && content.WaveRewardsDatabase.GetWeaponUnlockLevel(weapon.weaponId) < beforeLevel);
}
