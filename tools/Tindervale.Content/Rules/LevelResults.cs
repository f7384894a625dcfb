using Tindervale.Content.Files;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Content.Rules;

/// <summary>What a finished level pays, and what the monsters of some levels cannot catch.</summary>
internal static class LevelResults
{
    public static IContentRule[] Rules { get; } =
    [
        Of(LevelRewardsAndHpConfigSO.MainSourceId, MainLevels.Count, Campaign),
        Of(LevelRewardsAndHpConfigSO.HellSourceId, DungeonLevels.Count, number =>
            Dungeon(number, "squad_token_physical", 4 + number / 10, "squad_token_electric", LevelEffectType.BlockSlow)),
        Of(LevelRewardsAndHpConfigSO.SewageSourceId, DungeonLevels.Count, number =>
            Dungeon(number, "squad_token_poison", 2, "squad_token_frost", LevelEffectType.BlockPoison)),
    ];

    private static RuledList Of(string source, int count, Func<int, LevelRewardsAndHpConfigData> build) =>
        new("level-results", source + ".entries", ["levelNumber"], () => Enumerable.Range(1, count).Select(build));

    // Soft currency stands first: shop packs and the mine are measured by it. The mine pays the first three, and no hard currency.
    // Talent tokens stand behind them, as a win pays just what the two talents cost that it unlocks.
    private static LevelRewardsAndHpConfigData Campaign(int number) => new()
    {
        levelNumber = number,
        resultRewardId1 = "currency.soft",
        resultRewardAmount1 = 120 + 12 * number,
        resultRewardId2 = "currency.training_ticket",
        resultRewardAmount2 = 2 + number / 10,
        resultRewardId3 = "currency.hard",
        resultRewardAmount3 = 5,
        resultRewardId4 = "currency.talent_token",
        resultRewardAmount4 = 2 * Talents.TokenCost(number),
        levelEffects = number <= 10 ? [] : (number % 10) switch
        {
            4 => [LevelEffectType.BlockSlow],
            6 => [LevelEffectType.BlockPoison],
            8 => [LevelEffectType.BlockElectrified],
            0 => [LevelEffectType.BlockCorrosion],
            _ => [],
        },
    };

    private static LevelRewardsAndHpConfigData Dungeon(
        int number, string token, int tokens, string otherToken, LevelEffectType evenLevels) => new()
    {
        levelNumber = number,
        resultRewardId1 = "currency.soft",
        resultRewardAmount1 = 150 + 15 * number,
        resultRewardId2 = "currency.hard",
        resultRewardAmount2 = 10,
        resultRewardId3 = "currency." + token,
        resultRewardAmount3 = tokens,
        resultRewardId4 = "currency." + otherToken,
        resultRewardAmount4 = 2,
        levelEffects = number % 2 == 0 ? [evenLevels] : [],
    };
}
