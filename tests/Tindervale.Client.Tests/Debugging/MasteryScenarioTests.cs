/*
 * Checks the debug commands around the mastery scenarios: how a test wave ends, where its enemies
 * stand, which button runs which check, and how the selection moves. xUnit makes a new instance
 * for each test case, so each has its own game, which the constructor brings into a battle before
 * a command is used. Results are read from the battle, the settings and the log.
 */
using Tindervale.Client.Debugging.Commands;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Debugging.Scenarios;
using Xunit;

namespace Tindervale.Client.Tests.Debugging;

public sealed class MasteryScenarioTests : IDisposable
{
    private readonly Player _player = Player.AtLevel(5);
    private readonly BattleDebugCommands _commands;

    public MasteryScenarioTests()
    {
        _player.EnterBattle();
        _commands = _player.Game.Resolve<BattleDebugCommands>();
    }

    public void Dispose() => _player.Dispose();

    /// <summary>
    /// The counter listens before the scenario starts and spans FinishWave too, so a completion
    /// reported by both would give 2. The XP result must likewise be logged once.
    /// </summary>
    [Fact]
    public void A_test_wave_that_ends_by_itself_is_completed_once()
    {
        var completed = 0;
        _player.Battle.OnWaveCompleted += (_, _, _, _) => completed++;
        _commands.RunWeaponMasteryScenario(Named("ShamanWaveXp"), startBattle: true);
        _commands.FinishWave();
        Assert.Equal((1, BattleState.FinishedWave), (completed, _player.Battle.State));
        Assert.Single(_player.Game.Log, static entry => entry.Text.Contains("wave XP result for Shaman 15: ") && entry.Text.Contains("masteryWaveXp=2"));
    }

    [Fact]
    public void The_enemies_of_a_storm_scenario_stand_in_the_storm()
    {
        _commands.RunWeaponMasteryScenario(Named("MrBlizzardStormKillExplosion"), startBattle: true);

        // Shot one by one, the twelve would last five times as long.
        _player.Game.RunUntil(() => _player.Battle.RunState.AliveEnemies.Count == 0, 5);
        Assert.Single(_player.Game.Log, static entry => entry.Text.Contains("force-finished wave"));
    }

    [Fact]
    public void The_enemy_of_the_critical_area_stands_in_it()
    {
        _commands.RunWeaponMasteryScenario(Named("CriticalAreaCreation"), startBattle: true);
        _player.Game.Step(900);
        // The \1 demands as many crits as hits: "crits=4/4" fits, "crits=3/4" does not, and
        // neither does "crits=2/2", which is below three. The \b keeps "crits=4/40" out.
        Assert.Matches(@"crits=([3-9])/\1\b", _player.Game.Resolve<BattleDamageTraceRecorder>().BuildDump());
    }

    /// <summary>
    /// The flag names the button that has to do the check. The other one is tried first and must
    /// leave the report out of the log; then, after a restart, the right one must write it.
    /// </summary>
    [Theory]
    [InlineData("TheBoyHighestTierShopDiscountScenario", true, "discount=3 stored=")]
    [InlineData("ChemistBouncePerkScenario", true, "found=true, seed=")]
    [InlineData("AndroidPerkXpBonus", false, "opened the Android 15 perk-choice check")]
    public void A_check_without_a_battle_belongs_to_one_of_the_two_buttons(string name, bool startBattle, string report)
    {
        _commands.RunWeaponMasteryScenario(Named(name), !startBattle);
        Assert.DoesNotContain(_player.Game.Log, entry => entry.Text.Contains(report));
        _player.Loop.RestartAtLevelIndex(4);
        _commands.RunWeaponMasteryScenario(Named(name), startBattle);
        Assert.Contains(_player.Game.Log, entry => entry.Text.Contains(report));
    }

    [Fact]
    public void The_selection_goes_round_and_survives_a_shorter_list()
    {
        var settings = _player.Game.Resolve<BattleDebugSettings>();
        // Lies past the 52 scenarios, so the last is shown. The next step wraps to the first and
        // the step back to index 51; labels count from 1, the setting from 0.
        settings.SelectedMasteryScenarioIndex = 60;
        Assert.StartsWith("Selected Scenario: 52/52 - Marine 15", _commands.GetSelectedWeaponMasteryScenarioLabel());
        _commands.SelectNextWeaponMasteryScenario();
        Assert.Equal("Selected Scenario: 1/52 - Iceman 05 - Hit Counter", _commands.GetSelectedWeaponMasteryScenarioLabel());
        _commands.SelectPreviousWeaponMasteryScenario();
        Assert.Equal(51, settings.SelectedMasteryScenarioIndex);
    }

    private static MasteryScenario Named(string name) => MasteryScenarios.All.Single(scenario => scenario.Name == name);
}
