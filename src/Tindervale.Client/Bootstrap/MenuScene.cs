using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Services.Audio;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Bootstrap;

/// <summary>Builds the menu scene.</summary>
public static class MenuScene
{
    public static void Build(Scene scene) => Build<MenuLifetimeScope>(scene, MenuShell.Template);

    /// <summary>Builds the menu around another shell, or in a scope that offers more.</summary>
    public static void Build<TScope>(Scene scene, Template<MenuShell> menuShell, Action<TScope>? configure = null)
        where TScope : MenuLifetimeScope, new()
    {
        var eye = new SceneObject("Camera");
        var camera = eye.Add<Camera>();
        scene.Add(eye);
        var canvas = Element("Canvas").With<Canvas>();
        scene.Add(canvas.Object);
        var menu = new SceneObject("Menu");
        menu.Add<TScope>(scope =>
        {
            (scope.menuShellPrefab, scope.menuShellParent) = (menuShell, canvas);
            configure?.Invoke(scope);
        });

        // Last, since the shell that it takes is made only then, and needs the canvas awake.
        menu.Add<MenuBootstrap>(bootstrap => bootstrap._menuCamera = camera);
        menu.Add<MenuMusicPlayer>();
        scene.Add(menu);
    }
}
