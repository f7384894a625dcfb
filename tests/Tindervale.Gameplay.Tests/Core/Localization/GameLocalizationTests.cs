/*
 * Tests the choice of language, the lookup of texts and the filling of placeholders.
 * GameLocalization and TermTable are static, so the constructor loads a small table of two
 * languages, binds a fresh save state and records the announced changes, and Dispose resets both
 * classes for the next test. A test that needs other columns resets the table and adds its own
 * before it switches the language.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Localization;

public sealed class GameLocalizationTests : IDisposable
{
    private readonly ProjectSaveState _state = new();
    private readonly List<ELanguage> _changes = [];

    public GameLocalizationTests()
    {
        // Clears what earlier code may have left in the static table, so that "YES" has just the
        // two translations below.
        TermTable.Reset();
        TermTable.Add("Common", "Key,English,Russian\nYES,Yes,Да\n");
        GameLocalization.BindSaveState(_state);
        GameLocalization.LanguageChanged += _changes.Add;
    }

    public void Dispose()
    {
        GameLocalization.ResetStaticState();
        TermTable.Reset();
    }

    /// <summary>
    /// The values 5 and 42 lead to no translation in this table and end in English. The language in
    /// use is written back to the save, also when nothing was saved, and Initialize announces it
    /// once even if it is the default.
    /// </summary>
    [Theory]
    [InlineData(null, ELanguage.English, "Yes")]
    [InlineData(0, ELanguage.English, "Yes")]
    [InlineData(1, ELanguage.Russian, "Да")]
    [InlineData(5, ELanguage.English, "Yes")]
    [InlineData(42, ELanguage.English, "Yes")]
    public void The_saved_language_is_shown_if_there_is_such_a_translation(int? saved, ELanguage expected, string yes)
    {
        _state.LanguageValue = saved;
        GameLocalization.Initialize();
        Assert.Equal(expected, GameLocalization.CurrentLanguage);
        Assert.Equal((int)expected, _state.LanguageValue);
        Assert.Equal(yes, GameLocalization.GetText(LocalizationKeys.Common.YES));
        Assert.Equal([expected], _changes);
    }

    /// <summary>
    /// Choosing the current language again is silent unless forced, so listeners are not made to
    /// rebuild their texts for nothing.
    /// </summary>
    [Fact]
    public void Only_a_real_or_a_forced_switch_is_told()
    {
        GameLocalization.SetLanguage(ELanguage.English);
        Assert.Empty(_changes);
        GameLocalization.SetLanguage(ELanguage.English, force: true);
        GameLocalization.SetLanguage(ELanguage.Russian);
        Assert.Equal([ELanguage.English, ELanguage.Russian], _changes);
        Assert.Equal("ru", GameLocalization.CurrentTableLanguageCode);

        GameLocalization.ClearSavedLanguage();
        Assert.Equal(ELanguage.English, GameLocalization.CurrentLanguage);
    }

    [Fact]
    public void A_language_that_the_table_lacks_falls_back_to_english()
    {
        TermTable.Reset();
        TermTable.Add("Common", "Key,English\nYES,Yes\n");
        GameLocalization.SetLanguage(ELanguage.Russian);
        Assert.Equal([ELanguage.English], _changes);

        // Now the table has neither Russian nor English, so there is nothing to fall back to. The
        // switch is not announced, and the list still holds the one entry from before.
        TermTable.Reset();
        TermTable.Add("Common", "Key,Klingon\nYES,HIja'\n");
        GameLocalization.SetLanguage(ELanguage.Russian);
        Assert.Equal([ELanguage.English], _changes);
    }

    /// <summary>
    /// A missing text comes back as group/key, or as the bare key without a group, so the gap is
    /// visible on screen. An empty key gives an empty text.
    /// </summary>
    [Theory]
    [InlineData("YES", "Common", "Yes")]
    [InlineData("BOSS_KILLED", "Quests", "Quests/BOSS_KILLED")]
    [InlineData("ALONE", "", "ALONE")]
    [InlineData("", "Common", "")]
    public void A_missing_text_shows_its_name(string key, string group, string expected) =>
        Assert.Equal(expected, GameLocalization.GetText(key, group));

    [Fact]
    public void Placeholders_are_filled_by_number_and_by_name()
    {
        Assert.Equal("Level 3 of 10", GameLocalization.WithParameters("Level {[0]} of {[1]}", 3, 10));
        Assert.Equal("0.5 x 2", GameLocalization.WithParameters("{[0]} x {[1]}", 0.5f, 2f));
        // Text put in for one number is searched again for the next: the first value turns the
        // template into "{[1]} {[1]}", and "b" then fills both.
        Assert.Equal("b b", GameLocalization.WithParameters("{[0]} {[1]}", "{[1]}", "b"));
        // A null value leaves nothing behind, while a parameter with an empty name is ignored, so
        // "{[]}" stays in the text.
        Assert.Equal("Hi !{[]}", GameLocalization.WithParameters("Hi {[name]}!{[]}", ("name", null), ("", "x")));
        Assert.Equal("Yes", GameLocalization.GetText("YES", "Common", ("name", "x")));
    }

    [Fact]
    public void Languages_are_found_by_code_and_column()
    {
        // Codes and column names are matched regardless of case. Chinese is found although this
        // table has no such column, so the search does not depend on the loaded terms.
        Assert.True(GameLocalization.TryGetLanguageByCode("RU", out var language));
        Assert.Equal(ELanguage.Russian, language);
        Assert.True(GameLocalization.TryGetLanguageByTableName("chinese (simplified)", out language));
        Assert.Equal(ELanguage.ChineseSimplified, language);
        Assert.False(GameLocalization.TryGetLanguageByCode("default", out _));
        Assert.Equal("English", GameLocalization.GetLanguageDisplayName(ELanguage.French));
    }
}
