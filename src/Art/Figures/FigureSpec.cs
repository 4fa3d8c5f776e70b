using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Figures;

// The names of all kinds are those of the figure tables, read without regard to case.

public enum Eyes { Round, Gentle, Phoenix, Wide, Fierce, Narrow, Lash }

public enum Brow { Soft, Sword, Silkworm, Bushy, Flat, Thin }

public enum Mouth { Line, Smile, Smirk, Frown, Shout, Rose }

public enum Beard { None, Moustache, Goatee, ThreeStrands, Pointed, Full, Long, Bristle, Forked, Whiskers, Short }

public enum Armour { Robe, Vest, Lamellar, Scale, Plate }

public enum Shoulder { None, Cap, Layered, Leaf, Beast }

/// <summary>Hair, or what is worn over it.</summary>
public enum HeadStyle
{
    TopKnot, PinBun, Buns, Loops, SideBun, Ponytail, LooseHair, Spikes, Bald,
    Band, TuskBand, FeatherBand, Crown, FlameCrown, Phoenix, Pheasant,
    Turban, Hood, Cowl, Veil, TallCap, ScholarCap, PeakCap, RoundCap, FurHat, ConeHat, TigerHood, RidgeHat, CageHat, BeadBoard,
    Helm, WingHelm, HornHelm, SpikeHelm, CrestHelm, ManeHelm, LionHelm, MaskHelm,
}

public enum Weapon
{
    None, Glaive, Halberd, Serpent, Spear, Lance, HookSpear, Axe, Staff,
    Sword, Sabre, Dagger, IronWhip, Mace, Hammer, Torch, TwinSwords, TwinSabres, TwinHalberds, Bow, Crossbow,
    Fan, Whisk, Scroll, Gourd, Lotus, SignalFlag, Cup, Knives, Lantern, Chain, GoBowl, Zither, Flute,
    Bundle, RiceSack, Sleeves, SheathedSword,
}

/// <summary>In the left hand, at the belt or on the back.</summary>
public enum OffHand { None, TallShield, RoundShield, Scroll, Censer, CountingRods, Talisman, MedicineBox,
    ToolBelt, Bells, Quiver, BackFlags, ShortHalberds }

/// <summary>
/// Everything that tells one figure from another, as the columns of the figure tables give it. Each value picks or
/// colours a part; the parts know no names.
/// </summary>
public sealed record FigureSpec
{
    /// <summary>0 for figures that are known by name only.</summary>
    public int Id { get; init; }
    public required string Name { get; init; }
    public Kingdom Kingdom { get; init; } = Kingdom.Qun;
    public bool Woman { get; init; }

    /// <summary>Width of the body, 0.84 … 1.24.</summary>
    public double Build { get; init; } = 1;
    /// <summary>Size of the whole figure; 0.96 … 1.08 for heroes.</summary>
    public double Height { get; init; } = 1;

    public Eyes Eyes { get; init; }
    public Brow Brow { get; init; }
    public Mouth Mouth { get; init; }
    public bool Blush { get; init; }
    public bool BrowMark { get; init; }
    public bool Scar { get; init; }
    /// <summary>Covers the left eye.</summary>
    public bool Patch { get; init; }

    public HeadStyle Head { get; init; }
    public Beard Beard { get; init; }
    public bool LongHair { get; init; }

    public Armour Armour { get; init; }
    /// <summary>Down to the ground instead of the knees.</summary>
    public bool LongRobe { get; init; }
    public Shoulder Shoulder { get; init; }
    public bool FurCollar { get; init; }
    public Weapon Weapon { get; init; }
    public OffHand OffHand { get; init; }

    public SKColor SkinColour { get; init; } = Tones.Skin;
    public SKColor HairColour { get; init; } = Tones.Hair;
    public SKColor RobeColour { get; init; } = Rgb(0x5b7a5a);
    public SKColor TrimColour { get; init; } = Palette.Gold;
    public SKColor? ArmourColour { get; init; }
    /// <summary>Of feathers, ribbons and cloth on the head; if none is given, that of the robe.</summary>
    public SKColor? PlumeColour { get; init; }
    /// <summary>No cape without a colour.</summary>
    public SKColor? CapeColour { get; init; }

    /// <summary>On foot without a colour.</summary>
    public SKColor? HorseColour { get; init; }
    public SKColor ManeColour { get; init; } = Tones.Hair;

    public bool Mounted => HorseColour != null;

    /// <summary>Nothing but the horse.</summary>
    public bool Riderless { get; init; }

    public FigureSpec OnFoot => Mounted ? this with { HorseColour = null } : this;

    public FigureSpec HorseAlone => this with { Riderless = true, Weapon = Weapon.None, OffHand = OffHand.None };

    public FigureSpec On(FigureSpec horse) => this with { HorseColour = horse.HorseColour, ManeColour = horse.ManeColour };

    public bool Armoured => Armour != Armour.Robe;

    /// <summary>The left hand carries something and can't help the right one.</summary>
    public bool LeftHandFull => OffHand is >= OffHand.TallShield and <= OffHand.Talisman;

    /// <summary>A lady's long robe has a high sash, a wide skirt and a shawl.</summary>
    public bool Dress => Woman && LongRobe && !Armoured;

    /// <summary>Who wears a beast's head or tusks, wears its skin as well.</summary>
    public bool Skins => Armour == Armour.Vest && Head is HeadStyle.TigerHood or HeadStyle.TuskBand;

    /// <summary>White or grey hair brings wrinkles and a bent back.</summary>
    public bool Old => HairColour.Red > 120 && HairColour.Red - HairColour.Blue < 30;

    /// <summary>A captain's table names no robe: he wears the colours of the soldiers beside him.</summary>
    public bool Captain { get; init; }

    public FigureSpec In(FigureSpec soldier) => this with
    {
        RobeColour = soldier.RobeColour,
        TrimColour = soldier.TrimColour,
        ArmourColour = soldier.ArmourColour,
        PlumeColour = soldier.PlumeColour,
        CapeColour = soldier.PlumeColour,
    };
}
