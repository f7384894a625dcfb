using System.Reflection;
using Tindervale.Engine.Platform;
using static SDL.SDL3;

namespace Tindervale.Desktop;

internal sealed class SystemDevice(Action quit) : IDevice
{
    public string Version { get; } = Assembly.GetExecutingAssembly().GetName().Version?.ToString(3) ?? "";

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>A computer's screen stays on while a game's window is in front.</summary>
    public bool KeepAwake { get; set; }

    public int TargetFrameRate { get; set; } = 60;

    public void Quit() => quit();

    public bool OpenUrl(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var target) && target.Scheme == Uri.UriSchemeHttps && SDL_OpenURL(target.AbsoluteUri);
}
