using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;

namespace Qingshi.Server.Heroes;

/// <summary>
/// Bonds between heroes. Each hero has a record of his own for a bond, filed with the gear; its level follows the lowest star of
/// all who belong to it.
/// </summary>
sealed class Bonds : Feature
{
    const int BetweenHeroes = 1, HighestLevel = 5;

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_RELATION_LIVE, Begin);

    static void Begin(Call call)
    {
        var (player, hero, tables) = (call.Player, call.Player.Hero(call.SubId), call.World.Tables);
        var bond = tables.GetRelationByID(call.Param2);
        Refusal.Unless(bond is { type: BetweenHeroes } && tables.GetRelationGroupByID(hero.Id)?.relation.Contains(bond.ID) == true, "這位武將沒有這段羈絆。");
        Refusal.Unless(player.Role.Level >= bond!.condition && Level(player, bond) > 0, "羈絆的條件還沒有達成。");
        var gear = player.Gear().Pieces;
        Refusal.Unless(!hero.RelationInfo.Any(id => gear[id].EquipID == bond.ID), "這段羈絆已經啟動了。");

        var record = new Msg.EquipMsg { Ul = call.World.NextId(), EquipID = bond.ID, HeroID = hero.Id, StrengthenLv = Level(player, bond) };
        gear[record.Ul] = record;
        hero.RelationInfo.Add(record.Ul);
        call.Send(MsgId.SCMD_LOAD_EQUIP_DATA, new Msg.EquipMsgCollect { Equips = { record } });
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_RELATION_LIVE, hero);
    }

    /// <summary>0 while somebody is missing.</summary>
    static int Level(Player player, Relation bond) =>
        Math.Min(HighestLevel, bond.relation.Min(id => player.Heroes().Find(id)?.Star ?? 0));

    /// <summary>A hero's star may have raised the bonds he belongs to.</summary>
    public static void Raise(Player player, int heroId)
    {
        var grown = new Msg.EquipMsgCollect();
        foreach (var record in player.Gear().Pieces.Values)
        {
            if (player.World.Tables.GetRelationByID(record.EquipID) is not { type: BetweenHeroes } bond || !bond.relation.Contains(heroId)) continue;
            int level = Level(player, bond);
            if (level <= record.StrengthenLv) continue;
            record.StrengthenLv = level;
            grown.Equips.Add(record);
        }
        if (grown.Equips.Count > 0) player.Send(MsgId.SCMD_LOAD_EQUIP_DATA, grown);
    }
}
