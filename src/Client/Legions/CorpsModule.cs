using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>The legion's messages. Here: who is in it, and what they write and give.</summary>
public sealed partial class CorpsModule : ModuleBase<CorpsModule>, IStrengthens
{
    static CorpsMgr Corps => CorpsMgr.Instance;
    static UIFace Face => UIFace.GetSingleton();

    IEnumerable<KeyValuePair<int, float>> IStrengthens.Donations => Corps.plusAttr;

    protected override void Register()
    {
        OnEvenEmpty<Msg.CorpsList>(MsgId.SCMD_CORPS_LIST, GetCorpsList);
        On<Msg.MineCorps>(MsgId.SCMD_CORPS_INFO, OnCorpsInfo);
        On<Msg.RequestJoin>(MsgId.SCMD_REQUESTJOIN, RuqestJoinList);
        OnList<Msg.MineJoinList>(MsgId.SCMD_MINEJOIN, () => Corps.RequestList.Clear(), MineRequestList);
        RegistEvent(MsgId.SCMD_CORPS_EXIT, (OnMsgDelegate)OnCorpsExit);
        RegistEvent(MsgId.SCMD_CORPS_DEL, OnCorpsGoOut);
        On<Msg.CorpsMember>(MsgId.SCMD_CORPS_JOINMEBER, OnCorpsJoinMeber);
        OnEvenEmpty<Msg.CorpsMember>(MsgId.SCMD_CORPS_MEMBER_INFO, OnCorpsMember);
        On<Msg.WorshipState>(MsgId.SCMD_CORPS_WORSHIPSTATE, CorpsWorshipState);
        On<Msg.WorshipState>(MsgId.SCMD_CORPS_WORSHIP_NEWS, CorpsWorshipState);
        On<Msg.CorpsNode>(MsgId.SCMD_CORPS_BASEINFO, OnCorpsBaseInfo);
        On<Msg.PropertyList>(MsgId.SCMD_CORPS_DONATE, OnDonate);
        On<Msg.CorpsLog>(MsgId.SCMD_CORPS_LOG, OnCorpsLog);
        RegisterContests();
    }

    protected override void Connect()
    {
        Face.OnTop += CorpsClickCtrl.LeadOn;
        ItemWays.Supply(UIID.Corps, new(_ => Role.Instance.Corps != 0 ? "" : "需加入軍團"));
        StubModule.GetSiongleton().IsSignedUp = () => Corps.corpsRobData?.isSignup == true;
        StubModule.GetSiongleton().SignUpEnds = () => Corps.corpsRobData is { state: ContestPhase.SignUp } city ? city.PhaseEnd : 0;
        Dot(NotifyCheckType.CorpsRobSignup, IsCalledUp);
        Dot(NotifyCheckType.CorpsRequest, () => Corps.IsLeader && Corps.requestMeber.Count > 0);
        Dot(NotifyCheckType.CorpsWorship,
            () => Corps.BaseData != null && (Corps.IsLeader ? Corps.WhyNoTribute == null : Corps.Worship.Worship == 0));
        Dot(NotifyCheckType.CorpsIncome, () => Corps.HasFullStore);
    }

    protected override void AddDots(NotifyMgr tree)
    {
        tree.Add("Corps/CorpsRob/Signup", NotifyCheckType.CorpsRobSignup);
        tree.Add("Corps/Request", NotifyCheckType.CorpsRequest);
        tree.Add("Corps/Worship", NotifyCheckType.CorpsWorship);
        tree.Add("Corps/CorpsRob/Income", NotifyCheckType.CorpsIncome);
    }

    /// <summary>Who was put out while his line was down learns it from his record alone.</summary>
    protected override void RecordSet(bool init)
    {
        if (Role.Instance.Corps == 0) LeaveLegion(hasHeard: !init);
    }

    protected override void SignedOut() => Corps.Clear(isOut: true);

    public void CorpsCreate(string name, int flag, int join, bool auto) =>
        Send(MsgId.CCMD_CORPS_CREATE, new Msg.CorpsCreate { Name = name, Flag = flag, JoinLv = join, IsAuto = auto }, openWait: true);

    public void RefreshCorpsList() => Send(MsgId.CCMD_CORPS_LIST, openWait: true);

    public void CorpsJoin(long id) => Send(MsgId.CCMD_CORPS_JOIN, new Msg.EquipCommon { Ul = id });

    public void OnHandleRequest(uint roleId, int agree)
    {
        Corps.RemoveRequest(roleId);
        Tell(EventConst.ONGETCORPSINFO);
        Send(MsgId.CCMD_HANDLER_EQUEST, agree, roleId);
    }

    public void OnCorpsExit() => Send(MsgId.CCMD_CORPS_EXIT, openWait: true);

    public void OnCorpsOfficerUp(uint roleId) => Send(MsgId.CCMD_CORPS_UP_OFFICER, (int)roleId);

    public void OnCorpsOfficerDown(uint roleId) => Send(MsgId.CCMD_CORPS_DOWN_OFFICER, (int)roleId);

    public void OnCorpsLeaderTransfer(uint roleId) => Send(MsgId.CCMD_CORPS_LEADER_TRANSFER, (int)roleId);

    public void OnCorpsGoOut(uint roleId) => Send(MsgId.CCMD_CORPS_DEL, (int)roleId);

    public void CorpsWorshipState() => Send(MsgId.CCMD_CORPS_WORSHIPSTATE, openWait: true);

    /// <summary>To the leader's seat; the leader himself to what it brought him.</summary>
    public void OpenWorship() => Face.Open(Corps.IsLeader ? UIID.GetWorship : UIID.Worship);

