using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>
/// Some systems block the program while the player drags the window's edge, and call only event watchers. The game is paused
/// then, but its picture follows the window.
/// </summary>
internal sealed unsafe partial class DesktopHost
{
    private GCHandle _self;

    private void WatchResizing()
    {
        _self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(_self));
    }

    private void StopWatching()
    {
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(_self));
        _self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint state, SDL_Event* e)
    {
        const int whileDragging = 1;
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == whileDragging)
        {
            var host = (DesktopHost)GCHandle.FromIntPtr(state).Target!;
            if (!host._window.HasNewSize) return true;
            host._window.Resize();
            host.DrawAgain();
        }

        return true;
    }
}
