/*
 * Plays a new game from the first battle to the menu and checks that the menu's finger waits until
 * the tabs can be pressed. It then follows the menu lessons to their end and expects upgrade_pawn
 * to be completed.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tutorials.Menu;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Xunit;

namespace Tindervale.Client.Tests.Tutorials.Menu;

public sealed class FirstCampVisitTests
{
    /// <summary>The tabs take no presses while rewards fly, and a press that does nothing would cost the player the step.</summary>
    [Fact]
    public void The_finger_comes_only_when_the_rewards_of_the_first_battle_have_landed()
    {
        using var player = new Player();
        player.WaitForScene(SceneNames.Gameplay);
        while (player.Battle.State == BattleState.Prep) player.PlayWave();
        // The loop ends when a wave leaves the battle in a state other than Prep. The rewards are
        // then waiting to be claimed.
        player.Click("Claim");
        player.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 5);
        player.Game.RunUntil(() => player.Game.Find<Finger>() is { View.ActiveInHierarchy: true }, 15);
        // The tab is checked in each of 60 frames, because rewards that are still flying could
        // lock it after the finger has come.
        for (var frame = 0; frame < 60; frame++)
        {
            Assert.True(player.Game.Find<Button>("CollectionTab")!.Interactable);
            player.Game.Step();
        }

        player.FollowMenuTutorials();
        Assert.True(player.Game.Resolve<MetaTutorialService>().IsTutorialCompleted("upgrade_pawn"));
    }
}
