/*
 * Dresses one head: Build lays the base hair, then a switch on Spec.Head adds the parts of a
 * single style through Add and AddLoose. Covered and NeckCovered read the same style and decide
 * how much hair is drawn, Covered by giving Skull a lower ball whose top is at 0.33 instead of
 * 0.42. Both compare styles with >=, so the order of the HeadStyle members matters, and a member
 * added or moved can change side. Band, Tails and Pin are shared by several styles.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Hair and what is worn over it. This file picks, and holds what all styles share.</summary>
sealed partial class HeadDress(Workshop shop) : HeadPart(shop)
{
    /// <summary>The hat hides what the hair is made up to.</summary>
    bool Covered => Spec.Head >= HeadStyle.Turban && Spec.Head != HeadStyle.Veil;

    /// <summary>The hat hides the hair down to the neck.</summary>
    bool NeckCovered => Spec.Head is HeadStyle.Hood or HeadStyle.Cowl or >= HeadStyle.Helm;

    /// <summary>
    /// The three tests for hair are separate from the switch and from each other, so one figure can
    /// get a skull of hair, a parting and long hair and then a hat over them.
    /// </summary>
    public void Build()
    {
        if (Spec.Head != HeadStyle.Bald) Skull();
        // A hat that hides only the top of the hair still shows the parting at the temples; hoods,
        // cowls and the styles from Helm on do not.
        if (Spec.Woman && !NeckCovered) Parting();
        if (Spec.LongHair) LongHair();
        // There is no default: a style without a case, such as Bald, adds nothing here and raises
        // no error. A new style needs its own case, and a place in the enum that suits Covered and
        // NeckCovered.
        switch (Spec.Head)
        {
            case HeadStyle.TopKnot: Knot(); KnotRibbons(); break;
            case HeadStyle.PinBun: PinBun(); break;
            case HeadStyle.Buns: Buns(); break;
            case HeadStyle.Loops: Loops(); break;
            case HeadStyle.SideBun: SideBun(); break;
            case HeadStyle.Ponytail: Ponytail(); break;
            case HeadStyle.LooseHair: LooseHair(); break;
            case HeadStyle.Spikes: Spikes(); HeadBand(); break;
            case HeadStyle.Band: Knot(); HeadBand(); break;
            case HeadStyle.TuskBand: Spikes(); TuskBand(); break;
            case HeadStyle.FeatherBand: Knot(); FeatherBand(); break;
            case HeadStyle.Crown: Knot(); Crown(); break;
            case HeadStyle.FlameCrown: FlameCrown(); break;
            // The crown stands at the brow, so the tall coils of HighBun rise behind the bird's
            // tail in place of the small knot.
            case HeadStyle.Phoenix: HighBun(); PhoenixCrown(); break;
            case HeadStyle.Pheasant: Knot(); PheasantCrown(); break;
            case HeadStyle.Turban: Turban(); break;
            case HeadStyle.Hood: Hood(); break;
            case HeadStyle.Cowl: Cowl(); break;
            case HeadStyle.Veil: Veil(); break;
            case HeadStyle.TallCap: TallCap(); break;
            case HeadStyle.ScholarCap: ScholarCap(); break;
            case HeadStyle.PeakCap: PeakCap(); break;
            case HeadStyle.RoundCap: RoundCap(); break;
            case HeadStyle.FurHat: FurHat(); break;
            case HeadStyle.ConeHat: ConeHat(); break;
            case HeadStyle.TigerHood: BeastHead(Outfit.TigerSkin, Outfit.TigerSkin); break;
            case HeadStyle.RidgeHat: RidgeHat(); break;
            case HeadStyle.CageHat: CageHat(); break;
            case HeadStyle.BeadBoard: BeadBoard(); break;
            case HeadStyle.Helm: Bowl(); Tuft(0.54, 1); break;
            case HeadStyle.WingHelm: Bowl(); Tuft(0.54, 1); Wings(); break;
            case HeadStyle.HornHelm: Bowl(); Horns(); break;
            case HeadStyle.SpikeHelm: Bowl(); Spike(); break;
            case HeadStyle.CrestHelm: Bowl(); Comb(); break;
            case HeadStyle.ManeHelm: Bowl(); HorseTail(); break;
            // The same beast as the tiger hood, but with separate paints for hide and mane. The
            // with expressions make changed copies, so the outfit's own metal and plume stay as
            // they are for other parts.
            case HeadStyle.LionHelm:
                BeastHead(Outfit.Metal with { Shade = 0.28, Gloss = 0.4 }, Outfit.Plume with { Pattern = Pattern.Fur });
                break;
            case HeadStyle.MaskHelm: Bowl(); Tuft(0.54, 0.8); IronMask(); break;
        }
    }

    /// <summary>A flat band round the head, standing off the skull by a hair.</summary>
    Shape Band(double low, double high, double radius = 0.372, double back = 0.012) =>
        Shapes.Lathe([(radius - 0.004, low), (radius + 0.004, low + 0.012), (radius + 0.004, high - 0.012), (radius - 0.006, high)],
            20, depth: 0.985, open: true)
            .At(0, 0, -back);

    /// <summary>Two ends of cloth that hang from the back of the head.</summary>
    void Tails(Paint paint, double y, double length = 0.36, double width = 0.045)
    {
        // The cloth starts behind the skull and drifts outward and back as it falls. For y = 0.20
        // and the default length it passes 0.038 and ends at -0.16, while the half width grows
        // from 0.03 over 0.045 to about 0.05.
        foreach (int side in BothSides)
            AddLoose(paint, Shapes.Sweep(
            [
                (side * 0.04, y, -0.385, 0.03, 0.012), (side * 0.10, y - length * 0.45, -0.47, width, 0.012),
                (side * 0.16, y - length, -0.52, width * 1.1, 0.012),
            ], 4, 2));
    }

    /// <summary>A pin through the topknot, with a ball at each end.</summary>
    void Pin(double half, double y, double z, Paint paint) => Add(paint,
        Shapes.Rod(Point(-half, y, z), Point(half, y, z), 0.015, sides: 6), Shapes.Ball(-half, y, z, 0.033),
        Shapes.Ball(half, y, z, 0.033));
}
