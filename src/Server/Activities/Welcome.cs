using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>A gift for each of the first seven days on which a player comes, however far apart they are.</summary>
sealed class Welcome(JsonMgr tables) : Feature
{
    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_ROLE_SEVENDAYS, Claim);

    protected internal override void NewRole(Player player) => Come(player);

    protected internal override void BeforeRecord(Player player) => Come(player);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        if (player.IsOnline) Come(player);
    }

    protected internal override void Complete(Player player, Msg.RoleMsg record)
    {
        var visits = player.Part<Visits>();
        record.State.AddRange(tables.GetAwardArray().Select((_, day) =>
            visits.Taken.Contains(day) ? DayState.Claimed : day < visits.Days ? DayState.Claimable : DayState.Unmet));
    }

    static void Come(Player player)
    {
        var visits = player.Part<Visits>();
        if (visits.Last < player.World.Day) (visits.Last, visits.Days) = (player.World.Day, visits.Days + 1);
    }

    void Claim(Call call)
    {
        var (visits, day) = (call.Player.Part<Visits>(), call.SubId);
        var gifts = tables.GetAwardArrayID(day + 1) ?? throw new Refusal("沒有這項獎勵。");
        Refusal.Unless(day < visits.Days, "登入的天數還不夠。");
        Refusal.Unless(visits.Taken.Add(day), "這份獎勵已經領過了。");
        foreach (var gift in gifts.award) call.Player.Give(gift.item, gift.num);
        call.Send(MsgId.SCMD_ROLE_SEVENDAYS, subId: day);
    }

    [Kept("activities.welcome")]
    sealed class Visits
    {
        public DateOnly Last { get; set; }
        public int Days { get; set; }
        public HashSet<int> Taken { get; } = [];
    }
}
