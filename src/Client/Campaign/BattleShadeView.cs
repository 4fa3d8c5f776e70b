using System.Collections;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>The landscape unrolls, the title is written, and a seal comes down on both.</summary>
public sealed class BattleShadeView : BattleShadeViewBase
{
    const double FillTime = 1 / 1.35, StampTime = .1, RestTime = .2;
    const float SealFrom = 1.2f;

    public void Init(CopyData? chapter) => Run(TheFirstTime(chapter));

    IEnumerator TheFirstTime(CopyData? chapter)
    {
        Section_img.Share = SName_img.Share = 0;
        Seal_obj.Active = ordinal_txt.Node.Active = false;
        yield return null;
        if (chapter is { JsonData: { type: ChapterType.Normal, FirstName: [var title, var picture, ..] } row })
        {
            SName_img.Show(title);
            Section_img.Show(picture);
            SName_img.TakeOwnSize();
            ordinal_txt.Text = $"{chapter.Ordinal}　·　公元 {row.years} 年";
            yield return this.Tweened(FillTime, Unroll);
            ordinal_txt.Node.Active = true;
            yield return this.Tweened(FillTime, share => SName_img.Share = share, share => share);
            Seal_obj.Active = true;
            yield return this.Tweened(StampTime, share => Seal_obj.Scale = new(float.Lerp(SealFrom, 1, share)));
            yield return new Wait(RestTime);
        }
        UIFace.GetSingleton().Close(UIID.BattleShade);
    }

    void Unroll(float share)
    {
        Section_img.Share = share;
        roller_obj.Box.Position = new((share - .5f) * Section_img.Node.Box.Width, 0);
    }
}
