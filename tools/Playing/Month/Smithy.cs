using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>What his five wear, and its strengthening, advancing and refining.</summary>
sealed class Smithy(Lord lord)
{
    /// <summary>The global text with the hero level that opens each place.</summary>
    const int SlotLevels = 10004;

    static readonly EquipPart[] s_parts = [.. Enum.GetValues<EquipPart>().Where(part => part <= EquipPart.Book)];
    static readonly EquipPart[] s_forged = s_parts[..(int)EquipPart.Weapon];

    JsonMgr Tables => lord.Tables;

    /// <summary>The armour and weapons of his five.</summary>
    public IEnumerable<Msg.EquipMsg> Forged =>
        lord.Five.SelectMany(hero => s_forged.Select(part => Worn(lord, hero, part))).OfType<Msg.EquipMsg>();

    /// <summary>The copper that the next advance waits for.</summary>
    public long Savings => Forged.Select(Price).Where(price => price.Length > 0).Select(price => price[^1].num).DefaultIfEmpty().Min();

    public static Msg.EquipMsg? Worn(Lord lord, Msg.HeroMsg hero, EquipPart part) =>
        lord.Knows.Gear.Values.FirstOrDefault(piece => piece.HeroID == hero.Id && PartOf(lord, piece) == part);

    public static EquipPart PartOf(Lord lord, Msg.EquipMsg piece) => (EquipPart)lord.Tables.GetEquipByID(piece.EquipID)!.EquipPrat;

    public int Rarity(Msg.EquipMsg piece) => Tables.GetItemConfigByID(piece.EquipID)!.rare;

    public void Equip()
    {
        Dress();
        foreach (int item in Wants()) lord.Diary.Lacks(item);
        lord.Visit(GameFunction.Forge, () =>
        {
            Strengthen();
            Advance();
            Refine();
        });
    }

    /// <summary>The plainest gear for the empty places of his five.</summary>
    public IEnumerable<int> Missing() =>
        from hero in lord.Five
        from part in s_forged
        where Worn(lord, hero, part) == null
        from row in Tables.GetEquipArray()
        where row.EquipPrat == (int)part && row.Condation <= 1 && row.Type == Gear.TypeOf(part, Row(hero))
        select row.ID;

    /// <summary>Missing gear, and the materials that the next five advances lack.</summary>
    public IEnumerable<int> Wants() =>
        Forged.Where(piece => Price(piece).Length > 0).OrderBy(Rarity).Take(FormationRules.MostHeroes)
            .SelectMany(piece => Price(piece)[..^1]).GroupBy(need => need.material)
            .Where(same => lord.Knows.Count(same.Key) < same.Sum(need => need.num)).Select(same => same.Key).Concat(Missing());

    /// <summary>Whether one of his five would rather wear a new piece of this kind than what he has, now or in a few levels.</summary>
    public bool Improves(int item) =>
        Tables.GetEquipByID(item) is { EquipPrat: > 0 } row && row.Condation <= lord.Level + Shopping.LevelsAhead
        && !lord.Knows.Gear.Values.Any(piece => piece.EquipID == item && piece.HeroID == 0)
        && lord.Five.Any(hero =>
            Gear.Suits(row, Row(hero)) && Worth(item) > Worth(Worn(lord, hero, (EquipPart)row.EquipPrat)?.EquipID ?? 0));

    public void Dress() => lord.Visit(GameFunction.Heroes, () =>
    {
        var five = lord.Five;
        foreach (var hero in five)
        foreach (var part in s_parts.Where(part => hero.Level >= SlotLevel(part)))
        {
            var best = lord.Knows.Gear.Values
                .Where(piece => PartOf(lord, piece) == part && five.All(other => other.Id != piece.HeroID) && MayWear(hero, piece))
                .MaxBy(piece => (Worth(piece.EquipID), piece.StrengthenLv));
            if (best != null && Worth(best.EquipID) > Worth(Worn(lord, hero, part)?.EquipID ?? 0))
                lord.Do(MsgId.CCMD_TAKE_EQIUP, new Msg.EquipCommon { Ul = best.Ul }, hero.Id);
        }
        SellSpares();
    });

