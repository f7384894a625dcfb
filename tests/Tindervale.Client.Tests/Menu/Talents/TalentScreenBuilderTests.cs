/*
 * Builds the talent screen from a handful of made-up nodes and checks the lines, labels, progress
 * and purchase states that come out. Node makes a node whose id follows from its track, level and
 * index, and Screen puts a builder around it that shares the player's talents, wallet and level
 * with the test. Purchases are therefore entered on _player before Build is called.
 */
using Tindervale.Client.Menu.Talents;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Talents;

public sealed class TalentScreenBuilderTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly PlayerMetaSaveData _player = new();
    /// <summary>
    /// Nodes that unlock at index 2 or below count as reached; 3 and 9 are still ahead.
    /// </summary>
    private readonly ProjectSaveState _state = new() { CurrentLevelIndex = 2 };

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Talents_that_unlock_side_by_side_share_a_line_and_a_level_has_one_label()
    {
        var lines = Screen(Node("primary", 2, 0), Node("secondary", 2, 0), Node("primary", 2, 1), Node("secondary", 3, 0)).Build("").Lines;
        // The index within the track also separates lines: primary_2_1 has no partner of level 2
        // and index 1, so its right side stays empty, as does the left side of secondary_3_0.
        Assert.Equal(["primary_2_0 secondary_2_0", "primary_2_1 ", " secondary_3_0"], lines.Select(
            line => $"{line.LeftCell?.Node?.nodeId} {line.RightCell?.Node?.nodeId}"));
        // Two lines belong to level 2, and the label stands on the last of them.
        Assert.Equal([false, true, true], lines.Select(line => line.ShowLevelLabel));
        Assert.Equal([false, false, true], lines.Select(line => line.NonReachLevelImageActive));
        // Level indices start at zero while players count from one, so index 2 reads "Level 3".
        Assert.Equal("Level 3", lines[1].LevelLabelText);
    }

    [Fact]
    public void Each_track_shows_how_far_it_is_bought()
    {
        // Both tracks have the same six places, which gives six lines with two cells each.
        var nodes = Enumerable.Range(0, 6).SelectMany(i => new[] { Node("primary", 0, i), Node("secondary", 0, i) }).ToArray();
        foreach (var i in (int[])[0, 1, 2, 3, 4]) _player.Talents.AddPurchasedNodeId($"primary_0_{i}");
        foreach (var i in (int[])[0, 1]) _player.Talents.AddPurchasedNodeId($"secondary_0_{i}");
        var screen = Screen(nodes).Build("");
        // Five talents bought on the left and two on the right: each side counts its own.
        Assert.Equal([5, 2], [screen.Lines.Count(line => line.LeftProgressActive), screen.Lines.Count(line => line.RightProgressActive)]);
        Assert.Equal((4, 4), (screen.MaxBoughtLineIndex, screen.AutoScrollLineIndex));
    }

    /// <summary>
    /// With primary_0_0 bought, primary_0_1 is next but costs 5 from an empty wallet. primary_1_0
    /// is reached yet has to wait for it, and primary_9_0 lies beyond the player's level.
    /// secondary_0_0 is free and first on its own track, so it can be bought.
    /// </summary>
    [Theory]
    [InlineData("primary_0_0", TalentCellViewState.Claimed, TalentBuyPopupButtonState.Unavailable)]
    [InlineData("primary_0_1", TalentCellViewState.Reached, TalentBuyPopupButtonState.NotEnoughCurrency)]
    [InlineData("primary_1_0", TalentCellViewState.Reached, TalentBuyPopupButtonState.Unavailable)]
    [InlineData("primary_9_0", TalentCellViewState.Locked, TalentBuyPopupButtonState.Unavailable)]
    [InlineData("secondary_0_0", TalentCellViewState.Reached, TalentBuyPopupButtonState.Available)]
    public void Only_the_next_talent_of_a_track_is_for_sale(string nodeId, TalentCellViewState state, TalentBuyPopupButtonState button)
    {
        _player.Talents.AddPurchasedNodeId("primary_0_0");
        var screen = Screen(
            Node("primary", 0, 0), Node("primary", 0, 1, cost: 5), Node("primary", 1, 0), Node("primary", 9, 0), Node("secondary", 0, 0)).Build(nodeId);
        // A line can lack a cell on one side, hence the null checks. Single also makes sure the
        // node appears exactly once.
        var cell = screen.Lines.SelectMany(line => new[] { line.LeftCell, line.RightCell }).Single(cell => cell?.Node?.nodeId == nodeId)!;
        Assert.Equal((state, button == TalentBuyPopupButtonState.Available), (cell.State, cell.CanBuy));
        // The popup describes the node whose id was given to Build, so it must agree with that
        // node's cell.
        Assert.Equal((button, state == TalentCellViewState.Claimed), (screen.PopupData!.ButtonState, screen.PopupData.IsPurchased));
    }

    /// <summary>
    /// The id is put together as track, level and index, such as "primary_0_1", which lets the
    /// tests name nodes by text alone.
    /// </summary>
    private static TalentNodeConfigData Node(string track, int level, int index, int cost = 0) => new()
    {
        trackId = track, unlockCompletedLevelIndex = level, trackIndex = index, nodeId = $"{track}_{level}_{index}", talentId = "base_hp_flat",
        costCurrencyId = "soft", costAmount = cost,
    };

    /// <summary>
    /// The builder and the purchase service get the same talents and state, so both judge a node by
    /// the same purchases.
    /// </summary>
    private TalentScreenBuilder Screen(params TalentNodeConfigData[] nodes) => new(
        new TalentDatabaseData { nodes = nodes }, _player.Talents, _state, new TalentPurchaseService(_player.Talents, _player.Wallet, _state, null),
        new RewardVisualService(null));
}
