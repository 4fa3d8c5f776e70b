namespace Qingshi.Art.Maps;

/// <summary>What a map shows, in pixels of its picture with y downwards.</summary>
/// <param name="Scale">The size of trees, roads and waves: 1 on the land, more where the eye is nearer.</param>
/// <param name="Horizon">The height of the sky; 0 for none.</param>
/// <param name="Stops">Cities or stages. The screen puts them there; the painting leaves room.</param>
sealed record Chart(int Seed, SKSizeI Size, float Scale, float Horizon, Season Season, Hour Hour,
    Feature[] Features, SKPoint[][] Roads, SKPoint[] Stops)
{
    public SKRect Area => SKRect.Create(Size.Width, Size.Height);

    public IEnumerable<Feature> All(string kind) => Features.Where(feature => feature.Kind == kind);
}

/// <summary>A line of features.tsv.</summary>
sealed record Feature(string Kind, string Word, float Size, SKPoint[] Points)
{
    /// <summary>Its own, so that a change in one line leaves the others as they were painted.</summary>
    public Random Chance() => new((int)(Points[0].X * 31 + Points[0].Y * 1009 + Size));
}

/// <summary>A line of seasons.tsv.</summary>
/// <param name="Trees">The first three grow everywhere; willows, if they are named, stand by the water.</param>
sealed record Season(SKColor Earth, SKColor Grass, SKColor Shallows, SKColor Deeps, SKColor Mist,
    SKColor[] Crops, string[] Trees, Rock Rock, string Weather)
{
    public bool Snowy => Weather == "snow";
}

/// <summary>A line of rocks.tsv: the build and colours of a kind of mountain.</summary>
/// <param name="Breadth">Width for a height of 1.</param>
/// <param name="Blunt">1 is a pointed summit, 4 a table.</param>
/// <param name="Rough">How much the flanks are stepped, from 0 to 1.</param>
/// <param name="Wooded">How many trees and dots of moss it carries, from 0 to 1.</param>
/// <param name="Inked">How strong its lines are, from 0 to 1.</param>
sealed record Rock(float Breadth, float Blunt, float Rough, float Wooded, float Inked, SKColor Summit, SKColor Slope, SKColor Foot);

enum Hour { Day, Dusk, Night }
