using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Qingshi.Engine.Nodes;
using SDL;
using static SDL.SDL3;

namespace Qingshi.Engine;

/// <summary>
/// X tells of each press twice: as one of this mouse, and as one of the pointer that all mice move. A window manager may hold the second
/// telling back until a short click is over, and it would count as another click.
/// </summary>
static unsafe class XButtons
{
    const int Generic = 35, Press = 4, Release = 5;

    /// <summary>When the mouse itself told of a press and of a release last.</summary>
    static nuint s_pressed, s_released;

    static XButtons() => NodeTree.Emptied += static () => (s_pressed, s_released) = (0, 0);

    public static void HearOnce() => SDL_SetX11EventHook(&IsNews, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool IsNews(nint context, nint told)
    {
        var e = (XEvent*)told;
        if (e->Head.Kind != Generic || e->Head.What is not (Press or Release)) return true;
        var button = (XButton*)e->Data;
        if (button == null) return true;
        ref nuint last = ref e->Head.What == Press ? ref s_pressed : ref s_released;
        if (button->Device != button->Source) return button->Time > last;
        last = button->Time;
        return true;
    }

    /// <summary>As the library lays them out.</summary>
    readonly record struct XHead(int Kind, nuint Serial, int Sent, nint Display, int Extension, int What);
    readonly record struct XEvent(XHead Head, uint Cookie, nint Data);
    readonly record struct XButton(XHead Head, nuint Time, int Device, int Source);
}
