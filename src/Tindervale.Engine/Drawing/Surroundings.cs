using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// What a window shows beside the picture: the colours of <see cref="Screen.Backdrop"/> from top to bottom, dim enough to draw no
/// eyes. New ones fade in.
/// </summary>
public sealed unsafe class Surroundings
{
    private const int Rows = 16;
    private const int FramesToFade = 40;
    private const float FadeStep = 0.12f;

    private static readonly Color s_shade = Color.Black.WithAlpha(0.5f);

    private readonly Texture _colors = new(1, Rows);
    private readonly Texture _wanted = new(1, Rows);

    private Sprite? _backdrop;
    private int _framesLeft;

    /// <summary>Follows the game by a frame; returns true if that changes anything to be seen.</summary>
    public bool Follow()
    {
        if ((Screen.Backdrop ?? Screen.Splash) is { } backdrop && backdrop != _backdrop)
        {
            // The first colours are there from the start.
            _framesLeft = _backdrop is null ? 1 : FramesToFade;
            _backdrop = backdrop;
            TakeColors(backdrop);
        }

        if (_framesLeft == 0) return false;
        _framesLeft--;
        using var surface = _colors.Open(_colors.Bounds);
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(_framesLeft == 0 ? 255 : 255 * FadeStep)) };
        using var wanted = SKImage.FromPixels(_wanted.Info, (nint)_wanted.Pixels);
        surface.Canvas.DrawImage(wanted, 0f, 0f, SKSamplingOptions.Default, paint);
        _colors.MarkChanged(_colors.Bounds);
        return true;
    }

    /// <summary>Fills the window around the picture.</summary>
    public void Draw(DrawSurface surface, SKRectI window, SKRectI picture)
    {
        // From the middles of the outer pixels, since there is nothing to blend beyond them.
        var from = SKRect.Inflate(_colors.Bounds, -0.5f, -0.5f);
        var quad = new Quad(_colors, from, window, Matrix3x2.Identity, new Ink(Color.White));
        surface.Draw(quad, window with { Right = picture.Left });
        surface.Draw(quad, window with { Left = picture.Right });
        surface.Draw(quad, picture with { Top = window.Top, Bottom = picture.Top });
        surface.Draw(quad, picture with { Top = picture.Bottom, Bottom = window.Bottom });
    }

    private void TakeColors(Sprite backdrop)
    {
        const int detail = 4;
        using var small = new SKBitmap(new SKImageInfo(Rows * detail / 2, Rows * detail, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(small)) backdrop.Draw(canvas, small.Width, small.Height);
        using var image = SKImage.FromBitmap(small);
        using var surface = _wanted.Open(_wanted.Bounds);
        surface.Canvas.Clear(SKColors.Black);
        surface.Canvas.DrawImage(image, _wanted.Bounds, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        surface.Canvas.DrawColor(s_shade.ToSkia(), SKBlendMode.SrcOver);
    }
}
