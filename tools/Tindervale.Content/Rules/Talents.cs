using Tindervale.Content.Files;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Content.Rules;

/// <summary>
/// Two blocks of talents for each of the first 150 won levels, each with a node on both tracks. Saves hold the ids of
/// bought nodes, which name places in the tree: change what a place gives, but remove none.
/// </summary>
internal static class Talents
{
    private static readonly (string Kind, float Value)[] s_primary =
    [
        (TalentEffectKinds.BaseHpFlat, 10f), (TalentEffectKinds.GlobalWeaponDamagePercent, 0.012f),
        (TalentEffectKinds.GlobalCritChancePercent, 0.005f), (TalentEffectKinds.GlobalWeaponDamagePercent, 0.012f),
        (TalentEffectKinds.BaseHpFlat, 10f), (TalentEffectKinds.GlobalCritDamagePercent, 0.02f),
        (TalentEffectKinds.GlobalWeaponDamagePercent, 0.012f),
    ];

    /// <summary>The slow cap is a whole number of charges, so its talent adds a whole one, and comes only every third turn.</summary>
    private static readonly (string Kind, float Value)[] s_slowAndFillers =
    [
        (TalentEffectKinds.SlowMaxCharges, 1f / EnemyEffectChargeRules.BaseSlowMaxCharges), (TalentEffectKinds.BaseHpFlat, 5f),
        (TalentEffectKinds.GlobalCritDamagePercent, 0.01f),
    ];

    /// <summary>Whole numbers, which take the tenth place in turn: each value is rounded by itself, so none lies below 1.</summary>
    private static readonly (string Kind, float Value)[] s_rare =
    [
        (TalentEffectKinds.BattleStartCurrencyFlat, 2f), (TalentEffectKinds.PoisonDamagePerCharge, 1f),
        (TalentEffectKinds.BattleStartCurrencyFlat, 2f), (TalentEffectKinds.WaveCurrencyFlat, 1f),
        (TalentEffectKinds.FreePerkRerollPerRun, 1f),
    ];

    public static IContentRule Rule { get; } = new RuledList("talents", "nodes", ["nodeId"], () => Enumerable.Range(0, 300).SelectMany(Build));

    public static int TokenCost(int wonLevels) => 1 + wonLevels / 25;

    private static IEnumerable<object> Build(int block)
    {
        var wonLevels = block / 2 + 1;
        var isFirst = block == 0;
        yield return Node(TalentTrackIds.Primary, s_primary[block % 7], "soft", isFirst ? 0 : 20 + 3 * wonLevels);
        yield return Node(TalentTrackIds.Secondary, Secondary(block), "talent_token", TokenCost(wonLevels));

        TalentNodeConfigData Node(string track, (string Kind, float Value) talent, string currency, int cost) => new()
        {
            trackId = track,
            trackIndex = block % 2,
            nodeId = FormattableString.Invariant($"{track}_{wonLevels}_{block % 2}"),
            talentId = talent.Kind,
            value = talent.Value,
            costCurrencyId = currency,
            costAmount = cost,
            unlockCompletedLevelIndex = wonLevels,
            visualId = talent.Kind,
            NameKey = "TALENT_" + talent.Kind.ToUpperInvariant(),
            DescriptionKey = $"TALENT_{talent.Kind.ToUpperInvariant()}_DESCRIPTION",
        };
    }

    private static (string Kind, float Value) Secondary(int block) => (block % 10) switch
    {
        0 or 5 => (TalentEffectKinds.ElectrifiedAddDamagePerCharge, 0.0005f),
        1 or 6 => s_slowAndFillers[block / 5 % s_slowAndFillers.Length],
        2 or 7 => (TalentEffectKinds.CorrosionDefensePercentPerCharge, 0.00025f),
        3 => (TalentEffectKinds.BaseHpFlat, 5f),
        4 => (TalentEffectKinds.GlobalWeaponDamagePercent, 0.01f),
        8 => (TalentEffectKinds.GlobalCritDamagePercent, 0.01f),
        _ => s_rare[block / 10 % s_rare.Length],
    };
}
