/*
 * Finds room for mountains and knolls, and paints them when their turn comes. Range and Knolls
 * choose feet and heights, test them with Fits and yield uprights whose painting is put off until
 * all are sorted by depth. Mountain and Knoll then build each from overlapping folds, back to
 * front, with Moss along the crests. Each upright carries a seed of its own, so the order of
 * painting does not alter its shape.
 */
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>Ranges, built of mountains, built of folds. They shrink or give way rather than hide a road or a river.</summary>
sealed class Mountains(Site site, Trees trees)
{
    public IEnumerable<Upright> Range(Feature range)
    {
        var chance = range.Chance();
        var rock = range.Word == "" ? site.Season.Rock : Charts.RockOf(range.Word);
        var spine = Curve.Through(range.Points, range.Size * rock.Breadth * 0.4f);
        // Of nine points, the host at i = 4 gets rank 1.25 and the one at i = 1 about 1.06. A
        // spine of fewer than three points has no ends to sink to, so its rank stays 1.
        for (int i = 0; i < spine.Length; i++)
        {
            // Hosts and guests take turns, and the range sinks towards its ends.
            float rank = spine.Length < 3
                ? 1
                : (i % 3 == 1 ? 1.25f : chance.Between(0.6f, 0.95f)) * (0.7f + 0.3f * MathF.Sin((i + 0.5f) / spine.Length * MathF.PI));
            // A pale row behind, the high ridge, a lower row before it, and hills before that.
            foreach (var (forward, share) in new[] { (-0.26f, chance.Between(0.6f, 0.9f)), (0f, rank),
                (0.3f, chance.Between(0.1f, 0.6f)), (0.5f, chance.Between(0, 0.26f)) })
            {
                // Rows away from the ridge are strewn more widely along it: by up to 0.1 of the
                // range's size on the ridge, but 0.8 in the foremost row.
                var foot = spine[i] + new SKPoint(chance.Spread(0.1f + 1.4f * MathF.Abs(forward)), forward + chance.Spread(0.13f))
                    .Times(range.Size);
                var build = (forward < 0
                    ? Veiled(rock) : rock) with { Breadth = rock.Breadth * (1 + 2 * MathF.Max(0, forward)) * chance.Between(0.85f, 1.15f) };
                // A mountain that does not fit loses a tenth of its height at a time, and is left
                // out once it is down to Lowest.
                float height = range.Size * share;
                while (height > Lowest && !Fits(foot, height, build)) height *= 0.9f;
                // Drawn even for a mountain that is left out, so that the numbers for those after
                // it do not shift.
                int seed = chance.Next();
                if (height > Lowest)
                    yield return new(foot, canvas => Mountain(canvas, build, foot, height, new(seed)), new(height * build.Breadth, height));
            }
        }
    }

    /// <summary>Low swells of the ground, here and there on the plains.</summary>
    public IEnumerable<Upright> Knolls(Func<SKPoint, bool> isOpen)
    {
        var chance = new Random(site.Chart.Seed + 2);
        var rock = site.Season.Rock with
        {
            Breadth = 7, Blunt = 1.7f, Rough = 0.55f, Inked = 0.7f,
            Slope = site.Season.Rock.Slope.Mix(site.Season.Grass, 0.55f), Foot = site.Season.Rock.Foot.Mix(site.Season.Earth, 0.3f),
        };
        foreach (var foot in site.Scatter(chance, 120 * site.Scale, 60 * site.Scale))
        {
            // Height and seed are drawn before the tests, so a knoll that is turned down does not
            // change the next one's.
            float height = chance.Between(12, 32) * site.Scale;
            int seed = chance.Next();
            if (Mottle.At(foot.X / 500, foot.Y / 300 + 3) > -0.02f && isOpen(foot) && Fits(foot, height, rock))
                yield return new(foot, canvas => Knoll(canvas, rock, foot, height, new(seed)));
        }
    }

    float Lowest => 20 * site.Scale;

    /// <summary>
    /// Lines thicken more slowly than things grow: at scale 4 they are twice as wide.
    /// </summary>
    float Line => MathF.Sqrt(site.Scale);

    /// <summary>
    /// Paler towards the mist, as distance asks. Halving Inked also means fewer spurs in Mountain,
    /// and less Wooded means fewer trees and less moss.
    /// </summary>
    Rock Veiled(Rock rock) => rock with
    {
        Summit = rock.Summit.Mix(site.Season.Mist, 0.36f), Slope = rock.Slope.Mix(site.Season.Mist, 0.42f),
        Foot = rock.Foot.Mix(site.Season.Mist, 0.5f),
        Wooded = rock.Wooded * 0.3f, Inked = rock.Inked * 0.5f,
    };

    /// <summary>
    /// Samples a triangle a little narrower than the painted mountain, in rows from 0.05 to 0.95 of
    /// its height. The width shrinks with the height, so a smaller mountain may pass where a larger
    /// one fails.
    /// </summary>
    bool Fits(SKPoint foot, float height, Rock rock)
    {
        // Below a horizon, summits keep at least 16 from the top edge. The further margin hangs on
        // foot.X alone, so it stays the same while Range lowers the height.
        if (site.Chart.Horizon > 0 && foot.Y - height < 16 + 50 * Noise.Speck((int)foot.X, 0, 1)) return false;
        for (float up = 0.05f; up <= 1; up += 0.1f)
        {
            for (float side = -1; side <= 1; side += 0.25f)
            {
                // Water is forbidden under the lowest 0.3 of the height, and without a horizon
                // under 0.85 of it.
                var place = foot + new SKPoint(side * (1.08f - up) * rock.Breadth * 0.4f, -up).Times(height);
                // A summit may stand against open water, but not cut a river in two.
                if (site.Room[place] < 2 || (site.Shore[place] < 2 && (up < 0.3f || site.Chart.Horizon == 0 && up < 0.85f))) return false;
            }
        }
        return true;
    }

