/*
 * Renders the city with posed townspeople and then paints mist and name boards over it. Draw works
 * in pixels until the mist is down, and only then scales the canvas to a sheet 1080 units high for
 * the boards. Their places come from the scenery's named spots, projected through the view that
 * rendered the scene. Without a studio the canvas is left untouched.
 */
using System.Numerics;
using Qingshi.Art;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Rendering;
using SkiaSharp;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Look.Pictures;

/// <summary>The main city with people in its streets.</summary>
static class CityPicture
{
    public static void Draw(SKCanvas canvas, int width, int height)
    {
        if (Studio.Main is not { } studio) return;
        var view = Cameras.City(width, height);
        using var scene = new SceneView(studio) { Scenery = City.Build() };
        scene.Bystanders.AddRange(People());
        scene.Show(canvas, SKRect.Create(width, height), view);
        // Has to come before the scaling below, because Calm is given the size in pixels.
        Calm(canvas, width, height);
        canvas.Scale(height / 1080f);
        // The view answers in pixels while the canvas now counts in units of 1080 to the height,
        // so the place is converted back: in a picture 2160 high, pixel 500 becomes 250.
        foreach (var (name, place) in scene.Scenery.Spots) Sign(canvas, name, view.Pixel(place) * 1080 / height);
    }

    /// <summary>A breath of mist where the screen's own elements will lie.</summary>
    static void Calm(SKCanvas canvas, float width, float height)
    {
        var top = SKRect.Create(width, 0.16f * height);
        canvas.Fill(top, Tint.Down(top, Rgb(0xf3e7cb).At(0.55), Rgb(0xf3e7cb).At(0)));
        var corner = Rgb(0xefe6cf);
        // The mist thins out from the lower right corner. Its reach depends on the height, 756
        // pixels at 1080, so a wider picture does not get a larger cloud.
        canvas.Fill(SKRect.Create(width, height),
            Tint.Round(0.93f * width, 0.98f * height, 0.7f * height, [corner.At(0.42), corner.At(0.20), corner.At(0)], [0, 0.5f, 1]));
    }

    static IEnumerable<Figure> People()
    {
        // Three rows of four archers, from x -29.5 to -23.2 and z -5.4 to -1.0.
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 4; column++) yield return Person("郡國弓兵", -29.5 + 2.1 * column, -5.4 + 2.2 * row, 0);
        yield return Person("關羽", -27, -9.2, 20);
        yield return Person("劉備", -4.9, -4.2, 150, 0.1);
        yield return Person("諸葛亮", -3.4, -4.0, 160, 0.4);
        yield return Person("趙雲", -6.6, 8.6, 160);
        yield return Person("郡國牌兵", -11.2, 23.4, 10);
        yield return Person("郡國牌兵", -15.2, 23.4, -10);
        yield return Person("農夫", -0.6, 10.2, 120);
        yield return Person("商販", 3.0, 10.4, -170);
        yield return Person("婦人", 5.0, 10.8, -140);
        yield return Person("童子", 5.8, 11.6, -60, 0.2);
        yield return Person("老翁", -8.6, -2.6, 60, 0.3);
        yield return Person("書生", -6.4, -7.0, 40);
        yield return Person("歌女", -2.4, 2.6, 15);

        // A value for walking freezes the figure at that second of its walk, and 0 would count as
        // one; only null gives the resting pose.
        static Figure Person(string name, double x, double z, double yaw, double? walking = null)
        {
            var spec = Cast.Find(name);
            var pose = walking is { } second ? Movements.Of(spec, Movements.Move).At(second) : Stances.Rest(spec);
            return new Figure(spec, Detail.Scene).Take(pose, x, z, yaw, 0.92);
        }
    }

    /// <summary>A hanging lacquer board with a vertical name and a red tassel.</summary>
    static void Sign(SKCanvas canvas, string name, Vector2 foot)
    {
        const float width = 44, line = 31;
        // One line of 31 for each character and 14 of edge above and below: a name of three
        // characters makes a board 121 high.
        float height = 28 + name.Length * line;
        var board = SKRect.Create(foot.X - width / 2, foot.Y - height, width, height);
        using (var shape = Shapes.Rounded(board, 6)) canvas.Shadow(shape, 5, 4, 0.35f);
        canvas.Fill(board, Tint.Down(board, Rgb(0x43241b), Rgb(0x2a1611)), 6);
        canvas.Frame(board.Inset(2), Palette.Gold, 2, 5);
        var style = new TextStyle(Face.Title, 27, Palette.Silk) { Upright = line };
        // The place given is the middle of the first character, half a line below the upper edge.
        // The board ends at the foot, and the tassel hangs 18 below it.
        canvas.WriteCentred(name, foot.X, board.Top + 14 + line / 2, style);
        canvas.Fill(SKRect.Create(foot.X - 2, foot.Y, 4, 18), Palette.Vermilion, 2);
    }
}
