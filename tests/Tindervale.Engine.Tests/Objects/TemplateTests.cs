/*
 * Checks how templates turn a building function into a sleeping prototype and how Templates.Create
 * makes living instances of it. Recorder serves as the view: its wake hook tells where an instance
 * stood when it woke, and its list whether it woke at all. Instances made without a parent still
 * wake, as the last creation in the first test shows.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Objects;

[Collection("host")]
public sealed class TemplateTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());

    public void Dispose() => _host.Dispose();

    [Fact]
    public void An_instance_wakes_in_its_place()
    {
        var parent = new SceneObject("parent");
        parent.Transform.LocalPosition = new Vector3(10, 0, 0);
        Scenes.Active.Add(parent);
        var places = new List<(Vector3, float)>();
        var template = new Template<Recorder>("Arrow", () =>
        {
            var root = new SceneObject();
            root.Transform.LocalPosition = new Vector3(1, 2, 3);
            root.Transform.LocalRotation = 45;
            // The place is read inside the wake hook, so setting position or parent only
            // afterwards would be noticed. The action set on the prototype has to work in every
            // instance.
            root.Add<Recorder>(r => r.On["wake"] = x => places.Add((x.Transform.Position, x.Transform.Rotation)));
            return root;
        });

        var arrow = Templates.Create(template, parent.Transform);
        // A given position is meant in the world, so the parent's 10 is not added. A null rotation
        // keeps the template's 45; without any position, the local place counts from the parent,
        // 10 + 1 = 11.
        Templates.Create(template, new Vector3(4, 5, 6), null, parent.Transform);
        Templates.Create(template, new Vector3(4, 5, 6), 90, null);

        // The root was built without a name and takes the template's; a root named by its builder,
        // like "popup" below, keeps its own.
        Assert.Equal("Arrow", arrow.Name);
        Assert.Equal([(new Vector3(11, 2, 3), 45f), (new Vector3(4, 5, 6), 45f), (new Vector3(4, 5, 6), 90f)], places);
    }

    [Fact]
    public void The_prototype_sleeps_outside_all_scenes()
    {
        var template = new Template<Recorder>("Card", () => new SceneObject("card").Add<Recorder>().Object);
        // The building function's result is kept: asking twice gives the same prototype, while
        // Create gives a different object.
        Assert.Same(template.Prototype, template.Prototype);
        Assert.Null(template.Prototype.Object.Scene);
        _host.Step();
        Assert.Empty(template.Prototype.Calls);
        Assert.NotSame(template.Prototype, Templates.Create(template, null));
    }

    [Fact]
    public void A_template_may_start_switched_off()
    {
        var template = new Template<Recorder>("Popup", () => new SceneObject("popup").Add<Recorder>().Object, startsActive: false);
        var popup = Templates.Create(template, null);
        // Started switched off, an instance does not even wake; switching it on brings wake and
        // enable before the call returns.
        Assert.Empty(popup.Calls);
        popup.Object.SetActive(true);
        Assert.Equal(["popup.wake", "popup.enable"], popup.Calls);
    }

    [Fact]
    public void A_view_missing_on_the_root_is_named()
    {
        var template = new Template<Recorder>("Wrong", () => new SceneObject("root"));
        // The missing component is reported when an instance is asked for, not when the template
        // is made.
        Assert.Contains("'Wrong' builds no Recorder", Assert.Throws<ComponentNotFoundException>(() => Templates.Create(template, null)).Message);
    }
}
