using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>
/// A battleground with a sky, a floor and props of its own. The fight needs z from −5.5 to 5.5; tall things stand behind
/// it, only low ones before it. The picture ends about 7 units above z = −10.
/// </summary>
abstract class Site(MeshBuilder mesh) : ScenePart(mesh)
{
    protected const double Far = -15, Near = 11, Side = 24;

    /// <summary>Pixels. The floor is seen from low down, so that few rows serve for its depth.</summary>
    const int FloorWidth = 3072, FloorHeight = 1024;

    readonly List<(double X, double Z, double Radius, SKColor Colour)> _spots = [];
    readonly List<Prop> _props = [];
    readonly List<Stir> _stirs = [];
    readonly MeshBuilder _mesh = mesh;
    Battleground _ground = Battleground.Plain;

    protected Plants Plants { get; } = new(mesh);

    protected Wilds Wilds { get; } = new(mesh);

    protected CampProps Camp { get; } = new(mesh);

    protected FieldWorks Works { get; } = new(mesh);

    protected Landmarks Landmarks { get; } = new(mesh);

    protected Halls Halls { get; } = new(mesh);

    /// <summary>What moves here, once it is built.</summary>
    public IEnumerable<Stir> Stirs => Works.Fires.Concat(_stirs);

    /// <summary>What far things fade into.</summary>
    protected abstract SKColor Haze { get; }

    protected abstract (uint Top, uint Middle, uint Horizon) Sky { get; }

    /// <summary>The view for which its distance is painted.</summary>
    protected virtual View Home => Cameras.Battle(1920, 1080);

    /// <summary>After how many units its things may stand once more, so that a wide window doesn't show their end; 0 for never.</summary>
    protected virtual float Repeat => 0;

    /// <summary>The colours of the side on the left (−1) or the right (1).</summary>
    protected SKColor ColourOf(int side) => Palette.Of(side < 0 ? _ground.Left : _ground.Right);

    /// <summary>The site of a skyline; null for those that stand on the open plain.</summary>
    public static Site? Of(Skyline skyline) => skyline switch
    {
        Skyline.Bamboo => new WoodSite(new(Detail.Scene)),
        Skyline.Wall => new GateSite(new(Detail.Scene)),
        Skyline.River => new RiverSite(new(Detail.Scene)),
        Skyline.Cliffs => new GorgeSite(new(Detail.Scene)),
        Skyline.Palisade => new CampSite(new(Detail.Scene)),
        Skyline.Altar => new AltarSite(new(Detail.Scene)),
        Skyline.Dunes => new DesertSite(new(Detail.Scene)),
        Skyline.Snow => new SnowSite(new(Detail.Scene)),
        Skyline.Throne => new HallSite(new(Detail.Scene)),
        Skyline.Masts => new DeckSite(new(Detail.Scene)),
        _ => null,
    };

    public Scenery Build(Battleground ground)
    {
        _ground = ground;
        Furnish();
        return new()
        {
            Light = Lights.Battle with { Mist = new(Haze.Red / 255f, Haze.Green / 255f, Haze.Blue / 255f, 0.85f) },
            Scroll = (width, height) => Painting.InStrips(width, height, canvas => Scroll(canvas, width, Orb)),
            ScrollBeyond = Orb == null ? null : (width, height) => Painting.InStrips(width, height, canvas => Scroll(canvas, width, null)),
            FarEdge = Point(0, 0, Far),
            Home = Home,
            Floor = () => Painting.InStrips(FloorWidth, FloorHeight, Floor),
            FloorPanel = Panel.Lying(0, (Far + Near) / 2, Side, (Near - Far) / 2),
            FloorBeyond = 1,
            Repeat = Repeat,
            Props = [new(_mesh.Build(), Matrix4x4.Identity), .. _props],
            Ink = 0.8f,
            Lamps = [.. Landmarks.Lamps, .. Works.Fires.Select(fire => fire.Place)],
        };
    }

    /// <summary>The sun or the moon in the sky, if one is seen.</summary>
    protected virtual Orb? Orb => null;

    /// <summary>On the sky, in pixels of a picture 1920 wide; the floor covers it from 400 down.</summary>
    protected virtual void PaintDistance(SKCanvas canvas) { }

    /// <summary>In units, with z for y.</summary>
    protected abstract void PaintFloor(FloorBrush floor);

    protected abstract void Furnish();

    /// <summary>Darkens the floor under a prop.</summary>
    protected void Shade(double x, double z, double radius) => _spots.Add((x + 0.2 * radius, z, radius, Rgb(0x2a1c18).At(0.38)));

    protected void Hang(Mesh thing, Matrix4x4 place) => _props.Add(new(thing, place));

    protected void Stir(StirKind kind, double x = 0, double z = 0) => _stirs.Add(new(kind, Point(x, 0, z)));

    /// <summary>On a pixel of what <see cref="PaintDistance"/> has painted.</summary>
    protected void StirInDistance(StirKind kind, double x, double y, double size = 1)
    {
        var (from, way) = Cameras.Battle(1920, 1080).Ray(new((float)x, (float)y));
        _stirs.Add(new(kind, from + way * (float)((Far - from.Z) / way.Z), (float)size));
    }

    /// <summary>The banner of the side on whose half it stands.</summary>
    protected void Flag(double x, double z, double y = 0, double size = 1.1)
    {
        var (kingdom, sign) = x < 0 ? (_ground.Left, Battleground.LeftSign) : (_ground.Right, Battleground.RightSign);
        Hang(Banner.Build(Palette.Of(kingdom), x, sign), Place(x, z, x < 0 ? 8 : -8, size, y));
    }

    /// <summary>From afar the scroll's top row is drawn out upwards, so nothing but sky may be there.</summary>
    void Scroll(SKCanvas canvas, int width, Orb? orb)
    {
        canvas.Scale(width / 1920f);
        canvas.Sky(Sky.Top, Sky.Middle, Sky.Horizon);
        if (orb is { } shown) canvas.Orb(shown.X, shown.Y, shown.Radius, shown.Colour, shown.Glow);
        PaintDistance(canvas);
        using var fade = Wash.Run(new(0, 2), new(0, 60), (0, Rgb(Sky.Top)), (1, Rgb(Sky.Top).At(0)));
        canvas.DrawRect(0, 0, 1920, 60, fade);
    }

    void Floor(SKCanvas canvas)
    {
        canvas.Scale((float)(FloorWidth / (2 * Side)), (float)(FloorHeight / (Near - Far)));
        canvas.Translate((float)Side, (float)-Far);
        var floor = new FloorBrush(canvas);
        PaintFloor(floor);
        foreach (var (x, z, radius, colour) in _spots) floor.Spot(x, z, radius, colour);
        foreach (var fire in Works.Fires.Select(fire => fire.Place).Where(fire => fire.Y < 3))
            floor.Spot(fire.X, fire.Z + 0.4, 3.4, Rgb(0xffb860).At(0.42));
        using var fade = Wash.Run(Wash.Spot(0, Far), Wash.Spot(0, Far + 3.5), (0, SKColors.Black), (1, SKColors.Transparent));
        fade.BlendMode = SKBlendMode.DstOut;
        canvas.DrawRect((float)-Side, (float)Far, (float)(2 * Side), 3.5f, fade);
    }
}

/// <summary>In pixels of a picture 1920 wide.</summary>
readonly record struct Orb(double X, double Y, double Radius, uint Colour, uint Glow);
