/*
 * Runs the part builders one after another on a shared Workshop, whose mesh and rig become the
 * body; FigureBodies calls it on a worker thread.
 */
using Qingshi.Art.Models;

namespace Qingshi.Art.Figures;

/// <summary>Puts a figure together from its parts.</summary>
static class FigureBuilder
{
    public static FigureBody Build(FigureSpec spec, Detail detail)
    {
        var shop = new Workshop(spec, detail);
        // A riderless spec that has a horse's colour yields the horse alone.
        if (!spec.Riderless) BuildBody(shop, spec.Armoured);
        if (spec.Mounted) Horses.Build(shop);
        // Bodies for crowds get no face picture.
        return new(shop.Mesh.Build(detail == Detail.Crowd ? null : FacePainter.Paint(spec)), shop.Rig);
    }

    static void BuildBody(Workshop shop, bool armoured)
    {
        Body.Build(shop);
        Arms.Build(shop);
        if (armoured) BodyArmour.Build(shop);
        Shoulders.Build(shop);
        Capes.Build(shop);
        Head.Build(shop);
        new BeardShape(shop).Build();
        new HeadDress(shop).Build();
        new WeaponRack(shop).Build();
        new SideKit(shop).Build();
    }
}
