using Tindervale.Content.Files;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Content.Rules;

/// <summary>
/// Three chapter rewards a level: soft currency, a new fighter or tokens, and tickets. The last one must be claimed before
/// the next level starts, so it holds currencies only.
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
        () => ContentJson.Load<LevelDatabaseSO>("data/levels.json").Levels.SelectMany((level, index) => Build(level, index + 1)));

    private static IEnumerable<WaveRewardConfigData> Build(LevelConfigData level, int number)
    {
        yield return Row(level.waveIndexReward1, ("currency.soft", 20 + 4 * number));
        yield return Row(level.waveIndexReward2, Second(number));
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

    private static (string Type, int Amount) Second(int level)
    {
        if (s_newWeapons.TryGetValue(level, out var weaponId)) return ("weapon_unlock." + weaponId, 1);
        return level % 3 == 0 ? ("weapon_token.any", 1 + level / 40) : (s_squadTokens[level % 4], 2 + level / 20);
    }
}
