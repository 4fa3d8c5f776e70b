/*
 * Settles fields, trees and hamlets where the ground allows. Masks of rock, farmland and desert
 * are made once, at construction, and the methods test places against them. Plough paints straight
 * on the canvas, while Woods and Hamlets yield uprights, each a foot and an action that paints it
 * later. Fields, groves and hamlets each start a Random from their own offset to the chart's seed,
 * so a change in the draws of one leaves the others alone.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>Fields, woods and hamlets, on the ground that the mountains have left.</summary>
sealed class Countryside(Site site, Trees trees, Upright[] mountains)
{
    /// <summary>
    /// Each mountain leaves a dark dab a little narrower than itself, centred a fifth of its height
    /// above the foot; from 0.5 upwards a place counts as rock.
    /// </summary>
    readonly Field _rock = new(site.Chart.Size, canvas =>
    {
        foreach (var (foot, _, bulk) in mountains)
            canvas.Dab(foot.X, foot.Y - bulk.Height * 0.2f, bulk.Width * 0.9f, bulk.Height * 0.56f, SKColors.Black);
    });

    readonly Field _farmed = Spread(site.Chart, "fields"), _arid = Spread(site.Chart, "arid");

    /// <summary>Neither rock, field nor desert.</summary>
    public bool IsWild(SKPoint place) => _rock[place] < 0.5f && _farmed[place] < 0.3f && _arid[place] < 0.35f;

    /// <summary>A patchwork on a slanting grid that bends with the land.</summary>
    public void Plough(SKCanvas canvas)
    {
        var chance = new Random(site.Chart.Seed + 3);
        float unit = site.Scale, width = 36 * unit, depth = 19 * unit;
        for (int row = 0; row * depth < site.Chart.Size.Height; row++)
        {
            // The start cancels the slant: row 10 begins at column -6, which the slant of 4 brings
            // to two widths left of the picture. That margin leaves room for the bending.
            for (float column = -row * 0.4f - 2, span; (column + row * 0.4f) * width < site.Chart.Size.Width; column += span)
            {
                span = chance.Between(0.7f, 1.5f);
                // The corners go round the plot, and the furrows below rely on that order. Corner
                // depends on nothing but column and row, so neighbours in a row meet without gaps.
                SKPoint[] plot = [Corner(column, row), Corner(column + span, row), Corner(column + span, row + 1), Corner(column, row + 1)];
                // The spread makes the border of the farmland ragged instead of following the soft
                // patch exactly.
                float farmed = _farmed[plot[0].Towards(plot[2], 0.5f)] + chance.Spread(0.12f);
                // One plot in nine is left out, and a single corner on rock or on ground that is
                // not free is enough to drop a plot.
                if (farmed < 0.27f || chance.Next(9) == 0 || !plot.All(corner => site.IsFree(corner, 3) && _rock[corner] < 0.5f)) continue;
                var crop = chance.Pick(site.Season.Crops);
                float strength = 0.15f + 0.6f * Noise.Step(0.25f, 0.75f, farmed);
                using var shape = Shapes.Polygon(plot);
                canvas.Fill(shape, crop.At(strength));
                // With turn 0 the furrows run down the plot, and a wider plot gets more of them;
                // with turn 1 three run across it.
                int turn = chance.Next(2), furrows = turn == 0 ? (int)(span * 8) : 4;
                for (int i = 1; i < furrows; i++)
                    canvas.Trace([plot[turn].Towards(plot[turn + 1], i / (float)furrows), plot[(turn + 3) % 4].Towards(plot[turn + 2],
                        i / (float)furrows)], crop.Darker(0.4f).At(0.3f * strength), 0.8f * unit);
                canvas.Line(shape, site.Season.Grass.Darker(0.45f).At(0.6f * strength), 0.9f * unit);
            }
        }

        SKPoint Corner(float column, int row)
        {
            float x = (column + (row * 0.4f)) * width, y = row * depth;
            return new(x + 90 * unit * Mottle.At(x / 600 / unit, y / 330 / unit),
                y + 120 * unit * Mottle.At(x / 420 / unit + 6, y / 800 / unit));
        }
    }

    /// <summary>The woods of the chart, and small groves wherever there is room.</summary>
    public IEnumerable<Upright> Woods()
    {
        foreach (var wood in site.Chart.All("wood"))
        {
            var chance = wood.Chance();
            // Without words the wood takes the season's first three trees, so a season must name
            // at least three or the slice throws.
            string[] kinds = wood.Word == "" ? site.Season.Trees[..3] : wood.Word.Split(' ');
            // The number grows with the square of the size, which keeps the density even: size 100
            // at scale 1 tries 110 trees.
            foreach (var middle in wood.Points)
                foreach (var tree in Grove(middle, wood.Size, (int)MathF.Pow(wood.Size / 9.5f / site.ScaleAt(middle), 2), kinds, chance))
                    yield return tree;
        }
        var wild = new Random(site.Chart.Seed + 4);
        foreach (var middle in site.Scatter(wild, 105 * site.Scale, 70 * site.Scale)
            .Where(place => IsWild(place) && Mottle.At(place.X / 420, place.Y / 300 + 11) > 0))
        {
            // Near the shore a grove is all willow if the season has it. Elsewhere the first tree
            // is named again beside a random one of three, so on average it makes up two thirds of
            // the trees.
            string[] kinds = site.Shore[middle] < 40 * site.Scale && site.Season.Trees.Contains("willow")
                ? ["willow"]
                : [wild.Pick(site.Season.Trees[..3]), site.Season.Trees[0]];
            foreach (var tree in Grove(middle, 26 * site.Scale, wild.Next(3, 10), kinds, wild)) yield return tree;
        }
    }

    public IEnumerable<Upright> Hamlets()
    {
        var chance = new Random(site.Chart.Seed + 5);
        foreach (var place in site.Scatter(chance, 170 * site.Scale, 110 * site.Scale))
        {
            // The seed is drawn before the place is tested, so a refused place uses up the same
            // number and the later hamlets keep their looks.
            int seed = chance.Next();
            if (_farmed[place] > 0.2f && _rock[place] < 0.5f && site.IsFree(place, 30 * site.Scale))
                yield return new(place,
                    canvas => canvas.Placed(place, 0.75f * site.Scale, () => Dwellings.Hamlet(new(canvas, site.Season.Snowy), new(seed))));
        }
    }

    IEnumerable<Upright> Grove(SKPoint middle, float reach, int count, string[] kinds, Random chance)
    {
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(chance.Between(0, MathF.Tau));
            // The power of 0.65 crowds the middle: half the trees fall within 0.64 of the reach,
            // where an even spread would need 0.71.
            var foot = middle + new SKPoint(cos * 1.3f, sin * 0.6f).Times(reach * MathF.Pow(chance.NextSingle(), 0.65f));
            // All three are drawn before the test, so a refused tree does not alter the next. The
            // painter gets a seed rather than the shared Random, and so draws the same tree
            // whenever it runs.
            var (kind, height, seed) = (chance.Pick(kinds), chance.Between(18, 31) * site.ScaleAt(foot), chance.Next());
            // Room is asked at 0.7 of the height above the foot, where the crown will be.
            if (_rock[foot] < 0.5f && site.IsFree(foot, 5) && site.Room[foot.X, foot.Y - height * 0.7f] > 2)
                yield return new(foot, canvas => trees.Put(canvas, kind, foot, height, new(seed)));
        }
    }

    static Field Spread(Chart chart, string kind) => Field.Patches(chart, kind, across: 4, down: 2.2f);
}
