namespace Qingshi.Client.Formations;

/// <summary>A player at a glance: portrait in its frame, level, name, power and legion.</summary>
public sealed class CorpsHeadView : CorpsHeadViewBase
{
    public void SetView(int borderId, int headId, int level, string name, int power, string corpsName)
    {
        head.Show(headId, borderId);
        (level_txt.Text, name_txt.Text, power_txt.Text) = ($"{level} 級", name, Util.Amount(power));
        corps_txt.Text = corpsName == "" ? "無" : corpsName;
    }
}
