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
        target.Canvas.Clear(Paints.ToSkia((camera?.Background ?? Color.Black).WithAlpha(1f).Bits));
        if (camera is null) return;
        Draw(Scenes.Active, camera, target.Canvas, target.Width, target.Height);
        if (Scenes.Active != Scenes.Boot) Draw(Scenes.Boot, Camera.Of(Scenes.Boot) ?? camera, target.Canvas, target.Width, target.Height);
    }

    /// <summary>Draws one scene over the given pixels of a canvas.</summary>
    public static void Draw(Scene scene, Camera camera, SKCanvas canvas, int width, int height)
    {
        // The picture may stand anywhere on the canvas.
        var place = canvas.TotalMatrix;
        var toPixels = camera.WorldToScreen
            * Matrix3x2.CreateScale(width / Screen.Width, -height / Screen.Height)
            * Matrix3x2.CreateTranslation(place.TransX, place.TransY + height);
        s_list.Collect(scene);
        s_painter.Draw(s_list.Items, canvas, toPixels, new Rect(place.TransX, place.TransY, width, height));
        s_list.Clear();
    }

    /// <summary>Drawings and texts stay: they are the same in every run.</summary>
    public static void Reset()
    {
        s_list.Clear();
        Camera.Reset();
    }
}
