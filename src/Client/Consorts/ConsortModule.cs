using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Consorts;

/// <summary>The consorts' messages, their red dot and their part in the heroes' attributes.</summary>
public sealed class ConsortModule : ModuleBase<ConsortModule>, IStrengthens
{
    static CopperPeacockMgr Consorts => CopperPeacockMgr.Instance;

    AttrMap IStrengthens.Consorts => Consorts.SumUpAttr();

    protected override void Register()
    {
        RegistEvent(MsgId.SCMD_COPPERPEACOCK_DATA, OnCopperPeacockData);
        RegistEvent(MsgId.SCMD_COPPERPEACOCK_CULTIVATE, OnCopperPeacock);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.CopperPeacock, () => Consorts.isUnlockBeauty);
        Role.Instance.LevelChanged += (_, _) => HeroMgr.Instance.ClearPeacockattr(); // they count from a level on
    }

    protected override void AddDots(NotifyMgr tree) => tree.Add("RecruitList/CopperPeacock", NotifyCheckType.CopperPeacock);

    protected override void SignedOut() => Consorts.Clear();

    public void Cultivate(PeacockData consort)
    {
        string name = consort.GetJsonData().name;
        AnalyzeMgr.Instance.Record("后宫提升次数分布", (name, 1));
        AnalyzeMgr.Instance.Record($"后宫-{name}提升VIP分布", ($"VIP{Role.Instance.Vip}", 1));
        Consorts.isAscension = false;
        Send(MsgId.CCMD_COPPERPEACOCK_CULTIVATE, param2: consort.ID, openWait: true);
    }

    public void Accept(PeacockData consort)
    {
        Consorts.isAscension = true;
        Send(MsgId.CCMD_COPPERPEACOCK_CULTIVATE, ConsortRules.Accept, param2: consort.ID);
    }

    public void Reset(PeacockData consort) => Send(MsgId.CCMD_COPPERPEACOCK_RESET, param2: consort.ID);

    /// <summary>The player has looked in.</summary>
    public void PutOutDot()
    {
        Consorts.isUnlockBeauty = false;
        Tell(EventConst.NOTIFYCHECK, NotifyCheckType.CopperPeacock);
    }

    void OnCopperPeacockData(ServerMsgObj msg)
    {
        if (msg.body is not { Length: > 0 } body) return;
        if (msg.SubId == ConsortRules.OneConsort) Consorts.SetSingleData(PeacockInfo.Parser.ParseFrom(body), isthat: true);
        else Consorts.SetInit(CopperPeacoc.Parser.ParseFrom(body));
        HeroMgr.Instance.ClearPeacockattr();
    }

    void OnCopperPeacock(ServerMsgObj msg)
    {
        if (msg.body is { Length: > 0 } body) Consorts.SetSingleData(PeacockInfo.Parser.ParseFrom(body), isthat: false);
        else Tell(EventConst.PEACOCKASSIGN, CopperPeacockMgr.Redraw, null);
        HeroMgr.Instance.ClearPeacockattr();
    }
}
