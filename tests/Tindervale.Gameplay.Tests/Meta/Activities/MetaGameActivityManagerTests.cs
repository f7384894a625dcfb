/*
 * Covers how activity configurations become controllers: the container from TestActivities
 * registers them, and the manager then finds them by id or class. Null and disabled entries are
 * skipped, while empty ids, repeated ids and two enabled configs of one class stop the build. The
 * last test checks that two dungeons working on the same player save keep separate progress.
 */
using Autofac;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Activities;

public sealed class MetaGameActivityManagerTests
{
    [Fact]
    public void Enabled_activities_are_found_by_id_and_class()
    {
        var state = new ProjectSaveState { CurrentLevelIndex = 9 };
        var configs = new ActivitiesConfig
        {
            activities = [new HellActivityConfig { Id = "hell" }, new SewageActivityConfig { Id = "sewage", Enable = false }, null!],
        };
        using var container = TestActivities.Build(configs, state);
        var manager = container.Resolve<MetaGameActivityManager>();
        // The id is matched without regard to case, so "HELL" finds the activity registered as
        // "hell".
        Assert.True(manager.TryGetController("HELL", out var hell));
        Assert.Same(hell, manager.GetController<HellActivityController>());
        Assert.False(manager.TryGetController("sewage", out _));
        Assert.False(manager.TryGetController(" ", out _));
        // Lookup by class throws for the disabled activity, whereas lookup by id only returns
        // false.
        Assert.Throws<InvalidOperationException>(manager.GetController<SewageActivityController>);

        Assert.True(hell.IsInitialized);
        Assert.False(hell.IsAvailable());
        // The controller reads the shared ProjectSaveState on each call, so raising the index from
        // 9 to 10 opens the activity without a rebuild.
        state.CurrentLevelIndex = 10;
        Assert.True(hell.IsAvailable());
        manager.Dispose();
        // A second Dispose has to be harmless. The controllers are disposed along with the manager
        // and refuse to be initialized again.
        manager.Dispose();
        Assert.True(hell.IsDisposed);
        Assert.Throws<ObjectDisposedException>(hell.Initialize);
    }

    [Fact]
    public void Without_configuration_there_are_no_activities()
    {
        // A null configuration is replaced by an empty default asset, so resolving
        // ActivitiesConfig still works.
        using var container = TestActivities.Build(null);
        Assert.Empty(container.Resolve<MetaGameActivityManager>().ActivityControllers);
        Assert.Equal("ActivitiesConfig_RuntimeDefault", container.Resolve<ActivitiesConfig>().Name);
    }

    [Theory]
    [InlineData("hell", "HELL", "Duplicate activity id found: HELL.")]
    [InlineData(" ", "sewage", "Activity config has empty id: HellActivityConfig.")]
    public void Faulty_ids_stop_the_start(string hell, string sewage, string expected)
    {
        var configs = new ActivitiesConfig { activities = [new HellActivityConfig { Id = hell }, new SewageActivityConfig { Id = sewage }] };
        // The container may wrap an exception thrown while it creates an object, so the message is
        // read from the innermost one. "hell" and "HELL" count as the same id.
        var error = Assert.ThrowsAny<Exception>(() => TestActivities.Build(configs));
        Assert.Equal(expected, error.GetBaseException().Message);
    }

    [Fact]
    public void Two_configurations_of_one_class_are_refused()
    {
        var configs = new ActivitiesConfig { activities = [new HellActivityConfig { Id = "a" }, new HellActivityConfig { Id = "b" }] };
        Assert.Equal(
            "Only one enabled activity config per type is supported. Duplicate type: Tindervale.Gameplay.Meta.Activities.HellActivityConfig.",
            Assert.Throws<InvalidOperationException>(() => TestActivities.Build(configs)).Message);
    }

    [Fact]
    public void Each_dungeon_has_a_progress_of_its_own()
    {
        using var container = TestActivities.Build(
            new ActivitiesConfig { activities = [new HellActivityConfig { Id = "hell" }, new SewageActivityConfig { Id = "sewage" }] });
        var manager = container.Resolve<MetaGameActivityManager>();
        var hell = manager.GetController<HellActivityController>();
        var sewage = manager.GetController<SewageActivityController>();
        var player = new PlayerMetaSaveData();

        hell.SetMaxPassedLevelIndex(player, 3);
        // Three wins followed by one loss leave the sewage multiplier at 1.6, while hell, which
        // has only its passed level set, stays at 1.
        for (var i = 0; i < 3; i++) sewage.ApplyAdaptiveDifficultyWin(player, null);
        sewage.ApplyAdaptiveDifficultyLoss(player);
        Assert.Equal((3, 0), (hell.GetMaxPassedLevelIndex(player), sewage.GetMaxPassedLevelIndex(player)));
        Assert.Equal((1f, 1.6f), (hell.GetAdaptiveDifficultyHpMultiplier(player), sewage.GetAdaptiveDifficultyHpMultiplier(player)));
        // Without a player save the getters return the starting values, 0 and 1, instead of
        // throwing.
        Assert.Equal((0, 1f), (hell.GetMaxPassedLevelIndex(null), hell.GetAdaptiveDifficultyHpMultiplier(null)));
        Assert.Equal(("dungeon_red", "dungeon_green"), (hell.DungeonCurrencyId, sewage.DungeonCurrencyId));
    }
}
