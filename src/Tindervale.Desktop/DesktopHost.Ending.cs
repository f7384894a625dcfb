using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tindervale.Desktop;

/// <summary>
/// The system may end the program from outside: by a signal, as when its terminal is closed, or when the user logs off from
/// Windows. Either way the game quits in order, with everything saved.
/// </summary>
internal sealed partial class DesktopHost
{
    private static DesktopHost? s_watching;

    private PosixSignalRegistration[] _signals = [];
    private nint _hook;

    private void WatchEnding()
    {
        _signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, End))];
        if (!OperatingSystem.IsWindows()) return;
        const int beforeWindowProcedures = 4;
        s_watching = this;
        unsafe
        {
            _hook = SetWindowsHookEx(beforeWindowProcedures, &SeeMessage, 0, GetCurrentThreadId());
        }
    }

    private void StopWatchingEnding()
    {
        foreach (var signal in _signals) signal.Dispose();
        if (_hook != 0) UnhookWindowsHookEx(_hook);
        s_watching = null;
    }

    private void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        _isEnding = true;
    }

    /// <summary>Quits within the message that ends the session: Windows may kill the program as soon as it is answered.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static unsafe nint SeeMessage(int code, nint wParam, SentMessage* message)
    {
        const uint endSession = 0x16;
        if (code >= 0 && message->Kind == endSession && message->WParam != 0) s_watching?.Quit();
        return CallNextHookEx(0, code, wParam, message);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowsHookExW")]
    private static unsafe partial nint SetWindowsHookEx(
        int kind, delegate* unmanaged[Stdcall]<int, nint, SentMessage*, nint> hook, nint module, uint thread);

    [LibraryImport("user32")]
    private static unsafe partial nint CallNextHookEx(nint hook, int code, nint wParam, SentMessage* message);

    [LibraryImport("user32")]
    private static partial int UnhookWindowsHookEx(nint hook);

    [LibraryImport("kernel32")]
    private static partial uint GetCurrentThreadId();

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct SentMessage
    {
        public readonly nint LParam;
        public readonly nint WParam;
        public readonly uint Kind;
        public readonly nint Window;
    }
}
