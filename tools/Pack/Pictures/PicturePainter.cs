using Qingshi.Pack.Bundles;
using Qingshi.Pack.Icons;
using Qingshi.Pack.Tables;

namespace Qingshi.Pack;

/// <summary>Draws the pictures that tables ask for by a kind of drawing and its words, such as "item 元寶·青白".</summary>
static class PicturePainter
{
    const int IconSize = 128;

    static readonly string Recipes = Stamp.OfSource(typeof(PicturePainter).Assembly, "tools/Pack/Icons", "tools/Pack/Pictures");

    public static BundleFile File(Picture picture)
    {
        string[] words = picture.Drawing.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string icon = words.Length > 1 && words[0] is "item" or "icon" ? words[1] : picture.Drawing;
        return new(picture.Name + ".png", Stamp.Of(picture.Drawing, Recipes), () => IconPainter.Png(icon, IconSize), IconPainter.Knows(icon) ? null : picture.Drawing);
    }
}
