using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>
/// Under X11 a request that is refused ends the program, unless it says otherwise. With a broken graphics driver that happens as soon as
/// we ask for a card.
/// </summary>
internal static unsafe partial class XErrors
{
    /// <summary>Has the program go on. What needed the request fails later, where we are prepared for it.</summary>
    public static void Survive()
    {
        if (SDL_GetCurrentVideoDriver() == "x11") XSetErrorHandler(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(nint display, nint error) => 0;

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
}
