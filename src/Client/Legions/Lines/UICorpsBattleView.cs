using Qingshi.Art.Figures;
using Qingshi.Client.Players;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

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
