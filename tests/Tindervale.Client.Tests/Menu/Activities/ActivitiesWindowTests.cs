/*
 * Checks the activities window and the markers that tell of a usable dungeon key, in a menu with
 * real windows. Tests set the level and wallet, open the window through the shell, and read its
 * tiles from the object tree. Keys added later go through the wallet service, since the markers
 * have to follow it while they are on screen.
 */
using Tindervale.Client.Menu.Activities;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Activities;

public sealed class ActivitiesWindowTests : IDisposable
{
    private readonly MenuStage _menu = new(hasRealWindows: true);

    public void Dispose() => _menu.Dispose();

    /// <summary>
    /// The dungeons appear from level index 10. The announced activity stands last in both rows,
    /// which is why the checks below use ^1.
    /// </summary>
    [Theory]
    [InlineData(9, "Attic")]
    [InlineData(10, "Boiler Room, Old Sewer, Attic")]
    public void Dungeons_come_before_what_is_only_announced(int levelIndex, string expected)
    {
        Open(levelIndex);
        Assert.Equal(expected, string.Join(", ", Tiles().Select(tile => tile.Object.Find<TextLabel>()!.Text)));
        Assert.False(Tiles()[^1].Object.Find<Button>()!.Interactable);
        Assert.Equal("Closed for repairs", Tiles()[^1].Object.Descendant("LevelText")!.Get<Engine.UI.TextLabel>()!.Text);

        // Nothing is left of the last opening.
        _menu.Game.Await(_menu.Shell.CloseTopPopupAsync());
        Open(levelIndex);
        // The expected names are counted by their commas, giving 1 or 3. Tiles left over from the
        // first opening would raise the number.
        Assert.Equal(expected.Split(',').Length, Tiles().Count);
    }

    [Fact]
    public void A_tile_follows_the_keys_and_leads_to_its_dungeon()
    {
        _menu.Wallet.SetCurrency("dungeon_green", 0);
        Open(10);
        var sewer = Tiles()[1];
        Assert.False(IsMarked());
        // The window stays open and the tile found earlier is looked at again, so the marker has
        // to appear without a new opening.
        _menu.Game.Resolve<WalletDomainService>().AddCurrency("dungeon_green", 1, "test");
        Assert.True(IsMarked());
        sewer.Object.Find<Button>()!.Press();
        _menu.Game.RunUntil(() => _menu.Game.Find<PreDungeonView>() is not null, 1);
        _menu.Game.Step(20);
        Assert.Equal("Old Sewer", _menu.Game.Text("TitleText"));

        bool IsMarked()
        {
            var pictures = new List<Image>();
            sewer.Object.FindAll(pictures);
            return pictures.Exists(picture => picture.Sprite?.Path == "icons/marker");
        }
    }

    [Fact]
    public void The_way_to_the_dungeons_is_marked_while_a_key_can_be_used()
    {
        _menu.Wallet.SetCurrency("dungeon_red", 0);
        _menu.Wallet.SetCurrency("dungeon_green", 0);
        var wallet = _menu.Game.Resolve<WalletDomainService>();
        var marker = _menu.Game.Find<DungeonButtonUi>()!.GreenMarker;
        wallet.AddCurrency("dungeon_green", 1, "test");
        Assert.False(marker.ActiveSelf);
        // The level alone is not expected to light the marker; the next change in the wallet is
        // what the test checks after. By then there are two keys, so spending 2 empties the
        // wallet.
        _menu.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = 10;
        wallet.AddCurrency("dungeon_green", 1, "test");
        Assert.True(marker.ActiveSelf);
        wallet.TrySpendCurrency("dungeon_green", 2, "test");
        Assert.False(marker.ActiveSelf);
    }

    private List<ActivityButtonView> Tiles()
    {
        var tiles = new List<ActivityButtonView>();
        _menu.Shell.Object.FindAll(tiles);
        return tiles;
    }

    /// <summary>
    /// The level is set before the window opens, because it decides which tiles are built.
    /// </summary>
    private void Open(int levelIndex)
    {
        _menu.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = levelIndex;
        _menu.Open<ActivitiesWindow>();
        _menu.Game.Step(2);
    }
}