    Hero Row(Msg.HeroMsg hero) => Tables.GetHeroByID(hero.Id)!;

    int SlotLevel(EquipPart part) => Tables.Numbers(SlotLevels).ElementAtOrDefault((int)part - 1);

    bool MayWear(Msg.HeroMsg hero, Msg.EquipMsg piece) =>
        Tables.GetEquipByID(piece.EquipID) is { } row && row.Condation <= hero.Level && Gear.Suits(row, Row(hero));

    /// <summary>By rarity, and within one by the weight of the armour.</summary>
    int Worth(int item) => item == 0 ? 0 : 10 * Tables.GetItemConfigByID(item)!.rare + Tables.GetEquipByID(item)!.Type;

    void SellSpares()
    {
        if (Forged.Count() < FormationRules.MostHeroes * (int)EquipPart.Weapon) return;
        int worst = Forged.Min(Rarity);
        var spares = lord.Knows.Gear.Values.Where(piece => piece.HeroID == 0 && PartOf(lord, piece) <= EquipPart.Weapon);
        foreach (var piece in spares.Where(piece => Rarity(piece) < worst).ToArray())
        {
            lord.Do(MsgId.CCMD_SALE_EQUIP, new Item { ItemID = piece.EquipID, ItemNum = 1, Ul = piece.Ul });
            lord.Knows.Gear.Remove(piece.Ul);
        }
    }

    void Strengthen()
    {
        foreach (var worn in Forged.GroupBy(piece => piece.HeroID).OrderBy(worn => worn.Min(piece => piece.StrengthenLv)).ToArray())
            if (worn.Min(piece => piece.StrengthenLv) is var weakest && weakest < lord.Level
                && lord.Copper >= Tables.GetStrengthenSpendByID(weakest)!.spend)
                lord.Do(MsgId.CCMD_STRENGTHEN_ONEKEY, subId: worn.Key);
    }

    /// <summary>Without the piece itself, the copper last. Empty while the piece isn't strong enough.</summary>
    MaterialSpend[] Price(Msg.EquipMsg piece) =>
        Tables.GetEquipByID(piece.EquipID) is { Advanced: [var better, ..] } row && piece.StrengthenLv >= row.AdvancedCondition
            ? Tables.GetAdvancedSpendByID(better)!.material[1..]
            : [];

    /// <summary>The plainest pieces first, and weapons before armour.</summary>
    void Advance()
    {
        foreach (var piece in Forged.OrderBy(Rarity).ThenByDescending(piece => PartOf(lord, piece)).ToArray())
            if (Price(piece) is { Length: > 0 } price && price.Count(need => lord.Has(need.material, need.num)) == price.Length)
                lord.Do(MsgId.CCMD_ADVANCED_EQUIP, new Msg.EquipCommon { Ul = piece.Ul }, Tables.GetEquipByID(piece.EquipID)!.Advanced[0]);
    }

    /// <summary>With stones only. He keeps the new lines when their colours are better.</summary>
    void Refine()
    {
        const int StonesForASitting = 20;
        if (lord.Knows.Count(ItemID.WashItem) < StonesForASitting) return;
        while (Forged.Where(piece => piece.RandomWish.Count > 0).MinBy(piece => Colours(piece.RandomWish)) is { } piece
            && lord.Knows.Count(ItemID.WashItem) >= Crafts.RefinePrice(Tables, piece.RandomWish.Select(line => line.IsLock), true, true))
        {
            var which = new Msg.EquipCommon { Ul = piece.Ul };
            lord.Do(MsgId.CCMD_RANDOMWISH, which, subId: 1, param2: (int)ItemID.WashItem);
            if (Colours(lord.Knows.Gear[piece.Ul].TempWish) > Colours(piece.RandomWish)) lord.Do(MsgId.CCMD_REPLACERANDOMWISH, which);
        }

        static int Colours(IEnumerable<Msg.WishInfo> lines) => lines.Sum(line => line.Color);
    }
}
