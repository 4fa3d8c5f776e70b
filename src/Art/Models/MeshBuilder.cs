using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Joins painted parts to one mesh, so that a figure is drawn with one call for colour and one for its outline.</summary>
sealed class MeshBuilder(Detail detail)
{
    readonly List<Vertex> _vertices = [];
    readonly List<uint> _faces = [], _outline = [];

    /// <summary>Changes every colour: a season, an evening.</summary>
    public Func<SKColor, SKColor>? Tint { get; init; }

    public void Add(Paint paint, params ReadOnlySpan<Shape> shapes) => Add(Joint.Root, paint, shapes);

    /// <summary>Adds one part: its faces are smoothed together and share one run of colour from foot to top.</summary>
    public void Add(Joint joint, Paint paint, params ReadOnlySpan<Shape> shapes) => Add(_ => joint, paint, shapes);

    /// <summary>Adds a part that bends: each point follows the joint that is named for its place.</summary>
    public void Add(Func<Vector3, Joint> jointAt, Paint paint, params ReadOnlySpan<Shape> shapes)
    {
        var corners = new List<Corner>();
        foreach (var shape in shapes) corners.AddRange(shape.Corners);
        if (corners.Count == 0) return;
        if (Tint != null) paint = paint with { Colour = Tint(paint.Colour) };

        Vector3 low = corners[0].Place, high = low;
        foreach (var corner in corners) (low, high) = (Vector3.Min(low, corner.Place), Vector3.Max(high, corner.Place));
        float size = Vector3.Distance(low, high);
        if (detail == Detail.Crowd && !paint.Vital && size < (paint.Outline > 0.7 ? 0.145 : 0.30)) return;
        bool outlined = paint.Outline > 0 && (detail != Detail.Crowd || size > 0.36 && paint.Outline > 0.74);

        var weld = new Weld(corners);
        var known = new Dictionary<Vertex, uint>();
        float sharp = MathF.Cos(Radians(paint.Crease));
        for (int i = 0; i < corners.Count; i++)
        {
            var (place, pattern) = corners[i];
            var facing = weld.Facing(i);
            bool patterned = detail != Detail.Crowd && (paint.PatternSide is not { } side || Vector3.Dot(facing, side) > 0.12f);
            var vertex = new Vertex(
                place,
                Bytes.Direction(weld.Normal(i, sharp)),
                default,
                Bytes.Colour(paint.At((place.Y - low.Y) / Math.Max(1e-4f, high.Y - low.Y))),
                patterned ? pattern : default,
                Bytes.Traits((int)(patterned ? paint.Pattern : Pattern.None), paint.Gloss, (int)jointAt(place), paint.Outline));
            _faces.Add(Index(vertex));
            if (outlined)
                _outline.Add(Index(vertex with { Normal = default, Outwards = Bytes.Direction(weld.Outwards(i)), Pattern = default }));
        }

        uint Index(Vertex vertex)
        {
            if (!known.TryGetValue(vertex, out uint index))
            {
                known[vertex] = index = (uint)_vertices.Count;
                _vertices.Add(vertex);
            }
            return index;
        }
    }

    /// <param name="picture">What the parts with the pattern "Own" show.</param>
    public Mesh Build(SKImage? picture = null) =>
        new([.. _vertices], [.. _faces, .. _outline], _faces.Count, Patterns.Book, picture == null ? null : Packed(picture));

    /// <summary>A mesh lives long, and its picture is read only on the way to the graphics card: packed it takes a thirtieth.</summary>
    static SKImage Packed(SKImage picture)
    {
        using (picture)
        {
            using var pixels = picture.PeekPixels();
            using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.None, zLibLevel: 1));
            return SKImage.FromEncodedData(png);
        }
    }

    /// <summary>Knows which triangles meet at the same place.</summary>
    sealed class Weld
    {
        readonly Vector3[] _areas; // per triangle: its normal, twice as long as its area
        readonly int[] _points;
        readonly List<List<int>> _meeting = [];

        public Weld(List<Corner> corners)
        {
            _areas = new Vector3[corners.Count / 3];
            _points = new int[corners.Count];
            var known = new Dictionary<(int, int, int), int>();
            for (int i = 0; i < corners.Count; i++)
            {
                var place = corners[i].Place * 4000;
                var key = ((int)MathF.Round(place.X), (int)MathF.Round(place.Y), (int)MathF.Round(place.Z));
                if (!known.TryGetValue(key, out _points[i]))
                {
                    known[key] = _points[i] = _meeting.Count;
                    _meeting.Add([]);
                }
                _meeting[_points[i]].Add(i / 3);
                if (i % 3 == 2)
                    _areas[i / 3] = Vector3.Cross(corners[i - 1].Place - corners[i - 2].Place, corners[i].Place - corners[i - 2].Place);
            }
        }

        public Vector3 Facing(int corner) => Vector3.Normalize(_areas[corner / 3]);

        /// <summary>Mean of the triangles that meet here at less than the crease angle.</summary>
        public Vector3 Normal(int corner, float sharp)
        {
            var own = Facing(corner);
            var sum = Vector3.Zero;
            foreach (int triangle in _meeting[_points[corner]])
                if (Vector3.Dot(_areas[triangle], own) > sharp * _areas[triangle].Length()) sum += _areas[triangle];
            return sum.LengthSquared() > 0 ? Vector3.Normalize(sum) : own;
        }

        /// <summary>Mean of all triangles that meet here: the outline is pushed that way.</summary>
        public Vector3 Outwards(int corner)
        {
            var sum = Vector3.Zero;
            foreach (int triangle in _meeting[_points[corner]]) sum += _areas[triangle] / MathF.Sqrt(_areas[triangle].Length() + 1e-12f);
            return sum.LengthSquared() > 1e-10f ? Vector3.Normalize(sum) : Facing(corner);
        }
    }
}
