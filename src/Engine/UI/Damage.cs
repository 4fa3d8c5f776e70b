namespace Qingshi.Engine.UI;

/// <summary>Compares each frame's visuals with those of the frame before, and tells which parts of the picture differ.</summary>
sealed class Damage : IDisposable
{
    /// <summary>Each costs a walk through the tree.</summary>
    const int MostRegions = 5;

    /// <summary>Drawings are rounded to pixels and smoothed at their edges.</summary>
    const int Margin = 2;

    readonly record struct Mark(Visual Visual, SKRectI Pixels, int? Look);

    readonly Painter _surveyor;
    List<Mark> _now = [], _before = [];
    SKNoDrawCanvas? _canvas;
    SKRectI _screen;
    int _veiled; // so many come before the last veil

    public Damage() => _surveyor = new() { Survey = this };

    /// <summary>What must be drawn anew. None of them overlap.</summary>
    public List<SKRectI> Regions { get; } = [];

    /// <summary>The last visual that hides the whole screen, if there is one.</summary>
    public Visual? Ground { get; private set; }

    public void Find()
    {
        if (_screen.Size != Display.Pixels)
        {
            _canvas?.Dispose();
            (_canvas, _screen) = (new(Display.Pixels.Width, Display.Pixels.Height), SKRectI.Create(Display.Pixels));
        }
        (_before, _now, Ground) = (_now, _before, null);
        _now.Clear();
        _veiled = 0;
        _surveyor.Draw(_canvas!);
        Compare();
    }

    /// <param name="visible">What masks leave of the canvas, counted as the area is.</param>
    /// <param name="mask">The one that it gives its shape to.</param>
    public void Note(Visual visual, SKRect area, in SKMatrix matrix, SKRect visible, float alpha, Mask? mask)
    {
        var (place, seen) = (matrix.MapRect(area), matrix.MapRect(visible));
        if ((visual.IsOpaque || visual.IsVeil) && mask is not { ShowsPicture: false } && alpha >= 1 && matrix.SkewX == 0
            && Fills(place) && Fills(seen))
        {
            if (visual.IsOpaque)
            {
                Ground = visual;
                _now.Clear();
            }
            _veiled = _now.Count;
        }
        int cuts = mask == null ? 0 : mask.ShowsPicture ? 1 : 2;
        int? look = visual.Look(area) is { } own
            ? HashCode.Combine(own, alpha, place, matrix.ScaleX, matrix.ScaleY, matrix.SkewX, matrix.SkewY, cuts)
            : null;
        var pixels = SKRectI.Ceiling(SKRect.Intersect(matrix.MapRect(visual.Extent(area)), seen), outwards: true);
        _now.Add(new(visual, SKRectI.Intersect(SKRectI.Inflate(pixels, Margin, Margin), _screen), look));
    }

    public void Dispose() => _canvas?.Dispose();

    bool Fills(SKRect pixels) => SKRect.Inflate(pixels, .5f, .5f).Contains(_screen);

    void Compare()
    {
        Regions.Clear();
        int latest = -1;
        for (int turn = 0; turn < _now.Count; turn++)
        {
            var mark = _now[turn];
            int was = mark.Visual.PaintOrder;
            mark.Visual.PaintOrder = turn;
            mark.Visual.IsVeiled = turn < _veiled;
            // One that has moved in front of others is changed, even where it stands as it did.
            if (was > latest && was < _before.Count && mark.Look != null && _before[was] == mark) (latest, _before[was]) = (was, default);
            else Add(mark.Pixels);
        }
        foreach (var gone in _before) Add(gone.Pixels);
    }

    void Add(SKRectI pixels)
    {
        if (pixels.Width <= 0 || pixels.Height <= 0) return;
        while (Partner(pixels) is >= 0 and var other)
        {
            pixels = SKRectI.Union(pixels, Regions[other]);
            Regions.RemoveAt(other);
        }
        Regions.Add(pixels);
    }

    /// <summary>The region that a new one must join: any that it overlaps, or, when there is no room, the one that grows least.</summary>
    int Partner(SKRectI pixels)
    {
        var (best, least) = (-1, int.MaxValue);
        for (int i = 0; i < Regions.Count; i++)
        {
            if (Regions[i].IntersectsWith(pixels)) return i;
            var both = SKRectI.Union(Regions[i], pixels);
            int growth = both.Width * both.Height - Regions[i].Width * Regions[i].Height;
            if (growth < least) (best, least) = (i, growth);
        }
        return Regions.Count < MostRegions ? -1 : best;
    }
}
