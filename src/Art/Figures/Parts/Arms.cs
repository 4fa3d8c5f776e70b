/*
 * Builds both arms at the rest positions of the rig and binds each piece to the joint that will
 * move it. Every arm gets an upper arm and a hand, with either a wide sleeve or a forearm with
 * bracer between them. X comes from the rig with its sign, so the same code serves left and right.
 */
using Qingshi.Art.Models;

namespace Qingshi.Art.Figures;

/// <summary>Sleeves, bracers and hands.</summary>
static class Arms
{
    public static void Build(Workshop shop)
    {
        // Armour wins over a long robe: an armoured figure gets bracers even when robed.
        bool wide = shop.Spec.LongRobe && !shop.Spec.Armoured;
        foreach (var side in Side.Both)
        {
            UpperArm(shop, side);
            if (wide) WideSleeve(shop, side);
            else Forearm(shop, side);
            Hand(shop, side);
        }
    }

    static void UpperArm(Workshop shop, Side side)
    {
        var (spec, outfit, shapes, mesh) = shop;
        double shoulder = shop.Rig[side.Arm].X, elbow = shop.Rig[side.Forearm].X;
        // The tube runs down to 0.97, past the elbow joint at 1.00, while the sleeves below start
        // at 1.04. This overlap keeps the elbow covered when it bends.
        mesh.Add(side.Arm, outfit.Robe, shapes.Sweep(
        [
            (shoulder - side.Sign * 0.06, 1.29, 0, 0.10 * spec.Build, 0.11), (shoulder, 1.22, 0, 0.118 * spec.Build, 0.125),
            (elbow, 1.08, 0, 0.105 * spec.Build, 0.11), (elbow, 0.97, 0, 0.09 * spec.Build, 0.095),
        ], 9, 2));
    }

    static void Forearm(Workshop shop, Side side)
    {
        var (spec, outfit, shapes, mesh) = shop;
        // The wrist is slightly further out than the elbow, and the upright bracer is centred
        // between the two.
        double build = spec.Build, elbow = shop.Rig[side.Forearm].X, wrist = shop.Rig[side.Hand].X, middle = (elbow + wrist) / 2;
        if (!shop.Crowd) // there the bracer hides it
            mesh.Add(side.Forearm, spec.Armoured ? outfit.Trousers : outfit.Robe, shapes.Sweep(
                [(elbow, 1.04, 0, 0.088 * build, 0.090 * build), (elbow, 0.94, 0, 0.090 * build, 0.090 * build),
                    (wrist, 0.80, 0, 0.07 * build, 0.072 * build)],
                9, 1));
        mesh.Add(side.Forearm, outfit.Armour with { Pattern = Pattern.None, Gloss = 0.4 },
            shapes.Lathe([(0.083 * build, 0.79), (0.102 * build, 0.95)], 10).At(middle, 0, 0));
        // Both bands are a little wider than the bracer at their height, so they stand out from it
        // instead of vanishing inside.
        mesh.Add(side.Forearm, outfit.Trim with { Outline = 0.6 },
            shapes.Lathe([(0.108 * build, 0.935), (0.11 * build, 0.965)], 10).At(middle, 0, 0),
            shapes.Lathe([(0.09 * build, 0.785), (0.092 * build, 0.81)], 10).At(middle, 0, 0));
    }

    static void WideSleeve(Workshop shop, Side side)
    {
        var (_, outfit, shapes, mesh) = shop;
        double elbow = shop.Rig[side.Forearm].X, wrist = shop.Rig[side.Hand].X;
        mesh.Add(side.Forearm, outfit.Robe, shapes.Sweep(
            [(elbow, 1.04, 0, 0.095, 0.10), (elbow, 0.92, -0.015, 0.115, 0.135), (wrist, 0.79, -0.05, 0.125, 0.20),
                (wrist, 0.745, -0.06, 0.128, 0.215)],
            12, 1));
        // The hem has to follow the sleeve's open end: it shares its x and its -0.06 in z, and
        // 1.68 is that end's depth over its width, 0.215 / 0.128.
        mesh.Add(side.Forearm, outfit.Trim, shapes.Lathe([(0.132, 0.735), (0.132, 0.785)], 12, 1, 1.68).At(wrist, 0, -0.06));
    }

    static void Hand(Workshop shop, Side side)
    {
        var (_, outfit, shapes, mesh) = shop;
        double x = shop.Rig[side.Hand].X;
        // The hand is bound to its own joint, which takes the turn of the held weapon and not that
        // of the forearm.
        mesh.Add(side.Hand, outfit.Skin, shapes.Ball(x, 0.735, 0, 0.078, 0.082, 0.088, 9, 0.85));
        // Subtracting the sign moves this smaller ball towards the body on either side.
        mesh.Add(side.Hand, outfit.Skin with { Outline = 0.6 }, shapes.Ball(x - side.Sign * 0.05, 0.75, 0.055, 0.028, 0.045, 0.032, 6));
    }
}
