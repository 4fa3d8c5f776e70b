using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>A legion: the player's own, or one of the list.</summary>
public sealed class CorpsData(Msg.CorpsNode told)
{
    public long CorpsID => told.Id;
    public string CorpsName => told.Nickname;
    public string Leader => told.Leader;
    public int Flag => told.EnsignId;
    public int CorpsLv => told.Lv;
    public int Member => told.PeopleNum;

    /// <summary>The lowest level that may join, 0 for any.</summary>
    public int Limit => told.LvLimit;
    public int Country => told.Camp;
    public int Rank => told.RankId;
    public int Exp => told.Exp;
    public int Contribute => told.Contribute;

    /// <summary>The funds, which pay for resetting a boss.</summary>
    public ulong Coin => told.Coin;
    public int Gold => told.Gold;

    /// <summary>1 when it admits without approval.</summary>
    public int Join => told.ExamineType;
    public string Declare { get; } = Util.DecodeBase64(told.ManifestoStr).TrimStart();
    public string Notice { get; } = Util.DecodeBase64(told.NoticeStr).TrimStart();

    /// <summary>Attacks on the city that are left today.</summary>
    public int robTimer => told.RobTimer;

    public JsonData.CorpsLevel Limits => JsonMgr.GetSingleton().GetCorpsLevelByID(CorpsLv) ?? new();
    public int MaxMember => Limits.maxMember;
    public bool isFull => Member >= MaxMember;
}

/// <summary>A member, or somebody who asks to become one.</summary>
public sealed class Member(Msg.CorpsMember told)
{
    public uint ID => told.ID;
    public string PlayerName => told.PlayerName;
    public int PlayerLv => told.PlayerLv;
    public int HeadID => told.HeadID;
    public int BorderID => told.BorderID;
    public int Job => told.Job;
    public Office Office => (Office)Job;
    public int Contribute => told.Contribute;
    public long JoinTime => told.JoinTime;

    /// <summary>When he was last there; 0 while he is.</summary>
    public long OutLine => told.OutLine;
    public int Activity { get; } = told.Activity.Sum();

    /// <summary>His figure.</summary>
    public int Vision => told.Vision;

    /// <summary>As the chat and the player's popup show him.</summary>
    public ChatData Card => new()
    {
        UserId = ID, Nickname = PlayerName, Level = PlayerLv, FaceId = HeadID, FrameId = BorderID,
        Camp = Role.Instance.Camp, Corpname = CorpsMgr.Instance.BaseData?.CorpsName ?? "", isOnLine = OutLine == 0,
    };
}

public sealed class CorpsLogNode(Msg.CorpsLog told)
{
    public long time => (long)told.Time;
    public int type => told.LogType;
    public uint day => told.DayNum;
    public string log => told.Str;

    public bool IsDonation => (LegionLogKind)type is >= LegionLogKind.CopperGiven and <= LegionLogKind.ContributionGiven;
}

public readonly record struct HurtItem(uint role, long hurt);

/// <summary>How a boss stands.</summary>
public sealed class CorpsCopy(Msg.corpsChapterState told)
{
    public int id => told.LevelId;
    public long[] currentHp { get; } = [.. told.MonsterHp.Select(health => (long)health)];

    /// <summary>False once he has fallen.</summary>
    public bool opening => told.IsOpen;
    public bool inFinghting => told.State != 0;
    public List<HurtItem> ranking { get; } = [.. told.HurtList.Select(hit => new HurtItem(hit.Uid, hit.Hurt))];
}

/// <summary>The contested city.</summary>
public sealed class CorpsRobData(Msg.CorpsRob told)
{
    /// <summary>The legion that holds it, 0 for none.</summary>
    public long corpsID => told.CorpsId;
    public string corpsName => corpsID == 0 ? LegionRules.CityIsFree : told.CorpsName;
    public int flagID => corpsID == 0 ? LegionRules.NeutralFlag : (int)told.FlagId;
    public long occupyTime => (long)told.OccupyTime;
    public long signupTime => (long)told.SignupTime;
    public ContestPhase state => (ContestPhase)told.State;
    public long attackId => told.AttackId;
    public bool isSignup { get; set; }
    public List<string> logs { get; } = [.. told.Logs];

    /// <summary>When each member last collected his share.</summary>
    public Dictionary<uint, long> onwerInfo { get; } =
        told.OnwerList.GroupBy(owner => owner.Onwer).ToDictionary(same => same.Key, same => same.Last().GetTime);

    /// <summary>When the sign-up is over, or the battle.</summary>
    public long PhaseEnd => signupTime + JsonMgr.GetSingleton().SignUpSeconds()
        + (state == ContestPhase.Battle ? JsonMgr.GetSingleton().BattleSeconds() : 0);

    /// <summary>During the battle nobody holds it.</summary>
    public bool IsHeldBy(long legion) => corpsID == legion && state != ContestPhase.Battle;

    public bool Involves(long legion) => attackId == legion || corpsID == legion && attackId != 0;

    public long ShareSince(uint role) => onwerInfo.GetValueOrDefault(role, occupyTime);
}

/// <summary>One side of the coming battle.</summary>
public sealed class CorpsRobSignup(Msg.SignUpCorpsObj told)
{
    public sealed record SignupPlayer(int face, int frame, string name, int lv, uint uid);

    public long corps_id => told.CorpsId;
    public string nickname => told.Nickname;
    public int ensign => (int)told.Ensign;
    public int num => players.Count;
    public List<SignupPlayer> players { get; } =
        [.. told.ObjList.Select(who => new SignupPlayer((int)who.Face, (int)who.Frame, who.Name, who.Lv, who.Uid))];
}
