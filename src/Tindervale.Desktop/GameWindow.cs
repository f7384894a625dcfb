using System.Numerics;
using SDL;
using SkiaSharp;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Drawing.Surfaces;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>
/// The window and the place of the picture in it: as large as it fits. Where the window has another shape, quiet colours fill it up.
/// </summary>
internal sealed unsafe class GameWindow : IDisposable
{
    public const string Title = "Tindervale";

    private const int Width = 540;
    private const int Height = 1110;
    private const float Ratio = Engine.Drawing.Screen.Width / Engine.Drawing.Screen.Height;

    /// <summary>What a graphics card must have shown to get another chance.</summary>
    private const int PicturesToTrust = 120;

    private readonly Surroundings _surroundings = new();

    private SDL_Window* _window;
    private IScreen _screen;
    private SKRectI _picture;

    /// <summary>What of the window the next picture covers: often not its surroundings.</summary>
    private SKRectI _drawn;
    private bool _isBare = true;

    /// <summary>Pictures shown since the screen was opened.</summary>
    private int _shown;

    public GameWindow()
    {
        // Without this a plain window is drawn through a slow copy on the graphics card.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        var (width, height) = FirstSize();
        _window = Create(width, height, CardScreen.WindowFlags);
        _screen = (_window == null ? null : CardScreen.TryOpen(_window)) ?? (IScreen)OpenWithoutCard(width, height);
        PlacePicture();
        SDL_ShowWindow(_window);
    }

    /// <summary>Shows a fatal error in a message box, with or without a window.</summary>
    public static void ShowError(string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, text, null);

