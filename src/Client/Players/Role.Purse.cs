using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

// Currencies and what can be paid with them.
partial class Role
{
    public const int PeakArenaTicket = PlayerRules.PeakArenaTicket;

    /// <summary>The premium currency; -1 until the server has said it.</summary>
    public int Gold
    {
        get;
        set
        {
            if (field != value) Gain(ref field, Math.Max(0, value));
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
        if (JsonMgr.GetSingleton().GetGlobalIntByID(draw.Price) is { } price && Holdings.ToPay(money) >= (int)price.value) return true;
        CanvasView.Instance.AddNotice(draw.IsHigh ? ErrorConst.金錠不足 : ErrorConst.儲備銅錢不足);
        return false;
    }
}
