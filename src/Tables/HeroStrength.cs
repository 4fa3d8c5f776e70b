namespace Qingshi.Tables;

/// <summary>Everything that makes a hero strong, and his attributes as its sum. Client and server reckon with it alike.</summary>
public sealed class HeroStrength
{
    static readonly Attr[] s_order =
    [
        Attr.Power, Attr.Strategy, Attr.LeadPower, Attr.MaxHp, Attr.Asp, Attr.Atk, Attr.DefBreak, Attr.Matk, Attr.MdefBreak, Attr.Def,
        Attr.DefRate, Attr.MDef, Attr.MdefRate, Attr.DodgeRate, Attr.HitRate, Attr.BlockRate, Attr.RoutRate, Attr.CritRate, Attr.CritInc,
        Attr.FirmRate, Attr.HealRate, Attr.HpRec, Attr.VigourRec, Attr.HpSuck, Attr.VigourSuck,
    ];

    public required HeroStar Growth { get; init; }
    public required int Level { get; init; }
    public required int Star { get; init; }
    public required AttrMap Inborn { get; init; }
    public AttrMap Rank { get; init; } = [];
    public AttrMap Post { get; init; } = [];
    public AttrMap Consorts { get; init; } = [];

    /// <summary>
    /// Of gear, bonds and the formation, in this order. A rate on one of the three base stats is a fraction and counts at once,
    /// a rate on anything else is in per cent and counts at the end.
    /// </summary>
    public IEnumerable<Pro> Worn { get; init; } = [];

    /// <summary>Rates in per cent.</summary>
    public IEnumerable<Pro> Totems { get; init; } = [];

    /// <summary>Rates as fractions.</summary>
    public IEnumerable<Pro> Legion { get; init; } = [];

    /// <summary>
    /// The three base stats with gear drive the growth of health, attack and defence; the sum shows them without. A rate on
    /// an attribute that the hero hasn't got is lost.
    /// </summary>
    public AttrMap Sum()
    {
        int power = BaseStat(Attr.Power), strategy = BaseStat(Attr.Strategy), leadPower = BaseStat(Attr.LeadPower);
        var (flat, rates) = (new AttrMap(), new AttrMap());
        foreach (var term in Worn)
        {
            switch ((Attr)term.attr)
            {
                case Attr.Power: power = Raise(power, term); break;
                case Attr.Strategy: strategy = Raise(strategy, term); break;
                case Attr.LeadPower: leadPower = Raise(leadPower, term); break;
                default: Note(term, 1); break;
            }
        }
        foreach (var term in Totems) Note(term, 1);
        foreach (var term in Legion) Note(term, 100);

        var sum = new AttrMap();
        foreach (var attr in s_order) sum[attr] = 0;
        foreach (var part in (ReadOnlySpan<AttrMap>)[Inborn, Rank, Post, flat, Consorts]) sum.Plus(part);
        sum.Plus(HeroAttributes.Growth(leadPower, power, strategy, Level, Growth, Star));
        if (sum.TryGetValue(Attr.AspRate, out var faster)) sum[Attr.Asp] *= faster + 1;
        foreach (var (attr, rate) in rates)
            if (sum.ContainsKey(attr)) sum[attr] *= rate * 0.01f + 1;
        return sum;

        void Note(Pro term, float scale)
        {
            flat.Plus((Attr)term.attr, term.num);
            rates.Plus((Attr)term.attr, term.per * scale);
        }
    }

    int BaseStat(Attr attr) => (int)Inborn.Of(attr) + (int)Rank.Of(attr) + (int)Post.Of(attr);

    static int Raise(int stat, Pro term) => (int)MathF.Round((stat + (int)term.num) * (term.per + 1));
}
