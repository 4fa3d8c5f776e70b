using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>The calendar: the n-th sign-in of a month earns its n-th gift, and missed days are made up for gold.</summary>
sealed class SignIn(JsonMgr tables) : Feature
{
    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_ROLE_SINGNIN, Sign);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly today)
    {
        player.Role.IsSign = false;
        if ((last.Year, last.Month) != (today.Year, today.Month)) player.Role.Signs = player.Role.ReplSign = 0;
    }

    void Sign(Call call)
    {
        var (player, role, today) = (call.Player, call.Player.Role, call.World.Today);
        if (call.SubId == 0) SignToday(player);
        else MakeUp(player, today);
        var gift = tables.SignInGift(today.Month, role.Signs + role.ReplSign) ?? throw new Refusal("本月的簽到獎勵已經領完。");
        player.Give(gift.ItemId, gift.SignInCount(player.VipLevel));
        player.SendRecord();
        call.Send(MsgId.SCMD_ROLE_SINGNIN);
    }

    static void SignToday(Player player)
    {
        var role = player.Role;
        Refusal.Unless(!role.IsSign, "今日已經簽到過了。");
        (role.IsSign, role.SignTm) = (true, player.World.Time);
        role.Signs++;
        player.Did(DeedKind.SignedIn);
    }

    void MakeUp(Player player, DateOnly today)
    {
        var role = player.Role;
        Refusal.Unless(role.IsSign, "請先完成今日的簽到。");
        Refusal.Unless(role.Signs + role.ReplSign < today.Day, ErrorConst.沒有需要補簽的日子);
        player.TakeGoldAtOnce(tables.SignInGift(today.Month, ++role.ReplSign)!.spend);
    }
}
