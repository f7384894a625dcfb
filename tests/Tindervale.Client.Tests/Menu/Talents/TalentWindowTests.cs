using Tindervale.Client.Menu.Talents;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.Tests.Services.Audio;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Gameplay.Tutorials;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Talents;

public sealed class TalentWindowTests : IDisposable
{
    private MenuStage _menu = null!;

    private RecyclingList Tree => _menu.Game.Find<RecyclingList>()!;

    private TalentBuyPopup? Popup => _menu.Game.Find<TalentBuyPopup>();

    private TalentProgressStateData Bought => _menu.Game.Resolve<PlayerMetaSaveData>().Talents;

    public void Dispose() => _menu.Dispose();

    [Fact]
    public void The_player_looks_at_a_talent_and_buys_it()
    {
        Open(soft: 50);
        Assert.Equal(Tree.ScrollSize, Tree.Position, 0.1f);
        Assert.True(TutorialAnchorRegistry.Shared.TryResolve("talent_first_free", TutorialAnchorRolePoint.Root, out var anchor));
        Assert.Same(Cell("primary_1_0").Object, anchor.Object.FindUp<TalentCellView>()!.Object);

        Click("primary_1_0");
        Click("primary_1_0");
        Assert.Null(Popup);
        Buy("primary_1_0");
        Assert.True(Bought.IsPurchased("primary_1_0"));
        Assert.Null(Popup);
        Buy("primary_1_1");
        Assert.Equal((true, 27), (Bought.IsPurchased("primary_1_1"), _menu.Wallet.GetCurrency("soft")));
        Assert.Contains(_menu.Game.Tracked, e => e.Name == "talent_upgraded");

        // What the player cannot pay stays on sale.
        _menu.Game.Resolve<WalletDomainService>().TrySpendCurrency("soft", 20, "test");
        _menu.Game.Step(2);
        var recorder = new SoundRecorder();
        Buy("primary_2_0");
        Assert.Contains(recorder.Started, start => start.Sound == ESound.UX_DisabledBtn);
        Assert.Equal((false, 7), (Bought.IsPurchased("primary_2_0"), _menu.Wallet.GetCurrency("soft")));
        Assert.NotNull(Popup);
    }

    [Fact]
    public void The_first_talent_is_free_and_its_tab_is_marked_until_it_is_taken()
    {
        Open(soft: 0);
        var tab = _menu.Shell.footerController!.tabs.Find(tab => tab.id == "Talent")!;
        Assert.True(tab.InactiveMarkerVisible);
        Click("primary_1_0");
        Assert.Equal("Free", _menu.Game.Text("BuyButton"));
        _menu.Game.Click("BuyButton");
        _menu.Game.Step(3);
        Assert.False(tab.InactiveMarkerVisible);
    }

    [Fact]
    public void Every_popup_finds_room_between_header_and_footer()
    {
        Open(soft: 50);

        // The lowest talents stand at the edge now. Those that the upper edge cuts are left out.
        Tree.Position -= 330f;
        _menu.Game.Step();
        var cells = new List<TalentCellView>();
        Tree.Object.FindAll(cells, inactive: false);
        var screen = (RectTransform)Tree.Transform;
        cells.RemoveAll(cell => ((RectTransform)cell.Transform).BoundsIn(screen).MaxY > screen.Rect.MaxY);
        foreach (var cell in cells.Select(cell => cell.Node!.nodeId).ToArray())
        {
            Click(cell);
            var body = ((RectTransform)Popup!.Object.Find<VerticalGroup>()!.Transform).BoundsIn(screen);
            Assert.True(body.X >= screen.Rect.X && body.MaxX <= screen.Rect.MaxX && body.Y >= screen.Rect.Y && body.MaxY <= screen.Rect.MaxY, cell);
            Click(cell);
        }
    }

    [Fact]
    public void The_tree_opens_where_the_player_has_come_to()
    {
        Open(soft: 0, talents: 30);
        var marker = _menu.Game.Find<TalentMaxBoughtLineFollower>();
        Assert.NotNull(marker);
        Assert.InRange(Tree.Position, 1f, Tree.ScrollSize - 1000f);

        _menu.Game.Click("ComeBackButton");
        _menu.Game.Step(2);
        Assert.Equal(Tree.ScrollSize, Tree.Position, 0.1f);
        Assert.Null(_menu.Game.Find<TalentMaxBoughtLineFollower>());
        Assert.Null(_menu.Game.Find<Button>("ComeBackButton"));
    }

    /// <summary>Saves pictures for a person to review.</summary>
    [Theory]
    [InlineData("English")]
    [InlineData("Russian")]
    public void Talents_are_shown_in_both_languages(string language)
    {
        Open(soft: 50, talents: 1);
        Click("secondary_1_1");
        TermTable.Language = language;
        _menu.Game.Step(2);
        Assert.Equal(language == "English" ? "Deep snow" : "Глубокий снег", _menu.Game.Text("TitleText"));
        _menu.Game.SavePng($"talents-{language}.png");
    }

    [Theory]
    [InlineData("primary_1_0", "+10 health for the base in every battle.")]
    [InlineData("primary_1_1", "+1.2% damage for all fighters.")]
    [InlineData("secondary_1_0", "+0.05% damage to a monster for each electric charge on it.")]
    [InlineData("secondary_1_1", "Monsters can be slowed by 1% more.")]
    [InlineData("secondary_2_0", "The Mad Chemist's corrosion charges strip 0.025% more armour each.")]
    public void A_talent_says_how_much_it_gives(string nodeId, string description)
    {
        Open(soft: 50);
        Click(nodeId);
        Assert.Equal(description, _menu.Game.Text("DescriptionText"));

        foreach (var language in (string[])["Russian", "English"])
        {
            TermTable.Language = language;
            _menu.Game.Step(2);
            Assert.Empty(Legibility.FaultsIn(_menu.Game.Find<TalentBuyPopup>()!.Object));
        }
    }

    private void Open(int soft, int talents = 0)
    {
        _menu = new MenuStage(
            (state, player) =>
            {
                state.CurrentLevelIndex = 40;
                player.Wallet.AddCurrency("soft", soft);
                foreach (var node in TalentPurchaseService.GetTrack(TalentDatabaseData.LoadDefault(), TalentTrackIds.Primary).Take(talents))
                    player.Talents.AddPurchasedNodeId(node.nodeId);
            },
            hasRealWindows: true);
        _menu.Game.Click("TalentTab");
        _menu.Game.Step(80);
    }

    private TalentCellView Cell(string nodeId)
    {
        var cells = new List<TalentCellView>();
        Tree.Object.FindAll(cells, inactive: false);
        return cells.Single(cell => cell.Node?.nodeId == nodeId);
    }

    private void Click(string nodeId)
    {
        Cell(nodeId).Object.Find<Button>()!.Press();
        _menu.Game.Step(2);
    }

    private void Buy(string nodeId)
    {
        Click(nodeId);
        _menu.Game.Click("BuyButton");
        _menu.Game.Step(3);
    }
}
