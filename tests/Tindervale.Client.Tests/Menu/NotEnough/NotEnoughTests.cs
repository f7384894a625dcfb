/*
 * Checks the window that tells a player what he lacks and which sources could supply it. Each case
 * runs on its own MenuStage, because xUnit makes a new instance of the class per case and disposes
 * it afterwards. Open brings the window up through the shell, and Sources reads back from the
 * object tree what it lists.
 */
using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.Menu.NotEnough;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.NotEnough;

public sealed class NotEnoughTests : IDisposable
{
    private readonly MenuStage _menu = new(hasRealWindows: true);

    public void Dispose() => _menu.Dispose();

    [Fact]
    public void Each_opening_lists_its_own_sources()
    {
        Open(new NotEnoughWindowArgs("squad_token_frost"));
        Assert.Equal("Battle Dungeon Mine", Sources());
        Assert.NotNull(_menu.Game.Find<Engine.UI.Button>("GotItButton"));
        _menu.Game.Click("GotItButton");
        _menu.Game.Step(20);
        Open(new NotEnoughWindowArgs("weapon_card", RewardKind.WeaponCard, "Iceman"));
        Assert.Equal("Battle Shop", Sources());
        Assert.Null(_menu.Game.Find<Engine.UI.Button>("GotItButton"));
    }

    /// <summary>
    /// The number of won levels decides which notes remain. With 6 won, the source that waits for
    /// level 6 is open and only "Win level 10" is left; with 10 won, no note is expected.
    /// </summary>
    [Theory]
    [InlineData(0, "Win level 10", "Win level 6")]
    [InlineData(6, "Win level 10")]
    [InlineData(10)]
    public void A_closed_source_says_when_it_opens(int wonLevels, params string[] notes)
    {
        _menu.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = wonLevels;
        Open(new NotEnoughWindowArgs("squad_token_frost"));
        var texts = new List<Engine.UI.TextLabel>();
        _menu.Game.Find<NotEnoughView>()!.Object.FindAll(texts);
        Assert.Equal(notes, texts.Select(text => text.Text).Where(text => text.StartsWith("Win level", StringComparison.Ordinal)));
    }

    [Fact]
    public void What_has_no_sources_leaves_the_list_empty()
    {
        Engine.Core.Log.Enabled = true;
        Open(new NotEnoughWindowArgs("sleep"));
        Assert.Equal("", Sources());
        Assert.NotNull(_menu.Game.Find<Engine.UI.Button>("GotItButton"));
    }

    [Theory]
    [InlineData("soft")]
    [InlineData("weapon_card")]
    public void The_way_to_the_shop_is_open_each_time(string missing)
    {
        // The second round shows that the first one left the shell able to open the window and
        // reach the shop again.
        for (var i = 0; i < 2; i++)
        {
            Open(new NotEnoughWindowArgs(missing));
            var yes = _menu.Game.Find<Engine.UI.Button>("YesButton")!;
            // Two presses with no frame between them stand for a hasty double click, which must
            // still end in one settled shop with no popup left.
            yes.Press();
            yes.Press();
            _menu.Game.RunUntil(() => _menu.Shell.ScreenService is { ActiveSection: MetaShopView, PopupStack.Count: 0, IsBusy: false }, 3);
            _menu.Game.Step(60);
            _menu.Game.Click("MainMenuTab");
            _menu.Game.Step(60);
        }
    }

    private void Open(NotEnoughWindowArgs args)
    {
        _menu.Game.Await(_menu.Shell.OpenAsync<NotEnoughView>(args));
        _menu.Game.Step(2);
    }

    private string Sources()
    {
        var sources = new List<CurrencySourceItem>();
        _menu.Shell.Object.FindAll(sources);
        // The types are joined in the order in which FindAll yields them, so the expected strings
        // fix the order as well as the content.
        return string.Join(' ', sources.Select(source => source.SourceType));
    }
}
