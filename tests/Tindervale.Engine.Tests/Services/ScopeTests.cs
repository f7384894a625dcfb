/*
 * Runs a small game on HeadlessHost and reads the order of events from s_calls, to which the game,
 * its scopes, entry points and components add words. SmallGame supplies the project scope and
 * defines the scenes; Menu brings a scope of its own that sees the project's services and replaces
 * its Label, while the scope in Broken throws in Configure. Scene loads are started with
 * Scenes.LoadAsync and finished by host.Await, so a test has to await a load before it looks for
 * the scene or its container.
 */
using Autofac;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Xunit;

namespace Tindervale.Engine.Tests.Services;

[Collection("host")]
public sealed class ScopeTests
{
    /// <summary>
    /// Static because the scopes and entries that write here are created by the container or by
    /// Add, out of a test's reach. The constructor empties it for each test, and the shared
    /// collection keeps these tests from running beside others that use the host.
    /// </summary>
    private static readonly List<string> s_calls = [];

    public ScopeTests() => s_calls.Clear();

    [Fact]
    public void A_game_starts_runs_and_ends_in_order()
    {
        using (var host = new HeadlessHost(new SmallGame()))
        {
            // Each AssertCalls also clears the list, so an expectation covers the calls since the
            // one before.
            AssertCalls("statics load configure callback start startAsync scenes boot");
            host.Step();
            AssertCalls("tick");
            host.Await(Scenes.LoadAsync("Menu", LoadMode.Additive)!);
            // The project's entry ticks twice, so the load takes two frames. In between the scene
            // is built, its scope configured, the view injected before OnWake, "loaded" raised and
            // the menu's entry started; that entry first ticks after the project's in the second
            // frame.
            AssertCalls("tick build menu-configure menu-callback injected loaded menu-start tick menu-tick");
            Assert.True(Scenes.SetActive(Scenes.Find("Menu")!));
            // host.Resolve now answers from the scope of the active scene, not from the project's.
            Assert.Equal("menu's", host.Resolve<Label>().Text);
            s_calls.Clear();
        }

        // Menu goes first: its entry, then its objects, then the service they may still use in
        // OnDestroy. The project's entry is disposed after Quitting.
        AssertCalls("menu-dispose view-destroyed menu-service-disposed quitting dispose");
    }

    [Fact]
    public void A_scene_scope_replaces_a_service_only_for_itself()
    {
        using var host = new HeadlessHost(new SmallGame());
        host.Await(Scenes.LoadAsync("Menu", LoadMode.Additive)!);
        var menu = Scenes.Find("Menu")!.Container!;
        Assert.Equal("menu's", menu.Resolve<Label>().Text);
        // Poster is a single instance of the project's scope, so it is built there with the
        // project's Label even when the menu's container is asked.
        Assert.Equal("project's", menu.Resolve<Poster>().Label.Text);
        Assert.Equal(["first", "second"], menu.Resolve<IReadOnlyList<IModule>>().Select(m => m.Name));
    }

    [Fact]
    public void Scenes_come_and_go_around_the_boot_scene()
    {
        using var host = new HeadlessHost(new SmallGame());
        Assert.Null(Scenes.LoadAsync("Nowhere", LoadMode.Additive));
        Assert.Null(Scenes.UnloadAsync("Menu"));
        Assert.Null(Scenes.UnloadAsync(Scenes.BootName));

        var load = Scenes.LoadAsync("Menu", LoadMode.Additive)!;
        // A load that is under way blocks a second one of the same scene, and Find does not know
        // the scene until the load is done.
        Assert.Null(Scenes.LoadAsync("Menu", LoadMode.Additive));
        Assert.Null(Scenes.Find("Menu"));
        host.Await(load);
        Assert.Same(Scenes.Boot, Scenes.Active);
        Assert.True(Scenes.SetActive(Scenes.Find("Menu")!));
        var view = Scenes.FindFirst<View>()!;

        // Single closes Menu and destroys its view, but Boot stays open with its Keeper, and
        // Battle becomes the active scene.
        host.Await(Scenes.LoadAsync("Battle", LoadMode.Single)!);
        Assert.False(view.IsAlive());
        Assert.Equal(["Boot", "Battle"], Scenes.Open.Select(s => s.Name));
        Assert.Equal("Battle", Scenes.Active.Name);
        Assert.NotNull(Scenes.FindFirst<Keeper>());
    }

    [Fact]
    public void A_scope_whose_preconditions_fail_leaves_its_scene_without_one()
    {
        using var host = new HeadlessHost(new SmallGame());
        host.Expect("no settings");
        host.Await(Scenes.LoadAsync("Broken", LoadMode.Additive)!);
        // The scene still counts as loaded; the failure in Configure shows in the scope's null
        // Container.
        Assert.True(Scenes.Find("Broken")!.IsLoaded);
        Assert.Null(Scenes.FindFirst<BrokenScope>()!.Container);
    }

    [Fact]
    public void A_shell_may_hold_parts_that_take_what_comes_out_of_it()
    {
        using var host = new HeadlessHost(new SmallGame());
        host.Await(Scenes.LoadAsync("Menu", LoadMode.Additive)!);
        var menu = Scenes.Find("Menu")!.Container!;
        var shell = menu.Resolve<Shell>();
        Assert.Same(shell, menu.Resolve<Shell>());
        Assert.Same(shell.Desk, shell.Object.Child("part")!.Get<ShellPart>()!.Desk);
        Assert.Same(Scenes.Find("Menu"), shell.Object.Scene);
        Assert.True(shell.IsPrepared);
    }

