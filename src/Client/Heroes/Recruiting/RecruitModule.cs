using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>Recruiting by lot. The server decides what comes and how it is paid.</summary>
public sealed class RecruitModule : ModuleBase<RecruitModule>
{
    /// <summary>Of the limited hero.</summary>
    public Func<int> FreeLimitDraws { get; set; } = () => 0;

    /// <summary>Seconds until the next free draw.</summary>
    public static long FreeIn => Role.Instance.LotteryFree is not 0 and var last
        ? Math.Max(0, last + RecruitDraw.FreeEvery - TimeMgr.GetUtcServerTime()) : 0;

    public static bool IsFree(LotteryType type) => type == LotteryType.HighOne && FreeIn == 0;

    /// <summary>If not, a notice says so and leads to the remedy.</summary>
    public static bool CanPay(LotteryType type) => IsFree(type) || Role.Instance.GetSpend(type);

    /// <summary>The token that the draw would cost now, none for money or a free one.</summary>
    public static ItemID? TokenFor(LotteryType type)
    {
        var draw = RecruitDraw.Of((int)type)!;
        var token = RecruitOffer.TokenOf(draw);
        return !IsFree(type) && Holdings.Of(token) >= draw.Count ? token : null;
    }

    protected override void Register() => On<ItemCollect>(MsgId.SCMD_RESP_LOTTERY, OnLottery);

    protected override void Connect()
    {
        Dot(NotifyCheckType.Recruting, HasFreeDraw);
        Templates.Add("card", ShowHeroView.MakeCard);
        Templates.Add("showcase", ShowHeroView.MakeGround);
    }

    protected override void AddDots(NotifyMgr tree) =>
        tree.Add("RecruitList/Recruit/highgradetalent_btn/highgradebuyone_btn", NotifyCheckType.Recruting);

    protected override void SignedOut() => Role.Instance.lottery = LotteryType.None;

    protected override void Frame()
    {
        if (Role.Instance.LotteryFree == 0 || FreeIn > 0) return;
        Role.Instance.LotteryFree = 0;
        News.Touch();
        Tell(EventConst.SHOWLOTTERYFREE);
    }

    static bool HasFreeDraw() => Role.Instance.LotteryFree == 0;

    public void OnLottery(LotteryType type)
    {
        (Role.Instance.lottery, Role.Instance.isLimitHero) = (type, false);
        Send(MsgId.CCMD_LOTTERY, (int)type, IsFree(type) ? RecruitDraw.OnlyFree : 0, param2: (int)(TokenFor(type) ?? 0), openWait: true);
    }

    public void BuyLimitHero(LotteryType type)
    {
        (Role.Instance.limitHeroType, Role.Instance.isLimitHero) = (type, true);
        bool isFree = type == LotteryType.HighOne && FreeLimitDraws() > 0;
        Send(MsgId.CCMD_LIMITHERO_BUY, (int)type, isFree ? RecruitDraw.OnlyFree : 0, openWait: true);
    }

    void OnLottery(ItemCollect body)
    {
        var role = Role.Instance;
        if (role.lottery == LotteryType.HighOne) role.LotNum = (role.LotNum + 1) % RecruitDraw.SureEvery;
        Tell(EventConst.GETHERO);
        Tell(EventConst.SHOWLOTTERYFREE);
        ShowResults(body);
    }

    /// <summary>The first item is the gift that came with the draw, the others are its results.</summary>
    public void ShowResults(ItemCollect drawn)
    {
        UIFace.GetSingleton().Open(UIID.RecruitingAward);
        Tell(EventConst.LOTTERYEVENT, drawn.Items.Select(item => new ItemData(item)).ToList());
    }
}
