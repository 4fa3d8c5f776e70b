using Qingshi.Art.Models;

namespace Qingshi.Art.Figures;

/// <summary>What figures of the same parameters share.</summary>
sealed record FigureBody(Mesh Mesh, Rig Rig);

/// <summary>Builds the bodies of figures on the other processors and keeps them.</summary>
public static class FigureBodies
{
    const int KeptFineOnes = 16; // fine bodies take 1 to 4 MB each, those of crowds next to nothing

    static readonly Dictionary<(FigureSpec, Detail), Task<FigureBody>> s_bodies = [];
    static readonly List<(FigureSpec, Detail)> s_fineOnes = []; // the longest unused first

    /// <summary>Begins to build what a scene will show; wait for the result or go on at once.</summary>
    public static Task Prepare(IEnumerable<FigureSpec> specs, Detail detail) => Task.WhenAll([.. specs.Select(spec => Get(spec, detail))]);

    internal static Task<FigureBody> Get(FigureSpec spec, Detail detail)
    {
        var key = (spec, detail);
        lock (s_bodies)
        {
            if (detail != Detail.Crowd)
            {
                s_fineOnes.Remove(key);
                s_fineOnes.Add(key);
                if (s_fineOnes.Count > KeptFineOnes)
                {
                    s_bodies.Remove(s_fineOnes[0]);
                    s_fineOnes.RemoveAt(0);
                }
            }
            if (!s_bodies.TryGetValue(key, out var body)) s_bodies[key] = body = Task.Run(() => FigureBuilder.Build(spec, detail));
            return body;
        }
    }
}
