using Qingshi.Protocol;
using Qingshi.Server.Consorts;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Server.Legions;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Limits;

/// <summary>Something that a player has lost.</summary>
/// <param name="Names">A question that has one of these words has named it.</param>
sealed record Loss(string Text, params string[] Names);

/// <summary>What a player would miss, as the server keeps it.</summary>
sealed class Belongings
{
    /// <summary>More than these shares are much. So few pieces are no stock.</summary>
    const double OfCurrency = 1 / 3d, OfStock = 1 / 2d, OfPower = 1 / 100d;
    const int FewestInStock = 5, Orange = 3;

    /// <summary>These come back by themselves, or are counted elsewhere.</summary>
    static readonly ItemID[] s_passing = [ItemID.Power, ItemID.Vigour, ItemID.Exp, ItemID.VIPExp, ItemID.LockedGold];

    readonly JsonMgr _tables;
    readonly Dictionary<int, long> _counted;

    /// <summary>Gear and totems that are more than new, by their number.</summary>
    readonly Dictionary<long, string> _raised;

    /// <summary>The heroes' power, and how much they wear.</summary>
    readonly Dictionary<int, (int Power, int Things)> _heroes;

    /// <summary>All that the army wears.</summary>
    readonly HashSet<long> _worn;

    /// <summary>
    /// The orange lines that the refined gear has or could have, by the piece's number. Those that can't be finer count twice.
    /// </summary>
    readonly Dictionary<long, int> _lines;

    /// <summary>What the consorts have proposed and he hasn't accepted.</summary>
    readonly Dictionary<int, Terrace.Favour> _favours;

    public Belongings(Player player)
    {
        _tables = player.World.Tables;
        _counted = _tables.GetItemConfigArray().Where(row => (FuncType)row.type is not (FuncType.HERO or FuncType.EQUIP or FuncType.TOTEM))
            .Select(row => row.ID).Except(s_passing.Select(currency => (int)currency)).ToDictionary(item => item, player.Count);
        foreach (var gift in player.Mails().SelectMany(mail => mail.Items).Where(gift => _counted.ContainsKey(gift.Id)))
            _counted[gift.Id] += gift.Number;
        if (player.Legion() is { } legion && legion.Leader.Id == player.Id) _counted[(int)ItemID.Contribution] += legion.Tribute;
        _raised = player.Gear().Pieces.Values.Where(piece => piece.StrengthenLv > 0 && _tables.GetEquipByID(piece.EquipID) != null)
            .Select(piece => (piece.Ul, Name: $"{NameOf(piece.EquipID)} +{piece.StrengthenLv}"))
            .Concat(player.Totems().Totems.Values.Where(totem => totem.Level > 1)
                .Select(totem => (totem.Ul, Name: $"{NameOf(totem.ItemID)} Lv.{totem.Level}")))
            .ToDictionary(piece => piece.Ul, piece => piece.Name);
        _heroes = player.Heroes().Owned
            .ToDictionary(hero => hero.Id, hero => (hero.Fighting, hero.Equips.Concat(hero.Totems).Count(thing => thing != 0)));
        _worn = [.. player.Heroes().Owned.SelectMany(hero => hero.Equips.Concat(hero.Totems))];
        _lines = player.Gear().Pieces.Values
            .ToDictionary(piece => piece.Ul, piece => Math.Max(Fineness(piece.RandomWish), Fineness(piece.TempWish)));
        _favours = new(player.Part<Terrace.State>().Favours);
    }

    static int Fineness(IEnumerable<Msg.WishInfo> lines) => lines.Where(line => line.Color == Orange).Sum(line => line.IsMax ? 2 : 1);

    public bool IsAs(Belongings other) => _counted.SequenceEqual(other._counted) && _heroes.SequenceEqual(other._heroes)
        && _raised.SequenceEqual(other._raised) && _lines.SequenceEqual(other._lines) && _favours.SequenceEqual(other._favours);

    public IEnumerable<Loss> LostSince(Belongings before)
    {
        foreach (var (item, had) in before._counted)
        {
            long lost = had - _counted[item];
            bool isMuch = Purse.Holds(item) ? lost > had * OfCurrency : had >= FewestInStock && lost > had * OfStock;
            if (isMuch) yield return new($"{lost:N0} of {had:N0} {NameOf(item)}", NameOf(item), KindOf(item));
        }
        foreach (var (piece, name) in before._raised)
            if (!_raised.ContainsKey(piece)) yield return new(name, name);
        foreach (var (hero, (power, things)) in before._heroes)
        {
            var now = _heroes[hero];
            if (now.Things >= things && power - now.Power > power * OfPower)
                yield return new($"{_tables.GetHeroByID(hero)!.name}'s power falls from {power:N0} to {now.Power:N0}", "戰力", "屬性");
        }
        int army = before._heroes.Values.Sum(hero => hero.Power), left = _heroes.Values.Sum(hero => hero.Power);
        if (left < army && _worn.SetEquals(before._worn)) // nothing that he takes off or puts on brings it back
            yield return new($"the army's power falls from {army:N0} to {left:N0}", "戰力", "屬性", "加成");
        foreach (var (piece, lines) in before._lines)
            if (_lines.GetValueOrDefault(piece, lines) < lines) yield return new("an orange line", "橙色");
        foreach (var (consort, favour) in before._favours)
            if (favour.Proposed != null && _favours[consort] is var now && now.Level == favour.Level && now.Proposed != favour.Proposed)
                yield return new("what a consort has proposed", "結果");
    }

    string NameOf(int item) => _tables.GetItemConfigByID(item)!.name;

    /// <summary>How a question sums up many of them.</summary>
    string KindOf(int item) => (FuncType)_tables.GetItemConfigByID(item)!.type switch
    {
        FuncType.DIAMOND => "寶石",
        FuncType.ITEMS => "圖騰",
        _ => NameOf(item),
    };
}
