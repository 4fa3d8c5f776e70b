using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class IieutenantView : IieutenantViewBase
{
    const int Rules = 1011, Rows = 5;

    RowPool<lieutenantDataView> _rows = null!;
    RowPool<HeroDetaiAttr> _attributes = null!;
    StubType stubType;

    /// <summary>The head whose gain is shown; 0 for that of all.</summary>
    int _chosen;

    public IEnumerable<lieutenantDataView> lieutenantDataViewDic => _rows.Rows;

    static DeputyHeroMgr Seats => DeputyHeroMgr.Instance;

    public override void OnCreate()
    {
        (_rows, _attributes) = (new(seats), new(attribute));
        Remove_btn.Clicked = Fill;
        Matching_btn.Clicked = () => Change(Seats.RelieveAll);
        Introduce_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        Recruiting_btn.Clicked = Recruit;
    }

    public void Init(StubType type)
    {
        (stubType, _chosen) = (type, 0);
        // The seats belong to the heroes who stand in the line-up now.
        var seated = Seats.GetIieutenantData(type).Select(entry => entry.HeroId).ToHashSet();
        if (!seated.SetEquals(Role.Instance.GetStubData(type).Select(place => place.Hero))) Seats.RelieveDeputy(type, issend: true);
    }

    public override void Redraw() => SetlieutenantView();

    public void SetlieutenantView()
    {
        var heads = Role.Instance.GetStubData(stubType).OrderByDescending(place => place.Slot)
            .Select(place => HeroMgr.Instance.GetHeroData(place.Hero)).ToArray();
        _rows.Show(Enumerable.Range(0, Rows), (row, place) => row.Show(stubType, heads.ElementAtOrDefault(place), Choose));
        var chosen = _chosen == 0 ? null : _rows.Rows.FirstOrDefault(row => row.first.HeroId == _chosen);
        chosen?.first.SetSelect(true);
        if (chosen == null) SetlieutenantData("全軍", _rows.Rows.SelectMany(row => row.Deputies));
        else SetlieutenantData(chosen.name_txt.Text, chosen.Deputies);
    }

    void Choose(lieutenantDataView row)
    {
        _chosen = row.first.HeroId;
        Redraw();
    }

    void SetlieutenantData(string whose, IEnumerable<HeroData> deputies)
    {
        whose_txt.Text = $"{whose}所得加成";
        var share = Deputies.Share(JsonMgr.GetSingleton(), deputies.Select(deputy => deputy.AttrDic));
        _attributes.Show(HeroDetaiAttr.Listed(share), (row, entry) => row.AttrTxet(entry.Key, entry.Value));
        none_obj.Active = !_attributes.Rows.Any();
    }

    void Fill()
    {
        if (Seats.isAdd(stubType)) Change(Seats.Automatic);
        else if (Seats.isAddDeputy(stubType)) CanvasView.Instance.AddNotice("沒有空著的副將席位。", 0);
        else SayNobodyIsFree();
    }

    public static void SayNobodyIsFree() => CanvasView.Instance.AddNotice("沒有空閒的武將，先去招賢吧。", 0);

    void Change(Action<StubType> change)
    {
        change(stubType);
        Redraw();
    }

    static void Recruit()
    {
        var face = UIFace.GetSingleton();
        face.Close(UIID.Stub);
        face.Close(UIID.Iieutenant);
        face.Open(UIID.Recruiting);
    }
}

/// <summary>A hero of the line-up with his two seats, or an empty place.</summary>
public sealed class lieutenantDataView : lieutenantDataViewBase
{
    public List<HeroData> Deputies { get; } = [];

    public void Show(StubType type, HeroData? head, Action<lieutenantDataView> chosen)
    {
        Deputies.Clear();
        Fill(first, head);
        first.SetSelect(false);
        first.Button.Clicked = head == null ? null : () => chosen(this);
        name_txt.Text = head?.JsonData.name ?? "虛位以待";
        name_txt.Style = Styles.Text(head == null ? "heading 32 faint" : "heading 32");
        power_txt.Text = head == null ? "在布陣中派人上陣" : $"戰力 {Util.Amount(Role.PowerIn(type, head.HeroId))}";
        ShowSeat(type, head, 0, second, second_txt);
        ShowSeat(type, head, 1, third, third_txt);
    }

    void ShowSeat(StubType type, HeroData? head, int that, HeroHeadView cell, Label name)
    {
        var all = DeputyHeroMgr.Instance;
        var deputy = head == null ? null : HeroMgr.Instance.GetHeroData(all.GetDeputyID(type, head.HeroId)[that]);
        Fill(cell, deputy);
        name.Text = deputy?.JsonData.name ?? "";
        if (deputy != null) Deputies.Add(deputy);
        else cell.SetLieutenant(Location.TheSecond + that, head?.Level ?? 0, all.isAddDeputy(type), isempty: false);
        bool canChange = deputy != null || cell.plus_obj.Active, waits = head != null && !cell.opens_txt.Node.Active;
        cell.Button.Clicked = canChange ? () => OpenSelecdeputy(type, head!.HeroId, that) : waits ? IieutenantView.SayNobodyIsFree : null;
    }

    static void OpenSelecdeputy(StubType type, int heroid, int site) =>
        SelecDeputyCtrl.Open(new(type, heroid, site));

    static void Fill(HeroHeadView cell, HeroData? hero)
    {
        cell.lieutenant_obj.Active = false;
        if (hero == null) cell.SetHeroInfo(0, 1, 0);
        else cell.SetHeroInfo(hero);
    }
}
