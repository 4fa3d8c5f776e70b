/*
 * Chooses the weapon named in the figure's spec and builds the long-shafted ones. Build is the way
 * in: it calls one method, or two for pairs and the hooked spear, and these add painted shapes to
 * a hand through Hold. The hand lies at the origin with y up the shaft, so Shaft runs from Foot
 * below the grip to a given top, and heads, tufts and fittings are set by height on the same axis.
 * Crescent differs in that it returns its shape, so that callers can choose the hand and paint.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>What the figure fights or works with. This file picks, and holds the weapons with a long shaft.</summary>
sealed partial class WeaponRack(Workshop shop) : HandPart(shop)
{
    const double Foot = -0.85; // lower end of a shaft

    public void Build()
    {
        // There is no default: Weapon.None, or a value without a case here, adds nothing and
        // raises no error. A new weapon needs its own line.
        switch (Spec.Weapon)
        {
            case Weapon.Glaive: Glaive(); break;
            case Weapon.Halberd: Halberd(); break;
            case Weapon.Serpent: Serpent(); break;
            case Weapon.Spear: Spear(1.05, Outfit.Wood); break;
            case Weapon.Lance: Spear(1.30, new(Rgb(0xe4e0d4)) { Gloss = 0.3 }); break;
            // The hook is set 0.05 above the shaft's end at 1.15, at the root of the blade. It
            // swings out to 0.26 and drops back to 1.02, so the two heights must change together.
            case Weapon.HookSpear: Spear(1.15, new(Rgb(0x4a3a5a)) { Gloss = 0.3 }); Hook(1.20); break;
            case Weapon.Axe: Axe(); break;
            case Weapon.Staff: Staff(); break;
            case Weapon.Sword: Sword(Side.Right); break;
            case Weapon.Sabre: Sabre(Side.Right); break;
            case Weapon.Dagger: Dagger(); break;
            case Weapon.IronWhip: IronWhip(); break;
            case Weapon.Mace: Mace(); break;
            case Weapon.Hammer: Hammer(); break;
            case Weapon.Torch: Torch(); break;
            case Weapon.TwinSwords: Sword(Side.Right); Sword(Side.Left); break;
            case Weapon.TwinSabres: Sabre(Side.Right); Sabre(Side.Left); break;
            case Weapon.TwinHalberds: HandHalberd(Side.Right); HandHalberd(Side.Left); break;
            case Weapon.Bow: Bow(); break;
            case Weapon.Crossbow: Crossbow(); break;
            case Weapon.Fan: Fan(); break;
            case Weapon.Whisk: Whisk(); break;
            // Scroll hands back a shape instead of holding it, so hand and paint are given here.
            case Weapon.Scroll: Hold(Side.Right, Bamboo, Scroll()); break;
            case Weapon.Gourd: Gourd(); break;
            case Weapon.Lotus: Lotus(); break;
            case Weapon.SignalFlag: SignalFlag(); break;
            case Weapon.Cup: Cup(); break;
            case Weapon.Knives: Knives(); break;
            case Weapon.Lantern: Lantern(); break;
            case Weapon.Chain: Chain(); break;
            case Weapon.GoBowl: GoBowl(); break;
            case Weapon.Zither: Zither(); break;
            case Weapon.Flute: Flute(); break;
            case Weapon.Bundle: Bundle(); break;
            case Weapon.RiceSack: RiceSack(); break;
            case Weapon.Sleeves: LongSleeves(); break;
            case Weapon.SheathedSword: PlantedSword(); break;
        }
    }

    /// <summary>
    /// Puts the shapes in the right hand, all in one paint; weapons that can be paired must name
    /// the side instead.
    /// </summary>
    void Hold(Paint paint, params ReadOnlySpan<Shape> shapes) => Hold(Side.Right, paint, shapes);

    /// <summary>
    /// The top is measured from the hand, not from the foot: a top of 1.18 makes a shaft 2.03 long.
    /// The gold shoe spans -0.88 to -0.77 and is 1.35 times as thick, so it wraps the wood and is
    /// not hidden in it.
    /// </summary>
    void Shaft(double top, Paint paint, double radius = 0.028)
    {
        Hold(paint, Shapes.Rod(Point(0, Foot, 0), Point(0, top, 0), radius));
        Hold(Paint.Gold, Shapes.Rod(Point(0, Foot - 0.03, 0), Point(0, Foot + 0.08, 0), 1.35 * radius));
    }

    /// <summary>Red horsehair under the blade; it kept blood from running down the shaft.</summary>
    void Tuft(double y, double size = 1) => Hold(Outfit.RedTuft, Shapes.Sweep(
    [
        (0, y, 0, 0.035 * size, 0.035 * size), (0, y - 0.06 * size, 0, 0.085 * size, 0.085 * size),
        (0, y - 0.17 * size, 0, 0.08 * size, 0.08 * size), (0, y - 0.23 * size, 0, 0.03 * size, 0.03 * size),
    ], 8, 1));

    void Glaive()
    {
        Shaft(1.18, new(Rgb(0x2f5b46)) { Gloss = 0.3 }, 0.03);
        Hold(Paint.Gold, Shapes.Ball(0, 1.20, 0, 0.06, 0.07, 0.075), Shapes.Box(0, 1.27, 0.01, 0.07, 0.07, 0.16));
        // The negative edge is the back, the positive one the cutting side. Above 1.80 both move
        // forward until the point lies at about 0.17, which gives the blade its sweep.
        Hold(Outfit.Steel, Shapes.Blade(
        [
            (1.28, -0.07, 0.075, 0.022), (1.42, -0.085, 0.15, 0.028), (1.62, -0.075, 0.225, 0.028),
            (1.80, -0.015, 0.235, 0.024), (1.95, 0.08, 0.20, 0.016), (2.05, 0.165, 0.175, 0.003),
        ], 0.32));
        // A spur on the back of the blade. Its inner edge of about -0.07 lies within the steel, so
        // that only the part reaching out to -0.20 stands free.
        Hold(Paint.Gold,
            Shapes.Blade(
                [(1.48, -0.085, -0.07, 0.012), (1.56, -0.20, -0.07, 0.014), (1.61, -0.15, -0.06, 0.012), (1.70, -0.05, -0.04, 0.008)]));
        Tuft(1.20);
    }

    void Serpent()
    {
        Shaft(1.22, new(Rgb(0x3a2a2a)) { Gloss = 0.3 });
        Hold(Paint.Gold, Shapes.Ball(0, 1.24, 0, 0.05, 0.06, 0.05));
        var blade = new BladeRow[15];
        for (int i = 0; i < blade.Length; i++)
        {
            // Fifteen rows make 14 steps, so up runs from 0 to exactly 1; the length, the divisor
            // and both tests for 14 belong together. The blade sways through 1.75 waves, eight
            // rows to a wave, and the sway fades by 30 %. At the tip the sine is -1, so the point
            // lies at -0.0525 and is only 0.008 wide.
            double up = i / 14.0, wave = Math.Sin(up * Math.Tau * 1.75) * 0.075 * (1 - 0.3 * up),
                half = i == 14 ? 0.004 : 0.062 - 0.018 * up;
            blade[i] = new(1.27 + 0.72 * up, wave - half, wave + half, i == 14 ? 0.003 : 0.02);
        }
        Hold(Outfit.Steel, Shapes.Blade(blade));
        Tuft(1.24);
    }

    void Halberd()
    {
        Shaft(1.22, new(Rgb(0x7a2a24)) { Gloss = 0.3 });
        Hold(Paint.Gold, Shapes.Ball(0, 1.24, 0, 0.05, 0.06, 0.05));
        Hold(Outfit.Steel,
            Shapes.Blade(
                [(1.26, -0.045, 0.045, 0.022), (1.55, -0.075, 0.075, 0.024), (1.66, -0.07, 0.07, 0.02), (1.95, -0.003, 0.003, 0.003)]));
        // One moon blade for each side of the shaft. The gold box reaches from the shaft to the
        // blade's inner edge, which is 0.176 out at its middle; without it the crescent would
        // float.
        foreach (int side in (int[])[-1, 1])
        {
            Hold(Outfit.Steel, Crescent(1.46, side, 0.29, 0.27));
            Hold(Paint.Gold, Shapes.Box(0, 1.46, side * 0.11, 0.022, 0.035, 0.14, 0.008));
        }
        Tuft(1.24);
    }

    /// <summary>A moon-shaped blade; its horns point away from the shaft.</summary>
    Shape Crescent(double y, int side, double reach, double half)
    {
        var rows = new BladeRow[9];
        for (int i = 0; i < rows.Length; i++)
        {
            // Runs from -1 at the lower horn through 0 to 1 at the upper, so full is 1 in the
            // middle and 0 at both horns.
            double up = (i - 4) / 4.0, full = 1 - up * up;
            double edge = reach - 0.10 * up * up;
            // With a reach of 0.29 the middle row spans 0.176 to 0.29 and the end rows 0.186 to
            // 0.19: the outer edge bows away from the shaft and the horns thin to 0.004. Thickness
            // falls from 0.017 to 0.003 with them.
            rows[i] = new(y + half * up, edge - 0.004 - 0.11 * full, edge, 0.003 + 0.014 * full);
        }
        var blade = Shapes.Blade(rows, 0.4);
        // Half a turn about the shaft gives the other side. Negating the offsets would put the
        // larger one first in each row.
        return side > 0 ? blade : blade.Turned(0, 180);
    }

    /// <summary>
    /// Everything is placed from the shaft's end, so each length carries the same head: 1.05 puts
    /// the point at 1.41, 1.30 at 1.66.
    /// </summary>
    void Spear(double length, Paint shaft)
    {
        Shaft(length, shaft, 0.026);
        Hold(Outfit.Steel,
            Shapes.Blade([(length, -0.02, 0.02, 0.02), (length + 0.09, -0.07, 0.07, 0.022), (length + 0.36, -0.003, 0.003, 0.003)]));
        Tuft(length + 0.02, 0.9);
    }

    /// <summary>A hook under the blade that pulls riders from their horses.</summary>
    void Hook(double y) => Hold(Outfit.Steel, Shapes.Sweep(
        [(0, y, 0.02, 0.03, 0.016), (0, y + 0.05, 0.17, 0.04, 0.016), (0, y - 0.06, 0.26, 0.035, 0.014), (0, y - 0.18, 0.22, 0.003, 0.003)],
        6, 3, Vector3.UnitX));

    void Axe()
    {
        Shaft(1.42, Outfit.Wood, 0.032);
        Hold(Paint.Gold, Shapes.Ball(0, 1.44, 0, 0.05, 0.06, 0.05));
        // The rows mirror each other about 1.14, where the gold socket and the rear spike are
        // centred too. The inner edge of 0.02 lies inside the shaft's radius of 0.032, which joins
        // head and wood.
        Hold(Outfit.Steel, Shapes.Blade(
            [(0.84, 0.30, 0.34, 0.004), (0.92, 0.14, 0.41, 0.02), (1.06, 0.02, 0.45, 0.036),
                (1.22, 0.02, 0.45, 0.036), (1.36, 0.14, 0.41, 0.02),
             (1.44, 0.30, 0.34, 0.004)], 0.15));
        Hold(Paint.Gold, Shapes.Box(0, 1.14, 0.03, 0.10, 0.22, 0.13),
            Shapes.Blade([(1.08, -0.12, -0.03, 0.03), (1.14, -0.24, -0.03, 0.03), (1.20, -0.12, -0.03, 0.03)]));
        // Hung under the axe head, whose lowest corner is at 0.84, and not at the top of the shaft
        // as on the other weapons.
        Tuft(0.86, 0.8);
    }

    /// <summary>A gnarled stick with a ring of gold and a gourd.</summary>
    void Staff()
    {
        // Shaft can only make a straight pole, so the stick is swept along a bent path. It shares
        // Foot, then curls over at 1.22 and ends in a hook.
        Hold(new(Rgb(0x7a5a3a)) { Shade = 0.25 }, Shapes.Sweep(
        [
            (0, Foot, 0, 0.028, 0.028), (0, 0, 0, 0.032, 0.032), (0, 0.72, 0.02, 0.034, 0.034), (0, 0.98, -0.06, 0.042, 0.042),
            (0, 1.16, 0.04, 0.045, 0.045), (0, 1.22, 0.17, 0.04, 0.04), (0, 1.12, 0.24, 0.012, 0.012),
        ], 7, 3, Vector3.UnitX));
        Hold(Paint.Gold, Shapes.Rod(Point(0, 0.66, 0.02), Point(0, 0.74, 0.02), 0.05));
        // The balls are 0.12 apart, less than their radii together, so they merge into one gourd.
        // The red cord starts inside the upper ball and ends by the tip of the crook.
        Hold(new(Rgb(0xc98a3c)) { Shade = 0.3, Gloss = 0.3 }, Shapes.Ball(0, 0.92, 0.17, 0.065, 0.065, 0.065, 10),
            Shapes.Ball(0, 0.80, 0.17, 0.09, 0.085, 0.09, 10));
        Hold(Outfit.RedTuft, Shapes.Rod(Point(0, 0.97, 0.17), Point(0, 1.13, 0.22), 0.01));
    }
}
