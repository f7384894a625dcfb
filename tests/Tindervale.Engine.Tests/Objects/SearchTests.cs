/*
 * Searches a small tree for components by class and by interface, down, up and by name, with a
 * switched-off branch in it. The same search runs before and after the tree joins the boot scene
 * and must give the same result.
 */
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Objects;

[Collection("host")]
public sealed class SearchTests
{
    private interface IMarked;

    private sealed class First : Component, IMarked;

    private sealed class Second : Component, IMarked;

    [Fact]
    public void Searches_go_down_depth_first_and_skip_what_is_off()
    {
        var root = new SceneObject("root");
        root.Add<Second>();
        root.Add<First>();
        var a = new SceneObject("a", root.Transform);
        var deep = new SceneObject("deep", a.Transform);
        deep.Add<First>();
        var b = new SceneObject("b", root.Transform);
        b.Add<Second>();
        a.SetActive(false);

        // A tree under construction can be searched by the same rules.
        Assert.Equal("root root b", Names(root, inactive: false));
        Scenes.Boot.Add(root);

        // Two components of root match, and the one added first is returned.
        Assert.IsType<Second>(root.Get<IMarked>());
        Assert.Equal("root root b", Names(root, inactive: false));
        // deep comes before b because the branch of a is followed to its end first. root is listed
        // once for each matching component.
        Assert.Equal("root root deep b", Names(root, inactive: true));
        // The object the search starts from counts too: a is off, so nothing below it is found
        // unless inactive ones are asked for.
        Assert.Null(a.Find<IMarked>());
        Assert.Same(deep, a.Find<IMarked>(inactive: true)!.As<Component>().Object);
        // The way up starts in the switched-off branch and still reaches root.
        Assert.Same(root, deep.FindUp<Second>()!.Object);
        Assert.Same(deep, root.Descendant("deep"));
        Assert.Null(root.Child("deep"));
        // No host is disposed here, so the test removes its own tree from the scene.
        Lifetime.Destroy(root);
    }

    private static string Names(SceneObject root, bool inactive)
    {
        var found = new List<IMarked>();
        root.FindAll(found, inactive);
        return string.Join(' ', found.Select(f => f.As<Component>().Name));
    }
}

file static class Casts
{
    public static T As<T>(this object x) => (T)x;
}
