/*
 * Checks that activity state saved by one game is found by the next, and that missing or
 * unreadable state comes back as a fresh object. Each storage is built by StorageOf over a game's
 * own player data, so the saved files are the link between the two games.
 */
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tests.Save;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Activities;

public sealed class ActivityStateStorageTests
{
    [Fact]
    public void An_activity_finds_its_record_after_a_restart()
    {
        using var folder = new SaveFolder();
        using var log = new LogRecorder();
        StorageOf(GameStart.Loaded()).Save("hell", new State { stage = 3 });

        // A second game is loaded, so the 3 can only come from what Save wrote out.
        var game = GameStart.Loaded();
        var storage = StorageOf(game);
        Assert.Equal(3, storage.Load<State>("hell", "Test").stage);
        Assert.Equal(0, storage.Load<State>("sewage", "Test").stage);

        // Broken JSON is put straight into the record: Load logs the error and returns a default
        // state with stage 0 instead of throwing.
        game.Player.ActivityProgress.SetActivityStateValue("hell", ActivityStateStorage.ActivityStateId, "{ damaged");
        Assert.Equal(0, storage.Load<State>("hell", "Test").stage);
        Assert.Contains(log.Texts, text => text.StartsWith("Failed to deserialize activity state. activityId=hell, owner=Test, error=", StringComparison.Ordinal));
        // Saving null leaves an empty string as the stored value.
        storage.Save<State>("hell", null);
        Assert.Equal("", game.Player.ActivityProgress.GetActivityStateValue("hell", ActivityStateStorage.ActivityStateId));
    }

    private static ActivityStateStorage StorageOf(GameStart game)
    {
        var progress = new ActivityProgressDomainService(game.Player.ActivityProgress);
        return new ActivityStateStorage(progress, new ActivityWorkflowStateService(progress), game.Saves);
    }

    private sealed class State
    {
        public int stage;
    }
}
