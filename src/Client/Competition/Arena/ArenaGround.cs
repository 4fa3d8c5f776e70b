using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

/// <summary>What the screens of both arenas share: rank and reward, the own defence, the cool-down and the buttons.</summary>
public sealed class ArenaGround : ArenaGroundBase
{
    const float ChangeEnemyCD = 3;
    const int RestText = 2119, FreeText = 2308, CrossFreeText = 2283;

    LadderSide _ladder = null!;
    RowPool<HeroHeadView> _heroHeads = null!;
    RowPool<ArenaNodeView> _cards = null!;
    double LastChangeEnemy;

    public IEnumerable<ArenaNodeView> EnemyList => _cards.Rows;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public void SetUp(LadderSide ladder, ArenaNodeView card, int rules, ShopType shop)
    {
        (_ladder, _heroHeads, _cards) = (ladder, new(HeroHead), new(card));
        refresh_txt.Text = Tables.Text(ladder.isCrossArena ? CrossFreeText : FreeText);
        gold_bg.Node.Active = cash_bg.Node.Active = !ladder.isCrossArena;
        if (ladder.isCrossArena) honor_img.Show(ItemData.ConfigOf(Role.PeakArenaTicket).icon);
        log_dot.Node.Get<UINotifyView>()!.NotifyName = ladder.LogPath.Replace('/', '_');

        defend_btn.Clicked = () => StubCtrl.Open(StubType.PVPDefend);
        changeenemy_btn.Clicked = ChangeEnemy;
        clearcd_btn.Clicked = ladder.OfferToGoOn;
        introduce_btn.Clicked = () => ArenaRuleCtrl.Open(rules);
        award_btn.Clicked = () => ShopMgr.Instance.OpenUnitShop(shop);
        fightlog_btn.Clicked = () => ladder.Ask(ArenaRequest.Records);
        peakarena_btn.Opens(UIID.PeakArena);
    }

    public void Redraw()
    {
        InitAreanDefend();
        UpdateInfo();
    }

    public void Ask() => _ladder.Ask(ArenaRequest.Open);

    /// <summary>Until a defence is saved, the campaign's line-up stands guard.</summary>
    public void InitAreanDefend()
    {
        var role = Role.Instance;
        _heroHeads.Show(role.HeroesOf(StubType.PVPDefend), (head, hero) => head.SetHeroInfo(hero));
        fightpower_txt.Text = Util.Amount(role.GetStubFightPower(StubType.PVPDefend));
        peakarena_btn.Node.Active = role.OpenPeakArena && !_ladder.isCrossArena;
    }

    public void UpdateInfo()
    {
        int rank = _ladder.MyRank;
        (rank_txt.Node.Active, unranked_txt.Node.Active, rank_txt.Text) = (rank > 0, rank <= 0, $"{rank}");
        var award = Tables.GetArenaAwrardByRank(rank);
        int honour = (_ladder.isCrossArena ? Tables.GetPeakArenaByRank(rank)?.award.FirstOrDefault()?.num : award?.honor) ?? 0;
        honor_txt.Text = Util.Amount(honour);
        (gold_txt.Text, cash_txt.Text) = (Util.Amount(award?.gold ?? 0), Util.Amount(award?.cash ?? 0));
        InitEnemy();
        updateCd();
    }

    void InitEnemy()
    {
        _cards.Show(_ladder.Enemies, (card, enemy) => card.SetInfo(_ladder, enemy), enemy => (enemy.serverId, enemy.roleid));
        // The tutorial points at the weakest, "card_0".
        foreach (var (place, shown) in _cards.Rows.Reverse().Index()) shown.Node.Name = $"card_{place}";
    }

    void updateCd()
    {
        bool rests = _ladder.IsResting;
        refresh_txt.Node.Active = changeenemy_btn.Node.Active = !rests;
        cd_txt.Node.Active = clearcd_btn.Node.Active = rests;
        if (rests) Countdown.Start(cd_txt, _ladder.nextChanllengeTime, updateCd, Tables.Text(RestText));
    }

    void ChangeEnemy()
    {
        _ladder.Ask(ArenaRequest.ChangeOpponents);
        (changeenemy_btn.Usable, LastChangeEnemy) = (false, Clock.Now);
    }

    protected override void Frame()
    {
        if (!changeenemy_btn.Usable && Clock.Now - LastChangeEnemy > ChangeEnemyCD) changeenemy_btn.Usable = true;
    }
}
