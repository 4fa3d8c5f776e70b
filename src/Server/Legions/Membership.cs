using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>How players and rivals come, rise and go, whoever decided it.</summary>
static class Membership
{
    const uint Withdrawn = 1;
    const int MostDeputies = 2;

    public static void Apply(this World world, Legion legion, IContender who)
    {
        legion.Applicants.Add(who.Id);
        world.Tell(legion, MsgId.SCMD_REQUESTJOIN, new Msg.RequestJoin { JoinList = { world.Face(who.Id) } });
    }

    public static void Withdraw(this World world, Legion legion, uint id)
    {
        if (!legion.Applicants.Remove(id)) return;
        world.Tell(legion, MsgId.SCMD_REQUESTJOIN, new Msg.RequestJoin { JoinList = { world.Face(id) } }, param1: Withdrawn);
        world.Find(id)?.Send(MsgId.SCMD_MINEJOIN, new Msg.MineJoinList { JoinList = { legion.Id } }, param1: Withdrawn);
    }

    public static bool HasSeat(this World world, Legion legion, Office office) =>
        legion.Members.Count(other => other.Office == office) < (office == Office.Deputy ? MostDeputies : world.Limits(legion).maxOfficer);

    public static void Appoint(this World world, Legion legion, Member member, Office office, string how)
    {
        member.Office = office;
        world.TellMember(legion, member);
        world.Log(legion, LegionLogKind.Office, $"{world.NameOf(member)}{how}{world.Tables.Text((int)office)}。");
    }

    public static void Admit(this World world, Legion legion, IContender who, Office office = Office.Soldier)
    {
        foreach (var asked in world.Legions()) world.Withdraw(asked, who.Id);
        var member = new Member { Id = who.Id, IsRival = who.IsRival, Office = office, Joined = world.Time, LastSeen = world.Time };
        world.Tell(legion, MsgId.SCMD_CORPS_JOINMEBER, world.Describe(member));
        world.Log(legion, LegionLogKind.Roll, office == Office.Leader ? $"{who.Name}豎起大旗，創建了軍團。" : $"{who.Name}加入了軍團。");
        legion.Members.Add(member);
        if (who is Player player)
        {
            player.Service().LegionId = legion.Id;
            player.SendRecord();
            player.Brief(legion);
            Strength.Refresh(player);
            player.Did(DeedKind.LegionJoined, legion.Id);
        }
        world.TellBase(legion);
    }

    /// <param name="world">Where it happens.</param>
    /// <param name="legion">His legion.</param>
    /// <param name="member">Anybody but the leader.</param>
    /// <param name="isExpelled">He doesn't go by his own will.</param>
    public static void Release(this World world, Legion legion, Member member, bool isExpelled)
    {
        Discharge(world, legion, member);
        if (isExpelled) world.Tell(legion, MsgId.SCMD_CORPS_DEL, subId: (int)member.Id);
        else world.Tell(legion, MsgId.SCMD_CORPS_EXIT, param1: member.Id);
        legion.Members.Remove(member);
        world.Log(legion, LegionLogKind.Roll, world.NameOf(member) + (isExpelled ? "被請出了軍團。" : "離開了軍團。"));
        world.TellBase(legion);
        if (legion.IsFounded && !legion.HasPlayers) world.Disband(legion);
    }

    public static void Disband(this World world, Legion legion)
    {
        foreach (uint applicant in legion.Applicants.ToArray()) world.Withdraw(legion, applicant);
        foreach (var member in legion.Members)
        {
            Discharge(world, legion, member);
            world.Find(member.Id)?.Send(MsgId.SCMD_CORPS_EXIT, param1: member.Id);
        }
        world.Legions().Remove(legion);
        CityContest.Forget(world, legion);
    }

    static void Discharge(World world, Legion legion, Member member)
    {
        CityContest.Dismiss(world, legion, member);
        if (world.Find(member.Id) is not { } player) return;
        LegionBosses.CallOff(player);
        player.Service().LegionId = 0;
        player.SendRecord();
        Strength.Refresh(player);
    }
}
