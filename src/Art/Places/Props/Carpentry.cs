/*
 * Builds floors, columns, walls, rails, stairs and roofs from blocks and lathed shapes and adds
 * them to a set. Floors are laid straight into the set's coordinates, piece by piece, over a
 * darker bed that shows in the joints; the rest is placed by a matrix. Walls and rails first round
 * their width to a whole number of bays and then derive posts and panels from it, so the ends meet
 * the width exactly. Heights given to Block are those of its foot.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>Floors, walls and what holds them. Walls and rails run along x, with their middle at the origin.</summary>
static class Carpentry
{
    extension(Set set)
    {
        /// <summary>Boards that run towards the viewer and end at height 0.</summary>
        public void Boards(double width, double back, Paint wood, float polish)
        {
            const double board = 0.62, front = 7;
            // The bed ends at -0.02, just under the boards, and is what one sees through the gaps
            // of 0.025 between them.
            set.Add(DarkWood with { Colour = wood.Colour.Darker(0.7f) }, Block(0, -0.3, (back + front) / 2, width, 0.28, front - back));
            for (double x = -width / 2; x < width / 2; x += board)
                for (double z = back, length; z < front; z += length)
                {
                    // The last board is cut to what is left. The extra 0.1 carries z past the
                    // front, which ends the loop, and keeps every length above 0.1, so that the
                    // 0.04 taken off for the joint can't make it negative.
                    length = Math.Min(set.Any(2.5, 6), front - z + 0.1);
                    set.Add(new(Mirror: polish), Move(x, 0, z + length / 2), set.Varied(wood, 0.1) with { Outline = 0 },
                        Block(0, -0.1, 0, board - 0.025, 0.1, length - 0.04, 0));
                }
        }

        /// <summary>Slabs in rows that are set off against each other; they end at height 0.</summary>
        public void Flagstones(double width, double back, double front, Paint stone, float polish = 0, double slab = 1.7)
        {
            // Wider than the floor by one slab, because rows are shifted and slabs reach over the
            // sides.
            set.Add(stone with { Colour = stone.Colour.Darker(0.45f) },
                Block(0, -0.5, (back + front) / 2, width + slab, 0.49, front - back));
            // A row is laid if its middle lies before the front, so the last may reach past it by
            // less than half a slab: from 0 to 6, the fourth has its middle at 5.95 and ends at
            // 6.8. Odd rows begin half a slab further right.
            for (int row = 0; back + (row + 0.5) * slab < front; row++)
                for (double x = row % 2 * slab / 2 - width / 2; x < width / 2; x += slab)
                    set.Add(new(Mirror: polish), Move(x, 0, back + (row + 0.5) * slab), set.Varied(stone, 0.06) with { Outline = 0 },
                        Block(0, -0.1, 0, slab - 0.035, 0.1, slab - 0.06, 0));
        }

        /// <summary>A column on a stone, with brackets at its head.</summary>
        public void Column(Matrix4x4 place, double height, Paint paint, double radius = 0.3)
        {
            set.Add(place, Stone, Make.Lathe([(1.6 * radius, 0), (1.7 * radius, 0.14), (1.5 * radius, 0.3), (1.15 * radius, 0.36)], 14));
            set.Add(place, paint, Make.Lathe([(radius, 0.3), (0.92 * radius, height)], 14));
            set.Add(place, Bronze, Make.Lathe([(1.06 * radius, 0.36), (1.06 * radius, 0.56)], 14),
                Make.Lathe([(radius, height - 0.95), (radius, height - 0.83)], 14));
            // These two and the teal one between them are measured from the top and stack without
            // a gap: they meet at 0.46 and 0.24 below the head and end at the full height. The
            // height should exceed about 1.5, or the upper ring runs into the lower.
            set.Add(place, DarkWood, Block(0, height - 0.66, 0, 3.4 * radius, 0.2, 1.4 * radius, 0.05),
                Block(0, height - 0.24, 0, 7 * radius, 0.24, 1.4 * radius, 0.08));
            set.Add(place, new(Teal), Block(0, height - 0.46, 0, 5.2 * radius, 0.22, 1.4 * radius, 0.08));
        }

        /// <summary>Plaster between posts, over a skirting of boards.</summary>
        public void Wall(Matrix4x4 place, double width, double height, Paint plaster)
        {
            // Bays are about 3 wide: a width of 10 gives 3 bays, 4 posts and 6 panels. At least
            // one is kept, since the widths below are divided by it.
            int bays = Math.Max(1, (int)Math.Round(width / 3));
            set.Add(place, plaster, Block(0, 0, -0.15, width, height, 0.3, 0));
            set.Add(place, Timber with { Pattern = Pattern.Planks },
                Many(2 * bays, i => Block(width * ((i + 0.5) / bays / 2 - 0.5), 0, 0, width / bays / 2, 1.1, 0.08, 0)));
            // The cast matters: in whole numbers i / bays would be 0 for all posts but the last.
            set.Add(place, DarkWood, Many(bays + 1, i => Block(width * ((double)i / bays - 0.5), 0, 0, 0.26, height, 0.24)),
                Block(0, 1.1, 0, width, 0.16, 0.2));
        }

        /// <summary>A bank of bricks under a coping of stone; the origin is at the foot of its front.</summary>
        public void Masonry(Matrix4x4 place, double width, double height, double depth, Paint stone)
        {
            set.Add(place, stone with { Pattern = Pattern.Bricks },
                Block(0, 0, -depth / 2, width, height, depth, 0).Projected(default, Vector3.UnitX, 3));
            // The coping lies on top of the given height, so the whole is 0.18 higher, and it juts
            // out by 0.12 on each side.
            set.Add(place, stone, Block(0, height, -depth / 2, width + 0.24, 0.18, depth + 0.24));
        }

        /// <summary>A frame filled with bars; with a colour, there is paper behind them that shines.</summary>
        public void Lattice(Matrix4x4 place, double width, double height, SKColor? paper = null, double pitch = 0.3)
        {
            int across = (int)Math.Round(width / pitch), up = (int)Math.Round(height / pitch);
            set.Add(place, DarkWood, Many(2, i => Block((i - 0.5) * width, 0, 0, 0.16, height, 0.16)),
                Many(2, i => Block(0, i * height - 0.08, 0, width + 0.16, 0.16, 0.18)));
            // Upright bars fill the whole width, but level ones stand only near the foot, the head
            // and the middle: with 8 steps they are 1, 2, 4, 6 and 7. The others yield an empty
            // shape.
            set.Add(place, DarkWood with { Outline = 0 },
                Many(across, i => Block(width * ((double)i / across - 0.5), 0, 0, 0.05, height, 0.05, 0)),
                Many(up, i => i is 1 or 2 || i >= up - 2 || i == up / 2 ? Block(0, height * i / up, 0, width, 0.05, 0.05, 0) : new()));
            // The paper lies behind the bars, whose backs are at -0.025. Without a colour the
            // frame stays open.
            if (paper is { } colour)
                set.Add(new(Glow: 1.1f), place, new(colour) { Shade = -0.2, Outline = 0 }, Sheet(0, 0, -0.04, width, height));
        }

        public void Rail(Matrix4x4 place, double width, Paint paint, double height = 1)
        {
            // A width of 5 gives 3 bays of 1.67, with 4 posts and 12 thin bars. The bars stand at
            // the middles of quarter bays, so none meets a post, and run from the lowest rail into
            // the middle one.
            int bays = Math.Max(1, (int)Math.Round(width / 1.7));
            double bay = width / bays;
            set.Add(place, paint, Many(bays + 1, i => Block(i * bay - width / 2, 0, 0, 0.2, 1.12 * height, 0.2)),
                Many(bays + 1,
                    i => Make.Lathe([(0.06, 0), (0.125, 0.1), (0.09, 0.2), (0, 0.3)], 7).At(i * bay - width / 2, 1.12 * height, 0)));
            set.Add(place, paint, Block(0, 0.88 * height, 0, width, 0.11, 0.13), Block(0, 0.58 * height, 0, width, 0.07, 0.09),
                Block(0, 0.12 * height, 0, width, 0.09, 0.09));
            set.Add(place, paint with { Outline = 0.7 },
                Many(4 * bays, i => Block((i + 0.5) * bay / 4 - width / 2, 0.15 * height, 0, 0.09, 0.45 * height, 0.06, 0)));
        }

        /// <summary>Steps that rise away from the viewer, from the origin.</summary>
        public void Stairs(Matrix4x4 place, double width, int steps, Paint paint, double rise = 0.24, double tread = 0.45)
        {
            for (int i = 0; i < steps; i++)
            {
                // All steps end at the same back edge, and each begins one tread further in: with
                // 4 steps of 0.45, the second runs from z -0.45 to -1.8. Each therefore rests on
                // the one below.
                set.Add(place, paint with { Shade = 0.1, Outline = 0 },
                    Block(0, i * rise, -(i + steps) * tread / 2, width, rise - 0.06, (steps - i) * tread, 0));
                // The slab on top ends at the full rise and juts out 0.06 at the front; half of
                // that goes into the shift, so the back stays put.
                set.Add(place, set.Varied(paint, 0.04) with { Outline = 0.45 },
                    Block(0, (i + 1) * rise - 0.07, -(i + steps) * tread / 2 + 0.03, width + 0.08, 0.07, (steps - i) * tread + 0.06));
            }
        }

        /// <summary>The tiled roof of the city's halls, with its eaves at the origin.</summary>
        public void Roof(Matrix4x4 place, double width, double depth, double height, SKColor tiles)
        {
            // Where the depth comes near the width, half their difference falls to 0 or below, and
            // 0.2 takes its place. The builder hands over each paint with its shapes, and the
            // callback adds them at this place.
            new Roof(width / 2, depth / 2, Math.Max(0.2, (width - depth) / 2), height)
                .Build(Make, (paint, shapes) => set.Add(place, paint, shapes), tiles);
            set.Add(place, DarkWood, Block(0, -0.12, 0, 0.72 * width, 0.1, 0.72 * depth));
        }

        /// <summary>A lacquer board with golden characters, read from left to right.</summary>
        public void Plaque(Matrix4x4 place, string words)
        {
            // Each character takes 0.8, with 0.5 for the margins: four make 3.7. The sheet at 0.07
            // lies just before the golden board, whose face is at 0.06.
            double width = 0.8 * words.Length + 0.5;
            set.Add(place, Gold, Block(0, -0.06, 0, width + 0.12, 1.12, 0.12));
            set.Add(new(Picture: Motifs.Words(words, width, 1, Palette.BrightGold)), place,
                new(Rgb(0x2c1c1a)) { Outline = 0 }, Sheet(0, 0, 0.07, width, 1));
        }
    }
}
