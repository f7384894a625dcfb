using System.Runtime.InteropServices;
using SDL;
using Tindervale.Engine.Core;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>Shows notifications through SDL, with the game's icon.</summary>
internal sealed unsafe partial class SdlNotificationArea : INotificationArea
{
    private const string Library = "SDL3";

    public bool RequestPermission() => SDL_RequestNotificationPermission();

    public uint Show(string title, string text)
    {
        using var icon = new AppIcon();
        var handle = SDL_ShowNotification(title, text, icon.Surface, actions: 0, actionCount: 0);
        if (handle == 0) Log.Warning($"The reminder '{title}' could not be shown: {SDL_GetError()}");
        return handle;
    }

    public void Remove(uint handle) => SDL_RemoveNotification(handle);

    // The native library exports these, but the C# binding does not declare them yet.
    [LibraryImport(Library)]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool SDL_RequestNotificationPermission();

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial uint SDL_ShowNotification(string title, string message, SDL_Surface* image, nint actions, int actionCount);

    [LibraryImport(Library)]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool SDL_RemoveNotification(uint notification);
}
