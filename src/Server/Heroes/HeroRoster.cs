using Google.Protobuf.Collections;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>A player's heroes: those he owns, and those of whom he has only pieces.</summary>
[Kept("heroes")]
public sealed class HeroRoster
{
    public Dictionary<int, Msg.HeroMsg> Heroes { get; set; } = [];

    /// <summary>Who supports whom, by kind of fight.</summary>
    public LieutenantMsg Deputies { get; set; } = new();

    public IEnumerable<Msg.HeroMsg> Owned => Heroes.Values.Where(hero => hero.Lock == 1);

    /// <summary>Who serves a hero in a kind of fight.</summary>
    public IEnumerable<Msg.HeroMsg> DeputiesOf(LineUpKind kind, int head) =>
        Deputies.Of(kind).FirstOrDefault(seats => seats.HeroId == head) is { } seats
            ? new[] { seats.DeputyId, seats.Deputy1Id }.Select(Find).OfType<Msg.HeroMsg>()
            : [];

    public Msg.HeroMsg? Find(int id) => Heroes.GetValueOrDefault(id) is { Lock: 1 } hero ? hero : null;
}

public static class HeroOwner
{
    public static HeroRoster Heroes(this Player player) => player.Part<HeroRoster>();

    /// <summary>The lieutenants' seats in one kind of fight.</summary>
    public static RepeatedField<LieutenantData> Of(this LieutenantMsg seats, LineUpKind kind) => kind switch
    {
        LineUpKind.Pve => seats.Pve,
        LineUpKind.War => seats.War,
        LineUpKind.Defence => seats.Pvpdefend,
        LineUpKind.March => seats.March,
        LineUpKind.SevenStar => seats.SevenStar,
        LineUpKind.LegionRob => seats.CorspRob,
        _ => seats.LegionExtendAd,
    };

    /// <summary>The player's own hero; the request is refused without him.</summary>
    public static Msg.HeroMsg Hero(this Player player, int id) =>
        player.Heroes().Find(id) ?? throw new Refusal(HeroRules.NotHired);
}
