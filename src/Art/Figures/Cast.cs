using Qingshi.Sheets;

namespace Qingshi.Art.Figures;

/// <summary>
/// All figures that the content's tables know, by id and by name. Whoever is missing there gets
/// a plain soldier as his stand-in.
/// </summary>
public static class Cast
{
    /// <summary>A horse has its rider's id and this.</summary>
    const int HorseStep = 5;

    static Lazy<Tables> s_tables = new();

    /// <summary>The tables, which hold more than figures.</summary>
    public static readonly IReadOnlyList<string> TableNames = ["heroes", "monsters", "people", "townsfolk"];

    /// <summary>Gives the text of a table. Until the game sets it, the files beside the program are read.</summary>
    public static Func<string, string> Source
    {
        get;
        set => (field, s_tables) = (value, new());
    } = static table => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "figures", table + ".tsv"));

    /// <summary>Heroes, troops (captains in the colours of Wei), people.</summary>
    public static IReadOnlyList<FigureSpec> All => s_tables.Value.All;

    public static IReadOnlyList<FigureSpec> Heroes => s_tables.Value.Heroes;

    /// <summary>The figure of an id, on foot; five more is his horse.</summary>
    public static FigureSpec Find(int id)
    {
        var known = s_tables.Value.ById;
        if (known.TryGetValue(id, out var spec)) return spec.Riderless ? spec : spec.OnFoot;
        if (known.TryGetValue(id - HorseStep, out var rider) && rider.Mounted) return rider.HorseAlone;
        return StandIn(id.ToString());
    }

    /// <summary>The figure of a name as its table shows it, with the horse if it has one.</summary>
    public static FigureSpec Find(string name) => s_tables.Value.ByName.GetValueOrDefault(name) ?? StandIn(name);

    public static bool Knows(int id) =>
        s_tables.Value.ById is var known && (known.ContainsKey(id) || known.TryGetValue(id - HorseStep, out var rider) && rider.Mounted);

    static FigureSpec StandIn(string name)
    {
        if (s_tables.Value.Missing.Add(name)) Log.Warning($"No figure “{name}”: a stand-in appears.");
        return new() { Name = name, RobeColour = new(0xff9a917c), TrimColour = new(0xff6f6a5c),
            Head = HeadStyle.Hood, Weapon = Weapon.Spear };
    }

    sealed class Tables
    {
        public Tables()
        {
            Heroes = Read("heroes");
            var troops = Read("monsters");
            var soldier = troops.FirstOrDefault(spec => spec.Kingdom == Kingdom.Wei && !spec.Captain);
            All = [.. Heroes, .. troops.Select(spec => spec.Captain && soldier != null ? spec.In(soldier) : spec),
                .. Read("people"), .. Read("townsfolk")];
            ByName = All.DistinctBy(spec => spec.Name).ToDictionary(spec => spec.Name);
            ById = All.Where(spec => spec.Id != 0).DistinctBy(spec => spec.Id).ToDictionary(spec => spec.Id);

            FigureSpec[] Read(string table)
            {
                try
                {
                    return CastFile.Read(table, Source(table));
                }
                catch (Exception failure) when (failure is IOException or ContentException)
                {
                    Log.Failure($"Figures of “{table}”", failure);
                    return [];
                }
            }
        }

        public FigureSpec[] Heroes { get; }

        public FigureSpec[] All { get; }

        public Dictionary<string, FigureSpec> ByName { get; }

        public Dictionary<int, FigureSpec> ById { get; }

        public HashSet<string> Missing { get; } = [];
    }
}
