/*
 * Plays the way from a won battle back to the camp in the full game, started from a save. One test
 * follows the wave rewards of a replayed level until they are claimed, the other makes sure that a
 * hasty second click does not start a battle. Win brings the player to the results, where the
 * tests go on with "Claim".
 */
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Camp;

/// <summary>From a won battle back to the camp, with the whole game.</summary>
public sealed class AfterVictoryTests
{
    [Fact]
    public void A_replayed_level_with_fewer_waves_than_its_rewards_name_pays_them_all()
    {
        int template;
        // A first game only serves to search the level database. It is closed at the end of this
        // block, before the second one starts with a save that needs the index found here.
        using (var scout = Player.AtLevel(101))
        {
            scout.WaitForScene(SceneNames.Menu);
            // A level whose highest wave is 10, so it has fewer waves than the rewards of level
            // 101 may name. The last match is taken.
            template = scout.Game.Resolve<LevelDatabaseSO>().Levels.ToList().FindLastIndex(level => level.data.Max(row => row.waveId) == 10);
        }

        // The doubled braces are the places filled in; the single ones belong to the JSON. Level
        // index 100 is level 101, played with the template found above.
        using var player = new Player(("save.json", $$"""
            { "Progress": { "CurrentLevelIndex": 100, "RepeatedLevelTemplateIndex": {{template}}, "TutorialStep": 13, "RateUsCompleted": true } }
            """));
        player.WaitForScene(SceneNames.Menu);
        Assert.Equal("5 9 10", BarWaves(player));

        Win(player);
        player.Click("Claim");
        player.WatchAd();
        player.WaitForScene(SceneNames.Menu);
        player.Game.Step(300);
        player.RefuseOffers();
        player.Game.SavePng("replayed-level-won.png");
        Assert.Equal(("5 9 10", "Wave 10/10"), (BarWaves(player), player.Game.Text("WaveText")));

        player.Game.Click("ClaimRewardButton");
        var state = player.Game.Resolve<ProjectSaveState>();
        // Reads the states from the save and not from the bar, so rewards for waves the template
        // does not have are checked too.
        Assert.All(
            player.Game.Resolve<WaveRewardsDatabaseSO>().GetRewardsForLevel(101),
            row => Assert.Equal(WaveRewardProgressState.Claimed, state.GetWaveRewardState(101, row.waveNumber)));
    }

    [Theory]
    [InlineData(8)]
    [InlineData(16)]
    [InlineData(26)]
    public void A_double_click_on_the_results_button_starts_no_battle(int framesBetween)
    {
        using var player = Player.AtLevel(2);
        Win(player);
        var wallet = player.Game.Resolve<PlayerMetaSaveData>().Wallet;
        // Taken after the win, because entering that battle has its own price. Any further battle
        // would show as a lower number.
        var energy = wallet.GetCurrency("energy");

        player.Click("Claim");
        player.Game.Step(framesBetween - 3);
        // Presses where the pointer still is, whatever lies there by now. The different gaps let
        // the second click fall at different moments of the way back to the camp.
        player.Game.Press(Pointer.Position);
        player.Game.Release();
        player.Game.Step(120);

        Assert.Equal((SceneNames.Menu, energy), (Scenes.Active.Name, wallet.GetCurrency("energy")));
        Assert.Null(player.Game.Find<RewardSummaryView>());
    }

    private static void Win(Player player)
    {
        player.EnterBattle();
        player.Pack();
        // Ends the battle at once, but only after the fighters' pack is made; the results need
        // time to come up before the ad is watched.
        player.Battle.DebugForceWin();
        player.Game.Step(120);
        player.WatchAd();
    }

    /// <summary>
    /// Keeps only the labels that are whole numbers, which leaves the wave numbers in the order
    /// they are found, such as "5 9 10".
    /// </summary>
    private static string BarWaves(Player player)
    {
        var labels = new List<TextLabel>();
        player.Game.Find<WaveRewardsBar>()!.Object.FindAll(labels);
        return string.Join(' ', labels.Select(label => label.Text).Where(text => int.TryParse(text, out _)));
    }
}
