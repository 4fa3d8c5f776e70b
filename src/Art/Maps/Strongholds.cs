/*
 * Builds fortified places from the walls, halls, houses and gates of Draft. The four walled towns
 * hand Walled their size, a grandeur and an action that fills the court; Pass and Ford set their
 * own pieces. Pieces are painted from back to front by the order of calls: larger depths are
 * farther off and go first. The roof colour passed in marks the holder, while common houses keep
 * slate.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>Walled places around the origin, from the imperial capital down to a pass. Roofs show who holds them.</summary>
static class Strongholds
{
    static readonly SKColor Imperial = Rgb(0xe0a52e);

    /// <summary>
    /// The palace keeps its own gold whoever holds the city; the other halls take the roof passed
    /// in.
    /// </summary>
    public static void Imperium(Draft draft, SKColor roof) => Walled(draft, 188, 128, 19, roof, 3, () =>
    {
        draft.Hall(-62, 38, 0, 17, roof, 4);
        draft.Hall(60, 38, 0, 17, roof, 4);
        Palace(draft, 22, 62, Imperial, 2);
        foreach (float depth in new[] { 4f, -26 })
            foreach (float x in new[] { -62f, 62 }) draft.Hall(x, depth, 0, 22, roof);
    });

    public static void Capital(Draft draft, SKColor roof) => Walled(draft, 156, 106, 17, roof, 2, () =>
    {
        draft.Hall(-52, 30, 0, 15, roof, 3);
        draft.House(50, 32, 20, Draft.Slate);
        Palace(draft, 18, 48, roof, 2);
        foreach (var (x, depth) in new[] { (-50f, 0f), (52, 6), (-44, -24), (48, -20) }) draft.House(x, depth, 20, Draft.Slate);
    });

    public static void City(Draft draft, SKColor roof) => Walled(draft, 122, 84, 15, roof, 1, () =>
    {
        draft.House(-38, 22, 18, Draft.Slate);
        draft.Hall(-2, 18, 0, 36, roof, 2);
        foreach (var (x, depth) in new[] { (38f, 20f), (-36, -2), (36, -2), (30, -20) }) draft.House(x, depth, 18, Draft.Slate);
    });

    public static void Town(Draft draft, SKColor roof) => Walled(draft, 92, 64, 12, roof, 0, () =>
    {
        draft.Hall(-14, 14, 0, 26, roof);
        foreach (var (x, depth) in new[] { (22f, 14f), (-26, -8), (24, -6) }) draft.House(x, depth, 16, Draft.Slate);
    });

    /// <summary>A gate tower between two crags.</summary>
    public static void Pass(Draft draft, SKColor roof)
    {
        var (rock, chance) = (Charts.RockOf("crags"), new Random(8));
        draft.Shade(130, 50);
        // Two crags go behind the wall, and two more follow it to bury its ends at -56 and 56.
        Crag(-56, 8, 92, 36);
        Crag(62, 6, 78, 36);
        draft.Wall(0, 0, 112, 14, 22);
        draft.Wall(0, -4, 50, 26, 28);
        draft.Gate(0, -17, 15, 19);
        draft.Hall(0, -3, 28, 34, roof, 2);
        Crag(-64, 24, 62, 28);
        Crag(68, 24, 52, 27);

        void Crag(float x, float foot, float height, float half)
        {
            // A fold is painted pixel by pixel and must not be enlarged afterwards.
            float scale = draft.Canvas.TotalMatrix.ScaleX, line = MathF.Sqrt(scale);
            // The canvas is shrunk by its own scale and the lengths inside are multiplied by it,
            // so the fold is painted at its final pixels. Only ScaleX is read: the canvas must be
            // scaled evenly and not turned.
            draft.Canvas.Placed(default, 1 / scale, () =>
            {
                // Three folds share one foot, the tallest behind. For the crag at -56 they peak at
                // x -56, -66.8 and -47: the second leans away from the gate, the third towards it.
                foreach (var (aside, share) in new[] { (0f, 1f), (0.3f, 0.72f), (-0.25f, 0.5f) })
                {
                    var apex = new SKPoint(x + aside * half * MathF.Sign(x), foot - height * share).Times(scale);
                    var fold = new Fold(rock, apex, height * share * scale, half * scale, half * scale, chance);
                    fold.Paint(draft.Canvas, height * share / 95, line);
                    fold.Wrinkle(draft.Canvas, line, chance);
                }
            });
        }
    }

    /// <summary>A fort with a lookout, a jetty and a ferry.</summary>
    public static void Ford(Draft draft, SKColor roof)
    {
        draft.Shade(110, 56);
        draft.Block(34, 34, 3, 13, 62, 2, Draft.Timber.Lighter(0.35f));
        draft.Canvas.Placed(Draft.At(56, 62), 0.72f, () => Ships.Junk(draft, Draft.Plaster));
        draft.Canvas.Placed(Draft.At(-44, 16), 1.05f, () => Camps.Lookout(draft, roof));
        draft.Wall(0, -8, 100, 12, 13);
        draft.Wall(0, -10, 42, 22, 19);
        draft.Gate(0, -21, 12, 14);
        draft.Hall(0, -9, 19, 29, roof);
    }

    static void Palace(Draft draft, float depth, float width, SKColor roof, int storeys)
    {
        draft.Block(0, depth, 0, width * 1.45f, width * 0.85f, 7, Draft.Plaster, 1);
        draft.Block(0, depth, 7, width * 1.22f, width * 0.66f, 7, Draft.Plaster, 1);
        // The stair climbs from the ground to 14, the top of two terraces 7 high; change them
        // together.
        draft.Face(Draft.Red.Lighter(0.15f), Draft.At(-6, depth - width * 0.6f), Draft.At(6, depth - width * 0.6f),
            Draft.At(6, depth - width * 0.31f, 14), Draft.At(-6, depth - width * 0.31f, 14));
        draft.Hall(0, depth, 14, width, roof, storeys);
    }

    /// <param name="grandeur">0 has one gate house; 1 adds corner towers, 2 a second storey, 3 two more gates.</param>
    static void Walled(Draft draft, float width, float deep, float height, SKColor roof, int grandeur, Action inside)
    {
        const float thick = 9;
        float right = width / 2, back = deep / 2, gate = 24 + 5 * grandeur;
        draft.Shade(width, deep);
        draft.Face(Rgb(0xdcc896), Draft.At(-right, -back), Draft.At(right, -back), Draft.At(right, back), Draft.At(-right, back));
        draft.Wall(0, back, width, thick, height);
        Corner(-right, back);
        draft.Wall(-right, 0, thick, deep - thick, height);
        // The left wall is already up and the right one is not, so buildings may cover the first
        // and are covered by the second.
        inside();
        Corner(right, back);
        // Two units nearer and four shorter, this wall keeps its front end but stops 8.5 short of
        // the back corner, clear of the tower painted just before, which reaches 8. The front wall
        // is trimmed at its left end for the same effect.
        draft.Wall(right, -2, thick, deep - thick - 4, height);
        Corner(-right, -back);
        draft.Wall(4, -back, width - 8, thick, height);
        Corner(right, -back);
        draft.Wall(0, -back - 2, gate + 10, 18, height + 3);
        // A gate sits on the front face of its wall: the wall's depth less half its thickness,
        // here -back - 2 - 9.
        draft.Gate(0, -back - 11, 9 + grandeur, height - 2);
        draft.Hall(0, -back - 1, height + 3, gate, roof, grandeur > 2 ? 2 : 1);
        foreach (float x in grandeur > 2 ? new[] { -48f, 50 } : []) draft.Gate(x, -back - thick / 2, 9, height - 5);

        void Corner(float x, float depth)
        {
            draft.Wall(x, depth, 18, 16, height + 3);
            if (grandeur > 0) draft.Hall(x, depth, height + 3, 11 + grandeur, roof, grandeur > 1 ? 2 : 1);
        }
    }
}
