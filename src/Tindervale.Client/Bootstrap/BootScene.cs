using Tindervale.Engine.Objects;

namespace Tindervale.Client.Bootstrap;

/// <summary>The scene that is always there. It brings in the first one that can be played.</summary>
public static class BootScene
{
    public static void Build(Scene scene)
    {
        var boot = new SceneObject("Boot");
        boot.Add<RootBootstrap>();
        scene.Add(boot);
    }
}
