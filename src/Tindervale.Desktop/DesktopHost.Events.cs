using System.Numerics;
using SDL;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Platform;
using static SDL.SDL3;

namespace Tindervale.Desktop;

internal sealed partial class DesktopHost
{
    protected override unsafe void ReadEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e)) Handle(e);

        // Not while the player still drags the window's edge.
        if (_isResized && SDL_GetGlobalMouseState(null, null) == 0)
        {
            _isResized = false;
            _window.KeepOnScreen();
        }

        if (_options.Seconds is { } seconds && RealClock.Seconds >= seconds) _isEnding = true;
        if (!_isEnding || HasQuit) return;
        if (_options.Picture is { } file) MemoryScreen.SavePicture(file);
        RequestQuit();
    }

    private void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                _isEnding = true;
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                _window.Resize();
                _isResized = true;
                break;

            case SDL_EventType.SDL_EVENT_RENDER_DEVICE_RESET:
            case SDL_EventType.SDL_EVENT_RENDER_DEVICE_LOST:
                _window.RenewScreen();
                if (IsInBackground) DrawAgain();
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                _window.Uncover();
                if (IsInBackground) DrawAgain();
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                SetForeground(false);
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                SetForeground(true);
                break;

            // A finger arrives as a mouse too, so that there is always one pointer.
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                InputFeed.Post(new InputEvent(InputKind.PointerMove, _window.ToPicture(e.motion.x, e.motion.y)));
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                InputFeed.Post(new InputEvent(InputKind.PointerDown, _window.ToPicture(e.button.x, e.button.y)));
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                InputFeed.Post(new InputEvent(InputKind.PointerUp, _window.ToPicture(e.button.x, e.button.y)));
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                InputFeed.Post(new InputEvent(InputKind.Wheel, new Vector2(e.wheel.x, e.wheel.y)));
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullScreenKey(e.key):
                _window.ToggleFullScreen();
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN:
            case SDL_EventType.SDL_EVENT_KEY_UP:
                if (KeyOf(e.key.key) is var key and not Key.None)
                    InputFeed.Post(new InputEvent(e.key.down ? InputKind.KeyDown : InputKind.KeyUp, Key: key));
                break;

            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                InputFeed.Post(new InputEvent(InputKind.Text, Text: e.text.GetText()));
                break;
        }
    }

    private static bool IsFullScreenKey(in SDL_KeyboardEvent key) => !key.repeat
        && (key.key == SDL_Keycode.SDLK_F11 || (key.key == SDL_Keycode.SDLK_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0));

    private static Key KeyOf(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_INSERT => Key.Insert,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_LCTRL or SDL_Keycode.SDLK_RCTRL or SDL_Keycode.SDLK_LGUI or SDL_Keycode.SDLK_RGUI => Key.Control,
        SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT => Key.Shift,
        SDL_Keycode.SDLK_LALT or SDL_Keycode.SDLK_RALT => Key.Alt,
        SDL_Keycode.SDLK_A => Key.A,
        SDL_Keycode.SDLK_C => Key.C,
        SDL_Keycode.SDLK_V => Key.V,
        SDL_Keycode.SDLK_X => Key.X,
        SDL_Keycode.SDLK_Y => Key.Y,
        SDL_Keycode.SDLK_Z => Key.Z,
        _ => Key.None,
    };
}
