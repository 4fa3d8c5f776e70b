using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Shops;

/// <summary>Goods for gold. They are restocked each day, and for nothing as often as the VIP level allows.</summary>
sealed class Mall : Feature
{
    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_OPEN_MALL, Show);
        requests.On(MsgId.CCMD_REFRESH_MALL, Restock);
        requests.On(MsgId.CCMD_BUY_MALL, Buy);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day) => player.Role.VipRefNum = 0;

    static void RequireVip(Call call)
    {
        int from = call.World.Tables.MallFromVip();
        Refusal.Unless(call.Player.Role.Viplevel >= from, $"VIP 商城在 VIP {from} 開啟。");
    }

    static void Show(Call call)
    {
        RequireVip(call);
        var goods = Shelves.Of(call.Player, ShopType.mall).Select((slot, i) => new mallItem
        {
            Goods = i + 1, Item = slot.Item, Num = slot.Count, Price = slot.Price, State = slot.IsSold ? 1 : 0, Mark = slot.Tab,
        });
        call.Send(MsgId.SCMD_OPEN_MALL, new mallList { Items = { goods } });
    }

    static void Restock(Call call)
    {
        RequireVip(call);
        var role = call.Player.Role;
        Refusal.Unless(role.VipRefNum < call.World.Tables.GetVipById(role.Viplevel)!.mall_times, ShopRules.NoRestockLeft);
        role.VipRefNum++;
        Shelves.Fill(call.Player, ShopType.mall);
        call.Player.SendRecord();
        Show(call);
    }

    static void Buy(Call call)
    {
        RequireVip(call);
        Shelves.Sell(call.Player, ShopType.mall, call.Param2, call.Param1);
        call.Send(MsgId.SCMD_BUY_MALL, param1: call.Param1, param2: call.Param2);
    }
}
