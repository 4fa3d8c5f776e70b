/*
 * Supplies the backdrop, floor and props of a battlefield in front of a city wall, as overrides
 * that the base Site calls for. The painting methods draw flat pictures on a canvas, while Furnish
 * adds solid models and shadows to the shared mesh. The wall line sits at z -11.2, and the gate,
 * towers, banners, ladders and painted road are placed by hand to agree with it. Moving the wall
 * therefore means moving them too.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Before the gate of a besieged city.</summary>
sealed class GateSite(MeshBuilder mesh) : Site(mesh)
{
    const uint Bricks = 0x868278;

    protected override SKColor Haze => Rgb(0xe4cca4);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0xc8a884, 0xecd0a0, 0xf0dcb4);

    protected override float Repeat => 49.4f;

    protected override Orb? Orb => new(1440, 84, 32, 0xd4583c, 0xf6b070);

    protected override void PaintDistance(SKCanvas canvas)
    {
        canvas.Range(260, 230, Rgb(0x8a8480).At(0.55), Rgb(0xcdc0a8).At(0.3), 12, blur: 2);
        foreach (int x in (int[])[230, 560, 1640]) canvas.Smoke(x, 230, 250, Rgb(0x40342e).At(0.4));
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        floor.Ground((-10, 0x9c8c6c), (-6, 0xc0ac84), (0, 0xd4c098), (6, 0xb8a47c), (11, 0x94845e));
        floor.Patches(Rgb(0x6a5438).At(0.2), 60, -9, 10);
        // The outline is a lane 4.4 wide coming from the gate, which opens at z -4 into a band
        // running to x 25 on both sides. Shapes is written in full because the bare name means the
        // mesh shapes used in Furnish.
        using var road = Engine.Drawing.Shapes.Svg("M-2.2,-11 H2.2 V-6 Q2.4,-4 5,-4 H25 V4.4 H-25 V-4 H-5 Q-2.4,-4 -2.2,-6 Z");
        floor.Within(road, () =>
        {
            floor.Ground((-10, 0xb4a88c), (0, 0xd0c4a6), (5, 0xc4b898));
            floor.Paving(-11.2, 5, 1.9, 1.2, Rgb(0x6c6048));
            floor.Patches(Rgb(0xd8c090).At(0.6), 50, -6, 5);
        });
        // These two strips, z 3.9 to 4.9 and z -4.6 to -3.8, straddle the road's edges at 4.4 and
        // -4. They must follow the road to cover its hard outline.
        floor.Patches(Rgb(0xbca880), 46, 3.9, 4.9, 2.6);
        floor.Patches(Rgb(0xc4b088), 40, -4.6, -3.8, 2.4);
        floor.Streaks(Rgb(0x6a5438).At(0.3), 50, 5, 10, 3, 0.07);
        floor.Patches(Rgb(0x30241c).At(0.3), 16, -8, 8, 1.6);
        floor.Pebbles(Rgb(0xb4a88c), 150, -9, -4.5, 0.16);
        floor.Pebbles(Rgb(0xb4a88c), 130, 4.8, 10, 0.14);
    }

    protected override void Furnish()
    {
        var place = Move(0, 0, -11.2);
        Landmarks.Wall(place, 0, 9, 3.5, 4, Bricks);
        Landmarks.Arch(place, 2.06);
        // Floor repeats the height of the wall below, 3.5 here and 3.3 for the side towers, so
        // that the halls rest on the masonry. Change both numbers together.
        Halls.Build(new(6.2, 2.2, 1.25, 5) { Floor = 3.5, RoofHeight = 1.1, Eaves = 0.9, Door = false, RoofColour = Rgb(0x4f656b) }, place);
        foreach (int side in BothSides)
        {
            Landmarks.Wall(place, 14.5 * side, 21.2, 2.9, 2.4, Bricks);
            Landmarks.Wall(place, 13.6 * side, 3.8, 3.3, 4.2, Bricks);
            Halls.Build(new(2.2, 2, 1.2, 2) { Floor = 3.3, RoofHeight = 0.9, Eaves = 0.7, Door = false, RoofColour = Rgb(0x4f656b) },
                Move(13.6 * side, 0, -11.2));
            Door(side);
            // The -0.3 is not multiplied by side, so the banners are not exact mirrors: the inner
            // pair stands at 5.9 and -6.5. The last number, 2.9, lifts them to the top of the long
            // wall.
            foreach (double x in (double[])[6.2, 9.4])
                Hang(Banner.Build(ColourOf(1), x, Battleground.RightSign), Place(x * side - 0.3, -10.6, 0, 0.85, 2.9));
            Works.Brazier(3.1 * side, -8.2);
            Works.Barricade(6.4 * side, -7, 8 * side, 5);
            Shade(6.4 * side, -7, 1.9);
            for (double x = 1; x < Side; x += 2.5) Shade(x * side, -9.4, 2.2);
        }
        // The ladders end at z -9.95, just before the long wall's face at -10 (-11.2 plus half its
        // depth of 2.4), and reach 3.6, above its height of 2.9.
        Works.Ladder(Point(-8.9, 0, -8.4), Point(-8.3, 3.6, -9.95));
        Works.Ladder(Point(-10.9, 0, -8.3), Point(-11, 3.6, -9.95));
        Works.Drum(-11.6, -6.2, 60);
        Flag(-13.3, -5.6);
        Works.SpearRack(11.6, -6.4, -14);
        Works.Wheel(-6.4, 6.3, 10);
        Camp.LostShield(5.6, 6);
        foreach (var (x, z, size) in ((double, double, double)[])
                 [(9.2, -8.6, 0.6), (10.1, -8.3, 0.35), (-4.9, -8.6, 0.4), (8.2, 6.6, 0.45), (-1.6, 6.9, 0.3)])
            Camp.Rock(x, z, size, (int)x);
        foreach (var (x, z) in ((double, double)[])[(-4.2, 6), (-3.7, 6.4), (2.6, 6.2), (-8.8, 5.8),
            (-1.2, -6.4), (-9.6, -6.2), (0.9, -7.2)])
            Camp.SpentArrow(x, z, 17 * x);
    }

    /// <summary>One wing, red with golden studs.</summary>
    void Door(int side)
    {
        // The left factor applies first, so each wing turns about its own middle and only then
        // moves into the gateway. With a width of 1.16 and centres at 0.6 and -0.6, a gap of 0.04
        // stays between the wings.
        var place = Turn(-3.7) * Move(0.6 * side, 0, -9.1);
        Add(place, new(Rgb(0x96301f)) { Shade = 0.3 }, Shapes.Box(0, 1.02, 0, 1.16, 2.04, 0.08));
        // Three columns by four rows: i % 3 picks the column and i / 3 the row. Stud 7 falls in
        // the middle column of the third row, at height 1.25.
        for (int i = 0; i < 12; i++)
            Add(place, Paint.Gold with { Outline = 0 }, Shapes.Ball(0.34 * (i % 3 - 1), 0.35 + 0.45 * (i / 3), 0.05, 0.06, 4));
    }
}
