namespace Qingshi.Client.War;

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
