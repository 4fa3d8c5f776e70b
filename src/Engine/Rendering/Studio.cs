using Qingshi.Engine.Drawing;
using Qingshi.Engine.Graphics;
using Silk.NET.OpenGL;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Engine.Rendering;

/// <summary>Everything that 3D pictures are drawn with on one device.</summary>
public sealed class Studio
{
    const int MostStages = 2; // each holds some 50 to 100 MB of paintings

    static Studio? s_main;
    static bool s_missing, s_isWatched;

    readonly List<Stage> _stages = [];

    internal Studio(GraphicsDevice device)
    {
        Device = device;
        Gl = device.Gl;
        using (device.Enter())
            Software = !HasCard ?? Gl.GetStringS(StringName.Renderer) is { } name
                && (name.Contains("llvmpipe") || name.Contains("softpipe") || name.Contains("SwiftShader"));
    }

    /// <summary>
    /// The studio of the game's window, or one that draws into memory where there is none. Null on a machine without
    /// OpenGL: flat stand-ins are drawn there.
    /// </summary>
    public static Studio? Main
    {
        get
        {
            s_isWatched = true;
            return Opened is { } opened && (GraphicsDevice.Main == null || GraphicsDevice.Main == opened.Device)
                ? opened
                : s_main = On(GraphicsDevice.Main);
        }
    }

    /// <summary>The studio, if something was drawn in it already.</summary>
    public static Studio? Opened => s_isWatched && s_main is { Device.IsClosed: false } ? s_main : null;

    /// <summary>Whether it is worth while to paint what wakes now, before anybody asks for its picture.</summary>
    public static bool IsWatched => GraphicsDevice.Main != null || Opened != null;

    /// <summary>The game goes on unseen: nothing is made ahead for its pictures until one is drawn again.</summary>
    public static void LookAway() => s_isWatched = false;

    /// <summary>
    /// Whether studios draw as for a graphics card; null: as the driver says. The next picture is drawn in a new one, so that both
    /// ways can be looked at on any machine.
    /// </summary>
    public static bool? HasCard
    {
        get;
        set => (field, s_main) = (value, null);
    }

    public GraphicsDevice Device { get; }

    /// <summary>There is no graphics card: triangles cost more than pixels.</summary>
    public bool Software { get; }

    internal GL Gl { get; }

    // Each is made in the first pass that needs it: the login screen does without most of them.
    internal Renderer Renderer => field ??= new(Gl, new(Gl));

    internal CrowdRenderer Crowds => field ??= new(Gl);

    internal Planes Planes => field ??= new(Gl);

    internal SpareTargets Targets => field ??= new(Device);

    internal EdgeSmoother Smoother => field ??= new(Gl);

    /// <summary>A new studio on this device, or on one without a window; null without OpenGL.</summary>
    internal static Studio? On(GraphicsDevice? device)
    {
        if (s_missing) return null;
        try
        {
            return new(device ?? GraphicsDevice.Hidden());
        }
        catch (Exception failure) when (failure is InvalidOperationException or DllNotFoundException)
        {
            s_missing = true;
            Log.Failure("3D pictures", failure);
            return null;
        }
    }

    /// <summary>The dark spot under a figure.</summary>
    PaintingTexture Spot => field ??= Load(GroundSpot());

    /// <summary>The stage of a scenery. The last ones are kept: a game goes back and forth between a few.</summary>
    internal Stage StageOf(Scenery scenery)
    {
        var stage = _stages.Find(kept => kept.Scenery == scenery) ?? new(this, scenery);
        _stages.Remove(stage);
        _stages.Add(stage);
        if (_stages.Count > MostStages)
        {
            using (Device.Enter()) _stages[0].Dispose();
            _stages.RemoveAt(0);
        }
        return stage;
    }

    /// <summary>Brings a picture onto the graphics card and lets go of the original.</summary>
    internal PaintingTexture Load(SKImage picture)
    {
        using (picture) return new(Gl, picture, Software);
    }

    /// <summary>
    /// Draws once at double size and scales down: for pictures that are kept. A graphics card takes four samples for each
    /// of those pixels, too.
    /// </summary>
    internal SKImage Picture(View view, Action<View> draw, int enlarged = 2)
    {
        using var large = Draw();
        return Painting.Of(view.Width, view.Height, canvas =>
            canvas.DrawImage(large, SKRect.Create(view.Width, view.Height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest)));

        SKImage Draw()
        {
            using (Device.Enter())
            {
                using var pass = Device.BeginPass();
                using var target = new RenderTarget(Gl, view.Width * enlarged, view.Height * enlarged);
                using var samples = Software ? null : new RenderTarget(Gl, target.Width, target.Height, 4);
                (samples ?? target).Begin(Vector4.Zero);
                draw(view.Enlarged(enlarged));
                samples?.CopyTo(target, depths: false);
                return target.Read();
            }
        }
    }

    /// <summary>A figure that throws shadows on itself, on a transparent ground.</summary>
    public SKImage Portrait(Puppet figure, View view, int enlarged = 2)
    {
        var placed = figure.Placed; // its body may still be in the making
        using (Device.Enter())
        {
            using var pass = Device.BeginPass();
            using var shadows = new ShadowMap(Gl, Math.Clamp(2 * enlarged * view.Height, 512, 2048)); // finer than the picture is wasted
            Renderer.Fill(shadows, Light.Studio, new(0, 1.5f, 0), 2.9, placed);
            return Picture(view, large =>
            {
                Renderer.Begin(large, Light.Studio, shadows);
                Renderer.Draw(placed);
            }, enlarged);
        }
    }

    /// <summary>Lays a dark spot under each figure.</summary>
    internal void GroundSpots(View view, IReadOnlyList<Puppet> figures)
    {
        Span<Panel> spots = stackalloc Panel[figures.Count];
        for (int i = 0; i < spots.Length; i++)
        {
            var (place, spot) = (figures[i].Place, figures[i].Spot * figures[i].Size);
            spots[i] = Panel.Lying(place.X + 0.12, place.Z, spot.X, spot.Y, place.Y + 0.02);
        }
        Planes.Veils(Spot, view, spots);
    }

    static SKImage GroundSpot() => Painting.Of(128, 128, static canvas =>
    {
        var brown = Rgb(0x3a2418);
        canvas.Disc(64, 64, 62, Tint.Round(64, 64, 62, brown.At(0.55), brown.At(0.40), brown.At(0)));
    });
}
