using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Gameplay.Meta.Quests;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Quests;

/// <summary>The quests with the clock and the day count that the game really gives them.</summary>
public sealed class QuestsInTheGameTests
{
    [Fact]
    public void Counting_hits_leaves_no_garbage()
    {
        using var stage = new MenuStage();
        var quests = stage.Game.Resolve<QuestController>();
        quests.ReportProgress(QuestEventType.DamageDealt, 1, "");

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) quests.ReportProgress(QuestEventType.DamageDealt, 1, "");
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
