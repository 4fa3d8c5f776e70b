/*
 * Paints and furnishes a round terrace by night. PaintDistance draws the sky picture in pixels,
 * PaintFloor the paving and Furnish the solid things, both in scene units, where the floor canvas
 * has x and z as its axes. Middle and Radius tie the painted edge to the railing, and s_dipper
 * ties the painted stars to the ones that Furnish stirs. The paving pattern is centred on the
 * origin, not on the middle of the terrace.
 */
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>A round terrace above the clouds, under the Dipper, with seven lamps.</summary>
sealed class AltarSite(MeshBuilder mesh) : Site(mesh)
{
    /// <summary>
    /// Middle is the z of the terrace's centre, so the floor reaches from z = -11.6 at the back to
    /// 16.4 in front.
    /// </summary>
    const double Middle = 2.4, Radius = 14;

    /// <summary>
    /// Pixels in the distance picture. The order counts, because each star is joined to the next.
    /// </summary>
    static readonly (double X, double Y)[] s_dipper = [(250, 128), (350, 82), (425, 96), (512, 112), (548, 178), (668, 168), (680, 84)];

    protected override SKColor Haze => Rgb(0x4c5c8c);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0x141a38, 0x2c3868, 0x54649c);

    protected override Orb? Orb => new(1560, 116, 50, 0xfaf2d4, 0xb8c4f0);

    protected override void PaintDistance(SKCanvas canvas)
    {
        canvas.Specks(Rgb(0xe8ecff), 420, 2.2, 330);
        // Zip stops at the shorter list, so seven stars give six lines and the figure stays open.
        // The orbs come after and cover the line ends.
        foreach (var (from, to) in s_dipper.Zip(s_dipper.Skip(1))) canvas.Line(from.X, from.Y, to.X, to.Y, Palette.GoldLight.At(0.55), 1.6);
        foreach (var (x, y) in s_dipper) canvas.Orb(x, y, 5.5, 0xfff6d0, 0xffe090);
        canvas.Range(400, 230, Rgb(0x1c2448), Rgb(0x44548c), 17, 8, 0.04);
        for (int y = 350; y < 800; y += 45) canvas.Haze(y, 90, Rgb(0xa8b4dc).At(0.5), 18);
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        var canvas = floor.Canvas;
        // The full name is needed because Shapes alone means the inherited solids here. The path
        // must live until Within has returned.
        using var terrace = Engine.Drawing.Shapes.Circle(0, (float)Middle, (float)Radius);
        floor.Within(terrace, () =>
        {
            floor.Ground((-12, 0x5c6488), (0, 0x8890ac), (11, 0x484c70));
            floor.Patches(Rgb(0x282c50).At(0.2), 60, -11, 10);
            floor.Spot(0, 0, 9, Rgb(0xdce0f4).At(0.35));
            SKColor joint = Rgb(0x2c3054).At(0.5), gold = Palette.GoldLight.At(0.6);
            // Rings run from 7.4 to 15.9, beyond the radius of 14, because they are centred on the
            // origin and the front edge lies at 16.4.
            for (double ring = 7.4; ring < 17; ring += 1.7)
            {
                canvas.Ring(0, 0, (float)ring, joint, 0.06f);
                for (int i = 0; i < 30; i++)
                {
                    // Adding ring to i turns each course by 1.7 slabs against the one before, so
                    // the joints don't line up.
                    var (sine, cosine) = Math.SinCos(Math.Tau * (i + ring) / 30);
                    canvas.Line(ring * cosine, ring * sine, (ring + 1.7) * cosine, (ring + 1.7) * sine, joint, 0.06);
                }
            }
            foreach (float ring in (float[])[2.3f, 4.1f, 6.4f, 6.7f]) canvas.Ring(0, 0, ring, gold, 0.08f);
            // The dark half of the disc in the 2.3 ring: a half circle on the right, plus a lobe
            // below and minus one above. The two ovals sit in the lobes' centres, at 1.15, in the
            // opposite tone.
            canvas.Path("M0,-2.3 A2.3,2.3 0 0 1 0,2.3 A1.15,1.15 0 0 1 0,0 A1.15,1.15 0 0 0 0,-2.3 Z", joint);
            canvas.Oval(0, -1.15, 0.32, 0.32, joint);
            canvas.Oval(0, 1.15, 0.32, 0.32, Rgb(0xb4bad0));
            // Bit 0 is the innermost line; a set bit is a whole bar, a clear one a broken bar of
            // the same width, 0.7 + 0.6 + 0.7 = 2. So 6 has a broken line inside and two whole
            // ones outside. Eight turns of 45 degrees bring the canvas back round.
            foreach (int trigram in (int[])[7, 6, 2, 4, 0, 1, 5, 3])
            {
                for (int line = 0; line < 3; line++)
                    canvas.Path((trigram >> line & 1) == 1
                        ? $"M-1,{-4.7 - 0.55 * line} h2" : $"M-1,{-4.7 - 0.55 * line} h.7 m.6,0 h.7", gold, 0.24);
                canvas.RotateDegrees(45);
            }
        });
    }

    protected override void Furnish()
    {
        var stone = new Paint(Rgb(0x9ca4c0)) { Shade = 0.3, Crease = 30 };
        // Angle 0 points to the front, so running from 1.3 to a full turn less 1.3 leaves the
        // front open. The posts below use the same limits.
        var rail = Shapes.Hoop(angle => Rim(angle) + Point(0, 0.62, 0), 0.07, 0.07, 1.3, Math.Tau - 1.3, 36);
        for (double angle = 1.3; angle < Math.Tau - 1.3; angle += 0.115)
            rail.With(Shapes.Box(0, 0.45, 0, 0.24, 0.9, 0.24, 0).At(Rim(angle)));
        Add(Matrix4x4.Identity, stone, rail);
        var altar = Place(0, -9.2);
        // Radii 4.6, 3.4 and 2.2, with tops at 0.55, 1.1 and 1.65. The globe, steps and braziers
        // rely on these heights.
        for (int tier = 0; tier < 3; tier++)
            Add(altar, stone,
                Shapes.Lathe([(4.6 - 1.2 * tier, 0.55 * tier), (4.6 - 1.2 * tier, 0.55 * tier + 0.42),
                    (4.7 - 1.2 * tier, 0.55 * tier + 0.55)],
                20, depth: 0.55));
        // Six steps of 0.28 climb to 1.68, just over the top tier.
        for (int step = 0; step < 6; step++)
            Add(altar, new(Rgb(0x9c3430)), Shapes.Box(0, 0.14 + 0.28 * step, 2.75 - 0.33 * step, 1.4, 0.28, 0.6));
        Shade(0, -8.6, 6);
        Globe(Move(0, 1.65, 0) * altar);
        // i % 2 picks the side and i / 2, in whole numbers, the tier: x is 4, 2.85, 1.7 at heights
        // 0.55, 1.1, 1.65. The fire in the globe makes the seventh lamp.
        for (int i = 0; i < 6; i++) Works.Brazier((i % 2 * 2 - 1) * (4 - 1.15 * (i / 2)), -8.7, 0.55 * (1 + i / 2), 0.62);
        Works.Fire(Point(0, 3.1, -9.2), 0.6);
        // The yaw of -x degrees turns the outer banners further towards the middle.
        foreach (var (x, z, cloth, sign) in ((double, double, uint, string)[])
                 [(-10.6, -6.4, 0x2f7468, "龍"), (-7, -9, 0xa83428, "雀"), (6.2, -9, 0x9c9488, "虎"), (9.8, -6.4, 0x2c2c40, "武")])
            Hang(Banner.Build(Rgb(cloth), x, sign), Place(x, z, -x, 1.25));
        foreach (var (x, y) in s_dipper) StirInDistance(StirKind.Star, x, y, 0.8);

        static Vector3 Rim(double angle) => Point((Radius - 0.2) * Math.Sin(angle), 0, Middle + (Radius - 0.2) * Math.Cos(angle));
    }

    /// <summary>The bronze rings that show the ways of the stars.</summary>
    void Globe(Matrix4x4 place)
    {
        Add(place, Paint.Gold, Shapes.Lathe([(0.7, 0), (0.25, 0.2), (0.12, 0.55)], 8));
        // Each hoop is made flat round the origin and turned before it is lifted, so the rings
        // share one centre at 1.7. With radius 1.2 the upright one reaches down to 0.5, into the
        // top of the stand.
        foreach (var (pitch, yaw, roll) in ((int, int, int)[])[(90, 0, 0), (8, 0, 0), (60, 50, 20), (20, 0, -38)])
            Add(Turn(pitch, yaw, roll) * Move(0, 1.7, 0) * place, Paint.Gold,
                Shapes.Hoop(angle => Point(1.2 * Math.Sin(angle), 0, 1.2 * Math.Cos(angle)), 0.06, 0.06, steps: 20));
    }
}
