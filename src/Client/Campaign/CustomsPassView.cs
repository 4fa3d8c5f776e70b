using Qingshi.Art.Figures;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

public sealed class CustomsPassView : CustomsPassViewBase
{
    const int MostEnemies = 6;

    RowPool<EnemyView> EnemyIcoList = null!;
    RowPool<ItemUIView> Drop_TipList = null!;
    Section section = null!;

    public int CustomsID => section.Id;

    public IEnumerable<ItemUIView> Drops => Drop_TipList.Rows;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnCreate() => (EnemyIcoList, Drop_TipList) = (new(EnemyIco), new(Drop_Tip));

    public void Init(Section stage)
    {
        var row = (section = stage).Row;
        name_txt.Text = BattleMgr.getTpe(row.ID) == ChapterType.Weekday ? row.name : $"{stage.Label}　{row.name}";
        intro_txt.Text = row.desc;
        Hint_obj.Active = false;
        ShowEnemies([.. row.monstertip.TakeLast(MostEnemies).Select(Tables.GetMonsterByID).OfType<Monster>()]);
        ShowSpoils(Tables.GetStageLoot(row.ID) ?? new());
    }

    public override void Redraw() => Time();

    /// <summary>What changes while the panel is open: stamina, power, stars and attempts.</summary>
    public void Time()
    {
        var (me, row, chapter) = (Role.Instance, section.Row, BattleMgr.Instance.GetCopyData(BattleMgr.getChapter(section.Id))!);
        int power = me.GetStubFightPower(StubType.PVE), left = chapter.AttemptsLeft(section);
        bool isShared = chapter.JsonData.SharesAttempts(), isRepeatable = row.IsLarge() || isShared;

        stamina.Show(ItemID.Power, row.power);
        combat_txt.Text = Util.Amount(row.combat);
        combat_txt.Style = Styles.Text(power < row.combat ? "name unaffordable" : "name gain");
        own_txt.Text = Util.Amount(power);
        star_obj.Active = time_obj.Active = MoppingUp_obj.Active = isRepeatable;
        foreach (var (i, mark) in star_obj.Children.Index()) mark.Get<Fade>()!.Alpha = i < section.Stars ? 1 : .22f;

        (nowTime_txt.Text, Total_txt.Text) = ($"{left}", $"/{(isShared ? chapter.JsonData.times : row.times)}");
        begin_btn.Hindrance = !isRepeatable && section.Completed ? CampaignRules.OnlyOnce
            : left < 1 ? Tables.Text(ErrorConst.今日挑戰次數已用完) : null;
        buy_btn.Node.Active = left == 0;
        buy_btn.Hindrance = me.Vip < 1 ? Tables.Text(ErrorConst.VIP才能購買次數)
            : Tables.GetVipById(me.Vip)?.AttemptPrice(section.BuyNum) == null ? me.WhyNoMorePurchases : null;
        bool isPerfect = section.Stars == CampaignRules.MostStars;
        (operation_btn.Node.Active, sweepHint_txt.Node.Active) = (isPerfect, !isPerfect);
        operation_10_btn.Node.Active = isPerfect && left > 1;
        BattleMgr.Instance.OfferSweep(operation_btn, section, SweepType.Once);
        BattleMgr.Instance.OfferSweep(operation_10_btn, section, SweepType.Many);
        int sweeps = Math.Max(1, BattleMgr.Instance.SweepsAtOnce(section));
        operation_txt.Text = $"掃蕩 {sweeps} 次";
        sweepcost.Show(ItemID.Power, sweeps * row.power);
    }

    public void ShowOffer(int cost, int allowed, int left)
    {
        confirm_btn.Offer(null, price.Show(ItemID.Gold, cost));
        (times_txt.Text, remainingtimes_txt.Text) = ($"{allowed}", $"{left}");
        Hint_obj.Active = true;
    }

    /// <summary>The leader comes last, and stands beside the list.</summary>
    void ShowEnemies(Monster[] enemies)
    {
        EnemyIcoList.Show(enemies, (icon, enemy) => icon.Endow(enemy, enemy == enemies[^1]));
        if (enemies is not [.., var leader]) return;
        leader_txt.Text = leader.name;
        leader_obj.Get<FigureStand>()!.Show(Cast.Find(leader.resid), leader.horseid == 0 ? null : Cast.Find(leader.horseid));
    }

    void ShowSpoils(StageLoot loot)
    {
        gains_txt.Text = $"主公經驗 {loot.roleexp}　銅錢 {loot.copper:N0}　儲備經驗 {loot.pool:N0}";
        var gifts = section.Completed ? [] : loot.first.Select(gift => (gift.item, gift.num, isFirst: true));
        var drops = section.Row.drop.Where(item => Tables.DropsFor(item, Role.Instance.Camp))
            .Select(item => (item, num: 0, isFirst: false));
        Drop_TipList.Show(gifts.Concat(drops), (icon, thing) =>
        {
            icon.SetInfo(thing.item, thing.num, effectScale: 0);
            (icon.isShow, icon.First_time_obj.Active) = (true, thing.isFirst);
        });
        DropOut_sr.Share = new(0, 1);
    }
}

/// <summary>One kind of enemy. A press tells about him.</summary>
public sealed class EnemyView : EnemyViewBase
{
    public void Endow(Monster enemy, bool isBoss)
    {
        head.SetHeroInfo(enemy.headid, enemy.rare, enemy.star, enemy.level);
        (EnemySign.Active, name_txt.Text, head.Node.Scale) = (isBoss, enemy.name, new(isBoss ? 1.1f : 1));
        EventListener.Get(head).Press = () =>
            new(TipsType.MonsterTip, Alignment.RM, enemy.ID, new(Node.WorldPosition.X, Node.WorldPosition.Y), new(80, 0), isBoss);
    }
}
