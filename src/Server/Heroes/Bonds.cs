using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>
/// Each hero has a record of his own for a bond, filed with the gear. Between heroes its level follows the lowest star of all who
/// belong to it; with gear it is the rarity of the last piece.
/// </summary>
sealed class Bonds : Feature
{
    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_RELATION_LIVE, Begin);

    static void Begin(Call call)
    {
        var (player, hero, tables) = (call.Player, call.Player.Hero(call.SubId), call.World.Tables);
        var bond = tables.GetRelationByID(call.Param2);
        Refusal.Unless(bond is { type: HeroRules.HeroBond } && BondsOf(tables, hero).Contains(bond), "這位武將沒有這段羈絆。");
        Refusal.Unless(player.Role.Level >= bond!.condition && Level(player, bond) > 0, "羈絆的條件還沒有達成。");
        Refusal.Unless(Record(player, hero, bond) == null, "這段羈絆已經啟動了。");
        Tie(player, hero, bond, Level(player, bond));
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_RELATION_LIVE, hero);
    }

    /// <summary>A bond with gear holds for as long as all of it is worn.</summary>
    public static void FollowGear(Player player, Msg.HeroMsg hero)
    {
        var (tables, gear) = (player.World.Tables, player.Gear().Pieces);
        foreach (var bond in BondsOf(tables, hero).Where(bond => bond.type == HeroRules.GearBond))
        {
            bool holds = bond.relation.All(item => hero.Equips.Any(worn => gear.GetValueOrDefault(worn)?.EquipID == item));
            var record = Record(player, hero, bond);
            if (holds == (record != null)) continue;
            if (record == null) Tie(player, hero, bond, tables.GetItemConfigByID(bond.relation[^1])!.rare);
            else
            {
                hero.RelationInfo.Remove(record.Ul);
                Armoury.Destroy(player, record);
            }
            player.Send(MsgId.SCMD_RELATION_LIVE, hero);
        }
    }

    static IEnumerable<Relation> BondsOf(JsonMgr tables, Msg.HeroMsg hero) =>
        (tables.GetRelationGroupByID(hero.Id)?.relation ?? []).Select(tables.GetRelationByID).OfType<Relation>();

    static Msg.EquipMsg? Record(Player player, Msg.HeroMsg hero, Relation bond) =>
        hero.RelationInfo.Select(player.Gear().Pieces.GetValueOrDefault).FirstOrDefault(record => record?.EquipID == bond.ID);

    static void Tie(Player player, Msg.HeroMsg hero, Relation bond, int level)
    {
        var record = new Msg.EquipMsg { Ul = player.World.NextId(), EquipID = bond.ID, HeroID = hero.Id, StrengthenLv = level };
        player.Gear().Pieces[record.Ul] = record;
        hero.RelationInfo.Add(record.Ul);
        Armoury.Send(player, record);
    }

    /// <summary>0 while somebody is missing.</summary>
    static int Level(Player player, Relation bond) =>
        Math.Min(HeroRules.HighestBond, bond.relation.Min(id => player.Heroes().Find(id)?.Star ?? 0));

    /// <summary>A hero's star may have raised the bonds he belongs to.</summary>
    public static void Raise(Player player, int heroId)
    {
        var grown = new Msg.EquipMsgCollect();
        foreach (var record in player.Gear().Pieces.Values)
        {
            var bond = player.World.Tables.GetRelationByID(record.EquipID);
            if (bond is not { type: HeroRules.HeroBond } || !bond.relation.Contains(heroId)) continue;
            int level = Level(player, bond);
            if (level <= record.StrengthenLv) continue;
            record.StrengthenLv = level;
            grown.Equips.Add(record);
        }
        if (grown.Equips.Count > 0) player.Send(MsgId.SCMD_LOAD_EQUIP_DATA, grown);
    }
}
