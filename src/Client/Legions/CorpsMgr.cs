using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>The player's legion as the server last told it. Only <see cref="CorpsModule"/> writes here.</summary>
public sealed class CorpsMgr : Singleton<CorpsMgr>
{
    /// <summary>A second name, for scripts.</summary>
    public static CorpsMgr GetSingleton() => Instance;

    /// <summary>The legions that the player has asked to take him.</summary>
    public readonly List<long> RequestList = [];
    public readonly Dictionary<uint, Member> CorpsMembers = [];

    /// <summary>A newcomer stands last, never in the place that a click is about to answer.</summary>
    public readonly OrderedDictionary<uint, Member> requestMeber = [];

    /// <summary>By day, both in the order of arrival.</summary>
    public readonly OrderedDictionary<uint, List<CorpsLogNode>> CorpsLogs = [];

    /// <summary>What the donations give to every hero, by attribute.</summary>
    public readonly Dictionary<int, float> plusAttr = [];
    public readonly Dictionary<int, CorpsCopy> copysInfo = [];

    /// <summary>What the player has written for the legion and not yet sent, by the field, and the text that it was to replace.</summary>
    public readonly Dictionary<string, (string Old, string Text)> Drafts = [];

    /// <summary>The defender, then the attacker.</summary>
    public readonly List<CorpsRobSignup> corpsRobSignup = [];

    /// <summary>Whether the player has worshipped today; for the leader, what the others' worship brought him.</summary>
    public Msg.WorshipState Worship = new();

    public CorpsData? BaseData;
    public CorpsRobData? corpsRobData;

    /// <summary>Bosses reset today, and the furthest stage that is open.</summary>
    public int resetTimes, finishLevel;

    public uint leaderID => CorpsMembers.Values.LastOrDefault(member => member.Office == Office.Leader)?.ID ?? 0;
    public int MemberCount => CorpsMembers.Count;
    public int UpExp => BaseData?.Limits.exp ?? 0;
    public int MaxMember => BaseData?.MaxMember ?? 0;

    public Member? Me => GetMember(Role.Instance.RoleId);
    public bool IsLeader => Me?.Office == Office.Leader;
    public bool Commands => Me?.Office.Commands() == true;

    /// <summary>Why the leader can't collect what the others' worship brought him; null if he can.</summary>
    public string? WhyNoTribute => Worship.WorshipTime > TimeMgr.GetUtcServerTime() ? LegionRules.CollectedToday
        : Worship.Amount == 0 ? LegionRules.NobodyWorshipped : null;

    /// <summary>Of one good at least, the city gathers nothing more until the player has fetched his share.</summary>
    public bool HasFullStore
    {
        get
        {
            if (BaseData == null || corpsRobData?.IsHeldBy(BaseData.CorpsID) != true) return false;
            var (tables, gathering) = (JsonMgr.GetSingleton(), TimeMgr.GetUtcServerTime() - corpsRobData.ShareSince(Role.Instance.RoleId));
            return tables.GetCorpsRob().Any(good => tables.Income(good, gathering) == good.max);
        }
    }

    public IEnumerable<CorpsLogNode> NewestLogs => CorpsLogs.Values.SelectMany(day => day).Reverse();

    public Member? GetMember(uint roleId) => CorpsMembers.GetValueOrDefault(roleId);

    public void AddMember(Member member) => CorpsMembers[member.ID] = member;

    public void RemoveMember(uint member) => CorpsMembers.Remove(member);

    public void OnRequest(Member request, bool add)
    {
        if (add) requestMeber.TryAdd(request.ID, request);
        else RemoveRequest(request.ID);
    }

    public void RemoveRequest(uint roleId) => requestMeber.Remove(roleId);

    public void AddLog(CorpsLogNode node)
    {
        CorpsLogs.TryAdd(node.day, []);
        CorpsLogs[node.day].Add(node);
    }

    public void SetAttr(int attr, float num) => plusAttr[attr] = num;

    public float GetAttr(int attr) => plusAttr.GetValueOrDefault(attr);

    /// <summary>How far a donation has come, 0 to 100.</summary>
    public int PointsOf(JsonData.Donate kind) => (int)MathF.Round(GetAttr(kind.attribute) / kind.max * LegionRules.FullDonation);

    public void AddCorpsCopyInfo(CorpsCopy data) => copysInfo[data.id] = data;

    public CorpsCopy? GetCorpsCopyInfo(int level) => copysInfo.GetValueOrDefault(level);

    /// <param name="isOut">The player is out of the legion or the game: the bonuses go too.</param>
    public void Clear(bool isOut)
    {
        (BaseData, corpsRobData, Worship, resetTimes, finishLevel) = (null, null, new(), 0, 0);
        RequestList.Clear();
        CorpsMembers.Clear();
        CorpsLogs.Clear();
        requestMeber.Clear();
        copysInfo.Clear();
        corpsRobSignup.Clear();
        if (!isOut) return;
        plusAttr.Clear();
        Drafts.Clear();
    }
}
