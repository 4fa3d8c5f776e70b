using Qingshi.Tables;

namespace Qingshi.Client.War;

[Screen(UIID.WarSuccess)]
public sealed class WarSuccessCtrl() : WarVerdictCtrl<WarSuccess>(UIID.WarSuccess, isVictory: true)
{
    int _city;

    protected override Button CloseButton => mView.close_btn;

    /// <param name="city">The one that was taken or held.</param>
    public static void Open(int city) => UIFace.GetSingleton().Open(UIID.WarSuccess, city);

    public override void SetParameters(object?[] args) => _city = args is [int city, ..] ? city : 0;

    public override void OnOpen()
    {
        base.OnOpen();
        if (JsonMgr.GetSingleton().GetWarCityByID(_city) is not { } row) return;
        mView.city_img.Show(row.looks[(int)WarMgr.Instance.CityInfo[_city] - 1]);
        mView.name_img.Show(row.nameid);
        mView.name_img.TakeOwnSize();
    }
}
