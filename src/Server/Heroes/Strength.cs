using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>A feature that strengthens all heroes of a player. It calls <see cref="Strength.Refresh"/> when that changes.</summary>
public interface IStrengthens
{
    /// <summary>Places of the formation that are open.</summary>
    int OpenPlaces(Player player) => 0;

    /// <summary>The legion's donations by attribute.</summary>
    IEnumerable<KeyValuePair<int, float>> Donations(Player player) => [];

    IEnumerable<KeyValuePair<Attr, float>> Consorts(Player player) => [];
}

/// <summary>Reckons attributes and fighting power of a player's heroes, as his client does.</summary>
public sealed class Strength
{
    readonly JsonMgr _tables;
    readonly GearStore _gear;
    readonly TotemStore _totems;
    readonly Pro[] _formation, _donations;
    readonly AttrMap _consorts = [];

    /// <summary>For heroes of nobody in particular: with this gear, if any, and without what strengthens a player's heroes.</summary>
    public Strength(JsonMgr tables, GearStore? gear = null) =>
        (_tables, _gear, _totems, _formation, _donations) = (tables, gear ?? new(), new(), [], []);

    public Strength(Player player)
    {
        (_tables, _gear, _totems) = (player.World.Tables, player.Gear(), player.Totems());
        var others = player.World.Features.OfType<IStrengthens>().ToArray();
        _formation = [.. HeroAttributes.Formation(_tables, others.Sum(other => other.OpenPlaces(player)))];
        _donations = [.. others.SelectMany(other => HeroAttributes.Legion(_tables, other.Donations(player)))];
        foreach (var other in others) _consorts.Plus(other.Consorts(player));
    }

    public AttrMap Attributes(Msg.HeroMsg hero, int star) => new HeroStrength
    {
        Growth = _tables.GetHeroStarByID(hero.Id) ?? new(), Level = hero.Level, Star = star,
        Inborn = HeroAttributes.Inborn(_tables.GetHeroByID(hero.Id) ?? new()),
        Rank = _tables.GetOfficerProByID(hero.Id) is { } row ? HeroAttributes.Rank(row, hero.Rare) : [],
        Post = HeroAttributes.Post(_tables.GetOfficerByID(hero.Officer)),
        Worn = [.. hero.Equips.SelectMany(Worn), .. hero.RelationInfo.SelectMany(Bond), .. _formation],
        Totems = hero.Totems.SelectMany(Totem), Legion = _donations, Consorts = _consorts,
    }.Sum();

    public int Power(Msg.HeroMsg hero, int star) =>
        HeroAttributes.FightPower(Attributes(hero, star), hero.SkillInfo.Sum(skill => skill.Lv));

    /// <summary>Brings the power of all heroes up to date and tells the player whose has changed.</summary>
    /// <param name="byOthers">It is no deed of his own, so nothing need be made of it.</param>
    public static void Refresh(Player player, bool byOthers = false)
    {
        var (strength, changed) = (new Strength(player), new Msg.HeroFighting());
        foreach (var hero in player.Heroes().Owned)
        {
            Bonds.FollowGear(player, hero);
            int power = strength.Power(hero, hero.Star);
            if (power != hero.Fighting) changed.FightingMap[hero.Id] = hero.Fighting = power;
        }
        if (changed.FightingMap.Count == 0) return;
        player.Send(MsgId.SCMD_HEROFIGHTING, changed, param1: byOthers ? 1u : 0);
        player.Did(DeedKind.PowerChanged);
    }

    IEnumerable<Pro> Worn(long id) => _gear.Pieces.TryGetValue(id, out var piece)
        ? HeroAttributes.Gear(_tables, piece.EquipID, piece.StrengthenLv,
            piece.RandomWish.Select(line => new Pro { attr = line.Attr, num = line.Num, per = line.Per }), piece.Diamond)
        : [];

    IEnumerable<Pro> Bond(long id) =>
        _gear.Pieces.TryGetValue(id, out var bond) ? HeroAttributes.Bond(_tables, bond.EquipID, bond.StrengthenLv) : [];

    IEnumerable<Pro> Totem(long id) => _totems.Totems.TryGetValue(id, out var totem)
        ? HeroAttributes.Times(_tables.GetTotemByID(totem.ItemID)?.Attribute ?? [], totem.Level)
        : [];
}
