using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Protocol;

namespace Qingshi.Client.Banquets;

/// <summary>The banquet's messages and red dots.</summary>
public sealed class BanquetModule : ModuleBase<BanquetModule>
{
    static BoozeMgr Seats => BoozeMgr.Instance;

    protected override void Register()
    {
        On<BoozeMsg>(MsgId.SCMD_BANQUET_SYNC, OnBoozeData);
        RegistEvent(MsgId.SCMD_BANQUET_CHANGE, OnBoozeDataEnd);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.Booze, NeedsAttention);
        ItemWays.Supply(UIID.Booze, new(_ => Seats.BoozeDatas.Exists(seat => NeedsAttention([seat.idx])) ? "" : "席位都坐滿了"));
        HeroMgr.Instance.Feasts = hero => Seats.GetOutHeroId(hero) != null;
    }

    protected override void AddDots(NotifyMgr tree) => BoozeMgr.SetActivity(tree);

    protected override void Frame() => Seats.BoozrTime();

    protected override void SignedOut() => Seats.Clear();

    public void Collect(int seat) => Send(MsgId.CCMD_BANQUET_TAKE_AWARD, seat, openWait: true);

    static bool NeedsAttention(long[] seat) => Seats.isGet((int)seat[0]) || Seats.isLeisure((int)seat[0]);

    void OnBoozeData(BoozeMsg seats) => Seats.SetBoozeDataMsg(seats);

    void OnBoozeDataEnd() => Seats.SetRecall();
}
