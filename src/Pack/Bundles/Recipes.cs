using Qingshi.Art.Maps;
using Qingshi.Art.Pictures;
using Qingshi.Art.Places;
using Qingshi.Art.Sounds;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Sound;
using SkiaSharp;

namespace Qingshi.Pack.Bundles;

/// <summary>
/// The sources from which each family of pictures is painted. A change in one of them paints that family anew, and no other.
/// </summary>
static class Recipes
{
    static readonly string[] Brushes = ["Engine/Drawing", "Art/Palette", "Art/Kingdoms", "Art/Styles/TextStyles"];

    static readonly string Places = From(
        "Art/Places", "Art/Backdrops", "Art/Models", "!Art/Models/Things", "!Art/Models/Scenery/Sites",
        "Engine/Rendering/Mesh", "Engine/Rendering/Space", "Engine/Rendering/View");

    /// <summary>What shows things in a running scene has no part in a portrait.</summary>
    static readonly string Portraits = From(
    [
        "Art/Pictures/People", "Art/Figures", "!Art/Figures/FigureModel", "!Art/Figures/Gallop",
        "Art/Models", "!Art/Models/Things", "!Art/Models/Scenery", "Engine/Rendering",
        .. "Billboard BillboardTurns Easels ModelStore Overlay SceneCamera SceneView Scenery SceneryModel Solid Stage".Split(' ')
            .Select(name => $"!Engine/Rendering/{name}"),
    ]);

    static readonly string Maps =
        Fingerprint.Of([From("Art/Maps", "Art/Pictures/Atlas", "Art/Pictures/Realms", "Art/Backdrops"), .. Charts.Sources]);

    static readonly string Icons = From("Art/Icons");

    static readonly string Sounds = Fingerprint.OfSource(typeof(SoundBook).Assembly, "Art/Sounds");

    static readonly string Music = Fingerprint.Of(Sounds, Fingerprint.OfSource(typeof(MusicClip).Assembly, "Engine/Sound/MusicClip"));

    static readonly string Others = From("Art/Pictures", "Art/Icons", "Art/Backdrops", "Art/Styles", "Engine/Styles");

    /// <summary>What is long is packed; what has to be heard at once lies ready.</summary>
    public static BundleFile File(SoundRecipe sound) => sound.IsLong
        ? new(sound.Name + ".music", Music, () => MusicClip.Pack(WaveClip.Read(sound.Name, sound.Make())))
        : new(sound.Name + ".wav", Sounds, sound.Make);

    /// <summary>The file of a drawing such as "icon 元寶·青白" or "head 11310".</summary>
    public static BundleFile File(string name, string drawing)
    {
        var (kind, words) = PicturePainter.Split(drawing);
        if (kind == "backdrop" && PlaceBook.Names.Contains(words))
            return new(name + ".jpg", Fingerprint.Of(drawing, Places), () => Jpeg(PlaceBook.Paint(words)));
        string stamp = Fingerprint.Of(drawing, People.LineOf(kind, words) ?? "", Of(kind));
        if (kind is "map" or "realms" or "backdrop" || words.EndsWith(" sky", StringComparison.Ordinal))
            return new(name + ".jpg", stamp, () => Jpeg(PicturePainter.Draw(drawing)));
        if (kind is "half" or "keeper" or "festival" or "card1" or "card2" or "card3" or "card4")
            return new(name + ".webp", stamp, () => Webp(PicturePainter.Draw(drawing)));
        return new(name + ".png", stamp, () => PicturePainter.Draw(drawing).ToPng(), PicturePainter.Knows(drawing) ? null : drawing);
    }

    /// <summary>
    /// For large pictures without holes: a tenth of a PNG, and unpacked sooner. Colours keep their full resolution: red on dark would fray.
    /// </summary>
    static byte[] Jpeg(SKImage picture)
    {
        using var pixels = picture.PeekPixels();
        using var jpeg =
            pixels.Encode(new SKJpegEncoderOptions(88, SKJpegEncoderDownsample.Downsample444, SKJpegEncoderAlphaOption.Ignore));
        return jpeg!.ToArray();
    }

    /// <summary>For portraits and banners: a sixth of a PNG. Small pictures appear by the dozen, and a PNG is unpacked sooner.</summary>
    static byte[] Webp(SKImage picture)
    {
        using var pixels = picture.PeekPixels();
        using var webp = pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, 92));
        return webp!.ToArray();
    }

    /// <summary>The stamp of whatever paints drawings of this kind.</summary>
    static string Of(string kind) =>
        People.Table.ContainsKey(kind) ? Portraits
        : Atlas.Table.ContainsKey(kind) || Realms.Table.ContainsKey(kind) ? Maps
        : kind is "rider" ? Fingerprint.Of(Portraits, From("Art/Figures/Gallop"))
        : kind is "tower" ? Places
        : kind is "icon" or "item" ? Icons
        : Others;

    static string From(params string[] places) => Fingerprint.Of(
        new[] { typeof(PicturePainter), typeof(Painting) }.Select(type => Fingerprint.OfSource(type.Assembly, [.. Brushes, .. places])));
}
