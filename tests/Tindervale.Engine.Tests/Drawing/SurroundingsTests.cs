using SkiaSharp;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Drawing.Surfaces;
using Xunit;

namespace Tindervale.Engine.Tests.Drawing;

/// <summary>A window that is much wider than its picture.</summary>
[Collection("host")]
public sealed class SurroundingsTests : IDisposable
{
    private static readonly SKRectI s_picture = SKRectI.Create(40, 0, 20, 40);

    private readonly SKBitmap _window = new(100, 40);
    private readonly Surroundings _surroundings = new();

    public void Dispose()
    {
        Screen.Backdrop = null;
        _window.Dispose();
    }

    [Fact]
    public void The_sides_take_the_colours_of_the_scene_and_rest_until_they_change()
    {
        Screen.Backdrop = Flag(SKColors.Red, SKColors.Lime);
        Assert.True(_surroundings.Follow());
        Assert.False(_surroundings.Follow());
        Draw();
        foreach (var x in new[] { 0, 39, 60, 99 })
        {
            Assert.Equal(new SKColor(127, 0, 0), _window.GetPixel(x, 0), Nearly);
            Assert.Equal(new SKColor(0, 127, 0), _window.GetPixel(x, 39), Nearly);
        }

        Assert.Equal(SKColors.White, _window.GetPixel(50, 20));

        Screen.Backdrop = Flag(SKColors.Blue, SKColors.Blue);
        Assert.True(_surroundings.Follow());
        Draw();
        Assert.InRange(_window.GetPixel(0, 0).Blue, 1, 60);
        while (_surroundings.Follow())
        {
        }

        Draw();
        Assert.Equal(new SKColor(0, 0, 127), _window.GetPixel(0, 0), Nearly);
    }

    private static bool Nearly(SKColor a, SKColor b) =>
        Math.Abs(a.Red - b.Red) < 3 && Math.Abs(a.Green - b.Green) < 3 && Math.Abs(a.Blue - b.Blue) < 3;

    private static Sprite Flag(SKColor upper, SKColor lower)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, 100, 200));
        canvas.Clear(upper);
        using var paint = new SKPaint { Color = lower };
        canvas.DrawRect(0, 100, 100, 100, paint);
        var art = new SpriteArt([recorder.EndRecording()], new SKRect(0, 0, 100, 200), SKPoint.Empty);
        return new Sprite("flag", new Lazy<SpriteArt>(art));
    }

    private void Draw()
    {
        using var surface = new StripSurface(_window.Info, _window.GetPixels(), _window.RowBytes);
        _surroundings.Draw(surface, _window.Info.Rect, s_picture);
        surface.Clear(s_picture, Color.White);
        surface.Flush();
    }
}
