using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Players;

/// <summary>Creating a role, its name, look and kingdom.</summary>
sealed class Roles : Feature
{
    /// <summary>The global numbers of a kingdom's welcome.</summary>
    const int WelcomeCopper = 9063, WelcomeGold = 9064;

    protected internal override Phase Phase => Phase.Role;

    protected internal override void Register(Requests requests)
    {
        requests.WithoutRole.On<Msg.RoleMsg>(MsgId.CCMD_ROLE_REG_CHARTER, Create);
        requests.On(MsgId.CCMD_CHANGE_CAMP, ChooseKingdom);
        requests.On<Msg.EnterMsg>(MsgId.CCMD_ROLE_NAME, Rename);
        requests.On(MsgId.CCMD_ROLE_CASE, ChangeLook);
    }

    protected internal override void Complete(Player player, Msg.RoleMsg record)
    {
        record.Uid = player.Id;
        record.ServerTm = player.World.Time;
    }

    static void Create(Call call, Msg.RoleMsg wish)
    {
        // Whoever lost the answer on the way asks again.
        if (call.Player.HasRole)
        {
            call.Player.SendRecord(MsgId.SCMD_RESP_REG_CHARTER);
            return;
        }
        Refusal.Unless(wish.HeadID is >= Looks.First and <= Looks.Last, "請先選擇主公的樣貌。");
        Make(call.Player, Names.ForRole(call.Player, wish.Nickname), wish.HeadID);
        call.Player.Refresh();
        call.Player.SendAll(MsgId.SCMD_RESP_REG_CHARTER);
    }

    public static void Make(Player player, string name, int headId)
    {
        var role = player.Role;
        role.Nickname = name;
        role.Sex = Looks.SexOf(headId);
        role.HeadID = role.Imageid = role.FirstHeadID = headId;
        role.FrameId = Looks.DefaultFrame;
        Frames.Give(role, Looks.DefaultFrame);
        role.Level = role.Progress = 1;
        role.RegisterTime = player.World.Time;

        foreach (var feature in player.World.Features) feature.NewRole(player);
    }

    /// <summary>The kingdom is chosen once; whoever asks again hears which one he has. Parameter 2 asks for any one.</summary>
    static void ChooseKingdom(Call call)
    {
        const int any = 2;
        var role = call.Player.Role;
        Refusal.Unless(call.SubId is >= 1 and <= Looks.Kingdoms, "請先選擇要投效的勢力。");
        if (role.Camp == 0)
        {
            role.Camp = call.Param2 == any ? call.World.Random.Next(1, Looks.Kingdoms + 1) : call.SubId;
            Welcome(call.Player);
        }
        call.Send(MsgId.SCMD_RESP_CHANGE_CAMP, subId: role.Camp);
    }

    /// <summary>A kingdom gives its own a frame and a little money.</summary>
    static void Welcome(Player player)
    {
        Frames.Give(player.Role, Looks.FrameOf(player.Camp));
        player.Give(ItemID.Cash, (long)player.World.Tables.Number(WelcomeCopper));
        player.Give(ItemID.Gold, (long)player.World.Tables.Number(WelcomeGold));
        player.SendRecord();
    }

    static void Rename(Call call, Msg.EnterMsg wish)
    {
        string name = Names.ForRole(call.Player, wish.Name);
        // Whoever confirms twice before the answer comes pays once.
        if (name != call.Player.Role.Nickname) call.Player.TakeGoldAtOnce(call.World.Tables.RenamePrice());
        call.Player.Role.Nickname = name;
        call.Player.Did(DeedKind.LookChanged);
        call.Send(MsgId.SCMD_ROLE_NAME);
    }

    /// <summary>A portrait is the first look or an own hero with a star. Parameter 2 of the answer says whether it was changed.</summary>
    static void ChangeLook(Call call)
    {
        var (role, kind, id) = (call.Player.Role, (LookKind)call.SubId, call.Param2);
        bool owned = kind switch
        {
            LookKind.Portrait => id == role.FirstHeadID || call.Player.Heroes().Find(id) is { Star: > 0 },
            LookKind.Frame => Frames.Owns(role, id),
            _ => false,
        };
        if (owned && kind == LookKind.Portrait) role.HeadID = id;
        if (owned && kind == LookKind.Frame) role.FrameId = id;
        if (owned) call.Player.Did(DeedKind.LookChanged);
        call.Send(MsgId.SCMD_ROLE_CASE, subId: call.SubId, param2: owned ? 1 : 0);
    }
}
