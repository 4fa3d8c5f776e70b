using JsonData;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.War;

public sealed class WarAwardView : WarAwardViewBase
{
    const int Imperial = 1, Capital = 2, Commandery = 3, County = 4, Pass = 5;

    RowPool<ItemUIView>? _icons;

    static WarMgr War => WarMgr.Instance;

    public override void Redraw() => OpenView();

    public void OpenView()
    {
        info_txt.Text = $"<color=#ff8000>總共佔領<color=#ffffff>{War.GetCityCapture(Role.Instance.Camp)}</color>座城池</color>";
        (huangcheng_txt.Text, guodu_txt.Text) = (Holdings("皇城", Imperial), Holdings("國都", Capital));
        juncheng_txt.Text = Holdings("郡城", Commandery);
        (xiancheng_txt.Text, guanai_txt.Text) = (Holdings("縣城", County), Holdings("關隘", Pass));
        setAward(War.GetShowAward());
        SetAwardState();
    }

    public void SetAwardState()
    {
        (getaward_btn.Node.Active, tips_obj.Active) = (!War.WarAward, War.WarAward);
        getaward_btn.Hindrance = War.Open ? WarRules.NotOver : null;
    }

    void setAward(ComonAward[] award) =>
        (_icons ??= new(itemPrefab)).Show(award, (icon, thing) => icon.SetInfo(thing.item, thing.num), thing => thing.item);

    static string Holdings(string rank, int level) =>
        $"<color=#ffAE00>{rank}       </color>{War.GetCityCaptureByLevel(level)}/{JsonMgr.GetSingleton().GetWarCityCnt(level)} "
        + "<color=#ffAE00>座</color>";
}
