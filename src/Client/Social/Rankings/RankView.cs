using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>Open it with the ranking and its tab; without them it shows the arena's.</summary>
[Screen(UIID.Rank), Screen(UIID.WarRank)]
public sealed class RankCtrl : UICtrlBase<RankView>
{
    const int ArenaId = 1010;

    int sideId = ArenaId;

    public override void SetParameters(object?[] args) => sideId = args.ElementAtOrDefault(1) as int? ?? ArenaId;

    public override void OnOpen()
    {
        Listen(EventConst.UPDATERANKINGSINFO, mView, nameof(mView.UpdateRankingsInfo));
        Listen(EventConst.SHOWOWNRANKINGS, mView, nameof(mView.ShowOwnRankings));
        if (mView.config.ID == (int)UIID.WarRank) mView.ShowWar();
        else mView.ShowSide(JsonMgr.GetSingleton().GetRankingListById(sideId) != null ? sideId : ArenaId);
    }
}

public sealed class RankView : RankViewBase
{
    const int MainTab = 1;

    readonly List<(RankingList Row, int ParentId, Toggle Tab)> rankingDic = [];
    RowPool<PlayerRankings> playerUIList = null!;
    RankingType _type;

    /// <summary>The tab whose ranking is shown, and the main tab whose sub-tabs are; 0 for none.</summary>
    int curId, _sideid;

    public IEnumerable<PlayerRankings> Rows => playerUIList.Rows;

    static RankingsMgr Rankings => RankingsMgr.Instance;

    public override void OnCreate()
    {
        playerUIList = new(players);
        int parent = 0;
        foreach (var row in JsonMgr.GetSingleton().GetRankingListArray())
        {
            if (row.sidetype == MainTab) parent = row.ID;
            var tab = (row.sidetype == MainTab ? buttonMax_tog : button_tog).Copy();
            (tab.Node.Name, tab.Node.GetBelow<Label>()!.Text) = ($"{row.ID}", row.name);
            tab.Changed = _ => Choose(row.ID);
            rankingDic.Add((row, parent, tab));
        }
    }

    public void ShowWar()
    {
        (buttonlist_sr.Node.Active, war_obj.Active) = (false, true);
        Ask(RankingType.RANK_WAR);
    }

    /// <summary>A main tab stands for its first sub-tab, if it has any.</summary>
    public void ShowSide(int sideID)
    {
        var chosen = rankingDic.Where(tab => tab.Row.ID == sideID || tab.ParentId == sideID).Take(2).Last();
        (curId, _sideid) = (chosen.Row.ID, chosen.ParentId);
        MarkTabs();
        Ask((RankingType)chosen.Row.type);
    }

    public void UpdateRankingsInfo()
    {
        var rows = Rankings.GetPlayerInfo(_type);
        bool isWar = _type == RankingType.RANK_WAR, ofLegions = _type == RankingType.RANK_GID_LV;
        (who_txt.Text, fighting_txt.Text) = ofLegions ? ("軍團", "活躍度") : ("主公", isWar ? "戰功" : "戰鬥力");
        number_txt.Text = isWar ? "" : ofLegions ? "人數" : "武將";
        playerUIList.Show(rows ?? [], (row, info) =>
        {
            row.SetPlayerInfo(info, isWar);
            row.Clicked = ofLegions ? null : () => PlayerCards.Ask((uint)info.Uid);
        });
        none_obj.Active = rows is [];
        ShowOwnRankings();
    }

    public void ShowOwnRankings()
    {
        var own = Rankings.GetOwnRank(_type);
        (owninfo.Node.Active, unranked_txt.Node.Active) = (own != null, own == null);
        unranked_txt.Text = _type == RankingType.RANK_GID_LV ? "加入軍團之後，這裡會顯示軍團的名次。" : "主公尚未上榜。";
        if (own != null) owninfo.SetPlayerInfo(own, _type == RankingType.RANK_WAR);
    }

    /// <summary>A second click on the open main tab folds it.</summary>
    void Choose(int id)
    {
        bool folds = id == _sideid;
        ShowSide(id);
        if (folds) _sideid = 0;
        MarkTabs();
    }

    void MarkTabs()
    {
        int main = rankingDic.Find(tab => tab.Row.ID == curId).ParentId;
        foreach (var (row, parent, tab) in rankingDic)
        {
            tab.Node.Active = row.ID == parent || parent == _sideid;
            tab.SetSilently(row.ID == curId || row.ID == main);
        }
    }

    /// <summary>Until the answer, the list is as it was last time.</summary>
    void Ask(RankingType type)
    {
        _type = type;
        Rankings.ShowRankings(type);
        UpdateRankingsInfo();
        ranking_sr.Share = new(0, 1);
    }
}

/// <summary>A row of any ranking.</summary>
public sealed class PlayerRankings : PlayerRankingsBase
{
    const int FirstMedal = 20826, Medals = 3;

    public Action? Clicked { set => Node.GetOrAdd<Button>().Clicked = value; }

    public void SetPlayerInfo(rank_item info, bool isWar)
    {
        bool hasMedal = info.RankId is >= 1 and <= Medals;
        (ranking_img.Node.Active, ranking_txt.Text) = (hasMedal, hasMedal ? "" : $"{info.RankId}");
        if (hasMedal) ranking_img.Sprite = ResourceMgr.Instance.LoadSprite(FirstMedal + info.RankId - 1);
        camp_img.ShowCamp(info.Country, RankingsMgr.FirstEmblem);
        head.Show(info.HeadId, info.FrameId);
        (name_txt.Text, level_txt.Text) = (info.Name, $"{info.Lv}");
        (fighting_txt.Text, heronum_txt.Text) = isWar ? (Util.Amount(info.Num), "") : (Util.Amount(info.Power), $"{info.Num}");
    }

    /// <summary>The last column names the server.</summary>
    public void SetCrossPlayerInfo(caRankItem carankitem)
    {
        SetPlayerInfo(new()
        {
            RankId = (int)carankitem.RankId, Country = (int)carankitem.Country, HeadId = (int)carankitem.FaceId,
            FrameId = (int)carankitem.FrameId, Name = carankitem.Name, Lv = (int)carankitem.Lv, Power = (int)carankitem.Power,
        }, isWar: false);
        heronum_txt.Text = carankitem.Gname;
    }
}
