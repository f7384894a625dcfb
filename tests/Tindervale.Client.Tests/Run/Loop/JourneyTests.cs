/*
 * Plays from the outside through Player, which presses buttons by their text and steps frames. The
 * first test starts without a save and goes through the first battle, the rewards, the camp and
 * into the second battle; the other starts from a prepared save. The steps depend on each other,
 * since Click throws when its button is not on the screen, so the waits between them must outlast
 * the animations.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Run.Loop;

/// <summary>The way of a player through the game, with everything that he meets. An error in the log fails it.</summary>
public sealed class JourneyTests
{
    [Fact]
    public void The_first_battle_leads_to_the_camp_and_on_to_the_second()
    {
        using var player = new Player();
        player.WaitForScene(SceneNames.Gameplay);
        while (player.Battle.State == BattleState.Prep) player.PlayWave();
        Assert.Equal(BattleState.Win, player.Battle.State);
        var quests = player.Game.Resolve<QuestController>();
        Assert.Equal((1, 5), (quests.GetProgress(QuestProgramType.Daily, 1), quests.GetProgress(QuestProgramType.Daily, 4)));

        player.Click("Claim");
        player.WaitForScene(SceneNames.Menu);
        player.Game.RunUntil(() => player.Game.Resolve<PlayerMetaSaveData>().Wallet.GetCurrency("soft") > 0, 5);
        player.Game.Step(400);
        player.FollowMenuTutorials();
        player.Game.Key(Key.Escape);
        player.Game.Step(60);
        player.Click("Camp");
        player.Game.Step(120);
        player.Click("Claim all");
        player.Game.Step(360);
        player.Click("Claim");
        player.Game.Step(240);

        player.Click("PLAY");
        player.WaitForScene(SceneNames.Gameplay);
        // The level index counts from zero, so 1 is the second battle.
        Assert.Equal((1, BattleState.Prep), (player.Host.CurrentLevelIndex, player.Battle.State));
        player.PlayWave();
        Assert.Equal(2, player.Battle.RunState.CurrentWave);
    }

    [Fact]
    public void Later_battles_give_perks()
    {
        using var player = Player.AtLevel(3);
        player.EnterBattle();
        player.PlayWave();
        player.PlayWave();
        Assert.NotEmpty(player.Battle.RunState.Perks.ResolutionHistory);
        // The run starts in wave 1, and two waves played lead to wave 3.
        Assert.Equal(3, player.Battle.RunState.CurrentWave);
    }
}
