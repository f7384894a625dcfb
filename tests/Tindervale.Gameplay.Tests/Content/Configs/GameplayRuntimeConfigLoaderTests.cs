/*
 * Checks how the loader puts together the configuration of a run from remote documents, built-in
 * databases and text resources. Each test sets the saved progress, the queued dungeon launch or
 * the remote providers, and then calls TryLoad through the Load helper. The built-in data is the
 * fallback whenever a remote document is missing, unreadable or does not fit. Loading also writes
 * back: it sets the current level in the settings, the repeated level in the saved state and the
 * launch in the session. Providers and replaced resources are static, so Dispose has to undo them
 * after each test.
 */
using Autofac;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tests.Meta.Activities;
using Xunit;

namespace Tindervale.Gameplay.Tests.Content.Configs;

public sealed class GameplayRuntimeConfigLoaderTests : IDisposable
{
    private readonly ProjectSaveState _state = new();
    private readonly DungeonRunSessionService _session = new();
    private readonly GameplayRuntimeSettings _settings = new();
    /// <summary>
    /// There are 120 built-in levels but reward entries just for levels 1 and 10, so most levels
    /// have to borrow the rewards of an earlier one.
    /// </summary>
    private readonly LevelDatabaseSO _levels = new() { levels = LevelsOf(120, "main") };
    private readonly LevelRewardsAndHpConfigSO _rewards = RewardsOf("main", 1, 10);
    private readonly IContainer _container;
    private readonly GameplayRuntimeConfigLoader _loader;
    private readonly LogRecorder _log = new();

    public GameplayRuntimeConfigLoaderTests()
    {
        var hell = new HellActivityConfig
        {
            Id = "hell",
            levelDatabase = new LevelDatabaseSO { levels = LevelsOf(5, "hell") },
            levelRewardsAndHpConfig = RewardsOf("hell", 1),
        };
        // The activities and the loader are given the same saved state, so both see the progress
        // that a test sets.
        _container = TestActivities.Build(new ActivitiesConfig { activities = [hell] }, _state);
        _loader = new GameplayRuntimeConfigLoader(
            _levels,
            _rewards,
            new LayoutDatabaseSO { layouts = [new FieldLayoutConfigData { fieldLayoutId = "lane", path = [new(1, 2)] }] },
            new UnitDatabaseSO { units = [new UnitConfigSO { definition = { unitId = "mob" } }] },
            new WeaponDatabaseSO(),
            _container.Resolve<MetaGameActivityManager>(),
            _session,
            _state);
        // These texts are put in place after the loader is built, which works because it reads
        // them when it loads. One can be read, one is broken JSON and one is blank.
        Resources.ReplaceText("Configs/economy", """{"startingCurrency":70}""");
        Resources.ReplaceText("Configs/shop_config", "{ broken");
        Resources.ReplaceText("Configs/talents", " ");
    }

    /// <summary>
    /// xUnit builds a new instance for each test, but these overrides are static and would reach
    /// later tests. Passing null takes a provider away; the dungeon provider is kept by activity
    /// id, so it is removed for "hell".
    /// </summary>
    public void Dispose()
    {
        _log.Dispose();
        _container.Dispose();
        Resources.Reset();
        LevelRemoteConfigJsonProvider.SetProvider(null);
        LayoutRemoteConfigJsonProvider.SetProvider(null);
        LevelRewardsAndHpRemoteConfigJsonProvider.SetProvider(null);
        DungeonLevelRemoteConfigJsonProvider.SetProvider("hell", null);
    }

    [Fact]
    public void Without_remote_documents_all_is_built_in()
    {
        // The index counts from 0 and reward levels from 1, so index 11 asks for level 12. The
        // nearest entry that is not above it is level 10.
        _state.CurrentLevelIndex = 11;
        var bundle = Load();
        Assert.Equal(("main-11", "lane", "main 10"), (bundle.Level.levelId, bundle.Layout.fieldLayoutId, bundle.LevelRewardsAndHpConfig.resultRewardId1));
        // The path is the layout's own list and not a copy, so a change to one shows in the other.
        Assert.Same(bundle.Layout.path, bundle.LevelPathConfig.path);
        Assert.Equal("main-11", bundle.LevelPathConfig.levelId);
        foreach (var info in (GameplayRemoteConfigDebugInfo?[])
            [bundle.LevelConfigDebugInfo, bundle.LayoutConfigDebugInfo, bundle.LevelRewardsAndHpConfigDebugInfo])
        {
            Assert.Equal(
                (GameplayRemoteConfigSource.LocalConfig, "Remote config is unavailable or empty."),
                (info!.Source, info.RemoteRejectedReason));
        }

        Assert.Equal("sourceId='main', requestedLevelNumber=12, resolvedLevelNumber=10, entries=2.", bundle.LevelRewardsAndHpConfigDebugInfo!.SourceDetails);
        Assert.Contains(
            "GameplayRuntimeConfigLoader used local LevelRewardsAndHp fallback for source 'main'. Requested level 12, resolved last available level 10.",
            _log.Texts);
    }

