using System.Collections;

namespace Qingshi.Client.Heroes;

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
