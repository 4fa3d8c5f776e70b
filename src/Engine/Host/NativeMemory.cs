using System.Runtime.InteropServices;

namespace Qingshi.Engine;

/// <summary>How the C library keeps memory.</summary>
static partial class NativeMemory
{
    const int MmapThreshold = -3, ArenaMax = -8;

    /// <summary>
    /// Gives pictures back to the system as soon as they are freed. By itself, Linux's C library begins to keep ever larger
    /// blocks, and without a graphics card all textures are such blocks.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetOption(MmapThreshold, 1 << 20);
            SetOption(ArenaMax, 2);
        }
        catch (EntryPointNotFoundException) { } // another C library
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
