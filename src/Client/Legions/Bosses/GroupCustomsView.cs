using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class GroupCustomsView : GroupCustomsViewBase
{
    const int ResetQuestion = 77;

    RowPool<HeroHeadView> _heads = null!;
    RowPool<GroupbattleRankView> _ranks = null!;
    int _key;

    long fullHp => Tables.BossHealth(_key);
    int Pay => Tables.BossResetPrice(_key);
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnCreate()
    {
        (_heads, _ranks) = (new(head), new(ranking));
        (Start_btn.Clicked, reset_btn.Clicked) = (Fight, AskToReset);
        Embattle_btn.Opens(UIID.Stub);
        close_btn.Closes(UIID.GroupCustoms);
    }

    public void Open(int stage)
    {
        var row = Tables.GetCopyLevelByID(_key = stage)!;
        Icon_img.Show(Tables.BossMonsters(stage)[0].headid);
        (name_txt.Text, Intro_txt.Text) = (row.name, row.desc);
        _heads.Show(Tables.BossMonsters(stage), (icon, monster) => icon.SetHeroInfo(monster.headid, monster.rare, monster.star));
        props.Show(row.drop.Select(item => new ItemData(item, 0)));
    }

    public override void Redraw()
    {
        var boss = Corps.GetCorpsCopyInfo(_key);
        bool isReached = _key <= Corps.finishLevel, hasFallen = isReached && boss is { opening: false };
        (time_txt.Text, num_txt.Text) = ($"今日挑戰 {BossFight.FightsText}", $"花費軍團資金 {Util.Amount(Pay)}");
        (Open_obj.Active, Reset_obj.Active) = (isReached && boss is { opening: true }, hasFallen && Corps.Commands);
        Start_btn.Hindrance = BossFight.FightsLeft < 1 ? Tables.Text(ErrorConst.挑戰次數不足) : null;
        reset_btn.Hindrance = Corps.resetTimes >= Corps.BaseData?.Limits.reset ? LegionRules.NoResetsLeft : null;
        Text_obj.Active = !Open_obj.Active && !Reset_obj.Active;
        wait_txt.Text = hasFallen ? "首領已被擊敗，等軍團長或副軍團長重置。" : "擊敗前一名首領後開啟。";
        ShowHealth(boss?.currentHp.Sum() ?? 0);
        RankingView(boss?.ranking ?? []);
    }

    void ShowHealth(long left) => (health_img.Share, health_txt.Text) = ((float)left / fullHp, $"{left}/{fullHp}");

    void RankingView(List<HurtItem> hits)
    {
        hits.RemoveAll(hit => Corps.GetMember(hit.role) == null);
        _ranks.Show(hits.OrderByDescending(hit => hit.hurt).Index(), (row, entry) => row.SetView(entry.Index + 1, entry.Item, fullHp));
        unhurt_obj.Active = hits.Count == 0;
    }

    void Fight() => Module.OnCorpsCopyFightingMsg(_key);

    /// <summary>The button comes under a hand that clicks on the fight, as soon as another member has won.</summary>
    void AskToReset()
    {
        if (Corps.BaseData is not { } legion || legion.Coin < (ulong)Pay) Reset();
        else
            TipCtrl.AskWhile(() => Reset_obj.Active, ResetQuestion, Reset,
                Util.Amount(Pay), name_txt.Text, legion.Limits.reset - Corps.resetTimes);
    }

    /// <summary>The legion pays; what it lacks, its members donate.</summary>
    void Reset()
    {
        UIFace.GetSingleton().Close(UIID.GroupCustoms);
        if (Corps.BaseData?.Coin >= (ulong)Pay) Module.OnCorpsCopyRefresh(_key);
        else
        {
            CanvasView.Instance.AddNotice(ErrorConst.重置失敗);
            UIFace.GetSingleton().Open(UIID.CorpsDonate);
        }
    }
}

public sealed class GroupbattleRankView : GroupbattleRankViewBase
{
    const int FirstMedal = 20826, Medals = 3;

    public void SetView(int rank, HurtItem hit, long fullHp)
    {
        var member = Corps.GetMember(hit.role)!;
        (ranking_img.Node.Active, ranking_txt.Text) = (rank <= Medals, rank <= Medals ? "" : $"{rank}");
        if (rank <= Medals) ranking_img.Show(FirstMedal + rank - 1);
        face.Show(member.HeadID, member.BorderID);
        (rolename_txt.Text, harm_txt.Text) = (member.PlayerName, Util.Amount(hit.hurt));
        (percent_txt.Text, share_img.Share) = ($"({hit.hurt * 100.0 / fullHp:0.0}%)", (float)hit.hurt / fullHp);
    }
}
