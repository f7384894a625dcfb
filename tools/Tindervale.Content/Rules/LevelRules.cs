using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Content.Rules;

/// <summary>What all levels made by a rule have in common.</summary>
internal static class LevelRules
{
    public const int StartCurrency = 50;

    private const int BaseHp = 13;
    private const int BossHpFactor = 8;

    /// <summary>The road on which the base HP stand for themselves; a longer one gives more time to shoot.</summary>
    private const int UsualRoadSteps = 15;

    private const float HpGrowthPerWave = 0.65f;

    private static readonly Dictionary<char, Group> s_groups = new()
    {
        ['f'] = new("mob_fast", 0.7f, 4),
        ['t'] = new("mob_tank", 2.4f, 2),
        ['a'] = new("mob_armor", 1.1f, 3),
        ['s'] = new("mob_spark", 1f, 4),
        ['c'] = new("mob_frost", 1f, 4),
        ['l'] = new("mob_syrup", 1.6f, 3),
        ['k'] = new("mob_bunk", 1.5f, 2),
    };

    private static readonly string[] s_bosses =
        ["boss_mad", "boss_round", "boss_split", "boss_clean", "boss_disabler", "boss_switcher"];

    private static readonly Lazy<LayoutDatabaseSO> s_layouts = new(() => ContentJson.Load<LayoutDatabaseSO>("data/layouts.json"));

    /// <param name="factor">How strong the monsters are; 1 is level 5.</param>
    /// <param name="company">Who walks beside the ordinary monsters, in turn.</param>
    /// <param name="wavesPerRound">The last wave of a round brings its boss.</param>
    public static LevelConfigData Build(
        int number, string themeId, string layoutId, float factor, string company, int waveCount, int wavesPerRound)
    {
        var level = new LevelConfigData
        {
            levelId = FormattableString.Invariant($"{number}"),
            fieldLayoutId = layoutId,
            themeId = themeId,
            waveIndexReward1 = RewardWave(waveCount, 1),
            waveIndexReward2 = RewardWave(waveCount, 2),
            waveIndexReward3 = RewardWave(waveCount, 3),
            startCurrency = StartCurrency,
        };

        var rows = new List<WaveRowConfigData>();
        var firstHp = BaseHp * factor * StepsOf(layoutId) / UsualRoadSteps;
        for (var wave = 1; wave <= waveCount; wave++)
        {
            var round = (wave - 1) / wavesPerRound + 1;
            var isBossWave = wave % wavesPerRound == 0;
            var hp = Numbers.RoundToInt(firstHp * (1f + HpGrowthPerWave * (wave - 1)));
            var first = Row(round, wave, "mob_normal", Math.Min(5 + wave, 15), hp, firstExitDelay: 1f, periodicity: 1.1f);
            first.waveReward = 14 + wave;
            first.waveXpReward = isBossWave ? 5 : 3;
            rows.Add(first);
            if (isBossWave)
            {
                var boss = round > 2 ? "boss_random" : s_bosses[(number + round) % s_bosses.Length];
                rows.Add(Row(round, wave, boss, 1, BossHpFactor * hp, firstExitDelay: 7f, periodicity: 0f));
            }
            else if (wave > 1)
            {
                var group = s_groups[company[wave % company.Length]];
                rows.Add(Row(
                    round, wave, group.UnitId, group.Count + wave / 4, Numbers.RoundToInt(hp * group.HpFactor),
                    firstExitDelay: 3f, periodicity: 1.6f));
            }
        }

        level.data = [.. rows];
        return level;
    }

    /// <summary>The waves whose end pays a chapter reward: after about a third, two thirds and all of them.</summary>
    private static int RewardWave(int waveCount, int reward) => reward < 3 ? (3 * reward * waveCount + 9) / 10 : waveCount;

    private static int StepsOf(string layoutId) => s_layouts.Value.TryGetLayout(layoutId, out var layout)
        ? layout.path.Length - 1
        : throw new InvalidOperationException($"layouts.json has no '{layoutId}'.");

    private static WaveRowConfigData Row(
        int round, int wave, string unitId, int count, int hp, float firstExitDelay, float periodicity) => new()
        {
            roundId = round,
            waveId = wave,
            firstExitDelay = firstExitDelay,
            periodicity = periodicity,
            CycleCount = 1,
            UnitID_01 = unitId,
            Count_01 = count,
            HP_01 = hp,
        };

    /// <param name="HpFactor">HP beside those of an ordinary monster.</param>
    /// <param name="Count">How many come at first.</param>
    private readonly record struct Group(string UnitId, float HpFactor, int Count);
}
