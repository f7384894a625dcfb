/*
 * Tests how the camp shows the chapter of the current level: its picture, the explanation of a
 * level effect, and what happens past the last level. The stages start from a chosen level index,
 * and one test rewrites the themes of the levels to control which picture belongs where.
 */
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Camp;

public sealed class ChapterTests
{
    [Fact]
    public void Every_place_of_the_campaign_has_a_picture()
    {
        using var stage = new MenuStage();
        var places = stage.Game.Resolve<LevelDatabaseSO>().Levels.Select(level => level.themeId).Distinct();
        // The comparison includes the order, so the pictures must be listed in the order in which
        // the campaign first reaches their places.
        Assert.Equal(places, ChapterPictures.ThemeIds);
    }

    [Theory]
    [InlineData(7, "forest")]
    [InlineData(12, "meadow")]
    [InlineData(3, "meadow")]
    public void A_place_that_comes_again_looks_the_same(int levelIndex, string picture)
    {
        using var stage = new MenuStage(hasRealWindows: true);
        var levels = stage.Game.Resolve<LevelDatabaseSO>().levels;
        // Indexes 5 to 9 become place B, the others A. Level 7 therefore gets the second picture,
        // and 12 gets the same one as 3.
        for (var i = 0; i < 15; i++) levels[i].themeId = i / 5 == 1 ? "B" : "A";
        // A level without a theme must not count as a place of its own, or B would move on to the
        // third picture.
        levels[1].themeId = "";
        stage.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = levelIndex;
        // The camp is already open with its old picture, so the test leaves it and comes back to
        // have it drawn for the new level.
        stage.Game.Await(stage.Router.GoTo("Collection"));
        stage.Game.Await(stage.Router.GoTo("MainMenu"));
        Assert.NotNull(stage.Game.Find<MainMenuView>()!.Object.Descendant(picture));
    }

    [Theory]
    [InlineData(ELanguage.English)]
    [InlineData(ELanguage.Russian)]
    public void An_effect_is_explained_below_the_counters(ELanguage language)
    {
        using var stage = new MenuStage(static (state, _) => state.CurrentLevelIndex = 17, hasRealWindows: true);
        GameLocalization.SetLanguage(language);
        stage.Game.Click("BlockElectrified");
        stage.Game.Step(30);
        var screen = (RectTransform)stage.Shell.Transform;
        var bubble = stage.Game.Find<RectTransform>("BubbleButton")!.BoundsIn(screen);
        // Both bounds are measured in the space of the shell, which makes them comparable. Y grows
        // upwards, so a smaller top edge means below.
        Assert.True(bubble.MaxY < ((RectTransform)stage.Shell.headerController!.settingsButton!.Transform).BoundsIn(screen).Y);
        Assert.True(bubble.MaxX < screen.Rect.MaxX);
    }

    [Fact]
    public void Beyond_the_last_level_an_old_one_is_drawn_and_kept()
    {
        using var stage = new MenuStage(
            static (state, _) => (state.CurrentLevelIndex, state.RepeatedLevelTemplateIndex) = (130, 200), hasRealWindows: true);
        // The stored template 200 is no usable level and must have been replaced on the way into
        // the menu. The caption still follows the real index: 130 gives level 131.
        Assert.InRange(stage.Game.Resolve<ProjectSaveState>().RepeatedLevelTemplateIndex, 29, 99);
        Assert.Equal("Level 131", stage.Game.Text("ChapterText"));
    }
}
