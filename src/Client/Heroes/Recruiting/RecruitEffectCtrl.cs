namespace Qingshi.Client.Heroes;

/// <summary>The scroll that is written and sealed before a draw. It covers the screen and closes by itself.</summary>
[Screen(UIID.RecruitEffect)]
public sealed class RecruitEffectCtrl : UICtrlBase<RecruitEffectView>
{
    const double SealedAfter = 3.2, GoneAfter = 3.5;

    Routine? _closing, _asking;

    /// <summary>Plays it and calls <paramref name="ask"/> when the seal is set. While it plays, nothing more is asked.</summary>
    public static void Play(Action ask)
    {
        var (face, asker) = (UIFace.GetSingleton(), UIFace.GetSingleton().Top);
        if (face.GetCtrl(UIID.RecruitEffect)!.IsOpen() || face.Open(UIID.RecruitEffect) is not RecruitEffectCtrl seal) return;
        seal.Opened!.Asker = asker;
        seal._asking = seal.mView.After(SealedAfter, ask);
    }

    public override void OnOpen()
    {
        mView.ShowRecruitEffect();
        _closing = mView.After(GoneAfter, mView.CloseEffect);
    }

    public override void OnClose()
    {
        _closing?.Stop();
        _asking?.Stop();
    }
}
