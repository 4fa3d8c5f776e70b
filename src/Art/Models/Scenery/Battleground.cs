using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>
/// What lies behind the fighters. The first four stand on the open plain and take a tint; each other is a <see cref="Site"/>.
/// </summary>
public enum Skyline { Camps, Pines, Rocks, Village, Bamboo, Wall, River, Cliffs, Palisade, Altar, Dunes, Snow, Throne, Masts }

/// <summary>One kind of battleground. The middle of the fight is the origin; nothing stands between fighters and viewer.</summary>
/// <param name="Tint">Multiplies every painted colour and the light of the props.</param>
/// <param name="Greyness">How much colour the season has taken, 0 … 1.</param>
/// <param name="Brightness">Added to every colour: snow, haze.</param>
public sealed record Battleground(string Name, Skyline Skyline, SKColor Tint, double Greyness = 0, double Brightness = 0)
{
    /// <summary>Fighters are a little larger than life.</summary>
    public const double FigureSize = 1.08;

    /// <summary>What the banners say. They name no kingdom: anybody may fight here against anybody.</summary>
    public const string LeftSign = "義", RightSign = "帥";

    public Kingdom Left { get; init; } = Kingdom.Shu;

    public Kingdom Right { get; init; } = Kingdom.Wei;

    static readonly ConcurrentDictionary<Battleground, PassingScenery> s_built = new();
    static readonly ConditionalWeakTable<Scenery, Stir[]> s_stirs = [];

    public static readonly Battleground Plain = new("plain", Skyline.Camps, SKColors.White);

    /// <summary>The kinds by name.</summary>
    public static readonly IReadOnlyDictionary<string, Battleground> All = new[]
    {
        Plain,
        new("forest", Skyline.Pines, Rgb(0xe6f0dc)),
        new("autumn", Skyline.Pines, Rgb(0xfff0d2), 0.1),
        new("wood", Skyline.Bamboo, SKColors.White),
        new("gate", Skyline.Wall, SKColors.White),
        new("river", Skyline.River, SKColors.White),
        new("gorge", Skyline.Cliffs, SKColors.White),
        new("camp", Skyline.Palisade, SKColors.White),
        new("altar", Skyline.Altar, SKColors.White),
        new("desert", Skyline.Dunes, SKColors.White),
        new("snow", Skyline.Snow, SKColors.White),
        new("hall", Skyline.Throne, SKColors.White),
        new("deck", Skyline.Masts, SKColors.White),
    }.ToDictionary(ground => ground.Name);

    /// <summary>The same while it is in use: what has been painted for it stays with it.</summary>
    public Scenery Build() => s_built.GetOrAdd(this, static ground => new(ground.Make)).Value;

    /// <summary>What moves on it.</summary>
    public IReadOnlyList<Stir> Stirs() => s_stirs.TryGetValue(Build(), out var stirs) ? stirs : [];

    Scenery Make()
    {
        var site = Site.Of(Skyline);
        var scenery = site?.Build(this) ?? OnThePlain();
        s_stirs.Add(scenery, site == null ? [new(StirKind.Leaves, default)] : [.. site.Stirs]);
        return scenery;
    }

    Scenery OnThePlain() => new()
    {
        Light = Lights.Battle,
        Scroll = (width, height) => Tinted(SkyScroll.Battle.Paint(width, height)),
        ScrollBeyond = (width, height) => Tinted((SkyScroll.Battle with { SunRadius = 0 }).Paint(width, height)),
        FarEdge = new(0, 0, -15),
        Home = Cameras.Battle(1920, 1080),
        Floor = () => Tinted(GroundPainting.Battle(3072, 1536)),
        FloorPanel = new(new(-24, 0, 10), new(24, 0, 10), new(24, 0, -15), new(-24, 0, -15)),
        FloorBeyond = 1,
        Props = new BattleProps(this).Build(),
        Repeat = Skyline == Skyline.Pines ? 36.3f : 0,
        Ink = 0.8f,
        Mist = Mist.Wisp,
        Mists =
        [
            Panel.Standing(-14, -0.3, -13, 16, 3), Panel.Standing(2, -0.3, -13.5, 20, 2.6), Panel.Standing(15, -0.3, -13, 15, 3.2),
            Panel.Standing(-4, -0.3, -10.5, 14, 1.7), Panel.Standing(9, -0.3, -11, 13, 1.8),
        ],
    };

    /// <summary>The colour as this season and light show it.</summary>
    internal SKColor Seen(SKColor colour)
    {
        double grey = 0.30 * colour.Red + 0.59 * colour.Green + 0.11 * colour.Blue;
        return new(Part(colour.Red, Tint.Red), Part(colour.Green, Tint.Green), Part(colour.Blue, Tint.Blue), colour.Alpha);

        byte Part(byte own, byte tint) => (byte)Math.Clamp((Space.Mix(own, grey, Greyness) + 255 * Brightness) * tint / 255, 0, 255);
    }

    SKImage Tinted(SKImage painting)
    {
        if (Tint == SKColors.White && Greyness == 0 && Brightness == 0) return painting;
        using var paint = new SKPaint { ColorFilter = Filter() };
        using (painting)
            return Painting.Of(painting.Width, painting.Height,
                canvas => canvas.DrawImage(painting, 0, 0, SKSamplingOptions.Default, paint));
    }

    SKColorFilter Filter()
    {
        float grey = (float)Greyness, light = (float)Brightness;
        var matrix = new float[20];
        foreach (var (row, part) in ((int, byte)[])[(0, Tint.Red), (1, Tint.Green), (2, Tint.Blue)])
        {
            float tint = part / 255f;
            (matrix[5 * row], matrix[5 * row + 1], matrix[5 * row + 2]) = (0.30f * grey * tint, 0.59f * grey * tint, 0.11f * grey * tint);
            matrix[6 * row] += (1 - grey) * tint;
            matrix[5 * row + 4] = light * tint;
        }
        matrix[18] = 1;
        return SKColorFilter.CreateColorMatrix(matrix);
    }
}
