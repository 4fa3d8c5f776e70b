/*
 * Builds one statue from a row of traits. Build looks the name up in s_beasts, makes a Totems for
 * that beast and lets its methods add shapes to the one mesh builder they share: first Base, then
 * JadeRing, Bird or Animal, and Animal goes on to Tail and Head. An instance serves for a single
 * statue, because whatever is added stays in its builder. Coordinates are absolute, with y up, the
 * face towards z and the top of the base at 0.24, so a change to the base must move all the feet.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Small statues on a round base, 1.6 units tall: the beasts that protect their owner.</summary>
public sealed class Totems
{
    /// <summary>
    /// Animal tells only hooves from the rest: paws and claws get the same rounded foot.
    /// </summary>
    enum Feet { Paws, Hooves, Claws }

    /// <param name="Body">Length and height of the trunk.</param>
    sealed record Beast(uint Colour, uint Trim, double Body = 1, double Neck = 0.3, Feet Feet = Feet.Paws)
    {
        /// <summary>
        /// Goes into both paints of the beast, skin and trim.
        /// </summary>
        public double Gloss { get; init; } = 0.3;
        public bool Shell { get; init; }
        public bool Wings { get; init; }
        public bool Mane { get; init; }
        public bool LongTail { get; init; }
        public bool Scaled { get; init; }
        public bool Striped { get; init; }
        /// <summary>
        /// Head tests for 1, 2 and 3, so any other number draws no horns.
        /// </summary>
        public int Horns { get; init; } // 0 none, 1 ox, 2 stag, 3 one in the middle
        public bool Snake { get; init; }
    }

    /// <summary>
    /// Each row gives the skin colour, the trim colour, then Body and Neck. Wings decide which way
    /// a beast is built: with them Bird, without them Animal.
    /// </summary>
    static readonly Dictionary<string, Beast> s_beasts = new()
    {
        ["turtle"] = new(0x9a9c8c, 0x6f7468, 0.8, 0.2) { Shell = true, Gloss = 0.05 },
        ["deer"] = new(0xa87a4a, 0x6a4630, 0.85, 0.55, Feet.Hooves) { Horns = 2, Gloss = 0.1 },
        ["dog"] = new(0xb8744c, 0x8a4e34, 0.85, 0.35) { LongTail = true, Gloss = 0 },
        ["sparrow"] = new(0x5f9a86, 0xb08a3c, 0.7, 0.35, Feet.Claws) { Wings = true, Gloss = 0.55 },
        ["wolf"] = new(0x6f7c86, 0x4a545c, 0.95, 0.35) { LongTail = true, Mane = true },
        ["ox"] = new(0x4f7468, 0x2f4a44, 1.15, 0.25, Feet.Hooves) { Horns = 1 },
        ["blackturtle"] = new(0x3a444c, 0xb08a3c, 0.95, 0.25) { Shell = true, Snake = true, Gloss = 0.5 },
        ["redbird"] = new(0xc2432e, 0xf0b848, 0.75, 0.55, Feet.Claws) { Wings = true, LongTail = true, Gloss = 0.4 },
        ["tiger"] = new(0xeee8da, 0x4a4a50, 1.05, 0.3) { Striped = true, LongTail = true },
        ["dragon"] = new(0x3f8f74, 0xd8b450, 1.05, 0.65, Feet.Claws) { Horns = 2, Mane = true, Scaled = true,
            LongTail = true, Gloss = 0.5 },
        ["unicorn"] = new(0xd8a848, 0xb5382a, 0.95, 0.5, Feet.Hooves) { Horns = 3, Mane = true, Scaled = true,
            LongTail = true, Gloss = 0.55 },
        ["phoenix"] = new(0xe0a23c, 0xb8433a, 0.78, 0.6, Feet.Claws) { Wings = true, LongTail = true, Mane = true, Gloss = 0.5 },
    };

    /// <summary>
    /// These two belong to the instance, and the mesh grows with each method called.
    /// </summary>
    readonly Solids _shapes = new(Detail.Scene);
    readonly MeshBuilder _mesh = new(Detail.Scene);
    readonly Beast _beast;
    readonly Paint _skin, _trim;

    Totems(Beast beast)
    {
        _beast = beast;
        // A paint has one pattern, so stripes win if a beast were both striped and scaled.
        _skin = new(Rgb(beast.Colour)) { Shade = 0.24, Gloss = beast.Gloss, Crease = 70,
            Pattern = beast.Striped ? Pattern.Tiger : beast.Scaled ? Pattern.Scales : Pattern.None };
        _trim = new(Rgb(beast.Trim)) { Shade = 0.2, Gloss = beast.Gloss, Crease = 60 };
    }

    /// <summary>The beasts by name; "jade" is a ring of jade on a stand.</summary>
    public static IEnumerable<string> Names => [.. s_beasts.Keys, "jade"];

    /// <summary>A jade ring if there is no such beast.</summary>
    public static Mesh Build(string name)
    {
        // "jade" has no row in the table, so it takes the fallback like any unknown name. The
        // fallback only supplies the colours. A null name throws in the lookup.
        var totem = new Totems(s_beasts.GetValueOrDefault(name) ?? new(0x7fb08a, 0x5a3a2c));
        totem.Base();
        // The name is tested again because the fallback beast has no wings and would otherwise be
        // built as an animal.
        if (!s_beasts.ContainsKey(name)) totem.JadeRing();
        else if (totem._beast.Wings) totem.Bird();
        else totem.Animal();
        return totem._mesh.Build();
    }

    void Base()
    {
        _mesh.Add(new(Rgb(0x8f8778)) { Shade = 0.2 }, _shapes.Lathe([(0.62, 0), (0.62, 0.1), (0.54, 0.16), (0.56, 0.24)], 20));
        // At this height the base is at most about 0.56 in radius, so a band at 0.575 lies just
        // outside the stone and stays visible.
        _mesh.Add(Paint.Gold with { Outline = 0.5 }, _shapes.Lathe([(0.575, 0.15), (0.575, 0.19)], 20, open: true));
    }

    void JadeRing()
    {
        _mesh.Add(new(Rgb(0x5a2f22)) { Gloss = 0.2 }, _shapes.Box(0, 0.36, 0, 0.5, 0.26, 0.24, 0.04));
        // 25 cross-sections make 24 steps of 15 degrees. The last angle is a full turn, so the
        // last section falls on the first and closes the ring.
        var ring = new Ring[25];
        for (int i = 0; i < ring.Length; i++)
        {
            double angle = Math.Tau * i / (ring.Length - 1);
            ring[i] = new(Point(0.40 * Math.Sin(angle), 0.98 + 0.40 * Math.Cos(angle), 0), 0.15, 0.05);
        }
        _mesh.Add(_skin with { Gloss = 0.7 }, _shapes.Sweep(ring, 8, 1, Vector3.UnitZ));
    }

    void Animal()
    {
        // length is half the trunk, which runs from -length to length. Body stretches it in
        // proportion but thickens it only by the square root: the ox with 1.15 gets 0.483 and
        // 0.225. Under a shell the trunk is lower and its thickness fixed.
        double length = 0.42 * _beast.Body, belly = _beast.Shell ? 0.42 : 0.58, thick = _beast.Shell ? 0.2 : 0.21 * Math.Sqrt(_beast.Body);
        _mesh.Add(_skin, _shapes.Sweep([(0, belly, -length, 0.06, 0.06), (0, belly + 0.02, -0.8 * length, thick, thick),
            (0, belly, 0, thick, 0.92 * thick),
            (0, belly + 0.04, 0.8 * length, 0.95 * thick, thick), (0, belly + 0.06, length, 0.06, 0.06)], 12, 2, Vector3.UnitY));
        // Four legs, from the signs of side and end.
        foreach (int side in (int[])[-1, 1])
            foreach (int end in (int[])[-1, 1])
            {
                // Both follow the trunk, so the legs stay under it for any Body. The feet stand
                // wider than the hips by a quarter.
                double x = 0.6 * thick * side, z = 0.68 * length * end;
                _mesh.Add(_skin, _shapes.Rod(Point(x, belly, z), Point(1.25 * x, 0.26, z), 0.085, 0.065, 8));
                // A hoof is a short upright rod. A paw is a flat ball moved 0.04 forward, so that
                // it looks out in front of the leg.
                _mesh.Add(_trim,
                    _beast.Feet == Feet.Hooves ? _shapes.Rod(Point(1.25 * x, 0.23, z), Point(1.25 * x, 0.32, z), 0.085, 0.075, 8)
                    : _shapes.Ball(1.25 * x, 0.27, z + 0.04, 0.085, 0.05, 0.11, 8));
            }
        // The shell has fixed measures that suit the low trunk. Body does not scale it.
        if (_beast.Shell)
            _mesh.Add(_trim with { Pattern = Pattern.Lozenges },
                _shapes.Lathe([(0.44, 0.4), (0.46, 0.48), (0.34, 0.68), (0, 0.78)], 12, depth: 1.1, tilesAround: 4, tilesUp: 2));
        // The points are fitted to the shell, whose top is at 0.78: the one at 0.84 carries the
        // snake across it, and the last three raise its head.
        if (_beast.Snake)
            _mesh.Add(new(Rgb(0x8a3a2c)) { Gloss = 0.4 }, _shapes.Sweep([(-0.3, 0.5, -0.5, 0.01, 0.01),
                (-0.46, 0.62, 0, 0.06, 0.06), (0, 0.84, 0.2, 0.07, 0.07), (0.44, 0.66, -0.05, 0.07, 0.07),
                (0.1, 0.92, -0.3, 0.07, 0.07), (-0.2, 1.14, -0.1, 0.07, 0.07), (-0.16, 1.22, 0.12, 0.09, 0.07),
                (-0.14, 1.2, 0.26, 0.01, 0.01)], 8, 4));
        // Tail gets the rear end of the trunk. Head starts 0.04 inside the front end, so that no
        // gap shows at the neck.
        Tail(belly, -length);
        Head(belly + 0.12, length - 0.04, _beast.Neck);
    }

    /// <summary>
    /// y and z are the end of the trunk; the first point lies 0.04 inside it. A long tail swings up
    /// by 0.62, a short one hangs down by 0.12.
    /// </summary>
    void Tail(double y, double z)
    {
        if (_beast.LongTail)
            _mesh.Add(_beast.Mane ? _trim : _skin,
                _shapes.Sweep([(0, y, z + 0.04, 0.07, 0.07), (0.05, y + 0.12, z - 0.16, 0.075, 0.075),
                    (0.12, y + 0.40, z - 0.2, 0.09, 0.08), (0.1, y + 0.62, z - 0.04, 0.01, 0.01)], 7, 3));
        else _mesh.Add(_skin, _shapes.Sweep([(0, y, z + 0.04, 0.06, 0.06), (0, y - 0.12, z - 0.1, 0.03, 0.03)], 6, 2));
    }

    /// <summary>
    /// y and z are the root of the neck. The neck leans forward, and everything on the head is
    /// placed from its upper end, top and front, so it moves along when Neck changes. For the
    /// dragon y is 0.70 and top becomes 0.70 + 0.7 * 0.65 = 1.155.
    /// </summary>
    void Head(double y, double z, double neck)
    {
        double top = y + 0.7 * neck, front = z + 0.35 * neck;
        _mesh.Add(_skin, _shapes.Sweep([(0, y - 0.08, z - 0.08, 0.15, 0.16), (0, top, front, 0.12, 0.13)], 9, 2));
        _mesh.Add(_skin, _shapes.Ball(0, top + 0.08, front + 0.06, 0.19, 0.18, 0.2, 12),
            _shapes.Ball(0, top + 0.01, front + 0.24, 0.12, 0.09, 0.13, 9));
        _mesh.Add(new(Rgb(0x241a18)) { Outline = 0 }, _shapes.Ball(0, top + 0.04, front + 0.36, 0.05, 0.035, 0.03, 6));
        foreach (int side in (int[])[-1, 1])
        {
            _mesh.Add(new(Rgb(0x241a18)) { Outline = 0.4 }, _shapes.Ball(0.125 * side, top + 0.13, front + 0.175, 0.028, 0.05, 0.03, 7));
            // Ears, which beasts with a shell go without.
            if (!_beast.Shell)
                _mesh.Add(_skin,
                    _shapes.Rod(Point(0.13 * side, top + 0.2, front), Point(0.21 * side, top + 0.36, front - 0.02), 0.055, 0.01, 6));
            if (_beast.Horns == 1)
                _mesh.Add(Horn,
                    _shapes.Sweep([(0.12 * side, top + 0.2, front + 0.04, 0.05, 0.05),
                        (0.32 * side, top + 0.28, front + 0.06, 0.045, 0.045),
                        (0.36 * side, top + 0.50, front + 0.1, 0.008, 0.008)], 7, 3));
            // An antler is a long rod and a branch that starts nearly halfway up it. If the long
            // rod moves, the start of the branch must move too.
            if (_beast.Horns == 2)
                _mesh.Add(Horn,
                    _shapes.Rod(Point(0.08 * side, top + 0.2, front), Point(0.2 * side, top + 0.66, front - 0.12), 0.035, 0.015, 6),
                    _shapes.Rod(Point(0.13 * side, top + 0.42, front - 0.04), Point(0.32 * side, top + 0.56, front + 0.04),
                        0.026, 0.008, 5));
        }
        // Outside the loop over the sides, since this horn stands in the middle and is needed
        // once.
        if (_beast.Horns == 3)
            _mesh.Add(Horn, _shapes.Rod(Point(0, top + 0.22, front + 0.1), Point(0, top + 0.62, front + 0.02), 0.045, 0.008, 7));
        // The upper points hang on the head and the lower ones on the root of the neck, so the
        // mane stretches with a longer neck.
        if (_beast.Mane)
            _mesh.Add(_trim,
                _shapes.Sweep([(0, top + 0.26, front - 0.02, 0.05, 0.07), (0, top + 0.1, front - 0.2, 0.09, 0.1),
                    (0, y + 0.12, z - 0.24, 0.08, 0.08), (0, y + 0.1, z - 0.4, 0.01, 0.01)], 7, 3, Vector3.UnitX));
    }

    static Paint Horn { get; } = new(Rgb(0xe8dcc0)) { Shade = 0.2 };

    /// <summary>
    /// The trunk has one size for all birds. They differ by the length of neck and tail, by the
    /// crest and by their paints.
    /// </summary>
    void Bird()
    {
        _mesh.Add(_skin, _shapes.Ball(0, 0.66, 0, 0.24, 0.25, 0.32, 14));
        foreach (int side in (int[])[-1, 1])
        {
            _mesh.Add(_trim, _shapes.Rod(Point(0.09 * side, 0.5, 0.02), Point(0.1 * side, 0.26, 0.05), 0.03, sides: 6),
                _shapes.Ball(0.1 * side, 0.26, 0.09, 0.07, 0.025, 0.1, 7));
            // The five feathers are gathered into one shape and added together. Each starts
            // further back and ends lower and further out than the one before: the first tip is at
            // 1.34, the last at 0.38.
            var wing = new Shape();
            for (int feather = 0; feather < 5; feather++)
                wing.With(_shapes.Sweep([(0.2 * side, 0.76, 0.1 - 0.06 * feather, 0.05, 0.03),
                    ((0.46 + 0.05 * feather) * side, 1.12 - 0.12 * feather, 0.02 - 0.1 * feather, 0.09, 0.025),
                    ((0.62 + 0.03 * feather) * side, 1.34 - 0.24 * feather, -0.06 - 0.12 * feather, 0.01, 0.01)], 6, 2));
            _mesh.Add(Feathers, wing);
        }
        // Scales the rise of the tail: the tips reach 1.41 when it is long and about 1.0 when it
        // is short.
        double long1 = _beast.LongTail ? 1 : 0.45;
        var tail = new Shape();
        // i spreads five feathers evenly, with tips from -0.4 to 0.4 across.
        for (int i = -2; i <= 2; i++)
            tail.With(
                _shapes.Sweep([(0.04 * i, 0.66, -0.24, 0.04, 0.03), (0.1 * i, 0.66 + 0.3 * long1, -0.5 * (0.6 + 0.4 * long1), 0.07, 0.025),
                    (0.2 * i, 0.66 + 0.75 * long1, -0.62, 0.01, 0.01)], 6, 3));
        _mesh.Add(_trim, tail);
        // Beak, eyes and crest are placed from here, so they rise with the neck.
        double top = 0.86 + 0.45 * _beast.Neck;
        _mesh.Add(_skin, _shapes.Sweep([(0, 0.74, 0.18, 0.15, 0.15), (0, top, 0.24, 0.085, 0.085)], 9, 2),
            _shapes.Ball(0, top + 0.06, 0.27, 0.13, 0.13, 0.14, 11));
        _mesh.Add(Paint.Gold, _shapes.Rod(Point(0, top + 0.05, 0.37), Point(0, top - 0.01, 0.54), 0.05, 0.008, 6));
        foreach (int side in (int[])[-1, 1])
            _mesh.Add(new(Rgb(0x241a18)) { Outline = 0.4 }, _shapes.Ball(0.095 * side, top + 0.09, 0.34, 0.02, 0.034, 0.022, 6));
        // Three plumes with a ball at each tip. A bird with neither trait, such as the sparrow,
        // has no crest.
        if (_beast.Mane || _beast.LongTail)
            for (int i = -1; i <= 1; i++)
                _mesh.Add(_trim, _shapes.Rod(Point(0, top + 0.16, 0.24), Point(0.09 * i, top + 0.42, 0.12), 0.022, 0.012, 5),
                    _shapes.Ball(0.09 * i, top + 0.43, 0.12, 0.04));
    }

    /// <summary>
    /// A copy with scales for the wings; _skin itself stays as it is for the body.
    /// </summary>
    Paint Feathers => _skin with { Pattern = Pattern.Scales };
}
