using Qingshi.Art.Figures;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

public sealed class RankView : RankViewBase
{
    const int Herald = 10206;

    readonly List<ButtonSideView> rankingDic = [];
    RowPool<PlayerRankings> playerUIList = null!;
    RankingType _type;

    /// <summary>The tab whose ranking is shown, and the main tab whose sub-tabs are; 0 for none.</summary>
    int curId, _sideid;

    public IEnumerable<PlayerRankings> Rows => playerUIList.Rows;

    static RankingsMgr Rankings => RankingsMgr.Instance;

    public override void OnCreate()
    {
        playerUIList = new(players);
        herald_obj.Get<FigureStand>()!.Show(Cast.Find(Herald));
        int parent = 0;
        foreach (var row in JsonMgr.GetSingleton().GetRankingListArray())
        {
            bool isMain = row.sidetype == ButtonSideView.MainTab;
            if (isMain) parent = row.ID;
            var tab = (isMain ? buttonMax : button).Copy().Node.Add<ButtonSideView>();
            tab.SetInfo(row, parent);
            tab.tg.Changed = _ =>
            {
                if (isMain) SideButton(row.ID);
                else ShowSide(row.ID);
                Ask();
            };
            rankingDic.Add(tab);
        }
    }

    public void ShowWar()
    {
        (buttonlist_sr.Node.Active, war_obj.Active) = (false, true);
        Show(RankingType.RANK_WAR);
    }

    /// <summary>A main tab stands for its first sub-tab, if it has any.</summary>
    public void ShowSide(int sideID)
    {
        var chosen = rankingDic.Where(tab => tab.buttonId == sideID || tab.parentId == sideID).Take(2).Last();
        (curId, _sideid) = (chosen.buttonId, chosen.parentId);
        MarkTabs();
        Show(chosen.type);
    }

    public override void Redraw() => UpdateRankingsInfo();

    public void UpdateRankingsInfo()
    {
        var rows = Rankings.GetPlayerInfo(_type);
        bool isWar = _type == RankingType.RANK_WAR, ofLegions = _type == RankingType.RANK_GID_LV;
        PlayerRankingsInfo();
        playerUIList.Show(rows ?? [], (row, info) =>
        {
            row.SetPlayerInfo(info, isWar);
            row.Clicked = ofLegions ? null : () => PlayerCards.Ask((uint)info.Uid);
        }, info => info.Uid);
        none_obj.Active = rows is [];
        ShowOwnRankings();
    }

    /// <summary>The heads of the columns, and what an empty list waits for.</summary>
    void PlayerRankingsInfo() => (who_txt.Text, fighting_txt.Text, number_txt.Text, none_txt.Text) = _type switch
    {
        RankingType.RANK_WAR => ("主公", "戰功", "", "國戰開打之後，立下戰功的主公會列在這裡。"),
        RankingType.RANK_GID_LV => ("軍團", "活躍度", "人數", "有人豎旗建團之後，軍團會列在這裡。"),
        _ => ("主公", "戰力", "武將", "名次排定之後，各位主公會列在這裡。"),
    };

    public void ShowOwnRankings()
    {
        var own = Rankings.GetOwnRank(_type);
        (owninfo.Node.Active, unranked_txt.Node.Active) = (own != null, own == null);
        unranked_txt.Text = _type == RankingType.RANK_GID_LV ? "加入軍團之後，這裡會顯示軍團的名次。" : "主公尚未上榜。";
        if (own != null) owninfo.SetPlayerInfo(own, _type == RankingType.RANK_WAR);
    }

    /// <summary>A second click on the open main tab folds it.</summary>
    void SideButton(int id)
    {
        bool folds = id == _sideid;
        ShowSide(id);
        if (folds) _sideid = 0;
        MarkTabs();
    }

    void MarkTabs()
    {
        int main = rankingDic.Find(tab => tab.buttonId == curId)!.parentId;
        foreach (var tab in rankingDic)
        {
            tab.Node.Active = tab.buttonId == tab.parentId || tab.parentId == _sideid;
            tab.tg.SetSilently(tab.buttonId == curId || tab.buttonId == main);
        }
    }

    public void Ask() => Rankings.ShowRankings(_type);

    /// <summary>Until the server answers, the list is as it was last time.</summary>
    void Show(RankingType type)
    {
        _type = type;
        UpdateRankingsInfo();
        ranking_sr.Share = new(0, 1);
    }
}
