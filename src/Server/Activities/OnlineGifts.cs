using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>Gifts for the minutes that a player has spent in the game today. Whoever claims one takes those before it along.</summary>
sealed class OnlineGifts(JsonMgr tables) : Feature
{
    /// <summary>A server that is killed loses no more seconds than these.</summary>
    const int KeptEvery = 60;

    /// <summary>The client's clock may be a little ahead.</summary>
    const int Leeway = 2;

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_ONLINEGIFT_GETAWARD, Claim);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        var stay = player.Part<Stay>();
        long uncounted = player.IsOnline ? Math.Clamp(player.World.Time - stay.CountedUntil, 0, KeptEvery) : 0;
        player.MailUnfetched("線上獎勵", "新的一天開始了", Due(stay, stay.Seconds + uncounted).SelectMany(gift => gift.reward.For(player)));
        (stay.Seconds, stay.Taken, stay.Level, stay.CountedUntil) = (0, 0, player.Level, player.World.Time);
        Sync(player);
    }

    protected internal override void AfterRecord(Player player)
    {
        player.Part<Stay>().CountedUntil = player.World.Time;
        Sync(player);
    }

    protected internal override void SignedOut(Player player) => Count(player);

    protected internal override void Tick(World world)
    {
        foreach (var player in world.Online.Where(player => world.Time - player.Part<Stay>().CountedUntil >= KeptEvery)) Count(player);
    }

    static int Count(Player player)
    {
        var stay = player.Part<Stay>();
        stay.Seconds += (int)Math.Clamp(player.World.Time - stay.CountedUntil, 0, TimeSpan.SecondsPerDay);
        stay.CountedUntil = player.World.Time;
        return stay.Seconds;
    }

    IEnumerable<OnLine> Waiting(Stay stay) =>
        tables.GetOnLineArray().Where(gift => gift.min_lvl <= stay.Level && stay.Level <= gift.max_lvl).Skip(stay.Taken);

    IEnumerable<OnLine> Due(Stay stay, long seconds) => Waiting(stay).TakeWhile(gift => gift.time <= seconds);

    void Claim(Call call)
    {
        var (player, stay) = (call.Player, call.Player.Part<Stay>());
        Refusal.Unless(Waiting(stay).Any(), "今日的線上獎勵已經領完。");
        int seconds = Count(player) + Leeway;
        OnLine[] due = [.. Due(stay, seconds).TakeWhile(gift => gift.id <= call.Param2)];
        if (due is not [.., var last] || last.id != call.Param2) throw new Refusal("這份獎勵現在不能領取。") { Correction = Sync };
        stay.Taken += due.Length;
        Sync(player); // first, so that the client knows whether another one is due
        player.Reward(due.SelectMany(gift => gift.reward.For(player)));
    }

    void Sync(Player player)
    {
        uint seconds = (uint)Count(player);
        var gifts = Waiting(player.Part<Stay>()).Select(gift => new onlineAwardItem
        {
            Id = (uint)gift.id, MinLvl = (uint)gift.min_lvl, MaxLvl = (uint)gift.max_lvl, Condition = (uint)gift.time, Value = seconds,
        });
        player.Send(MsgId.SCMD_ONLINEGIFT_LIST, new OnlineAwardList { AwardItems = { gifts } });
    }

    [Kept("activities.online")]
    sealed class Stay
    {
        /// <summary>At the day's beginning; it chooses the gifts.</summary>
        public int Level { get; set; } = 1;
        public int Taken { get; set; }
        public int Seconds { get; set; }
        public long CountedUntil { get; set; }
    }
}
