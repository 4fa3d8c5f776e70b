/*
 * Sets up the tournament ground: Build fixes lens and light, stores sky and fog as callbacks that
 * paint later, and hands one Set to Ring, JudgesHall and Stand, which add their shapes to it. The
 * two flanks come from one loop, in which side mirrors places and turns. Tints, sizes and gaps
 * draw on the set's seeded chance, so the picture repeats from build to build, but a draw added or
 * moved changes what is drawn after it.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>The tournament ground in the afternoon: a ring of sand, the judges' hall between two drums, full stands at the sides.</summary>
static class Arena
{
    static readonly SKColor[] s_cloths = [Crimson, Indigo, Ochre, Rgb(0x3f8a55), Palette.Paper, Rgb(0x7d6a94)];

    public static Set Build()
    {
        var set = new Set(new(3.6, 13, 430), new()
        {
            ToSun = new(-0.85f, 0.42f, 0.12f), Sun = Rgb(0x98703c), Shade = (Rgb(0x8c90ac), Rgb(0x887470)),
            Haze = (Rgb(0xe0c8a4), -3, -40, 0.62), Vignette = Rgb(0x80707c), Shadows = 24,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(460, 0x6c94b0, 0xb8c8c0, 0xf8dca8);
            canvas.Streak(420, 150, 520, Palette.Cream.At(0.5));
            canvas.Streak(1500, 110, 420, Palette.Cream.At(0.45));
            canvas.Range(520, 330, Rgb(0x7890a0), Rgb(0xa8b4b0), 21);
        };
        set.Ground(Rgb(0xa08868), -26);
        Ring(set);
        JudgesHall(set);
        foreach (int side in BothSides)
        {
            set.Masonry(At(6.4 * side, 0, -7.2), 3.3, 0.72, 2.4, Stone);
            set.Drum(At(6.4 * side, 0.9, -8.4, -18 * side, 1.15));
            Stand(set, At(13.6 * side, 0, -11.6, -28 * side), side < 0 ? Indigo : Crimson);
            set.Pine(At(7.4 * side, 0, -24, size: 1.1), Rgb(0x587c60), 0.2 * side);
            set.Rack(At(8.4 * side, 0, -1.6, -50 * side, 0.9));
            set.Brazier(At(2.7 * side, 0, -8.6, size: 0.8), 0.4);
            // For side 1 the flags stand at x 7.4 and 12, for side -1 at -9 and -13.6, since the
            // shift of 0.8 is not mirrored.
            foreach (var (i, sign) in (side < 0 ? "魏漢" : "蜀吳").Index())
                set.Flag(At((8.2 + 4.6 * i) * side - 0.8, 0, -16 - i, size: 1.3), $"{sign}",
                    sign switch { '魏' => Indigo, '蜀' => Rgb(0x3f8a55), '吳' => Crimson, _ => Rgb(0xb8862c) }, 7.2);
        }
        set.Veils.Add((-7, canvas => canvas.Fog(690, 110, Rgb(0xf4dcb0).At(0.12))));
        return set;
    }

    static void Ring(Set set)
    {
        // Scaled first, then moved: the round ring becomes an ellipse whose sand, 7.4 in radius,
        // runs from z -6.48 to 4.48. The kerb takes the same matrix and so keeps to its edge.
        var place = Matrix4x4.CreateScale(1, 1, 0.74f) * Move(0, 0, -1);
        // The disc is turned by 90 degrees for the projection and turned back, so the shape ends
        // as it began. Because its finish has a picture, Set.Add gives it Pattern.Own and a mesh
        // apart from the default one.
        set.Add(new(Picture: Motifs.Rosette(Rgb(0x9a3c28).At(0.24))), place, new(Rgb(0xb89c78)) { Outline = 0 },
            Make.Lathe([(7.4, 0), (7.4, 0.03)], 40).Turned(90).Projected(default, Vector3.UnitX, 15).Turned(-90));
        // At radius 7.6 each of the 44 stones has 1.085 of the circle for its width of 1.05, which
        // leaves a thin joint; another count needs another width.
        for (int i = 0; i < 44; i++)
            set.Add(place, set.Varied(Stone with { Colour = Rgb(0x94897c) }),
                Block(0, 0, 7.6, 1.05, 0.13, 0.55, 0.04).Turned(0, 360.0 * i / 44));
        set.Litter(At(0, 0, 0), 13, 500, Rgb(0x887050), 0.05);
    }

    static void JudgesHall(Set set)
    {
        set.Masonry(At(0, 0, -21), 64, 3, 1, Stone);
        set.Masonry(At(0, 0, -12), 11, 2.1, 5, Stone);
        set.Stairs(At(0, 0, -8.6), 4, 9, Stone, 0.25, 0.4);
        // Nine pieces that rise by 0.25 and recede by 0.4, as the stairs do; being 0.02 larger
        // each way, they overlap without gaps.
        set.Add(Fabric(Crimson), Many(9, i => Block(0, 0.25 * i, -8.72 - 0.4 * i, 2, 0.27, 0.42, 0)));
        new Halls(set.Mesh)
            .Build(new(8.4, 3.6, 3, 5) { Floor = 2.3, RoofHeight = 2.2, Eaves = 1.4, RoofColour = Rgb(0x4f656b) }, At(0, 0, -15));
        foreach (int side in BothSides) set.Rail(At(3.8 * side, 2.28, -12.1), 3.2, Marble, 0.6);
        set.Swags(At(0, 5, -12.8), 8.4, 5, Crimson, 0.7);
        set.Plaque(At(0, 4.9, -11.6), "演武場");
    }

    /// <summary>Rows of onlookers under an awning: at this distance a robe, a head, two eyes and a knot of hair will do.</summary>
    static void Stand(Set set, Matrix4x4 place, SKColor colour)
    {
        const double width = 10;
        for (int row = 0; row < 4; row++)
        {
            set.Add(place, Timber, Block(0, 0, -0.9 * row, width, 0.8 + 0.65 * row, 0.9));
            // The step is drawn anew after each onlooker, so a row holds between 11 and 16 of
            // them.
            for (double x = 0.4 - width / 2; x < width / 2; x += set.Any(0.62, 0.95))
            {
                // The height is that of the row's block, so both formulas must change together.
                // The stand's place is multiplied last, which turns the seats with the stand.
                var seat = At(x, 0.8 + 0.65 * row, -0.9 * row, size: set.Any(0.9, 1.1)) * place;
                var robe = Fabric(s_cloths[(int)set.Any(0, s_cloths.Length)].Mix(Timber.Colour, 0.35f));
                set.Add(seat, robe, Make.Lathe([(0.3, 0), (0.26, 0.42), (0.08, 0.56)], 6),
                    set.Any(0, 1) < 0.25 ? Make.Rod(Point(0.2, 0.4, 0.1), Point(0.36, 0.95, 0.15), 0.08, sides: 4) : new());
                set.Add(seat, new(Tones.Skin) { Gloss = -1, Outline = 0.7 }, Make.Ball(0, 0.7, 0.03, 0.19, 6));
                set.Add(seat, new(Tones.Hair) { Outline = 0 }, Make.Ball(0, 0.78, -0.03, 0.2, 0.16, 0.2, 6),
                    Make.Ball(0, 0.98, -0.03, 0.08, 4),
                    Many(2, eye => Block(0.14 * eye - 0.07, 0.66, 0.2, 0.035, 0.055, 0.03, 0)));
            }
        }
        set.Add(place, Fabric(colour, Pattern.Clouds), Many(8, i => Block((i - 3.5) * width / 8, 0.1, 0.5, width / 8 - 0.1, 1, 0.05)));
        set.Add(place, Lacquer, Many(4, i => Pole((i - 1.5) * width / 3, 0, 0.6, 4.7, 0.1)), Block(0, 1.1, 0.55, width, 0.12, 0.14));
        set.Awning(Move(0, 4.7, 0.9) * place, width + 0.6, 4, colour, colour.Darker(0.18f));
    }
}
