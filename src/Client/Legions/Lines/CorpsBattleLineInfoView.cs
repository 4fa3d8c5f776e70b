using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

public sealed class CorpsBattleLineInfoView : CorpsBattleLineInfoViewBase
{
    const int TeamCnt = 10, DrillHead = 10301, DrillLevel = 90;

    RowPool<HeroHeadView> _heroHeads = null!;
    RowPool<CorpsBattleLineTeamNodeView> _teamViews = null!;

    public override void OnCreate() => (_heroHeads, _teamViews) = (new(HeroHead), new(TeamView));

    public void InitSelfTeam()
    {
        _heroHeads.Show(Role.Instance.HeroesOf(StubType.PVE), (head, hero) => head.SetHeroInfo(hero));
        fightpower_txt.Text = $"戰力 {Util.Amount(Role.Instance.GetStubFightPower(StubType.PVE))}";
    }

    public void InitTeamList()
    {
        _teamViews.Show(Enumerable.Range(0, TeamCnt),
            (row, i) => row.SetInfo(DrillHead, PlayerRules.PlainFrame, $"演武隊{i + 1}", DrillLevel + i));
        teamcnt_txt.Text = $"共 {TeamCnt} 隊";
    }

    public void OpenChangeLineMenu(bool open, CorpsEnumLine line)
    {
        (changeline_obj.Active, changeline_btn.Node.Active) = (open, !open);
        title_txt.Text = line switch { CorpsEnumLine.Left => "左路", CorpsEnumLine.Middle => "中路", _ => "右路" };
        Button[] ways = [changeline_left_btn, changeline_mid_btn, changeline_right_btn];
        foreach (var (way, to) in ways.Zip(Enum.GetValues<CorpsEnumLine>())) way.Node.Active = to != line;
    }
}

public sealed class CorpsBattleLineTeamNodeView : CorpsBattleLineTeamNodeViewBase
{
    public void SetInfo(int head, int frame, string team, int level)
    {
        face.Show(head, frame);
        (name_txt.Text, level_txt.Text) = (team, $"{level}級");
    }
}
