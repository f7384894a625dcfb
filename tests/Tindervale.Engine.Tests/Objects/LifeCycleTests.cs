/*
 * Checks when component hooks run, using trees in which each object carries a Recorder that writes
 * into one shared list. Tree builds them outside a scene, where no hook runs; adding the root to
 * the active scene wakes and enables them, and host steps bring start, update and late update.
 * Tests hang actions on single hooks to switch, throw or destroy in the middle of this.
 * AssertCalls compares the list and empties it, so each check covers the hooks since the one
 * before.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Objects;

[Collection("host")]
public sealed class LifeCycleTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly List<string> _calls = [];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_tree_wakes_whole_before_any_of_it_is_enabled()
    {
        var root = Tree("a", "b");
        Assert.Empty(_calls);

        // All of this happens within Add: the whole tree wakes first, so an enable hook can rely
        // on every object around it being awake.
        Scenes.Active.Add(root);
        AssertCalls("a.wake b.wake a.enable b.enable");

        _host.Step();
        AssertCalls("a.start b.start a.update b.update a.late b.late");

        root.SetActive(false);
        AssertCalls("a.disable b.disable");
        // Being switched on again brings enable but neither wake nor start, which come once in a
        // component's life.
        root.SetActive(true);
        _host.Step();
        AssertCalls("a.enable b.enable a.update b.update a.late b.late");
    }

    /// <summary>
    /// An object switched off or destroyed in its wake keeps its children from waking. Destroying
    /// it gives no disable, as it was never enabled, and no destroy for b, which never woke. Off
    /// and on again within the hook leaves the normal order, with nothing doubled.
    /// </summary>
    public static TheoryData<string, Action<Recorder>, string> ActionsWhileWaking => new()
    {
        { "switches itself off", r => r.Object.SetActive(false), "a.wake" },
        { "switches its component off", r => r.Enabled = false, "a.wake b.wake b.enable" },
        { "destroys itself", r => Lifetime.Destroy(r.Object), "a.wake a.destroy" },
        { "switches its child off", r => r.Object.Child("b")!.SetActive(false), "a.wake a.enable" },
        { "flickers", r => { r.Object.SetActive(false); r.Object.SetActive(true); }, "a.wake b.wake a.enable b.enable" },
    };

    [Theory]
    [MemberData(nameof(ActionsWhileWaking))]
    public void What_happens_in_a_wake_up_holds_for_the_rest(string what, Action<Recorder> action, string expected)
    {
        var root = Tree("a", "b");
        // The action must be in place before the tree joins the scene, since the wake hooks run
        // inside that call.
        root.Get<Recorder>()!.On["wake"] = action;
        Scenes.Active.Add(root);
        Assert.Equal((what, expected), (what, string.Join(' ', _calls)));
    }

    [Fact]
    public void An_error_silences_only_the_component_that_woke_with_it()
    {
        _host.Expect("no luck");
        var root = Tree("a", "b");
        root.Get<Recorder>()!.On["wake"] = _ => throw new InvalidOperationException("no luck");
        root.Child("b")!.Get<Recorder>()!.On["update"] = _ => throw new InvalidOperationException("no luck");
        Scenes.Active.Add(root);
        _host.Step(2);
        Lifetime.Destroy(root);
        // After a failed wake the component gets no further hook, not even destroy. A failed
        // update costs nothing more: b is updated again in the next frame and still gets its late
        // update. The failing hooks are listed because Recorder notes them before running the
        // action.
        AssertCalls("a.wake b.wake b.enable b.start b.update b.late b.update b.late b.disable b.destroy");
    }

    [Fact]
    public void Added_to_an_active_object_a_component_lives_before_the_call_returns()
    {
        var root = new SceneObject("a");
        Scenes.Active.Add(root);
        // The callback runs before the wake hook, otherwise the first words would go to the
        // recorder's own list.
        root.Add<Recorder>(r => r.Calls = _calls);
        AssertCalls("a.wake a.enable");
    }

    [Fact]
    public void An_object_made_during_the_update_starts_before_the_picture_and_updates_from_the_next_frame()
    {
        var first = Tree("a");
        // The update action is hung on from within start and clears all actions when it runs, so
        // the second frame does not add another tree.
        first.Get<Recorder>()!.On["start"] = r => r.On["update"] = _ =>
        {
            r.On.Clear();
            Scenes.Active.Add(Tree("b"));
        };
        Scenes.Active.Add(first);
        _host.Step();
        // b is started and gets its late update in the frame it was made in, but its first update
        // waits for the next.
        AssertCalls("a.wake a.enable a.start a.update b.wake b.enable b.start a.late b.late");
        _host.Step();
        AssertCalls("a.update b.update a.late b.late");
    }

    [Fact]
    public void What_an_earlier_hook_switched_off_is_left_out()
    {
        var root = Tree("a", "b");
        Scenes.Active.Add(root);
        root.Get<Recorder>()!.On["update"] = r => r.Object.Child("b")!.SetActive(false);
        _calls.Clear();
        _host.Step();
        // All starts come before the first update, so b still has its start; its disable runs at
        // once inside a.update, and its update and late update are dropped.
        AssertCalls("a.start b.start a.update b.disable a.late");
    }

    [Fact]
    public void Destruction_calls_all_hooks_while_the_tree_still_lives()
    {
        var root = Tree("a", "b", "c");
        var parent = new SceneObject("parent");
        Scenes.Active.Add(parent);
        root.Transform.SetParent(parent.Transform);
        // c has already woken through its new parent, so it gets a destroy hook later, but no
        // second disable.
        root.Descendant("c")!.SetActive(false);
        var b = root.Descendant("b")!.Get<Recorder>()!;
        var token = b.DestroyToken;
        // Inside the first destroy hook the tree is whole: b lives, is still a child, and its
        // token is not cancelled. Destroying again or switching on from here must change nothing,
        // or the order below would show doubled hooks.
        root.Get<Recorder>()!.On["destroy"] = r =>
        {
            Assert.True(b.IsAlive());
            Assert.Same(b.Object, r.Object.Child("b"));
            Assert.False(token.IsCancellationRequested);
            Lifetime.Destroy(r.Object);
            Lifetime.Destroy(b.Object);
            r.Object.SetActive(true);
        };
        _calls.Clear();

        Lifetime.Destroy(root);

        AssertCalls("a.disable b.disable a.destroy b.destroy c.destroy");
        Assert.False(root.IsAlive() || b.IsAlive() || root.Transform.IsAlive());
        Assert.True(token.IsCancellationRequested);
        Assert.Equal(0, parent.Transform.ChildCount);
        // Destroying what is already dead, or null, is allowed and calls no hook.
        Lifetime.Destroy(root);
        Lifetime.Destroy(null);
        _host.Step();
        AssertCalls("");
    }

    [Fact]
    public void A_part_may_be_saved_out_of_a_dying_tree()
    {
        var pool = new SceneObject("pool");
        pool.SetActive(false);
        Scenes.Active.Add(pool);
        var root = Tree("a", "b");
        Scenes.Active.Add(root);
        var saved = root.Child("b")!;
        // Disable hooks run before the tree is taken apart, so b can still move out here. It lands
        // under a switched-off pool, gets its one disable and no destroy.
        root.Get<Recorder>()!.On["disable"] = _ => saved.Transform.SetParent(pool.Transform);
        _calls.Clear();
        Lifetime.Destroy(root);
        AssertCalls("a.disable b.disable a.destroy");
        Assert.True(saved.IsAlive());
    }

    [Fact]
    public void A_delayed_destruction_waits_in_the_games_time()
    {
        var root = Tree("a");
        Scenes.Active.Add(root);
        Time.Scale = 0.5f;
        Lifetime.Destroy(root, 0.09f);
        // At half speed each step counts 0.025 s: three make 0.075, short of 0.09, and the fourth
        // makes 0.1.
        _host.Step(3, 0.05f);
        Assert.True(root is { ActiveInHierarchy: true } && root.IsAlive());
        _host.Step(1, 0.05f);
        Assert.False(root.IsAlive());
    }

    [Fact]
    public void The_active_token_ends_with_each_time_of_being_on()
    {
        var root = Tree("a");
        var recorder = root.Get<Recorder>()!;
        // Before the first enable the token is already cancelled, so work begun too early ends at
        // once. Each enable brings a fresh one, while the destroy token outlasts the switching.
        Assert.True(recorder.ActiveToken.IsCancellationRequested);
        Scenes.Active.Add(root);
        var first = recorder.ActiveToken;
        Assert.False(first.IsCancellationRequested);
        recorder.Enabled = false;
        Assert.True(first.IsCancellationRequested);
        recorder.Enabled = true;
        Assert.False(recorder.ActiveToken.IsCancellationRequested);
        Assert.False(recorder.DestroyToken.IsCancellationRequested);
    }

    [Fact]
    public void Ten_thousand_objects_leave_nothing_behind()
    {
        void CreateAndDestroy()
        {
            for (var i = 0; i < 10_000; i++)
            {
                var item = Tree("a", "b");
                Scenes.Active.Add(item);
                item.Get<Recorder>()!.DestroyToken.Register(() => { });
                // Even turns are destroyed at once and odd ones after a delay, so both ways are
                // measured; a step every hundred turns lets the delayed ones come due.
                Lifetime.Destroy(item, i % 2 == 0 ? 0f : 0.01f);
                if (i % 100 == 0) _host.Step();
            }

            _host.Step(2);
            _calls.Clear();
            // Clearing a list keeps its array, which would count as memory left behind.
            _calls.Capacity = 0;
        }

        // The first run fills whatever is kept for reuse, so the second shows lasting growth
        // alone. With 10,000 trees a run, 50,000 bytes leave five bytes a tree, less than a single
        // reference to each would take in a 64-bit process.
        CreateAndDestroy();
        var before = GC.GetTotalMemory(forceFullCollection: true);
        CreateAndDestroy();
        var after = GC.GetTotalMemory(forceFullCollection: true);
        Assert.InRange(after - before, long.MinValue, 50_000);
    }

    /// <summary>
    /// Builds a chain, not a row: each name hangs below the one before, so "a", "b", "c" gives c
    /// under b under a.
    /// </summary>
    private SceneObject Tree(string name, params string[] below)
    {
        var root = new SceneObject(name);
        var last = root;
        root.Add<Recorder>(r => r.Calls = _calls);
        foreach (var child in below)
        {
            last = new SceneObject(child, last.Transform);
            last.Add<Recorder>(r => r.Calls = _calls);
        }

        return root;
    }

    private void AssertCalls(string expected)
    {
        Assert.Equal(expected, string.Join(' ', _calls));
        _calls.Clear();
    }
}