    [Fact]
    public void Parts_that_cannot_be_loaded_are_left_out_and_logged()
    {
        // A run can start without these parts, so loading still succeeds. An unreadable shop gives
        // null, but blank talents give a database without nodes, so the two cases have to be
        // checked in different ways.
        var bundle = Load();
        Assert.Equal(70, bundle.EconomyConfig!.startingCurrency);
        Assert.Single(bundle.UnitDatabase!.units!);
        Assert.Null(bundle.WeaponDatabase);
        Assert.Null(bundle.ShopConfig);
        Assert.Empty(bundle.TalentDatabase.nodes);
        Assert.Contains("Weapon config load failed from WeaponDatabaseSO. WeaponDatabaseSO has no weapon definitions.", _log.Texts);
        Assert.Contains(_log.Texts, text => text.StartsWith("Shop config at Resources/Configs/shop_config cannot be read.", StringComparison.Ordinal));
        Assert.Contains("Talent config at Resources/Configs/talents cannot be read. It is empty.", _log.Texts);
    }

    [Fact]
    public void A_remote_level_may_be_played_on_a_built_in_field()
    {
        // Index 12 lies past the ten remote levels but within the 120 built-in ones, so the last
        // remote level, remote-9, is played. The settings keep the real index, and the repeated
        // level of 40 is cleared to -1 because none is needed here.
        _state.CurrentLevelIndex = 12;
        _state.RepeatedLevelTemplateIndex = 40;
        LevelRemoteConfigJsonProvider.SetProvider(() => RemoteLevels(10, "lane"));
        // Level 13 is asked for. The entry for 20 is too high, so the one for 4 applies, by the
        // same rule as for built-in rewards.
        LevelRewardsAndHpRemoteConfigJsonProvider.SetProvider(() => """{"main":[{"level":4,"resultRewardId1":"four"},{"level":20}]}""");
        var bundle = Load();
        Assert.Equal(("remote-9", "four"), (bundle.Level.levelId, bundle.LevelRewardsAndHpConfig.resultRewardId1));
        Assert.Equal(GameplayRemoteConfigSource.RemoteConfig, bundle.LevelConfigDebugInfo!.Source);
        // The sources are chosen separately: a remote level can use the built-in "lane", as no
        // remote layouts are set.
        Assert.Equal(GameplayRemoteConfigSource.LocalConfig, bundle.LayoutConfigDebugInfo!.Source);
        Assert.Equal("sourceId='main', requestedLevelNumber=13, resolvedLevelNumber=4, entries=2.", bundle.LevelRewardsAndHpConfigDebugInfo!.SourceDetails);
        Assert.Equal((12, -1), (_settings.currentLevelIndex, _state.RepeatedLevelTemplateIndex));
    }

    [Fact]
    public void A_remote_level_without_a_field_anywhere_is_passed_over()
    {
        // Neither the remote layouts nor the built-in ones have "nowhere", so the whole remote
        // level is given up for main-0, and the reason is kept in the debug information.
        LevelRemoteConfigJsonProvider.SetProvider(() => RemoteLevels(10, "nowhere"));
        LayoutRemoteConfigJsonProvider.SetProvider(() => """{"schemaVersion":1,"layouts":[{"fieldLayoutId":"yard"}]}""");
        var bundle = Load();
        Assert.Equal("main-0", bundle.Level.levelId);
        Assert.Equal(
            "Could not resolve layout for levelId 'remote-0' from remote levels configVersion=3, balanceId=winter.",
            bundle.LevelConfigDebugInfo!.RemoteRejectedReason);
        // The field of the fallback level is looked for remotely first as well. The remote
        // document has just "yard", so the built-in "lane" is used and this reason is noted.
        Assert.Equal("Remote layout config has no fieldLayoutId 'lane' for levelId 'main-0'.", bundle.LayoutConfigDebugInfo!.RemoteRejectedReason);
    }

    [Fact]
    public void A_document_that_cannot_be_read_is_told_and_passed_over()
    {
        // The document is valid JSON but has no schemaVersion, which is enough to reject it. The
        // built-in level takes its place and loading does not fail.
        LevelRemoteConfigJsonProvider.SetProvider(() => "{}");
        Assert.Equal("main-0", Load().Level.levelId);
        Assert.Contains("GameplayRuntimeConfigLoader rejected remote levels config. Remote level JSON has no schemaVersion.", _log.Texts);
    }

