/*
 * Gives Site.Build a small camp at night, with pines behind and beside it and a pot over the only
 * fire. Furnish draws pines and grass from one row of random numbers with a fixed seed, then calls
 * Pot, which builds everything around the hearth from a single position. Sky and floor are painted
 * afterwards, and the floor gets its firelight from Site.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>A night's rest under pines, shortly before dawn: one fire, one pot, one flag.</summary>
sealed class VigilSite(MeshBuilder mesh) : Site(mesh)
{
    protected override SKColor Haze => Rgb(0x3c4c68);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0x182040, 0x34446c, 0x7c7c94);

    protected override void PaintDistance(SKCanvas canvas)
    {
        // Stars first: the hills and the haze have to lie over them.
        canvas.Specks(Rgb(0xf0f0ff), 220, 1.8, 220);
        canvas.Range(330, 170, Rgb(0x242c4c).At(0.85), Rgb(0x485474).At(0.7), 9, 8, 0.07, 1.6);
        canvas.Haze(320, 50, Rgb(0x68789c).At(0.5));
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        floor.Ground((-12, 0x28343c), (-6, 0x34444c), (0, 0x505850), (5, 0x404c48), (11, 0x242c34));
        floor.Patches(Rgb(0x141c28).At(0.3), 80, -12, 10);
        floor.Litter(Rgb(0x8c8460).At(0.4), 500, -9, 10, 0.35, 0.03);
    }

    protected override void Furnish()
    {
        var random = new Random(21);
        // Each pine has its own stretch of 1.8 and strays by less than 1, so neighbours stay at
        // least 0.8 apart in x. One pine more or less would also shift all the grass, which draws
        // from the same numbers.
        for (int i = 0; i < 20; i++)
            Plants.Pine(1.8 * i - 17.5 + random.NextDouble(), -9 - 3.5 * random.NextDouble(),
                1.3 + 0.8 * random.NextDouble(), i, Rgb(0x2c484c));
        foreach (int side in BothSides) Plants.Pine(9.4 * side, -1.5, 2.3, side + 5, Rgb(0x34544c));
        for (int i = 0; i < 60; i++) Plants.Grass(26 * random.NextDouble() - 13, 3.5 + 5 * random.NextDouble(), 0.35, i, Rgb(0x44584c));
        Pot(1.5, 2.2);
        Hang(StorySites.BlankFlag(), Place(1.3, -0.4, -6, 1.2));
    }

    /// <summary>Half full, hung from three sticks over the fire.</summary>
    void Pot(double x, double z)
    {
        var place = Place(x, z);
        // Each stick leans past the middle, to −0.08 at a height of 1.5, so that the three cross
        // at about 1.36. The cord from the pot ends at just that height.
        for (int i = 0; i < 3; i++)
            Add(place, new(Rgb(0x6a4c34)), Shapes.Rod(Point(0.75, 0, 0), Point(-0.08, 1.5, 0), 0.035, sides: 4).Turned(0, 120 * i + 90));
        Add(place, new(Rgb(0x34302c)) { Gloss = 0.3 }, Shapes.Lathe([(0.1, 0.42), (0.34, 0.52), (0.4, 0.72), (0.35, 0.84)], 12),
            Shapes.Rod(Point(0, 0.84, 0), Point(0, 1.36, 0), 0.015, sides: 4));
        // Lies level with the rim at 0.84; its 0.3 stays within the rim's 0.35.
        Add(place, new(Rgb(0xf0e4c4)) { Gloss = -1, Outline = 0 }, Shapes.Ball(0, 0.84, 0, 0.3, 0.04, 0.3));
        // Stones every 45 degrees. Rock and Fire take scene units, so x and z are added by hand,
        // unlike for the parts above, which get them from place.
        for (int i = 0; i < 8; i++) Camp.Rock(x + 0.5 * Math.Cos(i * Math.Tau / 8), z + 0.5 * Math.Sin(i * Math.Tau / 8), 0.15, i);
        Works.Fire(Point(x, 0, z + 0.15), 0.65);
    }
}
