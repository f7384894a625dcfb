using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Drawing;

[Collection("host")]
public class DrawListTests
{
    private readonly DrawList _list = new();

    public DrawListTests() => EngineParts.Connect();

    [Fact]
    public void Layers_then_orders_then_hierarchy_decide()
    {
        Show("late", null, "Default", 5);
        Show("first", null, "Default", -1);
        Show("window", null, "UI", -100);
        Show("second", null, "Default", 0);
        Show("third", null, "Default", 0);
        Show("weapon", null, "Tower", -7);

        Assert.Equal("first second third late weapon window", Order());
    }

    [Fact]
    public void Units_stay_together_unless_a_part_stands_outside()
    {
        var monster = new SceneObject("monster");
        monster.Add<SortingGroup>(g => g.Order = 1);
        Scenes.Boot.Add(monster);
        Show("hat", monster, "Default", 9);
        Show("body", monster, "UI", -9);
        var window = new SceneObject("window", monster.Transform);
        window.Add<Outsider>();
        Show("popup", window, "Default", 0);
        Show("stone", null, "Default", 2);
        Show("grass", null, "Default", 0);

        Assert.Equal("grass hat body stone popup", Order());
    }

    [Fact]
    public void Groups_pass_their_alpha_and_mask_down()
    {
        var outer = new SceneObject("outer");
        outer.Add<Fader>(f => f.Alpha = 0.5f);
        Scenes.Boot.Add(outer);
        var inner = new SceneObject("inner", outer.Transform);
        inner.Add<Fader>(f => f.Alpha = 0.5f);
        Show("deep", inner, "Default", 0);
        Show("shallow", outer, "Default", 0);
        Show("free", null, "Default", 0);

        _list.Collect(Scenes.Boot);

        Assert.Equal([0.25f, 0.5f, 1f], _list.Items.ToArray().Select(i => i.Alpha));
        Assert.Equal([2, 1, 0], _list.Items.ToArray().Select(i => Depth(i.Clip)));
    }

    [Fact]
    public void Only_what_is_active_and_enabled_is_found()
    {
        Show("shown", null, "Default", 0);
        Show("disabled", null, "Default", 0).Enabled = false;
        Show("asleep", null, "Default", 0).Object.SetActive(false);
        Lifetime.Destroy(Show("gone", null, "Default", 0));

        Assert.Equal("shown", Order());
    }

    private static SpriteRenderer Show(string name, SceneObject? parent, string layer, int order)
    {
        var item = new SceneObject(name, parent?.Transform);
        if (parent is null) Scenes.Boot.Add(item);
        return item.Add<SpriteRenderer>(r => (r.LayerName, r.Order) = (layer, order));
    }

    private static int Depth(ClipArea? clip) => clip is null ? 0 : 1 + Depth(clip.Outer);

    private string Order()
    {
        _list.Collect(Scenes.Boot);
        return string.Join(' ', _list.Items.ToArray().Select(i => ((Component)i.Visual).Name));
    }

    private sealed class Outsider : Component, IVisualGroup
    {
        public void Enter(ref VisualState state) => state.BeginUnit(new SortingPlace("UI", 0), outside: true);
    }

    private sealed class Fader : Component, IVisualGroup
    {
        private readonly ClipArea _clip = new();

        public float Alpha { get; set; }

        public void Enter(ref VisualState state)
        {
            state.Alpha *= Alpha;
            _clip.Set(state.Clip, new Rect(0f, 0f, 1f, 1f), Matrix3x2.Identity);
            state.Clip = _clip;
        }
    }
}
