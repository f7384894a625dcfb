using System.Runtime.InteropServices;

namespace Tindervale.Desktop;

/// <summary>How the system's own allocator treats the game.</summary>
internal static partial class SystemMemory
{
    private const int LargeBlock = 1 << 20;

    /// <summary>
    /// Has freed pages of pixels go back to the system. On Linux, the first of them would otherwise teach the allocator to keep all
    /// that follow.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        const int largeBlocksFrom = -3;
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(largeBlocksFrom, LargeBlock);
        }
        catch (EntryPointNotFoundException)
        {
            // Another allocator, with ways of its own.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
