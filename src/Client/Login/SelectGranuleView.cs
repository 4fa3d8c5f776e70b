namespace Qingshi.Client.Login;

/// <summary>
/// Tabs at the left, the servers of the chosen one at the right. The newest servers stand at the end of the list and come first here.
/// </summary>
public sealed class SelectGranuleView : SelectGranuleViewBase
{
    const int BlockSize = 50, IsDown = 2249;

    readonly List<RegionView> _tabs = [];

    /// <summary>The servers on show in the panel of a block.</summary>
    readonly List<DistrictView> Districts = [];

    /// <summary>Which block is on show; 0 for the first tab.</summary>
    int ServerMax;

    internal static IReadOnlyList<Msg.ServerItem> Servers => LoginModule.GetSiongleton().ServerList?.Items ?? [];

    public override void OnCreate()
    {
        close_btn.Closes(UIID.Precinct);
        foreach (var state in ServerLamp.States) lamp.Copy().Show(state);
        AddTab("推薦區組", -1);
        for (int begin = 0; begin < Servers.Count; begin += BlockSize) AddTab($"{begin + 1}—{begin + BlockSize}", begin + BlockSize);
    }

    void AddTab(string name, int begin)
    {
        var tab = regionView.Copy();
        (tab.Begin, tab.Name.Text) = (begin, name);
        tab.Region_tog.Changed = on =>
        {
            if (on) DistrictPrice(tab);
        };
        _tabs.Add(tab);
    }

    /// <summary>Each opening begins with the first tab.</summary>
    public void Init()
    {
        SetInitserver();
        _tabs[0].Region_tog.SetSilently(true);
        DistrictPrice(_tabs[0]);
    }

    void DistrictPrice(RegionView tab)
    {
        ServerMax = Math.Max(0, tab.Begin);
        (Recommend_obj.Active, SignInGeneral_obj.Active) = (ServerMax == 0, ServerMax > 0);
        if (ServerMax == 0) return;
        granule_txt.Text = tab.Name.Text;
        Districts.ForEach(old => old.Node.DestroyNow());
        Districts.Clear();
        Districts.AddRange(tab.region.Select(server => Recommended(server, region_rect)));
        Region_sr.Share = new(0, 1);
    }

    /// <summary>The fifty servers that end so many before the end of the list.</summary>
    public static IEnumerable<Msg.ServerItem> Block(IReadOnlyList<Msg.ServerItem> servers, int begin) =>
        servers.Skip(servers.Count - begin).Take(Math.Clamp(servers.Count - begin + BlockSize, 0, BlockSize));

    void SetInitserver()
    {
        recently_rect.DestroyChildren();
        recommend_rect.DestroyChildren();
        Initserver();
        InitArray();
    }

    /// <summary>Where the account has played.</summary>
    void Initserver()
    {
        uint[] played = LoginModule.GetSiongleton().ServerSave ?? [];
        recent_obj.Active = recently_rect.Active = played.Length > 0;
        foreach (uint serial in played)
            foreach (var server in Servers.Where(server => server.Serial == serial)) Recommended(server, recently_rect);
    }

    /// <summary>The recommended ones.</summary>
    void InitArray()
    {
        foreach (var server in Servers.Reverse())
            if (server.State == (uint)ServerState.Recommend) Recommended(server, recommend_rect);
    }

    DistrictView Recommended(Msg.ServerItem server, Node place)
    {
        var cell = District.Copy(place);
        cell.Show(server);
        cell.District.Clicked = () => Choose(cell);
        return cell;
    }

    static void Choose(DistrictView cell)
    {
        if (cell.state == ServerState.Down)
        {
            CanvasView.Instance.AddNotice(IsDown);
            return;
        }
        ZEventSystem.Dispatch(EventConst.ONPRECINCT, cell.server, false);
        UIFace.GetSingleton().Close(UIID.Precinct);
    }

    /// <summary>The servers' states have changed. One that has moved in the list keeps what it showed.</summary>
    public void UpdateServerListUI()
    {
        SetInitserver();
        if (ServerMax == 0) return;
        foreach (var (cell, now) in Districts.Zip(Block(Servers, ServerMax)))
            if (cell.server.Serial == now.Serial) cell.SetDistrictUI(now);
    }
}
