using JsonData;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

public sealed class VeinView : VeinViewBase
{
    const int Rules = 1018;

    readonly Dictionary<string, GemView> GemViewDic = [];
    readonly List<VeinStubView> veinStubViews = [];
    int Type = 1, _page = 1;

    public IReadOnlyCollection<GemView> Points => GemViewDic.Values;

    public IReadOnlyList<VeinStubView> Held => veinStubViews;

    public override void OnCreate()
    {
        foreach (var (card, row) in diggings_trf.GetAll<GemView>().Zip(JsonMgr.GetSingleton().GetMineDataArray()))
            GemViewDic[row.gemdesc] = card;
        for (int slot = 1; slot <= MineRules.MostHeld; slot++)
        {
            var card = held.Copy();
            card.Init(slot, this);
            veinStubViews.Add(card);
        }
        rule_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        incident_btn.Clicked = () => CorpsRobLogCtrl.Open(ofMines: true);
    }

    public void Switchover(int type, int page)
    {
        (Type, _page) = (type, page);
        Redraw();
    }

    public override void Redraw()
    {
        SetVeinUI(_page);
        SetGemView();
    }

    void SetVeinUI(int page)
    {
        var points = VeinMgr.Instance.GetMineralPage(Type, page);
        foreach (var row in JsonMgr.GetSingleton().GetMineDataByPage(Type, page))
            GemViewDic.GetValueOrDefault(row.gemdesc)?.SetGemUI(points.Find(point => point.MineralId == row.id), row);
    }

    void SetGemView()
    {
        foreach (var (slot, card) in veinStubViews.Index()) card.SetVeinStubUI(VeinMgr.Instance.mineralVeins.ElementAtOrDefault(slot));
    }
}

/// <summary>A point of the mine, free or held. Every order for it begins with a click here.</summary>
public sealed class GemView : GemViewBase
{
    /// <summary>Points with lower ids are each player's own.</summary>
    const int FirstShared = 20000;

    int ID;

    static VeinMgr Mines => VeinMgr.Instance;

    /// <summary>Nothing while the point is free.</summary>
    mineralVeinObj? veinObj => Mines.GetMineralVeinObjData(ID);

    protected override void Created()
    {
        Node.GetOrAdd<Button>().Clicked = Choose;
        Mines.Seen += OpenStubUI;
    }

    protected override void Destroyed() => Mines.Seen -= OpenStubUI;

    public void SetGemUI(mineralVeinObj? point, MineData row)
    {
        var role = Role.Instance;
        GemIcon.Show(row.resource);
        (ID, title_txt.Text) = (row.id, row.name);
        (empty.Node.Active, show.Active) = (point == null, point != null);
        if (point == null) return;
        (int face, name_txt.Text) = point.MineralId >= FirstShared ? ((int)point.FaceId, point.Nickname) : (role.HeadId, role.RoleName);
        HeadIcon.Node.Active = point.Uid == role.RoleId;
        HeadIcon.Show(face, 0);
    }

    void Choose()
    {
        var point = veinObj;
        (Mines.MineID, Mines._MineStub) = (ID, [.. point?.Stub.Select(seat => (seat.Pos, seat.Heroid)) ?? []]);
        if (point == null || point.Uid == Role.Instance.RoleId) OpenStubUI();
        else Client.GetSiongleton().Send(MsgId.CCMD_MINING_POINTS_SEE, param1: (uint)ID);
    }

    static void OpenStubUI()
    {
        var role = Role.Instance;
        var garrison = new Dictionary<int, HeroData>();
        foreach (var (slot, id) in Mines._MineStub)
            if (HeroMgr.Instance.GetHeroData(id) is { } hero) garrison[slot] = hero;
        var nobody = new Dictionary<int, HeroData>();
        var match = new Matchup(StubType.MINE, role.RoleId, nobody, role.HeadId, role.HeadCaseId, role.Level, role.RoleName, 0, "");
        JourneyMosterStubCtrl.Open(match with { Garrison = garrison });
    }

    void OpenStubUI(Msg.ArenaObj holder)
    {
        if (Mines.MineID != ID) return;
        var match = new ArenaStubData(holder).Preview(StubType.MINE) with { Garrison = new Dictionary<int, HeroData>() };
        JourneyMosterStubCtrl.Open(match);
    }
}
