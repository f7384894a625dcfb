/*
 * Checks how the roster turns a board of placed weapons into runtimes, and what a runtime keeps
 * when the board changes. A test builds a roster with CreateRoster, which takes definitions and
 * placements, then drives it through rebuilds, save data, counters or temporary placements and
 * looks runtimes up by id. A placement without an id of its own is found under its weapon's name
 * in lower case. Rebuilding can replace a runtime, so state is fetched again with Get after a
 * rebuild.
 */
using Tindervale.Gameplay.Core.Weapons;
using Xunit;
using static Tindervale.Gameplay.Progression.Mastery.MasteryCounterPersistence;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat;

public sealed class WeaponRosterTests
{
    /// <summary>
    /// The cooldown of 5 is the upper limit that a restored cooldown is held to. The ability
    /// belongs to tier 4; a Sniper at tier 3 has none.
    /// </summary>
    private static readonly WeaponDefinitionData s_sniper = Define(
        "Sniper", change: weapon => weapon.activeAbility = new WeaponActiveAbilityData
        {
            kind = WeaponActiveAbilityKind.SniperExecutionRush,
            cooldown = 5f,
        });

    [Fact]
    public void Every_weapon_gets_an_id_of_its_own()
    {
        // The second and third usable claims to "x" become x_1 and x_2, while an empty id is built
        // from the weapon's name. "Nobody" has no definition and tier 9 has no data, so both are
        // left out, and the skipped "x" uses up no suffix.
        var roster = CreateRoster(
            [s_sniper], Place("Sniper", id: "x"), Place("Sniper", 1, id: "x"), Place("Nobody", 2, id: "x"),
            Place("Sniper", 3, id: ""), Place("Sniper", 4, id: "x"), Place("Sniper", 5, tier: 9));
        Assert.Equal(["Sniper_3", "x", "x_1", "x_2"], roster.Runtimes.Select(runtime => runtime.RuntimeId));
    }

    [Fact]
    public void A_weapon_that_leaves_the_board_and_returns_finds_its_cooldown()
    {
        var roster = CreateRoster([s_sniper], Place("Sniper", tier: 4), Place("Sniper", 1, tier: 3, id: "young"));
        Assert.False(roster.Get("young").HasActiveAbility);
        var state = roster.Get("sniper").ActiveAbility.State;
        Assert.True(state.IsReady);
        (state.CooldownRemaining, state.IsReady) = (3f, false);

        // Neither an empty board nor a null one may wipe the remembered cooldown, so the 3 seconds
        // must outlast two rebuilds in a row. "young" had no ability before, so at tier 4 it
        // starts ready.
        roster.RebuildFromBackpackState(Board());
        roster.RebuildFromBackpackState(null);
        roster.RebuildFromBackpackState(Board(Place("Sniper", tier: 4), Place("Sniper", 1, tier: 4, id: "young")));
        state = roster.Get("sniper").ActiveAbility.State;
        Assert.Equal((3f, false), (state.CooldownRemaining, state.IsReady));
        Assert.True(roster.Get("young").ActiveAbility.State.IsReady);
    }

    [Fact]
    public void Running_cooldowns_go_through_the_checkpoint()
    {
        var roster = CreateRoster([s_sniper], Place("Sniper", tier: 4), Place("Sniper", 1, tier: 4, id: "other"));
        roster.Get("sniper").ActiveAbility.State.CooldownRemaining = 2.5f;
        // The ready ability of "other" yields no record; a record is written for the running one.
        var record = Assert.Single(roster.CreateAbilityCooldownSaveData());
        Assert.Equal(("sniper", 2.5f), (record.runtimeId, record.cooldownRemaining));

        // A null record is skipped, 7 seconds are cut to the ability's cooldown of 5, and 0.00005
        // is too small to count, so "sniper" keeps its 2.5 instead of being set to nearly zero.
        roster.RestoreAbilityCooldownSaveData(
            [null, new() { runtimeId = "other", cooldownRemaining = 7f }, new() { runtimeId = "sniper", cooldownRemaining = 0.00005f }]);
        var other = roster.Get("other").ActiveAbility.State;
        Assert.Equal((5f, false), (other.CooldownRemaining, other.IsReady));
        Assert.Equal(2.5f, roster.Get("sniper").ActiveAbility.State.CooldownRemaining);
    }

    [Fact]
    public void Counters_live_through_rebuilds_and_lasting_ones_through_an_absence()
    {
        var roster = CreateRoster([s_sniper], Place("Sniper"));
        roster.TryAddMasteryCounterCharge("sniper", "wave", 2, 0, 0, ResetBetweenWaves, out _);
        roster.TryAddMasteryCounterCharge("sniper", "run", 3, 0, 0, PersistBetweenWaves, out _);
        roster.RebuildFromBackpackState(Board(Place("Sniper")));
        Assert.Equal("wave=2,run=3[persist]", roster.Get("sniper").MasteryCounters.BuildDebugSummary());

        // The weapon has to be missing for one rebuild: that is what drops "wave", whereas the
        // rebuild above, with the weapon still there, kept both counters.
        roster.RebuildFromBackpackState(Board());
        roster.RebuildFromBackpackState(Board(Place("Sniper")));
        Assert.Equal("run=3[persist]", roster.Get("sniper").MasteryCounters.BuildDebugSummary());
    }

