using Qingshi.Tables;

namespace Qingshi.Client.Competition;

public sealed class ArenaChangeView : ArenaChangeViewBase
{
    public void SetInfo(int before, int after)
    {
        (before_txt.Text, after_txt.Text) = ($"{before}", $"{after}");
        add_txt.Text = $"{before - after}名";
        add_txt.Colour = Palette.Gain;
        award_txt.Text = $"{ArenaRules.BestRankAward(before, after)}";
    }
}
