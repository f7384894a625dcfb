using SDL;
using Xunit;
using static SDL.SDL3;

namespace Tindervale.Desktop.Tests;

public sealed unsafe class RasterScreenTests
{
    [Theory]
    [InlineData(SDL_PixelFormat.SDL_PIXELFORMAT_RGB565)]
    [InlineData(SDL_PixelFormat.SDL_PIXELFORMAT_XRGB2101010)]
    public void Screens_of_other_depths_show_the_same_colours(SDL_PixelFormat format)
    {
        var window = SDL_CreateSurface(1, 1, format);
        var draft = RasterScreen.CreateDraft(window);
        SDL_WriteSurfacePixel(draft, 0, 0, 240, 120, 0, 255);

        SDL_BlitSurface(draft, null, window, null);

        byte red, green, blue, alpha;
        SDL_ReadSurfacePixel(window, 0, 0, &red, &green, &blue, &alpha);
        SDL_DestroySurface(draft);
        SDL_DestroySurface(window);

        // Sixteen bits have no room for the lowest three of each colour.
        Assert.Equal((240, 120, 0), (red & ~7, green & ~7, blue & ~7));
    }
}