    [Fact]
    public void A_level_past_the_last_one_repeats_the_same_level_until_it_is_won()
    {
        // Index 150 is past the 120 built-in levels, so the remembered index 40 is used. It is
        // taken from the built-in list, although the remote one also has a level at that index.
        _state.CurrentLevelIndex = 150;
        _state.RepeatedLevelTemplateIndex = 40;
        LevelRemoteConfigJsonProvider.SetProvider(() => RemoteLevels(60, "lane"));
        Assert.Equal("main-40", Load().Level.levelId);

        // With -1 nothing is remembered, so a level is drawn and its index stored; the bounds 29
        // and 99 are both included. The second load must return the stored level rather than draw
        // again, while the settings keep 150.
        _state.RepeatedLevelTemplateIndex = -1;
        var drawn = Load().Level.levelId;
        Assert.InRange(_state.RepeatedLevelTemplateIndex, 29, 99);
        Assert.Equal(drawn, Load().Level.levelId);
        Assert.Equal(150, _settings.currentLevelIndex);
    }

    [Fact]
    public void A_chosen_dungeon_level_goes_first()
    {
        _state.CurrentLevelIndex = 30;
        _settings.xpFeatureStartLevelIndex = 20;
        // The launch holds an index from 0. The dungeon has five levels, so 7 is held to the last,
        // hell-4, and its rewards come from the single entry for level 1.
        _session.QueueLaunch("hell", 7);
        var bundle = Load();
        Assert.Equal(("hell-4", "hell 1", 4), (bundle.Level.levelId, bundle.LevelRewardsAndHpConfig.resultRewardId1, _settings.currentLevelIndex));
        // Loading turns the queued launch into the active one. The feature is on here even for
        // level 0, below the start at 20; back in the main levels the same question gives false.
        Assert.True(_session.HasActiveLaunch && _settings.IsXpFeatureEnabledForLevel(0));

        _session.ClearActiveLaunch();
        Assert.Equal("main-30", Load().Level.levelId);
        Assert.False(_settings.IsXpFeatureEnabledForLevel(0));

        _session.QueueLaunch("hell", 1);
        // A remote document for the dungeon goes before its built-in levels, as in the main game.
        DungeonLevelRemoteConfigJsonProvider.SetProvider("hell", () => RemoteLevels(3, "lane"));
        Assert.Equal("remote-1", Load().Level.levelId);
    }

    [Fact]
    public void A_dungeon_that_does_not_exist_is_dropped()
    {
        _session.QueueLaunch("attic", 1);
        var bundle = Load();
        Assert.Equal(("main-0", "main 1"), (bundle.Level.levelId, bundle.LevelRewardsAndHpConfig.resultRewardId1));
        // The launch must be gone from both places, or the next load would try the missing dungeon
        // again. The main level and its rewards are loaded instead.
        Assert.False(_session.TryGetPendingLaunch(out _) || _session.HasActiveLaunch);
        Assert.Contains("GameplayRuntimeConfigLoader could not resolve dungeon controller for activityId 'attic'.", _log.Texts);
    }

    [Fact]
    public void Without_a_level_or_its_rewards_there_is_no_run()
    {
        // Without any entry there is no earlier level to fall back on, so the load fails and the
        // bundle is null. OnLoaded is called again once the entries have been replaced.
        _rewards.entries = [];
        _rewards.OnLoaded();
        Assert.False(_loader.TryLoad(_settings, out var bundle));
        Assert.Null(bundle);
        _levels.levels = [];
        Assert.False(_loader.TryLoad(_settings, out _));
        // Missing settings are an error of the caller and throw, unlike missing content, which
        // returns false.
        Assert.Throws<ArgumentNullException>("settings", () => _loader.TryLoad(null!, out _));
    }

    /// <summary>
    /// For tests that expect a run: a failed load stops the test here, so callers can use the
    /// bundle without checking it.
    /// </summary>
    private GameplayRuntimeConfigBundle Load()
    {
        Assert.True(_loader.TryLoad(_settings, out var bundle));
        return bundle;
    }

    /// <summary>
    /// The number in an id is the index in the list, from 0, so main-11 is the twelfth level.
    /// </summary>
    private static List<LevelConfigData> LevelsOf(int count, string name) =>
        [.. Enumerable.Range(0, count).Select(index => new LevelConfigData { levelId = $"{name}-{index}", fieldLayoutId = "lane" })];

    /// <summary>
    /// The reward id holds the list's name and the level number, which shows both the source and
    /// the entry that was chosen.
    /// </summary>
    private static LevelRewardsAndHpConfigSO RewardsOf(string name, params int[] levels) => new()
    {
        entries = [.. levels.Select(level => new LevelRewardsAndHpConfigData { levelNumber = level, resultRewardId1 = $"{name} {level}" })],
    };

    /// <summary>
    /// The version 3 and the balance id "winter" come back in the rejection messages. With two
    /// dollar signs a single brace is plain JSON and a double one inserts a value.
    /// </summary>
    private static string RemoteLevels(int count, string layout)
    {
        var levels = Enumerable.Range(0, count).Select(index => $$"""{"levelId":"remote-{{index}}","fieldLayoutId":"{{layout}}"}""");
        return $$"""{"schemaVersion":1,"configVersion":3,"balanceId":"winter","levels":[{{string.Join(',', levels)}}]}""";
    }
}
