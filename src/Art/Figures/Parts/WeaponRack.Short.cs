/*
 * Models the weapons gripped by a short handle, and the bow and crossbow, and puts them into the
 * figure's hands piece by piece. The weapon picker calls one method per weapon, or the same one
 * for both sides to make a pair; each method passes paint and shapes to Hold, the hafted ones
 * after Handle has laid the grip. The hand is the origin, y runs along the weapon and z across its
 * blade, so pieces join only because their heights agree. The bow alone also hangs pieces on the
 * rig's nock, which lets string and arrow move apart from the hand that holds it.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Weapons for one hand each.</summary>
partial class WeaponRack
{
    /// <summary>
    /// A foot below 0 and a top above it put the palm on the rod. The ball sits 0.02 under the foot
    /// with radius 0.038, so it swallows the rod's end: a foot of -0.09 gives a pommel centred at
    /// -0.11.
    /// </summary>
    void Handle(Side side, double foot, double top, Paint paint)
    {
        Hold(side, paint, Shapes.Rod(Point(0, foot, 0), Point(0, top, 0), 0.028));
        Hold(side, Paint.Gold, Shapes.Ball(0, foot - 0.02, 0, 0.038));
    }

    void Sword(Side side)
    {
        Handle(side, -0.09, 0.09, Outfit.Dark);
        // The guard hides a gap: the grip stops at 0.09 and the blade starts at 0.13, and this box
        // around 0.11 covers both ends. Move one and the others must follow.
        Hold(side, Paint.Gold, Shapes.Box(0, 0.11, 0, 0.05, 0.045, 0.19, 0.015));
        Hold(side, Outfit.Steel, Shapes.Blade([(0.13, -0.048, 0.048, 0.016), (0.82, -0.04, 0.04, 0.014), (0.95, -0.004, 0.004, 0.003)]));
    }

    void Sabre(Side side)
    {
        Handle(side, -0.10, 0.09, Outfit.Wood);
        Hold(side, Paint.Gold, Shapes.Lathe([(0.075, 0.09), (0.075, 0.125)], 8));
        // A row holds height, back edge, front edge and thickness. The width grows from 0.09 at
        // the guard to 0.17 at 0.82; both edges of the last row are negative, which sets the point
        // over the back.
        Hold(side, Outfit.Steel, Shapes.Blade(
            [(0.12, -0.04, 0.05, 0.016), (0.55, -0.05, 0.085, 0.018), (0.82, -0.085, 0.085, 0.016), (0.98, -0.075, -0.06, 0.003)], 0.3));
        // Hangs from the pommel's centre, which is Handle's foot of -0.10 less 0.02.
        Hold(side, Outfit.RedTuft, Tassel(0, -0.12, 0, 0.20));
    }

    void Dagger()
    {
        Handle(Side.Right, -0.08, 0.08, Outfit.Dark);
        Hold(Paint.Gold, Shapes.Box(0, 0.095, 0, 0.045, 0.035, 0.13, 0.012));
        Hold(Outfit.Steel, Shapes.Blade([(0.11, -0.042, 0.042, 0.016), (0.34, -0.036, 0.036, 0.014), (0.46, -0.003, 0.003, 0.003)]));
    }

    /// <summary>An iron rod with bamboo joints: it breaks bones under armour.</summary>
    void IronWhip()
    {
        Handle(Side.Right, -0.10, 0.09, Outfit.Wood);
        Hold(Paint.Gold, Shapes.Lathe([(0.07, 0.09), (0.07, 0.12)], 8));
        var rod = new Shape();
        for (int joint = 0; joint < 7; joint++)
        {
            // The step of 0.115 equals the length of one joint, so each begins where the last
            // ended: joint 0 fills 0.13 to 0.245, joint 6 fills 0.82 to 0.935. The radius shrinks
            // from 0.046 to 0.028 on the way.
            double y = 0.13 + 0.115 * joint, radius = 0.046 - 0.003 * joint;
            rod.With(
                Shapes.Lathe([(0.8 * radius, y), (0.72 * radius, y + 0.08), (1.15 * radius, y + 0.09), (1.15 * radius, y + 0.115)], 8));
        }
        Hold(Outfit.Steel with { Colour = Rgb(0x8a8f96) }, rod);
    }

    /// <summary>A club set with iron teeth.</summary>
    void Mace()
    {
        Handle(Side.Right, -0.20, 0.30, Outfit.Wood);
        Hold(Outfit.Dark with { Colour = Rgb(0x5a4a40), Gloss = 0.2 },
            Shapes.Lathe([(0.05, 0.28), (0.10, 0.40), (0.125, 0.74), (0.10, 0.86), (0, 0.90)], 10));
        var teeth = new Shape();
        for (int ring = 0; ring < 4; ring++)
            for (int i = 0; i < 6; i++)
            {
                // Six teeth stand 60 degrees apart, and each ring is turned 30 further than the
                // one below, so its teeth stand over the gaps. TransformNormal turns the direction
                // without moving it.
                var away = Vector3.TransformNormal(Vector3.UnitZ, Turn(0, 60 * i + 30 * ring));
                // The roots lie 0.09 from the axis, inside the head, which is over 0.10 wide at
                // these heights; the tips end at 0.20. A thinner head would leave the teeth
                // floating.
                var root = Point(0, 0.42 + 0.12 * ring, 0) + away * 0.09f;
                teeth.With(Shapes.Rod(root, root + away * 0.11f, 0.028, 0.002, 5));
            }
        Hold(Outfit.Steel with { Outline = 0.75, Vital = true }, teeth);
    }

    /// <summary>A ribbed head like a melon.</summary>
    void Hammer()
    {
        Handle(Side.Right, -0.20, 0.56, Outfit.Wood);
        // The wave scales the radius between 0.92 and 1.02 and peaks eight times a turn. Sixteen
        // even steps from angle 0 land in turn on a rib and a groove; with eight steps each would
        // land on a rib and the head would be smooth.
        Hold(Outfit.Metal with { Shade = 0.3, Gloss = 0.5, Crease = 30 }, Shapes.Lathe(
            [(0.09, 0.50), (0.19, 0.58), (0.215, 0.69), (0.19, 0.80), (0.09, 0.88)], 16,
            wave: (angle, _) => 0.92 + 0.10 * Math.Abs(Math.Cos(4 * angle))));
    }

    void Torch()
    {
        Handle(Side.Right, -0.30, 0.42, Outfit.Wood);
        Hold(Outfit.Dark, Shapes.Lathe([(0.05, 0.38), (0.085, 0.44), (0.085, 0.54)], 9));
        for (int tongue = 0; tongue < 6; tongue++)
        {
            // Heights run 0.30, 0.40, 0.50 and repeat, while colours alternate, so opposite
            // tongues are equally tall but differ in colour. The tips reach 0.80 to 1.00, just
            // under the pale core's 1.05.
            double angle = Math.Tau * tongue / 6, x = Math.Sin(angle), z = Math.Cos(angle), tall = 0.30 + 0.10 * (tongue % 3);
            Hold(new(Rgb(tongue % 2 == 0 ? 0xe0562eu : 0xf08a34u)) { Shade = 0.1, Gloss = -1, Vital = true }, Shapes.Sweep(
                [(0.05 * x, 0.50, 0.05 * z, 0.045, 0.045), (0.11 * x, 0.50 + 0.35 * tall, 0.11 * z, 0.06, 0.06),
                 (0.06 * x, 0.50 + 0.7 * tall, 0.06 * z, 0.035, 0.035), (0.09 * x, 0.50 + tall, 0.09 * z, 0.002, 0.002)], 6));
        }
        Hold(new(Rgb(0xffe89a)) { Shade = 0, Gloss = -1, Outline = 0.6, Vital = true },
            Shapes.Sweep(
                [(0, 0.50, 0, 0.08, 0.08), (0, 0.66, 0, 0.085, 0.085), (0.02, 0.86, 0, 0.04, 0.04), (0, 1.05, 0, 0.002, 0.002)], 8));
    }

    /// <summary>A short halberd with one moon blade, made for a pair.</summary>
    void HandHalberd(Side side)
    {
        Handle(side, -0.24, 0.56, Outfit.Wood);
        // Bridges the shaft and the moon blade, whose inner edge is 0.136 from the axis at this
        // height.
        Hold(side, Paint.Gold, Shapes.Box(0, 0.50, 0.07, 0.03, 0.04, 0.16, 0.01));
        Hold(side, Outfit.Steel, Shapes.Blade([(0.52, -0.04, 0.04, 0.02), (0.66, -0.055, 0.055, 0.022), (0.92, -0.003, 0.003, 0.003)]));
        Hold(side, Outfit.Steel, Crescent(0.50, 1, 0.25, 0.21));
    }

    /// <summary>Three throwing knives, spread between the fingers.</summary>
    void Knives()
    {
        foreach (int knife in (int[])[-1, 0, 1])
        {
            // Turns first, then lifts: the knives fan out by 34 degrees about the palm and rise
            // together by 0.02. Blade and tuft need the same matrix to stay one knife.
            var place = Turn(34 * knife) * Move(0, 0.02, 0);
            Hold(Outfit.Steel,
                Shapes.Blade([(0.09, -0.035, 0.035, 0.014), (0.34, -0.045, 0.045, 0.016), (0.48, -0.003, 0.003, 0.003)]).By(place));
            Hold(Outfit.RedTuft, Shapes.Ball(0, -0.09, 0, 0.04, 0.055, 0.04).By(place));
        }
    }

    void Bow()
    {
        Hold(Side.Left, new(Rgb(0x7a3a26)) { Gloss = 0.3 }, Shapes.Sweep(
        [
            (0, -0.62, -0.20, 0.010, 0.012), (0, -0.56, -0.13, 0.02, 0.022), (0, -0.30, 0.03, 0.024, 0.03), (0, 0, 0, 0.03, 0.032),
            (0, 0.30, 0.03, 0.024, 0.03), (0, 0.56, -0.13, 0.02, 0.022), (0, 0.62, -0.20, 0.010, 0.012),
        ], 6, 3, Vector3.UnitX));

        // The ends of the string belong to the bow, its middle to the hand that draws it; so does the arrow.
        Vector3 grip = Rig[Joint.LeftHand], nock = Rig[Joint.Nock];
        // Span works in the rig's own space, not the hand's, so the ends are built from the grip's
        // position. Vertices within 0.1 of the nock follow it and the rest follow the left hand,
        // which stretches the string as the two part.
        foreach (int end in (int[])[-1, 1])
            Span(place => Vector3.Distance(place, nock) < 0.1f ? Joint.Nock : Joint.LeftHand,
                new(Palette.Paper) { Outline = 0.5, Vital = true },
                Shapes.Rod(nock, grip + Rig.BowString + Point(0, end * 0.60, 0), 0.006, sides: 4));
        Wear(Joint.Nock, Move(nock), new(Rgb(0xa67c4c)) { Outline = 0.75 }, Shapes.Rod(default, Point(0, 0, 0.80), 0.012, sides: 5));
        // The blade is built along y, so a quarter turn lays it along z like the arrow's shaft,
        // before the move to the nock. It starts at 0.78, inside the shaft that ends at 0.80.
        Wear(Joint.Nock, Move(nock), Outfit.Steel, Shapes.Blade([(0.78, -0.035, 0.035, 0.012), (0.90, -0.002, 0.002, 0.002)]).Turned(90));
        Wear(Joint.Nock, Move(nock), new(Palette.Silk) { Outline = 0.6 }, Shapes.Box(0, 0, 0.10, 0.008, 0.08, 0.14, 0.002),
            Shapes.Box(0, 0, 0.10, 0.08, 0.008, 0.14, 0.002));
    }

    void Crossbow()
    {
        Hold(Outfit.Wood, Shapes.Box(0, 0.20, 0, 0.07, 0.74, 0.07), Shapes.Box(0, -0.06, -0.07, 0.045, 0.06, 0.12));
        Hold(new(Rgb(0x7a3a26)) { Gloss = 0.3 }, Shapes.Sweep(
            [(-0.44, 0.30, 0.03, 0.012, 0.012), (-0.24, 0.48, 0.03, 0.03, 0.022), (0, 0.53, 0.03, 0.035, 0.026),
                (0.24, 0.48, 0.03, 0.03, 0.022),
             (0.44, 0.30, 0.03, 0.012, 0.012)], 6));
        // Both halves end at one fixed point behind the bow, so this string stays drawn in every
        // pose and needs no joint of its own.
        Hold(new(Palette.Paper) { Outline = 0.5, Vital = true },
            Shapes.Rod(Point(-0.43, 0.30, 0.045), Point(0, 0.14, 0.05), 0.006, sides: 4),
            Shapes.Rod(Point(0.43, 0.30, 0.045), Point(0, 0.14, 0.05), 0.006, sides: 4));
        // Shaft and head of the bolt are one blade: 0.016 wide up to 0.62, then 0.07 at 0.64, then
        // the point. The shift along z lifts it clear of the stock.
        Hold(Outfit.Steel, Shapes.Blade(
            [(0.20, -0.008, 0.008, 0.008), (0.62, -0.008, 0.008, 0.008), (0.64, -0.035, 0.035, 0.012), (0.75, -0.002, 0.002, 0.002)])
                .At(0, 0, 0.05));
    }
}
