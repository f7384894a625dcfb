using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>Draws the picture of a frame: the active scene and, above it, the boot scene.</summary>
internal static class ScenePainter
{
    private static readonly DrawList s_list = new();
    private static readonly Painter s_painter = new();

    public static void Draw(DrawTarget target)
    {
        Atlas.BeginFrame(target.Width / Screen.Width);
        TextStore.BeginFrame();
        Paints.BeginFrame();

        var camera = Camera.Main ?? Camera.Of(Scenes.Boot);
        var background = Paints.ToSkia((camera?.Background ?? Color.Black).WithAlpha(1f).Bits);
        do
        {
            target.Canvas.Clear(background);
            if (camera is null)
            {
                // Not out of the atlas: it never comes back.
                Screen.Splash?.Draw(target.Canvas, target.Width, target.Height);
                continue;
            }

            DrawScene(Scenes.Active, camera, target.Canvas, target.Width, target.Height);
            if (Scenes.Active != Scenes.Boot) DrawScene(Scenes.Boot, Camera.Of(Scenes.Boot) ?? camera, target.Canvas, target.Width, target.Height);
        }
        while (Atlas.MakeMissing());
    }

    /// <summary>Draws one scene as a picture of its own.</summary>
    public static void Draw(Scene scene, Camera camera, SKSurface surface, int width, int height)
    {
        do
        {
            surface.Canvas.Clear();
            DrawScene(scene, camera, surface.Canvas, width, height);
        }
        while (Atlas.MakeMissing());
    }

    /// <summary>Drawings and texts stay: they are the same in every run.</summary>
    public static void Reset()
    {
        s_list.Clear();
        Camera.Reset();
    }

    private static void DrawScene(Scene scene, Camera camera, SKCanvas canvas, int width, int height)
    {
        // The picture may stand anywhere on the canvas.
        var place = canvas.TotalMatrix;
        var toPixels = camera.WorldToScreen
            * Matrix3x2.CreateScale(width / Screen.Width, -height / Screen.Height)
            * Matrix3x2.CreateTranslation(place.TransX, place.TransY + height);
        s_list.Collect(scene);
        s_painter.Draw(s_list.Items, canvas, toPixels, new Rect(place.TransX, place.TransY, width, height), camera.IsAtRest);
        s_list.Clear();
    }
}
