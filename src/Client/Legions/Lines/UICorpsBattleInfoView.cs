using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class UICorpsBattleInfoView : UICorpsBattleInfoViewBase
{
    public void InitView(bool isEnemy)
    {
        var legion = isEnemy ? null : Corps.BaseData;
        (self_obj.Active, enemy_obj.Active) = (!isEnemy, isEnemy);
        flag_img.Show(legion?.Flag ?? CorpsBattleTeamNodeView.UnknownFlag);
        corpsname_txt.Text = legion?.CorpsName ?? "尚未編入對陣";
        corpsid_txt.Text = legion == null ? "開戰後才知道對手是誰。" : $"編號 {legion.CorpsID}";
    }
}

public sealed class CorpsBattleTeamNodeView : CorpsBattleTeamNodeViewBase
{
    public const int UnknownFlag = 20069;

    /// <param name="flag">Below 0 for a legion that isn't known yet, 0 for none.</param>
    /// <param name="team">Its name.</param>
    public void SetInfo(int flag, string team)
    {
        flag_img.Show(flag switch { < 0 => UnknownFlag, 0 => LegionRules.NeutralFlag, _ => flag });
        team_name.Text = team;
    }
}
