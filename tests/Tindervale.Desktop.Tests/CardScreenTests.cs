using SDL;
using SkiaSharp;
using Tindervale.Client.Bootstrap;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Drawing.Surfaces;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Xunit;
using static SDL.SDL3;

namespace Tindervale.Desktop.Tests;

/// <summary>Draws through the system's real interface to graphics cards. A software driver stands in for the card.</summary>
[Collection("SDL")]
public sealed unsafe class CardScreenTests : IDisposable
{
    private const int Width = 540;
    private const int Height = 1110;

    private static readonly SKRectI s_whole = SKRectI.Create(Width, Height);

    public CardScreenTests()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux can open windows that nobody sees, and draw on them as on a card.");
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl"u8);
        Assert.True(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), SDL_GetError());
    }

    public void Dispose() => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);

    [Theory]
    [InlineData("a battle", "{}")]
    [InlineData("the camp", """{ "Progress": { "CurrentLevelIndex": 11, "TutorialStep": 99 } }""")]
    public void Players_with_and_without_a_card_see_the_same(string what, string save)
    {
        SkipWithoutDriver();
        using var game = new HeadlessHost(new TindervaleGame(), ("save.json", save));
        game.RunUntil(static () => Scenes.Active != Scenes.Boot, 10);
        game.Step(100);

        var window = SDL_CreateWindow("card"u8, Width, Height, CardScreen.WindowFlags);
        using var card = CardScreen.TryOpen(window);
        Assert.NotNull(card);
        using var expected = new SKBitmap(Width, Height);
        using var strips = new StripSurface(expected.Info, expected.GetPixels(), expected.RowBytes);

        // The first pictures are made of what is at hand, until sprites in their right sizes are ready.
        for (var i = 0; i < 30; i++)
        {
            EngineLoop.Draw(new DrawTarget(strips, s_whole));
            strips.Flush();
            Thread.Sleep(10);
        }

        EngineLoop.Draw(new DrawTarget(card.Surface, s_whole));
        using var actual = Read(card, window);
        SDL_DestroyWindow(window);

        var unlike = expected.Pixels.Zip(actual.Pixels).Count(static p => Distance(p.First, p.Second) > 24);
        Assert.True(unlike < Width * Height / 10_000, $"{unlike} pixels of {what} differ.");
        Assert.True(actual.Pixels.Distinct().Count() > 1000);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(150, true)]
    public void A_card_that_is_lost_in_mid_picture_costs_none(int picturesBefore, bool getsAnotherChance)
    {
        SkipWithoutDriver();
        using var window = new GameWindow();
        for (var i = 0; i < picturesBefore; i++)
        {
            window.Begin().Surface.Clear(s_whole, Color.White);
            Assert.True(window.End());
        }

        var target = window.Begin();
        target.Surface.Clear(s_whole, Color.White);
        using var windows = SDL_GetWindows()!;
        SDL_DestroyRenderer(SDL_GetRenderer(windows[0]));
        target.Surface.Clear(s_whole, Color.Black);
        Assert.False(window.End());

        target = window.Begin();
        target.Surface.Clear(s_whole, Color.White);
        Assert.True(window.End());
        Assert.Equal(getsAnotherChance, target.Surface is CardSurface);
    }

    [Fact]
    public void A_window_without_a_card_can_still_be_drawn_after_a_change_of_size_that_was_taken_back()
    {
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software"u8);
        using var window = new GameWindow();
        using var windows = SDL_GetWindows()!;
        int width, height;
        SDL_GetWindowSize(windows[0], &width, &height);
        SDL_SetWindowSize(windows[0], width / 2, height / 2);
        SDL_SetWindowSize(windows[0], width, height);

        window.Resize();

        Assert.True(SDL_UpdateWindowSurface(windows[0]), SDL_GetError());
    }

    private static void SkipWithoutDriver() =>
        Assert.SkipUnless(SDL_GL_LoadLibrary((byte*)null), $"This needs an OpenGL driver. {SDL_GetError()}");

    private static SKBitmap Read(CardScreen card, SDL_Window* window)
    {
        ((CardSurface)card.Surface).Flush();
        var seen = SDL_RenderReadPixels(SDL_GetRenderer(window), null);
        var pixels = SDL_ConvertSurface(seen, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888);
        var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Bgra8888));
        new Span<byte>((void*)pixels->pixels, picture.ByteCount).CopyTo(picture.GetPixelSpan());
        SDL_DestroySurface(pixels);
        SDL_DestroySurface(seen);
        return picture;
    }

    private static int Distance(SKColor a, SKColor b) =>
        Math.Max(Math.Abs(a.Red - b.Red), Math.Max(Math.Abs(a.Green - b.Green), Math.Abs(a.Blue - b.Blue)));
}
