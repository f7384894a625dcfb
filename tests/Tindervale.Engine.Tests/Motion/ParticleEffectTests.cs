/*
 * Runs particle effects in a headless host and reads from IsPlaying, or from whether the object
 * still lives, when they are over. Each test configures its effects, adds their tree to the active
 * scene and counts host steps on both sides of the expected end. The host is made anew for each
 * test and disposed after it.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Motion;

[Collection("host")]
public sealed class ParticleEffectTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly SceneObject _item = new("effect");

    public void Dispose() => _host.Dispose();

    [Fact]
    public void It_lasts_its_duration_and_the_life_of_the_last_sprite()
    {
        var effect = _item.Add<ParticleEffect>(e => (e.Rate, e.Duration, e.Lifetime) = (100f, 0.5f, (0.2f, 0.25f)));
        Scenes.Active.Add(_item);
        // A last sprite may be born at 0.5 s and live 0.25 s, so the end at 0.75 s has to fall
        // between step 40 and step 50.
        _host.Step(40);
        Assert.True(effect.IsPlaying);
        _host.Step(10);
        Assert.False(effect.IsPlaying);
        Assert.Equal(0.75f, effect.Duration + effect.Lifetime.High);
    }

    [Fact]
    public void Playing_and_stopping_include_the_effects_below()
    {
        var outer = _item.Add<ParticleEffect>(e => (e.Burst, e.PlaysWhenEnabled) = (3, false));
        var inner = new SceneObject("inner", _item.Transform).Add<ParticleEffect>(e => (e.Burst, e.PlaysWhenEnabled, e.IsLooping) = (3, false, true));
        Scenes.Active.Add(_item);
        _host.Step();
        Assert.False(outer.IsPlaying || inner.IsPlaying);
        outer.Play();
        _host.Step(30);
        // Sprites in flight live out their time when they are not cleared, so both effects still
        // play right after this; the looping inner one would otherwise go on.
        outer.Stop(clear: false);
        Assert.True(outer.IsPlaying && inner.IsPlaying);
        _host.Step(60);
        Assert.False(outer.IsPlaying || inner.IsPlaying);
        outer.Play();
        _host.Step();
        outer.Stop(clear: true);
        Assert.False(outer.IsPlaying || inner.IsPlaying);
    }

    [Fact]
    public void One_that_ends_itself_waits_for_those_below_and_for_the_game()
    {
        _item.Add<ParticleEffect>(e => (e.Burst, e.Lifetime, e.EndsItself) = (3, 0.1f, true));
        new SceneObject("inner", _item.Transform).Add<ParticleEffect>(e => (e.Burst, e.Lifetime) = (3, 1f));
        Scenes.Active.Add(_item);
        // While the game's time stands still, 100 steps must not use up any lifetime; the inner 1
        // s then ends between 50 and 65 further steps.
        Time.Scale = 0f;
        _host.Step(100);
        Time.Scale = 1f;
        _host.Step(50);
        Assert.True(_item.IsAlive());
        _host.Step(15);
        Assert.False(_item.IsAlive());
    }
}
