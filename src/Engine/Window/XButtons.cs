using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine;

/// <summary>
/// X tells of each button twice: as one of this mouse, and as one of the pointer that all mice move. A window manager may hold the second
/// telling back until a short click is over, and it would count as another click. So whichever mouse tells by itself is heard only so.
/// </summary>
static unsafe class XButtons
{
    const int Generic = 35, Press = 4, Release = 5;

    static readonly HashSet<int> s_telling = [];

    public static void HearOnce() => SDL_SetX11EventHook(&IsNews, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool IsNews(nint context, nint told)
    {
        var e = (XEvent*)told;
        if (e->Head.Kind != Generic || e->Head.What is not (Press or Release) || e->Data == 0) return true;
        var button = (XButton*)e->Data;
        if (button->Device != button->Source) return !s_telling.Contains(button->Source);
        s_telling.Add(button->Source);
        return true;
    }

    /// <summary>As the library lays them out.</summary>
    readonly record struct XHead(int Kind, nuint Serial, int Sent, nint Display, int Extension, int What);
    readonly record struct XEvent(XHead Head, uint Cookie, nint Data);
    readonly record struct XButton(XHead Head, nuint Time, int Device, int Source);
}
