using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Tindervale.Engine.Audio;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;

namespace Tindervale.Benchmarks.Content;

/// <summary>What reading all content costs at the start: it happens once, so each launch is measured with cold code.</summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 10, iterationCount: 1)]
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
