using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Drawing.Surfaces;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Drawing;

/// <summary>A picture of 144 x 296 pixels in which a white sprite covers 40 x 40 in the middle, on black.</summary>
[Collection("host")]
public sealed class PainterTests : IDisposable
{
    private const int Width = 144;
    private const int Height = 296;

    private readonly HeadlessHost _game = new(new EmptyGame());
    private readonly SpriteRenderer _renderer = new SceneObject("square").Add<SpriteRenderer>();

    public PainterTests()
    {
        var camera = new SceneObject("camera");
        camera.Add<Camera>(c => c.Height = 296f);
        Scenes.Boot.Add(camera);
        _renderer.Sprite = Square("square", SKColors.White);
        _renderer.Transform.LocalScale = new Vector2(40f);
        Scenes.Boot.Add(_renderer.Object);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Sprites_take_colour_turn_and_place()
    {
        _renderer.Color = new Color(1f, 0.5f, 0f);
        Check("#000000 #FF8000 #FF8000 #000000", 0, -25, 0, -15, 0, 15, 0, 25);

        _renderer.Transform.LocalRotation = 45f;
        Check("#FF8000 #000000", 0, 25, 17, 17);

        _renderer.Transform.LocalPosition = new Vector3(30f, 50f, 0f);
        Check("#000000 #FF8000", 0, 0, 30, 50);

        _renderer.Color = Color.White.WithAlpha(0.5f);
        Check("#808080", 30, 50);
    }

    [Theory]
    [InlineData(0f, 1f, "#FFFFFF #FFFFFF")]
    [InlineData(1f, 1f, "#FF0000 #FF0000")]
    [InlineData(0.5f, 1f, "#FF8080 #FF8080")]
    [InlineData(1f, 0.5f, "#FF0000 #FFFFFF")]
    public void A_flash_covers_the_lower_share(float flash, float share, string below_and_above)
    {
        _renderer.Material = new Material(MaterialKind.Flash);
        var block = new PropertyBlock();
        block.SetFloat(Material.Id("_HitFlash"), flash);
        block.SetFloat(Material.Id("_FlashFill"), share);
        block.SetColor(Material.Id("_FlashColor"), new Color(1f, 0f, 0f));
        _renderer.SetProperties(block);

        Check(below_and_above, 0, -10, 0, 10);
    }

    [Theory]
    [InlineData(0f, 0f, "#FFFFFF #FFFFFF")]
    [InlineData(0.5f, 0f, "#666666 #FFFFFF")]
    [InlineData(0.5f, 1f, "#FFFFFF #666666")]
    [InlineData(1f, 0f, "#666666 #666666")]
    public void A_cooldown_darkens_a_share(float share, float isInverted, string below_and_above)
    {
        var material = new Material(MaterialKind.Cooldown);
        material.SetFloat(Material.Id("_Fill01"), share);
        material.SetFloat(Material.Id("_InvertFill"), isInverted);
        _renderer.Material = material;

        Check(below_and_above, 0, -10, 0, 10);
    }

    [Fact]
    public void A_wave_runs_from_the_middle_to_the_edge()
    {
        var material = new Material(MaterialKind.RippleBurst);
        material.SetFloat(Material.Id("_WaveTravelDuration"), 1f);
        _renderer.Material = material;
        _renderer.Transform.LocalScale = new Vector2(140f);

        var near = Brightness(0.3f);
        Assert.True(near(19) > near(60));
        var far = Brightness(0.9f);
        Assert.True(far(57) > far(19));
        Check("#000000", 0, 0);

        Func<int, int> Brightness(float time)
        {
            material.SetFloat(Material.Id("_PlaybackTime"), time);
            return x => Look(x, 0)[0].Red;
        }
    }

    [Fact]
    public void A_trail_grows_thin_along_the_way_its_object_came()
    {
        _renderer.Sprite = null;
        _renderer.Transform.LocalScale = Vector2.One;
        var trail = _renderer.Object.Add<Trail>();
        (trail.Width, trail.Seconds) = (20f, 1f);

        // It rests for a frame on the way, which must leave no gap.
        foreach (var y in new[] { -60f, -20f, -20f, 20f, 60f })
        {
            _renderer.Transform.LocalPosition = new Vector3(0f, y, 0f);
            _game.Step();
        }

        Check("#FFFFFF #000000 #FFFFFF #FFFFFF #000000 #000000", 6, 55, 14, 55, 0, 20, 0, -20, 6, -40, 0, 65);
    }

    [Fact]
    public void Sliced_sprites_keep_their_edges()
    {
        // 10 x 10 with a red rim of 2, stretched to 40 x 20. A hundred sprite units make a unit of the world.
        _renderer.Sprite = Framed();
        _renderer.Mode = SpriteMode.Sliced;
        _renderer.Size = new Vector2(0.4f, 0.2f);
        _renderer.Transform.LocalScale = new Vector2(100f);

        Check("#FF0000 #FFFFFF #FFFFFF #FF0000 #FF0000", -19, 0, -17, 0, 16, 0, 19, 0, 0, 9);
    }

    [Fact]
    public void A_new_size_of_the_picture_renews_the_images()
    {
        var sprite = _renderer.Sprite!;
        Look(0, 0);
        Assert.Equal(0.4f, Assert.Single(sprite.Images).Scale, 0.001f);

        var end = Environment.TickCount64 + 10_000;
        while ((sprite.Images is not [{ IsReady: true, Scale: > 0.7f }]) && Environment.TickCount64 < end)
            Draw(Width * 2, Height * 2).Dispose();

        Assert.Equal(0.8f, Assert.Single(sprite.Images).Scale, 0.001f);
    }

    [Fact]
    public void A_sprite_that_nobody_draws_for_minutes_gives_its_pixels_back()
    {
        var hidden = new SceneObject("hidden").Add<SpriteRenderer>();
        hidden.Sprite = Square("hidden", SKColors.Red);

        // So large that no other test's sprite shares its page and keeps it.
        hidden.Transform.LocalScale = new Vector2(600f);
        Scenes.Boot.Add(hidden.Object);
        Look(0, 0);
        hidden.Object.SetActive(false);

        Assert.Single(hidden.Sprite.Images);
        using var pixels = new SKBitmap(Width, Height);
        using var surface = new StripSurface(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
        for (var i = 0; i < 3 * 60 * 60 && hidden.Sprite.Images.Count > 0; i++)
        {
            EngineLoop.Draw(new DrawTarget(surface, pixels.Info.Rect));
            surface.Flush();
        }

        Assert.Empty(hidden.Sprite.Images);
        Check("#FFFFFF", 0, 0);
    }

    [Fact]
    public unsafe void A_camera_draws_into_its_target()
    {
        var camera = Camera.Main!;
        camera.Target = new RenderTexture(288, 592);
        camera.Render();

        Assert.Equal((288, 592), (camera.Target.Width, camera.Target.Height));
        var image = camera.Target.Image!;
        using var pixels = new SKPixmap(image.Info, (nint)image.Pixels);
        Assert.Equal(SKColors.White, pixels.GetPixelColor(pixels.Width / 2, pixels.Height / 2));
        Assert.Equal(0, pixels.GetPixelColor(2, 2).Alpha);
    }

    /// <summary>Compares the colours at places counted from the middle, y up.</summary>
    private void Check(string expected, params ReadOnlySpan<int> places)
    {
        var colors = Look(places);
        foreach (var (color, wanted) in colors.Zip(expected.Split(' ').Select(SKColor.Parse)))
        {
            var difference = Math.Abs(color.Red - wanted.Red) + Math.Abs(color.Green - wanted.Green) + Math.Abs(color.Blue - wanted.Blue);
            Assert.True(difference < 12, $"Expected {expected} but got {string.Join(' ', colors)}");
        }
    }

    private List<SKColor> Look(params ReadOnlySpan<int> places)
    {
        using var pixels = Draw(Width, Height);
        var colors = new List<SKColor>();
        for (var i = 0; i < places.Length; i += 2) colors.Add(pixels.GetPixel(Width / 2 + places[i], Height / 2 - places[i + 1]));
        return colors;
    }

    private static SKBitmap Draw(int width, int height)
    {
        var pixels = new SKBitmap(width, height);
        using var surface = new StripSurface(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
        EngineLoop.Draw(new DrawTarget(surface, pixels.Info.Rect));
        surface.Flush();
        return pixels;
    }

    private static Sprite Square(string name, SKColor color)
    {
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(new SKRect(0, 0, 100, 100)).Clear(color);
        return Make(name, new SpriteArt([recorder.EndRecording()], new SKRect(0, 0, 100, 100), new SKPoint(50, 50)));
    }

    private static Sprite Framed()
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, 10, 10));
        canvas.Clear(SKColors.Red);
        using var inside = new SKPaint { Color = SKColors.White };
        canvas.DrawRect(2, 2, 6, 6, inside);
        return Make("frame", new SpriteArt([recorder.EndRecording()], new SKRect(0, 0, 10, 10), new SKPoint(5, 5), new SpriteBorder(2, 2, 2, 2)));
    }

    private static Sprite Make(string name, SpriteArt art) => new(name, new Lazy<SpriteArt>(() => art));
}
