/*
 * Furnishes rooms with tables, vessels, shelves and containers, made mostly of blocks and of
 * profiles turned on a lathe. Larger pieces build on smaller ones: Meal calls Table, Vase and
 * Basket, and Shelves leaves its contents to a callback. Layers that would share a plane, such as
 * labels, bands and pictures, are set a little way out so that they show.
 */
using Qingshi.Art.Models;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>What stands in rooms, with its foot at the origin.</summary>
static class Furniture
{
    /// <summary>
    /// Table measures its parts from this height and Meal stands its dishes on it, so a change
    /// moves both together.
    /// </summary>
    public const double TableTop = 0.62;

    static readonly SKImage s_wine = Motifs.Words("酒", 1, 1, Palette.Ink);
    static readonly Paint s_celadon = new(Rgb(0x9cc0a8)) { Shade = 0.25, Gloss = 0.5 };

    extension(Set set)
    {
        /// <summary>A low lacquer table with raised ends.</summary>
        public void Table(Matrix4x4 place, double width = 2.2)
        {
            // The end pieces rise to 0.07 above the top, which makes the raised ends.
            set.Add(place, DarkWood with { Gloss = 0.2 }, Block(0, TableTop - 0.1, 0, width, 0.1, 1),
                Many(2, i => Block((i - 0.5) * width, TableTop - 0.06, 0, 0.1, 0.13, 1.02, 0.04)));
            // The legs stand in from the ends, at -0.85 and 0.85 for a width of 2.2, and reach up
            // to the underside of the top. The width must exceed 0.5, or they meet.
            set.Add(place, Lacquer, Block(0, TableTop - 0.22, 0, width - 0.2, 0.12, 0.86),
                Many(2, i => Block((i - 0.5) * (width - 0.5), 0, 0, 0.13, TableTop - 0.1,
                    0.7).With(Block((i - 0.5) * (width - 0.5), 0, 0, 0.22, 0.09, 0.95))));
        }

        /// <summary>A table with wine and fruit on it.</summary>
        public void Meal(Matrix4x4 place)
        {
            set.Table(place);
            // Only after the table is added does the place move up to its top; the dishes below
            // are scaled first and then set down there.
            place = Move(0, TableTop, 0) * place;
            set.Vase(At(-0.6, 0, -0.1, size: 0.5) * place);
            set.Add(place, Lacquer,
                Many(2, i => Make.Lathe([(0.05, 0), (0.13, 0.11), (0.1, 0.1)], 8).At(0.28 * i - 0.25, 0, 0.25 - 0.3 * i)));
            set.Basket(At(0.55, 0, 0, size: 0.55) * place, Rgb(0xf0a080));
        }

        public void Mat(Matrix4x4 place, SKColor cushion)
        {
            set.Add(place, Straw, Block(0, 0, 0, 1.5, 0.05, 1.3));
            // The cushion's lowest point is at 0.02, so it sinks slightly into the mat, which is
            // 0.05 thick.
            set.Add(place, Fabric(cushion), Make.Ball(0, 0.13, 0, 0.52, 0.11, 0.48, 12, 0.6));
        }

        // Each pair is a radius and a height, from the foot up: the belly is widest at 0.48 and
        // the lip ends at 1.05.
        public void Vase(Matrix4x4 place) =>
            set.Add(place, s_celadon,
                Make.Lathe([(0.17, 0), (0.15, 0.06), (0.32, 0.3), (0.33, 0.48), (0.12, 0.72), (0.09, 0.92), (0.17, 1.05)], 10));

        /// <summary>A glazed wine jar, tied up with red cloth.</summary>
        public void Jar(Matrix4x4 place, bool labelled = true)
        {
            // A number from the set picks one of two glazes, the first below 0.6, and Varied then
            // shifts it, so that jars in a row differ.
            set.Add(place, set.Varied(new(Rgb(set.Any(0, 1) < 0.6 ? 0x7a4630u : 0x4c4038u)), 0.18) with { Shade = 0.35, Gloss = 0.45 },
                Make.Lathe([(0.26, 0), (0.41, 0.22), (0.48, 0.5), (0.45, 0.7), (0.33, 0.86), (0.21, 0.93)], 12));
            // The wave makes seven folds, deepest where up is 0 and gone where it is 1.
            set.Add(place, Fabric(Crimson), Make.Lathe([(0.33, 0.87), (0.21, 0.97), (0.26, 1.04), (0.17, 1.12), (0, 1.14)],
                12, wave: (angle, up) =>
                1 + 0.14 * (1 - up) * Math.Cos(7 * angle)));
            // The label bulges with the belly: its z is 0.495 near the middle, against a radius of
            // 0.48, and falls off towards the edges, so it neither sinks into the jar nor stands
            // off it.
            if (labelled) set.Add(new(Picture: s_wine), place, new(Rgb(0xd8482f)) { Outline = 0 }, Cloth(4, 4, (across, down) =>
                Point(0.42 * (across - 0.5), 0.72 - 0.42 * down,
                    0.495 - 0.2 * (across - 0.5) * (across - 0.5) - 0.12 * (down - 0.45) * (down - 0.45))));
        }

