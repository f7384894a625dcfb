/*
 * Covers how levels and field layouts are looked up, how local layout files replace the loaded
 * ones, and how a level number is turned into an index that exists. The database tests fill the
 * objects directly and read results through the lookups, while a LogRecorder opened beforehand
 * catches the messages. The index tests call static helpers with plain numbers, and a local
 * function takes the place of chance.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Levels;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Levels;

public sealed class LevelDatabaseTests
{
    /// <summary>
    /// The id lookup and the ordered list differ on purpose: the id "1" leads to the first entry,
    /// but index 2 still reaches the duplicate, so a repeated id does not shorten the sequence of
    /// levels.
    /// </summary>
    [Fact]
    public void Of_two_levels_with_one_id_the_first_is_found_but_both_are_played()
    {
        using var log = new LogRecorder();
        var database = new LevelDatabaseSO { Name = "levels", levels = [LevelOf("1"), LevelOf("2"), LevelOf("1"), LevelOf(" ")] };
        database.OnLoaded();

        Assert.True(database.TryGetLevel("1", out var level));
        Assert.Same(database.levels[0], level);
        Assert.True(database.TryGetLevelAtIndex(2, out level));
        Assert.Same(database.levels[2], level);
        Assert.False(database.TryGetLevelAtIndex(-1, out _));
        Assert.False(database.TryGetLevelAtIndex(4, out _));
        // A duplicate is a warning and a blank id an error. Neither stops the load, and the
        // reported index is the place in the levels list, counted from zero.
        Assert.Equal(
            [
                (LogLevel.Warning, "LevelDatabaseSO found duplicate levelId '1' at levels index=2. Asset='levels'. Keeping the first entry."),
                (LogLevel.Error, "LevelDatabaseSO cannot add level to runtime lookup because levelId is empty. Asset='levels', levels index=3. Set a non-empty levelId in the level config."),
            ],
            log.Entries.Select(entry => (entry.Level, entry.Text)));
    }

    [Fact]
    public void Layouts_are_found_by_id_and_checked_against_the_levels()
    {
        using var log = new LogRecorder();
        var database = new LayoutDatabaseSO
        {
            layouts = [new FieldLayoutConfigData { fieldLayoutId = "lane", availableWeaponIds = null! }],
            levelDatabase = new LevelDatabaseSO { levels = [LevelOf("1", "lane"), LevelOf("2", "yard")] },
        };
        // OnLoaded is not called here, so the lookup has to work without it. The missing "yard" is
        // reported once although two lookups follow each other, and ids are compared with case, as
        // "Lane" shows.
        Assert.True(database.TryGetLayout("lane", out var layout));
        Assert.Empty(layout.availableWeaponIds);
        Assert.False(database.TryGetLayout("Lane", out _));
        Assert.Equal(["LayoutDatabaseSO is missing fieldLayoutId 'yard' referenced by levelId '2'."], log.Texts);
    }

    /// <summary>
    /// The first file is good in each case, so the second decides. The files replace the old
    /// layouts together or not at all: if the second fails, "lane" from the first is dropped too.
    /// </summary>
    [Theory]
    [InlineData("""{"fieldLayoutId":"yard","size":{"width":7,"height":5},"path":[{"x":3,"y":-1}]}""", "yard", null)]
    [InlineData("""{"size":{"width":7,"height":5}}""", "old", "LayoutDatabaseSO parsed layout file 'second' without fieldLayoutId. Old data was kept.")]
    [InlineData("", "old", "LayoutDatabaseSO failed to parse layout file 'second'. Old data was kept.")]
    [InlineData("{", "old", "LayoutDatabaseSO failed to parse layout file 'second'. Old data was kept.")]
    public void One_bad_layout_file_keeps_all_old_layouts(string second, string found, string? error)
    {
        using var log = new LogRecorder();
        var database = new LayoutDatabaseSO
        {
            layouts = [new FieldLayoutConfigData { fieldLayoutId = "old" }],
            layoutJsonFiles = [new TextAsset("first", """{"fieldLayoutId":"lane"}"""), new TextAsset("second", second)],
        };
        database.ParseLocalLayouts();
        Assert.True(database.TryGetLayout(found, out var layout));
        // Success leaves "lane" and "yard" but not "old", which makes 2; failure leaves "old"
        // alone, which makes 1.
        Assert.Equal(error is null ? 2 : 1, database.Layouts.Count);
        if (error is null) Assert.Equal("7x5 (3,-1)", $"{layout.size} {layout.path[0]}");
        else Assert.Contains(error, log.Texts);
    }

    /// <summary>
    /// With 120 levels the valid indexes are 0 to 119, so 250 becomes 119 and -4 becomes 0. Without
    /// levels there is nothing to clamp to: the call returns false, gives 0 and logs an error that
    /// names the caller.
    /// </summary>
    [Theory]
    [InlineData(250, 120, true, 119)]
    [InlineData(-4, 120, true, 0)]
    [InlineData(3, 0, false, 0)]
    public void An_index_is_brought_into_the_range_of_the_levels(int requested, int count, bool expected, int clamped)
    {
        using var log = new LogRecorder();
        Assert.Equal(expected, LevelIndexClampUtility.TryClamp(requested, count, "Somebody", out var index));
        Assert.Equal(clamped, index);
        Assert.Equal(expected ? [] : ["Somebody cannot continue because there are no available levels."], log.Texts);
    }

    /// <summary>
    /// Logical index 12 with 10 levels takes the last one, 9. At 100 a saved index from 29 to 99 is
    /// reused, while 28 and 100 lie outside and cause a draw. With 99 levels that range does not
    /// fit, so the call fails and hands back the logical index unchanged.
    /// </summary>
    [Theory]
    [InlineData(12, -1, 10, true, 9)]
    [InlineData(100, 29, 120, true, 29)]
    [InlineData(100, 99, 120, true, 99)]
    [InlineData(100, 28, 120, true, 64)]
    [InlineData(100, 100, 120, true, 64)]
    [InlineData(100, 40, 99, false, 100)]
    public void Levels_past_the_last_one_repeat_an_earlier_level(int logical, int saved, int count, bool expected, int template)
    {
        var draws = new List<(int, int)>();
        Assert.Equal(expected, RepeatedLevelSelectionResolver.TryResolveTemplateLevelIndex(logical, saved, count, Draw, out var index));
        Assert.Equal(template, index);
        // Passes on an empty list as well, so cases without a draw are fine. The upper bound is
        // exclusive: 99 is an acceptable saved index and 100 is not.
        Assert.All(draws, bounds => Assert.Equal((29, 100), bounds));

        int Draw(int min, int max)
        {
            draws.Add((min, max));
            return 64;
        }
    }

    /// <summary>
    /// This resolver takes no draw function, so it cannot pick a level that play would later
    /// contradict. An unusable saved index of 0 shows the last level, 119, and an empty list gives
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(150, 0, 120, 119)]
    [InlineData(150, 40, 120, 40)]
    [InlineData(12, 40, 10, 9)]
    [InlineData(12, 40, 0, 0)]
    public void The_level_shown_is_never_drawn(int logical, int saved, int count, int expected) =>
        Assert.Equal(expected, RepeatedLevelSelectionResolver.ResolvePresentationTemplateLevelIndex(logical, saved, count));

    private static LevelConfigData LevelOf(string id, string layoutId = "") => new() { levelId = id, fieldLayoutId = layoutId };
}
