/*
 * Steps a headless host with a bridge in its boot scene: a plain step leaves the save at 0, while
 * going to the background runs the callback first, so the saved amount is 10 and not 9.
 */
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Save;
using Xunit;

namespace Tindervale.Gameplay.Tests.Save;

public sealed class SaveLifecycleBridgeTests
{
    [Fact]
    public void Going_to_the_background_saves()
    {
        using var host = new HeadlessHost(new EmptyGame());
        var game = GameStart.Loaded();
        var bridge = new SceneObject("ProjectLifecycleBridge");
        bridge.Add<SaveLifecycleBridge>().Initialize(game.Saves, () => game.Soft++);
        Scenes.Boot.Add(bridge);
        game.Soft = 9;
        host.Step();
        Assert.Equal(0, GameStart.Loaded().Soft);

        host.Background(true);
        Assert.Equal(10, GameStart.Loaded().Soft);
    }
}
