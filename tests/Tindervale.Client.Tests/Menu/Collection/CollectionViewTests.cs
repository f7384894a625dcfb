using Tindervale.Client.Menu.Collection;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Collection;

public sealed class CollectionViewTests : IDisposable
{
    private readonly MenuStage _menu = new(
        static (state, player) =>
        {
            state.CurrentLevelIndex = 6;
            player.Collections.UnlockWeapon("Electrician");
            player.Collections.AddWeaponXp("TheBoy", 7);
            player.Wallet.AddCurrency("soft", 1250);
            player.Wallet.AddCurrency("squad_token_frost", 40);
        },
        hasRealWindows: true);

    public CollectionViewTests()
    {
        _menu.Game.Click("CollectionTab");
        _menu.Game.Step(40);
    }

    public void Dispose() => _menu.Dispose();

    [Fact]
    public void Weapons_stand_in_the_order_in_which_they_unlock()
    {
        Assert.Equal("Electrician GreenSnake Iceman Marine TheBoy", Cards("FoundParent"));
        Assert.StartsWith("Shotgun Lumberjack", Cards("NotFoundParent"));
        Assert.DoesNotContain("ElectricCoil", Cards("NotFoundParent"));
        Assert.Equal("In the squad 5/20", Heading("FoundDivider"));
        _menu.Game.SavePng("collection-English.png");
        TermTable.Language = "Russian";
        _menu.Game.Step(2);
        Assert.Equal("В отряде 5/20", Heading("FoundDivider"));
        _menu.Game.SavePng("collection-Russian.png");
    }

    [Fact]
    public void A_filter_stays_when_the_player_pays_or_earns()
    {
        _menu.Game.Click("FrostFilter");
        Assert.Equal(("Iceman", "In the squad 1/3"), (Cards("FoundParent"), Heading("FoundDivider")));
        _menu.Game.Resolve<WalletDomainService>().AddCurrency("soft", 5, "test");
        _menu.Game.Step(2);
        Assert.Equal(("Iceman", "Tomahawk MrBlizzard"), (Cards("FoundParent"), Cards("NotFoundParent")));
        _menu.Game.Resolve<CollectionsDomainService>().UnlockWeapon("Tomahawk");
        _menu.Game.Resolve<CollectionsDomainService>().UnlockWeapon("MrBlizzard");
        _menu.Game.Step(2);
        Assert.Null(_menu.Game.Find<CollectionDivider>("NotFoundDivider"));
    }

    [Fact]
    public void A_weapon_at_its_highest_level_asks_for_no_more_kills()
    {
        Assert.Equal("7/10", Kills());
        _menu.Game.Resolve<CollectionsDomainService>().TrySetWeaponLevel("TheBoy", WeaponCardUpgradeCostConfigSO.DefaultMaxWeaponLevel);
        _menu.Game.Step(2);
        Assert.Equal("MAX", Kills());

        string Kills() => _menu.Game.Find<WeaponCardView>("TheBoy")!.Object.Find<WeaponCardProgress>()!._progressText.Text;
    }

    private string Heading(string name) => _menu.Game.Find<CollectionDivider>(name)!._text.Text;

    private string Cards(string group)
    {
        var cards = new List<WeaponCardView>();
        _menu.Game.Find<RectTransform>(group)!.Object.FindAll(cards, inactive: false);
        return string.Join(' ', cards.Select(card => card.CurrentState.WeaponId));
    }
}
