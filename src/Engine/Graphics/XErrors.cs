using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Qingshi.Engine.Graphics;

/// <summary>
/// Without a handler the X library ends the program at the first error, even when a message merely reaches a window that
/// has just been closed.
/// </summary>
static unsafe partial class XErrors
{
    public static void Survive()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { XSetErrorHandler(&Pass); }
        catch (DllNotFoundException) { } // then there is no X here
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Pass(nint display, XError* error)
    {
        Log.Warning($"X error {error->Code} after request {error->Request}.{error->Part}");
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, XError*, int> handler);

    /// <summary>As the library lays it out.</summary>
    readonly record struct XError(int Kind, nint Display, nuint Resource, nuint Serial, byte Code, byte Request, byte Part);
}
