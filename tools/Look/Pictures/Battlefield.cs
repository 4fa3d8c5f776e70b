/*
 * Paints a staged moment of battle from a fixed table of fighters. Draw renders the ground and the
 * posed figures through a SceneView first, then lays effects, health bars and damage numbers over
 * the finished picture. The later layers turn places in the world into pixels through the same
 * view as the scene, which keeps them on their figures at any picture size. Sizes of bars and
 * numbers are given for a height of 1080 and scaled by the height alone.
 */
using System.Numerics;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Figures;
using Qingshi.Engine.Models;
using Qingshi.Engine.Rendering;
using SkiaSharp;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Look.Pictures;

/// <summary>A moment of a fight with bars, numbers and effects.</summary>
static class BattlefieldPicture
{
    /// <param name="Turn">How far the figure is turned towards the viewer, so that its face is seen.</param>
    sealed record Fighter(string Name, float X, float Z, bool Own, double Turn, float Health, float Before, string Movement, double Second);

    /// <summary>
    /// Health and Before are shares of a full bar, and Before is never below Health, since Bar
    /// shows the difference as a loss. Second is the moment within the movement at which the figure
    /// is frozen. A name may occur twice, so it does not identify a fighter.
    /// </summary>
    static readonly Fighter[] s_fighters =
    [
        new("關羽", -1.1f, 2.4f, true, 24, 0.82f, 0.86f, "Attack", 0.42),
        new("張飛", -3.9f, -2.9f, true, 16, 0.64f, 0.68f, "Attack", 0.38),
        new("趙雲", -6.5f, -0.2f, true, 22, 0.90f, 0.94f, "Move", 0.14),
        new("諸葛亮", -8.7f, 3.6f, true, 42, 1, 1, "Skill2", 0.60),
        new("黃忠", -9.9f, -3.0f, true, 12, 0.55f, 0.59f, "Attack", 0.55),
        new("夏侯惇", 2.2f, 2.4f, false, 32, 0.38f, 0.54f, "Hit", 0.10),
        new("魏軍大盾", -0.65f, -2.9f, false, 26, 0.22f, 0.38f, "Hit", 0.09),
        new("呂布", 6.1f, -0.3f, false, 26, 0.88f, 0.92f, "Attack", 0.40),
        new("曹操", 8.9f, 3.7f, false, 38, 1, 1, "Skill2", 0.60),
        new("魏軍大盾", 9.5f, -3.0f, false, 20, 0.70f, 0.74f, "Move", 0.12),
    ];

    public static void Draw(SKCanvas canvas, int width, int height) => Draw(canvas, width, height, Battleground.Plain);

    public static void Draw(SKCanvas canvas, int width, int height, Battleground ground)
    {
        // Without a studio there is nothing to render with, and the canvas stays as it was.
        if (Studio.Main is not { } studio) return;
        var view = Cameras.Battle(width, height);
        using var scene = new SceneView(studio) { Scenery = ground.Build() };
        scene.Bystanders.AddRange(s_fighters.Select(Place));
        scene.Show(canvas, SKRect.Create(width, height), view);
        PaintEffects(new(canvas, view));
        foreach (var fighter in s_fighters) Bar(canvas, view, fighter);
        Number(canvas, view, new(2.8f, 3.45f, 2.4f), "暴擊 -3820", 48, Rgb(0xff9a3c));
        Number(canvas, view, new(-0.5f, 3.35f, -2.9f), "-946", 32, Rgb(0xff6a4a));
        Number(canvas, view, new(-4.0f, 3.35f, -2.9f), "+300", 30, Rgb(0x6fd08a));
    }

    static Figure Place(Fighter fighter)
    {
        var spec = Cast.Find(fighter.Name);
        // The two sides face each other in mirrored angles, and Turn takes both away from the pure
        // side view: an own fighter with 24 stands at 66 degrees, an opponent with 32 at -58.
        return new Figure(spec, Detail.Scene).Take(Movements.Of(spec, fighter.Movement).At(fighter.Second), fighter.X, fighter.Z,
            fighter.Own ? 90 - fighter.Turn : fighter.Turn - 90, Battleground.FigureSize);
    }

    static void PaintEffects(Effects effects)
    {
        effects.Dust(new(-8.1f, 0.1f, 0), 46, 2);
        effects.Dust(new(-8.9f, 0.1f, -0.1f), 34, 3);
        effects.Dust(new(2.85f, 0.05f, 2.6f), 30, 4);
        effects.Sweep(new(-0.55f, 1.25f, 2.6f), 2.72, 1.45, -0.18, Rgb(0xe9fbe6));
        // The remainders scatter the nine arrows without a random source, so the picture comes out
        // the same each time. For i = 0 to 4, i * 7 % 5 gives 0, 2, 4, 1, 3, which moves the far
        // end by up to 1.2.
        for (int i = 0; i < 9; i++)
            effects.Arrow(new(-8.8f, 1.9f, -3.2f + 0.22f * i), new(8.4f + 0.3f * (i * 7 % 5), 0.4f, -3.8f + 0.36f * i), 3.7 + 0.10 * (i * 37 % 10),
                0.34 + 0.024 * (i * 53 % 17));
        effects.Spark(new(1.77f, 1.35f, 2.8f), 46, 3);
        effects.Spark(new(-1.18f, 1.25f, -2.7f), 28, 5);
    }

    static void Bar(SKCanvas canvas, View view, Fighter fighter)
    {
        float unit = view.Height / 1080f;
        // A rider's bar hangs higher, at 3.7 instead of 2.8, to clear the mount.
        var at = view.Pixel(new(fighter.X, Cast.Find(fighter.Name).Mounted ? 3.7f : 2.8f, fighter.Z));
        var bar = SKRect.Create(at.X - 33 * unit, at.Y - 9 * unit, 66 * unit, 8 * unit);
        canvas.Fill(bar.Inset(-2 * unit), Palette.LacquerDeep.At(0.92), 3 * unit);
        canvas.Fill(bar, Rgb(0x4a3028));
        // The earlier health goes under the present one, so only the part just lost stays pale.
        // With 0.54 before and 0.38 now, 10.56 of the bar's 66 units show as lost.
        canvas.Fill(SKRect.Create(bar.Left, bar.Top, bar.Width * fighter.Before, bar.Height), Rgb(0xf0dfb4));
        canvas.Fill(SKRect.Create(bar.Left, bar.Top, bar.Width * fighter.Health, bar.Height),
            fighter.Own ? Tint.Down(bar, Rgb(0x7cc08f), Rgb(0x3f8a5c)) : Tint.Down(bar, Rgb(0xe0705a), Rgb(0xa8322a)));
    }

    static void Number(SKCanvas canvas, View view, Vector3 place, string text, float size, SKColor colour)
    {
        float unit = view.Height / 1080f;
        var at = view.Pixel(place);
        // Lift and outline grow with the letters: size 48 in a picture 1080 high is raised by 19.2
        // pixels and outlined with 5.76.
        canvas.WriteCentred(text, at.X, at.Y - 0.4f * size * unit, new TextStyle(Face.Title, size * unit, colour) { Outline = 0.12f * size * unit });
    }
}
