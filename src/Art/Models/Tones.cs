/*
 * Keeps one shared colour for each material, so that models which read it look alike.
 */
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>The colours of materials.</summary>
static class Tones
{
    public static readonly SKColor
        Steel = Rgb(0xcfd6da),
        Wood = Rgb(0x5a2f22),
        Leather = Rgb(0x7a2a22),
        Skin = Rgb(0xecc098),
        Hair = Rgb(0x2a211f);
}
