using Tindervale.Content.Files;
using Tindervale.Gameplay.Meta.BattlePass;

namespace Tindervale.Content.Rules;

/// <summary>Thirty levels, which last some three weeks at five battles a day.</summary>
internal static class BattlePass
{
    private static readonly string[] s_squadTokens = ["physical", "poison", "frost", "electric"];

    public static IContentRule Rule { get; } = new RuledList("battle-pass", "levels", ["level"], () => Enumerable.Range(1, 30).Select(Build));

    private static object Build(int level)
    {
        var (free, freeAmount) = (level % 5) switch
        {
            0 => ("weapon_token.any", 1),
            1 => ("currency.soft", 100 + 20 * level),
            2 => ("currency.training_ticket", 20 + 2 * level),
            3 => ("currency.energy", 10),
            _ => ("currency.hard", 10),
        };
        var (plus, plusAmount) = level % 2 == 1
            ? ("currency.hard", 15)
            : ("currency.squad_token_" + s_squadTokens[(level / 2 - 1) % s_squadTokens.Length], 4);
        var (elite, eliteAmount) = level % 3 == 0 ? ("weapon_token.any", 2) : ("currency.talent_token", 3);
        return new BattlePassLevelConfigData
        {
            level = level,
            requiredXp = 300 + 35 * (level - 1),
            rewards =
            [
                new BattlePassRewardConfigData(BattlePassTrack.Free, free, freeAmount),
                new BattlePassRewardConfigData(BattlePassTrack.Plus, plus, plusAmount),
                new BattlePassRewardConfigData(BattlePassTrack.Elite, elite, eliteAmount),
            ],
        };
    }
}
