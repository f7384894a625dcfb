using Tindervale.Client.Presentation.Effects;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Effects;

public sealed class RippleRefractionViewTests : IDisposable
{
    private readonly FieldStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(2f, 3, 9.425f)]
    [InlineData(-2f, 3, 9.425f)]
    [InlineData(0.00005f, 3, 0f)]
    [InlineData(2f, 0, 0f)]
    public void Rings_move_on_for_whole_rounds(float speed, int periods, float seconds)
    {
        var ripple = Create<RadialRippleRefractionView>(MaterialKind.Ripple, "_WaveSpeed", speed);
        ripple.PlayForPeriods(periods);
        if (seconds == 0f) _stage.Host.Expect("RadialRippleRefractionView requires");
        Assert.Equal(seconds, SecondsSeen(ripple), 0.11f);
    }

    [Theory]
    [InlineData(3, 0f, 1.6f, 3f)]
    [InlineData(0, 1f, 1f, 4f)]
    [InlineData(0, 0.1f, 0.1f, 1f)]
    public void Waves_end_when_the_last_has_arrived(int count, float playSeconds, float seconds, float waves)
    {
        var ripple = Create<TriggeredRadialRippleRefractionView>(MaterialKind.RippleBurst, "_WaveInterval", 0.3f);
        ripple.Object.Get<SpriteRenderer>()!.Material!.SetFloat(Material.Id("_WaveTravelDuration"), 1f);
        if (count > 0) ripple.PlayWaves(count);
        else ripple.PlayForSeconds(playSeconds);
        Assert.Equal(seconds, SecondsSeen(ripple), 0.11f);
        var block = new PropertyBlock();
        ripple.Object.Get<SpriteRenderer>()!.GetProperties(block);
        Assert.Equal((seconds, waves), (block.GetFloat(Material.Id("_PlaybackTime")), block.GetFloat(Material.Id("_TriggeredWaveCount"))));
    }

    private static T Create<T>(MaterialKind kind, string property, float value) where T : Component, new()
    {
        var root = new SceneObject("Ripple");
        var material = new Material(kind);
        material.SetFloat(Material.Id(property), value);
        root.Add<SpriteRenderer>(r => r.Material = material);
        var ripple = root.Add<T>();
        Scenes.Active.Add(root);
        return ripple;
    }

    private float SecondsSeen(Component ripple)
    {
        var seconds = 0f;
        for (; ripple.Object.Get<SpriteRenderer>()!.Enabled; seconds += 0.1f) _stage.Host.Step(1, 0.1f);
        return seconds;
    }
}
