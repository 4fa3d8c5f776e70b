using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// Looks along its node's z and draws what the layers in <see cref="Shows"/> hold. Cameras without a billboard draw on
/// the screen, under the interface, those with a higher order over the others.
/// </summary>
public sealed class SceneCamera : Component
{
    static readonly List<SceneCamera> s_all = [];
    static readonly Matrix4x4 s_mirror = Matrix4x4.CreateScale(1, 1, -1), s_turned = Matrix4x4.CreateScale(-1, 1, 1);

    SceneView? _scene;
    View? _view, _shown;
    bool _again;

    /// <summary>From the lower to the upper edge, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>If not 0, half the height of the picture in units, and nothing gets smaller with the distance.</summary>
    public float FlatSize { get; set; }

    /// <summary>A mask of <see cref="Layers"/>.</summary>
    public int Shows { get; set; } = Layers.Mask(Layers.Default);

    public float Order { get; set; }

    /// <summary>Draws into the picture of a billboard, not on the screen.</summary>
    public bool OffScreen { get; set; }

    /// <summary>How far along z the camera of a billboard sees figures and effects.</summary>
    public float Far { get; set; } = 500;

    /// <summary>Width of the ink lines in pixels of a screen 1080 high.</summary>
    public float Ink { get; set; } = 1.55f;

    /// <summary>Nothing with a body moves: the last picture is shown again, with the effects of the moment over it.</summary>
    public bool Holds { get; set; }

    /// <summary>The next picture is a new one, also where time is short.</summary>
    public void Refresh() => _again = true;

    /// <summary>Moves the picture on the screen by parts of its height. It grows by as much, so that no edge shows.</summary>
    public Vector2 Shake { get; set; }

