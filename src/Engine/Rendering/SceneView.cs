using System.Diagnostics;
using Qingshi.Engine.Drawing;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// A window into the world: figures in a scenery, or on a transparent ground. The scenery is drawn once, with four
/// samples per pixel, and kept while the camera rests; each frame adds what moves.
/// </summary>
public sealed class SceneView(Studio studio) : IDisposable
{
    const float SpotMargin = 0.22f;

    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear);

    readonly List<Puppet> _crowd = [];
    readonly List<PixelBox> _boxes = []; // where something moves
    readonly SKPaint _paint = new();
    RenderTarget? _still, _frame, _shown;
    View? _lastView; // from the scenery's middle
    (View? From, Vector3 By, View? View) _moved;
    bool _fresh;

    internal Studio Studio => studio;

    /// <summary>Everybody who moves.</summary>
    public List<Puppet> Figures { get; } = [];

    /// <summary>Things that change their place.</summary>
    public List<Placed> Things { get; } = [];

    /// <summary>Who never moves; drawn with the scenery and placed from its middle.</summary>
    public List<Puppet> Bystanders { get; } = [];

    public Scenery? Scenery
    {
        get;
        set
        {
            if (value == field) return;
            using (studio.Device.Enter()) DropTargets();
            field = value;
            value?.Prepare();
        }
    }

    /// <summary>Where the scenery's own middle is.</summary>
    public Vector3 SceneryPlace { get; set; }

    /// <summary>In place of the scenery's own.</summary>
    public Light? SceneryLight
    {
        get;
        set => (_fresh, field) = (_fresh && value == field, value);
    }

    /// <summary>Without a scenery.</summary>
    public Light Light { get; set; } = Light.Studio;

    /// <summary>Figures throw a dark spot on the ground.</summary>
    public bool GroundSpots { get; set; } = true;

    /// <summary>Draws a frame and lays it on a canvas. The view says how many pixels are drawn.</summary>
    public void Show(SKCanvas canvas, SKRect area, View view, float alpha = 1)
    {
        long start = Stopwatch.GetTimestamp();
        Draw(view);
        Slow = Stopwatch.GetElapsedTime(start).TotalMilliseconds > 12;
        ShowAgain(canvas, area, view, alpha);
    }

    /// <summary>The last frame took so long that the next picture should show it again.</summary>
    internal bool Slow { get; private set; }

    /// <summary>Lays the last frame on a canvas.</summary>
    internal void ShowAgain(SKCanvas canvas, SKRect area, View view, float alpha)
    {
        _paint.Color = SKColors.White.At(alpha);
        if (canvas.Context is { } context && context.Handle == studio.Device.Skia.Handle)
        {
            var image = _shown!.Image(studio.Device.Skia);
            var sampling = Matches(canvas, area, view) ? SKSamplingOptions.Default : s_smooth;
            if (Scenery != null || !Smooths) canvas.DrawImage(image, area, sampling, _paint);
            else
            {
                // All else is clear.
                var toArea = SKMatrix.CreateScaleTranslation(area.Width / view.Width, area.Height / view.Height, area.Left, area.Top);
                foreach (var (left, top, right, bottom) in _boxes)
                {
                    var part = new SKRect(left, top, right, bottom);
                    canvas.DrawImage(image, part, toArea.MapRect(part), sampling, _paint);
                }
            }
            return;
        }
        using var picture = Read();
        canvas.DrawImage(picture, area, s_smooth, _paint);
    }

    /// <summary>Whether each pixel of the picture falls on one of the canvas: then it needs no smoothing, which takes time.</summary>
    static bool Matches(SKCanvas canvas, SKRect area, View view)
    {
        var (matrix, seen) = (canvas.TotalMatrix, canvas.TotalMatrix.MapRect(area));
        return matrix is { SkewX: 0, SkewY: 0 } && Is(seen.Left, MathF.Round(seen.Left)) && Is(seen.Top, MathF.Round(seen.Top))
            && Is(seen.Width, view.Width) && Is(seen.Height, view.Height);

        static bool Is(float pixels, float whole) => MathF.Abs(pixels - whole) < .01f;
    }

    /// <summary>Draws a frame and brings it back into memory.</summary>
    public SKImage Picture(View view)
    {
        Draw(view);
        return Read();
    }

    /// <summary>The view from the scenery's middle; the same object as long as neither moves.</summary>
    View FromScenery(View view)
    {
        if (!ReferenceEquals(view, _moved.From) || _moved.By != SceneryPlace) _moved = (view, SceneryPlace, view.Moved(-SceneryPlace));
        return _moved.View!;
    }

    /// <summary>Draws a frame and leaves it on the graphics card.</summary>
    public void Draw(View view)
    {
        if (_fresh && FromScenery(view) == _lastView && Figures.Count + Things.Count + _boxes.Count == 0) return; // all is still
        using var turn = studio.Device.Enter();
        using var pass = studio.Device.BeginPass();
        if (_frame == null || (_frame.Width, _frame.Height) != (view.Width, view.Height)) Resize(view);
        var light = SceneryLight ?? Scenery?.Light ?? Light;
        _crowd.Clear();
        foreach (var figure in Figures)
            if (figure.InCrowd) _crowd.Add(figure);
        studio.Crowds.Prepare(view, light, _crowd);
        if (Scenery == null) Wipe();
        else Underlay(FromScenery(view), light);
        DrawFigures(view, light);
        if (Smooths)
        {
            FindBoxes(view);
            studio.Smoother.Copy(_frame!, _shown!, _boxes);
        }
        else _frame!.CopyTo(_shown!, depths: false);
    }

    public void Dispose()
    {
        if (studio.Device.IsClosed) return; // its pictures have gone along
        using var turn = studio.Device.Enter();
        DropTargets();
    }

    /// <summary>Four samples look a little better, but take three times as long without a graphics card.</summary>
    bool Smooths => studio.Software;

    SKImage Read()
    {
        using var turn = studio.Device.Enter();
        using var pass = studio.Device.BeginPass();
        return _shown!.Read();
    }

    void Resize(View view)
    {
        DropTargets();
        _frame = studio.Targets.Take(view.Width, view.Height, Smooths ? 0 : 4);
        _shown = studio.Targets.Take(view.Width, view.Height);
        if (Scenery != null) _still = studio.Targets.Take(view.Width, view.Height);
        _fresh = false;
        _lastView = null;
    }

    void DropTargets()
    {
        foreach (var target in (RenderTarget?[])[_still, _frame, _shown])
            if (target != null) studio.Targets.Return(target);
        _still = _frame = _shown = null;
    }

    /// <summary>
    /// Lays the scenery under the frame. While the camera moves it is drawn plainly, the best picture follows when it rests.
    /// </summary>
    /// <param name="view">From the scenery's middle.</param>
    void Underlay(View view, Light light)
    {
        bool moved = _lastView != null && view != _lastView;
        _lastView = view;
        if (moved)
        {
            _fresh = false;
            _frame!.Begin(Vector4.Zero);
            studio.StageOf(Scenery!).Draw(view, light, Bystanders);
        }
        else if (!_fresh)
        {
            _fresh = true;
            DrawStill(view, light);
            _still!.CopyTo(_frame!, depths: true);
            if (Smooths) _still.CopyTo(_shown!, depths: false);
        }
        else if (Smooths)
        {
            // Only where something was drawn last time.
            _still!.CopyTo(_frame!, _boxes, depths: true);
            _still.CopyTo(_shown!, _boxes, depths: false);
        }
        else _still!.CopyTo(_frame!, depths: true);
        _frame!.Continue();
    }

    void Wipe()
    {
        _shown!.Begin(Vector4.Zero);
        _frame!.Begin(Vector4.Zero);
    }

    void DrawStill(View view, Light light)
    {
        var stage = studio.StageOf(Scenery!);
        stage.LoadPaintings(); // before the samples take their room
        var samples = studio.Targets.Take(view.Width, view.Height, 4);
        samples.Begin(Vector4.Zero);
        stage.Draw(view, light, Bystanders);
        samples.CopyTo(_still!, depths: true);
        studio.Targets.Return(samples);
    }

    void DrawFigures(View view, Light light)
    {
        if (GroundSpots) studio.GroundSpots(view, Figures);
        if (Things.Count > 0 || _crowd.Count < Figures.Count) studio.Renderer.Begin(view, light);
        foreach (var figure in Figures)
            if (!figure.InCrowd) studio.Renderer.Draw(figure.Placed, flash: figure.Flash);
        foreach (var thing in Things) studio.Renderer.Draw(thing);
        if (_crowd.Count > 0) studio.Crowds.Draw();
    }

    /// <summary>
    /// Finds the parts of the picture that figures, their spots on the ground and things cover. On a clear ground none overlap.
    /// While the camera moves, it is the whole picture.
    /// </summary>
    void FindBoxes(View view)
    {
        _boxes.Clear();
        if (Scenery != null && !_fresh)
        {
            _boxes.Add(new(0, 0, view.Width, view.Height));
            return;
        }
        foreach (var figure in Figures)
        {
            var spot = new Vector3(figure.Spot.X + SpotMargin, 0, figure.Spot.Y + SpotMargin) * figure.Size;
            var (low, high) = figure.InCrowd ? figure.Covers : figure.Placed.Box();
            Add(Vector3.Min(low, figure.Place - spot), Vector3.Max(high, figure.Place + spot));
        }
        foreach (var thing in Things)
        {
            var (low, high) = thing.Box();
            Add(low, high);
        }

        void Add(Vector3 low, Vector3 high)
        {
            var box = PixelBox.Around(low, high, view);
            if (box.Empty) return;
            for (int i = 0; Scenery == null && i < _boxes.Count; i++)
            {
                if (!_boxes[i].Overlaps(box)) continue;
                box = box.With(_boxes[i]);
                _boxes.RemoveAt(i);
                i = -1; // it has grown, and may now reach one that it didn't
            }
            _boxes.Add(box);
        }
    }
}