    [Fact]
    public void Counters_tell_of_changes_and_thresholds()
    {
        var roster = CreateRoster([s_sniper], Place("Sniper"));
        var told = new List<string>();
        roster.OnMasteryCounterChanged += (_, change) => told.Add($"{change.EffectId} {change.PreviousValue}>{change.CurrentValue}");
        roster.OnMasteryCounterThresholdReached += (_, change) => told.Add($"{change.EffectId} reached");
        // The limit is 3 and the threshold 2: adding 5 stops at 3 and passes the threshold. The
        // second call still succeeds but changes nothing, so it raises no event. A limit of 0, as
        // for "b", means no limit.
        Assert.True(roster.TryAddMasteryCounterCharge("sniper", "a", 5, 3, 2, ResetBetweenWaves, out _));
        Assert.True(roster.TryAddMasteryCounterCharge("sniper", "a", 5, 3, 2, ResetBetweenWaves, out _));
        Assert.True(roster.TrySetMasteryCounterValue("sniper", "b", 1, 0, 0, PersistBetweenWaves, out _));
        Assert.False(roster.TryAddMasteryCounterCharge("sniper", " ", 1, 0, 0, ResetBetweenWaves, out _));
        Assert.False(roster.TryAddMasteryCounterCharge("nobody", "a", 1, 0, 0, ResetBetweenWaves, out _));
        // The first reset clears "a" and spares the lasting "b"; the second tells of "b" alone,
        // because "a" is already at 0.
        roster.ResetMasteryCounters(includePersistent: false);
        roster.ResetMasteryCounters(includePersistent: true);
        Assert.Equal(["a 0>3", "a reached", "b 0>1", "a 3>0", "b 1>0"], told);
    }

    [Fact]
    public void Temporary_weapons_come_locked_and_go_without_a_trace()
    {
        // The Sniper already holds the id that the coil at cell 2, 3 would get, so the coil takes
        // the suffix _1. The id given in its placement, "summoned", is not used.
        var roster = CreateRoster([s_sniper, Define("ElectricCoil")], Place("Sniper", id: "TemporaryBattle_ElectricCoil_2_3_0"));
        var summoned = Place("ElectricCoil", 2, 3, id: "summoned");
        summoned.item.summonerRuntimeId = "TemporaryBattle_ElectricCoil_2_3_0";
        Assert.False(roster.TryAddTemporaryBattlePlacement(Place("Nobody"), out _));
        Assert.Empty(roster.TemporaryBattlePlacements);

        Assert.True(roster.TryAddTemporaryBattlePlacement(summoned, out var coil));
        Assert.Equal("TemporaryBattle_ElectricCoil_2_3_0_1", coil.RuntimeId);
        Assert.Equal("Sniper", coil.ProcPerkOwnerWeaponId);
        Assert.True(roster.HasLockedTemporaryBattleWeapons);
        // Until it is unlocked the coil waits without end; unlocking sets it to its ordinary
        // interval of 1. A second unlock finds nothing locked and returns false.
        Assert.Equal(float.PositiveInfinity, coil.TimeUntilNextAttack);
        Assert.True(roster.UnlockTemporaryBattleWeaponAttacks());
        Assert.False(roster.UnlockTemporaryBattleWeaponAttacks());
        Assert.Equal(1f, coil.TimeUntilNextAttack);

        // The id has the temporary prefix but belongs to a weapon from the board, so it must not
        // be removed by its name.
        Assert.Equal(0, roster.RemoveTemporaryBattleRuntimes(["TemporaryBattle_ElectricCoil_2_3_0"]));
        Assert.Equal(1, roster.RemoveTemporaryBattleRuntimes([coil.RuntimeId]));
        Assert.False(roster.TryGetRuntime(coil.RuntimeId, out _));
        Assert.Single(roster.Runtimes);
    }

    [Fact]
    public void A_free_cast_is_ready_on_a_weapon_below_its_highest_tier()
    {
        var roster = CreateRoster([s_sniper, Define("TheBoy")], Place("Sniper"), Place("TheBoy", 1));
        roster.RebuildFromBackpackState(Board(Place("Sniper"), Place("TheBoy", 1)));
        // TheBoy has no active ability to prepare. The Sniper stands at tier 1, where its own
        // ability is not yet open, so it receives a temporary one that is ready at once.
        Assert.False(roster.TryPrepareMaxTierActiveAbilityRuntime(roster.Get("theboy")));
        Assert.True(roster.TryPrepareMaxTierActiveAbilityRuntime(roster.Get("sniper")));
        var ability = roster.Get("sniper").ActiveAbility;
        Assert.Equal((true, true), (ability.IsMasteryTemporary, ability.State.IsReady));
    }
}
