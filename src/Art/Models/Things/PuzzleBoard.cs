using System.Collections.Concurrent;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>
/// The sliding puzzle: a board of four cells by five in a clearing, its middle at the origin, and the tiles that slide on it.
/// </summary>
public static class PuzzleBoard
{
    public const float Cell = 1.86f, TileHeight = .28f;

    static readonly PassingScenery s_scenery = new(() => new PuzzleSite(new(Detail.Scene)).Build(Battleground.Plain));
    static readonly ConcurrentDictionary<(int Across, int Down), Mesh> s_tiles = new();

    public static Scenery Scenery => s_scenery.Value;

    /// <summary>From above, with the board right of the middle.</summary>
    public static View View => new(new(-3.9f, 27.5f, 19.6f), new(-3.9f, 0, -.4f), 21, 1920, 1080, 1.3);

    public static Mesh Tile(int across, int down) => s_tiles.GetOrAdd((across, down), static cells =>
    {
        var (mesh, shapes) = (new MeshBuilder(Detail.Scene), new Solids(Detail.Scene));
        var (width, depth) = (cells.Across * Cell - .16, cells.Down * Cell - .16);
        uint colour = cells switch { (2, 2) => 0xb5382a, (2, 1) => 0xd08a34, (1, 2) => 0x3f6fa8, _ => 0x4f8f74 };
        mesh.Add(new(Palette.Lacquer), shapes.Box(0, .1, 0, width, .2, depth, .05));
        mesh.Add(Paint.Gold, shapes.Box(0, .2, 0, width - .1, .08, depth - .1));
        mesh.Add(new(Rgb(colour)) { Gloss = .3, Pattern = Pattern.Clouds },
            shapes.Box(0, TileHeight - .04, 0, width - .26, .08, depth - .26));
        return mesh.Build();
    });
}
