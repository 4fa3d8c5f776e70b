using Qingshi.Art.Figures;
using Qingshi.Client.Players;
using Qingshi.Client.War;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public enum CorpsEnumLine { Left = 1, Middle, Right }

/// <summary>The field of the legion battle with its three lines. No such battle is fought: these screens only lead to each other.</summary>
[Screen(UIID.CorpsBattleMain)]
public sealed class UICorpsBattleCtrl : UICtrlBase<UICorpsBattleView>
{
    public override void OnOpen() => mView.Open();
}

public sealed class UICorpsBattleView : UICorpsBattleViewBase
{
    const float FacingRight = 150, FacingLeft = 210;

    public override void OnCreate()
    {
        shop_btn.Clicked = OpenShop;
        state_btn.Opens(UIID.CorpsBattleState);
    }

    public void Open()
    {
        flag_img.Show(Corps.BaseData?.Flag ?? LegionRules.NeutralFlag);
        corpsname_txt.Text = Corps.BaseData?.CorpsName ?? "";
        DrawUp(isEnemy: false, self_corps_btn, [self_camp_left_btn, self_camp_mid_btn, self_camp_right_btn]);
        DrawUp(isEnemy: true, enemy_corps_btn, [enemy_camp_left_btn, enemy_camp_mid_btn, enemy_camp_right_btn]);
    }

    static void DrawUp(bool isEnemy, Button legion, Button[] camps)
    {
        int colours = isEnemy ? (int)WarOwner.Qun : Role.Instance.Camp;
        legion.Clicked = () => CorpsBattleInfoCtrl.Open(isEnemy);
        foreach (var (rank, (camp, line)) in camps.Zip(Enum.GetValues<CorpsEnumLine>()).Index())
        {
            camp.Clicked = () => CorpsBattleLineInfoCtrl.Open(isEnemy, line);
            if (JsonMgr.GetSingleton().GetWarSolider(WarRules.Soldier(colours, rank)) is not { } soldier) continue;
            var stand = camp.Node.GetAll<FigureStand>().First();
            stand.Show(Cast.Find(soldier.resid));
            stand.Figure!.Node.Turn = new(0, isEnemy ? FacingLeft : FacingRight, 0);
        }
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
    public const int UnknownFlag = 20069;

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

    public static void Open(bool isEnemy) => UIFace.GetSingleton().Open(UIID.CorpsBattleInfo, isEnemy);

    public override void SetParameters(object?[] args) => isEnemy = args is [bool enemy, ..] ? enemy : isEnemy;

    public override void OnInit() => mView.close_btn.Closes(UIID.CorpsBattleInfo);

    public override void OnOpen() => mView.InitView(isEnemy);
}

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