    void Mountain(SKCanvas canvas, Rock rock, SKPoint foot, float height, Random chance)
    {
        // Mountains up to 40 units high take no summit colour, those from 150 all of it.
        float half = height * rock.Breadth / 2, blue = Noise.Step(40, 150, height / site.Scale), side = chance.Next(2) * 2 - 1;

        // Two companions behind, the host, and then spurs that step down from it in a zigzag.
        Put(side * chance.Between(0.3f, 0.46f), chance.Between(0.66f, 0.86f), 0.08f, 0.55f);
        Put(-side * chance.Between(0.36f, 0.56f), chance.Between(0.48f, 0.68f), 0.06f, 0.5f);
        Put(0, 1, 0.04f, 0.74f);
        // A height of 135 at scale 1, with Rough 0.7 and Inked 1, gives 5 spurs; veiled rock gives
        // 2.
        int spurs = (int)Math.Clamp(height / site.Scale / 26 * (0.3f + rock.Rough) * rock.Inked, 1, 8);
        for (int i = 1; i <= spurs; i++)
        {
            // Of 5 spurs the first tops out near 0.8 of the height and the last near 0.23. The 0.6
            // keeps down below 1, so even the last has some height left.
            float down = i / (spurs + 0.6f);
            side = -side;
            Put(side * down * chance.Between(0.15f, 0.75f), 0.94f - 0.8f * down + chance.Spread(0.04f),
                0.04f - 0.14f * down, 0.56f - 0.16f * down);
        }
        // Trees gather on the side of the last spur. Each stands a little lower than the one
        // before and so overlaps it, and the kind changes after every four.
        for (int i = 0; i < rock.Wooded * half / 14 / site.Scale; i++)
        {
            var place = foot + new SKPoint(side * half * 0.4f + chance.Spread(half * 0.4f), height * 0.04f + i * 0.7f);
            if (site.IsFree(place, 6))
                trees.Put(canvas, site.Season.Trees[i / 4 % 2], place, chance.Between(16, 25) * site.ScaleAt(place), chance);
        }

        // Places and sizes are shares of the mountain's own.
        void Put(float right, float top, float bottom, float reach)
        {
            // Leaning moves the summit off centre but leaves the whole width at twice the reach.
            float lean = chance.Spread(0.22f);
            var fold = new Fold(rock, foot + new SKPoint(right * half, -top * height), (top - bottom) * height,
                reach * half * (1 + lean), reach * half * (1 - lean), chance);
            fold.Paint(canvas, blue * Noise.Step(0.25f, 0.85f, top), Line);
            fold.Wrinkle(canvas, Line, chance);
            Moss(canvas, fold, rock, reach * half, chance);
        }
    }

    void Knoll(SKCanvas canvas, Rock rock, SKPoint foot, float height, Random chance)
    {
        for (int i = 0; i < 3; i++)
        {
            float rise = height * (1 - 0.22f * i), half = rise * rock.Breadth / 2, lean = chance.Spread(0.4f);
            // Each fold is 0.22 of the height lower than the last and its foot 0.14 further
            // forward, so the one behind shows above it. The first is not shifted sideways.
            var fold = new Fold(rock, foot + new SKPoint(chance.Spread(0.22f * i) * half * 2, i * height * 0.14f - rise),
                rise, half * (1 + lean), half * (1 - lean), chance);
            fold.Paint(canvas, 0, Line * 0.65f);
            Moss(canvas, fold, rock, half * 0.4f, chance);
        }
    }

    /// <summary>Dots of moss and far firs, in small companies along a crest.</summary>
    void Moss(SKCanvas canvas, Fold fold, Rock rock, float reach, Random chance)
    {
        // The random start makes up for the fraction: a limit of 2.4 gives three groups in 0.4 of
        // cases and otherwise two, so 2.4 on average.
        for (float group = chance.NextSingle(); group < rock.Wooded * reach / 20 / Line; group++)
        {
            float share = chance.Between(0.2f, 0.8f);
            bool firs = chance.Next(3) == 0;
            for (int i = chance.Next(2, 6); i > 0; i--)
            {
                // The scatter is divided by the reach because Along takes shares, which keeps a
                // company about equally tight on small and large folds.
                var place = fold.Along(share + chance.Spread(5 * Line / reach));
                if (firs) trees.Put(canvas, "fir", place + new SKPoint(0, 3 * Line), chance.Between(8, 15) * site.Scale, chance);
                else
                    canvas.Dab(place.X, place.Y + chance.Between(-1, 5) * Line, chance.Between(2.4f, 4.4f) * Line,
                        2.2f * Line, Colours.Rgb(0x17332c).At(0.75f));
            }
        }
    }
}

/// <summary>Something that stands on the ground and hides what stands further back.</summary>
/// <param name="Bulk">Of a mountain: nothing grows or is ploughed there.</param>
sealed record Upright(SKPoint Foot, Action<SKCanvas> Paint, SKSize Bulk = default);
