using System.Collections;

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
        var face = UIFace.GetSingleton();
        if (face.GetCtrl(UIID.RecruitEffect)!.IsOpen() || face.Open(UIID.RecruitEffect) is not RecruitEffectCtrl seal) return;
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

public sealed class RecruitEffectView : RecruitEffectViewBase
{
    const int Fanfare = 100622, Rustle = 100617, Thud = 100619;
    const float PaperWidth = 1240, TextWidth = 600, Roller = 24;

    public void ShowRecruitEffect() => Run(Steps());

    public void CloseEffect() => UIFace.GetSingleton().Close(UIID.RecruitEffect);

    IEnumerator Steps()
    {
        SoundMgr.Instance.PlaySound(Fanfare);
        SoundMgr.Instance.PlaySound(Rustle);
        title_txt.Node.Active = seal_img.Node.Active = text_obj.Active = false;
        yield return this.Tweened(.6, Unroll);
        yield return Stamp(title_txt);
        text_obj.Active = true;
        yield return this.Tweened(1.25, share => text_obj.Box.Width = TextWidth * share, Ease.Linear);
        yield return Stamp(seal_img);
        SoundMgr.Instance.PlaySound(Thud);
        yield return this.Tweened(.25, share => paper_obj.Scale = new(.98f + .02f * share), Ease.Overshoot);
    }

    void Unroll(float share)
    {
        paper_obj.Box.Width = PaperWidth * share;
        float half = PaperWidth * share / 2 + Roller;
        (axisleft_img.Node.Box.Position, axisright_img.Node.Box.Position) = (new(-half, 0), new(half, 0));
    }

    Routine Stamp(Visual mark)
    {
        mark.Node.Active = true;
        return this.Tweened(.3, share => (mark.Node.Scale, mark.Alpha) = (new(2 - share), share), Ease.In);
    }
}
