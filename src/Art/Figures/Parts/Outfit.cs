using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Figures;

/// <summary>The paints of one figure. What its table leaves open follows from the colours that it gives.</summary>
sealed class Outfit(FigureSpec spec)
{
    public Paint Skin { get; } = new(spec.SkinColour) { Shade = 0.08, Gloss = -1 };
    public Paint Hair { get; } = new(spec.HairColour) { Shade = 0.25, Pattern = Pattern.Hair, Gloss = 0.15 };
    public Paint Beard { get; } = new(spec.HairColour) { Shade = 0.22, Pattern = Pattern.Hair, Gloss = 0.12, Outline = 0.8 };

    public Paint Robe { get; } = new(spec.RobeColour) { Shade = 0.2, Pattern = Weave(spec) };
    public Paint PlainRobe { get; } = new(spec.RobeColour) { Shade = 0.2 };

    /// <summary>Under the robe: cream, or under a white robe a pale trim.</summary>
    public Paint Lining { get; } = new(Light(spec.RobeColour) ? spec.TrimColour.Mix(SKColors.White, 0.3f) : Rgb(0xe8dcc0));

    /// <summary>The strip of cloth before an armoured skirt.</summary>
    public Paint Apron { get; } = new(spec.CapeColour ?? spec.TrimColour) { Shade = 0.2 };

    public Paint Trim { get; } = new(spec.TrimColour) { Shade = 0.1, Gloss = 0.35, Outline = 0.7 };
    public Paint Trousers { get; } = new(spec.RobeColour.Mix(Rgb(0x3a2c28), 0.72f));
    public Paint Boots { get; } = new(Rgb(0x3a2a26)) { Shade = 0.1, Gloss = 0.15 };

    public Paint Armour { get; } = spec.Skins ? TigerSkin : new(Iron(spec))
    {
        Shade = 0.18,
        Gloss = spec.Armour switch { Figures.Armour.Plate => 0.45, Figures.Armour.Vest => 0.1, _ => 0.25 },
        Pattern = spec.Armour switch { Figures.Armour.Lamellar => Pattern.Lamellae, Figures.Armour.Scale => Pattern.Scales,
            _ => Pattern.None },
    };

    /// <summary>Buckles, mirrors and fittings: silver beside a cold trim, else gold.</summary>
    public Paint Metal { get; } =
        Gilded(spec.TrimColour.Blue > Math.Max(spec.TrimColour.Red, spec.TrimColour.Green) ? Rgb(0xc4ced6) : Palette.Gold);

    /// <summary>A helmet is a little lighter than the armour.</summary>
    public Paint Helmet { get; } = new(Iron(spec).Mix(SKColors.White, 0.08f)) { Shade = 0.2, Gloss = 0.75 };

    /// <summary>Cloth and feathers on the head.</summary>
    public Paint Plume { get; } = new(spec.PlumeColour ?? spec.RobeColour) { Shade = 0.25 };

    public static Paint Steel { get; } = new(Tones.Steel) { Shade = 0.12, Gloss = 0.9, Crease = 20 };
    public static Paint Wood { get; } = new(Tones.Wood) { Shade = 0.12, Gloss = 0.2 };
    public static Paint Leather { get; } = new(Tones.Leather) { Shade = 0.1, Gloss = 0.2 };
    public static Paint Jade { get; } = new(Palette.Jade) { Shade = 0.1, Gloss = 0.6 };
    public static Paint Ruby { get; } = new(Palette.Vermilion) { Shade = 0.1, Gloss = 0.7 };
    public static Paint RedTuft { get; } = new(Palette.Vermilion) { Shade = 0.25, Pattern = Pattern.Hair };
    public static Paint Ivory { get; } = new(Palette.Silk) { Outline = 0.75 };
    public static Paint Dark { get; } = new(Rgb(0x211816)) { Shade = 0.1, Gloss = 0.3 };
    /// <summary>The black gauze of official hats.</summary>
    public static Paint Gauze { get; } = new(Rgb(0x241c22)) { Shade = 0.2, Gloss = 0.2 };
    public static Paint TigerSkin { get; } = new(Rgb(0xd99a4a)) { Shade = 0.2, Pattern = Pattern.Tiger };

    public static Paint Gilded(SKColor colour) => new(colour) { Shade = 0.12, Gloss = 0.65 };

    /// <summary>Armour without a colour of its own is leather.</summary>
    static SKColor Iron(FigureSpec spec) => spec.ArmourColour ?? spec.TrimColour.Mix(Rgb(0x6a4a34), 0.6f);

    public static bool Light(SKColor colour) => colour.Red + colour.Green + colour.Blue > 600;

    /// <summary>Only long robes are woven with a pattern, and each kingdom has its own.</summary>
    static Pattern Weave(FigureSpec spec) =>
        !spec.LongRobe || spec.Armoured ? Pattern.None
        : spec.Woman ? Pattern.Flowers
        : spec.Kingdom switch { Kingdom.Wei => Pattern.Roundels, Kingdom.Shu => Pattern.Clouds,
            Kingdom.Wu => Pattern.Waves, _ => Pattern.Lozenges };
}
