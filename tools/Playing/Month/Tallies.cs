using Qingshi.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>Robbing pieces of tallies, and feeding tallies, treasures, books and horses.</summary>
sealed class Tallies(Lord lord)
{
    const int VigourCost = 9122, ReadingLevel = 60, FeedingLevel = 70;

    /// <summary>The screen lists a tally of a higher rarity only to who has a piece of it.</summary>
    const int AlwaysListed = 5;

    JsonMgr Tables => lord.Tables;

    /// <summary>The day's first raid is a fight, the others take one click.</summary>
    public void Rob() => lord.Visit(GameFunction.Tallies, () =>
    {
        while (lord.Knows.Count(ItemID.Vigour) >= Tables.Number(VigourCost))
        {
            int tally = Goal(), piece = Pieces(tally).FirstOrDefault(piece => !lord.Has(piece, 1));
            if (piece == 0)
            {
                lord.Do(MsgId.CCMD_COMPOSE_TOKEN, new Msg.EquipCommon { Ul = tally });
                continue;
            }
            if (lord.FirstToday("raid")) Raid(piece);
            else lord.Do(MsgId.CCMD_ONEKEYROBBED, new Msg.OneKeyRobbed { Piece = piece });
        }
    });

    public void Feed()
    {
        lord.Visit(GameFunction.Tallies, () =>
        {
            Melt(EquipPart.Hufu);
            Melt(EquipPart.Treasure);
        });
        lord.Visit(GameFunction.BooksAndHorses, () =>
        {
            Nurture(EquipPart.Book, ReadingLevel, MsgId.CCMD_BOOK_STRENGTHEN);
            Nurture(EquipPart.Mount, FeedingLevel, MsgId.CCMD_HORSE_STRENGTHEN);
        });
    }

    IEnumerable<int> Pieces(int tally) => Tables.GetAdvancedSpendByID(tally)!.material.Select(part => part.material);

    int Rarity(int item) => Tables.GetItemConfigByID(item)!.rare;

    IEnumerable<Msg.EquipMsg> Owned(EquipPart part) => lord.Knows.Gear.Values.Where(piece => Smithy.PartOf(lord, piece) == part);

    /// <summary>Five of each rarity in turn; then the best that is listed, to be melted.</summary>
    int Goal()
    {
        int[] listed =
        [
            .. Tables.GetEquipArray().Where(row => row.EquipPrat == (int)EquipPart.Hufu).Select(row => row.ID).OrderBy(Rarity)
                .Where(tally => Rarity(tally) <= AlwaysListed || Pieces(tally).Any(piece => lord.Knows.Count(piece) > 0)),
        ];
        return listed.FirstOrDefault(
            tally => Owned(EquipPart.Hufu).Count(own => Rarity(own.EquipID) >= Rarity(tally)) < FormationRules.MostHeroes, listed[^1]);
    }

    void Raid(int piece)
    {
        var list = lord.Ask(MsgId.CCMD_ROBBEDLIST, new Msg.C2SRobbedList { Piece = piece }).Body<Msg.S2CRobbedList>(MsgId.SCMD_ROBBEDLIST);
        var holder = list.Items[list.Items.Count / 2];
        var sides = lord.Do(MsgId.CCMD_ROBBEDBATTLE_REQ, new Msg.RobbedFight { Piece = piece, RoleId = holder.RoleId })
            .Body<Msg.ArenaFightList>(MsgId.SCMD_ROBBEDBATTLE_RES);
        var outcome = lord.Fight("raid", EFightType.Rob,
            Lord.Placed(sides.OwnFighters, lord.Knows.LineUps.Pve), [Lord.Placed(sides.Fighters, holder.Pvpdefend)]);
        lord.Do(MsgId.CCMD_ROBBEDBATTLEEND, new Msg.RobbedFight { Piece = outcome.Win ? 1 : 0, RoleId = holder.RoleId });
    }

    /// <summary>The weakest that is worn gets the bronze, and the spares that are no better than any worn one.</summary>
    void Melt(EquipPart part)
    {
        const int MostAtOnce = 5;
        while (true)
        {
            var worn = lord.Five.Select(hero => Smithy.Worn(lord, hero, part)).OfType<Msg.EquipMsg>().ToArray();
            if (worn.MinBy(piece => piece.StrengthenLv) is not { } eater || eater.StrengthenLv >= lord.Level) return;
            var spares = Owned(part).Where(piece => piece.HeroID == 0 && worn.Length == FormationRules.MostHeroes)
                .Where(piece => Rarity(piece.EquipID) <= worn.Min(other => Rarity(other.EquipID)))
                .Select(piece => new Item { ItemID = piece.EquipID, ItemNum = 1, Ul = piece.Ul });
            var bronze = lord.Knows.Goods.Where(item => Tables.GetItemConfigByID(item)!.type == (int)FuncType.TOKENEXP)
                .SelectMany(item => Enumerable.Range(0, (int)lord.Knows.Count(item)).Select(_ => new Item { ItemID = item, ItemNum = 1 }));
            var meal = new Msg.TokenGrowList { Id = eater.Ul, List = { spares.Concat(bronze).Take(MostAtOnce) } };
            if (meal.List.Count == 0) return;
            lord.Do(MsgId.CCMD_STRENGTHEN_TOKEN, meal);
        }
    }

    void Nurture(EquipPart part, int opens, MsgId request)
    {
        var weakest = lord.Five.Select(hero => Smithy.Worn(lord, hero, part)).MinBy(piece => piece?.StrengthenLv ?? int.MaxValue);
        if (lord.Level < opens || weakest == null || weakest.StrengthenLv >= lord.Level) return;
        if (lord.Knows.Count(Nurturing.Of(Tables, part).PlainItem) > 0)
            lord.Do(request, new Msg.EquipCommon { Ul = weakest.Ul }, (int)Portion.AllPlain);
    }
}
