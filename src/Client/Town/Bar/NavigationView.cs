using JsonData;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

public sealed partial class NavigationView : NavigationViewBase
{
    const int CAMPBASE = 20076;
    const int ShowPlayer = 1, ShowBack = 2, ShowHome = 4;
    const float HomeWidth = 80;

    readonly List<NavigationItemView> _items = [];

    static Role Me => Role.Instance;

    public override void OnCreate()
    {
        exit_btn.Clicked = () => UIFace.GetSingleton().CallBack();
        home_btn.Clicked = () => UIFace.GetSingleton().CallHome();
        VIP_obj.Get<Button>()!.Opens(UIID.VIP);
        HeadCase_img.Node.Get<Button>()!.Opens(UIID.Majesty);
        Listen(EventConst.UPDATENAVIGATIONITEM, nameof(UpdataItemShow));
        Listen(EventConst.UPDATENAVIGATION, nameof(UpdateNavigation));
    }

    public override void Redraw() => SetHeadView();

    public void SetHeadView()
    {
        if (Me.HeadId != 0) Head_img.Show(Me.HeadId);
        HeadCase_img.Show(Me.HeadCaseId);
        VIPLevel_txt.Text = $"VIP {Math.Max(0, Me.Vip)}";
        grade_txt.Text = $"{Me.Level}";
        Fighting_txt.Text = Util.Amount(HeroMgr.Instance.GetTeamFighting());
        Name_txt.Text = Me.RoleName;
        State_img.Node.Active = Me.Camp != 0;
        if (Me.Camp != 0) State_img.Show(CAMPBASE + Me.Camp);
        ShowExp();
    }

    public void ShowExp() => exp_img.Share = Me.LevelShare;

    /// <summary>Shows what the screen's row asks for; the registry gives it its place among the screens.</summary>
    public void ShowView(UIConfig row)
    {
        if (SceneMgr.Instance.Main is { } camera) camera.IsOn = row.ShowMain != 0;
        if (row.Order != 0) return;
        if (row.ID != (int)UIID.ShopItem || !UpdateNavigation()) UpdataItemShow(row.ID);
        Head_obj.Active = (row.Back & ShowPlayer) != 0;
        exit_btn.Node.Active = (row.Back & ShowBack) != 0;
        home_btn.Node.Active = (row.Back & ShowHome) != 0;
        ItemParent_trf.Box.Position = ItemParent_trf.Box.Position with { X = -32 - (home_btn.Node.Active ? HomeWidth : 0) };
    }

    /// <summary>Lays out the currencies that a screen's row names.</summary>
    public void UpdataItemShow(int showID)
    {
        if (JsonMgr.GetSingleton().GetNavigateShowByID(showID) is { } row) ShowItems(row.Itemid);
        else Log.Error($"不存在ID ----{showID}");
    }

    /// <summary>A shop that is paid in something of its own shows that alone.</summary>
    public bool UpdateNavigation()
    {
        int currency = ShopMgr.Instance.BarCurrency;
        if (currency == 0) return false;
        ShowItems(currency);
        foreach (var cell in _items) cell.add_btn.Clicked = () => ItemWays.Show(currency);
        return true;
    }

    void ShowItems(params ReadOnlySpan<int> ids)
    {
        HideTip();
        _items.Clear();
        ItemParent_trf.DestroyChildren();
        foreach (int id in ids)
        {
            if (id == 0 || JsonMgr.GetSingleton().GetItemConfigByID(id) is not { } config) continue;
            var cell = item.Copy(ItemParent_trf);
            _items.Add(cell);
            cell.SetView(config);
            cell.add_btn.Clicked = () => Add(id);
            if (Energy.Of(id) is not { } energy) continue;
            var press = EventListener.Get(cell.power_obj);
            press.PointerDown = _ => ShowTip(energy, cell.Node);
            press.PointerUp = press.OnDestroyCallback = _ => HideTip();
        }
    }

    /// <summary>Leads to where more of a currency comes from.</summary>
    void Add(int id)
    {
        if (id == Role.PeakArenaTicket) id = (int)ItemID.PeakArena;
        if (Shortage.OpenSale((ItemID)id)) return;
        if (ItemWays.Of(id) is []) Expect();
        else ItemWays.Show(id);
    }

    public void Expect() => Expand.Flash(expect_img);
}
