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
    const string Application = "入團申請";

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

    public static void Refuse(this World world, Legion legion, IContender who)
    {
        world.Withdraw(legion, who.Id);
        if (who.IsRival) legion.Unwanted.Add(who.Id);
        TurnAway(legion, who, Application, $"「{legion.Name}」婉拒了你的申請。");
    }

    public static bool HasSeat(this World world, Legion legion, Office office) =>
        legion.Members.Count(other => other.Office == office) < (office == Office.Deputy ? MostDeputies : world.Limits(legion).maxOfficer);

    /// <summary>The leader raises or lowers a member.</summary>
    public static void Appoint(this World world, Legion legion, Member member, Office office)
    {
        bool rises = office < member.Office;
        var (who, name) = (world.Known(member.Id), world.Tables.Text((int)office));
        member.Office = office;
        world.TellMember(legion, member);
        world.Log(legion, LegionLogKind.Office, $"{who.Name}{(rises ? "升任" : "改任")}{name}。");
        string prospect = office.Commands() ? "從今日起，你可以重置首領、向城池宣戰。"
            : legion.Leader.IsRival ? $"貢獻滿{world.Tables.Number(RivalLegions.DeputysMerit):N0}，另有重任。" : "";
        string words = rises ? $"軍團正要用人，現升你為{name}。" : $"軍中另有調度，你改任{name}。";
        Commission(who, words, rises ? prospect : "", world.NameOf(legion.Leader));
    }

    /// <summary>The leader makes another member the leader.</summary>
    public static void HandOver(this World world, Legion legion, Member heir)
    {
        Worship.Conclude(world, legion);
        var (leader, who) = (legion.Leader, world.Known(heir.Id));
        (leader.Office, heir.Office) = (Office.Soldier, Office.Leader);
        foreach (var member in new[] { leader, heir })
        {
            world.TellMember(legion, member);
            if (world.Find(member.Id) is { } player) Worship.Show(player, legion);
        }
        world.Log(legion, LegionLogKind.Office, $"{world.NameOf(leader)}讓位，{who.Name}接任軍團長。");
        world.TellBase(legion);
        Commission(who, "從今日起，你就是軍團長。", "收人、任免、宣戰，全團都聽你的。", world.NameOf(leader));
    }

    public static void Admit(this World world, Legion legion, IContender who, Office office = Office.Soldier)
    {
        if (legion.Applicants.Contains(who.Id)) Write(legion, who, Application, $"「{legion.Name}」接納了你，來中軍帳見見大家吧。");
        foreach (var asked in world.Legions()) world.Withdraw(asked, who.Id);
        var member = new Member { Id = who.Id, IsRival = who.IsRival, Office = office, Joined = world.Time, LastSeen = world.Time };
        world.Tell(legion, MsgId.SCMD_CORPS_JOINMEBER, world.Describe(member));
        world.Log(legion, LegionLogKind.Roll, office == Office.Leader ? $"{who.Name}豎起大旗，創建了軍團。" : $"{who.Name}加入了軍團。");
        legion.Members.Add(member);
        if (who is Player player)
        {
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
        if (isExpelled)
        {
            world.Tell(legion, MsgId.SCMD_CORPS_DEL, subId: (int)member.Id);
            TurnAway(legion, world.Known(member.Id), "離開軍團", $"你被請出了「{legion.Name}」。");
        }
        else world.Tell(legion, MsgId.SCMD_CORPS_EXIT, param1: member.Id);
        legion.Members.Remove(member);
        ShowFreedom(world, member);
        world.Log(legion, LegionLogKind.Roll, world.NameOf(member) + (isExpelled ? "被請出了軍團。" : "離開了軍團。"));
        world.TellBase(legion);
    }

    public static void Disband(this World world, Legion legion)
    {
        Worship.Conclude(world, legion);
        foreach (uint applicant in legion.Applicants.ToArray())
        {
            world.Withdraw(legion, applicant);
            TurnAway(legion, world.Known(applicant), Application, $"「{legion.Name}」已經解散，你的申請不作數了。");
        }
        foreach (var member in legion.Members)
        {
            Discharge(world, legion, member);
            world.Find(member.Id)?.Send(MsgId.SCMD_CORPS_EXIT, param1: member.Id);
            if (member.Office != Office.Leader)
                TurnAway(legion, world.Known(member.Id), "軍團解散", $"{world.NameOf(legion.Leader)}解散了「{legion.Name}」。");
        }
        world.Legions().Remove(legion);
        foreach (var member in legion.Members) ShowFreedom(world, member);
        CityContest.Forget(world, legion);
    }

    /// <summary>He hears at once what the legion decides about him, and finds it among his mail with what he can do now.</summary>
    static void Write(Legion legion, IContender who, string title, string words, string advice = "")
    {
        if (who is not Player player) return;
        player.Tell(words);
        player.Mail(MailKind.Notice, title, words + advice, sender: legion.Name);
    }

    /// <summary>However often his office changes, his mail is of the one that he holds.</summary>
    static void Commission(IContender who, string words, string prospect, string by)
    {
        if (who is not Player player) return;
        player.Tell(words);
        player.Report("軍團任命", words + prospect, by);
    }

    /// <summary>He stands without a legion, and reads where to find another.</summary>
    static void TurnAway(Legion legion, IContender who, string title, string words) =>
        Write(legion, who, title, words, "點城中的「軍團」，便可另投一家。");

    static void Discharge(World world, Legion legion, Member member)
    {
        CityContest.Dismiss(world, legion, member);
        if (world.Find(member.Id) is { } player) LegionBosses.CallOff(player);
    }

    static void ShowFreedom(World world, Member member)
    {
        if (world.Find(member.Id) is not { } player) return;
        player.SendRecord();
        Strength.Refresh(player);
    }
}
