using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>How a battle ended. The kills and the score lie over it as a screen of their own, and go with it.</summary>
public abstract class WarVerdictCtrl<T>(UIID id, bool isVictory) : UICtrlBase<T> where T : UIViewBase
{
    const int Victory = 100100, Defeat = 100101;

    protected abstract Button CloseButton { get; }

    public override void OnOpen()
    {
        CloseButton.Clicked = () => UIFace.GetSingleton().Close(id);
        SoundMgr.Instance.PlaySound(isVictory ? Victory : Defeat);
    }

    public override void OnClose() => UIFace.GetSingleton().Close(UIID.WarFightResult);
}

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
        mView.city_img.Sprite = ResourceMgr.Instance.LoadSprite(row.looks[(int)WarMgr.Instance.CityInfo[_city] - 1]);
        mView.name_img.Sprite = ResourceMgr.Instance.LoadSprite(row.nameid);
        mView.name_img.TakeOwnSize();
    }
}

public sealed class WarSuccess : WarSuccessViewBase;

[Screen(UIID.WarFailed)]
public sealed class WarFailedCtrl() : WarVerdictCtrl<WarFailed>(UIID.WarFailed, isVictory: false)
{
    protected override Button CloseButton => mView.close_btn;
}

public sealed class WarFailed : WarFailedViewBase;

/// <summary>The team has won so many duels in a row that it rides home.</summary>
[Screen(UIID.WarFightCombol)]
public sealed class WarCombolCtrl() : WarVerdictCtrl<UIWarCombolView>(UIID.WarFightCombol, isVictory: true)
{
    bool isAttack;

    protected override Button CloseButton => mView.close_btn;

    public static void Open(bool isAttack) => UIFace.GetSingleton().Open(UIID.WarFightCombol, isAttack);

    public override void SetParameters(object?[] args) => isAttack = args is [true, ..];

    public override void OnOpen()
    {
        base.OnOpen();
        (mView.attack_img.Node.Active, mView.defend_img.Node.Active) = (isAttack, !isAttack);
    }
}

public sealed class UIWarCombolView : UIWarCombolViewBase;

[Screen(UIID.WarFightResult)]
public sealed class WarFightResultCtrl : UICtrlBase<WarFightResultView>
{
    (bool Success, int Kills, int Score) _result;

    public static void Open(bool success, int kills, int score) =>
        UIFace.GetSingleton().Open(UIID.WarFightResult, success, kills, score);

    public override void SetParameters(object?[] args) =>
        _result = args is [bool success, int kills, int score, ..] ? (success, kills, score) : default;

    public override void OnOpen() =>
        (mView.result_txt.Text, mView.kill_txt.Text, mView.score_txt.Text) =
            (_result.Success ? "成功" : "失敗", $"{_result.Kills}", $"{_result.Score}");
}

public sealed class WarFightResultView : WarFightResultViewBase;
