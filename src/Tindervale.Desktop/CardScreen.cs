using System.Numerics;
using SDL;
using SkiaSharp;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing.Surfaces;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>Draws on the graphics card, through whatever interface the system likes best.</summary>
internal sealed unsafe class CardScreen : IScreen, ICard
{
    private static readonly ushort[] s_triangles = NumberTriangles();

    private readonly SDL_Window* _window;
    private readonly CardSurface _surface;

    private SDL_Renderer* _renderer;
    private SKRectI _clip;
    private bool _hasFailed;

    private CardScreen(SDL_Window* window, SDL_Renderer* renderer)
    {
        _window = window;
        _renderer = renderer;
        _surface = new CardSurface(this);
        SDL_SetRenderVSync(renderer, 1);
        const SDL_TextureAddressMode clamp = SDL_TextureAddressMode.SDL_TEXTURE_ADDRESS_CLAMP;
        SDL_SetRenderTextureAddressMode(renderer, clamp, clamp);
        Resize();
    }

    /// <summary>What a window needs for this.</summary>
    public static SDL_WindowFlags WindowFlags => OperatingSystem.IsLinux() ? SDL_WindowFlags.SDL_WINDOW_OPENGL : 0;

    public int Width { get; private set; }

    public int Height { get; private set; }

    public bool KeepsPixels => false;

    public DrawSurface Surface => _surface;

    /// <summary>
    /// Returns null if there is no graphics card, or none that can be used. The environment variable SDL_RENDER_DRIVER can
    /// name an interface, which is then used in any case.
    /// </summary>
    public static CardScreen? TryOpen(SDL_Window* window)
    {
        if (SoftwareCards.IsBehind(window)) return null;
        var renderer = SDL_CreateRenderer(window, (byte*)null);
        if (renderer == null) return null;
        if (!SoftwareCards.IsBehind(renderer)) return new CardScreen(window, renderer);
        SDL_DestroyRenderer(renderer);
        return null;
    }

    public void Resize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        (Width, Height) = (width, height);
    }

    public bool Show(SKRectI part)
    {
        _surface.Flush();
        if (!_hasFailed) Check(SDL_RenderPresent(_renderer));
        if (_hasFailed) return false;

        // Spares the card from keeping the old picture.
        SDL_RenderClear(_renderer);
        return true;
    }

    public void Dispose()
    {
        SDL_DestroyRenderer(_renderer);
        _renderer = null;
    }

    ICardTexture ICard.CreateTexture(int width, int height) => new CardTexture(this, width, height);

    void ICard.Draw(ICardTexture texture, bool isSmooth, SKRectI clip, ReadOnlySpan<Corner> corners)
    {
        if (_hasFailed) return;
        if (clip != _clip)
        {
            _clip = clip;
            var area = Area(clip);
            Check(SDL_SetRenderClipRect(_renderer, &area));
        }

        var pixels = ((CardTexture)texture).Pixels;
        SDL_SetTextureScaleMode(pixels, isSmooth ? SDL_ScaleMode.SDL_SCALEMODE_LINEAR : SDL_ScaleMode.SDL_SCALEMODE_NEAREST);
        fixed (Corner* first = corners)
        fixed (ushort* triangles = s_triangles)
        {
            var (to, color, from) = ((nint)first, (nint)first + sizeof(Vector2), (nint)first + sizeof(Vector2) + sizeof(Vector4));
            Check(SDL_RenderGeometryRaw(
                _renderer, pixels, (float*)to, sizeof(Corner), (SDL_FColor*)color, sizeof(Corner), (float*)from, sizeof(Corner),
                corners.Length, (nint)triangles, corners.Length / 4 * 6, sizeof(ushort)));
        }
    }

    private static ushort[] NumberTriangles()
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        var numbers = new ushort[CardSurface.Most * corners.Length];
        for (var i = 0; i < numbers.Length; i++) numbers[i] = (ushort)(i / corners.Length * 4 + corners[i % corners.Length]);
        return numbers;
    }

    private static SDL_Rect Area(SKRectI area) => new() { x = area.Left, y = area.Top, w = area.Width, h = area.Height };

    /// <summary>After its first failure nothing more is asked of the card.</summary>
    private void Check(bool isDone)
    {
        if (isDone || _hasFailed) return;
        _hasFailed = true;
        Log.Warning($"The graphics card fails: {SDL_GetError()}");
    }

    private sealed class CardTexture : ICardTexture
    {
        private readonly CardScreen _screen;

        public CardTexture(CardScreen screen, int width, int height)
        {
            _screen = screen;
            if (screen._hasFailed) return;
            var format = SKImageInfo.PlatformColorType == SKColorType.Rgba8888
                ? SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888
                : SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888;
            Pixels = SDL_CreateTexture(screen._renderer, format, SDL_TextureAccess.SDL_TEXTUREACCESS_STATIC, width, height);
            screen.Check(Pixels != null && SDL_SetTextureBlendMode(Pixels, SDL_BlendMode.SDL_BLENDMODE_BLEND_PREMULTIPLIED));
        }

        public SDL_Texture* Pixels { get; }

        public void Update(SKRectI part, nint pixels, int rowBytes)
        {
            if (_screen._hasFailed) return;
            var area = Area(part);
            _screen.Check(SDL_UpdateTexture(Pixels, &area, pixels, rowBytes));
        }

        public void Dispose()
        {
            // A closed screen has taken its textures along.
            if (_screen._renderer != null) SDL_DestroyTexture(Pixels);
        }
    }
}
