using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>What the members are told. Nobody outside a legion may hear any of it: his client would take him for a member.</summary>
static class Heralds
{
    const int LogLines = 60, AttacksADay = 9251, FundsPerMerit = 9252;

    public static void Tell(this World world, Legion legion, MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0)
    {
        foreach (var player in world.Present(legion)) player.Send(id, body, subId, param1);
    }

    public static Player[] Present(this World world, Legion legion) => [.. world.Online.Where(player => legion.Find(player.Id) != null)];

    public static void TellBase(this World world, Legion legion) => world.Tell(legion, MsgId.SCMD_CORPS_BASEINFO, world.Describe(legion));

    public static void TellMember(this World world, Legion legion, Member member) =>
        world.Tell(legion, MsgId.SCMD_CORPS_MEMBER_INFO, world.Describe(member));

    public static void Log(this World world, Legion legion, LegionLogKind kind, string words)
    {
        var line = new Msg.CorpsLog { LogType = (int)kind, DayNum = (uint)world.Day.DayNumber, Time = (ulong)world.Time, Str = words };
        legion.Log.Add(line);
        if (legion.Log.Count > LogLines) legion.Log.RemoveAt(0);
        world.Tell(legion, MsgId.SCMD_CORPS_LOG, line);
    }

    /// <summary>What a member did for the legion counts for him, and makes it grow.</summary>
    public static void Credit(this World world, Legion legion, Member member, int merit)
    {
        member.Contribution += merit;
        member.Activity[0] += merit;
        legion.Funds += merit * (long)world.Tables.Number(FundsPerMerit);
        for (legion.Exp += merit; legion.Exp >= world.Limits(legion).exp && world.Tables.GetCorpsLevelByID(legion.Level + 1) != null;)
        {
            legion.Exp -= world.Limits(legion).exp;
            world.Log(legion, LegionLogKind.Growth, $"軍團升到了{++legion.Level}級。");
        }
        legion.Exp = Math.Min(legion.Exp, world.Limits(legion).exp);
        world.TellBase(legion);
        world.TellMember(legion, member);
    }

    public static int AttacksLeft(this World world, Legion legion) => (int)world.Tables.Number(AttacksADay) - legion.AttacksToday;

    /// <summary>All that a member must know, when he signs in or comes in.</summary>
    public static void Brief(this Player player, Legion legion)
    {
        var world = player.World;
        player.Send(MsgId.SCMD_CORPS_INFO, new Msg.MineCorps
        {
            Info = { world.Describe(legion) }, Member = { legion.Members.Select(world.Describe) },
            RequestMember = { legion.Applicants.Select(world.Face) }, CorpsLog = { legion.Log },
        });
        player.Send(MsgId.SCMD_CORPS_DONATE, Donations.Describe(world, legion));
        Worship.Show(player, legion);
        CityContest.Show(player);
    }

    public static Msg.CorpsNode Describe(this World world, Legion legion) => new()
    {
        Id = legion.Id, Nickname = legion.Name, Leader = world.NameOf(legion.Leader), EnsignId = legion.Flag, Camp = legion.Camp,
        Lv = legion.Level, Exp = legion.Exp, RankId = world.Ranking().TakeWhile(other => other != legion).Count() + 1,
        PeopleNum = legion.Members.Count, Contribute = legion.Members.Sum(member => member.Contribution),
        Coin = (ulong)legion.Funds, Gold = legion.Gold, ExamineType = legion.IsOpen ? 1 : 0, LvLimit = legion.LeastLevel,
        ManifestoStr = Post.Encoded(legion.Declaration), NoticeStr = Post.Encoded(legion.Notice), RobTimer = world.AttacksLeft(legion),
    };

    public static Msg.CorpsMember Describe(this World world, Member member)
    {
        var (who, told) = (world.Known(member.Id), world.Face(member.Id));
        (told.Job, told.Contribute, told.JoinTime) = ((int)member.Office, member.Contribution, member.Joined);
        (told.OutLine, told.Vision) = (who.IsOnline ? 0 : member.LastSeen, who is Player player ? player.Role.Imageid : who.HeadId);
        told.Activity.Add(member.Activity);
        return told;
    }

    public static Msg.CorpsMember Face(this World world, uint id)
    {
        var who = world.Known(id);
        return new() { ID = id, PlayerName = who.Name, PlayerLv = who.Level, HeadID = who.HeadId, BorderID = who.FrameId };
    }
}
