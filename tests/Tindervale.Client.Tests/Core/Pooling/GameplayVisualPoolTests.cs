/*
 * Exercises a pool that lends out scene objects built from a template and takes them back, at once
 * or after a delay. Each test gets its own host, pool and field object from the constructor, and
 * views are taken as children of that field. Time passes for the pool only when a test calls Tick.
 * ProbeView records what the pool tells it, and the animator and particle effect show whether a
 * reused view was reset.
 */
using System.Numerics;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Client.Tests.Core.Pooling;

public sealed class GameplayVisualPoolTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    /// <summary>
    /// With this blank argument the pool's root object is still called GameplayVisualPool, which a
    /// test below relies on.
    /// </summary>
    private readonly GameplayVisualPool _pool = new(" ");
    private readonly Transform _field;
    private readonly Template<ProbeView> _template;

    public GameplayVisualPoolTests()
    {
        var field = new SceneObject("Field");
        Scenes.Active.Add(field);
        _field = field.Transform;
        _template = new Template<ProbeView>("Probe", () =>
        {
            var root = new SceneObject();
            root.Add<ProbeView>();
            root.Add<Animator>(a => a.Controller = new AnimatorController().Bool("Angry")
                .Layer("Base", l => l.State("Calm").State("Angry").Go("Calm", "Angry", p => p.Bool("Angry"))));
            // The effect does not start by itself when enabled, so if it plays after a Get, the
            // pool has started it.
            root.Add<ParticleEffect>(p => (p.Burst, p.PlaysWhenEnabled) = (3, false));
            return root;
        });
    }

    public void Dispose()
    {
        // The pool goes first, while the host that its objects live in still exists.
        _pool.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void What_came_back_last_goes_out_first()
    {
        var (a, b) = (_pool.Get(_template, _field), _pool.Get(_template, _field));
        _pool.Release(a);
        _pool.Release(b);
        // The second return of b must be ignored. If it were stored twice, the third Get below
        // would hand b out again while it is already in use.
        _pool.Release(b);
        Assert.Same(b, _pool.Get(_template, _field));
        Assert.Same(a, _pool.Get(_template, _field));
        Assert.NotSame(b, _pool.Get(_template, _field));
    }

    [Fact]
    public void A_view_starts_anew_each_time()
    {
        var view = _pool.Get<ProbeView>(_template, new Vector3(1f, 2f, 0f), 30f, _field);
        var animator = view.Object.Get<Animator>()!;
        animator.SetBool("Angry", true);
        // Evaluating moves the animator from Calm to Angry. Without this step, finding Calm later
        // would not prove a reset.
        animator.Evaluate();
        _pool.Release(view.Object);
        Assert.False(view.Object.ActiveInHierarchy);

        // Only one view is waiting, so this takes the same one again, and the asserts can go on
        // using the first reference.
        _pool.Get(_template, new Vector3(5f, 5f, 0f), 0f, _field);
        Assert.Equal("taken returned taken", string.Join(' ', view.Calls));
        Assert.Equal((new Vector3(5f, 5f, 0f), 0f), (view.Transform.Position, view.Transform.Rotation));
        Assert.Equal("Calm", animator.CurrentState()!.Name);
        Assert.True(view.Object.Get<ParticleEffect>()!.IsPlaying);
    }

    /// <summary>
    /// The later request replaces the earlier one whether it is shorter or longer. A negative delay
    /// has the view back before any positive time has passed.
    /// </summary>
    [Theory]
    [InlineData(2f, 0.5f, 0.5f)]
    [InlineData(0.5f, 2f, 2f)]
    [InlineData(2f, -1f, 0f)]
    public void The_last_wish_for_a_timed_return_holds(float first, float second, float expected)
    {
        var view = _pool.Get(_template, _field);
        _pool.ReleaseAfter(view, first);
        _pool.ReleaseAfter(view, second);
        // A negative step must not push the deadline away. If it counted, a delay of 0.5 would
        // take 3.5 seconds.
        _pool.Tick(-3f);
        var seconds = 0f;
        // Steps of 0.25 are exact in binary, so the sum can be compared without a tolerance: a
        // delay of 0.5 ends after two ticks.
        for (; view.ActiveSelf; seconds += 0.25f) _pool.Tick(0.25f);
        Assert.Equal(expected, seconds);

        // What was taken again is not released by the earlier request.
        _pool.Get(_template, _field);
        // Ten seconds is longer than any delay asked for above, so a timer left over from before
        // would show itself.
        _pool.Tick(10f);
        Assert.True(view.ActiveSelf);
    }

    [Fact]
    public void Strangers_are_destroyed_and_the_dead_are_skipped()
    {
        var stranger = new SceneObject();
        // An object that the pool did not hand out is destroyed instead of being kept for later
        // use.
        _pool.Release(stranger);
        Assert.False(stranger.IsAlive());

        var view = _pool.Get(_template, _field);
        _pool.Release(view);
        // The view dies while it waits in the pool, so the next Get has to pass over it and
        // deliver a living one.
        Lifetime.Destroy(view);
        Assert.True(_pool.Get(_template, _field).IsAlive());
    }

    [Fact]
    public void Wrong_requests_are_named()
    {
        Assert.Equal("prefab", Assert.Throws<ArgumentNullException>(() => _pool.Get(null, _field)).ParamName);
        var error = Assert.Throws<InvalidOperationException>(() => _pool.Get<Trail>(_template, _field));
        Assert.Equal("Pooled instance is missing component Trail.", error.Message);
    }

    [Fact]
    public void Nothing_outlives_the_pool()
    {
        var (used, waiting) = (_pool.Get(_template, _field), _pool.Get(_template, _field));
        _pool.Release(waiting);
        // A returned view hangs below the pool's root. The root is fetched now because Clear
        // destroys the view that leads to it.
        var root = waiting.Transform.Parent!.Object;
        Assert.Equal("GameplayVisualPool", root.Name);
        _pool.Clear();
        Assert.False(used.IsAlive() || waiting.IsAlive());
        // Clear empties the pool but leaves it usable, whereas Dispose takes the root away as
        // well. The class's own Dispose then disposes the pool a second time.
        Assert.True(_pool.Get(_template, _field).IsAlive());
        _pool.Dispose();
        Assert.False(root.IsAlive());
    }

    private sealed class ProbeView : Component, IPooledView
    {
        public List<string> Calls { get; } = [];

        public void OnTakenFromPool() => Calls.Add("taken");

        public void OnReturnedToPool() => Calls.Add("returned");
    }
}
