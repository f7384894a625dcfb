using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>Hands everything on to a graphics card, with <see cref="Flush"/> at the latest.</summary>
/// <remarks>
/// PERF: neighbours out of one texture go in one call, and a battle's thousand quads in a few dozen. What is done for each is
/// compiled fully at its first call, or the first seconds would take three times as long.
/// </remarks>
public sealed class CardSurface(ICard card) : DrawSurface
{
    /// <summary>The most quads in one call.</summary>
    public const int Most = 2048;

    /// <summary>Plain quads are cut from this: some drivers fail at quads without a texture.</summary>
    private static readonly Texture s_white = MakeWhite();

    private readonly Corner[] _corners = new Corner[Most * 4];

    private int _count;
    private Run _run;
    private CardCopy? _copy;
    private ICardTexture? _pixels;

    /// <remarks>A window has nothing behind it, so colours count as opaque.</remarks>
    public override void Clear(SKRectI area, Color color)
    {
        // Textures may have changed since the last picture.
        Flush();
        Draw(new Quad(null, default, area, Matrix3x2.Identity, new Ink(color.WithAlpha(1f)), IsSmooth: false), area);
    }

    /// <summary>Hands on what is still held back.</summary>
    public void Flush()
    {
        if (_count > 0) card.Draw(_pixels!, _run.IsSmooth, _run.Clip, _corners.AsSpan(0, _count));
        _count = 0;
        _run = default;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal override void Draw(in Quad quad, SKRectI clip)
    {
        var (texture, from, to, m, color) = (quad.Texture ?? s_white, quad.From, quad.To, quad.ToPixels, quad.Ink.Color);

        // Black hides the colours of the texture by itself.
        var isSilhouette = quad.Ink.IsSilhouette && color is not { R: 0f, G: 0f, B: 0f };

        // Pixels that land on pixels look the same smoothed, and need no call of their own then.
        var isSmooth = quad.IsSmooth || (m.IsIdentity && to.Width == from.Width && to.Height == from.Height);
        var run = new Run(texture, isSilhouette, isSmooth, clip);
        if (run != _run || _count == _corners.Length)
        {
            Flush();
            _run = run;
            _copy = texture.CopyOn(card, isSilhouette);
        }

        _pixels = _copy!.For(from);
        if (quad.IsSmooth) m.Translation += new Vector2(Quad.Hair);
        var ink = Vector4.Clamp(new Vector4(color.R, color.G, color.B, 1f) * color.A, Vector4.Zero, Vector4.One);
        var scale = Vector2.One / new Vector2(texture.Width, texture.Height);
        var corners = _corners.AsSpan(_count, 4);
        corners[0] = new Corner(Vector2.Transform(new Vector2(to.Left, to.Top), m), ink, new Vector2(from.Left, from.Top) * scale);
        corners[1] = new Corner(Vector2.Transform(new Vector2(to.Right, to.Top), m), ink, new Vector2(from.Right, from.Top) * scale);
        corners[2] = new Corner(Vector2.Transform(new Vector2(to.Right, to.Bottom), m), ink, new Vector2(from.Right, from.Bottom) * scale);
        corners[3] = new Corner(Vector2.Transform(new Vector2(to.Left, to.Bottom), m), ink, new Vector2(from.Left, from.Bottom) * scale);
        _count += 4;
    }

    /// <remarks>Drawn without the card: only the first picture and the developer's windows come this way.</remarks>
    internal override void Draw(SKRectI area, Action<SKCanvas, SKSizeI> draw)
    {
        using var sheet = new Texture(area.Width, area.Height);
        using (var surface = sheet.Open(sheet.Bounds)) DrawWithin(surface.Canvas, sheet.Bounds, draw);
        Draw(new Quad(sheet, sheet.Bounds, area, Matrix3x2.Identity, new Ink(Color.White), IsSmooth: false), area);
    }

    private static Texture MakeWhite()
    {
        var white = new Texture(1, 1);
        using var surface = white.Open(white.Bounds);
        surface.Canvas.Clear(SKColors.White);
        return white;
    }

    /// <summary>What quads must have in common to go in one call.</summary>
    private readonly record struct Run(Texture? Texture, bool IsSilhouette, bool IsSmooth, SKRectI Clip);
}
