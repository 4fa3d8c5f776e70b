namespace Qingshi.Tables;

/// <summary>What lieutenants pass on to the hero whom they follow.</summary>
public static class Deputies
{
    /// <summary>The attributes that can be passed on, in the order in which lists show them.</summary>
    public static IReadOnlyList<Attr> Shared { get; } =
    [
        Attr.Power, Attr.Strategy, Attr.LeadPower, Attr.MaxHp, Attr.Asp, Attr.Atk, Attr.DefBreak, Attr.Matk, Attr.MdefBreak, Attr.Def,
        Attr.DefRate, Attr.MDef, Attr.MdefRate, Attr.DodgeRate, Attr.HitRate, Attr.BlockRate, Attr.RoutRate, Attr.CritRate, Attr.CritInc,
        Attr.FirmRate, Attr.HpRec, Attr.VigourRec, Attr.HpSuck, Attr.VigourSuck, Attr.SowRate, Attr.DeSowRate, Attr.FaintRate,
        Attr.DeFaintRate, Attr.SpoofRate, Attr.DeSpoofRate, Attr.BetrayRate, Attr.DeBetrayRate, Attr.AspRate,
    ];

    /// <summary>Everything that can be passed on, at 0.</summary>
    public static AttrMap Nothing() => new(Shared.Select(attr => KeyValuePair.Create(attr, 0f)));

    public static AttrMap Share(JsonMgr tables, params IEnumerable<AttrMap> deputies)
    {
        var share = Nothing();
        foreach (var (attr, value) in deputies.SelectMany(deputy => deputy))
            if (share.ContainsKey(attr)) share[attr] += tables.GetDeputyValue((int)attr) * value;
        return share;
    }

    /// <summary>The hero's attributes with what he receives. What he hasn't got himself comes in only when it is a gain.</summary>
    public static AttrMap With(this AttrMap hero, AttrMap? share)
    {
        foreach (var (attr, value) in share ?? [])
            if (value > 0 || hero.ContainsKey(attr)) hero.Plus(attr, value);
        return hero;
    }
}
