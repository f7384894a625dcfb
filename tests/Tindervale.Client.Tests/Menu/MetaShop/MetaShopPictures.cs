using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Xunit;

namespace Tindervale.Client.Tests.Menu.MetaShop;

/// <summary>The shop to look at, from top to bottom. Whatever it logs fails the tests.</summary>
public sealed class MetaShopPictures
{
    [Theory]
    [InlineData(ELanguage.English)]
    [InlineData(ELanguage.Russian)]
    public void Shelves_are_full(ELanguage language)
    {
        var tutorials = new TutorialNotes { Completed = { "pawn_mastery_token" } };
        using var stage = new MenuStage(
            (state, player) =>
            {
                GameLocalization.SetLanguage(language);
                state.CurrentLevelIndex = 14;
                player.Wallet.AddCurrency("soft", 1250);
                player.Wallet.AddCurrency("hard", 85);
                player.Wallet.AddCurrency("ads_ticket", 1);
            },
            services => services.Offer<IMenuTutorials>(tutorials),
            hasRealWindows: true);
        stage.Game.Click("ShopTab");
        stage.Game.Step(60);
        var offers = stage.Game.Resolve<OfferController>();
        Assert.True(offers.EnsureOffer("GeneralPass", new EmptyOfferContext(), out var pass));
        Assert.True(offers.ShowOffer(pass.InstanceId, OfferShowMode.Manual, static _ => true));
        stage.Game.Step(10);
        var goods = stage.Game.Find<MetaShopView>()!.Object.Find<ScrollView>()!;
        for (var i = 0; i < 4; i++)
        {
            goods.VerticalNormalizedPosition = 1f - i / 3f;
            stage.Game.Step(3);
            stage.Game.SavePng($"shop-{language}-{i}.png");
        }

        goods.VerticalNormalizedPosition = 1f;
        stage.Game.Step(400);
        stage.Game.SavePng($"shop-{language}-elite.png");

        var shop = stage.Game.Resolve<MetaShopService>();
        Assert.True(shop.TryClaimFree("soft_gift").Succeeded);
        while (shop.TryClaimAfterAds("energy_gift").Succeeded) shop.TryRerollWeaponTokenOffers();
        Assert.True(shop.TryClaimByExchange("weapon_token_index_1", allowDuringAdsMode: false).Succeeded);
        goods.VerticalNormalizedPosition = 0.8f;
        stage.Game.Step(5);
        stage.Game.SavePng($"shop-{language}-sold.png");
    }
}
