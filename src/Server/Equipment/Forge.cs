using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Equipment;

/// <summary>Strengthens armour and weapons, and turns strong ones into better ones.</summary>
sealed class Forge : Feature
{
    protected internal override void Register(Requests requests)
    {
        var forge = requests.From(GameFunction.Forge);
        forge.On<Msg.EquipCommon>(MsgId.CCMD_STRENGTHEN_EQUIP, Strengthen);
        forge.On(MsgId.CCMD_STRENGTHEN_ONEKEY, StrengthenAll);
        forge.On<Msg.EquipCommon>(MsgId.CCMD_ADVANCED_EQUIP, Advance);
    }

    /// <summary>Tallies, treasures, horses and books grow in other ways.</summary>
    public static Msg.EquipMsg Forged(Player player, long id)
    {
        var piece = player.Piece(id);
        Refusal.Unless(((EquipPart)player.World.Tables.GetEquipByID(piece.EquipID)!.EquipPrat).IsForged(), "這件裝備不能鍛造。");
        return piece;
    }

    /// <summary>By one level, or with sub id 1 as far as it goes.</summary>
    static void Strengthen(Call call, Msg.EquipCommon body)
    {
        var (player, piece) = (call.Player, Forged(call.Player, body.Ul));
        Refusal.Unless(piece.StrengthenLv < player.Role.Level, ErrorConst.裝備强化等級不得高於主公等級);
        Refusal.Unless(Raise(player, [piece], most: call.SubId == 1 ? int.MaxValue : 1), ErrorConst.儲備銅錢不足);
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_STRENGTHEN_EQUIP, piece);
    }

    /// <summary>All that a hero wears, always the weakest piece next.</summary>
    static void StrengthenAll(Call call)
    {
        var (player, gear) = (call.Player, call.Player.Gear().Pieces);
        var places = player.Hero(call.SubId).Equips.Take((int)EquipPart.Weapon);
        Msg.EquipMsg[] worn = [.. places.Where(gear.ContainsKey).Select(id => gear[id])];
        Refusal.Unless(worn.Any(piece => piece.StrengthenLv < player.Role.Level), ErrorConst.裝備强化等級不得高於主公等級);
        Refusal.Unless(Raise(player, worn, int.MaxValue), ErrorConst.儲備銅錢不足);
        Strength.Refresh(player);
        Armoury.Send(player, worn);
    }

    /// <summary>False when there is not even copper for one level.</summary>
    static bool Raise(Player player, Msg.EquipMsg[] pieces, int most)
    {
        var levels = pieces.Select(piece => piece.StrengthenLv);
        var steps = Crafts.Strengthening(player.World.Tables, levels, player.Role.Level, player.Count(ItemID.Cash)).Take(most).ToArray();
        foreach (var (piece, _) in steps)
        {
            pieces[piece].StrengthenLv++;
            player.Did(DeedKind.GearStrengthened, pieces[piece].EquipID);
        }
        player.Take(ItemID.Cash, steps.Sum(step => (long)step.Price));
        return steps.Length > 0;
    }

    /// <summary>The price begins with the piece itself. It keeps its number, strength, lines and gems.</summary>
    static void Advance(Call call, Msg.EquipCommon body)
    {
        var (player, piece, tables) = (call.Player, Forged(call.Player, body.Ul), call.World.Tables);
        var row = tables.GetEquipByID(piece.EquipID)!;
        Refusal.Unless(row.Advanced.Contains(call.SubId) && tables.GetAdvancedSpendByID(call.SubId) != null, ErrorConst.請選擇進階的裝備);
        Refusal.Unless(piece.StrengthenLv >= row.AdvancedCondition, "強化等級不足，不能進階。");
        foreach (var need in tables.GetAdvancedSpendByID(call.SubId)!.material.Skip(1)) player.Take(need.material, need.num);
        piece.EquipID = call.SubId;
        foreach (var line in piece.RandomWish.Concat(piece.TempWish)) line.IsMax = false; // the finer piece allows more
        Smith.GiveLines(call.World, piece);
        Strength.Refresh(player);
        player.Did(DeedKind.GearAdvanced, piece.EquipID);
        call.Send(MsgId.SCMD_ADVANCED_EQUIP, piece);
    }
}
