/*
 * Redraw takes the count and the amount from Corps.Worship, while Corps.WhyNoTribute holds the
 * button back.
 */
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class CorpsLeaderView : CorpsLeaderViewBase
{
    const int Explanation = 2169;

    public override void Redraw()
    {
        (dec_txt.Text, worship_txt.Text, award_txt.Text) =
            (JsonMgr.GetSingleton().Text(Explanation), $"{Corps.Worship.Worship}", Util.Amount(Corps.Worship.Amount));
        get_btn.Hindrance = Corps.WhyNoTribute;
        // Only the reason CollectedToday changes the caption; with another one the button still
        // reads 領取.
        get_txt.Text = Corps.WhyNoTribute == LegionRules.CollectedToday ? "今日已領" : "領取";
    }
}
