using Qingshi.Engine.Drawing;
using Qingshi.Engine.Figures;
using Qingshi.Engine.Models;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// A window into the world: figures in a scenery, or on a transparent ground. The scenery is drawn once, with four
/// samples per pixel, and kept while the camera rests; each frame adds what moves.
/// </summary>
public sealed class SceneView(Studio studio) : IDisposable
{
    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear);

    readonly List<Figure> crowd = [];
    readonly SKPaint paint = new();
    Stage? stage;
    RenderTarget? still, frame, smoothed;
    View? lastView; // from the scenery's middle
    bool fresh;

    /// <summary>Everybody who moves.</summary>
    public List<Figure> Figures { get; } = [];

    /// <summary>Things that change their place.</summary>
    public List<Prop> Things { get; } = [];

    /// <summary>Who never moves; drawn with the scenery and placed from its middle. Call <see cref="Refresh"/> after a change.</summary>
    public List<Figure> Bystanders { get; } = [];

    public Scenery? Scenery
    {
        get => stage?.Scenery;
        set
        {
            if (value == stage?.Scenery) return;
            using (studio.Device.Enter())
            {
                stage?.Dispose();
                DropTargets();
            }
            stage = value == null ? null : new(studio, value);
        }
    }

    /// <summary>Where the scenery's own middle is.</summary>
    public Vector3 SceneryPlace { get; set; }

    /// <summary>Without a scenery.</summary>
    public Light Light { get; set; } = Light.Studio;

    /// <summary>Figures throw a dark spot on the ground.</summary>
    public bool GroundSpots { get; set; } = true;

    /// <summary>Draws the scenery anew with the next frame.</summary>
    public void Refresh() => fresh = false;

    /// <summary>Draws a frame and lays it on a canvas. The view says how many pixels are drawn.</summary>
    public void Show(SKCanvas canvas, SKRect area, View view, float alpha = 1)
    {
        Draw(view);
        paint.Color = SKColors.White.At(alpha);
        if (canvas.Context is { } context && context.Handle == studio.Device.Skia.Handle)
        {
            canvas.DrawImage(Shown.Image(studio.Device.Skia), area, s_smooth, paint);
            return;
        }
        using var picture = Read();
        canvas.DrawImage(picture, area, s_smooth, paint);
    }

    /// <summary>Draws a frame and brings it back into memory.</summary>
    public SKImage Picture(View view)
    {
        Draw(view);
        return Read();
    }

    /// <summary>Draws a frame and leaves it on the graphics card.</summary>
    public void Draw(View view)
    {
        using var turn = studio.Device.Enter();
        studio.Device.BeginPass();
        if (frame == null || (frame.Width, frame.Height) != (view.Width, view.Height)) Resize(view);
        if (stage == null) frame!.Begin(Vector4.Zero);
        else Underlay(view.Moved(-SceneryPlace));
        DrawFigures(view, stage?.Scenery.Light ?? Light);
        frame!.Resolve();
        if (Smooths) Smooth(view);
        studio.Device.EndPass();
    }

    public void Dispose()
    {
        using var turn = studio.Device.Enter();
        stage?.Dispose();
        DropTargets();
    }

    /// <summary>Four samples look a little better but take longer without a graphics card; they are needed for transparent pictures.</summary>
    bool Smooths => studio.Software && stage != null;

    RenderTarget Shown => Smooths ? smoothed! : frame!;

    SKImage Read()
    {
        using var turn = studio.Device.Enter();
        var picture = Shown.Read();
        studio.Device.EndPass();
        return picture;
    }

    void Resize(View view)
    {
        DropTargets();
        frame = new(studio.Gl, view.Width, view.Height, Smooths ? 0 : 4);
        if (Smooths) smoothed = new(studio.Gl, view.Width, view.Height);
        if (stage != null) still = new(studio.Gl, view.Width, view.Height, 4);
        fresh = false;
        lastView = null;
    }

    void DropTargets()
    {
        still?.Dispose();
        frame?.Dispose();
        smoothed?.Dispose();
        still = frame = smoothed = null;
    }

    /// <param name="view">From the scenery's middle.</param>
    /// <summary>Lays the scenery under the frame. While the camera moves it is drawn plainly, the best picture follows when it rests.</summary>
    void Underlay(View view)
    {
        bool moved = lastView != null && view != lastView;
        lastView = view;
        if (moved)
        {
            fresh = false;
            frame!.Begin(Vector4.Zero);
            stage!.Draw(view, Bystanders);
            return;
        }
        if (!fresh)
        {
            still!.Begin(Vector4.Zero);
            stage!.Draw(view, Bystanders);
            still.Resolve(depths: true);
            fresh = true;
        }
        still!.CopyTo(frame!, depths: true);
        frame!.Continue();
    }

    void DrawFigures(View view, Light light)
    {
        if (GroundSpots) studio.GroundSpots(view, Figures);
        crowd.Clear();
        bool begun = false;
        foreach (var figure in Figures)
        {
            if (figure.Detail == Detail.Crowd)
            {
                crowd.Add(figure);
                continue;
            }
            if (!begun) studio.Renderer.Begin(view, light);
            begun = true;
            studio.Renderer.Draw(figure.Placed);
        }
        if (Things.Count > 0 && !begun) studio.Renderer.Begin(view, light);
        foreach (var thing in Things) studio.Renderer.Draw(new(thing));
        if (crowd.Count > 0) studio.Crowds.Draw(view, light, crowd);
    }

    void Smooth(View view)
    {
        Span<Box> boxes = stackalloc Box[Figures.Count];
        for (int i = 0; i < boxes.Length; i++) boxes[i] = Around(Figures[i], view);
        studio.Smoother.Copy(frame!, smoothed!, boxes);
    }

    /// <summary>The part of the picture that a figure with its weapon can cover.</summary>
    static Box Around(Figure figure, View view)
    {
        var foot = view.Pixel(figure.Place);
        float unit = view.Scale(figure.Place) * figure.Size;
        var (aside, up) = figure.Spec.Mounted ? (1.8f, 3.4f) : (1.5f, 2.7f);
        return new(
            Math.Max(0, (int)(foot.X - aside * unit)), Math.Max(0, (int)(foot.Y - up * unit)),
            Math.Min(view.Width, (int)(foot.X + aside * unit)), Math.Min(view.Height, (int)(foot.Y + 0.5f * unit)));
    }
}
