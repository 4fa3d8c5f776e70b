/*
 * Builds walls, halls and houses out of flat inked faces. At projects a place onto the canvas,
 * Face paints one polygon, Block and Roof join faces into solids, and the larger buildings are put
 * together from those. Nothing is sorted by depth, so within a building and between calls the work
 * must go from far to near and from the bottom up. The only state is the canvas and the snowy
 * flag, which whitens roofs and pales the tops of blocks.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>
/// Ruled painting of buildings: fronts are true, depth runs up to the right. Places are given as x to the right, depth
/// away from the eye and z upwards. What is drawn later hides what was drawn before.
/// </summary>
sealed class Draft(SKCanvas canvas, bool snowy = false)
{
    /// <summary>
    /// Thatch is also a switch: Roof and House compare their colour with it, so a lightened or
    /// mixed thatch would be built as tiles.
    /// </summary>
    public static readonly SKColor Slate = Rgb(0x4d6068), Thatch = Rgb(0xc7a15a), Brick = Rgb(0xc9bb9c),
        Plaster = Rgb(0xf3e9d0), Timber = Rgb(0x7d5232), Red = Rgb(0xb93a28);

    public SKCanvas Canvas => canvas;

    /// <summary>
    /// At(10, 20, 5) gives 18.4, -15.4: depth moves a point right and up, and height is subtracted
    /// because y runs downwards.
    /// </summary>
    public static SKPoint At(float x, float depth, float z = 0) => new(x + 0.42f * depth, -0.52f * depth - z);

    public void Face(Tint tint, params SKPoint[] corners) => canvas.Inked(Shapes.Polygon(corners), tint);

    /// <summary>Around its middle; its sides lean inwards by the batter.</summary>
    public void Block(float x, float depth, float z, float width, float deep, float height, SKColor colour, float batter = 0)
    {
        // Only the right side, the front and the top can be seen from here, so the left side and
        // the back are not drawn.
        Face(colour.Darker(0.3f), Corner(1, -1, 0), Corner(1, 1, 0), Corner(1, 1, 1), Corner(1, -1, 1));
        Face(Tint.Down(new SKRect(0, Corner(1, -1, 1).Y, 0, Corner(1, -1, 0).Y), colour, colour.Darker(0.16f)),
            Corner(-1, -1, 0), Corner(1, -1, 0), Corner(1, -1, 1), Corner(-1, -1, 1));
        Face(colour.Lighter(snowy ? 0.85f : 0.4f), Corner(-1, -1, 1), Corner(1, -1, 1), Corner(1, 1, 1), Corner(-1, 1, 1));

        // The batter is taken off at each side of the top: a width of 54 with 1.5 ends as 51.
        SKPoint Corner(int right, int back, int up) =>
            At(x + right * (width / 2 - up * batter), depth + back * (deep / 2 - up * batter), z + up * height);
    }

    /// <summary>A block of masonry with courses and battlements.</summary>
    public void Wall(float x, float depth, float width, float deep, float height)
    {
        Block(x, depth, 0, width, deep, height, Brick, 1.5f);
        // The courses stop 2 short of the ends to stay within the leaning sides, and move back
        // slightly as they rise, as the front does.
        for (float z = 4; z < height - 1; z += 4)
            canvas.Trace([At(x - width / 2 + 2, depth - deep / 2 + z / height, z), At(x + width / 2 - 2, depth - deep / 2 + z / height, z)],
                FineBrush.Ink.At(0.16f), 0.6f);
        // The right-hand battlements go from back to front: at a depth of 36 they stand at 14, 6,
        // -2 and -10. The front row follows, being nearest.
        for (float back = deep / 2 - 4; back > 3 - deep / 2; back -= 8)
            Block(x + width / 2 - 2.2f, depth + back, height, 1.4f, 4.6f, 3, Brick.Lighter(0.2f));
        // The width must be at least 7, or the division below is 0 by 0 and gives no position. A
        // width of 54 gives 7 steps and so eight merlons.
        int merlons = (int)(width / 7);
        for (int i = 0; i <= merlons; i++)
            Block(x + (width - 7) * (i / (float)merlons - 0.5f), depth - deep / 2 + 2.2f, height, 4, 1.4f, 3, Brick.Lighter(0.2f));
    }

    /// <summary>An arch in a front that stands at this depth.</summary>
    public void Gate(float x, float depth, float width, float height) => canvas.Placed(At(x, depth), 1, () =>
    {
        // The arch is a half circle on straight jambs, so the height must exceed half the width: 9
        // by 10 has jambs of 5.5.
        float half = width / 2;
        canvas.Inked(Shapes.Svg($"M{-half} 0 V{half - height} A{half} {half} 0 0 1 {half} {half - height} V0 Z"),
            Tint.Down(new SKRect(0, -height, 0, 0), Palette.LacquerDeep, Red.Darker(0.25f)));
        canvas.Line(0, -height + 1, 0, 0, Palette.LacquerDeep, 0.7f);
    });

    /// <summary>A hipped roof with hollow slopes and lifted corners.</summary>
    public void Roof(float x, float depth, float z, float width, float deep, float height, SKColor colour)
    {
        // This is half the ridge: 13.08 for a width of 48 and a depth of 26. The lower limit
        // leaves a short ridge on roofs that are deep for their width.
        float ridge = MathF.Max(width * 0.08f, width / 2 - deep * 0.42f), lift = colour == Thatch ? 0 : height * 0.24f;
        var lit = snowy ? Rgb(0xfbfaf4) : colour;
        // Thirteen points run from corner to corner, so front[6] is the middle of the eave. The
        // lift grows with the cube and is only an eighth of its full height halfway to the corner.
        SKPoint[] front = [.. Enumerable.Range(-6, 13).Select(i => Eave(i / 6f, -1))],
            side = [.. Enumerable.Range(-6, 13).Select(i => Eave(1, i / 6f))];
        // The far slopes go first, since the right and front ones cover most of them.
        Face(lit.Darker(0.2f), Eave(-1, -1), Eave(-1, 0.6f), Top(-1), Top(1), Eave(1, 1));
        // Slope runs from ridge to eave; reversing the first one lets the outline go along the
        // eave, up one edge and down the other without crossing itself.
        Face(lit.Darker(0.34f), [.. side, .. Slope(Top(1), side[^1]).Reverse(), .. Slope(Top(1), side[0])]);
        Face(Tint.Down(new SKRect(0, Top(0).Y, 0, front[6].Y), lit.Darker(0.14f), lit.Lighter(0.2f)),
            [.. front, .. Slope(Top(1), front[^1]).Reverse(), .. Slope(Top(-1), front[0])]);
        // A width of 48 gives 8, and so 15 ribs from -7 to 7; the hips at either end get none.
        int ribs = (int)(width / 6);
        for (int i = 1 - ribs; i < ribs && !snowy; i++)
            canvas.Trace(Slope(Top(i / (float)ribs), Eave(i / (float)ribs, -1)), colour.Darker(0.6f).At(0.4f), 0.55f);
        if (colour == Thatch) return;
        canvas.Trace(front, colour.Lighter(0.65f), 0.9f);
        SKPoint[] beam = [Top(-1) + new SKPoint(-1.4f, -2.6f), Top(-1), Top(1), Top(1) + new SKPoint(1.4f, -2.6f)];
        // The wide dark stroke under the narrow pale one leaves an inked edge on both sides of the
        // ridge.
        canvas.Trace(beam, FineBrush.Ink, 2.4f);
        canvas.Trace(beam, colour.Lighter(0.65f), 1.1f);

        SKPoint Eave(float right, float back) =>
            At(x + right * width / 2, depth + back * deep / 2, z + lift * MathF.Pow(MathF.Abs(right * back), 3));

        SKPoint Top(float right) => At(x + right * ridge, depth, z + height);

        SKPoint[] Slope(SKPoint top, SKPoint eave) => Curve.Through([top, top.Towards(eave, 0.5f) + new SKPoint(0, lift * 0.7f), eave], 3);
    }

    /// <summary>Red pillars and white walls under one roof for each storey.</summary>
    public void Hall(float x, float depth, float z, float width, SKColor roof, int storeys = 1)
    {
        // Each storey has 0.76 of the width below it: 32, 24.3, 18.5.
        for (; storeys > 0; storeys--, width *= 0.76f)
        {
            float deep = 4 + width * 0.42f, height = 6 + width * 0.14f, rise = 4 + width * 0.19f, front = depth - deep / 2;
            Block(x, depth, z, width, deep, height, Plaster);
            // The count is always odd, so the door falls in a middle bay and not behind a pillar:
            // a width of 32 has five bays and six pillars.
            int bays = (int)(width / 15) * 2 + 1;
            canvas.Trace([At(x, front, z + 1.5f), At(x, front, z + height)], Palette.LacquerLight, MathF.Min(4.5f, width / bays * 0.6f));
            for (int i = 0; i <= bays; i++)
                canvas.Trace([At(x + width * (i / (float)bays - 0.5f), front, z + 0.6f),
                    At(x + width * (i / (float)bays - 0.5f), front, z + height)], Red, 1.7f);
            canvas.Trace([At(x - width / 2, front, z + height - 2.4f), At(x + width / 2, front, z + height - 2.4f)],
                Red.Darker(0.4f), 2.6f);
            Roof(x, depth, z + height, width * 1.2f + 7, deep + 7, storeys > 1 ? rise * 0.75f : rise, roof);
            // Only half the rise is added, so the next storey stands within the roof below and
            // hides its ridge.
            z += height + rise * 0.5f;
        }
    }

    public void House(float x, float depth, float width, SKColor roof)
    {
        Block(x, depth, 0, width, 11, 9, roof == Thatch ? Plaster.Mix(Thatch, 0.35f) : Plaster);
        // The door lies at 5.5 before the middle because the block is 11 deep.
        canvas.Trace([At(x - 2, depth - 5.5f, 1.4f), At(x - 2, depth - 5.5f, 6)], Palette.LacquerLight, 2.8f);
        Roof(x, depth, 9, width + 6, 15, 7, roof);
    }

    /// <summary>A pole with a streaming pennant.</summary>
    public void Pennant(float x, float depth, float z, SKColor colour, float height = 26) =>
        canvas.Placed(At(x, depth, z), height / 26, () =>
    {
        // Drawn for a height of 26, which is where the cloth begins; the pole goes 2 further, so
        // the height given is that of the pennant's top edge.
        canvas.Line(0, 0, 0, -28, Palette.LacquerLight, 1.1f);
        canvas.Inked(Shapes.Svg("M0 -26 C5 -29 9 -23 17 -25 L13 -21 L17 -17 C10 -14 6 -19 0 -16 Z"), colour, 0.6f);
    });

    /// <summary>The soft shade under a whole site.</summary>
    public void Shade(float width, float deep) =>
        canvas.Haze(width * 0.05f, deep * 0.06f, width * 1.6f, deep * 1.05f, Rgb(0x33301c).At(0.5f));
}
