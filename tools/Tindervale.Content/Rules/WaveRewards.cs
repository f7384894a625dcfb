using Tindervale.Content.Files;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Content.Rules;

/// <summary>
/// Three chapter rewards a level: soft currency; a new fighter, or tokens and a fighter's card; tickets. The last one must be
/// claimed before the next level starts, so it holds currencies only.
/// </summary>
internal static class WaveRewards
{
    /// <summary>The level that brings each fighter; those left out are there from the start.</summary>
    private static readonly Dictionary<int, string> s_newWeapons = new()
    {
        [1] = "Electrician", [2] = "Shotgun", [3] = "Lumberjack", [4] = "DamageFlag", [5] = "Sniper", [6] = "Chemist",
        [7] = "SpeedFlag", [8] = "Shaman", [10] = "Molotov", [12] = "Tomahawk", [14] = "MrBlizzard", [17] = "Engineer",
        [20] = "Mine", [23] = "Android", [28] = "Mutant", [33] = "Firefighter",
    };

    private static readonly string[] s_squadTokens =
        ["currency.squad_token_physical", "currency.squad_token_frost", "currency.squad_token_poison", "currency.squad_token_electric"];

    public static IContentRule Rule { get; } = new RuledList(
        "wave-rewards", "rewards", ["levelNumber", "waveNumber"],
        () => BuildAll(ContentJson.Load<LevelDatabaseSO>("data/levels.json").Levels));

    /// <summary>
    /// The fighters take turns with their cards, so that nobody waits for luck to bring the right one. The last level's rewards
    /// are paid again for every later win, so its card is anybody's.
    /// </summary>
    private static IEnumerable<WaveRewardConfigData> BuildAll(IReadOnlyList<LevelConfigData> levels)
    {
        var turns = new Queue<string>(["TheBoy", "Iceman", "GreenSnake", "Marine"]);
        for (var number = 1; number <= levels.Count; number++)
        {
            var card = "weapon_token.any";
            if (s_newWeapons.TryGetValue(number, out var newWeapon))
            {
                turns.Enqueue(newWeapon);
            }
            else if (number < levels.Count)
            {
                card = "weapon_card." + turns.Peek();
                turns.Enqueue(turns.Dequeue());
            }

            foreach (var row in Build(levels[number - 1], number, card)) yield return row;
        }
    }

    private static IEnumerable<WaveRewardConfigData> Build(LevelConfigData level, int number, string card)
    {
        var coins = ("currency.soft", 20 + 4 * number);
        yield return number < 4 ? Row(level.waveIndexReward1, coins) : Row(level.waveIndexReward1, coins, (SmallToken(number), 1));
        yield return s_newWeapons.TryGetValue(number, out var weaponId)
            ? Row(level.waveIndexReward2, ("weapon_unlock." + weaponId, 1))
            : Row(level.waveIndexReward2, (card, 1), (s_squadTokens[number % 4], 2));
        var tickets = ("currency.training_ticket", 10 + number);
        yield return number % 5 == 0 ? Row(level.waveIndexReward3, tickets, ("currency.hard", 20)) : Row(level.waveIndexReward3, tickets);

        WaveRewardConfigData Row(int wave, params (string Type, int Amount)[] rewards) => new()
        {
            levelNumber = number,
            waveNumber = wave,
            rewardType = [.. rewards.Select(reward => reward.Type)],
            rewardAmount = [.. rewards.Select(reward => reward.Amount)],
        };
    }

    /// <summary>Half of all fighters take physical tokens.</summary>
    private static string SmallToken(int level) => level % 2 == 0 ? s_squadTokens[0] : s_squadTokens[1 + level / 2 % 3];
}
