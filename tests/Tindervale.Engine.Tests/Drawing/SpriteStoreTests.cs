using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Drawing;

[Collection("host")]
public class SpriteStoreTests
{
    [Theory]
    [InlineData("fighters/TheBoy-1", 140f, 140f, 70f, 70f)]
    [InlineData("fighters/Marine-1", 240f, 240f, 70f, 70f)]
    [InlineData("ui/button-primary", 240f, 150f, 120f, 75f)]
    public void Drawings_stand_on_their_origin_and_pieces_of_windows_on_their_middle(string path, float width, float height, float x, float y)
    {
        var sprite = SpriteStore.Find(path)!;

        Assert.Equal(new Vector2(width, height), sprite.Size);
        Assert.Equal(new Vector2(x, y), sprite.Pivot);
        Assert.Equal(-x / 100f, sprite.Bounds.X);
        Assert.Same(sprite, SpriteStore.Find(path));
    }

    [Fact]
    public void Borders_come_from_the_drawing_and_missing_ones_are_null()
    {
        // In the file they stand as left, top, right, bottom.
        Assert.Equal(new SpriteBorder(Left: 76f, Bottom: 74f, Right: 60f, Top: 66f), SpriteStore.Find("ui/button-primary")!.Border);
        Assert.Null(SpriteStore.Find("ui/nothing"));
        Assert.Null(SpriteStore.Find("fighters/TheBoy-1#wing"));
        Assert.Null(SpriteStore.Find(null));
        Assert.Null(Figure.Load("fighters/Nobody-1"));
    }

    [Fact]
    public void A_drawing_without_some_parts_is_cut_to_the_others()
    {
        Assert.Equal(SpriteStore.Find("fighters/TheBoy-1#mat")!.Size, SpriteStore.Find("fighters/TheBoy-1#!body!head!arm!weapon!hand")!.Size);
        Assert.Null(SpriteStore.Find("fighters/Nobody-1#!mat"));
    }

    [Fact]
    public void Figures_know_their_parts_and_points()
    {
        var figure = Figure.Load("fighters/Marine-1")!;

        Assert.Equal("mat prop body head arm weapon hand", string.Join(' ', figure.Parts.Select(p => p.Name)));
        var weapon = figure.Find("weapon")!;
        Assert.Equal(("arm", new Vector2(0.14f, 0.34f), new Vector2(-0.59f, 0.36f)), (weapon.Parent, weapon.Pivot, weapon.Muzzle));
        Assert.Equal(180f, figure.Find("arm")!.Aim);
        Assert.Equal(new Vector2(0.04f, -0.2f), figure.Find("body")!.Counter);
        Assert.True(Figure.Load("fighters/TheBoy-4")!.Find("green-stone")!.IsHidden);
    }

    [Fact]
    public void A_built_figure_turns_about_its_joints()
    {
        using var game = new HeadlessHost(new EmptyGame());
        var fighter = Figure.Load("fighters/Marine-1")!.Build("fighter");
        Scenes.Boot.Add(fighter);
        var arm = fighter.Child("arm")!.Transform;
        var weapon = fighter.Descendant("weapon")!.Transform;
        Assert.Same(arm, weapon.Parent);
        Assert.Equal(new Vector3(0.14f, 0.34f, 0f), weapon.Position);

        // A quarter turn brings what lay 0.08 to the right and 0.18 below the shoulder to above and right of it.
        arm.LocalRotation = 90f;

        Assert.Equal(arm.Position.X + 0.18f, weapon.Position.X, 0.001f);
        Assert.Equal(arm.Position.Y + 0.08f, weapon.Position.Y, 0.001f);
    }

    [Fact]
    public async Task Preloaded_drawings_need_no_second_look()
    {
        string[] paths = ["ui/ribbon", "icons/trophy", "fighters/Iceman-1", "ui/nothing"];
        await SpriteStore.PreloadAsync(paths, cancellation: TestContext.Current.CancellationToken);

        Assert.All(["ui/ribbon", "icons/trophy", "fighters/Iceman-1#head"], p => Assert.Contains(SpriteStore.Find(p)!.Images, i => i.IsReady));
    }
}
