/*
 * Builds a camp mirrored about x = 0. Build makes the Set, takes Night as its sky painter, and
 * fills the scene partly through the Set's own methods and partly through FieldWorks and
 * CampProps, which are given the Set's mesh. The loop over BothSides multiplies x by side, so one
 * call places a matching pair.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>Somebody else's camp at the third watch, seen from the pines before its gate.</summary>
static class NightCamp
{
    public static Set Build()
    {
        var set = new Set(new(3.2, 13, 520), new()
        {
            ToSun = new(0.3f, 0.7f, -0.4f), Sun = Rgb(0x48607c), Shade = (Rgb(0x586c90), Rgb(0x384458)),
            Haze = (Rgb(0x30486c), -6, -44, 0.7), Vignette = Rgb(0x586480),
        });
        set.Sky = Night;
        set.Ground(Rgb(0x68704c), -30);
        set.Litter(At(0, 0, -1), 7, 500, Rgb(0x98946c));
        var (works, camp) = (new FieldWorks(set.Mesh), new CampProps(set.Mesh));
        // The two runs stop at x = -2.3 and 2.3 and so leave the gateway open; the posts at -2.1
        // and 2.1 stand just inside their ends.
        works.Palisade(-16, -2.3, -5, 2.2);
        works.Palisade(2.3, 16, -5, 2.2);
        set.Add(DarkWood, Pole(-2.1, 0, -4.8, 4.5, 0.2), Pole(2.1, 0, -4.8, 4.5, 0.2), Block(0, 3.7, -4.8, 5.4, 0.26, 0.3));
        set.Plaque(At(0, 3.75, -4.5, size: 0.7), "轅門");
        camp.Tent(0, -13, 0, 2.1, Rgb(0xe8dcc0), Crimson);
        set.Lamps.Add(new(Point(0, 1.2, -8), Firelight, 1.8, 8) { Halo = 0.5 });
        foreach (int side in BothSides)
        {
            camp.Tent(7.5 * side, -12, -20 * side, 1.7, Rgb(0xd8ccb0), Indigo);
            works.Watchtower(5.4 * side, -6.4, 4, Rgb(0x6a5440));
            works.Barricade(4.6 * side, -2, 10 * side);
            set.Lantern(At(1.5 * side, 3.1, -4.6, size: 0.7), 0.4, 0.9);
            set.Brazier(At(2.3 * side, 0, -2.8, size: 0.85), 1.5);
            set.Pine(At(8 * side, 0, 0, size: 1.1), Rgb(0x385c50), -0.4 * side);
        }
        return set;
    }

    static void Night(SKCanvas canvas)
    {
        canvas.Sky(680, 0x0c1428, 0x182c50, 0x305078, 0x507090);
        canvas.Motes(960, 160, 1600, 500, 300, 1.5, Rgb(0xc8dcff));
        canvas.Moon(1010, 190, 70);
        // Comes after the moon so that it paints across it; the range follows last, in front of
        // the whole sky.
        canvas.Streak(960, 240, 520, Rgb(0x30486c).At(0.85));
        canvas.Range(660, 260, Rgb(0x182848), Rgb(0x385478), 12);
    }
}
