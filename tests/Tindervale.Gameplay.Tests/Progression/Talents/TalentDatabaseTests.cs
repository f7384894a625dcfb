/*
 * Checks how the talent table is loaded and how its nodes are grouped into blocks that open with
 * completed levels. The tests put their own text in place of the shipped resource or point the
 * resource folder elsewhere. Both are static state, so they are undone after the test.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Progression.Talents;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Talents;

public sealed class TalentDatabaseTests : IDisposable
{
    public void Dispose() => Resources.Reset();

    [Fact]
    public void Blocks_join_the_nodes_of_both_tracks()
    {
        Resources.ReplaceText(
            TalentDatabaseData.DefaultResourcePath,
            """
            {"nodes":[
              {"trackId":" Primary ","nodeId":"a","talentId":"x","unlockCompletedLevelIndex":-2},
              {"trackId":"secondary","nodeId":"b","talentId":"x"},
              {"trackId":"primary","nodeId":"c","talentId":"x","trackIndex":1},
              {"trackId":"primary","nodeId":"d","talentId":"x","trackIndex":2,"active":false},
              {"trackId":"third","nodeId":"e","talentId":"x","trackIndex":3},
              {"trackId":"primary","nodeId":"f","talentId":"x","trackIndex":2,"unlockCompletedLevelIndex":4}]}
            """);
        var table = TalentDatabaseData.LoadDefault();
        // A block is a pair of unlock level and track index, shared by both tracks. At level 3
        // these are 0:0, from nodes a and b, and 0:1 from c. The inactive d and the e of an
        // unknown track add none, and f opens 4:2 at level 4.
        Assert.Equal(2, table.GetMaxUnlockedBlock(3));
        Assert.Equal(3, table.GetMaxUnlockedBlock(4));
        // The unlock level of -2 counts as 0 in the key.
        Assert.Equal(("0:0", "4:2"), (TalentDatabaseData.GetBlockKey(table.nodes[0]), TalentDatabaseData.GetBlockKey(table.nodes[5])));
    }

    [Fact]
    public void A_table_that_is_missing_or_empty_is_an_error()
    {
        Resources.ReplaceText(TalentDatabaseData.DefaultResourcePath, " ");
        Assert.Equal(
            "Invalid talent database at Resources/Configs/talents.",
            Assert.Throws<InvalidOperationException>(TalentDatabaseData.LoadDefault).Message);
        Resources.Folder = "nowhere";
        try
        {
            // Drops the blank text set above, so that the next load really looks in the folder
            // that does not exist.
            Resources.Reset();
            Assert.Throws<UnassignedFieldException>(TalentDatabaseData.LoadDefault);
        }
        finally
        {
            // Reset does not restore the folder, so it is put back here even when the assertion
            // fails; later tests would otherwise find no content.
            Resources.Folder = Path.Combine(AppContext.BaseDirectory, "content");
        }
    }
}
