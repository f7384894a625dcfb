/*
 * Follows a change of scene through SceneTransitionService, both when it succeeds and when it
 * fails or is cancelled. The switch is asynchronous, so the headless host's Await carries it to
 * its end and gives its result. Scenes A and B are defined empty for each test, and C is left
 * undefined to provoke a failed load.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Client.Tests.Core;

public sealed class SceneTransitionServiceTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly SceneTransitionService _scenes = new();

    public SceneTransitionServiceTests()
    {
        Scenes.Define("A", static _ => { });
        Scenes.Define("B", static _ => { });
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_new_scene_is_shown_before_the_old_one_goes()
    {
        Assert.True(Switch("A", ""));
        var seen = new List<string>();
        // The handler notes whether A is still loaded at the moment the new scene appears.
        Scenes.SceneLoaded += scene => seen.Add($"{scene.Name} {SceneTransitionService.IsSceneLoaded("A")}");
        Assert.True(Switch("B", "A"));
        Assert.Equal(["B True"], seen);
        Assert.Equal(("B", false), (Scenes.Active.Name, SceneTransitionService.IsSceneLoaded("A")));
        // When target and old scene are the same, it must not be unloaded after the switch.
        Assert.True(Switch("B", "B"));
        Assert.True(SceneTransitionService.IsSceneLoaded("B"));
    }

    [Fact]
    public void What_fails_leaves_the_old_scene()
    {
        Switch("A", null);
        _host.Expect("SceneTransitionService failed to start load for scene 'C' with mode 'Additive'.");
        Assert.False(Switch("C", "A"));
        using var cancellation = new CancellationTokenSource();
        var switching = _scenes.SwitchToSceneAsync("B", LoadMode.Additive, "A", cancellation.Token);
        // The switch has begun but has not been awaited yet. Cancelling gives false instead of an
        // exception and leaves A active.
        cancellation.Cancel();
        Assert.False(_host.Await(switching));
        Assert.Equal("A", Scenes.Active.Name);
    }

    private bool Switch(string target, string? old) => _host.Await(_scenes.SwitchToSceneAsync(target, LoadMode.Additive, old));
}
