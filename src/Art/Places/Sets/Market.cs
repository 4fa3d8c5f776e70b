/*
 * Lines a street with ten shops in five rows and closes it with a gate tower of two halls on an
 * arched wall. Build walks the rows away from the viewer and hands each Shop its entry from
 * s_shops, its side and whether it is near enough to show goods; lanterns and loose wares follow.
 * Shop works in its own frame, front towards +z, and its place turns that front to the street.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>The market street at sunset: shops and stalls on both sides run towards the gate tower.</summary>
static class Market
{
    static readonly (string Sign, SKColor Cloth, uint Goods)[] s_shops =
    [
        ("茶", Teal, 0x8ca850), ("錦", Crimson, 0xe08840), ("米", Rgb(0xb8862c), 0xecdcb0), ("藥", Indigo, 0xc84434),
        ("玉", Rgb(0x7d6a94), 0x7fc3a2),
            ("酒", Crimson, 0xe8b848),
    ];

    public static Set Build()
    {
        var set = new Set(new(3.2, 13, 470), new()
        {
            ToSun = new(-0.2f, 0.36f, -0.9f), Sun = Rgb(0xb08040), Shade = (Rgb(0xa498ac), Rgb(0xa08070)),
            Haze = (Rgb(0xf4c890), -5, -70, 0.7), Vignette = Rgb(0x886878), Shadows = 32, Windows = 1,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(520, 0x9890a8, 0xe8b498, 0xfcd898, 0xfce4b0);
            canvas.Orb(700, 180, 50, Rgb(0xfff8dc), Rgb(0xffd088));
            canvas.Streak(1150, 170, 420, Rgb(0xfce0b8).At(0.7));
            canvas.Range(540, 230, Rgb(0xc09c94).At(0.8), Rgb(0xecc49c), 9);
        };
        set.Flagstones(22, -42, 7, Stone with { Colour = Rgb(0x948878) }, 0.16f, 1.5);
        for (int i = 0; i < 10; i++)
        {
            // Even i goes left, odd i right, and i / 2 counts the rows: i 5 gives side 1, x 10.1
            // and z -17.4. The six near shops use each entry once; the four behind repeat the
            // first four without their goods.
            int side = i % 2 * 2 - 1;
            Shop(set, At((10.6 - 0.25 * (i / 2)) * side, 0, -2.6 - 7.4 * (i / 2), -80 * side),
                s_shops[i % s_shops.Length], side, near: i < 6);
        }
        foreach (double z in (double[])[-6, -15, -25]) set.Lanterns(Point(-8, 7.2, z), Point(8, 7.2, z), 11, 1.1, 0.7);
        var gate = At(0, 0, -42, size: 1.25);
        var walls = new Landmarks(set.Mesh);
        walls.Wall(gate, 0, 22, 3.6, 3.6);
        walls.Arch(gate, 1.86);
        // The lower hall's floor equals the wall's height of 3.6, and all parts of the gate take
        // the same matrix, so they grow and move as one.
        foreach (var (width, floor) in ((double, double)[])[(7, 3.6), (4.8, 6.5)])
            new Halls(set.Mesh).Build(new(width, 2.6, 1.8, 5) { Floor = floor, Door = false, RoofColour = Rgb(0x4f656b) }, gate);
        set.Jar(At(5.5, 0, 2.6, -20, 1.2));
        set.Basket(At(4.5, 0, 3.2), Rgb(0xe08840));
        set.Crate(At(-5.6, 0, 2.6, 20, 1.2));
        set.Basket(At(-5.6, 0.96, 2.6), Rgb(0xc84434));
        set.Sack(At(-4.6, 0, 3.3));
        return set;
    }

    static void Shop(Set set, Matrix4x4 place, (string Sign, SKColor Cloth, uint Goods) shop, int side, bool near)
    {
        var hall = new Hall(6.4, 4.4, 3.4, 3) { Eaves = 0.9, RoofHeight = 1.2, ColumnColour = Rgb(0x8a4632), RoofColour = Rgb(0x626868) };
        new Halls(set.Mesh).Build(hall, place);
        new Halls(set.Mesh)
            .Build(hall with { Width = 5.6, Depth = 3.6, Floor = 4, Columns = 2.2, Door = false, RoofHeight = 1.7, Eaves = 1.2 }, place);
        set.Awning(Move(0, 2.5, 4.3) * place, 4.6, 2, shop.Cloth);
        // Left and right shops are turned opposite ways, so side puts the tall pole at the end
        // nearer the viewer in both.
        set.Add(place, DarkWood, Many(2, i => Pole(4.4 * i - 2.2, 0, 4.2, 2.5, 0.055)), Pole(2.9 * side, 0, 3.9, 5.6, 0.06));
        // Only the point goes through place, not the turn, so the sign hangs facing the viewer and
        // not the street.
        set.Streamer(Move(Vector3.Transform(Point(2.9 * side, 5.3, 4.5), place)), shop.Sign, 1.05, 1.7, shop.Cloth);
        set.Add(place, Timber with { Pattern = Pattern.Planks }, Many(3, i => Block(1.3 * i - 1.3, 0, 3.9, 1.3, 0.85, 1.2)));
        if (!near) return;
        // The baskets stand at 0.85, the height of the counter; the middle one keeps its own
        // colour in every shop.
        for (int i = -1; i <= 1; i++) set.Basket(Move(1.25 * i, 0.85, 4) * place, Rgb(i == 0 ? 0xe8b848 : shop.Goods));
        set.Sack(Move(2.6, 0, 4.6) * place);
        set.Tub(At(-2.7, 0, 4.5, size: 0.9) * place);
    }
}
