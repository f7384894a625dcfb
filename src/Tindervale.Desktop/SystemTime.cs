using SDL;
using Tindervale.Engine.Platform;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>Always reports automatic time as on: desktop systems set their clocks themselves and offer no way to check.</summary>
internal sealed unsafe class SystemTime : IAutomaticTime
{
    private const int OpenSettingsButton = 1;
    private const int ExitButton = 2;

    public bool IsOn => true;

    public void ShowDialog(TimeDialogTexts texts, Action openSettings, Action exit)
    {
        // Closed in any other way than by its buttons, the dialog comes again.
        int pressed;
        do
        {
            pressed = Ask(texts);
        }
        while (pressed is not (OpenSettingsButton or ExitButton));
        (pressed == ExitButton ? exit : openSettings)();
    }

    public void DismissDialog()
    {
    }

    public void OpenSettings()
    {
    }

    /// <summary>Returns the button pressed. A dialog that cannot be shown counts as a press on the exit button.</summary>
    private static int Ask(TimeDialogTexts texts)
    {
        using var title = new NativeText(texts.Title);
        using var message = new NativeText(texts.Message);
        using var settings = new NativeText(texts.OpenSettings);
        using var leave = new NativeText(texts.Exit);
        var buttons = stackalloc SDL_MessageBoxButtonData[2];
        buttons[0] = new SDL_MessageBoxButtonData { buttonID = OpenSettingsButton, text = settings.Pointer };
        buttons[1] = new SDL_MessageBoxButtonData { buttonID = ExitButton, text = leave.Pointer };
        var box = new SDL_MessageBoxData { title = title.Pointer, message = message.Pointer, numbuttons = 2, buttons = buttons };
        int pressed;
        return SDL_ShowMessageBox(&box, &pressed) ? pressed : ExitButton;
    }

    private readonly struct NativeText(string text) : IDisposable
    {
        public byte* Pointer { get; } = (byte*)System.Runtime.InteropServices.Marshal.StringToCoTaskMemUTF8(text);

        public void Dispose() => System.Runtime.InteropServices.Marshal.FreeCoTaskMem((nint)Pointer);
    }
}
