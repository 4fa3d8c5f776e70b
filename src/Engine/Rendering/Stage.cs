/*
 * Draws a scenery for a camera, from back to front: scroll, floor, props, guests, then mist and
 * lamplight over them. Draw first takes over the finished paintings from the easel; the mist, the
 * lamplight and the repeated props are made when a picture first needs them. All these stay until
 * Dispose, while the shadow map lives for a single Draw. Studio keeps the stages and disposes of
 * them with the device entered, as the textures belong to it.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Engine.Rendering;

/// <summary>Draws one scenery; its paintings stay on the graphics card.</summary>
sealed class Stage(Studio studio, Scenery scenery) : IDisposable
{
    /// <summary>
    /// Taken once, when the stage is made: props added to the scenery later don't appear.
    /// </summary>
    readonly Placed[] _props = Props(scenery, 0);
    Placed[]? _left, _right;
    /// <summary>More than this part of the scroll, seen mirrored at one side, may hold a second sun.</summary>
    const float Sunless = 0.12f;

    PaintingTexture? _scroll, _beyond, _floor, _mist, _lamplight;
    /// <summary>
    /// Not null as long as its paintings haven't been taken over by LoadPaintings.
    /// </summary>
    Easel? _easel = Easels.Take(scenery);

    public Scenery Scenery => scenery;

    /// <param name="guests">Figures that stand still here; they throw shadows like the scenery's own things.</param>
    public void Draw(View view, Light light, IReadOnlyList<Puppet> guests)
    {
        // Must come first: the scroll and the floor are left out below while their fields are
        // null.
        LoadPaintings();
        // The map is large, and the scenery is seldom drawn: it is not kept.
        using var shadows = scenery.Shadows is { } ball
            ? Shadows(ball.Centre, ball.Radius, view.Height > 1100 && !studio.Software ? 8192 : 4096, guests)
            : null;
        // Shadows puts back the framebuffer only, so the viewport is set after it.
        studio.Gl.Viewport(0, 0, (uint)view.Width, (uint)view.Height);
        if (_scroll != null) Unroll(_scroll, view);
        if (_floor != null) studio.Planes.Ground(_floor, view, light, shadows, scenery.FloorPanel, scenery.FloorBeyond);
        studio.Renderer.Begin(view, light, shadows);
        foreach (var prop in _props) studio.Renderer.Draw(prop, scenery.Ink);
        if (scenery.Repeat > 0) Repeat(view);
        if (shadows == null && guests.Count > 0)
        {
            // Without a shadow map the guests get dark spots instead. These are drawn by Planes,
            // so the renderer has to begin again before the figures.
            studio.GroundSpots(view, guests);
            studio.Renderer.Begin(view, light);
        }
        foreach (var guest in guests) studio.Renderer.Draw(guest.Placed);
        if (scenery.Mist != null) studio.Planes.Veils(_mist ??= studio.Load(scenery.Mist()), view, [.. scenery.Mists]);
        // The texture is kept, but the panels are worked out for each picture, because they turn
        // towards the camera.
        if (scenery.Lamps.Count > 0)
            studio.Planes.Veils(_lamplight ??= studio.Load(Lamplight()), view, [.. scenery.Lamps.Select(lamp => Facing(lamp, view))]);
    }

    /// <summary>
    /// The shift is multiplied on the right and so comes after the prop's own place: it moves along
    /// the world's x, however the prop is turned.
    /// </summary>
    static Placed[] Props(Scenery scenery, float aside) =>
        [.. scenery.Props.Select(prop => new Placed(prop with { Place = prop.Place * Matrix4x4.CreateTranslation(aside, 0, 0) }))];

    void Repeat(View view)
    {
        // The right end of one stretch, mirrored at x = 0 for the left one. With FarEdge.X at 0
        // and Repeat at 40 the ends are at 20 and −20. A copy is drawn only where an end lies
        // inside the picture and would leave a gap.
        var end = scenery.FarEdge + Vector3.UnitX * scenery.Repeat / 2;
        if (view.Pixel(end with { X = -end.X }).X > 0)
            foreach (var prop in _left ??= Props(scenery, -scenery.Repeat)) studio.Renderer.Draw(prop, scenery.Ink);
        if (view.Pixel(end).X < view.Width)
            foreach (var prop in _right ??= Props(scenery, scenery.Repeat)) studio.Renderer.Draw(prop, scenery.Ink);
    }

    /// <summary>Waits for the paintings, if they aren't on the graphics card yet.</summary>
    public void LoadPaintings()
    {
        if (_easel is not { } easel) return;
        // Cleared so that later calls return at once; Load disposes of each picture, so a result
        // can be used only once.
        _easel = null;
        if (easel.Scroll != null) _scroll = studio.Load(easel.Scroll.Result);
        if (easel.Beyond != null) _beyond = studio.Load(easel.Beyond.Result);
        if (easel.Floor != null) _floor = studio.Load(easel.Floor.Result);
    }

    public void Dispose()
    {
        Easels.Forget(scenery);
        // Only a stage whose paintings were never taken over still has an easel to discard.
        _easel?.Discard();
        _scroll?.Dispose();
        _beyond?.Dispose();
        _floor?.Dispose();
        _mist?.Dispose();
        _lamplight?.Dispose();
    }

    ShadowMap Shadows(Vector3 centre, float radius, int size, IReadOnlyList<Puppet> guests)
    {
        // The picture may be going into a target other than the window, so the binding is
        // remembered and put back after the map is filled.
        int target = studio.Gl.GetInteger(Silk.NET.OpenGL.GetPName.DrawFramebufferBinding);
        var shadows = new ShadowMap(studio.Gl, size);
        // The repeated props at the sides aren't in the map and throw no shadows.
        studio.Renderer.Fill(shadows, scenery.Light, centre, radius, [.. _props, .. guests.Select(guest => guest.Placed)]);
        studio.Gl.BindFramebuffer(Silk.NET.OpenGL.FramebufferTarget.Framebuffer, (uint)target);
        return shadows;
    }

    /// <summary>Hangs the scroll so that its foot stays on the floor's far edge, however the camera stands.</summary>
    void Unroll(PaintingTexture painting, View view)
    {
        // The part of the painting that is seen, at full height and undistorted: a 1600 × 900 view
        // of a 3200 × 900 scroll shows 0.5 of its width.
        var size = new Vector2(view.Width / (float)view.Height * scenery.ScrollSize.Height / scenery.ScrollSize.Width, 1);
        var middle = new Vector2(0.5f);
        if (scenery.Home is { } home && view.Span == 0)
        {
            // Compares how large things at the far edge look here and from home: if they look
            // twice as large, near is 0.5 and half as much of the painting is seen.
            float near = home.Scale(scenery.FarEdge) / home.Height * view.Height / view.Scale(scenery.FarEdge);
            size *= near;
            // Needs the size already scaled. With the edge at 0.4 of the height from home, at 0.6
            // here and a size of 0.5, the middle is 0.4 − 0.1 · 0.5 = 0.35.
            middle.Y = home.Pixel(scenery.FarEdge).Y / home.Height - (view.Pixel(scenery.FarEdge).Y / view.Height - 0.5f) * size.Y;
            // Turning by the whole width of home's picture moves the painting by 1: at 60° wide,
            // 15° moves it by 0.25.
            middle.X += (Heading(view) - Heading(home)) / (float)(home.Angle * Math.PI / 180 * home.Width / home.Height);
        }
        Vector2 from = middle - size / 2, to = middle + size / 2;
        bool isWide = from.X < -Sunless || to.X > 1 + Sunless;
        if (isWide && scenery.ScrollBeyond is { } paint)
            studio.Planes.Backdrop(_beyond ??= studio.Load(paint(scenery.ScrollSize.Width, scenery.ScrollSize.Height)), from, to);
        studio.Planes.Backdrop(painting, from, to, isWide && _beyond != null);

        static float Heading(View view) => MathF.Atan2(view.Target.X - view.Eye.X, view.Eye.Z - view.Target.Z);
    }

    /// <summary>A glow a little before the lantern, so that the lantern doesn't cut it.</summary>
    static Panel Facing(Vector3 lamp, View view)
    {
        const float radius = 0.9f;
        var towards = Vector3.Normalize(view.Watcher - lamp);
        // Has no direction if the watcher is straight above or below the lamp.
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, towards)) * radius;
        var up = Vector3.Normalize(Vector3.Cross(towards, right)) * radius;
        lamp += towards * 0.7f;
        return new(lamp - right - up, lamp + right - up, lamp + right + up, lamp - right + up);
    }

    /// <summary>
    /// The light fades to nothing at the rim, so the panel's square edge doesn't show.
    /// </summary>
    static SKImage Lamplight() => Painting.Of(64, 64, static canvas =>
        canvas.Disc(32, 32, 32,
            Tint.Round(32, 32, 32, [Rgb(0xffca7a).At(0.5), Rgb(0xff9a4a).At(0.18), Rgb(0xff9a4a).At(0)], [0, 0.4f, 1])));
}
