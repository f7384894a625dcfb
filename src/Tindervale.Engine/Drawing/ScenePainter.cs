using System.Numerics;
using Tindervale.Engine.Drawing.Surfaces;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>Draws the picture of a frame: the active scene and, above it, the boot scene.</summary>
internal static class ScenePainter
{
    private static readonly DrawList s_list = new();
    private static readonly Painter s_painter = new();

    public static void Draw(DrawTarget target)
    {
        Atlas.BeginFrame(target.Area.Width / Screen.Width);
        TextStore.BeginFrame();
        Texture.FreeDisposed();

        var camera = Camera.Main ?? Camera.Of(Scenes.Boot);
        do
        {
            target.Surface.Clear(target.Area, (camera?.Background ?? Color.Black).WithAlpha(1f));
            if (camera is null)
            {
                // Not out of the atlas: it never comes back.
                target.Surface.Draw(target.Area, static (canvas, size) => Screen.Splash?.Draw(canvas, size.Width, size.Height));
                continue;
            }

            DrawScene(Scenes.Active, camera, target);
            if (Scenes.Active != Scenes.Boot) DrawScene(Scenes.Boot, Camera.Of(Scenes.Boot) ?? camera, target);
        }
        while (Atlas.MakeMissing());
    }

    /// <summary>Draws one scene as a picture of its own.</summary>
    public static void Draw(Scene scene, Camera camera, DrawTarget target)
    {
        Texture.FreeDisposed();
        do
        {
            target.Surface.Clear(target.Area, Color.Clear);
            DrawScene(scene, camera, target);
        }
        while (Atlas.MakeMissing());
    }

    /// <summary>Resets the painter. Cached drawings and texts stay: they are the same in every run.</summary>
    public static void Reset()
    {
        s_list.Clear();
        Camera.Reset();
    }

    private static void DrawScene(Scene scene, Camera camera, DrawTarget target)
    {
        var area = target.Area;
        var toPixels = camera.WorldToScreen
            * Matrix3x2.CreateScale(area.Width / Screen.Width, -area.Height / Screen.Height)
            * Matrix3x2.CreateTranslation(area.Left, area.Bottom);
        s_list.Collect(scene);
        s_painter.Draw(s_list.Items, target, toPixels, camera.IsAtRest);
        s_list.Clear();
    }
}