    [Fact]
    public void An_error_in_one_entry_point_costs_the_others_nothing()
    {
        using var host = new HeadlessHost(new SmallGame { IsFaulty = true });
        host.Expect("faulty");
        host.Step();
        Assert.Contains("tick", s_calls);
        Assert.Contains(host.Log, e => e is { Level: LogLevel.Exception, Source: FaultyEntry });
    }

    private static void AssertCalls(string expected)
    {
        Assert.Equal(expected, string.Join(' ', s_calls));
        s_calls.Clear();
    }

    private sealed class SmallGame : IGame
    {
        public bool IsFaulty { get; init; }

        public void ResetStatics() => s_calls.Add("statics");

        public void Load() => s_calls.Add("load");

        public ScopeComponent ProjectScope() => new SceneObject("project").Add<ProjectScope>(s => s.IsFaulty = IsFaulty);

        public void DefineScenes()
        {
            s_calls.Add("scenes");
            Scenes.SceneLoaded += _ => s_calls.Add("loaded");
            Scenes.Define("Boot", scene =>
            {
                s_calls.Add("boot");
                scene.Add(new SceneObject("keeper").Add<Keeper>().Object);
            });
            Scenes.Define("Menu", scene =>
            {
                s_calls.Add("build");
                // Must be the first root, as MenuScope takes RootAt(0) as the parent of its shell.
                scene.Add(new SceneObject("canvas"));
                scene.Add(new SceneObject("view").Add<View>().Object);
                scene.Add(new SceneObject("scope").Add<MenuScope>().Object);
            });
            Scenes.Define("Battle", _ => { });
            Scenes.Define("Broken", scene => scene.Add(new SceneObject("scope").Add<BrokenScope>().Object));
        }

        public void Quitting() => s_calls.Add("quitting");
    }

    private sealed class ProjectScope : ScopeComponent
    {
        public bool IsFaulty { get; set; }

        protected override void Configure(ScopeBuilder builder)
        {
            s_calls.Add("configure");
            builder.Instance(new Label("project's"));
            // A null instance does not stop the scope from being built.
            builder.Instance<Uri>(null);
            builder.Services.RegisterType<Poster>().SingleInstance();
            builder.Services.RegisterInstance(new Module("first")).As<IModule>();
            builder.Services.RegisterInstance(new Module("second")).As<IModule>();
            // Registered ahead of ProjectEntry, whose "tick" must still arrive although this one
            // throws in the same frame.
            if (IsFaulty) builder.EntryPoint<FaultyEntry>();
            builder.EntryPoint<ProjectEntry>();
            builder.OnBuilt(_ => s_calls.Add("callback"));
        }
    }

    private sealed class MenuScope : ScopeComponent
    {
        private static readonly Template<Shell> s_shell = new("Shell", () =>
        {
            var root = new SceneObject("shell").Add<Shell>().Object;
            new SceneObject("part", root.Transform).Add<ShellPart>();
            return root;
        });

        protected override void Configure(ScopeBuilder builder)
        {
            s_calls.Add("menu-configure");
            var canvas = Object.Scene!.RootAt(0).Transform;
            builder.Instance(new Label("menu's"));
            builder.Services.RegisterType<MenuService>().SingleInstance();
            builder.ComponentFrom(s_shell, () => canvas, (shell, _) => shell.IsPrepared = true);
            // Closes a circle: resolving Desk resolves Shell, and the ShellPart inside that shell
            // asks for Desk. It must end in one Shell and one Desk.
            builder.Services.Register(c => c.Resolve<Shell>().Desk).SingleInstance();
            builder.EntryPoint<MenuEntry>();
            builder.OnBuilt(_ => s_calls.Add("menu-callback"));
        }
    }

    private sealed class BrokenScope : ScopeComponent
    {
        protected override void Configure(ScopeBuilder builder) => throw new UnassignedFieldException("no settings");
    }

    private sealed record Label(string Text);

    private sealed record Poster(Label Label);

    private interface IModule
    {
        string Name { get; }
    }

    private sealed record Module(string Name) : IModule;

    private sealed class MenuService : IDisposable
    {
        public void Dispose() => s_calls.Add("menu-service-disposed");
    }

    private sealed class Desk;

    private sealed class Shell : Component
    {
        public Desk Desk { get; } = new();

        public bool IsPrepared { get; set; }
    }

    private sealed class ShellPart : Component
    {
        [Inject] private readonly Desk? _desk = null;

        public Desk? Desk => _desk;
    }

    private sealed class Keeper : Component;

    private sealed class View : Component
    {
        [Inject] private readonly MenuService? _service = null;

        /// <summary>
        /// Records whether _service was set by the time of waking, which tells the test that
        /// injection comes first.
        /// </summary>
        protected override void OnWake() => s_calls.Add(_service is null ? "not injected" : "injected");

        protected override void OnDestroy() => s_calls.Add("view-destroyed");
    }

    private sealed class ProjectEntry : IStartEntry, IAsyncStartEntry, ITickEntry, IDisposable
    {
        public void Start() => s_calls.Add("start");

        public Task StartAsync(CancellationToken cancellation)
        {
            s_calls.Add("startAsync");
            return Task.CompletedTask;
        }

        public void Tick() => s_calls.Add("tick");

        public void Dispose() => s_calls.Add("dispose");
    }

    private sealed class MenuEntry(MenuService service) : IStartEntry, ITickEntry, IDisposable
    {
        public MenuService Service => service;

        public void Start() => s_calls.Add("menu-start");

        public void Tick() => s_calls.Add("menu-tick");

        public void Dispose() => s_calls.Add("menu-dispose");
    }

    private sealed class FaultyEntry : ITickEntry
    {
        public void Tick() => throw new InvalidOperationException("faulty");
    }
}
