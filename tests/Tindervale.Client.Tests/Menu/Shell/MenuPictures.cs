using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Shell;

/// <summary>The menu's frame to look at: the pictures lie beside the tests. Whatever it logs fails them.</summary>
public sealed class MenuPictures
{
    [Fact]
    public void The_frame_follows_the_player_through_the_menu()
    {
        using var stage = new MenuStage(static (state, player) =>
        {
            state.CurrentLevelIndex = 6;
            player.Wallet.AddCurrency("energy", 20);
            player.Wallet.AddCurrency("soft", 1250);
            player.Wallet.AddCurrency("hard", 85);
            player.Wallet.AddCurrency("ads_ticket", 3);
            player.Wallet.AddCurrency("squad_token_frost", 40);
        });
        stage.Game.SavePng("menu-camp.png");
        stage.Game.Click("ShopTab");
        foreach (var name in (string[])["menu-slide-1.png", "menu-slide-2.png", "menu-slide-3.png"])
        {
            stage.Game.Step(3);
            stage.Game.SavePng(name);
        }

        stage.Game.Step(40);
        stage.Game.SavePng("menu-shop.png");
        stage.Game.Click("CollectionTab");
        stage.Game.Step(40);
        stage.Game.SavePng("menu-squad.png");
        stage.Game.Await(stage.Shell.OpenAsync<Offer>());
        stage.Game.Step(40);
        stage.Game.SavePng("menu-offer.png");
    }

    [Fact]
    public void Rewards_fly_home()
    {
        using var stage = new MenuStage(static (state, player) => player.Wallet.AddCurrency("soft", 1250));
        Reward[] rewards = [new(RewardKind.Currency, "soft", 300), new(RewardKind.Currency, "hard", 5), new(RewardKind.WeaponCard, "Iceman", 3)];
        var source = (RectTransform)stage.Game.Find<Camp>()!.Object.Child("Icon")!.Transform;
        var flights = stage.Shell.PlayRewardFlightsAsync(rewards, source, RewardSource.Event);
        foreach (var frames in (int[])[80, 30, 20, 10, 15, 20, 30])
        {
            stage.Game.Step(frames);
            stage.Game.SavePng($"menu-flight-{Tindervale.Engine.Core.Time.Frame:0000}.png");
        }

        stage.Game.Await(flights);
    }
}
