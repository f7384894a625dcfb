/*
 * Checks how bought talents are summed into the bonuses a run starts with. Buy makes a table from
 * pairs of kind and value and marks all its nodes as purchased; the resolver then reads progress
 * and table together. The cases cover the order of base health talents, the rounding of
 * whole-number bonuses, and the empty results when nothing counts.
 */
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Talents;

public sealed class TalentRuntimeStatsTests
{
    /// <summary>
    /// Values below 1 are shares of the health reached so far, values from 1 up are points, and the
    /// start is 100. So 0.1 then 20 gives 110 and 130, while 20 then 0.1 gives 120 and 132. With
    /// 0.999 the 199.9 comes out as 200, and -5 changes nothing.
    /// </summary>
    [Theory]
    [InlineData("0.1 20", 130)]
    [InlineData("20 0.1", 132)]
    [InlineData("1", 101)]
    [InlineData("0.999", 200)]
    [InlineData("-5", 100)]
    [InlineData("", 0)]
    public void Base_talents_apply_in_the_order_of_the_table(string values, int expectedBonus)
    {
        var nodes = values.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(value => (TalentEffectKinds.BaseHpFlat, float.Parse(value))).ToArray();
        var (progress, table) = Buy(nodes);
        // Despite its name the field holds the whole starting health, with the 100 included; 0
        // means that no such talent is owned.
        Assert.Equal(expectedBonus, TalentRuntimeStatsResolver.Resolve(progress, table).startingBaseHpBonus);
        // With 0 in the stats the base passed in is returned, here 100.
        Assert.Equal(expectedBonus == 0 ? 100 : expectedBonus, TalentRuntimeStatsResolver.ResolveStartingBaseHp(100f, progress, table));
    }

    [Fact]
    public void Every_kind_feeds_its_own_sum()
    {
        var (progress, table) = Buy(
            (TalentEffectKinds.GlobalWeaponDamagePercent, 0.05f), (TalentEffectKinds.GlobalWeaponDamagePercent, 0.07f),
            (TalentEffectKinds.ElectrifiedAddDamagePerCharge, 0.01f), (TalentEffectKinds.CorrosionDefensePercentPerCharge, 0.02f),
            (TalentEffectKinds.PoisonDamagePerCharge, 1.5f), (TalentEffectKinds.PoisonDamagePerCharge, 0.5f),
            (TalentEffectKinds.SlowMaxCharges, 0.03f), (TalentEffectKinds.WaveCurrencyFlat, 3f),
            (TalentEffectKinds.FreePerkRerollPerRun, 0.5f), (TalentEffectKinds.FreePerkRerollPerRun, 0.5f),
            (TalentEffectKinds.BattleStartCurrencyFlat, 4f), (TalentEffectKinds.GlobalCritChancePercent, 0.04f),
            (TalentEffectKinds.GlobalCritDamagePercent, 0.25f), ("unheard_of", 9f));
        // Third from the end is the critical chance node. It stays purchased but is switched off,
        // so it is missing from the text below.
        table.nodes[^3].active = false;
        var stats = TalentRuntimeStatsResolver.Resolve(progress, table);
        // Whole-number bonuses are rounded node by node, with halves going to the even number.
        // Poison gets 2 + 0 from 1.5 and 0.5, and the two rerolls of 0.5 give 0 + 0; rounding the
        // sum instead would give 1 reroll.
        Assert.Equal(
            (2, 3, 0, 4),
            (stats.poisonDamagePerChargeBonus, stats.waveCurrencyRewardBonus, stats.freePerkRerollsPerRun, stats.battleStartCurrencyBonus));
        // Only the damage sums that are not zero are listed. The currency bonuses are left out,
        // and the unknown kind is passed over without an error.
        Assert.Equal(
            "global_weapon_damage_percent=0.12|electrified_add_damage_per_charge=0.01|corrosion_defense_percent_per_charge=0.02"
            + "|poison_damage_per_charge=2|slow_max_charges=0.03|global_crit_damage_percent=0.25",
            TalentRuntimeStatsResolver.BuildDamageDebugInfo(stats));
    }

    [Fact]
    public void Nothing_bought_gives_nothing()
    {
        var (_, table) = Buy((TalentEffectKinds.GlobalCritChancePercent, 1f));
        // The talent is in the table, but this progress is new and has not bought it.
        var stats = TalentRuntimeStatsResolver.Resolve(new TalentProgressStateData(), table);
        Assert.Equal(default, stats);
        Assert.Null(TalentRuntimeStatsResolver.BuildDamageDebugInfo(stats));
        Assert.Equal(default, TalentRuntimeStatsResolver.Resolve(null, null));
    }

    private static (TalentProgressStateData Progress, TalentDatabaseData Table) Buy(params (string Kind, float Value)[] talents)
    {
        var progress = new TalentProgressStateData();
        var table = new TalentDatabaseData
        {
            nodes = [.. talents.Select((talent, i) => new TalentNodeConfigData
            {
                nodeId = $"node_{i}", trackId = TalentTrackIds.Primary, talentId = talent.Kind, value = talent.Value,
            })],
        };
        foreach (var node in table.nodes) progress.AddPurchasedNodeId(node.nodeId);
        return (progress, table);
    }
}
