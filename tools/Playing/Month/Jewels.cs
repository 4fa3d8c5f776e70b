using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>Gems: the mines that yield them, and the sockets of his gear.</summary>
sealed class Jewels(Lord lord, Smithy smithy)
{
    const int GoldKept = 150, SocketsWanted = 2;

    JsonMgr Tables => lord.Tables;

    public void Mine() => lord.Visit(GameFunction.Mines, () =>
    {
        if (!lord.Knows.FirstSinceSignIn("mines")) return;
        var held = lord.Knows.Latest(MsgId.SCMD_MINING_POINTS_DATA).Read<mineralVeinList>().Obj;
        foreach (var point in held)
            if (Tables.MineOutput(Tables.GetMineDataByID((int)point.MineralId)!, lord.Time - (long)point.TimeReceive) > 0)
                lord.Do(MsgId.CCMD_MINING_POINTS_RECEIVE, param1: point.MineralId);

        var idle = Team.Reserves(lord).Select(hero => hero.Id).Except(held.SelectMany(point => point.Stub).Select(seat => seat.Heroid));
        var free = Tables.GetMineDataArray().ExceptBy(held.Select(point => (int)point.MineralId), row => row.id)
            .OrderByDescending(row => Tables.GetItemConfigByID(row.gemstone)!.price);
        foreach (var (row, hero) in free.Zip(idle).Take(MineRules.MostHeld - held.Count))
        {
            var garrison = new mineralVeinObj { Stub = { new Msg.StubNode { Heroid = hero, Pos = FormationRules.FirstPlaces[0] } } };
            lord.Do(MsgId.CCMD_MINING_POINTS_OCCUPY, garrison, param1: (uint)row.id);
        }
    });

    public void Inlay() => lord.Visit(GameFunction.Forge, () =>
    {
        foreach (var piece in smithy.Forged.Where(piece => Crafts.TakesSockets(Tables, piece.EquipID)).ToArray())
            if (piece.Diamond.Count <= smithy.Forged.Min(other => other.Diamond.Count) || piece.Diamond.Contains(0)) Fill(piece);
        while (Lowest() is var (piece, gem))
            lord.Do(MsgId.CCMD_COMPOSE_ONE_DIAMOND, new Item { Ul = piece, ItemID = gem });

        // Two of a kind raise a gem in its socket; the rest grow in the bag until they fit one.
        if (Tables.GetDiamonds().Any(row => row.target != 0 && lord.Knows.Count(row.ID) >= Crafts.GemsTogether))
            lord.Do(MsgId.CCMD_COMPOSE_DIAMOND);
    });

    void Fill(Msg.EquipMsg piece)
    {
        var taken = piece.Diamond.Select(gem => Tables.GetDiamondByID((int)gem)?.attribute[0].attr);
        var gem = Tables.GetDiamonds().Where(row => lord.Knows.Count(row.ID) > 0 && !taken.Contains(row.attribute[0].attr))
            .MaxBy(row => row.attribute[0].per);
        if (gem == null) return;
        if (!piece.Diamond.Contains(0))
        {
            if (piece.Diamond.Count >= SocketsWanted || lord.Gold < GoldKept + Crafts.SocketPrice(Tables, piece.Diamond.Count)) return;
            lord.Do(MsgId.CCMD_OPENING_DIAMOND, new Item { Ul = piece.Ul });
        }
        lord.Do(MsgId.CCMD_TAKE_DIAMOND, new Item { Ul = piece.Ul, ItemID = gem.ID });
    }

    /// <summary>The lowest inlaid gem for which he has the two others.</summary>
    (long Piece, int Gem)? Lowest() => (
        from piece in smithy.Forged
        from id in piece.Diamond
        let gem = Tables.GetDiamondByID((int)id)
        where gem is { target: not 0 } && lord.Knows.Count(gem.ID) >= Crafts.GemsTogether - 1
        orderby gem.attribute[0].per
        select ((long, int)?)(piece.Ul, gem.ID)).FirstOrDefault();
}
