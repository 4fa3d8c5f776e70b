using Qingshi.Art.Figures;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class GroupBattleView : GroupBattleViewBase
{
    const int Rule = 1004;

    RowPool<GroupBattleDetailsView> monsters = null!;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnCreate()
    {
        monsters = new(slot);
        map_img.Show(Tables.GetBattleByID(LegionRules.BossChapter)!.background);
        Explain_btn.Clicked = () => ArenaRuleCtrl.Open(Rule);
    }

    public override void Redraw()
    {
        (times_txt.Text, resettimes_txt.Text) = (BossFight.FightsText, $"{(Corps.BaseData?.Limits.reset ?? 0) - Corps.resetTimes}");
        var bosses = Tables.BossStages().Select(Corps.GetCorpsCopyInfo).OfType<CorpsCopy>();
        monsters.Show(bosses, (place, boss) => place.SetView(boss), boss => boss.id);
    }
}

public sealed class GroupBattleDetailsView : GroupBattleDetailsViewBase
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public void SetView(CorpsCopy boss)
    {
        figure_obj.Get<FigureStand>()!.Show(Cast.Find(Tables.BossMonsters(boss.id)[0].headid));
        var row = Tables.GetCopyLevelByID(boss.id)!;
        bool isReached = boss.id <= Corps.finishLevel;
        double left = (double)boss.currentHp.Sum() / Tables.BossHealth(boss.id);
        (name_txt.Text, level_txt.Text) = (row.name, $"{row.level}級首領");
        (shade.Active, Schedule.Active, Hint.Active) = (!isReached, isReached && boss.opening, isReached && !boss.opening);
        (Schedule_img.Share, Num.Text) = ((float)left, $"{left * 100:F1}%");
        (spritePraticle.Active, light_obj.Active) = (boss.inFinghting, Schedule.Active);
        Node.Name = $"{boss.id}";
        Node.Get<Button>()!.Clicked = () =>
        {
            if (boss.inFinghting) CanvasView.Instance.AddNotice(ErrorConst.正在挑戰);
            else GroupCustomsCtrl.Open(boss.id);
        };
    }
}
