using Tindervale.Engine.Objects;

namespace Tindervale.Client.Bootstrap;

/// <summary>The scene that stays loaded for the whole process. It loads the first playable scene.</summary>
public static class BootScene
{
    public static void Build(Scene scene)
    {
        var boot = new SceneObject("Boot");
        boot.Add<RootBootstrap>();
        scene.Add(boot);
    }
}
