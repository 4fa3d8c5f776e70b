/*
 * Draws the legion's card, the sortable members, the applicants and the log, and wires the doors
 * to the other screens. OnCreate builds the row pools and the clicks; Redraw then fills the four
 * parts in turn from Corps. The chosen order lives in _order: a click on a header replaces it
 * through resort, Redraw keeps it, and Open sets it back. Open draws nothing, so the list shows
 * the reset only with the next Redraw.
 */
using Qingshi.Client.Items;
using Qingshi.Client.Social;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class CorpsMainView : CorpsMainViewBase
{
    const int LeaveTip = 16, DisbandTip = 17, RequestCount = 2009, MemberCount = 2010, LegionRanking = 1030, MostLogLines = 80;
    const int Doorkeeper = 10205, Scribe = 10207;

    RowPool<CorpsMemberNodeView> uiMemberList = null!;
    RowPool<CorpsRequestNodeView> uiRequestList = null!;
    RowPool<CorpsLogNodeView> uiLogNodeList = null!;
    MemberOrder _order = new();
    SteadyOrder _places = null!;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    (CorpsSortType Key, Button Header, Node? Arrow)[] Columns =>
    [
        (CorpsSortType.PlayerLv, memberlevel_btn, level_sort_rect), (CorpsSortType.Job, memberjob_btn, job_sort_rect),
        (CorpsSortType.Vigour, membervigour_btn, vigour_sort_rect), (CorpsSortType.Donate, memberdonate_btn, donate_sort_rect),
        (CorpsSortType.LastOl, memberlastol_btn, null),
    ];

    public override void OnCreate()
    {
        (uiMemberList, uiRequestList, uiLogNodeList, _places) = (new(MemberNode), new(RequestNode), new(LogNode), new(this));
        mail_btn.Opens(UIID.CorpsMail);
        declaremod_btn.Opens(UIID.CorpsDeclaration);
        noticemod_btn.Opens(UIID.CorpsNotice);
        corpsbattle_btn.Opens(UIID.CorpsBattleMain);
        corpspass_btn.Opens(UIID.GroupBattle);
        corpdonate_btn.Opens(UIID.CorpsDonate);
        corpboss_btn.Opens(UIID.CorpsRob);
        (corpsworship_btn.Clicked, corpsshop_btn.Clicked) = (Module.OpenWorship, OpenShop);
        // Who is made the leader while he reads would disband the legion by leaving it.
        corpexit_btn.Clicked = () => TipCtrl.AskWhile(() => !Corps.IsLeader, LeaveTip, Module.OnCorpsExit);
        // Sends the same request as leaving; coming from the leader it disbands the legion, hence
        // the opposite conditions of the two buttons.
        disband_btn.Clicked = () => TipCtrl.AskWhile(() => Corps.IsLeader, DisbandTip, Module.OnCorpsExit);
        othercorp_btn.Clicked = () => RankingsMgr.Instance.OpenRank(RankingType.RANK_GID_LV, LegionRanking);
        scribe.Show(Scribe, "團中大小事，都記在這裡。");
        // _order is read at the click, so By starts from the order then in force, not from the one
        // at creation.
        foreach (var (key, header, _) in Columns) header.Clicked = () => resort(_order.By(key));
    }

    public void Open() => _order = new();

    public override void Redraw()
    {
        InitInfo();
        resort(_order);
        InitRequestList();
        InitLogList();
    }

    /// <summary>
    /// The top level is known by the level table having no row for the next one: the bar is then
    /// full. Otherwise 30 Exp with an UpExp of 120 fill a quarter, and Math.Max keeps an UpExp of 0
    /// from becoming the divisor.
    /// </summary>
    void InitInfo()
    {
        // Without BaseData the card keeps its last content, while the lists are still drawn.
        if (Corps.BaseData is not { } legion) return;
        declare_txt.Text = legion.Declare == "" ? "軍團長還沒有寫下宣言。" : legion.Declare;
        notice_txt.Text = legion.Notice == "" ? "帳中無事。" : legion.Notice;
        flag_img.Show(legion.Flag);
        if (Corps.GetMember(Corps.leaderID) is { } head) leader.Show(head.Vision, $"{Tables.Text(head.Job)}　{head.PlayerName}");
        (exp_img.Share, exp_txt.Text) = Tables.GetCorpsLevelByID(legion.CorpsLv + 1) == null ? (1, Offers.TopLevel)
            : ((float)legion.Exp / Math.Max(1, Corps.UpExp), $"{legion.Exp}/{Corps.UpExp}");
        (corpname_txt.Text, level_txt.Text, corprank_txt.Text) = (legion.CorpsName, $"{legion.CorpsLv}級軍團", $"{legion.Rank}");
        (corpid_txt.Text, corpleader_txt.Text) = ($"{legion.CorpsID}", legion.Leader);
        corpmember_txt.Text = $"{Corps.MemberCount}/{Corps.MaxMember}";
        (job_txt.Text, totaloffer_txt.Text) = Corps.Me is { } me ? (Tables.Text(me.Job), Util.Amount(me.Contribute)) : ("", "");
        corpexit_btn.Node.Active = !Corps.IsLeader;
        // Set both ways at each redraw, since the leadership can change hands while the screen is
        // open.
        foreach (var right in new[] { disband_btn, declaremod_btn, noticemod_btn, mail_btn }) right.Node.Active = Corps.IsLeader;
    }

    void resort(MemberOrder order)
    {
        _order = order;
        UpdateSortUI();
        InitMemberList();
    }

    void UpdateSortUI()
    {
        // LastOl has no arrow, so sorting by it hides the other four. An ascending order turns the
        // arrow over by a vertical scale of -1.
        foreach (var (key, _, arrow) in Columns)
            if (arrow != null) (arrow.Active, arrow.Scale) = (key == _order.LastSortType, new(1, _order.isDescend ? 1 : -1, 1));
    }

    /// <summary>
    /// The members are sorted first; _places then gets that sequence with the IDs and the order.
    /// The ID is also the key of a row.
    /// </summary>
    void InitMemberList() =>
        uiMemberList.Show(_places.Of(Corps.CorpsMembers.Values.Order(_order), member => member.ID, _order),
            (row, member) => row.SetInfo(member), member => member.ID);

    void InitRequestList()
    {
        int count = Corps.requestMeber.Count;
        (totalrequest_txt.Text, reqeust_members_txt.Text) =
            (Tables.Text(RequestCount, count), Tables.Text(MemberCount, Corps.MemberCount, Corps.MaxMember));
        norequest_obj.Active = count == 0;
        doorkeeper.Show(Doorkeeper, count == 0 ? "帳門有我守著。" : $"報！帳外有{count}人求見。");
        // Applicants are listed for ordinary members too; the flag tells the row whether the
        // player is the leader.
        uiRequestList.Show(Corps.requestMeber.Values, (row, applicant) => row.SetInfo(applicant, Corps.IsLeader),
            applicant => applicant.ID);
    }

    void InitLogList()
    {
        // Take counts entries, not date lines, so the last day may be cut short. GroupBy keeps the
        // order of NewestLogs, and each day gets its date in front: three entries make four rows.
        // A day whose last entry here has an empty log is dropped whole.
        var lines = Corps.NewestLogs.Take(MostLogLines).GroupBy(entry => entry.day).Where(day => day.Last().log != "")
            .SelectMany(day => day.Select(entry => (IsDate: false, Text: $"{TimeMgr.Utc2DateTime(entry.time):HH:mm} {entry.log}"))
                .Prepend((IsDate: true, Text: $"{TimeMgr.Utc2DateTime(day.Last().time):M月d日}")));
        uiLogNodeList.Show(lines, (row, line) => row.SetInfo(line.IsDate, line.Text));
        // Asks the rows and not NewestLogs, because dropped days can leave nothing to show
        // although there are entries.
        nolog_txt.Node.Active = !uiLogNodeList.Rows.Any();
    }
}
