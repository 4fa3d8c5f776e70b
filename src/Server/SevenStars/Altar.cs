using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Tables;
using static Qingshi.Tables.SevenStarRules;

namespace Qingshi.Server.SevenStars;

/// <summary>Seven fights against the player's own shadow. The ladder stands in the player record, which goes before each answer.</summary>
sealed class Altar : Feature
{
    const int ResetsADay = 9120;

    protected internal override void Register(Requests requests)
    {
        var altar = requests.From(GameFunction.SevenStar);
        altar.On(MsgId.CCMD_SVEVENSTAR_CHALLENGE, Challenge);
        altar.On(MsgId.CCMD_SVEVENSTAR_BOX, OpenChest);
        altar.On(MsgId.CCMD_SVEVENSTAR_RESET, Reset);
        altar.On(MsgId.CCMD_SVEVENSTAR_WEAKEN, Weaken);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        player.Role.SevenStarReset = (int)player.World.Tables.Number(ResetsADay);
        while (player.Role.SevenStarBox.Count < Stars) player.Role.SevenStarBox.Add(Locked);
    }

    static void Challenge(Call call)
    {
        if (call.Param1 == Begin) Grant(call);
        else Report(call);
    }

    static void Grant(Call call)
    {
        Grant(call.Player, call.SubId);
        call.Send(MsgId.SCMD_SVEVENSTAR_CHALLENGE, subId: call.SubId, param1: Begin);
    }

    static void Grant(Player player, int wish)
    {
        int star = player.Role.SevenStar;
        Refusal.Unless(star < Stars && wish == star, "現在不能挑戰這顆星。");
        var team = player.LineUp(LineUpKind.SevenStar);
        Refusal.Unless(team.Count == FormationRules.MostHeroes, ErrorConst.七星須派滿五名武將);
        Formation.CheckForStars(player, team);
        player.GrantFight(TicketKind.SevenStar, star);
    }

    static void Report(Call call)
    {
        var (player, star, won) = (call.Player, call.SubId, call.Param2 == 1);
        bool isAsked = player.Ticket()?.Kind == TicketKind.SevenStar || call.World.Feature<NumberedRequests>().IsNumbered(player);
        if (!isAsked) Grant(player, star); // another game than this one only reports
        player.RedeemFight(TicketKind.SevenStar, star);
        if (won)
        {
            (player.Role.SevenStar, player.Role.SevenStarBox[star]) = (star + 1, Earned);
            player.Did(DeedKind.SevenStarWon, star + 1);
            player.SendRecord();
        }
        call.Send(MsgId.SCMD_SVEVENSTAR_CHALLENGE, subId: star, param2: won ? 1 : 0);
    }

    static void OpenChest(Call call)
    {
        var (player, star) = (call.Player, call.SubId);
        Refusal.Unless(player.Role.SevenStarBox.ElementAtOrDefault(star) == Earned, "這個寶箱現在不能領取。");
        player.Role.SevenStarBox[star] = Opened;
        call.Send(MsgId.SCMD_SVEVENSTAR_BOX, subId: star);
        player.Reward(call.World.Tables.StarChest(player.Level, star));
    }

    static void Reset(Call call)
    {
        var (player, role) = (call.Player, call.Player.Role);
        Refusal.Unless(!role.SevenStarBox.Contains(Earned), ErrorConst.寶箱還沒領完);
        Refusal.Unless(role.SevenStarReset > 0, ErrorConst.今日重置次數已用完);
        Refusal.Unless(role.SevenStar > 0, NothingLit);
        (role.SevenStar, role.SevenStarWeaken, role.SevenStarReset) = (0, 0, role.SevenStarReset - 1);
        for (int star = 0; star < Stars; star++) role.SevenStarBox[star] = Locked;
        if (player.Ticket()?.Kind == TicketKind.SevenStar) player.CancelFight();
        player.SendRecord();
        call.Send(MsgId.SCMD_SVEVENSTAR_RESET);
    }

    static void Weaken(Call call)
    {
        var role = call.Player.Role;
        Refusal.Unless(role.SevenStarWeaken < call.World.Tables.MostWeakenings(), ErrorConst.削弱次數已達上限);
        Refusal.Unless(role.SevenStar < Stars, ErrorConst.七星已全部點亮);
        call.Player.Take(ItemID.Gold, WeakeningPrice(role.SevenStarWeaken++));
        call.Player.SendRecord();
        call.Send(MsgId.SCMD_SVEVENSTAR_WEAKEN);
    }
}
