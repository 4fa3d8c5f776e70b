using System.Runtime.InteropServices;

namespace Qingshi.Art.Shows;

/// <summary>
/// Collects pieces of the <see cref="MotifSheet"/>, or of plain colour, and draws them with one call. Without a graphics card that is
/// many times faster than filling paths.
/// </summary>
/// <param name="paint">Its shader, if it has one, is the sheet.</param>
sealed unsafe partial class TriangleBatch(SKPaint paint)
{
    const int MostCorners = 4096;

    readonly bool _isPlain = paint.Shader == null;
    readonly Vector2[] _places = new Vector2[MostCorners], _spots = new Vector2[MostCorners];
    readonly SKColor[] _colours = new SKColor[MostCorners];
    readonly ushort[] _triangles = new ushort[3 * MostCorners];
    int _corners, _used;

    /// <summary>Adds a line across a strip: two places and their spots on the sheet.</summary>
    /// <param name="joined">The strip goes on from the line before; otherwise a new one begins.</param>
    public void Rung(Vector2 left, Vector2 right, Vector2 leftSpot, Vector2 rightSpot, SKColor leftColour, SKColor rightColour, bool joined)
    {
        int at = _corners;
        if (at + 2 > MostCorners) return;
        (_places[at], _spots[at], _colours[at]) = (left, leftSpot, leftColour);
        (_places[at + 1], _spots[at + 1], _colours[at + 1]) = (right, rightSpot, rightColour);
        _corners += 2;
        if (!joined) return;
        foreach (int corner in (ReadOnlySpan<int>)[-2, -1, 0, -1, 1, 0]) _triangles[_used++] = (ushort)(at + corner);
    }

    /// <summary>Draws what was collected and forgets it.</summary>
    public void Draw(SKCanvas canvas)
    {
        if (_used > 0)
            fixed (Vector2* places = _places, spots = _spots)
            fixed (SKColor* colours = _colours)
            fixed (ushort* triangles = _triangles)
            {
                nint mesh = MakeMesh(SKVertexMode.Triangles, _corners, places, _isPlain ? null : spots, colours, _used, triangles);
                DrawMesh(canvas.Handle, mesh, SKBlendMode.Modulate, paint.Handle);
                FreeMesh(mesh);
            }
        _corners = _used = 0;
    }

    // SKCanvas.DrawVertices wants arrays of the exact length and makes an object with each call.
    [LibraryImport("libSkiaSharp", EntryPoint = "sk_vertices_make_copy")]
    private static partial nint MakeMesh(SKVertexMode mode, int corners, Vector2* places, Vector2* spots,
        SKColor* colours, int used, ushort* triangles);

    [LibraryImport("libSkiaSharp", EntryPoint = "sk_canvas_draw_vertices")]
    private static partial void DrawMesh(nint canvas, nint mesh, SKBlendMode blend, nint paint);

    [LibraryImport("libSkiaSharp", EntryPoint = "sk_vertices_unref")]
    private static partial void FreeMesh(nint mesh);
}
