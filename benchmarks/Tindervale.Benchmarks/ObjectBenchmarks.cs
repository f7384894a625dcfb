/*
 * Measures the object tree with copies of a small template: a root that turns and two children
 * that ask for their matrices. Start runs a headless game and fills a field with copies; one
 * benchmark then creates and destroys a further copy there, and the other steps the whole host.
 * Game supplies a project scope that registers Service, which is what Shot has injected.
 */
using Autofac;
using BenchmarkDotNet.Attributes;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Benchmarks;

/// <summary>What the battle asks of the object tree: a new projectile, and a frame in which 600 parts move.</summary>
[MemoryDiagnoser]
public class ObjectBenchmarks
{
    private readonly Template<Shot> _template = new("Shot", () =>
    {
        var root = new SceneObject("shot").Add<Shot>().Object;
        new SceneObject("body", root.Transform).Add<Part>();
        new SceneObject("glow", root.Transform).Add<Part>();
        return root;
    });

    private HeadlessHost _host = null!;
    private SceneObject _field = null!;

    [GlobalSetup]
    public void Start()
    {
        _host = new HeadlessHost(new Game());
        _field = new SceneObject("field");
        Scenes.Active.Add(_field);
        // Each copy is a root with two children, so 200 copies make the 600 parts.
        for (var i = 0; i < 200; i++) Templates.Create(_template, _field.Transform);
    }

    [GlobalCleanup]
    public void End() => _host.Dispose();

    [Benchmark]
    public void CreateAndDestroyShot() => Lifetime.Destroy(Templates.Create(_template, _field.Transform).Object);

    [Benchmark]
    public void FrameOf600MovingParts() => _host.Step();

    private sealed class Shot : Component
    {
        [Inject] private readonly Service? _service = null;

        protected override void OnUpdate()
        {
            // Turning the root also changes where its children are, so their matrices have to be
            // worked out anew. Without the injected service nothing would turn and the frame would
            // look too cheap.
            if (_service is not null) Transform.LocalRotation += 1f;
        }
    }

    private sealed class Part : Component
    {
        /// <summary>
        /// The value is discarded; reading the property is what makes the tree compute it.
        /// </summary>
        protected override void OnLateUpdate() => _ = Transform.Matrix;
    }

    private sealed class Service;

    private sealed class Scope : ScopeComponent
    {
        protected override void Configure(ScopeBuilder builder) => builder.Services.RegisterType<Service>().SingleInstance();
    }

    private sealed class Game : EmptyGame
    {
        public override ScopeComponent ProjectScope() => new SceneObject("project").Add<Scope>();
    }
}