    public void CorpsWorship(WorshipKind kind)
    {
        Send(MsgId.CCMD_CORPS_WORSHIP, (int)kind);
        Face.Close(UIID.Worship);
    }

    public void CorpsNotice(string content) => Write(MsgId.CCMD_CORPS_NOTICE, content);

    public void CorpsDeclaration(string content) => Write(MsgId.CCMD_CORPS_DECLARATION, content);

    public void OnCorpsMail(string tittle, string content) => Write(MsgId.CCMD_CORPS_MAIL, tittle, content);

    /// <param name="price">As the player has read it: each gift of another member moves it.</param>
    /// <returns>The number of the request.</returns>
    public uint OnDonate(int attr, Means pay, int num, long price) =>
        NumberedRequests.GetSiongleton().Ask(MsgId.CCMD_CORPS_DONATE, null, attr, (uint)pay, num, price: ((int)pay, price));

    static void Write(MsgId id, string first, string second = "") => NumberedRequests.GetSiongleton().Ask(id,
        new Msg.CorpsNotice { Tittle = Util.EncodeBase64("utf-8", first), Content = Util.EncodeBase64("utf-8", second) });

    static void GetCorpsList(ServerMsgObj msg, Msg.CorpsList list) =>
        Tell(EventConst.REFRESHCORPSLIST, list.Cn.Select(node => new CorpsData(node)).ToList());

    internal static void OnCorpsInfo(Msg.MineCorps all)
    {
        Corps.Clear(isOut: false);
        if (all.Info is [var own, ..]) Corps.BaseData = new(own);
        foreach (var member in all.Member) Corps.AddMember(new(member));
        foreach (var applicant in all.RequestMember) Corps.OnRequest(new(applicant), add: true);
        foreach (var line in all.CorpsLog) Corps.AddLog(new(line));
        Tell(EventConst.ONGETCORPSINFO);
    }

    static void RuqestJoinList(ServerMsgObj msg, Msg.RequestJoin requests)
    {
        foreach (var applicant in requests.JoinList) Corps.OnRequest(new(applicant), add: msg.param1 == 0);
        Tell(EventConst.ONGETCORPSINFO);
    }

    /// <summary>With a parameter, these applications are answered or void.</summary>
    static void MineRequestList(ServerMsgObj msg, Msg.MineJoinList asked)
    {
        Corps.RequestList.RemoveAll(asked.JoinList.Contains);
        if (msg.param1 == 0) Corps.RequestList.AddRange(asked.JoinList);
    }

    static void OnCorpsExit(ServerMsgObj msg) => Depart(msg.param1);

    static void OnCorpsGoOut(ServerMsgObj msg) => Depart(msg.SubId);

    static void Depart(uint roleId)
    {
        if (roleId == Role.Instance.RoleId)
        {
            LeaveLegion(hasHeard: true);
            return;
        }
        Corps.RemoveMember(roleId);
        Tell(EventConst.ONGETCORPSINFO);
    }

    /// <summary>The player may be anywhere when it happens: only from the legion's screens is he led to the list.</summary>
    static void LeaveLegion(bool hasHeard)
    {
        if (Corps.BaseData == null) return;
        UIID[] home = [.. Face.Screens.Where(screen => screen.Value is IForMembers { ShowsLegion: true }).Select(screen => screen.Key)];
        bool wasThere = Face.BackList is [.., var top] && home.Contains(top);
        foreach (var screen in Face.BackList.Reverse().Intersect(home).Union(home).ToArray()) Face.Close(screen); // the topmost first
        Corps.Clear(isOut: true);
        ChatSystemMgr.Instance.SetArmyChatSystemDic();
        if (!wasThere) return;
        if (!hasHeard) CanvasView.Instance.AddNotice("你已不在軍團之中。", 0);
        Face.Open(UIID.CorpsJoin);
    }

    static void OnCorpsJoinMeber(Msg.CorpsMember member)
    {
        Corps.AddMember(new(member));
        Tell(EventConst.ONGETCORPSINFO);
    }

    /// <summary>The sub id names the player's own request that this record confirms.</summary>
    static void OnCorpsMember(ServerMsgObj msg, Msg.CorpsMember member)
    {
        if (member.ID != 0) OnCorpsJoinMeber(member);
        if (msg.SubId == (int)MsgId.CCMD_CORPS_WORSHIP) CanvasView.Instance.AddNotice("膜拜成功", 0);
        if (msg.SubId == (int)MsgId.CCMD_CORPS_MAIL) CanvasView.Instance.AddNotice("信已送到全團每一位主公手中。", 0);
        if (msg.SubId == (int)MsgId.CCMD_CORPS_DONATE) CanvasView.Instance.AddNotice($"捐獻成功，貢獻 +{msg.param2}", 0);
    }

    static void CorpsWorshipState(Msg.WorshipState state)
    {
        Corps.Worship = state;
        Tell(EventConst.ONWORSHIPSTATE, (int)state.Worship);
    }

    static void OnCorpsBaseInfo(Msg.CorpsNode node)
    {
        Corps.BaseData = new(node);
        Tell(EventConst.ONGETCORPSINFO);
    }

    static void OnDonate(Msg.PropertyList bonuses)
    {
        foreach (var bonus in bonuses.List) Corps.SetAttr((int)bonus.Attr, bonus.Num);
        Tell(EventConst.ONDATEPROPERTY);
    }

    static void OnCorpsLog(Msg.CorpsLog line)
    {
        Corps.AddLog(new(line));
        Tell(EventConst.ONGETCORPSINFO);
    }
}
