using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>Knows drivers that only pretend to be a graphics card: they are slower than drawing without them.</summary>
internal static unsafe class SoftwareCards
{
    private const uint GlRenderer = 0x1F01;

    /// <summary>Whoever names an interface gets it.</summary>
    private static bool IsNamed => SDL_GetHint(SDL_HINT_RENDER_DRIVER) is not null;

    /// <summary>Asks before anything is opened in vain, which would take longer and stay in memory.</summary>
    public static bool IsBehind(SDL_Window* window)
    {
        if (IsNamed || (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_OPENGL) == 0) return false;
        var context = SDL_GL_CreateContext(window);
        if (context == null) return true;
        var isSoftware = IsSoftwareGl();
        SDL_GL_DestroyContext(context);
        return isSoftware;
    }

    public static bool IsBehind(SDL_Renderer* renderer) => SDL_GetRendererName(renderer) switch
    {
        "software" => true,
        _ when IsNamed => false,
        "opengl" or "opengles2" => IsSoftwareGl(),
        "direct3d11" => IsSoftwareDirect3D(
            SDL_GetPointerProperty(SDL_GetRendererProperties(renderer), SDL_PROP_RENDERER_D3D11_DEVICE_POINTER, 0)),
        _ => false,
    };

    private static bool IsSoftwareGl()
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        var name = getString == null ? null : Marshal.PtrToStringUTF8((nint)getString(GlRenderer));
        return name is null
            || name.StartsWith("llvmpipe", StringComparison.Ordinal)
            || name.StartsWith("softpipe", StringComparison.Ordinal)
            || name.Contains("SwiftShader", StringComparison.Ordinal)
            || name.StartsWith("GDI Generic", StringComparison.Ordinal);
    }

    /// <summary>Windows offers a card of its maker's own where there is no other.</summary>
    private static bool IsSoftwareDirect3D(nint device)
    {
        const int getAdapter = 7, getDescription = 8, release = 2;
        const int vendorAt = 256, descriptionSize = 304;
        const uint microsoft = 0x1414;
        var kind = new Guid("54ec77fa-1377-44e6-8c32-88fd5f44c84c");
        if (device == 0 || Marshal.QueryInterface(device, in kind, out var inner) < 0) return false;
        nint adapter;
        var description = stackalloc byte[descriptionSize];
        var isFound = ((delegate* unmanaged<nint, nint*, int>)Method(inner, getAdapter))(inner, &adapter) >= 0;
        if (isFound)
        {
            isFound = ((delegate* unmanaged<nint, byte*, int>)Method(adapter, getDescription))(adapter, description) >= 0;
            ((delegate* unmanaged<nint, uint>)Method(adapter, release))(adapter);
        }

        ((delegate* unmanaged<nint, uint>)Method(inner, release))(inner);
        return isFound && *(uint*)(description + vendorAt) == microsoft;

        static nint Method(nint self, int index) => (*(nint**)self)[index];
    }
}