        /// <summary>A flat basket heaped with something round.</summary>
        public void Basket(Matrix4x4 place, SKColor fruit)
        {
            set.Add(place, Straw with { Pattern = Pattern.Planks },
                Make.Lathe([(0.36, 0), (0.52, 0.26), (0.55, 0.3), (0.46, 0.28)], 10, tilesAround: 5));
            // The first six lie in a ring, 60 degrees apart. The last two lie higher and closer
            // in, at 70 and 250 degrees, opposite each other.
            set.Add(place, new(fruit) { Shade = 0.3, Outline = 0.6, Crease = 80 },
                Many(8, i => Make.Ball(0, i < 6 ? 0.36 : 0.56, i < 6 ? 0.29 : 0.12, 0.17, 6).Turned(0, i < 6 ? 60 * i : 180 * i + 70)));
        }

        /// <summary>Open shelves; <paramref name="fill"/> is called for the middle of each compartment's floor.</summary>
        public void Shelves(Matrix4x4 place, int columns, int rows, double width, double height, Action<Matrix4x4> fill)
        {
            set.Add(place, DarkWood with { Colour = Rgb(0x40281f) }, Block(0, 0, -0.45, columns * width, rows * height, 0.06, 0));
            set.Add(place, Timber, Many(columns + 1, i => Block((i - columns / 2.0) * width, 0, 0, 0.11, rows * height, 0.9)),
                Many(rows + 1, i => Block(0, i * height, 0, columns * width + 0.2, 0.09, 0.94)));
            // Goes from left to right and from the lowest row up; i / columns drops the fraction
            // to give the row. The 2.0 keeps an even number centred: two columns lie at -0.5 and
            // 0.5 of a width. The 0.09 is the thickness of the board they stand on.
            for (int i = 0; i < columns * rows; i++)
                fill(Move((i % columns - (columns - 1) / 2.0) * width, i / columns * height + 0.09, 0.08) * place);
        }

        /// <summary>A standing screen with a picture in a lacquer frame.</summary>
        public void Screen(Matrix4x4 place, double width, double height, SKImage picture, Paint ground)
        {
            set.Add(place, DarkWood, Block(0, 0.2, 0, width + 0.4, height + 0.4, 0.16),
                Many(2, i => Block((i - 0.5) * width, 0, 0, 0.34, 0.42, 0.9, 0.1)));
            // The faces step forward, with the frame at 0.08, the gold at 0.09 and the picture at
            // 0.1, so each shows round the next. The gold leaves a border of 0.06.
            set.Add(place, Gold, Block(0, 0.34, 0.04, width + 0.12, height + 0.12, 0.1));
            set.Add(new(Picture: picture), place, ground with { Outline = 0 }, Sheet(0, 0.4, 0.1, width, height));
        }

        /// <summary>A bronze cauldron with three legs and two ears.</summary>
        public void Cauldron(Matrix4x4 place)
        {
            set.Add(place, Bronze,
                Make.Lathe([(0.2, 0.45), (0.58, 0.56), (0.72, 0.85), (0.68, 1.2), (0.8, 1.28), (0.8, 1.34), (0.62, 1.32)], 16),
                Many(3, i => Make.Sweep([(0, 0, 0.56, 0.12, 0.12), (0, 0.25, 0.46, 0.08, 0.08), (0, 0.68, 0.5, 0.16, 0.16)], 6)
                    .Turned(0, 120 * i + 60)),
                Many(2, i => Make.Hoop(angle => Point(0.72 + 0.06 * Math.Cos(angle), 1.42 + 0.26 * Math.Cos(angle), 0.2 * Math.Sin(angle)),
                    0.055, 0.055,
                    flat: Vector3.UnitX).Turned(0, 180 * i)));
            // The band follows the bowl's slope less than 0.02 outside it. It is open, so that no
            // lid closes it across the inside.
            set.Add(place, new(Teal) { Pattern = Pattern.Lozenges, Gloss = 0.3, Outline = 0 },
                Make.Lathe([(0.73, 0.9), (0.705, 1.14)], 16, open: true, tilesAround: 4));
        }

        public void Crate(Matrix4x4 place)
        {
            set.Add(place, set.Varied(Timber) with { Pattern = Pattern.Planks }, Block(0, 0, 0, 1, 0.8, 0.9));
            // The bands stand 0.03 out from the sides, and the upper one ends at 0.81, just over
            // the top.
            set.Add(place, DarkWood, Many(2, i => Block(0, 0.7 * i, 0, 1.06, 0.11, 0.96)));
        }

        public void Tub(Matrix4x4 place)
        {
            set.Add(place, Timber with { Pattern = Pattern.Planks },
                Make.Lathe([(0.46, 0), (0.56, 0.75), (0.5, 0.75), (0.49, 0.62)], 14, tilesAround: 4));
            set.Add(place, Iron, Make.Lathe([(0.49, 0.12), (0.5, 0.2)], 14), Make.Lathe([(0.55, 0.52), (0.56, 0.6)], 14));
            // The water's disc reaches the inner wall and covers the end of the profile at 0.62,
            // so the tub needs no inside below that.
            set.Add(place, new(Rgb(0x4a7080)) { Outline = 0 }, Pole(0, 0.6, 0, 0.06, 0.5));
        }

        // The profile narrows to 0.1 at the neck and opens again above it, as if tied. The five
        // folds grow with up, so the foot stays round.
        public void Sack(Matrix4x4 place) => set.Add(place, set.Varied(Fabric(Rgb(0xc4ab80), Pattern.Folds)), Make.Lathe(
            [(0.34, 0), (0.46, 0.16), (0.43, 0.55), (0.26, 0.8), (0.1, 0.9), (0.2, 1.06)], 11,
            wave: (angle, up) => 1 + 0.1 * up * Math.Cos(5 * angle)));
    }
}
