using System.Collections;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class CorpsView : UICorpsViewBase
{
    const string HidesFull = "ShowFull";
    const int RefreshPause = 3;

    int flag = LegionRules.FlagStartId;
    RowPool<CorpsNodeView> _joinNodeBuffer = null!;
    List<CorpsData> _listed = [];
    string _sought = "";

    int LeastLevel => int.TryParse(levellimit_input.Text, out int level) ? Math.Clamp(level, 0, LegionRules.HighestLevelLimit) : 0;
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnCreate()
    {
        _joinNodeBuffer = new(JoinNode);
        (createcorps_btn.Clicked, refresh_btn.Clicked, search_btn.Clicked) = (Create, Refresh, Search);
        search_input.Submitted = _ => Search();
        levellimit_input.Ended = OnSubmit;
        modifyflag_btn.Opens(UIID.FlagSelect);
        hidefull_tog.SetSilently(Preferences.GetInt(HidesFull) == 1);
        hidefull_tog.Changed = HideFull;
        Listen(EventConst.ONSELECTFLAG, nameof(ChangeFlag));
        Listen(EventConst.REFRESHCORPSLIST, nameof(RefreshList));
    }

    public void Open()
    {
        ChangeFlag(flag);
        search_input.Text = _sought = "";
        refresh_btn.Usable = true;
        SetCost(Tables.FoundingPrice());
    }

    void SetCost(int gold) => createcorps_btn.Offer(null, cost.Show(ItemID.Gold, gold));

    public void ChangeFlag(int flagid) => flag_img.Show(flag = flagid);

    public void RefreshList(List<CorpsData> legions)
    {
        var found = legions.FindAll(legion => legion.CorpsName.Contains(_sought, StringComparison.OrdinalIgnoreCase));
        if (found.Count == 0 && _sought != "")
        {
            CanvasView.Instance.AddNotice(ErrorConst.沒有找到對應的軍團);
            (_sought, found) = ("", legions);
        }
        _listed = found;
        Redraw();
    }

    public override void Redraw()
    {
        var shown = _listed.Where(legion => !hidefull_tog.On || !legion.isFull);
        _joinNodeBuffer.Show(shown, (row, legion) => row.SetInfo(legion), legion => legion.CorpsID);
        none_txt.Node.Active = !_joinNodeBuffer.Rows.Any();
    }

    void HideFull(bool hides)
    {
        Preferences.Set(HidesFull, hides ? 1 : 0);
        Redraw();
    }

    void OnSubmit(string text) => levellimit_input.SetSilently(text == "" ? "" : $"{LeastLevel}");

    /// <summary>Among those that there are now: one may have been founded since the list came.</summary>
    void Search()
    {
        _sought = search_input.Text;
        Module.RefreshCorpsList();
    }

    void Refresh()
    {
        Run(RefreshBotton());
        _sought = "";
        Module.RefreshCorpsList();
    }

    IEnumerator RefreshBotton()
    {
        refresh_btn.Usable = false;
        yield return new Wait(RefreshPause);
        refresh_btn.Usable = true;
    }

    void Create()
    {
        string name = corpsname_input.Text;
        if (Role.Instance.Corps != 0) return;
        if (name == "") CanvasView.Instance.AddNotice(ErrorConst.請輸入軍團名字);
        else if (!Tables.ExamineShieldWord(name)) CanvasView.Instance.AddNotice(ErrorConst.包含遮罩字元);
        else Module.CorpsCreate(name, flag, LeastLevel, allallow_tog.On);
    }
}

public sealed class CorpsNodeView : CorpsNodeViewBase
{
    const int FirstCrest = 20077;

    public void SetInfo(CorpsData legion)
    {
        corps_img.Show(legion.Flag);
        country_img.Show(FirstCrest + legion.Country - 1);
        (corpsname_txt.Text, corpslevel_txt.Text, corpsleader_txt.Text) = (legion.CorpsName, $"{legion.CorpsLv}", legion.Leader);
        (corpsmember_txt.Text, declare_txt.Text) = ($"{legion.Member}/{legion.MaxMember}", legion.Declare);
        corpslimit_txt.Text = legion.Limit == 0 ? "無限制" : $"{legion.Limit}";
        join_btn.Node.Active = legion.Join == 1;
        requested_obj.Active = legion.Join != 1 && Corps.RequestList.Contains(legion.CorpsID);
        request_btn.Node.Active = legion.Join != 1 && !requested_obj.Active;
        join_btn.Hindrance = request_btn.Hindrance = legion.Country != Role.Instance.Camp ? LegionRules.OnlyOwnKingdom
            : Role.Instance.Level < legion.Limit ? JsonMgr.GetSingleton().LevelTooLow(legion.Limit) : null;
        // The row says "applied" only once the server has taken the application.
        join_btn.Clicked = request_btn.Clicked = () => Module.CorpsJoin(legion.CorpsID);
    }
}
