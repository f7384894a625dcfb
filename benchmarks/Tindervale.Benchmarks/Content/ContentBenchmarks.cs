using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Tindervale.Engine.Audio;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;

namespace Tindervale.Benchmarks.Content;

/// <summary>What reading all content costs: with cold code, as at the start, and warm, when it should stay under 300 ms.</summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 10, iterationCount: 1, id: "Cold")]
[SimpleJob(RunStrategy.Monitoring, warmupCount: 1, iterationCount: 10, id: "Warm")]
public class ContentBenchmarks
{
    [GlobalSetup]
    public void SetUp()
    {
        ContentJson.RegisterReference(SpriteStore.Find);
        ContentJson.RegisterReference(AudioClip.Find);
        ContentJson.RegisterReference(AudioBus.Find);
        ContentJson.RegisterReference<Template>(name => new Template<SceneObject>(name, () => new SceneObject(name)));
    }

    [Benchmark]
    public GameContent Load() => GameContent.Load();
}
