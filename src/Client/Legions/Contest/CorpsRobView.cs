using Qingshi.Art.Figures;
using Qingshi.Client.Formations;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class CorpsRobView : CorpsRobViewBase
{
    const int Rule = 1012, StillFighting = 2302;
    const int Assailant = 11380, Guard = 11390, FacingRight = 110, FacingLeft = 250;

    RowPool<IncomeLine> _goods = null!;
    long _shownAt;

    static CorpsRobData City => Corps.corpsRobData ?? new(new());
    static long Own => Corps.BaseData?.CorpsID ?? -1;
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnCreate()
    {
        _goods = new(good);
        explain_btn.Clicked = () => ArenaRuleCtrl.Open(Rule);
        log_btn.Clicked = () => CorpsRobLogCtrl.Open(ofMines: false);
        (record_btn.Clicked, go_btn.Clicked) = (Module.AskForRecord, Module.Attack);
        detail_btn.Opens(UIID.CorpsRobDetail);
        get_btn.Clicked = box_obj.Get<Button>()!.Clicked = Module.CollectIncome;
        enroll_btn.Clicked = () => StubCtrl.Open(StubType.CORPS_ROB);
        time_txt.Text = $"城池每{Tables.IncomeSeconds() / 60f:0.##}分鐘收益產出：";
    }

    public override void Redraw()
    {
        var (city, phase) = (City, City.state);
        bool isCalled = phase == ContestPhase.SignUp && city.Involves(Own);
        flag_img.Show(city.flagID);
        corpsname_txt.Text = city.corpsName;
        enroll_btn.Node.Active = detail_btn.Node.Active = isCalled;
        go_btn.Node.Active = phase == ContestPhase.Peace && !city.IsHeldBy(Own) && Corps.Commands;
        go_btn.Hindrance = Corps.BaseData?.robTimer < 1 ? Tables.Text(ErrorConst.軍團出征次數已用完)
            : phase != ContestPhase.Peace ? Tables.Text(ErrorConst.已有軍團出兵) : null;
        record_btn.Hindrance = phase == ContestPhase.Battle ? Tables.Text(StillFighting) : null;
        buttons_obj.Active = isCalled || go_btn.Node.Active;
        ready_obj.Active = isCalled;
        figthing_obj.Active = phase == ContestPhase.Peace && !city.IsHeldBy(Own);
        robing_obj.Active = phase == ContestPhase.SignUp && !isCalled;
        praticle_obj.Active = phase == ContestPhase.Battle;
        ShowFighters(phase == ContestPhase.Battle);
        SecondTime();
    }

    protected override void Frame()
    {
        if (_shownAt == TimeMgr.GetUtcServerTime()) return;
        SecondTime();
        if (figthingRole_obj.Active) Fighter(_shownAt % 2 == 0 ? left_obj : right_obj).Figure?.Actor.Play("Attack", 0);
    }

    /// <summary>All that changes by the clock.</summary>
    void SecondTime()
    {
        var (city, now) = (City, _shownAt = TimeMgr.GetUtcServerTime());
        bool isMine = city.IsHeldBy(Own);
        long held = isMine ? now - city.occupyTime : 0, gathering = isMine ? now - city.ShareSince(Role.Instance.RoleId) : 0;
        own_txt.Text = "佔領時間 " + (city.occupyTime == 0 ? "空" : TimeMgr.Seconds2DayString(now - city.occupyTime));
        get_txt.Text = city.state == ContestPhase.Peace
            ? $"剩餘攻打次數:{Corps.BaseData?.robTimer ?? 0}"
            : $"倒計時 {TimeMgr.Seconds2String(Math.Max(0, city.PhaseEnd - now))}";
        (state_txt.Text, enroll_txt.Text) = (Situation(city), city.isSignup ? "調整陣容" : "報名");
        box_obj.Active = get_btn.Node.Active = gathering >= Tables.IncomeSeconds();
        _goods.Show(Tables.GetCorpsRob(), (line, row) => line.Show(row, held, gathering));
    }

    static string Situation(CorpsRobData city) => city.state switch
    {
        ContestPhase.Battle => "兩軍正在城下交戰，稍後便見分曉。",
        ContestPhase.SignUp when !city.Involves(Own) => "別的軍團正在爭奪這座城。",
        ContestPhase.SignUp when city.isSignup => "你已報名，時間一到便出陣。",
        ContestPhase.SignUp => city.attackId == Own ? "我軍已經宣戰，請報名攻城！" : "敵軍來犯，請報名守城！",
        _ when city.IsHeldBy(Own) => "城池在我軍手中，全團坐收其利。",
        _ => Corps.Commands ? "此城可取。宣戰後，雙方報名對決。" : "此城可取，只等軍團長一聲令下。",
    };

    static FigureStand Fighter(Node place) => place.Get<FigureStand>()!;

    void ShowFighters(bool fight)
    {
        if (fight == figthingRole_obj.Active) return;
        figthingRole_obj.Active = fight;
        foreach (var (place, figure, turn) in new[] { (left_obj, Assailant, FacingRight), (right_obj, Guard, FacingLeft) })
        {
            if (fight) Fighter(place).Show(Cast.Find(figure));
            else Fighter(place).Clear();
            Fighter(place).Figure?.Node.Turn = new(0, turn, 0);
        }
    }
}

/// <summary>One good of the city: how much comes each time, has come since it was taken, and waits for the player.</summary>
public sealed class IncomeLine : IncomeLineBase
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public void Show(JsonData.CorpsRob good, long held, long gathering)
    {
        item_img.Show(ItemData.ConfigOf(good.item).icon);
        (name_txt.Text, output_txt.Text) = (Tables.GetItemConfigByID(good.item)!.name, $"+{good.num_per}");
        out_txt.Text = Util.Amount((long)Math.Round((double)held / Tables.IncomeSeconds() * good.num_per));
        myout_txt.Text = $"{Tables.Income(good, gathering)}/{good.max}";
    }
}
