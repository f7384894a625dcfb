using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Drawing.Surfaces;
using Xunit;

namespace Tindervale.Engine.Tests.Drawing.Surfaces;

/// <summary>Players with and without a graphics card must see the same.</summary>
[Collection("host")]
public sealed class DrawSurfaceTests : IDisposable
{
    private const int Side = 90;

    private static readonly SKRectI s_whole = SKRectI.Create(Side, Side);
    private static readonly Color s_glass = new(1f, 0.5f, 0.2f, 0.5f);

    private static readonly Dictionary<string, Func<Quad, Quad>> s_changes = new()
    {
        ["copied"] = q => q with { ToPixels = Place(Matrix3x2.Identity, 45f, 44f), IsSmooth = false },
        ["stretched by whole pixels"] = q => q with { ToPixels = Place(Matrix3x2.CreateScale(3f, 1f), 45f, 44f), IsSmooth = false },
        ["between pixels"] = q => q,
        ["turned"] = q => q with { ToPixels = Place(Matrix3x2.CreateRotation(0.6f)) },
        ["turned by a quarter"] = q => q with { ToPixels = Place(Matrix3x2.CreateRotation(MathF.PI / 2f)) },
        ["mirrored and squeezed"] = q => q with { ToPixels = Place(Matrix3x2.CreateScale(-1.7f, 0.6f)) },
        ["larger than the surface"] = q => q with { ToPixels = Place(Matrix3x2.CreateScale(6f) * Matrix3x2.CreateRotation(-2f)) },
        ["a part"] = q => q with { From = new SKRect(5f, 7.5f, 20f, 22f) },
        ["tinted"] = q => q with { Ink = new Ink(s_glass) },
        ["a silhouette"] = q => q with { Ink = new Ink(s_glass, IsSilhouette: true) },
        ["plain"] = q => q with { Texture = null, Ink = new Ink(s_glass), ToPixels = Place(Matrix3x2.CreateRotation(0.2f)) },
        ["flat"] = q => q with { ToPixels = Place(Matrix3x2.CreateScale(0f, 1f)) },
        ["far away"] = q => q with { ToPixels = Place(Matrix3x2.Identity, 1e30f, -1e30f) },
        ["nowhere"] = q => q with { ToPixels = Place(Matrix3x2.CreateRotation(float.NaN)) },
    };

    private readonly Texture _texture = new(32, 30);

    public DrawSurfaceTests()
    {
        using var surface = _texture.Open(_texture.Bounds);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.Orange };
        surface.Canvas.DrawCircle(12f, 12f, 9f, paint);
        paint.Color = SKColors.Blue.WithAlpha(128);
        surface.Canvas.DrawRect(14f, 10f, 18f, 20f, paint);
    }

    public static TheoryData<string> Changes => [.. s_changes.Keys];

    private Quad Upright => new(_texture, _texture.Bounds, new SKRect(-16f, -15f, 16f, 15f), Place(Matrix3x2.Identity), new Ink(Color.White));

    public void Dispose() => _texture.Dispose();

    [Theory]
    [MemberData(nameof(Changes))]
    public void A_quad_looks_the_same_with_and_without_a_card(string change) => Compare(surface => surface.Draw(s_changes[change](Upright), s_whole));

    [Theory]
    [InlineData(SKColorType.Bgra8888)]
    [InlineData(SKColorType.Rgba8888)]
    public void Clips_and_drawings_on_the_canvas_keep_their_order(SKColorType colors) => Compare(surface =>
    {
        surface.Draw(Upright, new SKRectI(35, 0, 52, 50));
        surface.Draw(new SKRectI(40, 20, 80, 45), static (canvas, _) => canvas.Clear(SKColors.Red));
        surface.Draw(Upright with { Ink = new Ink(s_glass) }, new SKRectI(-10, 38, 200, 200));
    }, colors);

    [Fact]
    public void A_texture_serves_until_the_picture_is_done() => Compare(surface =>
    {
        surface.Draw(Upright, s_whole);
        _texture.Dispose();
    });

    private static Matrix3x2 Place(Matrix3x2 shape, float x = 45.3f, float y = 44.8f) => shape * Matrix3x2.CreateTranslation(x, y);

    private static void Compare(Action<DrawSurface> draw, SKColorType colors = SKColorType.Bgra8888)
    {
        using var expected = new SKBitmap(Side, Side);
        using var actual = new SKBitmap(Side, Side, colors, SKAlphaType.Premul);
        using var canvas = new SKCanvas(expected);
        using var strips = new StripSurface(actual.Info, actual.GetPixels(), actual.RowBytes);
        var card = new CardSurface(new CanvasCard(canvas));
        foreach (var surface in new DrawSurface[] { card, strips })
        {
            surface.Clear(s_whole, new Color(0.1f, 0.6f, 0.3f));
            draw(surface);
        }

        card.Flush();
        strips.Flush();

        // Where an edge runs through the very middle of a pixel, either answer is right.
        var unlike = expected.Pixels.Zip(actual.Pixels).Count(p => Distance(p.First, p.Second) > 12);
        Assert.InRange(unlike, 0, 3);
    }

    private static int Distance(SKColor a, SKColor b) =>
        new[] { a.Red - b.Red, a.Green - b.Green, a.Blue - b.Blue, a.Alpha - b.Alpha }.Max(Math.Abs);
}
