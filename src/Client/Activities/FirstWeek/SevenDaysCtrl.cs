using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The events of the first week. The days of login and the ranking stay; the others leave with their records.</summary>
[Screen(UIID.Award)]
public sealed class SevenDaysCtrl : UICtrlBase<SevenDaysView>
{
    public override void OnOpen()
    {
        Listen(EventConst.ONGENERATETABCONTENT, mView.tabs, nameof(ActivityTabs.Select));
        var loginFirst = JsonMgr.GetSingleton().Getsevendaysvity().Where(row => IsOffered((SevenActivityType)row.ID))
            .OrderByDescending(row => row.ID == (int)SevenActivityType.qitiandenglu);
        mView.tabs.Show([.. loginFirst], EventConst.ONGENERATETABCONTENT, DotOf);
    }

    public override void Ask() => SevendaysModule.GetSiongleton().AskRanking();

    static bool IsOffered(SevenActivityType type) => type > SevenActivityType.qitianchaozhi || SevendaysMgr.RecordOf(type) != null;

    static string DotOf(int tab) => (SevenActivityType)tab switch
    {
        SevenActivityType.qitiandenglu => "Sevendays_Hebdomad",
        SevenActivityType.zhanlidiyi => "",
        var type => $"Sevendays_{type}",
    };
}