    /// <summary>
    /// Brings the lower edge back onto the screen, and the upper one if the window is too tall. One that is dragged wide grows in
    /// height too, and a greatest size would also hold for the full screen.
    /// </summary>
    public void KeepOnScreen()
    {
        const float shareWithoutFrame = 0.96f;
        SDL_Rect room;
        var isFilling = (SDL_GetWindowFlags(_window) & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED)) != 0;
        if (isFilling || !SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(_window), &room)) return;
        int x, y, width, height;
        SDL_GetWindowPosition(_window, &x, &y);
        SDL_GetWindowSize(_window, &width, &height);
        if (height <= room.h && y + height <= room.y + room.h) return;
        var fitting = Math.Min(height, (int)(room.h * shareWithoutFrame));
        if (fitting < height) SDL_SetWindowSize(_window, (int)MathF.Round(fitting * Ratio), fitting);
        SDL_SetWindowPosition(_window, x, room.y + room.h - fitting);
    }

    /// <summary>Whether the window has another size than its picture.</summary>
    public bool HasNewSize => SizeInPixels() != new SKSizeI(_screen.Width, _screen.Height);

    /// <summary>Follows a change of the window's size. Even one that was taken back at once has cost the window its pixels.</summary>
    public void Resize()
    {
        if (SizeInPixels() is { Width: 0 } or { Height: 0 }) return;
        _screen.Resize();
        PlacePicture();
    }

    /// <summary>Something lay over the window, whose pixels may be gone.</summary>
    public void Uncover() => _isBare = true;

    public void ShowIcon()
    {
        using var icon = new AppIcon();
        SDL_SetWindowIcon(_window, icon.Surface);
    }

    public DrawTarget Begin()
    {
        var whole = SKRectI.Create(_screen.Width, _screen.Height);
        _drawn = _picture;
        if (_picture != whole && (_surroundings.Follow() | _isBare | !_screen.KeepsPixels))
        {
            _surroundings.Draw(_screen.Surface, whole, _picture);
            _drawn = whole;
        }

        _isBare = false;
        return new DrawTarget(_screen.Surface, _picture);
    }

    /// <summary>Shows the picture. Returns false if the graphics card has lost it: then it has to be drawn once more.</summary>
    public bool End()
    {
        if (_screen.Show(_drawn))
        {
            _shown++;
            return true;
        }

        RenewScreen();
        return false;
    }

    /// <summary>
    /// Starts again after the graphics card has failed, was reset or taken away, which nothing on it survives. One that does not
    /// last for some seconds is given up.
    /// </summary>
    public void RenewScreen()
    {
        _screen.Dispose();
        _screen = (_shown >= PicturesToTrust ? CardScreen.TryOpen(_window) : null) ?? (IScreen)ReplaceWindow();
        _shown = 0;
        PlacePicture();

        // Told so by a failure, we need not hear of it again.
        SDL_FlushEvents((uint)SDL_EventType.SDL_EVENT_RENDER_DEVICE_RESET, (uint)SDL_EventType.SDL_EVENT_RENDER_DEVICE_LOST);
    }

    /// <summary>Turns a place in the window into reference units of the picture.</summary>
    public Vector2 ToPicture(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(_window);
        return new Vector2(
            (x * density - _picture.Left) / _picture.Width * Engine.Drawing.Screen.Width,
            (_picture.Bottom - y * density) / _picture.Height * Engine.Drawing.Screen.Height);
    }

    /// <summary>Starts or stops text input, during which the system may compose letters and show a keyboard.</summary>
    public void TakeText(bool isWanted)
    {
        if (SDL_TextInputActive(_window) == isWanted) return;
        if (isWanted) SDL_StartTextInput(_window);
        else SDL_StopTextInput(_window);
    }

    public void ToggleFullScreen() =>
        SDL_SetWindowFullscreen(_window, (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    public void Dispose()
    {
        _screen.Dispose();
        SDL_DestroyWindow(_window);
    }

    private static SDL_Window* Create(int width, int height, SDL_WindowFlags flags)
    {
        var window = SDL_CreateWindow(Title, width, height,
            flags | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        SDL_SetWindowAspectRatio(window, Ratio, Ratio);
        SDL_SetWindowMinimumSize(window, Width / 3, Height / 3);
        return window;
    }

    /// <summary>Puts a plain window into the place of ours: what a graphics card has drawn into may show nothing else any more.</summary>
    private RasterScreen OpenWithoutCard(int width, int height, SDL_WindowFlags flags = 0)
    {
        if (_window != null) SDL_DestroyWindow(_window);
        _window = Create(width, height, flags);
        if (_window == null) throw new InvalidOperationException($"No window can be opened: {SDL_GetError()}");
        return new RasterScreen(_window);
    }

    private RasterScreen ReplaceWindow()
    {
        const SDL_WindowFlags filling = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;
        var flags = SDL_GetWindowFlags(_window) & filling;
        var (width, height) = FirstSize();
        int x, y;
        SDL_GetWindowPosition(_window, &x, &y);
        if (flags == 0) SDL_GetWindowSize(_window, &width, &height);
        var screen = OpenWithoutCard(width, height, flags);
        if (flags == 0) SDL_SetWindowPosition(_window, x, y);
        ShowIcon();
        SDL_ShowWindow(_window);
        return screen;
    }

    /// <summary>The usual size, larger on dense screens and smaller where it would not fit.</summary>
    private static (int Width, int Height) FirstSize()
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room)) return (Width, Height);

        // Where the system scales windows itself, the scale is 1 here.
        var scale = MathF.Max(SDL_GetDisplayContentScale(display), 1f);
        var height = MathF.Min(Height * scale, room.h * 0.92f);
        return ((int)MathF.Round(height * Ratio), (int)MathF.Round(height));
    }

    private SKSizeI SizeInPixels()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        return new SKSizeI(width, height);
    }

    private void PlacePicture()
    {
        _isBare = true;
        var scale = MathF.Min(_screen.Width / Engine.Drawing.Screen.Width, _screen.Height / Engine.Drawing.Screen.Height);
        var width = Math.Max((int)MathF.Round(Engine.Drawing.Screen.Width * scale), 1);
        var height = Math.Max((int)MathF.Round(Engine.Drawing.Screen.Height * scale), 1);
        _picture = SKRectI.Create((_screen.Width - width) / 2, (_screen.Height - height) / 2, width, height);
    }
}
