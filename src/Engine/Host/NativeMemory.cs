using System.Runtime.InteropServices;

namespace Qingshi.Engine;

/// <summary>How Linux's C library keeps memory. Without a graphics card, all that a card would hold lies there.</summary>
public static partial class NativeMemory
{
    const int TrimThreshold = -1, MmapThreshold = -3, ArenaMax = -8;

    /// <summary>Milliseconds in which the collector and the finalizers have done their work.</summary>
    const int CollectionTime = 400;

    static Task s_collecting = Task.CompletedTask;

    /// <summary>
    /// Large pictures go back to the system as soon as they are freed; by itself the library would keep ever larger ones.
    /// What a frame takes and frees stays for the next: asking the system for it each time halves the frame rate of a 3D scene.
    /// </summary>
    internal static void Tune() => Call(static () =>
    {
        _ = SetOption(MmapThreshold, 1 << 20);
        _ = SetOption(TrimThreshold, 32 << 20);
        _ = SetOption(ArenaMax, 2);
    });

    /// <summary>Gives back all that is free, also between blocks that are still in use.</summary>
    internal static void Release() => Call(static () => _ = Trim(0));

    /// <summary>Beside the frames, frees the pictures that nobody has any more and gives their room back.</summary>
    public static void Collect()
    {
        if (s_collecting.IsCompleted) s_collecting = Task.Run(CollectAndTrim);
    }

    static async Task CollectAndTrim()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        Release();
        await Task.Delay(CollectionTime);
        Release();
    }

    static void Call(Action library)
    {
        if (!OperatingSystem.IsLinux()) return;
        try { library(); }
        catch (EntryPointNotFoundException) { } // another C library
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}
