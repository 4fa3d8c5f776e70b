/*
 * Draws the game's solid things in one 3D view and, over its lower part, a moment of many effects.
 * The things are built under a temporary stage node in the world's scene, the world is stepped, a
 * camera draws them, and the stage is destroyed. The effects are then painted straight onto the
 * canvas. Put places a thing by column and row on the layer that this camera shows.
 */
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Models;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.Rendering;
using SkiaSharp;

namespace Qingshi.Look.Pictures;

/// <summary>Totems, chests, books, the dragon, the crane, and below them a moment of every effect.</summary>
static class ThingSheet
{
    public static void Draw(SKCanvas canvas, int width, int height)
    {
        canvas.Scale(width / 1920f, height / 1080f);
        canvas.Silk(SKRect.Create(1920, 1080));
        var stage = new Node("things", World.Scene);
        var eye = new Node("eye", stage) { Position = new(0, 502.55f, 0), Turn = new(12, 0, 0) };
        // The camera sees only the layer that Put gives its nodes, so other content of the scene
        // stays out of the picture.
        var camera = eye.Add(new SceneCamera { FlatSize = 4.05f, OffScreen = true, Shows = 1 << Layers.Named("Things") });

        string[] totems = [.. Totems.Names];
        // Totems fill columns 0 to 6 and the other things start at column 7, so an eighth totem
        // begins the second row.
        for (int i = 0; i < totems.Length; i++) Put(new ThingModel { Mesh = Totems.Build(totems[i]) }, i % 7, i / 7);
        Mesh[] others = [Furnishings.Chest(false), Furnishings.Chest(true), Furnishings.Book(false, Palette.Vermilion), Furnishings.Book(true, Palette.Vermilion)];
        for (int i = 0; i < others.Length; i++) Put(new ThingModel { Mesh = others[i] }, 7 + i % 2, i / 2);
        Put(new CreatureModel(new Crane()), 6.2f, 0.3f).Node.Scale = new(0.8f);
        Put(new CreatureModel(new Dragon()), 7.4f, 2.5f).Node.Scale = new(0.3f);
        // Sixty steps of 0.05 move the world on by 3 before the picture is taken.
        for (int i = 0; i < 60; i++) World.Step(0.05);
        camera.Draw(canvas, SKRect.Create(1920, 1080), new(width, height));
        // The stage hangs in the shared scene, so it goes as soon as the picture is drawn;
        // otherwise its things would stay there.
        stage.DestroyNow();

        // Every kind of skill once, each in another stage, and the rest.
        string[] shows = [.. Show.Names.Where((name, i) => !name.Contains('_') || !Show.Names.Contains(name.Split('_')[0] + "_cast") || i % 5 == 0)];
        // Names without an underscore are kept. One with an underscore is thinned out to every
        // fifth place in the full list if its first part also exists with _cast, and is kept
        // otherwise. They stand in rows of twelve: number 13 is at 70 + 138 = 208 across and 690 +
        // 180 = 870 down.
        var brush = new ShowBrush();
        for (int i = 0; i < shows.Length; i++)
            brush.Paint(Show.Find(shows[i]), 0.3f, canvas, new(70 + i % 12 * 138, 690 + i / 12 * 180), 50);

        // Returns the solid that was added, so the caller can go on to scale its node.
        T Put<T>(T solid, float column, float row) where T : Solid =>
            new Node("thing", stage) { Position = new(1.55f * column - 6.4f, 502.1f - 1.95f * row, 12), Turn = new(0, 150, 0), Layer = Layers.Named("Things") }.Add(solid);
    }
}
