using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Art.Shows;
using Qingshi.Engine.Rendering;
using Qingshi.Tables;

namespace Qingshi.Client.Core;

/// <summary>
/// Builds the trees behind resource ids that no layout describes. The first word of a resource's name says what it is:
/// "figure_11310", "map_plain". Features add what they know to build; the rest is an empty node.
/// </summary>
public static class Templates
{
    const int FirstBook = 32801, FirstTotem = 40001;

    static readonly string[] s_totems =
        ["turtle", "deer", "dog", "sparrow", "wolf", "ox", "blackturtle", "redbird", "tiger", "dragon", "unicorn", "phoenix"];

    static readonly Dictionary<string, Func<string, Node>> s_makers = new()
    {
        ["figure"] = static id => With(new FigureModel { Spec = Cast.Find(int.Parse(id)) }),
        ["horse"] = static id => With(new FigureModel { Spec = Cast.Find(int.Parse(id) + 5) }),
        ["gear"] = static id => Gear(int.Parse(id)),
        ["totem"] = static id => Totem(int.Parse(id)),
        ["treasure"] = static _ => With(new ThingModel { Mesh = Furnishings.Chest(open: false) }),
        ["battle"] = static name => Map(Ground(name)),
        ["klotski"] = static _ => With(new SceneryModel { Scenery = PuzzleBoard.Scenery }),
    };

    /// <param name="kind">The word before the first underscore.</param>
    /// <param name="make">Gets what follows it.</param>
    public static void Add(string kind, Func<string, Node> make) => s_makers[kind] = make;

    /// <summary>A node that carries one component.</summary>
    public static Node With(Component component)
    {
        var node = new Node();
        node.Add(component);
        return node;
    }

    /// <summary>Whether the resource of that name is more than an empty node.</summary>
    public static bool Knows(string name) => name.IndexOf('_') is > 0 and var end && s_makers.ContainsKey(name[..end]) || Show.Knows(name);

    /// <summary>Has a battleground made on other processors, before its template is asked for.</summary>
    public static void PrepareMap(int id)
    {
        if (JsonMgr.GetSingleton().GetResArrayByID(id) is { } row) SceneryModel.Prepare(Ground(row.ResourcePath.Split('_')[^1]).Build);
    }

    static Node Map(Battleground ground)
    {
        var node = With(new SceneryModel { Scenery = ground.Build() });
        node.Add(new SceneryLife { Stirs = ground.Stirs() });
        return node;
    }

    static Battleground Ground(string name) => Battleground.All.GetValueOrDefault(name, Battleground.Plain);

    internal static Node Make(string name)
    {
        int end = name.IndexOf('_');
        var node = end > 0 && s_makers.TryGetValue(name[..end], out var make) ? make(name[(end + 1)..])
            : Show.Knows(name) ? Effect(Show.Find(name))
            : StandIn(name);
        node.Name = name;
        return node;
    }

    static Node Totem(int id) => With(new ThingModel { Mesh = Totems.Build(s_totems.ElementAtOrDefault(id - FirstTotem) ?? "jade") });

    /// <summary>Horses are of the cast; the books have ids in a row.</summary>
    static Node Gear(int id) =>
        With(Cast.Knows(id) ? new FigureModel { Spec = Cast.Find(id) } : new BookModel { Kind = Math.Abs(id - FirstBook) % Books.Count });

    /// <summary>Glows and stars belong to the interface, all others to the 3D world.</summary>
    static Node Effect(Show show)
    {
        if (!show.Flat) return With(new EffectModel { Show = show });
        var node = With(new EffectPicture { Show = show });
        node.Box.Fill();
        return node;
    }

    static Node StandIn(string name)
    {
        EDebug.LogWarning($"Nothing builds {name}: an empty node appears");
        return new();
    }
}
