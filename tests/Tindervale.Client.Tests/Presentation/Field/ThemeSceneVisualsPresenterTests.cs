/*
 * Checks that setting a theme swaps the backpack wall and the location visual of the one before,
 * and that null removes both.
 */
using Tindervale.Client.Presentation.Field;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Visuals;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Field;

public sealed class ThemeSceneVisualsPresenterTests
{
    [Fact]
    public void A_theme_takes_the_place_of_the_one_before()
    {
        using var stage = new FieldStage();
        var presenter = new ThemeSceneVisualsPresenter(stage.Roots);
        presenter.SetActiveTheme(Theme("cave"));
        presenter.SetActiveTheme(Theme("beach"));
        // The old visuals are looked for only after a frame, so a removal that waits for the
        // frame's end has taken place.
        stage.Host.Step();
        Assert.Equal(["beach-wall", "beach-ground"], Shown());

        presenter.SetActiveTheme(null);
        stage.Host.Step();
        Assert.Empty(Shown());

        // Walls are listed before grounds, which fixes the order of the expected names.
        IEnumerable<string> Shown() => Names(stage.Roots.backpackThemeWallRoot!).Concat(Names(stage.Roots.locationVisualRoot!));
        static IEnumerable<string> Names(Transform root) => Enumerable.Range(0, root.ChildCount).Select(i => root.ChildAt(i).Object.Name);
    }

    private static VisualThemeConfig Theme(string name) => new()
    {
        backpackWallPrefab = FieldStage.Empty(name + "-wall"), locationVisualPrefab = FieldStage.Empty(name + "-ground"),
    };
}
