using Qingshi.Tables;

namespace Qingshi.Client.War;

[Screen(UIID.WarSuccess)]
public sealed class WarSuccessCtrl() : WarVerdictCtrl<WarSuccess, int>(UIID.WarSuccess, isVictory: true)
{
    protected override Button CloseButton => mView.close_btn;

    /// <param name="city">The one that was taken or held.</param>
    public static void Open(int city) => Open(UIID.WarSuccess, city);

    public override void OnOpen()
    {
        base.OnOpen();
        if (JsonMgr.GetSingleton().GetWarCityByID(Arguments) is not { } row) return;
        mView.city_img.Show(row.looks[(int)WarMgr.Instance.CityInfo[Arguments] - 1]);
        mView.name_img.Show(row.nameid);
        mView.name_img.TakeOwnSize();
    }
}
