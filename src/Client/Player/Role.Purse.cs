using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Player;

// Currencies and what can be paid with them.
partial class Role
{
    public const int PeakArenaTicket = 71010;

    /// <summary>The premium currency; -1 until the server has said it.</summary>
    public int Gold
    {
        get;
        set
        {
            if (field != value) Gain(ref field, Math.Max(0, value));
            Recheck(NotifyCheckType.ActivityCompass);
        }
    } = -1;

    /// <summary>Gold that can't be traded, spent together with <see cref="Gold"/>; -1 until the server has said it.</summary>
    public int LockedGold
    {
        get;
        set
        {
            if (field != value) Gain(ref field, Math.Max(0, value));
        }
    } = -1;

    void Gain(ref int purse, int value)
    {
        if (purse != -1 && purse < value) PlaySound(GoldSound);
        purse = value;
    }

    /// <summary>Copper; the largest number until the server has said it.</summary>
    public ulong Cash
    {
        get;
        set
        {
            if (field < value) PlaySound(CopperSound);
            field = value;
        }
    } = ulong.MaxValue;

    /// <summary>Stamina.</summary>
    public int Power
    {
        get;
        set
        {
            if (Set(ref field, value)) Tell(EventConst.CUSTOMSPOWER);
        }
    }

    /// <summary>Spent today.</summary>
    public int ConsumePower { get; set; }

    /// <summary>The second at which the present recovery period began.</summary>
    public long PowerCountDown { get; set; }

    public int Vigour { get; set; }
    public int ConsumeVigour { get; set; }
    public long VigourCountDown { get; set; }

    /// <summary>Experience kept for heroes.</summary>
    public long ExpPool { get => Math.Max(0, field); set; }

    public int Honor { get; set; }
    public int Medal { get; set; }

    /// <summary>Earned in the legion.</summary>
    public int Contribution { get; set; }

    public uint RecruitItem { get; set; }
    public uint GoldRecruitItem { get; set; }
    public uint WashItem { get; set; }
    public uint RefreshItem { get; set; }

    public int ReadTimes { get; set; }
    public int ReadFineTimes { get; set; }
    public long IntervalReadTimes { get; set; }

    /// <summary>Tickets of the peak arena lie in the bag.</summary>
    public int PeakArena => CountInBag(PeakArenaTicket);

    /// <summary>Answers how many of an item the bag holds.</summary>
    public Func<int, int> CountInBag { get; set; } = _ => 0;

    /// <summary>More gold of both kinds than the cost.</summary>
    public bool CheckGoldEnough(int cost) => (long)Gold + LockedGold > cost;

    /// <summary>Whether a recruit can be paid, by tokens or else by money. If not, a notice says so and leads to the remedy.</summary>
    public bool GetSpend(LotteryType type) => type switch
    {
        LotteryType.OrdinaryOne => RecruitItem >= 1 || HasCopper(1029),
        LotteryType.OrdinaryTen => RecruitItem >= 10 || HasCopper(1030),
        LotteryType.OrdinaryHundred => RecruitItem >= 100 || HasCopper(1031),
        LotteryType.HighOne => GoldRecruitItem >= 1 || HasGold(1032),
        LotteryType.HighTen => GoldRecruitItem >= 10 || HasGold(1033),
        _ => false,
    };

    bool HasCopper(int price) => Has((Int128)Cash, price, ErrorConst.儲備銅錢不足);

    bool HasGold(int price) => Has((Int128)Gold + LockedGold, price, ErrorConst.金錠不足);

    static bool Has(Int128 money, int price, ErrorConst lacking)
    {
        if (JsonMgr.GetSingleton().GetGlobalIntByID(price) is { } row && money >= (int)row.value) return true;
        CanvasView.Instance.AddNotice(lacking);
        return false;
    }

    /// <summary>Notices of a shortage lead to the screen that ends it.</summary>
    public void HintSkip(int noticeID)
    {
        var face = UIFace.GetSingleton();
        switch (noticeID)
        {
            case 2117: face.Open(UIID.TreasurePot); break;
            case 2118: face.Open(UIID.Recharge); break;
            case 2128: face.Open(UIID.PurchaseEnergy, (int)ItemID.Power); break;
            case 2152: face.Open(UIID.PurchaseEnergy, (int)ItemID.Vigour); break;
        }
    }
}
