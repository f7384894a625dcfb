using Tindervale.Client.Core;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Run.Checkpoint;

/// <summary>A disk without room, which still lets old files be deleted.</summary>
public sealed class FullDiskTests : IDisposable
{
    private readonly Player _player = RunScenes.InSecondWave(("TheBoy", 3));
    private readonly WatchedDisk _disk = new() { IsFull = true };

    public FullDiskTests()
    {
        _player.Game.Expect(WatchedDisk.Refusal);
        _player.Game.Expect("Save write failed");
    }

    public void Dispose()
    {
        _disk.Dispose();
        _player.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_victory_reaches_the_disk_once_there_is_room_and_until_then_the_run_stays(bool isInBackground)
    {
        var before = RunScenes.ReadFiles();
        var level = _player.Game.Resolve<ProjectSaveState>().CurrentLevelIndex;
        Win();
        Assert.Equal(before, RunScenes.ReadFiles().Where(file => file.Name != "errors.log"));

        if (isInBackground) _player.Game.Background(true);
        _disk.IsFull = false;
        _player.Game.Step(300);

        using var later = RunScenes.Resume(RunScenes.ReadFiles());
        Assert.Equal((SceneNames.Menu, level + 1), (Scenes.Active.Name, later.Game.Resolve<ProjectSaveState>().CurrentLevelIndex));
    }

    [Fact]
    public void A_lost_run_stays_until_its_reward_is_saved()
    {
        var before = RunScenes.ReadFiles();
        _player.Battle.DebugForceLose();
        _player.Game.Step(60);
        Assert.Equal(before, RunScenes.ReadFiles().Where(file => file.Name != "errors.log"));
    }

    [Fact]
    public void The_player_is_told_once_after_half_a_minute()
    {
        Win();
        _player.Game.Step(60 * 25);
        Assert.Null(_player.Game.Find<UnsavedNotice>());

        _player.Game.RunUntil(() => _player.Game.Find<UnsavedNotice>() is not null, 10);
        _player.Game.Step(60);
        _player.Game.SavePng("unsaved-notice.png");
        _player.Game.RunUntil(() => _player.Game.Find<UnsavedNotice>() is null, 15);
        _player.Game.Step(60 * 60);
        Assert.Null(_player.Game.Find<UnsavedNotice>());
    }

    private void Win()
    {
        _player.Battle.DebugForceWin();
        _player.Game.Step(120);
        _player.Click("Claim");
        _player.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 10);
    }
}
