using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Models;

/// <summary>The places of the opening story.</summary>
public static class StorySites
{
    static readonly PassingScenery s_ruins = new(() => new RuinSite(new(Detail.Scene)).Build(Battleground.Plain));
    static readonly PassingScenery s_vigil = new(() => new VigilSite(new(Detail.Scene)).Build(Battleground.Plain));

    public static Scenery Ruins() => s_ruins.Value;

    public static Scenery Vigil() => s_vigil.Value;

    /// <summary>Nothing is written on it yet.</summary>
    internal static Mesh BlankFlag() => Banner.Build(Colours.Rgb(0xb8442f), 1.1, " ");
}
