using Qingshi.Tables;
using static Qingshi.Client.Legion.Tent;

namespace Qingshi.Client.Legion;

public enum CorpsEnumLine { Left = 1, Middle, Right }

/// <summary>The field of the legion battle with its three lines. No such battle is fought: these screens only lead to each other.</summary>
[Screen(UIID.CorpsBattleMain)]
public sealed class UICorpsBattleCtrl : UICtrlBase<UICorpsBattleView>;

public sealed class UICorpsBattleView : UICorpsBattleViewBase
{
    public override void OnCreate()
    {
        shop_btn.Clicked = OpenShop;
        state_btn.Opens(UIID.CorpsBattleState);
        Lead(isEnemy: false, self_corps_btn, [self_camp_left_btn, self_camp_mid_btn, self_camp_right_btn]);
        Lead(isEnemy: true, enemy_corps_btn, [enemy_camp_left_btn, enemy_camp_mid_btn, enemy_camp_right_btn]);
    }

    static void Lead(bool isEnemy, Button legion, Button[] camps)
    {
        legion.Opens(UIID.CorpsBattleInfo, isEnemy);
        foreach (var (camp, line) in camps.Zip(Enum.GetValues<CorpsEnumLine>())) camp.Opens(UIID.CorpsBattleLineInfo, isEnemy, line);
    }
}

/// <summary>The bracket of eight, and the rules.</summary>
[Screen(UIID.CorpsBattleState)]
public sealed class UICorpsStateCtrl : UICtrlBase<UICorpsStateView>
{
    public override void OnInit()
    {
        mView.state_close_btn.Closes(UIID.CorpsBattleState);
        mView.battle_rule_btn.Clicked = () => openRule(true);
        mView.rule_close_btn.Clicked = () => openRule(false);
    }

    void openRule(bool open) => (mView.rules_obj.Active, mView.state_obj.Active) = (open, !open);
}

public sealed class UICorpsStateView : UICorpsStateViewBase;

public sealed class CorpsBattleTeamNodeView : CorpsBattleTeamNodeViewBase
{
    const int UnknownFlag = 20069;

    /// <param name="flag">Below 0 for a legion that isn't known yet, 0 for none.</param>
    /// <param name="team">Its name.</param>
    public void SetInfo(int flag, string team)
    {
        flag_img.Show(flag switch { < 0 => UnknownFlag, 0 => LegionRules.NeutralFlag, _ => flag });
        team_name.Text = team;
    }
}

/// <summary>One of the two legions; opened with true, the enemy.</summary>
[Screen(UIID.CorpsBattleInfo)]
public sealed class CorpsBattleInfoCtrl : UICtrlBase<UICorpsBattleInfoView>
{
    bool isEnemy;

    public override void SetParameters(object?[] args) => isEnemy = args is [bool enemy, ..] ? enemy : isEnemy;

    public override void OnOpen()
    {
        (mView.self_obj.Active, mView.enemy_obj.Active) = (!isEnemy, isEnemy);
        mView.close_btn.Closes(UIID.CorpsBattleInfo);
    }
}

public sealed class UICorpsBattleInfoView : UICorpsBattleInfoViewBase;
