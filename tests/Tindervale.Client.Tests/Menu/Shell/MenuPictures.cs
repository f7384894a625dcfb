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
        OnScreen.AssertDrawings("themes/meadow/menu");
        OnScreen.AssertTexts("45/25", "1250", "85", "3");
        stage.Game.Click("ShopTab");
        foreach (var name in (string[])["menu-slide-1.png", "menu-slide-2.png", "menu-slide-3.png"])
        {
            stage.Game.Step(3);
            stage.Game.SavePng(name);
        }

        stage.Game.Step(40);
        stage.Game.SavePng("menu-shop.png");
        OnScreen.AssertDrawings("menu/back-shop");
        Assert.Equal(["1250", "85", "Shop"], Header());
        stage.Game.Click("CollectionTab");
        stage.Game.Step(40);
        stage.Game.SavePng("menu-squad.png");
        OnScreen.AssertDrawings("menu/back-squad");
        Assert.Equal(["0", "0", "40", "0", "Squad"], Header());
        stage.Game.Await(stage.Shell.OpenAsync<Offer>());
        stage.Game.Step(40);
        stage.Game.SavePng("menu-offer.png");
        OnScreen.AssertDrawings("icons/arrow-left");
        Assert.Equal(["85"], Header());

        IEnumerable<string> Header() => OnScreen.Texts(stage.Shell.headerController!.Object).Where(text => text.Length > 0);
    }

    [Fact]
    public void Rewards_fly_home()
    {
        using var stage = new MenuStage(static (state, player) => player.Wallet.AddCurrency("soft", 1250));
        Reward[] rewards = [new(RewardKind.Currency, "soft", 300), new(RewardKind.Currency, "hard", 5), new(RewardKind.WeaponCard, "Iceman", 3)];
        var source = (RectTransform)stage.Game.Find<Camp>()!.Object.Child("Icon")!.Transform;
        var flights = stage.Shell.PlayRewardFlightsAsync(rewards, source, RewardSource.Event);
        var mostCards = 0;
        foreach (var frames in (int[])[80, 30, 20, 10, 15, 20, 30])
        {
            stage.Game.Step(frames);
            stage.Game.SavePng($"menu-flight-{Tindervale.Engine.Core.Time.Frame:0000}.png");
            mostCards = Math.Max(mostCards, OnScreen.Count("cards/Iceman"));
        }

        stage.Game.Await(flights);

        // One card stays for a while, beside its number.
        Assert.Equal((3, 1), (mostCards, OnScreen.Count("cards/Iceman")));
        OnScreen.AssertTexts("+300", "+5", "+3");
        stage.Game.RunUntil(() => stage.Counter("soft") == "1550", 2);
        Assert.Equal("5", stage.Counter("hard"));
    }
}
