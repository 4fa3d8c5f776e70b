using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tower;

public sealed class TowerModule : ModuleBase<TowerModule>
{
    /// <summary>The player waits for a fight.</summary>
    bool _isAsked;

    static ExperienceMgr Tower => ExperienceMgr.Instance;

    public void Challenge()
    {
        _isAsked = Role.Instance.GetStubData(StubType.PVE).Count > 0;
        if (_isAsked) Send(MsgId.CCMD_TOWER_CHALLENGE, openWait: true);
        else CanvasView.Instance.AddNotice(ErrorConst.請先布置陣容);
    }

    public void Sweep() => Send(MsgId.CCMD_TOWER_SWEEP, openWait: true);

    protected override void Register()
    {
        OnEvenEmpty<TierList>(MsgId.SCMD_TOWER_ECTYPE, OnToweData);
        OnEvenEmpty<Msg.PVEFightResponse>(MsgId.SCMD_TOWER_CHALLENGE, OnToweRend);
    }

    protected override void Connect() => ItemWays.Supply(UIID.Tower, new(way => WhyNoSpoils(way.Item)));

    protected override void SignedOut()
    {
        _isAsked = false;
        Tower.Clear();
    }

    /// <summary>The tiers ahead pay once, and the sweep of those below once a day.</summary>
    static string WhyNoSpoils(int item)
    {
        var tiers = JsonMgr.GetSingleton().GetTowers();
        return tiers.Skip(Tower.Highest).Any(tier => tier.first_reward.Any(award => award.item == item)) ? ""
            : !tiers.Any(tier => tier.repeat_reward.Any(award => award.item == item)) ? Way.Taken
            : Tower.HasSwept ? Way.UsedUp : "";
    }

    /// <summary>
    /// With a body it tells the progress; with a check value it grants the fight for the next tier, if one is asked for; with neither,
    /// whether today's sweep is done.
    /// </summary>
    void OnToweData(ServerMsgObj msg, TierList record)
    {
        if (record.Level > 0) Tower.Init(record);
        else if (msg.param2 == 0) Tower.HasSwept = msg.SubId == 1;
        if (msg.param2 == 0) return;
        Tower.examine = (int)msg.param2;
        var tables = JsonMgr.GetSingleton();
        if (!_isAsked || tables.GetTowerValue(Tower.NowTierNum) is not { } tier) return;
        _isAsked = false;
        var waves = UnitStart.Waves(tables, tier.monsters);
        Fights.Instance.Start(new(EFightType.Tower, LineUps.Own(StubType.PVE), waves, new(tier.scene, tier.fog))
        {
            StageId = tier.id, Title = $"烽火臺第 {tier.id} 層",
        });
    }

    static void OnToweRend(ServerMsgObj msg, Msg.PVEFightResponse spoils)
    {
        var (won, result) = (msg.SubId == 1, FightModule.Settlement(SettlementType.Tower, spoils));
        if (won) Tower.SetExperienceData(Tower.NowTierNum);
        Tell(EventConst.ONTOWEREND, result.Items);
        Fights.Instance.Settle(won, result);
    }
}

sealed class TowerFight() : FightKind(EFightType.Tower)
{
    public override long Recommended => JsonMgr.GetSingleton().GetTowerValue(Plan.StageId)?.power ?? 0;

    public override void Report(FightOutcome outcome)
    {
        var tower = ExperienceMgr.Instance;
        var record = new TierList { Level = Plan.StageId, Num = tower.tierList.Num, Datas = { tower.Towerid } };
        Send(MsgId.CCMD_TOWER_CHALLENGE_END, record, outcome.Win ? 1 : 0, param2: tower.examine, openWait: true);
    }
}
