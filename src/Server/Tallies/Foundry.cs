using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Tallies;

/// <summary>Tiger tallies are made from their pieces. They and treasures grow by swallowing bronze and each other.</summary>
sealed class Foundry : Feature
{
    protected internal override void Register(Requests requests)
    {
        var tallies = requests.From(GameFunction.Tallies);
        tallies.On<Msg.EquipCommon>(MsgId.CCMD_COMPOSE_TOKEN, Compose);
        tallies.On<Msg.TokenGrowList>(MsgId.CCMD_STRENGTHEN_TOKEN, Grow);
    }

    /// <summary>The number in the body is that of the item, for there is no piece yet.</summary>
    static void Compose(Call call, Msg.EquipCommon body)
    {
        var (player, tables, id) = (call.Player, call.World.Tables, (int)Math.Clamp(body.Ul, 0, int.MaxValue));
        Refusal.Unless(tables.GetEquipByID(id) is { EquipPrat: (int)EquipPart.Hufu }, "這不是虎符。");
        var parts = tables.GetAdvancedSpendByID(id)?.material ?? throw new Refusal(ErrorConst.合成失敗);
        Refusal.Unless(parts.All(part => player.Count(part.material) >= part.num), ErrorConst.合成所需碎片不足);
        foreach (var part in parts) player.Take(part.material, part.num);
        player.NeedRoom(id, 1);
        player.Give(id, 1);
        call.Send(MsgId.SCMD_COMPOSE_TOKEN);
    }

    /// <summary>The client redraws with the answer, so everything that changed goes before it.</summary>
    static void Grow(Call call, Msg.TokenGrowList body)
    {
        var (player, tables, piece) = (call.Player, call.World.Tables, call.Player.Piece(body.Id));
        int part = tables.GetEquipByID(piece.EquipID)!.EquipPrat;
        Refusal.Unless((EquipPart)part is EquipPart.Hufu or EquipPart.Treasure, "這件裝備不能這樣培養。");
        Refusal.Unless(piece.StrengthenLv < player.Role.Level, ErrorConst.等級限制吞噬);
        Refusal.Unless(body.List.Count > 0 && body.List.All(food => food.ItemNum == 1), TallyRules.NothingToSwallow);

        long exp = piece.Exp;
        foreach (var food in body.List.Where(food => food.Ul == 0).CountBy(food => food.ItemID))
        {
            Refusal.Unless(tables.GetItemConfigByID(food.Key) is { type: (int)FuncType.TOKENEXP }, "這件物品不能當作材料。");
            player.Take(food.Key, food.Value);
            exp += (long)tables.GetTokenExpByID(food.Key)!.exp * food.Value;
        }
        Msg.EquipMsg[] swallowed = [.. body.List.Where(food => food.Ul != 0).Select(food => player.Piece(food.Ul))];
        Refusal.Unless(swallowed.DistinctBy(other => other.Ul).Count() == swallowed.Length && swallowed.All(other =>
            other != piece && other.HeroID == 0 && tables.GetEquipByID(other.EquipID)!.EquipPrat == part), "這件裝備不能當作材料。");
        exp += swallowed.Sum(other => Tables.Gear.TallyWorth(tables, other.EquipID, other.StrengthenLv, other.Exp));

        (piece.StrengthenLv, piece.Exp) = Crafts.TallyGrown(tables, piece.EquipID, piece.StrengthenLv, exp, player.Role.Level);
        Armoury.Send(player, piece);
        Armoury.Destroy(player, swallowed);
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_STRENGTHEN_TOKEN);
    }
}
