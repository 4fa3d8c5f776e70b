using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

/// <summary>The leader collects what the worship brought him. It is opened with the number of worships and the amount.</summary>
[Screen(UIID.GetWorship)]
public sealed class CorpsLeaderCtrl : UICtrlBase<CorpsLeaderView>
{
    const int Explanation = 2169;

    int timer;
    uint num;

    static UIFace Face => UIFace.GetSingleton();

    public static void Open(int worships, uint reward) => Face.Open(UIID.GetWorship, worships, reward);

    public override void SetParameters(object?[] args)
    {
        if (args is [int worships, uint reward]) (timer, num) = (worships, reward);
    }

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.GetWorship);
        mView.get_btn.Clicked = Collect;
    }

    public override void OnOpen() =>
        (mView.dec_txt.Text, mView.worship_txt.Text, mView.award_txt.Text) =
            (JsonMgr.GetSingleton().Text(Explanation), $"{timer}", Util.Amount(num));

    static void Collect()
    {
        Module.CorpsWorship(WorshipKind.Collect);
        Face.Close(UIID.GetWorship);
    }
}
