using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Equipment;

/// <summary>Gems in the sockets of armour and weapons. Three of a kind make one of the next level.</summary>
sealed class Gems : Feature
{
    const int Together = Crafts.GemsTogether;

    protected internal override void Register(Requests requests)
    {
        var forge = requests.From(GameFunction.Forge);
        forge.On<Item>(MsgId.CCMD_OPENING_DIAMOND, Open);
        forge.On<Item>(MsgId.CCMD_TAKE_DIAMOND, (call, gem) => Inlay(call, gem.ItemID, gem.Ul, old: 0));
        forge.On<Item>(MsgId.CCMD_DIAMOND_REPLACE, (call, gem) => Inlay(call, gem.ItemID, gem.Ul, old: gem.ItemNum));
        forge.On<Item>(MsgId.CCMD_TAKEOFF_DIAMOND, TakeOff);
        forge.On<Item>(MsgId.CCMD_COMPOSE_ONE_DIAMOND, RaiseInlaid);
        forge.On(MsgId.CCMD_COMPOSE_DIAMOND, ComposeAll);
        forge.On<Item>(MsgId.CCMD_COMPOSETARGET, ComposeTarget);
    }

    static void Open(Call call, Item wish)
    {
        var (player, piece, tables) = (call.Player, Forge.Forged(call.Player, wish.Ul), call.World.Tables);
        Refusal.Unless(Crafts.TakesSockets(tables, piece.EquipID), ErrorConst.不能紅色裝備不能開孔);
        Refusal.Unless(piece.Diamond.Count < Crafts.Sockets, "這件裝備不能再開孔了。");
        player.Take(ItemID.Gold, Crafts.SocketPrice(tables, piece.Diamond.Count));
        piece.Diamond.Add(0);
        call.Send(MsgId.SCMD_OPENING_DIAMOND, piece);
    }

    /// <summary>Into an empty socket, or in place of a gem, which goes back to the bag. A piece takes one for each attribute.</summary>
    static void Inlay(Call call, int gem, long equip, int old)
    {
        var (player, piece) = (call.Player, Forge.Forged(call.Player, equip));
        int socket = piece.Diamond.IndexOf((uint)old), attribute = AttributeOf(call, gem);
        Refusal.Unless(attribute != 0, "這不是寶石。");
        Refusal.Unless(socket >= 0, old == 0 ? "沒有空的寶石孔。" : "孔中沒有這顆寶石。");
        Refusal.Unless(!piece.Diamond.Any(other => other != old && AttributeOf(call, (int)other) == attribute), "同一屬性的寶石只能鑲嵌一顆。");
        player.Take(gem, 1);
        if (old != 0) player.Give(old, 1);
        piece.Diamond[socket] = (uint)gem;
        Strength.Refresh(player);
        player.Did(DeedKind.GemInlaid, gem);
        call.Send(MsgId.SCMD_TAKE_DIAMOND, piece);
    }

    /// <summary>0 for what isn't a gem.</summary>
    static int AttributeOf(Call call, int gem) => call.World.Tables.GetDiamondByID(gem)?.attribute.FirstOrDefault()?.attr ?? 0;

    static void TakeOff(Call call, Item gem)
    {
        var piece = Forge.Forged(call.Player, gem.Ul);
        piece.Diamond[SocketOf(piece, gem.ItemID)] = 0;
        call.Player.Give(gem.ItemID, 1);
        Strength.Refresh(call.Player);
        call.Send(MsgId.SCMD_TAKEOFF_DIAMOND, piece);
    }

    static int SocketOf(Msg.EquipMsg piece, int gem)
    {
        int socket = piece.Diamond.IndexOf((uint)gem);
        Refusal.Unless(gem != 0 && socket >= 0, "孔中沒有這顆寶石。");
        return socket;
    }

    /// <summary>The gem in the socket is one of the three.</summary>
    static void RaiseInlaid(Call call, Item gem)
    {
        var piece = Forge.Forged(call.Player, gem.Ul);
        int socket = SocketOf(piece, gem.ItemID), next = call.World.Tables.GetDiamondByID(gem.ItemID)?.target ?? 0;
        Refusal.Unless(next != 0, ErrorConst.寶石最大級不能繼續合成);
        Refusal.Unless(call.Player.Count(gem.ItemID) >= Together - 1, ErrorConst.合成失敗);
        call.Player.Take(gem.ItemID, Together - 1);
        piece.Diamond[socket] = (uint)next;
        Strength.Refresh(call.Player);
        call.Send(MsgId.SCMD_COMPOSE_ONE_DIAMOND, piece);
    }

    static void ComposeAll(Call call)
    {
        var steps = Crafts.GemsComposed(call.World.Tables, call.Player.Count).ToArray();
        Refusal.Unless(steps.Length > 0, ErrorConst.合成失敗);
        foreach (var (row, made) in steps)
        {
            call.Player.Take(row.ID, made * Together);
            call.Player.Give(row.target, made);
        }
        call.Send(MsgId.SCMD_COMPOSE_DIAMOND);
    }

    /// <summary>One gem of the wanted level. What is missing for it is made from lower ones.</summary>
    static void ComposeTarget(Call call, Item wish)
    {
        var cost = Crafts.GemCost(call.World.Tables, wish.ItemID, call.Player.Count) ?? throw new Refusal(ErrorConst.合成失敗);
        foreach (var (gem, count) in cost) call.Player.Take(gem, count);
        call.Player.Give(wish.ItemID, 1);
        call.Send(MsgId.SCMD_COMPOSETARGET);
    }
}
