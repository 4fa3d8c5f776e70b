using Qingshi.Client.Battle;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>Messages of the campaign, the results of sweeps, and the rewards that chests, tasks and gift codes show.</summary>
public sealed class FightModule : ModuleBase<FightModule>
{
    static BattleMgr Campaign => BattleMgr.Instance;

    protected override void Register()
    {
        OnEvenEmpty<Msg.PVEFightId>(MsgId.SCMD_RESP_BATTLE_BEGIN, OnBattleStart);
        OnEvenEmpty<Msg.PVEFightResponse>(MsgId.SCMD_RESP_BATTLE_END, OnBattleEnd);
        On<chapter_list>(MsgId.ECMD_BATTLE_ECTYPE, OnBattleEctype);
        On<ItemCollect>(MsgId.SCMD_BATTLE_TAKE_AWARD, OnTakeAward);
        On<Msg.sweep_list>(MsgId.SCMD_BATTLE_SWEEP, OnSweep);
        RegistEvent(MsgId.SCMD_BUY_BATTLETIME, BuyBattletime);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.BattleBox, HasChest);
        Dot(NotifyCheckType.Activitybattle, HasWeekdayFight);
        ItemWays.Supply(UIID.Customs, new(StagesBarrier));
        ItemWays.Supply(UIID.ActivityBattle, new(way => Campaign.WhyNoSpoils(way.Parameter, way.Item), EnterWeekday));
        ItemWays.Supply(UIID.BattleNew, new(GiftBarrier, way => BattleCtrl.Open(Campaign.ChapterWithGift(way.Item)!.CopyID)));
    }

    /// <summary>Money drops everywhere.</summary>
    static string StagesBarrier(Way way) =>
        Campaign.GetCustomsData(way.Item) is [var first, ..] stages && !stages.Exists(stage => stage.isOpen) ? first.Barrier : "";

    static string GiftBarrier(Way way) =>
        Campaign.ChapterWithGift(way.Item) is not { } chapter ? Way.Taken : Campaign.WhyClosed(chapter.SectionList[0]);

    static IUICtrl? EnterWeekday(Way way)
    {
        var page = UIFace.GetSingleton().Open(UIID.ActivityBattle);
        AelecttheDifficultyCtrl.Open(way.Parameter);
        return page;
    }

    protected override void SignedIn() => Fights.Instance.TakeChoices();

    protected override void AddDots(NotifyMgr tree) => BattleMgr.BattleNotify(tree);

    protected override void SignedOut() => Campaign.Clear();

    /// <summary>What a result panel shows of the server's answer.</summary>
    public static SettlementParam Settlement(SettlementType type, Msg.PVEFightResponse spoils) => new()
    {
        Type = type, Cash = spoils.Cash, Exp = spoils.Exp, HeroExp = spoils.HeroExp, PoolExp = spoils.PoolExp,
        Items = [.. Util.ArrangeItems(spoils.Items).Select(item => (item.ItemID, item.ItemNum))],
    };

    static bool HasChest(long[] dot) => Campaign.HasChest((int)dot[0], (ChestsTo)dot[2]);

    static bool HasWeekdayFight(long[] dot) => Campaign.isNotifLogoc((int)dot[0]);

    static void OnBattleStart(ServerMsgObj msg, Msg.PVEFightId fight) => Campaign.OnStartFight((int)msg.SubId, fight.Id, (int)msg.param2);

    static void OnBattleEnd(ServerMsgObj msg, Msg.PVEFightResponse spoils)
    {
        var (stage, stars) = ((int)msg.SubId, (int)msg.param2);
        var type = BattleMgr.getTpe(stage) == ChapterType.Weekday ? SettlementType.Activity : SettlementType.PVE;
        var result = Settlement(type, spoils) with { Star = stars };
        Tell(EventConst.ONPVEFIGHTENDRESPONSE, stars, result.Cash, result.Exp, result.HeroExp, result.PoolExp, result.Items);
        if (stars > 0) Campaign.Refresh(stage, stars);
        Fights.Instance.Settle(stars > 0, result);
    }

    static void OnBattleEctype(chapter_list chapters) => Campaign.CopyData(chapters);

    static void OnTakeAward(ServerMsgObj msg, ItemCollect award)
    {
        UIFace.GetSingleton().Close(UIID.ExchangeCode);
        Campaign.OnChestTaken((int)msg.SubId, (int)msg.param2);
        Tell(EventConst.ONTREASURE);
        ItemMgr.Instance.OpenAcquisition(Util.ArrangeItems(award.Items));
    }

    /// <summary>The sweep of a stage names it; one without is the tower's, or a row of raids.</summary>
    static void OnSweep(ServerMsgObj msg, Msg.sweep_list sweeps)
    {
        int stage = (int)msg.SubId;
        Campaign.GetorReduce(stage, sweeps.Objs.Count);
        bool isRaid = sweeps.Objs is [{ Type: CampaignRules.RaidEntry }, ..];
        SweepCtrl.Open(sweeps, isRaid ? SweepKind.Raid : stage == 0 ? SweepKind.Tower : SweepKind.Stage);
    }

    static void BuyBattletime(ServerMsgObj msg)
    {
        Campaign.OnAttemptBought((int)msg.param2, (int)msg.SubId);
        Tell(EventConst.BUYTIME, true, (int)msg.SubId);
    }
}
