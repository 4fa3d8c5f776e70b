using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

// Currencies and what can be paid with them.
partial class Role
{
    public const int PeakArenaTicket = PlayerRules.PeakArenaTicket;

    /// <summary>The currencies of <see cref="Purse"/>, as the server last told them. Those that the client asks for have names.</summary>
    readonly Dictionary<ItemID, long> _purse = [];

    /// <summary>The premium currency; -1 until the server has said it.</summary>
    public int Gold { get => (int)Told(ItemID.Gold); set => Put(ItemID.Gold, value); }

    /// <summary>Gold that can't be traded, spent together with <see cref="Gold"/>; -1 until the server has said it.</summary>
    public int LockedGold { get => (int)Told(ItemID.LockedGold); set => Put(ItemID.LockedGold, value); }

    /// <summary>Copper; the largest number until the server has said it.</summary>
    public ulong Cash { get => (ulong)Told(ItemID.Cash); set => Put(ItemID.Cash, (long)Math.Min(value, long.MaxValue)); }

    /// <summary>Stamina.</summary>
    public int Power { get => (int)GetItemNum(ItemID.Power); set => Put(ItemID.Power, value); }

    /// <summary>Spent today.</summary>
    public int ConsumePower { get; set; }

    /// <summary>The second at which the present recovery period began.</summary>
    public long PowerCountDown { get; set; }

    public int Vigour { get => (int)GetItemNum(ItemID.Vigour); set => Put(ItemID.Vigour, value); }
    public int ConsumeVigour { get; set; }
    public long VigourCountDown { get; set; }

    /// <summary>Experience within the level.</summary>
    public int Exp { get => (int)GetItemNum(ItemID.Exp); set => Put(ItemID.Exp, value); }

    /// <summary>Experience kept for heroes.</summary>
    public long ExpPool { get => GetItemNum(ItemID.ExpPool); set => Put(ItemID.ExpPool, value); }

    public int Honor { get => (int)GetItemNum(ItemID.Honor); set => Put(ItemID.Honor, value); }
    public int Medal { get => (int)GetItemNum(ItemID.Medal); set => Put(ItemID.Medal, value); }

    /// <summary>Earned in the legion.</summary>
    public int Contribution { get => (int)GetItemNum(ItemID.Contribution); set => Put(ItemID.Contribution, value); }

    public int VipExp { get => (int)GetItemNum(ItemID.VIPExp); set => Put(ItemID.VIPExp, value); }
    public uint RecruitItem { get => (uint)GetItemNum(ItemID.RecruitItem); set => Put(ItemID.RecruitItem, value); }
    public uint GoldRecruitItem { get => (uint)GetItemNum(ItemID.GoldRecruitItem); set => Put(ItemID.GoldRecruitItem, value); }
    public uint WashItem { get => (uint)GetItemNum(ItemID.WashItem); set => Put(ItemID.WashItem, value); }
    public uint RefreshItem { get => (uint)GetItemNum(ItemID.RefreshItem); set => Put(ItemID.RefreshItem, value); }
    public int ReadTimes { get => (int)GetItemNum(ItemID.ReadTimes); set => Put(ItemID.ReadTimes, value); }
    public int ReadFineTimes { get => (int)GetItemNum(ItemID.ReadFineTimes); set => Put(ItemID.ReadFineTimes, value); }
    public long IntervalReadTimes { get; set; }

    /// <summary>Seconds until another reading comes back.</summary>
    public long NextReadingIn =>
        new Recovery(IntervalReadTimes, (int)JsonMgr.GetSingleton().Number(PlayerRules.ReadingPeriod), ReadTimes, int.MaxValue)
            .UntilNext(TimeMgr.GetUtcServerTime());

    long Told(ItemID currency) => _purse.GetValueOrDefault(currency, -1);

    void Put(ItemID currency, long value)
    {
        long before = Told(currency);
        _purse[currency] = value = Math.Max(0, value);
        bool isGain = before != -1 && before < value;
        if (isGain && currency == ItemID.Cash) PlaySound(CopperSound);
        if (isGain && Holdings.IsGold((int)currency)) PlaySound(GoldSound);
        if (before != value && currency == ItemID.Power) Tell(EventConst.CUSTOMSPOWER);
        if (before != value && currency == ItemID.VIPExp) Tell(EventConst.VIPEXPPROGRESSBAR);
    }

    /// <summary>A currency by its item id; the tickets of the peak arena lie in the bag.</summary>
    public long GetItemNum(ItemID id) => id == ItemID.PeakArena ? PeakArena : _purse.GetValueOrDefault(id);

    public ulong GetItemCoinNum() => Cash;

    /// <summary>The server reports one changed amount. Everybody who shows it hears so, even when it is kept elsewhere.</summary>
    public void SetItemNum(ItemID id, long value)
    {
        Put(id, value);
        Tell(EventConst.UPITEMNUM, id);
    }

    public int PeakArena => ItemMgr.Instance.GetItemNum(PeakArenaTicket);

    /// <summary>Gold and bound gold: either pays a price in gold.</summary>
    public long AllGold => (long)Gold + LockedGold;

    /// <summary>Whether a purchase is reported: for more gold than the cost. What can be paid, <see cref="Holdings"/> tells.</summary>
    public bool CheckGoldEnough(int cost) => AllGold > cost;

    /// <summary>Whether a recruit can be paid, by tokens or else by money. If not, a notice says so and leads to the remedy.</summary>
    public bool GetSpend(LotteryType type)
    {
        if (RecruitDraw.Of((int)type) is not { } draw) return false;
        if (Holdings.Of(RecruitOffer.TokenOf(draw)) >= draw.Count) return true;
        var money = draw.IsHigh ? ItemID.Gold : ItemID.Cash;
        return !Shortage.LeadOn(new Price(money, (long)JsonMgr.GetSingleton().Number(draw.Price)));
    }

    /// <summary>Notices of a shortage lead to the screen that ends it.</summary>
    public void HintSkip(int noticeID) => Shortage.Follow((ErrorConst)noticeID);
}