    /// <summary>Stands as a view does that is given from the middle of its scenery.</summary>
    public void Take(View view, Vector3 middle = default)
    {
        var ahead = Vector3.Normalize(view.Target - view.Eye) * new Vector3(1, 1, -1);
        Node.WorldPosition = middle + view.Eye * new Vector3(1, 1, -1);
        Node.WorldRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), -MathF.Asin(ahead.Y), 0);
        (FieldOfView, FlatSize) = ((float)view.Angle, (float)view.Span / 2);
    }

    /// <summary>Where a point of the world is seen in a picture of this size, in pixels from its upper left corner.</summary>
    public Vector2 ToPixel(Vector3 point, SKSizeI picture) => ViewOf(picture).Pixel((point - Node.WorldPosition) * new Vector3(1, 1, -1));

    /// <summary>The nearest body under a pixel.</summary>
    public Solid? Hit(Vector2 pixel, SKSizeI picture)
    {
        var (from, direction) = ViewOf(picture).Ray(pixel);
        (from, direction) = (Node.WorldPosition + from * new Vector3(1, 1, -1), direction * new Vector3(1, 1, -1));
        Solid? nearest = null;
        float least = float.MaxValue;
        foreach (var solid in Solid.All)
        {
            if (!Sees(solid.Node) || solid.Hit(from, direction) is not { } distance || distance >= least) continue;
            (nearest, least) = (solid, distance);
        }
        return nearest;
    }

    /// <summary>Draws the picture of this moment into an area of a canvas.</summary>
    /// <param name="pixels">How large the area is on the screen.</param>
    /// <param name="again">The last picture will do, if it is of this view.</param>
    public void Draw(SKCanvas canvas, SKRect area, SKSizeI pixels, float alpha = 1, bool again = false)
    {
        if (Studio.Main is not { } studio) return;
        if (_scene?.Studio != studio) Rest();
        var scene = _scene ??= new(studio);
        var view = ViewOf(pixels);
        // When other programs take the processor, the interface keeps its pace and the world has every second frame.
        if (_again = (Holds || again || !_again && scene.Slow) && view == _shown && canvas.Context != null)
        {
            scene.ShowAgain(canvas, area, view, alpha);
            DrawEffects(canvas, area, pixels);
            return;
        }
        _shown = view;
        scene.Figures.Clear();
        scene.Things.Clear();
        SceneryModel? scenery = null;
        foreach (var model in SceneryModel.All)
            if (Sees(model.Node) && model.Scenery != null) scenery = model;
        (scene.Scenery, scene.SceneryLight) = (scenery?.Scenery, scenery?.Light);
        var eye = Node.WorldPosition;
        if (scenery != null) scene.SceneryPlace = (scenery.Node.WorldPosition - eye) * new Vector3(1, 1, -1);
        foreach (var solid in Solid.All)
        {
            if (!Sees(solid.Node) || !IsNear(solid.Node)) continue;
            // Everything counts from the eye: far from the world's middle, places are too coarse.
            var place = s_turned * solid.Node.ToWorld * Matrix4x4.CreateTranslation(-eye) * s_mirror;
            solid.Enter(scene, place, view.Scale(place.Translation), studio);
        }
        scene.Show(canvas, area, view, alpha);
        DrawEffects(canvas, area, pixels);
    }

    /// <summary>Gives up its pictures on the graphics card until it draws again.</summary>
    internal void Rest()
    {
        _scene?.Dispose();
        (_scene, _shown) = (null, null);
    }

    void DrawEffects(SKCanvas canvas, SKRect area, SKSizeI pixels)
    {
        if (Overlay.All.Count == 0) return;
        int saved = canvas.Save();
        canvas.ClipRect(area);
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / pixels.Width, area.Height / pixels.Height);
        foreach (var effect in Overlay.All)
            if (Sees(effect.Node) && IsNear(effect.Node)) effect.Draw(canvas, this, pixels);
        canvas.RestoreToCount(saved);
    }

    /// <summary>Whether any camera looks at the screen.</summary>
    public static bool FillsScreen => s_all.Exists(static camera => !camera.OffScreen);

    /// <summary>Draws the pictures of all cameras that look at the screen.</summary>
    public static void DrawScreen(SKCanvas canvas, SKSizeI pixels)
    {
        s_all.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        for (int i = 0; i < s_all.Count; i++)
            if (!s_all[i].OffScreen) s_all[i].Draw(canvas, s_all[i].AreaOn(pixels), pixels);
    }

    /// <summary>Whether one that looks at the screen has yet to draw its first picture, which takes long.</summary>
    internal static bool AnyIsNew => s_all.Exists(static camera => !camera.OffScreen && camera._shown == null);

    SKRect AreaOn(SKSizeI screen)
    {
        var area = SKRect.Create(screen.Width, screen.Height);
        float reach = Math.Max(Math.Abs(Shake.X), Math.Abs(Shake.Y));
        area.Inflate(reach * screen.Width, reach * screen.Height);
        area.Offset(Shake.X * screen.Height, Shake.Y * screen.Height);
        return area;
    }

    protected override void Created() => (_scene, _view, _shown) = (null, null, null); // a copy draws for itself

    protected override void Enabled() => s_all.Add(this);

    protected override void Disabled() => s_all.Remove(this);

    protected override void Destroyed() => Rest();

    bool Sees(Node node) => (Shows >> node.Layer & 1) != 0;

    /// <summary>The cameras of billboards stand in one line, and each leaves out what stands before the others.</summary>
    bool IsNear(Node node) => !OffScreen || Math.Abs(node.WorldPosition.Z - Node.WorldPosition.Z) < Far;

    /// <summary>The view from this camera's own place. The picture's z comes towards the viewer, the node's goes away from him.</summary>
    View ViewOf(SKSizeI picture)
    {
        var turn = Node.WorldRotation;
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, turn) * new Vector3(1, 1, -1),
            up = Vector3.Transform(Vector3.UnitY, turn) * new Vector3(1, 1, -1);
        var view = _view;
        if (view == null || view.Target != ahead || view.Up != up || (view.Width, view.Height) != (picture.Width, picture.Height)
            || view.Angle != FieldOfView || view.Span != 2 * FlatSize)
            _view = view = new(default, ahead, FieldOfView, picture.Width, picture.Height, Ink * picture.Height / 1080, up, 2 * FlatSize);
        return view;
    }
}
