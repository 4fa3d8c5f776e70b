namespace Qingshi.Engine.Rendering;

/// <summary>The tiles that are laid over the colours of meshes, by number. 0 is clear, and 1 stands for a mesh's own picture.</summary>
/// <param name="Paint">Called from any thread.</param>
public sealed record PatternBook(int Count, Func<int, SKImage> Paint)
{
    /// <summary>Edge of a tile in pixels.</summary>
    public const int Size = 512;
}
