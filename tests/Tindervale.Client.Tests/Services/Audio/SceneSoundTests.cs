/*
 * Checks two scene components that play sounds, one on a button and one for auditions, against an
 * audio service that merely records what it is asked for. Each test builds an object, injects the
 * recording service into it, adds it to the boot scene and then calls the component directly.
 */
using Autofac;
using Tindervale.Client.Services.Audio;
using Tindervale.Engine.Audio;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Services.Audio;

public sealed class SceneSoundTests
{
    [Fact]
    public void A_button_plays_its_sound_while_it_is_there()
    {
        var played = new List<ESound>();
        using var host = new HeadlessHost(new EmptyGame());
        using var scope = new ContainerBuilder().Build();
        var item = new SceneObject("Button");
        var button = item.Add<Button>();
        var sound = item.Add<ButtonSound>();
        using var services = scope.BeginLifetimeScope(b => b.RegisterInstance<IAudioService>(new RecordedAudio(played.Add)));
        // Injection comes before the object enters the scene, so the component has its service
        // from its first frame there.
        services.InjectTree(item);
        Scenes.Boot.Add(item);
        host.Step();
        button.Press();
        Assert.Equal([ESound.UX_CommonBtn], played);
        // A disabled component must stay silent though the button can still be pressed, so the
        // list keeps its single entry.
        sound.Enabled = false;
        button.Press();
        Assert.Single(played);
    }

    [Fact]
    public void A_preview_bypasses_the_audio_service()
    {
        var played = new List<ESound>();
        using var host = new HeadlessHost(new EmptyGame());
        using var scope = new ContainerBuilder().Build();
        var item = new SceneObject("Audition");
        var source = item.Add<AudioSource>();
        var sound = item.Add<TestGameSound>();
        (sound.Sound, sound.PreviewClip) = (ESound.UX_CommonBtn, AudioClip.Find(nameof(ESound.UX_CommonBtn)));
        using var services = scope.BeginLifetimeScope(b => b.RegisterInstance<IAudioService>(new RecordedAudio(played.Add)));
        services.InjectTree(item);
        Scenes.Boot.Add(item);

        sound.PlayPreviewClip();
        // The preview plays on the object's own source, and the recorded list stays empty.
        Assert.Equal((true, 0), (source.IsPlaying, played.Count));
        sound.StopPreviewClip();
        // Stopping also takes the clip off the source again.
        Assert.Equal((false, null), (source.IsPlaying, source.Clip));
        // The same component goes through the service here, which proves that the empty list above
        // was no fault of the recording.
        sound.PlayConfiguredSound();
        Assert.Equal([ESound.UX_CommonBtn], played);
    }
}
