using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>
/// Under X11 a refused request ends a program that does not handle it. With a broken graphics driver that happens as soon as we ask for
/// a card.
/// </summary>
internal static unsafe partial class XErrors
{
    /// <summary>Lets the program go on. What needed the request fails later, where we are prepared for it.</summary>
    public static void Survive()
    {
        if (SDL_GetCurrentVideoDriver() == "x11") XSetErrorHandler(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(nint display, nint error) => 0;

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
}
