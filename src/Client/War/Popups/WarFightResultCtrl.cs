namespace Qingshi.Client.War;

[Screen(UIID.WarFightResult)]
public sealed class WarFightResultCtrl : UICtrlBase<WarFightResultView, (bool Success, int Kills, int Score)>
{
    public static void Open(bool success, int kills, int score) => Open(UIID.WarFightResult, (success, kills, score));

    public override void OnOpen() =>
        (mView.result_txt.Text, mView.kill_txt.Text, mView.score_txt.Text) =
            (Arguments.Success ? "成功" : "失敗", $"{Arguments.Kills}", $"{Arguments.Score}");
}
