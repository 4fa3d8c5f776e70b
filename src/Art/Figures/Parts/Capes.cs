/*
 * Hangs a cape as one curved plate centred on the back and pins it with two metal clasps; figures
 * without a cape colour get none.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>A cape in two halves, so that it bends in the wind.</summary>
static class Capes
{
    public static void Build(Workshop shop)
    {
        var (spec, outfit, shapes, mesh) = shop;
        if (spec.CapeColour is not { } colour || spec.Dress) return; // a dress has a shawl of this colour

        double hem = spec.Mounted ? 0.62 : 0.20;
        float bend = shop.Rig[Joint.CapeEnd].Y;
        // Points below the CapeEnd joint follow it and the others follow Cape, so the single plate
        // bends there without a seam. The ripple and backward drift fade to nothing at the
        // shoulders.
        mesh.Add(place => place.Y < bend ? Joint.CapeEnd : Joint.Cape, new(colour) { Shade = 0.28 }, shapes.Plate(
            [(0.60, hem), (0.53, hem + 0.25), (0.44, hem + 0.55), (0.33, 1.20), (0.26, 1.33), (0.17, 1.405)],
            1.72, 4.56, 0.03, 18, 1.02 * spec.Build, 0.92,
            wave: (angle, height) => 1 + 0.075 * (1 - height) * Math.Cos((angle - Math.PI) * 6.5),
            shift: (_, height) => Point(0, 0, -0.05 * (1 - height))));
        foreach (int side in (int[])[-1, 1])
            mesh.Add(Joint.Chest, outfit.Metal, shapes.Ball(side * 0.20 * spec.Build, 1.36, 0.115, 0.05, 0.05, 0.035));
    }
}
