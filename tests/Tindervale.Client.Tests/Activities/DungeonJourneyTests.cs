/*
 * Plays one dungeon trip through the game's own buttons, from the main menu into a run and back,
 * and checks that it costs one key and ends at the dungeon's view. The steps depend on each other:
 * each click needs the view that the one before it opened.
 */
using Tindervale.Client.Activities;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.MainMenu;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Gameplay.Activities;
using Tindervale.Gameplay.Player;
using Xunit;

namespace Tindervale.Client.Tests.Activities;

/// <summary>The way down and back, with the whole game. An error in the log fails it.</summary>
public sealed class DungeonJourneyTests
{
    [Fact]
    public void A_dungeon_takes_a_key_and_leads_back_to_its_door()
    {
        using var player = Player.AtLevel(12);
        player.WaitForScene(MenuScene.Name);
        player.RefuseOffers();
        // Counted before the first click, as the number to compare with after the return.
        var keys = player.Game.Resolve<PlayerMetaSaveData>().Wallet.GetCurrency("dungeon_red");
        player.Click(player.Game.Find<DungeonButtonUi>()!._button.Transform);
        // Gives the view time to open before its entry is clicked by name.
        player.Game.Step(60);
        player.Click("Boiler Room");
        player.Game.Step(60);
        player.Click("Go down");
        player.WaitForScene(GameplayScene.Name);
        Assert.True(player.Game.Resolve<DungeonRunSessionService>().HasActiveLaunch);

        player.Game.Click("ReturnToMenuButton");
        player.Game.Step(60);
        player.Click("To camp");
        player.WaitForScene(MenuScene.Name);
        // Reaching the menu is not enough: the dungeon's view must be open there again.
        Assert.NotNull(player.Game.Find<PreDungeonView>());
        Assert.Equal(keys - 1, player.Game.Resolve<PlayerMetaSaveData>().Wallet.GetCurrency("dungeon_red"));
    }
}
